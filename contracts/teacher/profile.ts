/*
 * Declares the calls that read a teacher's own record, save it, and save three lists of
 * experience. The three lists share one entry schema and differ only in their path and in the key
 * that holds the list.
 */
import * as v from 'valibot'
import type { OwnProfile } from '@/records/ownProfile'
import { adds, reads, sets } from '../contract'
import { count, dateTime, flag, id, orEmpty, text } from '../fields'

/**
 * `maxLength` counts UTF-16 units, so 99 pass and 100 fail, and an emoji outside the basic plane
 * counts as two.
 */
const line = v.pipe(text, v.maxLength(99))
/** Milliseconds of whole seconds. */
const moment = v.pipe(v.number(), v.multipleOf(1000), v.minValue(-3e12), v.maxValue(7e12))

/** An entry without an `id` is a new one. */
const experiences = v.array(
  v.strictObject({
    id: orEmpty(id),
    teacherId: id,
    type: v.picklist([1, 2, 3]),
    startTime: moment,
    endTime: moment,
    schoolname: line,
    position: line,
    detailInfo: line,
  }),
)

/**
 * `v.object` accepts keys that it doesn't list, while `v.strictObject` rejects them. So a teacher
 * record with further fields passes, but an experience entry with one unknown key fails the whole
 * list.
 */
export default {
  '/teacher/getteacherinfobyuseridandorgid': reads<{ teacherInfo: OwnProfile }>()({ userId: id, orgId: orEmpty(id) }),
  /** Takes the whole record, with whatever else came with it, and with null where that came. */
  '/teacher/updateteacherinfo': sets<{ teacherInfo: OwnProfile }, 'teacherInfo'>(['teachers'])({
    teacherInfo: v.object({
      portraitLink: v.nullable(text),
      teacherName: text,
      teacherAliasname: text,
      teacherSex: v.nullish(flag),
      personalSignature: v.nullish(text),
      teacherBirthday: v.nullish(dateTime),
      employmentDate: v.nullish(dateTime),
      addressId: v.nullish(id),
      teachingAddressId: v.nullish(id),
      selfIntroduction: v.nullish(text),
      goodStudentExampleList: v.nullish(text),
      studentQtyManualType: v.nullish(v.pipe(count, v.maxValue(5))),
    }),
  }),
  '/teacher/updateteachereducationexperienceinfo': adds<unknown, 'anyReply'>(['teachers'])({
    educationExperienceList: experiences,
  }),
  '/teacher/updateteacherworkexperienceinfo': adds<unknown, 'anyReply'>(['teachers'])({
    workExperienceList: experiences,
  }),
  '/teacher/updateteachertrainingexperienceinfo': adds<unknown, 'anyReply'>(['teachers'])({
    trainingExperienceList: experiences,
  }),
}
