/*
 * Passes through a blank screen into a tab with inputs, then checks which tab is selected and that
 * the guide was requested exactly once.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

test('a flow that ends at a new tab brings it its inputs, and the tab that lay beneath asks nothing', async () => {
  const app = await openApp('my.homePage', { as: 'headmaster' })
  await app.go('blank')
  await app.go('my.jiaowuMain', { guideAddClass: true })
  expect(document.querySelector('[role=tab][aria-selected=true]')!.textContent).toContain('班级管理')
  expect(app.sent('/my/getGuide')).toHaveLength(1)
})
