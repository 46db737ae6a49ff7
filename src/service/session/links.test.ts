/*
 * Opens links and named states in the running app, and checks the screen, the text shown and the
 * history.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { followLink, openNamed } from './links'

// A lone % is no valid escape: decoding it throws a URIError, which followLink turns into the same
// refusal as an input that is missing.
test.each([
  [undefined, '/register', 'register', ''],
  [undefined, '/my/TU12/', 'blank', '请先登录'],
  [undefined, '/addCourse', 'blank', '请先登录'],
  ['headmaster', '/my/TU12/', 'my.TU12', ''],
  ['headmaster', '/addCourse', 'addCourse', ''],
  ['headmaster', '/addPricePack', 'blank', '无法打开该页面'],
  ['headmaster', '/ACHClassHour', 'blank', '无法打开该页面'],
  ['headmaster', '/updataclassroom/', 'blank', '无法打开该页面'],
  ['headmaster', '/updataclassroom/%', 'blank', '无法打开该页面'],
  [undefined, '/nowhere', 'login', ''],
] as const)('%s follows a link to %s and is on %s', async (as, address, state, word) => {
  const app = await openApp('blank', { as })
  await followLink(address)
  await app.settle()
  expect(app.screen()).toBe(state)
  expect(app.text()).toContain(word)
})

test('a state that is named from outside opens only if it exists and gets what it needs', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  // Plain objects inherit the name constructor, so a careless lookup would find it. A name without
  // a state is refused silently, while a missing input brings a toast.
  for (const name of ['my.teach', 'my', 'constructor']) expect(await openNamed(name)).toBe(false)
  await app.settle()
  expect(app.text()).toBe('')
  expect(await openNamed('updateClass', { classId: '' })).toBe(false)
  expect(app.history()).toEqual(['blank'])

  const [{ id: classId }] = app.service.store.classes
  expect(await openNamed('updateClass', { classId })).toBe(true)
  await app.settle()
  expect(app.sent('/jiaowu/getClass')).toEqual([{ classId }])
})
