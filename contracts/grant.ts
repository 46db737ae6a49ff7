import { reads } from './contract'
import { id } from './fields'

export default {
  '/grant/getbyorgteacherid': reads<{
    /** By tag, whether it is held. */
    grant: Record<string, boolean>
    /** The teacher has left the institution. */
    dismissTag: boolean
    /** The teacher administers graded exams for the institution. */
    isKaoJiAdmin: boolean
  }>()({ orgTeacherId: id }),
}
