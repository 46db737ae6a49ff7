/*
 * Checks through a whole service who may see and delete classes, which requests to create or
 * change one are refused, and how make-up times are compared with lessons. The tests share start,
 * which gives a fresh store and a teacher limited to the own classes. Stored records are read
 * directly, since a refusal alone wouldn't show that nothing was kept.
 */
import { expect, test } from 'vitest'
import { aCharge, aClass, aClassHour, aCourse, aMark, aStudent } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import { seedPeople } from '../../seed/people'
import { Service } from '../../service'

function start() {
  // Months count from 0, so this is 1 September 2026, before the lessons on the 5th and 12th that
  // the tests plan.
  const service = new Service({ seed: seedPeople, now: () => new Date(2026, 8, 1) })
  const { store } = service
  const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
  teacher.tags = ['jiaowu_self_tag']
  const { orgId } = teacher
  const { id: courseId } = aCourse(store)
  return { store, ask: askAs(service, teacher.phone), orgId, courseId, teacher }
}

test('who looks after the own classes sees and deletes no others, and none with attendance', async () => {
  const { store, ask, orgId, courseId, teacher } = start()
  // Being named in bxTeachId is enough to make the class one of the teacher's own.
  const own = aClass(store, { orgId, courseId, bxTeachId: [teacher.id] })
  const others = aClass(store, { orgId, courseId })
  const hour = aClassHour(store, { classId: own.id })
  const mark = aMark(store, { classhourId: hour.id })
  expect((await ask('/jiaowu/getClassList', { orgId })).classList).toEqual([
    expect.objectContaining({ id: own.id, classTime: '09:00-10:00 周六', courseNum: 1, isDelete: false }),
  ])

  const remove = (id: number) => ask('/classes/deleteclassbyclassid', { id })
  expect((await remove(others.id)).errorMsg).toBe('您只能管理自己任课的班级')
  expect((await remove(own.id)).errorMsg).toBe('该班级已有学员考勤记录，不可删除')
  // An entry not yet dealt with is no attendance record, so the same request now succeeds.
  mark.state = '未处理'
  expect((await remove(own.id)).errorMsg).toBeUndefined()
  expect([...store.classes]).toEqual([others])
  // The lessons and entries go with the class, so none are left pointing to a class that is gone.
  expect([...store.classHours, ...store.studentAttendance]).toEqual([])
})

test('a class with a missing or odd field is refused, and nothing is stored or changed', async () => {
  const { store, ask, orgId, courseId, teacher } = start()
  const { id: roomId } = store.rooms.add({ orgId, name: '画室', personLimit: 9, detailInfo: '' })
  const { id: enrollId, stuId } = aStudent(store, '阿一')
  const student = { stuId, chargeId: aCharge(store, { enrollId, courseId }).id }
  // Both dates are Saturdays one week apart, so the span holds exactly the 2 lessons asked for.
  const plan = {
    courseTimes: [{ week: ['六'], startTime: '09:00', endTime: '10:00' }],
    courseTotalNum: 2,
    startDate: '2026/09/05',
    endDate: '2026/09/12',
  }
  // A request that is accepted as it stands. The cases below lay one odd value over it, so a
  // refusal can only come from that value.
  const newClass = {
    ...plan,
    orgId,
    courseId,
    roomId,
    name: '周六班',
    age: [3, 12],
    mainTeachId: teacher.id,
    pkTeachId: null,
    pkTeachName: '',
    bxTeachId: null,
    bxTeachName: [''],
    classType: '常规班级',
    courseMinusNum: 1,
    makeupTimes: null,
    stuIds: [student, student],
    checkClassroom: false,
  }
  // Compares the contents as text, which also catches a field changed in place, where a count of
  // records would not.
  const stored = () => JSON.stringify([...store.classes, ...store.classHours, ...store.classStudents])
  // Sends the usual request once for each odd part and expects an error with the store as before.
  // The odd part is the message of the assertion, so a failure names its case.
  async function expectRefused(path: string, usual: object, odds: object[]) {
    const before = stored()
    for (const odd of odds) {
      expect((await ask(path, { ...usual, ...odd })).errorMsg, JSON.stringify(odd)).toBeTruthy()
      expect(stored()).toBe(before)
    }
  }
  // Used for creating and for refitting alike: no date at all, a day February doesn't have, too
  // many lessons, and an end before the start.
  const oddPlans = [
    { startDate: 'abc' },
    { endDate: '2026/02/30' },
    { courseTotalNum: 1000 },
    { courseTimes: [{ week: ['六'], startTime: '10:00', endTime: '09:00' }] },
  ]
  await expectRefused('/jiaowu/createClass', newClass, [
    ...oddPlans,
    { age: undefined },
    { courseMinusNum: 2 },
    { bxTeachId: [1] },
    { stuIds: [student, { stuId, chargeId: 1 }] },
  ])

  // The unchanged request goes through, which shows that the refusals above were due to the odd
  // values.
  const { id: classId, stuNum } = await ask('/jiaowu/createClass', newClass)
  expect(stuNum, 'who is named twice comes in once').toBe(1)
  await expectRefused(
    '/jiaowu/classUpdateLink',
    { ...plan, classId, updatePro: 'startDate', checkClassroom: false },
    oddPlans,
  )
  // The last case asks for a look at the venue without naming one, so its new name must not be
  // stored either.
  await expectRefused('/jiaowu/updateClass', { classId }, [
    { age: null },
    { fullClassNum: 0 },
    { roomId: 1 },
    { name: '改名', checkClassroom: true },
  ])
})

test('make-up times that lie on a lesson are told one by one', async () => {
  const { ask } = start()
  const { checkResult } = await ask('/jiaowu/checkMakeupTimes', {
    courseTimes: [{ week: ['六'], startTime: '09:00', endTime: '10:00' }],
    courseTotalNum: 2,
    startDate: '2026/09/05',
    endDate: '2026/09/12',
    makeupTimes: [
      { date: '2026/09/05', startTime: '10:00', endTime: '11:00' },
      { date: '2026/09/12', startTime: '09:30', endTime: '10:30' },
      { date: '2026/09/19', startTime: '09:30', endTime: '10:30' },
    ],
  })
  // The first time begins at 10:00, just as the lesson ends, and touching is no overlap. The
  // second begins at 09:30 within the lesson of the 12th. The third falls a week after the last
  // lesson.
  expect(checkResult).toEqual([false, true, false])
})
