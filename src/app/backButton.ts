import { reactive } from 'vue'
import { closeKeyboard, exitApp, onBackButton } from '@/plugins/device'
import { overlay, stopWaiting } from './busy'
import { back, currentScreen, previousScreen, showAddress } from './history'
import { closeTopmost } from './overlays'
import { openPrompts, shortToast } from './prompts'

/** A back press on these leaves the app, though other screens lie below them. */
const exitStates = ['setrole', 'orginfoinput', 'perinfoinput']

export const exitPress = reactive({ backButtonPressedOnceToExit: false })

function isExitScreen(): boolean {
  if (!previousScreen.value) return true
  const { name } = currentScreen.value!.state
  return exitStates.includes(name) || (name === 'GU611evateach' && previousScreen.value.state.name === 'login')
}

/** Leaves the current screen the way it asks for: the arrow in its title bar, its "取消" and the phone's back button. */
export async function leaveScreen(): Promise<void> {
  const { mayLeave, clearData, goBack } = currentScreen.value ?? {}
  if (mayLeave && !(await mayLeave())) return
  await clearData?.()
  await (goBack ? goBack() : back())
}

export async function pressBack(): Promise<void> {
  // In a browser the press has also changed the address.
  showAddress()
  // A question has to be answered; leaving again would only ask it twice.
  if (openPrompts.length) return
  // A screen can be left while it loads, but not while a change is being sent: its flow goes on there afterwards.
  if (!stopWaiting() && overlay.value.shown && !isExitScreen()) return
  if (closeTopmost()) return
  if (!isExitScreen()) {
    if (!(await closeKeyboard())) await leaveScreen()
  } else if (exitPress.backButtonPressedOnceToExit) {
    await exitApp()
  } else {
    exitPress.backButtonPressedOnceToExit = true
    shortToast('再按一次退出系统', 'bottom')
    setTimeout(() => {
      exitPress.backButtonPressedOnceToExit = false
    }, 2000)
  }
}

export const listenToBackButton = () => onBackButton(pressBack)
