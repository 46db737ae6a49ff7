/*
 * Looks up who invited an institution, or whom a code belongs to, and submits a code for an
 * institution.
 */
import * as v from 'valibot'
import type { Inviter } from '@/records/institution'
import { reads, sets } from '../contract'
import { id, text } from '../fields'

/**
 * Exactly eight digits, kept as text so that leading zeros survive, as in "00123456".
 */
const invitationCode = v.pipe(text, v.regex(/^\d{8}$/))

export default {
  '/organization/hasBeenInvited': reads<Inviter | null>()({ orgId: id }),
  '/organization/getIfThereIsAOrg': reads<Inviter | null>()({ invitationCode }),
  '/organization/submitOrgInvite': sets<unknown, 'anyReply'>()({ invitationCode, orgId: id }),
}
