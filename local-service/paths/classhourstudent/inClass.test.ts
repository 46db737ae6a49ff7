/*
 * Exercises taking attendance during a lesson: how absences are charged, what is refused, when
 * parents may still ask for leave, and which duties make a class hour done. Each test gets its own
 * seeded service from setUp, with the clock fixed at lessonTime. Marks are sent through submit and
 * read back through record, so most checks cover the whole path through the service.
 */
import { expect, test } from 'vitest'
import { aWork } from '../../../test/schools/builders'
import { aLesson, lessonTime } from '../../../test/schools/lesson'
import { askAs } from '../../../test/service/askAs'
import { askForLeave } from '../../outside/parentsBeforeClass'
import { balanceOf } from '../../rules/fees/ledger'
import { seed } from '../../seed'
import { Service } from '../../service'

function setUp() {
  const service = new Service({ seed, now: () => lessonTime })
  const lesson = aLesson(service.store)
  // Two callers share the service: the teacher who takes the attendance, and the head, who may
  // change the settings.
  const [ask, askAsHead] = ['13800000003', '13800000001'].map((phone) => askAs(service, phone))
  const asked = { classhourId: lesson.hour.id, teacherId: lesson.teacher.id }
  // Types are matched to students by position, so a shorter list marks only the first ones. Fields
  // in more come last and override the defaults.
  const submit = (types: string[], more = {}) =>
    ask('/classhourstudent/updataKaoqingInfo', {
      ...asked,
      conductTeacherStatus: true,
      classhourStudentAttendanceList: types.map((type, index) => ({ id: lesson.students[index].stuId, type })),
      ...more,
    })
  const record = async () => (await ask('/classhourstudent/getClassMidInfo', asked)).classInfo
  return { service, store: service.store, ...lesson, ask, askAsHead, submit, record }
}

test('an absence is a leave up to the limit, then truancy, which takes a class hour', async () => {
  const { store, submit, record, charges } = setUp()
  await submit(['缺勤', '缺勤', '出勤'])
  expect((await record()).classStudentList).toMatchObject([{ type: '旷课' }, { type: '请假' }, { type: '出勤' }])
  // Truancy and attendance each use one class hour, while the leave of the second student uses
  // none.
  expect(charges.map((charge) => balanceOf(store, charge).used)).toEqual([1, 0, 1])
})

test('nothing is stored before the lesson begins, in another name, or without the right to decide', async () => {
  const { submit, record, next } = setUp()
  expect((await submit(['出勤'], { classhourId: next.id })).errorMsg).toBe('班级尚未开始，不能提前打考勤')
  expect((await submit(['出勤'], { teacherId: 1 })).errorMsg).toBe('不能代替其他老师签到')
  // The first mark would be allowed by itself; the leave beside it needs a right this teacher
  // lacks, and the whole request is refused.
  expect((await submit(['出勤', '请假'])).errorMsg).toContain('尚无此权限')
  // The teacher's sign-in is checked too, since it is stored by the same request as the marks.
  expect(await record()).toMatchObject({
    isTeacherSign: false,
    classStudentList: [{ type: '未处理' }, { type: '未处理' }, { type: '未处理' }],
  })
})

test('parents ask for leave until the lesson is over', async () => {
  const { service, hour, last, students, record } = setUp()
  askForLeave(service, { place: `${hour.id}/${students[1].id}`, reason: '感冒' })
  // The parent's request shows as an answer and a reason, but the mark stays open until the
  // teacher decides.
  expect((await record()).classStudentList[1]).toMatchObject({
    signinStatusUser: false,
    reason: '感冒',
    type: '未处理',
  })
  expect(() => askForLeave(service, { place: `${last.id}/${students[1].id}`, reason: '' })).toThrow('已结束')
})

test('the week schedule calls a class hour done by the duties that count', async () => {
  const { store, hour, teacher, students, ask, askAsHead, submit } = setUp()
  const { orgId } = teacher
  async function status() {
    const week = { orgId, scheduleViewType: '机构课表', classId: hour.classId }
    return (await askAsHead('/classhour/getclasshourschedule', week)).events[0].status
  }
  const count = (isCourseFront: boolean, isCourseAfter: boolean, by = askAsHead) =>
    by('/jiaowu/setJiaoxueSetup', { orgId, isReduceHour: true, isCourseFront, isCourseAfter })

  await submit(['缺勤', '出勤', '出勤'])
  aWork(store, { classhourId: hour.id, enrollId: students[1].id, text: '很好' })
  const draft = aWork(store, { classhourId: hour.id, enrollId: students[2].id, text: '不错', isDraft: true })
  // Attendance is complete, and one review is still a draft. Publishing it is the only change
  // before the next check.
  expect(await status()).toBe('未完成')
  draft.isDraft = false
  expect(await status()).toBe('已完成')

  // Back to a draft, to show that reviews stop mattering once both duties are switched off.
  draft.isDraft = true
  await count(false, false)
  expect(await status()).toBe('已完成')
  // With both duties on, the message alone is not enough. Adding the handout completes the hour,
  // although one review remains a draft.
  await count(true, true)
  store.classMessages.add({ classhourId: hour.id, orgTeacherId: teacher.id, savedAt: 0, text: '辛苦了', medias: [] })
  expect(await status()).toBe('未完成')
  await ask('/classhour/setPerClasshour', { classhourId: hour.id, content: '讲义' })
  expect(await status()).toBe('已完成')
  // The teacher may not change which duties count.
  expect((await count(false, false, ask)).errorMsg).toContain('尚无此权限')
})
