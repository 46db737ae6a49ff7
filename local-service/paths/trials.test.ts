/*
 * Tests trial charges through their life: judging, booking, postponing, changing the price,
 * cancelling and writing off a payment. Requests go through the service, while the helpers of the
 * trial school read back the hours left, the income and the booked class hours. The steps of a
 * test depend on the ones before, so their order matters.
 */
import { expect, test } from 'vitest'
import { aTrialSchool } from '../../test/schools/trialSchool'
import { askAs } from '../../test/service/askAs'
import { payTrial } from '../outside/payingParents'
import { removeClass } from '../rules/classes/classes'
import { stageOf } from '../rules/recruitment/leads'
import { seed } from '../seed/index'
import { Service } from '../service'

/**
 * Each call makes a new service and fills its store with a trial school, so bookings of one test
 * don't reach another.
 */
function openSchool() {
  const service = new Service({ seed })
  const school = aTrialSchool(service.store)
  const { orgId, enrollId } = school
  const ask = askAs(service, '13800000001')
  return {
    ...school,
    service,
    store: service.store,
    ask,
    // What is passed as paid decides how the booking is covered: by an existing charge, by a new
    // payment, or by an online payment to be written off.
    book: (classhourIds: number[], paid: object) =>
      ask('/enrollaudition/newEnrollAudition', { orgId, enrollId, classhourIds, ...paid }),
    async edit(id: number, changed: object) {
      // Reads the charge first because the change is sent as a full form. The two dates are taken
      // out since they go back under other names.
      const { validTime, chargeDate, ...detail } = await ask('/chargeTryClsh/getTryChargeInfo', { id })
      const dates = {
        chargeDate: new Date(chargeDate).toISOString(),
        chargeDateTxt: chargeDate,
        validTimeTxt: validTime,
      }
      // The changed values come last and so win over those just read.
      return ask('/chargeTryClsh/setTryChargeInfo', { ...detail, ...dates, orgId, isUnlimited: true, ...changed })
    },
    cancel: (tryCourseChargeId: number) => ask('/chargeTryClsh/offTryCharge', { orgId, enrollId, tryCourseChargeId }),
  }
}

test('a charge is judged for the class hours that are asked about', async () => {
  const { ask, orgId, enrollId, clay, go, skating, aTrialCharge } = openSchool()
  const shares = [
    { standardId: clay.standardId, limit: 1 },
    { standardId: go.standardId, limit: 2 },
  ]
  aTrialCharge({ shares, endDate: '2026/12/19' })
  // The charge covers one clay hour and two go hours, and exactly these give an empty state. The
  // third clay hour gives 已过期, and a single skating hour, for which there is no share, gives 单价不同.
  for (const [classhourIds, state] of [
    [[clay.hourIds[0], go.hourIds[0], go.hourIds[1]], ''],
    [[clay.hourIds[2]], '已过期'],
    [skating.hourIds.slice(0, 2), '课时不足'],
    [clay.hourIds.slice(0, 2), '单价不同'],
    [[skating.hourIds[0]], '单价不同'],
  ]) {
    const { tryCourseChargeList } = await ask('/chargeTryClsh/getTryChargeList', { orgId, enrollId, classhourIds })
    expect(tryCourseChargeList[0].state).toBe(state)
  }
})

test('a booking keeps its hours through marks and postponing, and gives them back with its class', async () => {
  const { ask, book, store, enrollId, skating, clay, left, income, booked, aTrialCharge, charges } = openSchool()
  const shares = [
    { standardId: clay.standardId, limit: 2 },
    { standardId: skating.standardId, limit: 1 },
  ]
  const tryCourseChargeId = aTrialCharge({ shares }).id
  await book([skating.hourIds[1]], { tryCourseChargeId, payment: '140' })
  // One skating hour brings the hours left from 3 to 1, while the clay hour further down takes
  // only one, so skating counts double. The payment of 140 sent along adds no income; the 9900
  // cents of the charge stand alone.
  expect([left(), income(), stageOf(store, enrollId)]).toEqual([[1], [['试课', 9900]], '已预约'])
  // The limits were 2 and 1 before the booking, which has removed both.
  expect(charges()[0].shares.map(({ limit }) => limit)).toEqual([undefined, undefined])
  // One hour is left and a skating hour needs two.
  expect((await book([skating.hourIds[0]], { tryCourseChargeId })).errorMsg).toContain('课时不足')
  expect((await book([skating.hourIds[1]], { payment: 0 })).errorMsg).toContain('已在')

  const postponed = { classId: skating.classId, classHourId: skating.hourIds[1] }
  expect(await ask('/adjustClassHour/postponeClassHour', postponed)).toEqual({ result: true })
  // The booking has moved to the next class hour, and the hours left are the same as before.
  expect([booked(), left()]).toEqual([[skating.hourIds[2]], [1]])
  const deleted = await ask('/adjustClassHour/delClassHour', { ...postponed, classHourId: skating.hourIds[2] })
  // A class hour with a booked trial student can't be deleted by itself, whereas removing the
  // whole class below releases the booking and brings the hours back to 3.
  expect(deleted.errorMsg).toBe('请先取消预约试课学员')
  removeClass(store, skating.classId)
  expect(left()).toEqual([3])

  await book([clay.hourIds[0]], { tryCourseChargeId })
  const { id: stuId } = store.studentAttendance.where('classhourId', clay.hourIds[0])[0]
  const teacherId = [...store.orgTeachers][0].id
  store.teacherAttendance.add({ classhourId: clay.hourIds[0], orgTeacherId: teacherId, role: '主课老师' })
  await ask('/jiaowu/updateKaoQin', {
    classhourId: clay.hourIds[0],
    stuId,
    enrollId,
    teacherId,
    state: '出勤',
    label: '预约试课',
  })
  // Attendance leaves the hour used, with 2 of 3 left, and moves the lead on to 已试课.
  expect([left(), stageOf(store, enrollId)]).toEqual([[2], '已试课'])
})

test('a changed price is corrected in open books and booked anew after them; cancelling reverses it', async () => {
  const { edit, cancel, book, clay, income, aTrialCharge } = openSchool()
  // The second charge is dated so that its books are already closed; the first takes the default
  // date.
  const [open, archived] = [aTrialCharge(), aTrialCharge({ date: '2026/10/10' })]
  await edit(open.id, { price: '120' })
  await edit(archived.id, { name: '改名' })
  // The open charge has its entry corrected in place from 9900 to 12000. Renaming the archived one
  // adds no entry, since its price is the same.
  expect(income().map(([, cents]) => cents)).toEqual([12000, 9900])
  await edit(archived.id, { price: '80' })
  await cancel(archived.id)
  // The closed entry of 9900 stays and is offset by -9900 before 8000 is booked; cancelling adds
  // -8000. The entries of the archived charge thus add up to 0.
  expect(income().map(([, cents]) => cents)).toEqual([12000, 9900, -9900, 8000, -8000])
  expect((await book([clay.hourIds[0]], { tryCourseChargeId: archived.id })).errorMsg).toBe('该试课费用已取消')

  await book(clay.hourIds.slice(0, 2), { tryCourseChargeId: open.id })
  // Two hours are booked, so a charge of 1 would fall below them. For the same reason the charge
  // can't be cancelled.
  expect((await edit(open.id, { classhourNum: 1 })).errorMsg).toBe('课时数不能少于已预约的课时数')
  expect((await cancel(open.id)).errorMsg).toContain('已有预约')
})

test("a parent's payment is written off once, and stays as it was paid", async () => {
  const { service, store, packId, book, edit, clay, charges, income, booked } = openSchool()
  payTrial(service, { packId })
  // The payment just made is the last one in the store.
  const paid = { payment: '199.00', writeoffId: [...store.onlinePayments].at(-1)!.id, writeoffType: '团购' }
  await book([clay.hourIds[0]], paid)
  // Another class hour is asked for, so the refusal comes from the payment being used already.
  // Income and bookings are then shown to be unchanged.
  expect((await book([clay.hourIds[1]], paid)).errorMsg).toBe('该笔支付已核销，请勿重复核销')
  expect([income(), booked()]).toEqual([[['试课', 19900]], [clay.hourIds[0]]])
  // The price is fixed by what was paid online, but remarks can still be edited.
  expect((await edit(charges()[0].id, { price: '1' })).errorMsg).toContain('不可修改')
  expect(await edit(charges()[0].id, { remarks: '团购' })).toEqual({ result: true })
})
