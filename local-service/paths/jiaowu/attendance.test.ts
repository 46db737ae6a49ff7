/*
 * Sends attendance requests through a whole service and checks the replies: the limit on leaves,
 * the right to mark absences, the day of the lesson and the teacher's own classes. Each test calls
 * start for a store of its own, changes the stored teacher or class directly where needed, and
 * then asks. The first argument of mark is an index into the lessons: 0 is yesterday, 1 today, 2
 * tomorrow.
 */
import { expect, test } from 'vitest'
import { aCharge, aClass, aClassHour, aClassStudent, aCourse, aMark, aStudent } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import { seedPeople } from '../../seed/people'
import { Service } from '../../service'

/** A class with lessons yesterday, today and tomorrow, and a student whose only leave was yesterday. */
function start() {
  // The clock stands still at noon on 5 September, the date of the middle lesson, so the tests
  // don't depend on the day they run.
  const service = new Service({ seed: seedPeople, now: () => new Date('2026/09/05 12:00') })
  const { store } = service
  const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
  teacher.tags = ['jiaowu_self_tag']
  const { orgId } = teacher
  const { id: enrollId, stuId } = aStudent(store, '小米')
  const { id: courseId } = aCourse(store)
  // One leave is allowed, and the mark stored below for yesterday uses it up.
  const { id: chargeId } = aCharge(store, { orgId, enrollId, courseId, leaveTimes: '1' })
  const ownClass = aClass(store, { orgId, courseId, mainTeachId: teacher.id })
  const hours = ['04', '05', '06'].map((day) => aClassHour(store, { classId: ownClass.id, date: `2026/09/${day}` }))
  aClassStudent(store, { classId: ownClass.id, enrollId, chargeId })
  aMark(store, { classhourId: hours[0].id, enrollId, chargeId, state: '请假', hours: 0 })

  const ask = askAs(service, teacher.phone)
  const mark = (lesson: number, state: string, check?: boolean) =>
    ask('/jiaowu/updateKaoQin', { classhourId: hours[lesson].id, stuId, enrollId, teacherId: teacher.id, state, check })
  return { teacher, ownClass, hours, ask, mark }
}

test('a leave beyond the limit is left to the caller, who may insist', async () => {
  const { mark } = start()
  // One leave of one is taken, so a checked leave for today comes back with both numbers instead
  // of being stored.
  expect(await mark(1, '请假', true)).toEqual({ result: false, qingJiaLimitNum: 1, yiQingJiaNum: 1 })
  // Yesterday's own leave doesn't count against itself, so marking that lesson again stays within
  // the limit.
  expect(await mark(0, '请假', true)).toEqual({ result: true })
  expect(await mark(1, '请假', false)).toEqual({ result: true })
})

test('a teacher without the right to decide tells no kind of absence', async () => {
  const { teacher, mark } = start()
  teacher.tags = ['jiaoxue_tag']
  for (const state of ['旷课', '请假']) expect((await mark(1, state)).errorMsg).toContain('尚无此权限')
  expect(await mark(1, '出勤')).toEqual({ result: true })
  teacher.tags = ['jiaoxue_tag', 'attendance_tag']
  expect(await mark(1, '旷课')).toEqual({ result: true })
})

test('nobody is present before the day of the lesson, but leaves can be asked for', async () => {
  const { mark } = start()
  for (const state of ['出勤', '旷课']) expect((await mark(2, state)).errorMsg).toContain('不能提前打考勤')
  expect(await mark(2, '请假')).toEqual({ result: true })
})

test('who looks after the own classes takes no attendance in others', async () => {
  const { teacher, ownClass, hours, ask, mark } = start()
  // With the teacher off the class, marking, the lesson list and signing in are all refused with
  // the same words.
  ownClass.mainTeachId = 0
  expect((await mark(1, '出勤')).errorMsg).toBe('您只能管理自己任课的班级')
  expect((await ask('/jiaowu/getClasshourList', { classId: ownClass.id })).errorMsg).toBe('您只能管理自己任课的班级')
  const signIn = { classhourId: hours[1].id, teacherId: teacher.id, type: 1 }
  const { errorMsg } = await ask('/classhourteacher/teachercreateforteacher', signIn)
  expect(errorMsg).toBe('您只能管理自己任课的班级')
})
