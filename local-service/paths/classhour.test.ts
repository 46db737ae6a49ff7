/*
 * Runs class hour requests through a whole service. Each test starts from seeded people, adds
 * classes and lessons straight to the store, and then asks as a user chosen by phone number. The
 * first test covers the search in the weekly schedule, the second the access that a sign-in for a
 * single lesson gives.
 */
import { expect, test } from 'vitest'
import { aClass, aClassHour, aClassStudent, aCourse, aStudent } from '../../test/schools/builders'
import { askAs } from '../../test/service/askAs'
import { seedPeople } from '../seed/people'
import { Service } from '../service'

test('the week around a day is found by course, class, teacher and student, and some see their own classes only', async () => {
  const service = new Service({ seed: seedPeople })
  const { store } = service
  const [{ id: orgId }] = [...store.orgs]
  const [teaching, academic] = ['13800000003', '13800000002'].map(
    (phone) => store.orgTeachers.find((teacher) => teacher.phone === phone)!,
  )
  // Each class gets a room and a course of its own, so the number of rooms in an answer shows
  // whether a search has narrowed them.
  const add = (name: string, mainTeachId: number, subject: string, dates: string[]) => {
    const { id: roomId } = store.rooms.add({ orgId, name: `${name}的教室`, personLimit: 9, detailInfo: '' })
    const courseId = aCourse(store, { name: `${name}课`, subject }).id
    const { id: classId } = aClass(store, { orgId, courseId, mainTeachId, roomId, name })
    for (const date of dates) aClassHour(store, { classId, date })
    return classId
  }
  // 1 March 2026 is a Sunday and 9 March a Monday, so both lie just outside the week from the 2nd
  // to the 8th that is asked for.
  const painting = add('国画', teaching.id, '素质教育 - 美术 - 国画', ['2026/03/01', '2026/03/02', '2026/03/08'])
  add('街舞', academic.id, '素质教育 - 舞蹈', ['2026/03/08', '2026/03/09'])
  // Joining on the 5th means that a search for this student finds the lesson on the 8th but not
  // the one on the 2nd.
  aClassStudent(store, { classId: painting, enrollId: aStudent(store, '秦小满').id, joinDate: '2026/03/05' })

  const ask = async (question: object, phone = '13800000002') => {
    // Late on Sunday is the far edge of the week and must still lead back to the Monday before it.
    const sunday = { orgId, scheduleViewType: '机构课表', selectedDate: new Date('2026/03/08 23:00').getTime() }
    const { events, rooms } = await askAs(service, phone)('/classhour/getclasshourschedule', { ...sunday, ...question })
    return [events.map((event: any) => `${event.className}${new Date(event.startTime).getDate()}`), rooms.length]
  }
  expect(await ask({})).toEqual([['国画2', '国画8', '街舞8'], 2])
  expect(await ask({}, teaching.phone)).toEqual([['国画2', '国画8'], 2])
  // The subject is sent without the spaces that the stored one has, and must match all the same.
  expect(await ask({ subject: '素质教育-舞蹈' })).toEqual([['街舞8'], 1])
  expect(await ask({ seachName: '国画课' })).toEqual([['国画2', '国画8'], 1])
  expect(await ask({ seachName: academic.name })).toEqual([['街舞8'], 1])
  // Filtering by class or teacher narrows the events but leaves both rooms, unlike a search by
  // text or subject.
  expect(await ask({ classId: painting })).toEqual([['国画2', '国画8'], 2])
  expect(await ask({ orgTeacherId: academic.id, classId: '' })).toEqual([['街舞8'], 2])
  expect(await ask({ seachName: '小满' })).toEqual([['国画8'], 1])
})

test('who is signed in for one lesson of a colleague’s class finds it under her own, and takes its attendance', async () => {
  const service = new Service({ seed: seedPeople, now: () => new Date('2026/03/02 12:00') })
  const { store } = service
  const [{ id: orgId }] = store.orgs
  const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
  const mainTeachId = store.orgTeachers.find(({ id }) => id !== teacher.id)!.id
  const { id: classId } = aClass(store, { mainTeachId, courseId: aCourse(store).id })
  // Two lessons of the same class a week apart; the sign-in below is for the first.
  const [lesson, next] = ['2026/03/02', '2026/03/09'].map((date) => aClassHour(store, { classId, date }).id)
  await askAs(service, '13800000001')('/classhourteacher/teachercreateforteacher', {
    classhourId: lesson,
    teacherId: teacher.id,
    type: 1,
  })
  const ask = askAs(service, teacher.phone)
  const strip = await ask('/classhour/getJiaoxueScrollList', { orgId, teacherId: teacher.id })
  expect(strip.appointDateTeacherClasshourList).toMatchObject([{ classhourId: lesson }])
  const open = (classhourId: number) =>
    ask('/classhour/getclasshourattendancedetailbyclasshourid', { classhourId, name: '' })
  expect(await open(lesson)).toHaveProperty('signedMainTeacher')
  // The sign-in opens that one lesson and not the class, so the next week's lesson is answered
  // with an error.
  expect(await open(next)).toHaveProperty('errorMsg')
})
