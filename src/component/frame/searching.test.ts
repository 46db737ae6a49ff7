/*
 * Opens a screen with steps and a footer on a phone 640 high, and switches the keyboard with and
 * without the focus in the search field.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { keyboard } from '@/plugins/device'
import { openApp } from '../../../test/app/openApp'

test("steps and footer leave their room above a small phone's keyboard to what is searched, and to no other field", async () => {
  const screenHeight = vi.spyOn(window.screen, 'height', 'get').mockReturnValue(640)
  onTestFinished(() => {
    screenHeight.mockRestore()
    // The keyboard's state is shared, so it would leak into later tests.
    keyboard.isOpen = false
  })
  const app = await openApp('tempAddClasshour', { as: 'headmaster' })
  const shown = () =>
    ['.step-bar', '.screen footer'].map((part) => !document.querySelector<HTMLElement>(part)!.style.display)
  async function openKeyboard(isOpen: boolean) {
    keyboard.isOpen = isOpen
    await app.settle()
    return shown()
  }
  const search = document.querySelector<HTMLInputElement>('[type=search]')!
  // The focus has to come first, because it is looked at when the keyboard opens.
  search.focus()
  expect(await openKeyboard(true)).toEqual([false, false])
  expect(await openKeyboard(false)).toEqual([true, true])
  search.blur()
  expect(await openKeyboard(true)).toEqual([true, true])
})
