/*
 * Stores the text a user typed, under that user's id.
 */
import type { Actions } from '../../context'

export default {
  saveCustomerType({ content }, { store, user }) {
    store.typedQuestions.add({ userId: user.id, content })
    return {}
  },
} satisfies Actions<'homepage'>
