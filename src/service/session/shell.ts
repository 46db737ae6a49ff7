import { reactive } from 'vue'
import { runState } from './runState'

/** The bottom tabs, each with the value of `NaviSwitch` under which it is the current one. */
export const bottomTabs = [
  { name: 'shouye', label: '首页', icon: 'home', state: 'my.homePage' },
  { name: 'jiaowu', label: '教务', icon: 'courses', state: 'my.jiaowuMain' },
  { name: 'jigou', label: '课表', icon: 'week', state: 'my.TU12' },
  { name: 'jiaoxue', label: '教学', icon: 'teaching', state: 'my.REteach' },
  { name: 'zhaosheng', label: '招生', icon: 'enroll', state: 'my.enrollHome' },
] as const

export type TabName = (typeof bottomTabs)[number]['name']

/** The bottom tab that was entered last. */
export const entered = runState(() => ({ NaviSwitch: false as TabName | false }))

/** What other code shows and hides in the main-area shell. */
export const shell = reactive({ sideMenuIsOpen: false, myIsNew: false, isHideTab: false })

export function toggleSideMenu() {
  shell.sideMenuIsOpen = !shell.sideMenuIsOpen
}

/** The red dot at the user's institutions. */
export function setMyIsNew(isNew: boolean) {
  shell.myIsNew = isNew
}

export function hideTab() {
  shell.isHideTab = true
}

export function showTab() {
  shell.isHideTab = false
}
