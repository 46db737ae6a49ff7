/*
 * Changes the bxTeachId list of one class, taking a teacher id out or merging several in, on the
 * class that editableClass returns.
 */
import type { Actions } from '../context'
import { checkClass, editableClass } from '../rules/classes/classes'

export default {
  deletebyclassidandteacherid({ classId, teacherId }, context) {
    const ownClass = editableClass(context, classId)
    ownClass.bxTeachId = ownClass.bxTeachId.filter((id) => id !== teacherId)
    return { result: true }
  },

  createlistbyclassid({ classId, teacherIdList }, context) {
    const ownClass = editableClass(context, classId)
    checkClass(context.store, ownClass.orgId, { bxTeachId: teacherIdList })
    // The Set drops repeats: [4, 7] with [7, 9] sent gives [4, 7, 9].
    ownClass.bxTeachId = [...new Set([...ownClass.bxTeachId, ...teacherIdList])]
    return { result: true }
  },
} satisfies Actions<'classauxteacher'>
