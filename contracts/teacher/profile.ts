import * as v from 'valibot'
import type { OwnProfile } from '@/records/ownProfile'
import { reads, writes } from '../contract'
import { count, dateTime, flag, id, orEmpty, text } from '../fields'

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

export default {
  '/teacher/getteacherinfobyuseridandorgid': reads<{ teacherInfo: OwnProfile }>()({ userId: id, orgId: orEmpty(id) }),
  /** Takes the whole record, with whatever else came with it. */
  '/teacher/updateteacherinfo': writes<{ teacherInfo: OwnProfile }>()({
    teacherInfo: v.object({
      portraitLink: text,
      teacherName: text,
      teacherAliasname: text,
      teacherSex: v.optional(flag),
      personalSignature: v.optional(text),
      teacherBirthday: v.nullish(dateTime),
      employmentDate: v.nullish(dateTime),
      addressId: v.optional(id),
      teachingAddressId: v.optional(id),
      selfIntroduction: v.optional(text),
      goodStudentExampleList: v.optional(text),
      studentQtyManualType: v.optional(v.pipe(count, v.maxValue(5))),
    }),
  }),
  '/teacher/updateteachereducationexperienceinfo': writes<unknown>()({ educationExperienceList: experiences }),
  '/teacher/updateteacherworkexperienceinfo': writes<unknown>()({ workExperienceList: experiences }),
  '/teacher/updateteachertrainingexperienceinfo': writes<unknown>()({ trainingExperienceList: experiences }),
}
