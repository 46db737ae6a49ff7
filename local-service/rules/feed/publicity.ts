import type { Org, Publicity } from '../../records'
import type { Store } from '../../store'

const untold: Publicity = { isOpen: false, slogan: '', intro: '', teacherRange: 0, studentRange: 0, courseIds: [] }

/** What an institution tells of itself, with those of its excellent courses that still exist. */
export function publicityOf(store: Store, org: Org) {
  const publicity = org.publicity ?? untold
  return { ...publicity, courses: publicity.courseIds.flatMap((id) => store.courses.get(id) ?? []) }
}
