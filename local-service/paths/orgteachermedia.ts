/*
 * Lists the album of a colleague. It is kept with the person, so it is the same at every
 * institution, and it is empty if none was saved.
 */
import type { Actions } from '../context'
import { personOf } from '../rows/teachers'
import { colleague } from '../rules/staff/grants'

export default {
  getteachermediabyorgteacherid({ orgTeacherId }, context) {
    const { album = [] } = personOf(context.store, colleague(context, orgTeacherId))
    return { orgTeacherMediaList: album.map((mediaLink) => ({ mediaLink })) }
  },
} satisfies Actions<'orgteachermedia'>
