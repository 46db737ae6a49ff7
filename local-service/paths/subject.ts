import { firstLevel } from '@/service/reference/subjectTable'
import type { Action } from '../context'

export default {
  /** The first levels; those below them are fixed in the app. */
  getsubject: (_, { user: _signedIn }) => ({ selectSubject: [{ name: firstLevel }] }),
} satisfies Record<string, Action>
