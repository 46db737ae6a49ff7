/*
 * Exercises the list of online payments: its filters, the choices for writing a payment off, and
 * the way to a student. The write-off screens are entered to see what they receive, and their
 * answer is played in to see what it does to the row. Counting the list requests shows where the
 * list must not load again.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'

const path = '/receiveCode/getOnlinePayList'
async function open(prepare?: (service: Service) => void) {
  const app = await openApp('blank', { as: 'headmaster', prepare, keepsEmpties: true })
  await app.go('onlinePayList')
  return app
}
type App = Awaited<ReturnType<typeof open>>

async function filterBy(app: App, source: string) {
  await app.tap('支付入口')
  const options = [...document.querySelectorAll<HTMLElement>('.options button')]
  // A source's name also stands in the payment rows, so the option is sought by its exact text
  // inside the open panel.
  options.find(({ textContent }) => textContent.trim() === source)!.click()
  await app.settle()
}

test('it starts with this month, and each filter searches anew and tells the count', async () => {
  const app = await open()
  const fromTheFirst = { startDate: new Date('2026/12/01').toISOString() }
  // The last day counts up to its final second; ending at midnight would leave out that day's
  // payments.
  const wholeDays = { ...fromTheFirst, endDate: new Date('2026/12/16 23:59:59').toISOString() }
  expect(app.sent(path)).toMatchObject([
    { search: '', paySource: '', writeoffState: '', page: 1, num: 50, ...wholeDays },
  ])
  expect(app.text()).not.toContain('共筛选出')

  await filterBy(app, '团购')
  expect(app.text()).toMatch(/收款￥199\.00.*孟星辰.*\+199\.00.*团购.*去核销/)
  expect(app.text()).toContain('共筛选出1条记录')

  for (const step of ['结束日期', '15日', '确认']) await app.tap(step)
  // Moving the end to the 15th keeps the first of the month as the start.
  expect(app.sent(path).at(-1)).toMatchObject({
    ...fromTheFirst,
    endDate: new Date('2026/12/15 23:59:59').toISOString(),
  })
  await app.back()
  expect(app.screen()).toBe('liuShui')
})

// Each row names a source, the choices enabled for it, the one tapped and the screen that this
// leads to.
test.each([
  ['秒杀', ['新增缴费', '续费', '试课费用', '缴纳其他费用'], '试课费用', 'orderTryCoursePack'],
  ['家长端续费', ['续费'], '续费', 'TU43Renew'],
  ['收款码支付', ['新增缴费', '续费', '补缴', '试课费用', '缴纳其他费用'], '缴纳其他费用', 'payOtherSpendProcess'],
])('a payment by %s offers %j', async (type, offered, choice, state) => {
  const app = await open()
  await filterBy(app, type)
  await app.tap('去核销')
  await app.tap('请登录网页版操作')
  // Choices that do not fit the payment are disabled rather than hidden, so they are filtered out
  // here.
  const choices = [...app.find(choice).parentElement!.querySelectorAll('button:not([disabled])')]
  expect(choices.map(({ textContent }) => textContent.trim())).toEqual(offered)
  await app.tap(choice)
  expect([app.screen(), app.inputs().writeoffInfo]).toMatchObject([state, { type }])
})

test('the choices stay open until the payment is loaded, and only a finished write-off changes its row', async () => {
  const app = await open()
  await filterBy(app, '团购')
  await app.tap('去核销')
  // Loading the payment fails once: the screen stays, and the same choice can be tapped again
  // without reopening the menu.
  app.service.cutNext('/receiveCode/getWriteoffInfo')
  await app.tap('试课费用')
  expect(app.screen()).toBe('onlinePayList')
  await app.tap('试课费用')
  expect(app.inputs().writeoffInfo).toMatchObject({ money: '199.00', stuName: '孟星辰' })
  await app.back()
  await app.tap('确定')

  // The row still offers the write-off, because leaving the form unfinished changed nothing.
  await app.tap('去核销')
  await app.tap('试课费用')
  await app.answer('orderTryCoursePack', { writeoffState: '手动核销', name: '孟小辰', enrollId: 1 })
  expect(app.text()).toMatch(/孟小辰.*已核销（手动核销）/)
  expect(app.text()).not.toContain('去核销')
  // One request from opening and one from the filter; the write-off updated its row in place.
  expect(app.sent(path)).toHaveLength(2)
})

// An empty list of classes and a missing one differ: with [] the course is handed on, with
// undefined it is left out.
test.each([
  [undefined, false],
  [[], true],
])('a course that comes with the classes %j is kept: %s', async (classIds, isKept) => {
  const app = await open(({ store }) => {
    for (const payment of store.onlinePayments.filter(({ paySource }) => paySource === '线下课程')) {
      store.onlinePayments.add({ ...payment, classIds, enrollId: undefined })
    }
  })
  await filterBy(app, '线下课程')
  await app.tap('去核销')
  await app.tap('新增缴费')
  expect(app.inputs().writeoffInfo).toMatchObject({ courseId: isKept ? expect.any(Number) : undefined })
})

test('payments of two sources can have the same id', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  // 51 payments at 50 a page make two pages, and both rows carry the id 1, so the source must be
  // part of the row's key.
  const payment = { writeoffId: 1, money: 1, writeoffState: '系统核销', name: '孟星辰', age: 6, payType: '微信' }
  app.service.answer = async (_, { page }: any) => {
    const listData = [{ ...payment, paySource: ['团购', '秒杀'][page - 1] }]
    return { status: 200, body: { totalNum: 51, payCodeList: [{ day: '2026/12/16', total: 2, listData }] } }
  }
  await app.go('onlinePayList')
  expect(app.text()).toMatch(/团购.*秒杀/)
})

test('a picture opens the student, where the payment has one, and the list stays as it is', async () => {
  const app = await open()
  // This payment has no student to open, so the tap leads nowhere.
  await app.tap('查看孟星辰')
  expect(app.screen()).toBe('onlinePayList')
  await app.tap('查看朱子轩')
  expect([app.screen(), app.inputs()]).toMatchObject(['TU42stustatus', { tabindex: 1 }])
  await app.back()
  expect(app.sent(path)).toHaveLength(1)
})
