/*
 * Adds files to a class hour's preparation and deletes single ones.
 */
import { type Actions, Refused } from '../context'
import { attendedHour } from '../rules/teaching/attendance'
import { filesOf, keepFiles, storedMediaIds } from '../rules/teaching/teaching'

export default {
  /** Only adds: a file that a colleague has added meanwhile stays. */
  createPerMedia({ classhourId, media }, context) {
    const { store } = context
    const [hour, { orgId }] = attendedHour(context, classhourId)
    const held = filesOf(store, hour).map(({ mediaId }) => mediaId)
    // keepFiles receives the complete list, so the files already held must be passed along with
    // the new ones, which come first.
    keepFiles(store, hour, [...storedMediaIds(store, orgId, media), ...held])
    return true
  },

  delete({ id }, context) {
    const file = context.store.classHourFiles.get(id)
    if (!file) throw new Refused('该文件已被删除')
    // The request names only the file, so access is checked through the hour the file belongs to,
    // before it is removed.
    attendedHour(context, file.classhourId)
    return context.store.classHourFiles.remove(id)
  },
} satisfies Actions<'classhourmedia'>
