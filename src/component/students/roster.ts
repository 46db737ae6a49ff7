/** What the two rosters of students share. */

import { ask } from '@/app/history'
import type { RosterRow } from '@/records/intake'
import { lastOpened } from '@/service/students/lastOpened'

/** The kinds of students, by the `leftTag` that asks for them. */
export const studentKinds: { id: boolean | ''; text: string }[] = [
  { id: '', text: '全部' },
  { id: false, text: '在读学员' },
  { id: true, text: '流失学员' },
]

/** Resolves when the profile was left. */
export function openProfile({ enrollId, stuId, name }: RosterRow) {
  Object.assign(lastOpened, { enrollId, stuName: name })
  return ask('TU131', { enrollId, stuId })
}
