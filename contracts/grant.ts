import * as v from 'valibot'
import type { Grant } from '@/records/orgTeacher'
import { reads, sets } from './contract'
import { flag, id, text } from './fields'

const whose = { userId: id, orgId: id, orgTeacherId: id }
const oneTag = v.pipe(
  v.record(text, flag),
  v.check((grant) => Object.keys(grant).length === 1),
)

export default {
  '/grant/getbyorgteacherid': reads<{
    grant: Grant
    /** The teacher has left the institution. */
    dismissTag: boolean
    /** The teacher administers graded exams for the institution. */
    isKaoJiAdmin: boolean
  }>()({ orgTeacherId: id }),
  /**
   * Switches one tag, and answers the whole grant. The older form lists all the teacher's roles: "1" headmaster,
   * "2" management, "3" academic affairs, "4" teaching, "5" enrolment.
   */
  '/grant/updatebyorgidanduseridfororgteacher': sets<{ grant: Grant }, 'grant'>(['teachers'])(
    v.union([
      v.strictObject({ ...whose, grant: oneTag }),
      v.strictObject({ ...whose, grantList: v.array(v.picklist(['1', '2', '3', '4', '5'])) }),
    ]),
  ),
  '/grant/setPost': sets<boolean, 'truthyReply'>(['teachers'])({
    orgId: id,
    post: v.picklist(['boss_tag', 'ceo_tag', 'salesleader_tag', 'traceleader_tag']),
    teachId: id,
  }),
}
