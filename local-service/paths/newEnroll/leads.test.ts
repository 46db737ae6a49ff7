/*
 * Checks that counters agree with the lists they stand for, on the home page and on the task
 * cards, and how trial lessons decide a student's stage. The counter tests ask the service for
 * both sides and compare them, so they hold no fixed numbers for the lists. The stage test builds
 * attendance rows and calls the rule directly.
 */
import { expect, test } from 'vitest'
import { aClass, aClassHour, aMark, aStudent } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import type { StudentAttendance } from '../../records'
import { stageOf } from '../../rules/recruitment/leads'
import { seed } from '../../seed/index'
import { Service } from '../../service'

function signIn(phone: string, tags?: string[]) {
  // Each call seeds a new service, so changes to tags and students don't reach other tests.
  const service = new Service({ seed })
  const member = service.store.orgTeachers.find((each) => each.phone === phone)!
  if (tags) member.tags = tags
  return { store: service.store, ask: askAs(service, phone), orgId: member.orgId, orgTeacherId: member.id }
}

test.each([
  ['all students', undefined],
  ['his own', ['zs_trace_tag']],
])('every counter is the length of its list, for a teacher who sees %s', async (_, tags) => {
  const { store, ask, orgId, orgTeacherId } = signIn('13800000004', tags)
  // Lost one day before the start of the list requested below, so a counter that took in older
  // losses would be one too high. The teacher follows this student himself, which keeps the case
  // visible under both sets of rights.
  const longGone = { state: '流失', followTeacherId: orgTeacherId, runOff: { at: new Date('2026/09/30').getTime() } }
  Object.assign(aStudent(store, '早走的'), longGone)
  const common = { orgId, searchName: null, orderType: '联络时间倒序', age: '0-99', testClassIdList: [], stuLabel: '' }
  const anyTrial = { testCourseIdList: [], testminTime: '', testmaxTime: '' }
  const anyCharge = { parentState: '不限', classStatus: '', courseId: '', page: 1, num: 500 }
  const leads = async (enrollStatus: string) =>
    (await ask('/newEnroll/getPotentialStuList', { ...common, ...anyTrial, orgTeacherId, enrollStatus }))
      .potentialStuInfoList.length
  // The page size of 500 is meant to hold the whole list, since the length of one page is compared
  // with the counter.
  const inReading = async (chargeStatus: string) =>
    (await ask('/newEnroll/getInReadStuList', { ...common, ...anyCharge, enrollTeacherId: orgTeacherId, chargeStatus }))
      .enrollInReadInfo.length
  const lost = await ask('/newEnroll/getRunOffStuList', {
    ...{ orgId, orgTeacherId, searchName: '', orderType: '流失时间倒序', runOffTag: null, page: 1, num: 50 },
    ...{ startDate: new Date('2026/10/01').toISOString(), endDate: new Date().toISOString() },
  })

  // The QR code template is no counter and is taken out before the comparison.
  const { newStuQRCodeTemplate, ...counters } = await ask('/newEnroll/getEnrollHomeInfo', { orgTeacherId })
  expect(counters).toEqual({
    potentialStuNum: await leads('不限'),
    waitFollowStu: await leads('待预约'),
    appointFollowStu: await leads('已预约'),
    hasClassFollowStu: await leads('已试课'),
    runOffStuNum: lost.enrollRunOffInfo.length,
    inReadstuNum: await inReading('缴费状态'),
    payNoEnoughNum: await inReading('缴费不足'),
    willFinishNum: await inReading('即将到期'),
    hasFinishNum: await inReading('已经结束'),
    arrearageNum: await inReading('已经欠费'),
  })
  // Guards against an empty success: restricted rights must really shorten the list, and with full
  // rights no counter may be 0, or 0 would be compared with 0.
  if (tags) expect(counters.potentialStuNum).toBeLessThan(24)
  else expect(Object.values(counters)).not.toContain(0)
})

// A removed booking and an absence both lead back to 待预约, and so does attendance without the trial
// label. One attended trial outweighs a booking that is still open.
test.each<[Partial<StudentAttendance>[], string]>([
  [[], '待预约'],
  [[{ state: '未处理' }], '已预约'],
  [[{ state: '未处理', isRemoved: true }], '待预约'],
  [[{ state: '旷课' }], '待预约'],
  [[{ state: '出勤', label: '' }], '待预约'],
  [[{ state: '出勤' }, { state: '未处理' }], '已试课'],
])('the rows %j make a student %s', (rows, stage) => {
  const { store } = new Service({ seed })
  const { id: enrollId } = aStudent(store, '新来的')
  const classId = aClass(store).id
  // Each row gets a class hour of its own. The row is spread last, so its empty label can replace
  // the trial label.
  for (const row of rows)
    aMark(store, { classhourId: aClassHour(store, { classId }).id, enrollId, label: '预约试课', ...row })
  expect(stageOf(store, enrollId)).toBe(stage)
})

test('the card of each kind of task counts its list', async () => {
  const { ask, orgId } = signIn('13800000004')
  const { tasks } = await ask('/revisitTask/getCurrenTask', { orgId })
  expect(tasks).toHaveLength(6)
  for (const { type, followNum, totalFollowNum } of tasks) {
    // Personal plans are asked for by their own type. The other cards share 任务跟踪 and are told
    // apart by taskType.
    const kind = type === '个人计划' ? { type, taskType: '' } : { type: '任务跟踪', taskType: type }
    const lengthOf = async (followState: string) =>
      (await ask('/revisitTask/getTaskList', { orgId, searchTxt: '', followState, ...kind })).taskList.length
    // An empty state asks for the tasks in any state, which gives the total.
    expect([followNum, totalFollowNum]).toEqual([await lengthOf('未跟踪'), await lengthOf('')])
  }
})
