/*
 * Plays whole write-offs through the screens: a payment is put in from the parent's side, its
 * message is opened, the steps are tapped, and the amounts, states and inputs are compared
 * afterwards. The shared helper ends with the message open once more, so its callers go straight
 * on to the button that a settled payment offers.
 */
import { expect, test } from 'vitest'
import { orderRenewal, payCode, payCourse, payRenewal } from '#service/outside/payingParents'
import { openApp } from '../../../../test/app/openApp'
import { openFeeSchool } from '../../../../test/schools/feeSchool'
import { lastMessage } from '../../../../test/schools/messages'
import { aTrialSchool } from '../../../../test/schools/trialSchool'

type App = Awaited<ReturnType<typeof openApp<'blank'>>>

const child = { name: '测小雨', phone: '13977770000' }

function payByCode({ service }: App, yuan: number) {
  // Takes a pay code that has no amount of its own, since the sum is given here in yuan.
  payCode(service, { codeId: service.store.payCodes.find(({ cents }) => !cents)!.id, ...child, yuan })
}

async function openLatest(app: App) {
  // Clicks the first time on the page, so the list must be showing already, with the newest
  // message on top.
  document.querySelector<HTMLElement>('time')!.click()
  await app.settle()
}

/** Takes the steps from the latest payment's message, which must end on the list with the payment written off. */
async function writeOff(app: App, steps: string[]) {
  await app.go('newsList', { noticeType: '家长缴费' })
  await openLatest(app)
  for (const step of ['去核销', ...steps]) await app.tap(step)
  // The screens of the write-off must be gone from the history too, not just covered by the list.
  expect(app.history(), app.text()).toEqual(['blank', 'newsList'])
  // Looks at the payment that was added last, so a test must not add another one before calling
  // this.
  expect([...app.service.store.onlinePayments].at(-1)!.state).toBe('手动核销')
  await openLatest(app)
}

test.each([
  ['补缴', ['测小雨', '陶艺旧费用', '完成补缴']],
  ['缴纳其他费用', ['测小雨', '暂不选择', '活动', '完成缴费']],
])('a payment by code is written off as %s, and then leads to the fees', async (choice, steps) => {
  const { app, enrollId, aCharge } = await openFeeSchool()
  // 60,000 cents are the 600 yuan paid earlier; the next line brings 400 yuan more by code.
  aCharge({ paidCents: 60_000 })
  payByCode(app, 400)
  await writeOff(app, [choice, ...steps])
  await app.tap('查看')
  expect([app.screen(), app.inputs()]).toEqual(['TU42stustatus', { enrollId, tabindex: 4 }])
})

test.each([
  ['a lesson', ['陶艺一班', '确定预约', '完成']],
  ['a pack', ['暂不约课', '三合一', '保存']],
])('a payment by code is written off as the trial fee of %s, and then leads to the follow-up', async (_, steps) => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { enrollId } = aTrialSchool(app.service.store)
  payByCode(app, 199)
  await writeOff(app, ['试课费用', '测小雨', ...steps])
  await app.tap('查看')
  expect([app.screen(), app.inputs()]).toEqual(['TU42stustatus', { enrollId, tabindex: 2 }])
})

test('an online renewal is written off, and then leads to the fees', async () => {
  const { app, enrollId, aCharge, paid } = await openFeeSchool()
  payRenewal(app.service, { chargeId: aCharge().id, yuan: 1000 })
  await writeOff(app, ['续费', '完成续费', '确认'])
  await app.tap('查看详情')
  // 1000 yuan are 100,000 cents: one entry is the charge from before, the other the renewal.
  expect([paid(), app.inputs()]).toEqual([[100_000, 100_000], { enrollId, tabindex: 4 }])
})

test('a paid selection puts its student into the class, which the list of selections shows', async () => {
  const { app, classId, paid } = await openFeeSchool()
  payCourse(app.service, { classId, ...child, yuan: 1000 })
  await writeOff(app, ['新增缴费', '测小雨', '完成缴费'])
  expect(paid()).toEqual([100_000])
  await app.go('onlineSelClassList')
  await app.tap('陶艺一班')
  // One student has joined the class, and no payment is left to write off.
  expect(app.text()).toMatch(/\(已入班1\+未核销0\).*测小雨.*手动核销/)
})

test('an order is confirmed in the renewal editor, and its message then offers only the student', async () => {
  const { app, store, aCharge, paid } = await openFeeSchool()
  orderRenewal(app.service, { chargeId: aCharge().id })
  await app.go('FM211ParentsPay', { id: lastMessage(store, '家长缴费类').id })
  for (const step of ['确认订单', '完成续费', '确认']) await app.tap(step)
  expect([app.history(), paid()], app.text()).toEqual([
    ['blank', 'FM211ParentsPay'],
    [100_000, 100_000],
  ])
  expect(app.text()).not.toContain('确认订单')
})
