/*
 * Reads and changes the caller's own profile, including the experiences in education, work and
 * training. ownTeacher supplies the record, profileOf turns it into the reply, and the update
 * methods for experiences share saveExperiences. Changes are written straight into the record, so
 * the checks have to come before the first assignment.
 */
import type { ReceivedOf } from '#contracts/index'
import { type ExperienceKind, experienceCodes, type OwnProfile } from '@/records/ownProfile'
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Teacher } from '../../records'
import { ownTeacher } from '../../rules/staff/ownTeacher'
import { addressFor, addressText, ownAddress } from '../../rules/values/addresses'

/**
 * A day that isn't set becomes null, not the moment 0.
 */
const momentOf = (day?: string) => (day ? new Date(day).getTime() : null)

function teachingAge(since: string, now: Date): string {
  const today = dateToStr(now)
  // Counts full years: one is taken off while this year's month and day still lie before those of
  // the start. From 2020/09/01 to 2024/03/10 that is 2024 - 2020 - 1 = 3; on the anniversary
  // itself the year counts.
  const years = Number(today.slice(0, 4)) - Number(since.slice(0, 4)) - Number(today.slice(5) < since.slice(5))
  return years < 1 ? '不满1年' : `${years}年`
}

/**
 * Drops the type, since each kind has its own list in the reply, and renames the times to dates. A
 * teacher without experiences gets empty lists.
 */
const experiencesOf = ({ experiences = [] }: Teacher, kind: ExperienceKind) =>
  experiences
    .filter(({ type }) => type === experienceCodes[kind])
    .map(({ type, startTime, endTime, ...texts }) => ({ ...texts, startDate: startTime, endDate: endTime }))

function profileOf(teacher: Teacher, { store, now }: Context): OwnProfile {
  // The names on the left must stay in the order of the kinds on the right.
  const [education, work, training] = (['education', 'work', 'training'] as const).map((kind) =>
    experiencesOf(teacher, kind),
  )
  return {
    portraitLink: teacher.portraitLink,
    teacherName: teacher.name,
    teacherAliasname: teacher.aliasname,
    teacherSex: teacher.sex === 1,
    personalSignature: teacher.signature,
    teacherBirthday: momentOf(teacher.birthday),
    employmentDate: momentOf(teacher.teachesSince),
    teachingAge: teacher.teachesSince && teachingAge(teacher.teachesSince, now),
    addressId: teacher.addressId,
    addressInfo: addressText(store.addresses.get(teacher.addressId)),
    teachingAddressId: teacher.teachingAddressId,
    teachingAddressInfo: addressText(store.addresses.get(teacher.teachingAddressId)),
    selfIntroduction: teacher.selfIntroduction,
    goodStudentExampleList: teacher.goodStudentExample,
    studentQtyManualType: teacher.studentQtyManualType ?? 0,
    personalLabel: teacher.trait,
    personalAlbum: teacher.album,
    educationExperienceList: education,
    educationExperienceListSize: education.length,
    workExperienceList: work,
    workExperienceListSize: work.length,
    trainingExperienceList: training,
    trainingExperienceListSize: training.length,
  }
}

type SentExperiences = ReceivedOf<'/teacher/updateteacherworkexperienceinfo'>['workExperienceList']

/** Changes the entries that are named and adds the others; it removes none. */
function saveExperiences(kind: ExperienceKind, sent: SentExperiences, context: Context) {
  const teacher = ownTeacher(context)
  // The Map keeps the order of the entries: a changed one stays in its place and a new one goes to
  // the end.
  const stored = new Map(teacher.experiences?.map((entry) => [entry.id, entry]))
  // The whole list is checked before anything is stored, so a fault in the last entry doesn't
  // leave the earlier ones saved.
  for (const { id, teacherId, type, startTime, endTime, schoolname, position } of sent) {
    if (teacherId !== teacher.id) throw new Refused('不能代替其他用户操作')
    // An empty id means a new entry. Any other must name a stored entry of the same kind, so the
    // id of a work entry sent as education is refused.
    if (type !== experienceCodes[kind] || (id !== '' && stored.get(id)?.type !== type))
      throw new Refused('该经历不存在')
    // An experience must last: equal start and end are refused too.
    if (startTime >= endTime) throw new Refused('日期设置错误')
    if (!schoolname || !position) throw new Refused('信息输入不完整')
  }
  for (const { id: sentId, teacherId, schoolname, ...facts } of sent) {
    const id = sentId || context.store.newId()
    // The entry is replaced as a whole, not merged, so a fact that isn't sent is lost. The
    // schoolname is stored as orgName for every kind, work included.
    stored.set(id, { ...facts, id, orgName: schoolname })
  }
  teacher.experiences = [...stored.values()]
  return {}
}

export default {
  getteacherinfobyuseridandorgid({ userId }, context) {
    context.requireSelf(userId)
    return { teacherInfo: profileOf(ownTeacher(context), context) }
  },

  updateteacherinfo({ teacherInfo: sent }, context) {
    const teacher = ownTeacher(context)
    if (!sent.teacherName.trim()) throw new Refused('请输入姓名')
    if (!sent.teacherAliasname.trim()) throw new Refused('请输入昵称')
    // A date that is missing or null gives undefined, and the assignment below then clears the
    // stored day.
    const pastDay = (date?: Date | null) => {
      if (date && date > context.now) throw new Refused('日期不能晚于今天')
      return date ? dateToStr(date) : undefined
    }
    const days = { birthday: pastDay(sent.teacherBirthday), teachesSince: pastDay(sent.employmentDate) }
    // Both addresses are resolved before either is assigned. An empty id or the one already stored
    // is passed over, so an address can be changed here but not removed.
    const moved = (['addressId', 'teachingAddressId'] as const).flatMap((field) => {
      const id = sent[field]
      return !id || id === teacher[field] ? [] : [{ field, id: addressFor('reading', context, id).id }]
    })
    for (const { field, id } of moved) teacher[field] = ownAddress(context, id)
    // A missing portrait keeps the old one, whereas a missing signature, introduction, example or
    // quantity type clears what was stored.
    Object.assign(teacher, days, {
      portraitLink: sent.portraitLink ?? teacher.portraitLink,
      name: sent.teacherName,
      aliasname: sent.teacherAliasname,
      sex: sent.teacherSex ? 1 : 0,
      signature: sent.personalSignature ?? undefined,
      selfIntroduction: sent.selfIntroduction ?? undefined,
      goodStudentExample: sent.goodStudentExampleList ?? undefined,
      studentQtyManualType: sent.studentQtyManualType ?? undefined,
    } satisfies Partial<Teacher>)
    return { teacherInfo: profileOf(teacher, context) }
  },

  updateteachereducationexperienceinfo: (sent, context) =>
    saveExperiences('education', sent.educationExperienceList, context),
  updateteacherworkexperienceinfo: (sent, context) => saveExperiences('work', sent.workExperienceList, context),
  updateteachertrainingexperienceinfo: (sent, context) =>
    saveExperiences('training', sent.trainingExperienceList, context),
} satisfies Actions<'teacher'>
