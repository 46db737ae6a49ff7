/*
 * Taps steps by their labels and reads which one the bar asks for.
 */
import { expect, test } from 'vitest'
import { h, reactive } from 'vue'
import { mountPiece } from '../../../test/app/mountPiece'
import StepBar from './StepBar.vue'

test('only a done step can be gone to, and none while the bar is locked', async () => {
  const labels = ['所属课程', '基本信息', '上课场地', '主课老师']
  const bar = reactive({ step: 1, locked: false, done: undefined as boolean[] | undefined })
  // Writes the step back as v-model would, so a refused tap leaves it unchanged.
  const goTo = (step: number) => {
    bar.step = step
  }
  const app = await mountPiece({ render: () => h(StepBar, { ...bar, labels, 'onUpdate:step': goTo }) })
  await app.tap('上课场地')
  expect(bar.step).toBe(1)
  await app.tap('所属课程')
  expect(bar.step).toBe(0)

  // With this list a step ahead can be reached if it is done: from 0 to 2, but not to 3.
  bar.done = [true, true, true, false]
  await app.settle()
  await app.tap('主课老师')
  expect(bar.step).toBe(0)
  await app.tap('上课场地')
  expect(bar.step).toBe(2)

  bar.locked = true
  await app.settle()
  await app.tap('所属课程')
  expect(bar.step).toBe(2)
})
