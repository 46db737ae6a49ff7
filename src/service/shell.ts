import { reactive } from 'vue'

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
