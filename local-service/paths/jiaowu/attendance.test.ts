import { expect, test } from 'vitest'
import { aCharge, aClass, aClassHour, aClassStudent, aCourse, aMark } from '../../../test/builders'
import { seedPeople } from '../../seed/people'
import { Service } from '../../service'

/** A class with lessons yesterday, today and tomorrow, and a student whose only leave was yesterday. */
function start() {
  const service = new Service({ seed: seedPeople, now: () => new Date('2026/09/05 12:00') })
  const { store } = service
  const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
  teacher.tags = ['jiaowu_self_tag']
  const ticket = service.signIn(store.users.find(({ phone }) => phone === teacher.phone)!)
  const { orgId } = teacher
  const student = store.students.add({
    name: '小米',
    aliasname: '',
    sex: 0,
    birthday: '2018/01/01',
    portraitLink: '',
    schoolName: '',
  })
  const enrollment = { orgId, stuId: student.id, state: '在读', originType: '', createDate: '2026/01/01' } as const
  const { id: enrollId } = store.enrollments.add(enrollment)
  const { id: courseId } = aCourse(store)
  const { id: chargeId } = aCharge(store, { orgId, enrollId, courseId, leaveTimes: '1' })
  const ownClass = aClass(store, { orgId, courseId, mainTeachId: teacher.id })
  const hours = ['04', '05', '06'].map((day) => aClassHour(store, { classId: ownClass.id, date: `2026/09/${day}` }))
  aClassStudent(store, { classId: ownClass.id, enrollId, chargeId })
  aMark(store, { classhourId: hours[0].id, enrollId, chargeId, state: '请假', hours: 0 })

  const ask = async (path: string, params: object) => (await service.answer(path, params, ticket))!.body as any
  const mark = (lesson: number, state: string, check?: boolean) =>
    ask('/jiaowu/updateKaoQin', { classhourId: hours[lesson].id, stuId: student.id, enrollId, state, check })
  return { ownClass, ask, mark }
}

test('a leave beyond the limit is left to the caller, who may insist', async () => {
  const { mark } = start()
  expect(await mark(1, '请假', true)).toEqual({ result: false, qingJiaLimitNum: 1, yiQingJiaNum: 1 })
  expect(await mark(0, '请假', true)).toEqual({ result: true })
  expect(await mark(1, '请假', false)).toEqual({ result: true })
})

test('nobody is present before the day of the lesson, but leaves can be asked for', async () => {
  const { mark } = start()
  for (const state of ['出勤', '旷课']) expect((await mark(2, state)).errorMsg).toContain('不能提前打考勤')
  expect(await mark(2, '请假')).toEqual({ result: true })
})

test('who looks after the own classes takes no attendance in others', async () => {
  const { ownClass, ask, mark } = start()
  ownClass.mainTeachId = 0
  expect((await mark(1, '出勤')).errorMsg).toBe('您只能管理自己任课的班级')
  expect((await ask('/jiaowu/getClasshourList', { classId: ownClass.id })).errorMsg).toBe('您只能管理自己任课的班级')
})
