/*
 * Runs `useStudentAbout` in a bare screen while the network is switched off and on.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { go } from '@/app/history'
import { mountPiece } from '../../../test/app/mountPiece'
import { useStudentAbout } from './useStudentAbout'

const screen = defineComponent(() => {
  const about = useStudentAbout(() => 5)
  return () => about.value.join(' ')
})
/**
 * No `firstEnrollFm` is given, so the phone comes from the first parent.
 */
const profile = { stuName: '林小溪', stuSex: false, age: 7, parentsInfoList: [{ enrollFmId: 1, phone: '13900000000' }] }

test('a student is named once there is a network, which nobody waits for any more when the screen is gone', async () => {
  const network = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const app = await mountPiece(screen, () => (navigator.onLine ? profile : undefined))
  expect(app.text()).toBe('')
  network.mockReturnValue(true)
  // The retry sleeps a second between its looks at the network, so the wait has to be longer than
  // that.
  await vi.waitFor(() => expect(app.text()).toBe('林小溪 7岁 女 13900000000'), 3000)

  network.mockReturnValue(false)
  await go('piece')
  await app.settle()
  await app.back()
  // Lets a pause that had begun before the screen was left run out; only looks after that would
  // show a loop still going.
  await new Promise((resolve) => setTimeout(resolve, 1100))
  network.mockClear()
  await new Promise((resolve) => setTimeout(resolve, 1100))
  expect(network).not.toHaveBeenCalled()
})
