/*
 * Tests the refund form as a headmaster reaches it, on a charge of 1000 of which 600 is paid. open
 * builds that state and adds readers for the cash entries and the student's state, so each test
 * can compare what the screen says with what was really booked. Besides the normal course, the
 * tests change data behind the open form and break single requests at chosen moments.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aStudent } from '../../../test/schools/builders'

const refund = '/charge/updatechargerefundcard'
const lose = '/newEnroll/updateEnrollStatusOrOriginType'
const amount = '请填写退费金额'

async function open() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { id: enrollId, stuId } = aStudent(store, '林小溪')
  const chargeId = aCharge(store, { enrollId, paidCents: 60_000 }).id
  await app.go('TU42stustatus', { enrollId, tabindex: 4 })
  await app.go('TU43Upgrade', { chargeId, enrollId, stuId, historygrant: true })
  await app.tap('退费')
  return {
    ...app,
    chargeId,
    payments: () => store.cashFlow.filter((entry) => entry.chargeId === chargeId),
    refunded: () => store.cashFlow.filter((entry) => entry.chargeId === chargeId && entry.type === '退费'),
    state: () => store.enrollments.get(enrollId)!.state,
  }
}

test('at most what was paid goes back, and the student can be marked as lost', async () => {
  const app = await open()
  expect(app.text()).toContain('600.00/1000.00')
  // One cent above the 600.00 paid is already too much; an empty field is answered with the text
  // of its own placeholder.
  for (const [typed, told] of [
    ['', amount],
    ['600.01', '退费金额不能大于实际缴纳金额'],
  ]) {
    await app.type(amount, typed)
    await app.tap('完成退费')
    expect(app.text()).toContain(told)
    await app.tap('确定')
  }
  await app.type(amount, '600')
  await app.tap('退费家长')
  await app.tap('林小溪妈妈')
  await app.tap('完成退费')
  // The list has a single entry, which also proves that the two faulty attempts above sent
  // nothing.
  expect(app.sent(refund)).toMatchObject([{ type: '退学', refundMoney: '600', refundMoneyUserId: expect.any(Number) }])
  expect(app.text()).toContain('退费成功，是否将学员设置为流失学员？')
  await app.tap('确定')
  // A refund is booked as a negative entry in cents, so 600 becomes -60000.
  expect(app.refunded()).toMatchObject([{ cents: -60_000 }])
  expect([app.state(), app.history()]).toEqual(['流失', ['blank', 'TU42stustatus']])
})

test('who loses a student after a refund is told what he has paid for meanwhile', async () => {
  const app = await open()
  await app.type(amount, '600')
  const { store } = app.service
  // Added while the form is open, so the question can name this charge only if the student is read
  // anew after the refund.
  aCharge(store, { enrollId: store.charges.get(app.chargeId)!.enrollId, name: '秋季费用' })
  await app.tap('完成退费')
  expect(app.text()).toContain('是否将学员设置为流失学员？ 该学员还有秋季费用。')
  await app.tap('取消')
  expect([app.state(), app.screen()]).toEqual(['在读', 'TU42stustatus'])
})

test('after a refusal the form shows what can be paid back by now, with the typed values', async () => {
  const app = await open()
  await app.type(amount, '600')
  await app.type('请填写备注', '搬家')
  const [payment] = app.payments()
  // Lowers what was paid from 600.00 to 500.00 behind the form, which makes the limit on screen
  // stale.
  payment.cents = 50_000
  await app.tap('完成退费')
  await app.tap('确定')
  // The limit is the new one, while the typed 600 and the remark are still there.
  expect(app.text()).toMatch(/500.00\/1000.00.*600.*搬家/)
  await app.type(amount, '500')
  await app.tap('完成退费')
  expect(app.refunded()).toMatchObject([{ cents: -50_000 }])
})

test('a refund whose reply is lost is not said to be made, and can be checked', async () => {
  const app = await open()
  // Zero is a valid refund; only an empty field counts as missing.
  await app.type(amount, '0')
  app.service.loseNext(refund)
  await app.tap('完成退费')
  expect(app.text()).not.toContain('退费成功')
  // The second attempt asks about the unanswered refund first. '先去核对' leaves for the student's
  // page instead of sending again, which is why one refund is booked.
  for (const step of ['确定', '完成退费', '先去核对']) await app.tap(step)
  expect(app.refunded()).toHaveLength(1)
  expect([app.sent(lose), app.screen()]).toEqual([[], 'TU42stustatus'])
})

test('the form stays while nothing is booked, and is left afterwards even without word of the student', async () => {
  const app = await open()
  await app.type(amount, '100')
  // Here the request is cut before anything is booked, unlike a lost reply, so the form must stay
  // for another try.
  app.service.cutNext(refund)
  await app.tap('完成退费')
  expect(app.text()).not.toContain('退费成功')
  await app.tap('确定')

  // This time the refund goes through and only the marking as lost fails. The form must close all
  // the same, with the student unchanged.
  app.service.cutNext(lose)
  await app.tap('完成退费')
  await app.tap('已核对，继续提交')
  await app.tap('确定')
  expect(app.text()).toContain('网络连接中断')
  expect(app.refunded()).toMatchObject([{ cents: -10_000 }])
  expect([app.state(), app.screen()]).toEqual(['在读', 'TU42stustatus'])
})

test('the student is named, though he could not be asked for at first', async () => {
  const app = await open()
  await app.back()
  // The first request for the student's details fails as the form opens, yet his name, age and sex
  // must appear.
  app.service.cutNext('/enroll/getstudentinfoforchange')
  await app.tap('退费')
  expect(app.text()).toMatch(/林小溪.*岁 [男女]/)
})
