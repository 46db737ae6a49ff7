/*
 * Signs users in and out on one and the same page, so that whatever the app keeps from one user
 * could show for the next. The closing part records the sign-in requests to prove that a start
 * after signing out sends none by itself.
 */
import { expect, test } from 'vitest'
import { tap, type, useBrowser } from './browser'

const { signIn } = useBrowser()

test('after signing out nobody is signed in, and the next user sees nothing of the last', async () => {
  const page = await signIn('13800000001')
  const signOut = async () => {
    await tap(page, '个人中心')
    await tap(page, '设置')
    await tap(page, '退出登录')
    await page.getByText('用户登录').waitFor()
  }
  const signInAgain = async (phone: string) => {
    await type(page.getByPlaceholder('手机号'), phone)
    await type(page.getByPlaceholder('密码'), '123456')
    await page.getByRole('checkbox').check()
    await tap(page, '登录')
  }

  await page.getByText('管理统计').waitFor()
  await signOut()
  expect(await page.getByPlaceholder('密码').inputValue()).toBe('')
  await signInAgain('13800000003')
  await tap(page, '首页')
  await page.getByText('每日分享').waitFor()
  // The side menu shows the phone number of the new user; waiting for it keeps the search for old
  // texts from running too early.
  await tap(page, '个人中心')
  await page.getByText('13800000003').waitFor()
  expect(await page.locator('body').innerText()).not.toMatch(/管理统计|林静怡|13800000001/)
  // Closes the side menu, since signing out begins by opening it.
  await page.goBack()
  await signOut()

  const signIns: string[] = []
  // Listening starts before the reload, so an automatic sign-in would add a second number to the
  // list.
  page.on('request', (request) => request.url().endsWith('/user/login') && signIns.push(request.postDataJSON().phone))
  await page.reload()
  await signInAgain('13800000004')
  await page.waitForURL(/enrollHome/)
  expect(signIns).toEqual(['13800000004'])
})
