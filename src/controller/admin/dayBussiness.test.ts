/*
 * Walks from the menu into two tasks and back, then out of the menu.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

test('the tasks lead back to the menu, and the menu to the administration home, whatever came before', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('dayBussiness')
  for (const [task, state] of Object.entries({ 老师任务交接: 'jobHandover', 班级考勤管理: 'classAttendace' })) {
    await app.tap(task)
    expect(app.screen()).toBe(state)
    await app.back()
  }
  await app.back()
  // The menu was opened from blank, yet going back puts admin in its place.
  expect(app.history()).toEqual(['blank', 'admin'])
})
