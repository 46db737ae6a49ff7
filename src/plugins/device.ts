import { App } from '@capacitor/app'
import { Capacitor } from '@capacitor/core'
import { Device } from '@capacitor/device'
import { Keyboard } from '@capacitor/keyboard'
import { ScreenOrientation } from '@capacitor/screen-orientation'
import { StatusBar, Style } from '@capacitor/status-bar'
import { reactive } from 'vue'
import { showCaret } from '@/app/typing'

export const isPhone = Capacitor.isNativePlatform()
export const isIos = Capacitor.getPlatform() === 'ios'
export const isAndroid = Capacitor.getPlatform() === 'android'

export const keyboard = reactive({ isOpen: false })

/** Styles the phone's own surroundings; what a plain browser doesn't have is skipped. */
export async function preparePhone() {
  if (Capacitor.isPluginAvailable('Keyboard')) {
    if (isIos) await Keyboard.setAccessoryBarVisible({ isVisible: true })
    await Keyboard.addListener('keyboardDidShow', () => {
      keyboard.isOpen = true
    })
    await Keyboard.addListener('keyboardDidHide', () => {
      keyboard.isOpen = false
    })
    // Android tells nothing of a keyboard that goes while another app is shown.
    document.addEventListener('visibilitychange', () => {
      keyboard.isOpen = false
    })
  }
  if (Capacitor.isPluginAvailable('StatusBar')) {
    await StatusBar.setStyle({ style: Style.Dark })
    if (isAndroid) await StatusBar.setBackgroundColor({ color: '#26b293' })
    // Beside a notch it costs no room.
    if (isIos && !(await hasNotch())) await StatusBar.hide()
  }
  if (isIos) {
    keepReadOnlyFieldsUnfocused()
    keepFieldAboveKeyboard()
  }
  await turnScreen('portrait')
}

/** Holds the screen in one orientation, or lets it turn with the phone. */
export async function turnScreen(orientation: 'portrait' | 'landscape' | 'any') {
  if (!isPhone) return
  await (orientation === 'any' ? ScreenOrientation.unlock() : ScreenOrientation.lock({ orientation }))
  if (isIos && (await hasNotch())) await (orientation === 'landscape' ? StatusBar.hide() : StatusBar.show())
}

/** iPhones are numbered by generation, as in "iPhone13,4". */
async function hasNotch(): Promise<boolean> {
  const { model } = await Device.getInfo()
  return Number(/^iPhone(\d+)/.exec(model)?.[1]) >= 10
}

/** iOS would show a caret and the bar above the keyboard for a field that can't be typed into. */
function keepReadOnlyFieldsUnfocused() {
  document.addEventListener('focusin', ({ target }) => {
    if (target instanceof HTMLInputElement && target.readOnly) target.blur()
  })
}

/** An iPhone looks whether a tapped field is in view before the page shrinks for the keyboard. */
function keepFieldAboveKeyboard() {
  window.addEventListener('resize', () => {
    const field = document.activeElement
    const isLong = field instanceof HTMLTextAreaElement && field.offsetHeight > window.innerHeight / 2
    if (isLong) showCaret(field)
    else field?.scrollIntoView({ block: 'nearest' })
  })
}

/** What the service notes of the phone at a sign-in; a browser has nothing to say. */
export async function describeDevice() {
  if (!Capacitor.isPluginAvailable('StatusBar')) return { model: false, platform: false, version: false } as const
  const { model, operatingSystem, osVersion } = await Device.getInfo()
  return { model, platform: operatingSystem, version: osVersion }
}

/** Closes the phone's keyboard; false when it wasn't open. */
export async function closeKeyboard(): Promise<boolean> {
  if (!keyboard.isOpen) return false
  keyboard.isOpen = false
  await Keyboard.hide()
  return true
}

/** Quits the app, as far as it may: an iPhone leaves that to the user, and a browser mostly too. */
export async function exitApp() {
  if (isAndroid) await App.exitApp()
  // On an iPhone the page would only lose its storage.
  else if (!isPhone) window.close()
}

/**
 * Hears every press of the phone's back button, which then does nothing by itself. In a browser its back
 * button takes that part: a spare entry in the page's history catches each press.
 */
export function onBackButton(pressed: () => void) {
  if (isPhone) return void App.addListener('backButton', pressed)
  const catchNext = () => window.history.pushState('spare', '', window.location.hash)
  window.history.replaceState('base', '')
  catchNext()
  window.addEventListener('popstate', ({ state }) => {
    if (state === null) return
    if (state === 'base') catchNext()
    pressed()
  })
}
