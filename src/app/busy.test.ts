/*
 * Checks when a back press may take the loading overlay away and when it has to wait. The tests
 * hold requests open with promises they resolve themselves, or add works through `whileBusy` and
 * `whileReading`, then call `pressBack` and look at the screen shown. The outcome depends on the
 * sets in `busy`, which are shared by the whole module, so a work left open would reach into later
 * presses.
 */
import { expect, test, vi } from 'vitest'
import { go } from '@/app/history'
import { openApp } from '../../test/app/openApp'
import { openFeeSchool } from '../../test/schools/feeSchool'
import { pressBack } from './backButton'
import { hideLoading, overlay, showLoading, whileBusy, whileLoadingScreen, whileReading } from './busy'

test('a screen that the loading overlay or a prompt covers is neither left nor sent again', async () => {
  const app = await openApp('blank')
  await go('resetpsd')
  await app.settle()
  await app.type('请输入新的密码', '123456')
  const send = () => document.querySelector('form')!.requestSubmit()

  // This sets only the text of the overlay. That is enough for `stopWaiting` to refuse, so the
  // press ends before `leaveScreen`.
  showLoading()
  send()
  await pressBack()
  hideLoading()
  await app.settle()
  expect(app.screen()).toBe('resetpsd')
  expect(app.sent('/user/resetpassword')).toHaveLength(0)

  // Without the overlay the same submit goes out, and its refusal opens a prompt. The submit after
  // that meets the prompt, so the count stays at 1.
  send()
  await app.settle()
  expect(app.text()).toContain('该手机号尚未注册')
  send()
  await app.settle()
  expect(app.sent('/user/resetpassword')).toHaveLength(1)
  await app.tap('确定')
  await app.back()
  expect(app.screen()).toBe('blank')
})

const openVenue = () => go('updataclassroom', { classroomId: 1 })
const openLesson = () =>
  go('jiaowuKaoQin', { id: '管理无班级id', classhourid: 1, kaoqingtime: { time: '2026/12/16 周三 10:00-11:00' } })

// In the first three rows only loads are open, so `stopWaiting` clears them. The tab stays in view
// even so: nothing lies below it, and the press merely asks for a second one. In the last row a
// work is open as well, so both overlay and screen stay.
test.each([
  ['leaves a screen that is loading', openVenue, false, 'blank'],
  ['leaves a lesson whose attendance is loading', openLesson, false, 'blank'],
  ['frees a tab that is loading, for another one', () => go('my.REteach'), false, 'my.REteach'],
  ['stays while something is saved', openVenue, true, 'updataclassroom'],
])('the back key %s', async (_, open, isSaving, shown) => {
  const app = await openApp('blank', { as: 'headmaster' })
  let cut!: () => void
  const answer = new Promise<undefined>((resolve) => {
    cut = () => resolve(undefined)
  })
  // Holds back the answer to whatever the opened screen requests, until `cut` is called.
  app.service.answer = () => answer
  await open()
  expect(overlay.value.shown).toBe(true)
  if (isSaving) whileBusy(answer)
  await pressBack()
  expect([app.screen(), overlay.value.shown]).toEqual([shown, isSaving])
  cut()
  await app.settle()
})

test('the back key waits for what a tap has asked for, though the next page of the list is on its way', async () => {
  const app = await openApp('blank')
  await go('resetpsd')
  await app.settle()
  let opened!: () => void
  // The order matters: with no read open yet, this load is not counted in `loads`, so
  // `stopWaiting` finds nothing to drop. Started after the read below, it would be counted and the
  // press would leave the screen.
  whileLoadingScreen(new Promise(() => {}))
  whileReading(new Promise<void>((resolve) => (opened = resolve)))
  await pressBack()
  expect(app.screen()).toBe('resetpsd')
  opened()
  await app.settle()
  await pressBack()
  expect(app.screen()).toBe('blank')
})

test('the back key waits for what a tap has asked for, though the student of the form is still being named', async () => {
  const { app, aCharge } = await openFeeSchool()
  const { id: chargeId, enrollId } = aCharge()
  const answer = app.service.answer.bind(app.service)
  let name!: () => void
  const named = new Promise<void>((resolve) => (name = resolve))
  // Delays a single path and passes the others on. The original is bound above because it is
  // called here apart from its object.
  app.service.answer = async (path, ...sent) => {
    if (path === '/enroll/getstudentinfoforchange') await named
    return answer(path, ...sent)
  }
  await go('TU43Returns', { chargeId, enrollId })
  // The read below may start only once the form's own loading is over; otherwise the press could
  // count as leaving a loading screen.
  await vi.waitFor(() => expect(overlay.value.shown).toBe(false))
  whileReading(named)
  await pressBack()
  expect(app.screen()).toBe('TU43Returns')
  name()
  await app.settle()
  // The form was kept, so the late answer still fills in the age and sex.
  expect(app.text()).toMatch(/岁 [男女]/)
})

test('the overlay stays up from a change to the end of the load after it', async () => {
  const { app, enrollId } = await openFeeSchool()
  await app.go('TU421stuinfochange', { enrollId })
  await app.tap('学员性别')
  // Counts how often the overlay leaves the page. A gap between the change and the load after it
  // would remove it twice, or before the load was sent; the expected pair is one load and one
  // removal.
  let gone = 0
  const observer = new MutationObserver((changes) => {
    for (const { removedNodes } of changes)
      for (const node of removedNodes) if (node instanceof Element && node.matches('.busy')) gone++
  })
  observer.observe(document.body, { childList: true, subtree: true })
  const loads = app.sent('/enroll/getstudentinfoforchange').length
  await app.tap('男')
  await vi.waitFor(() => expect(gone).toBeGreaterThan(0))
  observer.disconnect()
  expect([app.sent('/enroll/getstudentinfoforchange').length - loads, gone]).toEqual([1, 1])
})
