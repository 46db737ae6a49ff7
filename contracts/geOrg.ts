/*
 * Declares how an institution's own application is loaded and handed in. Loading may answer just
 * some of the fields, whereas handing in takes the whole form, checked by the limits shared with
 * the scene applications.
 */
import * as v from 'valibot'
import type { GeOrgApply } from '@/records/exam'
import { reads, sets } from './contract'
import { contacts, digits, filledUpTo, milliseconds, upTo } from './examFields'
import { optionalId, pictures } from './feeFields'
import { count, flag, id, text } from './fields'

/**
 * Reading needs a real `officeId`; submitting also takes none, "" or 0, and the action then gets
 * undefined. `orgArea` stays a text, since twenty digits exceed a safe integer.
 */
export default {
  '/geOrg/getDetail': reads<Partial<GeOrgApply>>()({ orgId: id, officeId: id }),
  '/geOrg/submit': sets<unknown, 'truthyReply'>()({
    orgId: id,
    officeId: optionalId,
    orgName: filledUpTo(20),
    province: text,
    city: text,
    area: text,
    addressInfo: filledUpTo(20),
    ...contacts,
    foundingTime: milliseconds,
    orgArea: digits(20),
    stuNum: count,
    teacherNum: count,
    profession: filledUpTo(20),
    orgInfo: filledUpTo(500),
    hasLicense: flag,
    orgEnvs: pictures(9),
    isOrganizedKaoJi: v.optional(flag),
    organizedKaoJiInfo: v.optional(upTo(100)),
  }),
}
