/*
 * Drives the sign-in screen for teachers through the app against a test service and checks who is
 * signed in afterwards. `sampleOf` first reduces one class hour to a single main teacher and finds
 * a colleague from the same institution. `signedIn` then reads the store as pairs of id and role.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'

/** A class hour for which one main teacher has signed in, and a colleague who hasn't. */
function sampleOf({ store }: Service) {
  const { classhourId, orgTeacherId } = store.teacherAttendance.find(({ role }) => role === '主课老师')!
  const main = store.orgTeachers.get(orgTeacherId)!
  // Leaves the main teacher as the only one signed in, so that the exact lists expected below
  // hold.
  for (const { id, ...signedIn } of store.teacherAttendance) {
    if (signedIn.classhourId === classhourId && signedIn.orgTeacherId !== main.id) store.teacherAttendance.remove(id)
  }
  const colleague = store.orgTeachers.find(
    ({ id, orgId, tags, isDismissed }) =>
      id !== main.id && orgId === main.orgId && tags.includes('jiaoxue_tag') && !isDismissed,
  )!
  return { classhourId, main, colleague }
}

async function openScreen() {
  // Filled by `prepare`, because the ids are known only once the service has its data; `inputs`
  // gets its class hour there too, in place of the 0.
  let sample!: ReturnType<typeof sampleOf>
  const inputs = { classhourid: 0, mainteacher: 'false' }
  const app = await openApp('addTeacherAttendance', {
    as: 'headmaster',
    inputs,
    prepare(service) {
      sample = sampleOf(service)
      inputs.classhourid = sample.classhourId
    },
  })
  const signedIn = () =>
    app.service.store.teacherAttendance
      .filter(({ classhourId }) => classhourId === sample.classhourId)
      .map(({ orgTeacherId, role }) => [orgTeacherId, role])
  return { ...app, ...sample, signedIn }
}

test('a new main teacher takes over from the one before', async () => {
  const app = await openScreen()
  await app.tap('保存')
  expect(app.text()).toContain('请添加老师')
  await app.tap('确定')

  await app.tap('添加老师')
  await app.tap(app.colleague.name)
  expect(app.text()).toContain(app.colleague.aliasname)
  await app.tap('保存')
  // No role was chosen, so the form's initial one, main teacher, was sent, and the earlier main
  // teacher has become an assistant.
  expect(app.signedIn()).toEqual([
    [app.main.id, '助教老师'],
    [app.colleague.id, '主课老师'],
  ])
})

test('nobody is signed in twice; a refusal leaves the form as it is', async () => {
  const app = await openScreen()
  await app.tap('添加老师')
  await app.tap(app.main.name)
  await app.tap('设置老师为')
  await app.tap('助教老师')
  // Refuses one request; the second tap on 保存 goes through with the same input.
  app.service.refuseNext('/classhourteacher/teachercreateforteacher', '课时已结束')
  await app.tap('保存')
  expect(app.text()).toContain('课时已结束')
  await app.tap('确定')
  expect(app.text()).toContain(app.main.aliasname)

  await app.tap('保存')
  // Signing in the same teacher again changes the role and adds no second entry.
  expect(app.signedIn()).toEqual([[app.main.id, '助教老师']])
})
