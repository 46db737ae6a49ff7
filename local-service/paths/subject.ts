/*
 * Answers with firstLevel as the single subject, whatever is sent.
 */
import { firstLevel } from '@/service/reference/subjectTable'
import type { Actions } from '../context'

export default {
  getsubject: (_, { user: _signedIn }) => ({ selectSubject: [{ name: firstLevel }] }),
} satisfies Actions<'subject'>
