import type { ClassRow } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import { runState } from '@/service/session/runState'
import { isSame } from '@/service/text/listHelpers'

/** The institution's courses and classes; null until loaded. Screens that change one keep them up to date. */
export const keptLists = runState(() => ({
  courseList: null as CourseRow[] | null,
  classList: null as ClassRow[] | null,
}))

/** A changed row takes the place of the old one, where the list is loaded and holds it. */
export function renewRow<Row extends CourseRow | ClassRow>(list: Row[] | null, row: Row): void {
  const position = list?.findIndex(({ id }) => isSame(id, row.id)) ?? -1
  if (position >= 0) list![position] = row
}
