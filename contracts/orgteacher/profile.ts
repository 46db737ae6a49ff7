/*
 * Reads and changes what is kept about a single teacher: the profile, the phone, the dismissal and
 * the album. Most paths go by `orgTeacherId`, but one read takes the institution with `teacherId`,
 * and the two ids aren't interchangeable. The profile and the album entries are strict objects, so
 * a new field has to be declared here before it can be sent.
 */
import * as v from 'valibot'
import type { TeacherDetail, TeacherProfile } from '@/records/orgTeacher'
import { type Result, reads, sets } from '../contract'
import { dashedDay, flag, id, orEmpty, text } from '../fields'

/**
 * Text, null or undefined; without a default, null stays null and isn't turned into empty text.
 */
const anyText = v.nullish(text)

/**
 * In `orgTeacherInfo`, `birthday` and `employmentDate` may be left out, whereas `name`,
 * `aliasName` and `portraitLink` must be there. An empty `orgTeacherMediaList` passes the check.
 */
export default {
  '/orgteacher/getteacherdetailinfobyorgteacherid': reads<{ newTeacherDetailInfo: TeacherDetail }>()({
    orgTeacherId: id,
  }),
  '/orgteacher/getteacherdetailinfobyorgidandteacherid': reads<{ teacherDetailInfo: TeacherProfile }>()({
    orgId: id,
    teacherId: id,
  }),
  /** The posts of who is dismissed pass to the caller. */
  '/orgteacher/setorgteacherdismissornot': sets<boolean, 'truthyReply'>(['teachers'])({
    orgTeacherId: id,
    dismissTag: flag,
  }),
  /** The phone comes along, but is changed by its own path only. */
  '/orgteacher/updateorgteacherinfo': sets<Result>(['teachers'])({
    orgTeacherInfo: v.strictObject({
      orgTeacherId: id,
      portraitLink: text,
      backgroundLink: anyText,
      name: text,
      aliasName: text,
      sex: flag,
      briefInfo: anyText,
      birthday: v.optional(dashedDay),
      trait: anyText,
      ostensibleTag: flag,
      phone: text,
      employmentDate: v.optional(dashedDay),
      addressId: v.nullish(orEmpty(id)),
      orgAddressId: v.literal(''),
      detailInfo: anyText,
      goodStudentExample: anyText,
    }),
  }),
  /** Whether the number's account has ever signed in. */
  '/orgteacher/loginStatusAboutTeacher': reads<boolean>()({ phone: text }),
  '/orgteacher/updateTeacherPhone': sets<{ isExist?: boolean; isSuccess?: boolean }, 'truthyReply'>(['teachers'])({
    phone: text,
    orgTeacherId: id,
  }),
  /** The whole album. */
  '/orgteacher/updateorgteacherphotoesinfo': sets<unknown, 'anyReply'>(['teachers'])({
    orgTeacherMediaList: v.array(
      v.strictObject({ orgTeacherId: id, mediaType: v.literal(4), mediaLink: text, mediaName: text }),
    ),
  }),
  '/orgteachermedia/getteachermediabyorgteacherid': reads<{ orgTeacherMediaList: { mediaLink: string }[] }>()({
    orgTeacherId: id,
  }),
}
