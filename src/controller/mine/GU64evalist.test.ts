/*
 * Opens the class list under different accounts and checks which classes appear and where a class
 * hour leads. `openList` gives the held lesson's class a later end date, and a test can move it to
 * make the class finished.
 */
import { expect, test } from 'vitest'
import { type Account, openApp } from '../../../test/app/openApp'
import { aHeldLesson } from '../../../test/schools/heldLesson'

async function openList(as: Account) {
  const app = await openApp('blank', { as })
  const { ownClass, classhourId } = aHeldLesson(app.service.store)
  ownClass.endDate = '2026/12/23'
  await app.go('GU64evalist')
  return { app, ownClass, classhourId }
}

test.each([
  ['teaching', 'GU611evateach'],
  ['academic', 'GU613evadetail'],
] as const)('%s opens a class hour in %s, and finds the list as it was', async (as, state) => {
  const { app, classhourId } = await openList(as)
  // The pattern ends with `$`, so the search may leave no other class behind this one.
  await app.type('搜索班级', '国画一')
  expect(app.text()).toMatch(/已完成班级 ?国画一班 ?陈老师 ?已上2课时$/)
  await app.tap('国画一班')
  await app.tap('2026/12/16')
  expect([app.screen(), app.inputs()]).toEqual([state, { classhourId }])
  await app.back()
  expect(app.text()).toContain('2026/12/09')
  // The role is asked again on return, yet the class is still unfolded: the second answer does not
  // reload the list.
  expect(app.sent('/grant/isclassteacher')).toHaveLength(2)
})

test('the class hours of a finished class open nothing, and "取消" keeps the tab', async () => {
  const { app, ownClass } = await openList('teaching')
  // The list is already loaded; the change shows when the search or the tab asks for it again.
  ownClass.endDate = '2026/12/15'
  await app.type('搜索班级', '没有的班')
  await app.tap('已完成班级')
  // Clears the search but not the tab, so the finished class can be found below.
  await app.tap('取消')
  await app.tap('国画一班')
  expect(app.text()).not.toContain('已上')
  await app.tap('2026/12/16')
  expect(app.screen()).toBe('GU64evalist')
})

test('who neither teaches nor manages gets no classes', async () => {
  const { app } = await openList('recruitment')
  expect(app.text()).toContain('暂无可评价的班级')
})
