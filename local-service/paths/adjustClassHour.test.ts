/*
 * Checks that a teacher sees and changes only the classes they look after. It sets up one class
 * for the teacher and one for a colleague in the same institution, then tries the paths on both.
 */
import { expect, test } from 'vitest'
import { aClass, aClassHour, aCourse } from '../../test/schools/builders'
import { askAs } from '../../test/service/askAs'
import { seed } from '../seed/index'
import { Service } from '../service'

test('a teacher adjusts the classes that are looked after only, and never one class hour over another', async () => {
  const service = new Service({ seed })
  const { store } = service
  // Skips the first member of the first institution and takes the next two.
  const [member, other] = [...store.orgTeachers].filter(({ orgId }) => orgId === [...store.orgs][0].id).slice(1)
  member.tags = ['jiaowu_self_tag']
  const ask = askAs(service, member.phone)

  const courseId = aCourse(store).id
  const [own, foreign] = [member, other].map(({ id, orgId }) => {
    const added = aClass(store, { orgId, courseId, mainTeachId: id })
    aClassHour(store, { classId: added.id })
    return added
  })
  const { classList } = await ask('/adjustClassHour/getClassList', { orgId: member.orgId })
  expect(classList.map(({ classId }: any) => classId)).toEqual([own.id])

  // With `checkTime` false these are real attempts to add, not mere questions about clashes.
  const wanted = { date: new Date('2026/09/05'), startTime: '09:30', endTime: '10:30', checkTime: false }
  const count = [...store.classHours].length
  expect(await ask('/adjustClassHour/addClassHour', { classId: foreign.id, ...wanted })).toHaveProperty('errorMsg')
  expect(await ask('/adjustClassHour/addClassHour', { classId: own.id, ...wanted })).toHaveProperty('errorMsg')
  // A refusal must also leave nothing behind.
  expect([...store.classHours].length).toBe(count)

  const [foreignHour] = store.classHours.where('classId', foreign.id)
  for (const path of ['/adjustClassHour/delClassHour', '/adjustClassHour/postponeClassHour']) {
    // The colleague's class hour is sent with the teacher's own class as well: the right to a
    // class must not reach an hour outside it.
    for (const { id: classId } of [own, foreign]) {
      expect(await ask(path, { classId, classHourId: foreignHour.id })).toHaveProperty('errorMsg')
    }
  }
})
