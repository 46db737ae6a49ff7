/*
 * Drives the charge screen through the opened app: each test builds a charge, taps and types by
 * visible label, then checks the requests sent, the records stored or the text shown. `prepare`
 * makes the records, `open` also goes to the screen, and `told` expects a message and answers it.
 * A refusal, cut or lost reply is arranged just before the save that it is to hit. Edits made
 * directly in the store stand for what others do while the form is open.
 */
import { expect, test, vi } from 'vitest'
import { payTopUp } from '#service/outside/payingParents'
import type { Charge } from '#service/records'
import { paidOf, paymentsOf } from '#service/rules/fees/chargeStates'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aClass, aClassHour, aMark, aStudent } from '../../../test/schools/builders'

const modify = '/charge/modifyCharge'

/** A charge of ten hours, of whose 1000 yuan 600 were paid in August; two hours are used. */
async function prepare(given: Partial<Charge> = {}) {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { id: enrollId, stuId } = aStudent(store, '林小溪')
  const payerId = store.parents.where('enrollId', enrollId)[0].id
  // `given` comes last, so a test can replace any of these defaults.
  const charge = aCharge(store, { enrollId, payerId, paidCents: 60_000, endDate: '2027/06/30', ...given })
  const classId = aClass(store, { name: '春季班' }).id
  const classhourId = aClassHour(store, { classId }).id
  // Two of the ten hours are used here, which is why the first test reads 8 hours left.
  aMark(store, { classhourId, enrollId, chargeId: charge.id, state: '出勤', hours: 2 })
  return { ...app, store, charge, classId, stuId, opened: { chargeId: charge.id, enrollId, stuId } }
}

/**
 * Without `historygrant` the screen only shows the charge; the last test relies on that.
 */
async function open(given: Partial<Charge> = {}, historygrant = true) {
  const app = await prepare(given)
  await app.go('TU43Upgrade', { ...app.opened, historygrant })
  return app
}
type App = Awaited<ReturnType<typeof open>>

async function told(app: App, text: string, button = '确定') {
  expect(app.text()).toContain(text)
  await app.tap(button)
}

test('a correction of the amount paid needs a reason, is booked today, and stands in the history', async () => {
  const app = await open()
  expect(app.text()).toMatch(/创意美术费用 \(至2027\/06\/30\) ?剩余课时：8.*缴费不足/)
  await app.tap('保存')
  await told(app, '请在费用修改后保存！')
  await app.type('请填写实缴金额', '1000')
  await app.tap('保存')
  await told(app, '请在备注中补充修改原因！')
  await app.type('请填写备注', '漏记')
  await app.tap('保存')
  // Choosing 修改缴费日期 puts today into the form and ends this save, so nothing has been sent yet.
  await told(app, '财务信息已归档', '修改缴费日期')
  expect(app.sent(modify)).toEqual([])

  app.service.refuseNext(modify, '系统繁忙')
  await app.tap('保存')
  await told(app, '系统繁忙')
  await app.tap('保存')
  // A refused save leaves the form as it was, so the second attempt must carry exactly the same
  // request.
  expect(app.sent(modify)[1]).toEqual(app.sent(modify)[0])
  // The hours are untouched, so `remainNum` is the stored total, a string. The day in the log
  // moved to today because of the answer given above.
  expect(app.sent(modify)[1]).toMatchObject({
    remainNum: '10',
    endTime: '2027/06/30',
    leaveTimes: '-1',
    remarks: '实缴学费：600.00—>1000.00brp最近缴费日期：2026/08/01—>2026/12/16brp备注：->漏记',
  })
  expect(paidOf(app.store, app.charge)).toBe(100_000)
  expect(app.text()).toMatch(/退费 ?续费.*费用修改成功！/)

  await app.tap('缴费记录')
  // The correction is booked as the difference, 1000 − 600 = 400, and the original payment of 600
  // stays beside it.
  expect(app.text()).toMatch(/\+400\.00 ?修改.*\+600\.00 ?缴费.*总课时变更：\+10/)
  document.querySelector<HTMLElement>('article [aria-expanded]')!.click()
  await app.settle()
  expect(app.find('备注：->漏记').textContent).toBe('备注：->漏记')
})

test('more hours on an expired charge are asked about; a lost reply leaves one modification', async () => {
  // The end lies one day before the 2026/12/16 that these tests take as today, so the charge has
  // just expired.
  const app = await open({ endDate: '2026/12/15' })
  await app.type('请填写购买课时数量', '12')
  await app.type('请填写备注', '加课时')
  await app.tap('保存')
  await told(app, '【超期消课】', '调整有效期')
  expect(app.sent(modify)).toEqual([])
  app.service.loseNext(modify)
  await app.tap('保存')
  await app.tap('直接保存')
  await told(app, '可能已经生效')
  await app.type('请填写购买课时数量', '13')
  await app.type('请填写备注', '再加一节')
  // The charge is still expired, so the hours are asked about again; only then comes the question
  // about the unanswered save. 先去核对 leaves for the student's screen instead of sending.
  for (const step of ['保存', '直接保存', '先去核对']) await app.tap(step)
  // The 13 hours never went out. `remainNum` is a number here, since changed hours are added up
  // from the form.
  expect(app.sent(modify)).toMatchObject([{ remainNum: 12 }])
  expect(app.screen()).toBe('TU42stustatus')
})

test('what a parent has paid while the form was open is told and stays paid, and so does the input', async () => {
  const app = await open()
  // A new name needs no reason in the remarks, so the save gets as far as reading the charge
  // again.
  await app.type('例：美术年卡', '春季卡')
  payTopUp(app.service, { chargeId: app.charge.id, yuan: 400 })
  await app.tap('保存')
  await told(app, '实缴金额已由600.00元变为1000.00元')
  expect(app.sent(modify)).toEqual([])
  // The form has taken over the 1000 yuan by now, so this save finds the figures equal and goes
  // through with the typed name.
  await app.tap('保存')
  expect([app.store.charges.get(app.charge.id)!.name, paidOf(app.store, app.charge)]).toEqual(['春季卡', 100_000])
})

test('what is paid while the question about an unanswered save is open stays paid too', async () => {
  const app = await open()
  await app.type('例：美术年卡', '春季卡')
  app.service.cutNext(modify)
  for (const step of ['保存', '确定', '保存']) await app.tap(step)
  // The payment arrives while the question is open. It is noticed only because the charge is read
  // after the answer, not before.
  payTopUp(app.service, { chargeId: app.charge.id, yuan: 400 })
  await app.tap('已核对，继续提交')
  await told(app, '实缴金额已由600.00元变为1000.00元')
  // The single request is the one that was cut; the second save stopped at the changed amount.
  expect(app.sent(modify)).toHaveLength(1)
})

test('a day of payment that a colleague has corrected meanwhile is not sent back', async () => {
  const app = await open()
  await app.type('例：美术年卡', '春季卡')
  // The user hasn't touched the day, so the save must take over the new one rather than send the
  // 2026/08/01 it was opened with.
  paymentsOf(app.store, app.charge)[0].date = '2026/12/02'
  await app.tap('保存')
  expect(new Date(app.sent(modify)[0].chargeDate)).toEqual(new Date('2026/12/02'))
})

test('what a colleague has changed in price and class hours is told, and is what the user goes on from', async () => {
  const app = await open()
  await app.tap('有效期至')
  await app.turn('年', '2028年')
  await app.tap('确认')
  await app.type('减免(元，选填)', '100')
  await app.type('请填写备注', '延期')
  Object.assign(app.charge, { endDate: '', buyHours: 20, priceCents: 200_000, listCents: 200_000 })
  await app.tap('保存')
  await told(app, '该费用的优惠后价格已由1000.00元变为2000.00元，购买课时已由10变为20，请核对后再保存。')
  expect(app.sent(modify)).toEqual([])
  // The reduction belongs to the price fields, which were replaced along with the price, so it is
  // entered again: 2000 − 100 = 1900 yuan. The end that the user picked outlives the colleague's
  // change.
  await app.type('减免(元，选填)', '100')
  await app.tap('保存')
  expect(app.store.charges.get(app.charge.id)).toMatchObject({
    endDate: '2028/06/30',
    buyHours: 20,
    priceCents: 190_000,
  })
})

test('after a lost reply the history shows the modification, and nothing is left to save', async () => {
  const app = await open()
  await app.type('例：美术年卡', '春季卡')
  app.service.loseNext(modify)
  await app.tap('保存')
  await told(app, '可能已经生效')
  // The modification did reach the store, and the form now agrees with it, so there is no
  // difference left to save.
  await app.tap('保存')
  await told(app, '请在费用修改后保存！')
  await app.tap('缴费记录')
  expect(app.text()).toMatch(/修改.*\+600\.00 ?缴费/)
})

test('a top-up names its student, says that it is made, and shows in the charge', async () => {
  const app = await open()
  await app.tap('补缴')
  expect(app.text()).toMatch(/林小溪.*岁 [男女]/)
  await app.type('请填写本次补缴金额', '150')
  await app.tap('完成补缴')
  // 600 paid before and 150 now make 750.
  expect(app.text()).toMatch(/实缴学费\(元\) 750.00.*补缴成功/)
  await app.tap('缴费记录')
  expect(app.text()).toContain('+150.00')
})

test('a charge that was renewed meanwhile is not renewed again', async () => {
  const app = await open({ priceCents: 60_000 })
  // The renewal is stored after the screen was opened, so it can only be found by asking the
  // service at the tap.
  aCharge(app.store, { enrollId: app.charge.enrollId, renewsId: app.charge.id })
  await app.tap('续费')
  await told(app, '该费用已续费，请勿重复续费')
  expect(app.screen()).toBe('TU43Upgrade')
})

test('an unlimited charge that is to go by time starts with its payment, and needs an end', async () => {
  const app = await open({ endDate: '' })
  await app.tap('缴费类型')
  await app.tap('按时间缴费')
  // The proposed start is the day of the payment, not today.
  expect(app.text()).toMatch(/开始日期 ?2026\/08\/01/)
  // Going by time empties the end of an unlimited charge, so the user has to pick one before
  // saving.
  await app.tap('保存')
  await told(app, '请选择有效期至的日期')
  await app.tap('有效期至')
  await app.tap('确认')
  await app.type('请填写备注', '改为月卡')
  await app.tap('保存')
  expect(app.store.charges.get(app.charge.id)).toMatchObject({ type: '按时间缴费', endDate: '2026/12/16' })
})

test('hours that were typed stay when the proposed ones come late', async () => {
  const app = await prepare()
  // The promise runs its executor at once, so `release` is the real resolver before anything calls
  // it.
  let release = () => {}
  const released = new Promise<void>((resolve) => {
    release = resolve
  })
  const send = fetch
  vi.stubGlobal('fetch', async (address: string, request: RequestInit) => {
    if (address.endsWith('getCorrectTime')) await released
    return send(address, request)
  })
  // `open` would be too early: `fetch` has to be replaced before the screen asks for the proposed
  // hours.
  await app.go('TU43Upgrade', { ...app.opened, historygrant: true })
  await app.type('请填写购买课时数量', '15')
  release()
  await app.settle()
  // Shows that a proposal was really asked for; otherwise the kept 15 would prove nothing.
  expect(app.sent('/charge/getCorrectTime')).toHaveLength(1)
  expect(app.find('请填写购买课时数量')).toHaveProperty('value', '15')
})

test('what is unsaved is asked about on each way out, outlasts the picker, and is dropped by the calendar', async () => {
  const app = await open()
  await app.type('例：美术年卡', '改了名')
  await app.tap('销售人')
  // This only closes the picker; the typed name has to survive it for the questions below to
  // appear.
  await app.back()
  for (const way of ['消课记录', '补缴', '取消']) {
    await app.tap(way)
    await told(app, '费用信息尚未保存，确认离开吗？', '取消')
  }
  await app.tap('消课记录')
  await app.tap('确定')
  await app.tap('春季班:正常消课2课时')
  const { opened, classId } = app
  expect([app.screen(), app.inputs()]).toEqual([
    'courseInfo',
    { enrollId: opened.enrollId, classId, stuId: opened.stuId, spendId: opened.chargeId },
  ])
  // Coming back loads the charge anew and drops the typed name, so 补缴 below opens without a
  // question.
  await app.back()
  expect(app.text()).toContain('春季班')
  await app.tap('补缴')
  expect(app.screen()).toBe('TU43PayExtra')
})

test.each<[Partial<Charge>, boolean]>([
  [{}, false],
  [{ closedAs: '已退费' }, true],
])('a past charge is only looked at (%j)', async (given, historygrant) => {
  const app = await open(given, historygrant)
  // None of these rows may open a sheet, whose 确认 or 选择 would show up in the text checked below.
  for (const row of ['缴费类型', '有效期至', '请假次数限制', '缴费人', '最近缴费日期', '销售人', '续费收费标准'])
    await app.tap(row)
  expect(app.text()).toContain('已经失效')
  expect(app.text()).not.toMatch(/保存|补缴|确认|选择/)
  expect(document.querySelector('input:not([readonly]), textarea:not([readonly])')).toBeNull()
})
