/*
 * Returns the notice of the last stored release note, or an empty string when there is none.
 */
import type { Actions } from '../../context'

export default {
  updateNotice: (_, { store }) => ({ notice: [...store.releaseNotes].at(-1)?.notice ?? '' }),
} satisfies Actions<'notification'>
