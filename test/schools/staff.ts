import type { OrgTeacher } from '#service/records/index'
import type { Store } from '#service/store'

/** A sample teacher as stored now, in the first institution that they work in. */
export const memberNamed = (store: Store, name: string): OrgTeacher =>
  store.orgTeachers.find((each) => each.name === name)!

/** The shown switches with the label. */
export const switchesOf = (label: string) =>
  [...document.querySelectorAll<HTMLElement>('[role=switch]')].filter(
    (each) => each.getAttribute('aria-label') === label,
  )

export const isOn = (label: string) => switchesOf(label)[0].getAttribute('aria-checked') === 'true'
