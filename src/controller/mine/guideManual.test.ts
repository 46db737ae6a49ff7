/*
 * Opens the manual from its two entrances and checks which tab comes first, what a tap on it leads
 * to, and what remains when the institution has no tasks. The tab is recognised by the texts that
 * only one of the two shows.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'

test('from the side menu it opens on the videos, which play, and leads to the assistant', async () => {
  const app = await openApp('guideManual', { as: 'headmaster' })
  expect(app.text()).toMatch(/当前任务.*01\s*开课开班.*04\s*老师与权限/)
  await app.tap('考勤与点评')
  expect(document.querySelector('video')!.src).toContain('manual/3.webm')
  await app.back()
  await app.tap('在线客服')
  expect(app.screen()).toBe('customerService')
})

test('from the home tab it opens on the tasks, and a card on those of its kind', async () => {
  const app = await openApp('guideManual', { as: 'headmaster', inputs: { prefersTasks: true } })
  // The assistant is offered beside the videos, so its absence tells that the tasks are open.
  expect(app.text()).not.toContain('在线客服')
  const bar = document.querySelector('[role=progressbar]')!
  const [done, all] = ['aria-valuenow', 'aria-valuemax'].map((name) => Number(bar.getAttribute(name)))
  // The bar's width must match its own figures: 3 done of 12 would be 25 percent. The comparison
  // allows for rounding.
  expect(Number.parseFloat(bar.querySelector('div')!.style.width)).toBeCloseTo((done / all) * 100)
  expect(app.text()).toContain(`待跟进 ${all - done}`)
  await app.tap('个人计划')
  expect([app.screen(), app.inputs()]).toEqual(['orgTaskList', { type: '个人计划' }])
})

test('without tasks there is only the manual', async () => {
  // Empties the tasks, so that the wish for them in the inputs can't be met.
  const prepare = ({ store }: Service) => {
    for (const { id } of store.followTasks) store.followTasks.remove(id)
  }
  const app = await openApp('guideManual', { as: 'headmaster', inputs: { prefersTasks: true }, prepare })
  expect(app.text()).toMatch(/在线客服.*开课开班/)
  expect(app.text()).not.toContain('当前任务')
})
