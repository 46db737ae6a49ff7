/*
 * Deletes a class by id, but only after editableClass has returned it and canDeleteClass has
 * agreed; otherwise the caller gets a refusal.
 */
import { type Actions, Refused } from '../context'
import { canDeleteClass, editableClass, removeClass } from '../rules/classes/classes'

export default {
  deleteclassbyclassid({ id }, context) {
    const { store } = context
    const ownClass = editableClass(context, id)
    if (!canDeleteClass(store, ownClass)) throw new Refused('该班级已有学员考勤记录，不可删除')
    removeClass(store, ownClass.id)
    return { result: true }
  },
} satisfies Actions<'classes'>
