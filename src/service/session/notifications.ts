import { overlay } from '@/app/busy'
import { currentScreen, mayForgetScreens } from '@/app/history'
import { dismissOverlays } from '@/app/overlays'
import { cancelQuestions, openPrompts, prompt, showAlert } from '@/app/prompts'
import { hearOpenedNotifications, type PushMessage, startPush } from '@/plugins/push'
import { getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { Refusal } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { moveToInstitution } from './institutions'
import { openNamed } from './links'
import { forgetNotice, noticesRemindsService } from './user'

/** These are opened above the home tab, so that back leads there. */
const overHomeTab = ['GU611evateach', 'zuoye']

/** Opens the screen of the notification that waits, in the current institution. Answers whether it did. */
export async function openWaitingNotice(): Promise<boolean> {
  const { state, classhourId, stuId, notificationId } = noticesRemindsService
  forgetNotice()
  if (overHomeTab.includes(state)) {
    await openNamed('my.homePage', {}, { interrupts: true })
    if (currentScreen.value?.state.name !== 'my.homePage') return false
  }
  const shown = currentScreen.value
  const buySpaceRecord_tab = state === 'buySpaceRecord' ? 4 : undefined
  const keys = Object.entries({ id: notificationId, classhourId, stuId, buySpaceRecord_tab }).filter(([, key]) => key)
  const inputs = { ...Object.fromEntries(keys), noticesRemindsType: 1 }
  return openNamed(state, inputs, { interrupts: true, inPlaceOf: shown?.state.name === state ? shown : undefined })
}

let taps = 0

/**
 * Waits until no request is under way and no message is left to read, so that the flow they belong to can go on. False
 * if another push was tapped meanwhile.
 */
async function waitForTurn(): Promise<boolean> {
  const tap = ++taps
  while (tap === taps && (openPrompts.length || overlay.value.shown)) {
    cancelQuestions()
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
  return tap === taps
}

/** A notification whose institution can't be reached waits for the next sign-in. */
export async function onOpenNotification({ userId, ...notice }: PushMessage): Promise<void> {
  if (!getLogin.id) return
  if (!isSame(userId, getLogin.id)) {
    await prompt({ title: '提示', text: '请切换账号后再查看消息。', buttons: ['确定'] })
    return
  }
  if (!(await waitForTurn()) || !isSame(userId, getLogin.id) || !(await dismissOverlays())) return
  const isElsewhere = notice.orgId && !isSame(notice.orgId, getLogin.orgId)
  if (isElsewhere && !(await mayForgetScreens())) return
  forgetNotice()
  Object.assign(noticesRemindsService, notice)
  if (isElsewhere) {
    await moveToInstitution(notice.orgId).catch((error) => {
      if (error instanceof Refusal) forgetNotice()
      throw error
    })
  }
  await openWaitingNotice()
}

let isSetUp = false

/** Does its work once in a run of the app. */
export async function setUpPush(): Promise<void> {
  if (isSetUp) return
  isSetUp = true
  await hearOpenedNotifications((message) => onOpenNotification(message).catch(tellError))
  await startPush(() => showAlert('请在手机的“设置-通知”选项中允许“芸栩”接收你的应用通知'))
}
