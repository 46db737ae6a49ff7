/*
 * Taps the duty switches as an academic user and compares what is sent, stored and shown, also
 * when the stored settings change behind the open screen or the service refuses.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

test('a switch saves all the settings; a refused one stays as it was, and the attendance always counts', async () => {
  const app = await openApp('jiaowujianchaAdmin', { as: 'academic' })
  const switches = () =>
    [...document.querySelectorAll('[role="switch"]')].map((each) => each.getAttribute('aria-checked'))
  await app.tap('课中考勤')
  await app.tap('课后小结')
  expect(app.sent('/jiaowu/setJiaoxueSetup')).toEqual([
    { orgId: [...app.service.store.orgs][0].id, isReduceHour: true, isCourseFront: false, isCourseAfter: false },
  ])
  // A colleague's own switch stays.
  const [org] = app.service.store.orgs
  org.supervision = { isCourseFront: true, isCourseAfter: false }
  await app.tap('课后小结')
  // The screen still held the first setting as off, so sending its own copy would have put false
  // over the colleague's true.
  expect(org.supervision).toEqual({ isCourseFront: true, isCourseAfter: true })
  app.service.refuseNext('/jiaowu/setJiaoxueSetup', '没有权限')
  await app.tap('课前准备')
  expect(app.text()).toContain('没有权限')
  expect(switches()).toEqual(['true', 'true', 'true'])
})
