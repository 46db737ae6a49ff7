/*
 * Fills in the forms of the page that plays the outside world and checks both the request sent and
 * the texts shown.
 */
import { expect, test } from 'vitest'
import { tap, useBrowser } from './browser'

const { openPage } = useBrowser()

test('the page of the people outside sends what its forms hold, and shows texts as texts', async () => {
  const page = await openPage('/outside')
  // Were the path drawn as markup, its tags would vanish from the text, and the wait below would
  // fail.
  await page.getByLabel('路径').fill('/<b>bold</b>')
  await tap(page, '丢弃响应')
  await page.getByText('/<b>bold</b> 的下一次请求会被执行').waitFor()

  await page.getByLabel('课时 id').fill('12')
  // Awaited only after the tap, but begun before it, so that the request can't slip by.
  const sent = page.waitForRequest(/phoneNetwork\/push/)
  await tap(page, '发送')
  // The id typed as text must arrive as the number 12.
  expect((await sent).postDataJSON()).toMatchObject({ userId: expect.any(Number), classhourId: 12, stuId: '' })
  await page.getByText('已发送').waitFor()

  await tap(page, '支付平台')
  await page.getByRole('heading', { name: '待付款订单' }).waitFor()
})
