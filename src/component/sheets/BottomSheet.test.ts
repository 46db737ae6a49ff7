/*
 * Puts a sheet inside a screen's own template and checks which of the two a back press closes.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { mountPiece } from '../../../test/app/mountPiece'
import BottomSheet from './BottomSheet.vue'

test('the back key closes a sheet of the screen before it leaves the screen, also after a return to it', async () => {
  const isOpen = ref(true)
  const close = () => {
    isOpen.value = false
  }
  const app = await mountPiece(
    defineComponent(
      () => () => h('section', isOpen.value ? h(BottomSheet, { title: '星期', onClose: close }) : '课表'),
    ),
  )
  // Leaving and returning must keep the sheet open and still first in line for the back key.
  await app.go('blank')
  await app.back()
  expect(app.text()).toContain('星期')
  await app.back()
  // The history still holds the screen, so the second press was spent on the sheet alone.
  expect([app.text(), app.history()]).toEqual(['课表', ['piece']])
})
