/*
 * Reads an institution's profile and its preview, and stores the profile after an edit. The limits
 * of the check come from the same record module as the type of the profile, so they change there.
 */
import * as v from 'valibot'
import {
  longestIntro,
  longestSlogan,
  type OrgDetail,
  type OrgPreview,
  studentRanges,
  teacherRanges,
} from '@/records/orgDetail'
import { reads, sets } from '../contract'
import { count, flag, id, ids, text } from '../fields'

/**
 * The field holds a position in `ranges`, not its label: with four ranges 0 to 3 pass and 4 fails.
 * Reordering the ranges would change what stored numbers mean.
 */
const indexOf = (ranges: string[]) => v.nullish(v.pipe(count, v.maxValue(ranges.length - 1)))
/**
 * Null and undefined pass too. The length is counted in UTF-16 units, so an emoji takes at least
 * two.
 */
const upTo = (length: number) => v.nullish(v.pipe(text, v.maxLength(length)))

export default {
  '/organization/getOrgDetail': reads<OrgDetail>()({ orgId: id }),
  /** All that was loaded goes back, whatever it is; these are the fields that count. */
  '/organization/setOrgDetail': sets<unknown, 'anyReply'>()(
    v.looseObject({
      orgId: id,
      orgName: text,
      orgPhone: v.nullish(text),
      orgAddressId: v.nullish(v.union([id, v.literal(-1)])),
      orgCreateTime: v.nullish(v.pipe(v.number(), v.safeInteger())),
      orgLogo: v.nullish(text),
      orgInfo: upTo(longestSlogan),
      orgIntro: upTo(longestIntro),
      isOrgOpen: flag,
      orgTeacherNum: indexOf(teacherRanges),
      orgStuNum: indexOf(studentRanges),
      excellentCourseList: v.nullish(ids),
      enrollTeacherList: v.nullish(v.pipe(ids, v.maxLength(1))),
    }),
  ),
  '/organization/getPreView': reads<OrgPreview>()({ orgId: id }),
}
