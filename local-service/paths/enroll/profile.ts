/*
 * Reads and changes a student's profile, and merges two enrolments into one. An update is read as
 * a whole first: readEnrollment checks the enrolment's fields, and the change functions return
 * steps to be run later. Writing starts with the lost flag, goes on with the steps and ends with
 * the student and enrolment records, which are read afresh by then.
 */
import type { ReceivedOf } from '#contracts/index'
import { originTypes } from '@/records/student'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Enrollment } from '../../records'
import { childFields, linkedParent } from '../../rows/profiles'
import { ageOn } from '../../rules/students/birthdays'
import { changeChild, changeParent, changeRelation, childOf, given, parentOf } from '../../rules/students/families'
import { editableStudent, parentsOf, referrerOf } from '../../rules/students/followUp'
import { mergeStudents } from '../../rules/students/merging'
import { ownEnrollment } from '../../rules/students/students'
import type { Store } from '../../store'
import followUp from '../newEnroll/followUp'

type Sent = ReceivedOf<'/enroll/updatestudentinfoforchange'>['studentInfoForChange']

/** What changes of the student's place in the institution. */
function readEnrollment(store: Store, { id, orgId }: Enrollment, sent: Sent): Partial<Enrollment> {
  const { originType, referrerId, referrer, remark, enrollTeachId, firstEnrollFm } = sent
  // A source counts as known when it is a general one or stands in the institution's own list.
  const sources = [...originTypes, ...store.orgs.get(orgId)!.originTypeList]
  if (originType !== undefined && !sources.includes(originType)) throw new Refused('该招生来源不存在')
  if (referrerId === id) throw new Refused('推荐人不能是学员本人')
  if (referrerId !== undefined && store.enrollments.get(referrerId)?.orgId !== orgId) throw new Refused('推荐人不存在')
  const teacher = store.orgTeachers.get(enrollTeachId)
  // An empty enrollTeachId skips this check; any other must lead to a teacher of the same
  // institution who isn't dismissed.
  if (enrollTeachId && (teacher?.orgId !== orgId || teacher.isDismissed)) throw new Refused('招生老师不是本机构的老师')
  const firstParentId = firstEnrollFm === undefined ? undefined : parentOf(store, id, firstEnrollFm).id
  // followTeacherId is spread apart from given: an id sent empty writes undefined over the old
  // teacher, while an id that wasn't sent leaves the key out.
  return {
    ...given({ originType, referrerId, referrer, remark, firstParentId }),
    ...(enrollTeachId !== undefined && { followTeacherId: teacher?.id }),
  }
}

export default {
  getstudentinfoforchange({ enrollId }, context) {
    const { store, now } = context
    const enrollment = ownEnrollment(context, enrollId)
    const student = childOf(store, enrollId)
    const { idType, idNumber, nationality, nation } = student
    const { originType, referrerId, remark } = enrollment
    const teacher = store.orgTeachers.get(enrollment.followTeacherId)
    const parents = parentsOf(store, enrollment)
    // The first of parentsOf counts as the first contact; a student without parents has neither
    // firstEnrollFm nor its name. A negative age is raised to 0.
    return {
      ...childFields(store, student),
      ...{ enrollId, idType, idNumber, nationality, nation, originType, referrerId, remark },
      age: Math.max(0, ageOn(student.birthday, dateToStr(now))),
      enrollTeach: teacher?.aliasname,
      enrollTeachId: teacher?.id,
      referrer: referrerOf(store, enrollment),
      leftTag: enrollment.state === '流失',
      firstEnrollFm: parents[0]?.id,
      firstEnrollFmName: parents[0]?.name,
      parentsInfoList: parents.map((parent) => ({ ...linkedParent(store, parent), relationship: parent.role })),
    }
  },

  updatestudentinfoforchange({ studentInfoForChange: sent }, context) {
    const { store } = context
    const { enrollId, leftTag, idType, idNumber, nationality, nation, parentsInfoList = [] } = sent
    const { enrollment } = editableStudent(context, enrollId)
    const changes = readEnrollment(store, enrollment, sent)
    // A refusal thrown while this list is built comes before the lost flag or a step has changed a
    // record.
    const steps = [
      changeChild(context, enrollment, sent),
      ...parentsInfoList.flatMap((entry) => {
        const parent = parentOf(store, enrollId, entry.enrollFmId)
        return [changeParent(context, parent, entry), changeRelation(store, parent, entry.relationship)]
      }),
    ]

    if (leftTag !== undefined) followUp.updateEnrollStatusOrOriginType({ enrollId, leftTag }, context)
    for (const step of steps) step()
    // Both records are fetched again here: spreading the ones read earlier could undo what
    // followUp and the steps have just written.
    store.students.add({ ...childOf(store, enrollId), ...given({ idType, idNumber, nationality, nation }) })
    store.enrollments.add({ ...store.enrollments.get(enrollId)!, ...changes })
    return { status: true }
  },

  /** The first remains. */
  combinestudent({ enrollIdOne, enrollIdTwo }, context) {
    const ids = [enrollIdOne, enrollIdTwo]
    // Equal ids, a missing enrolment or two different institutions give result 0 instead of a
    // refusal; a merge gives the kept id.
    if (enrollIdOne === enrollIdTwo || !ids.every((id) => context.store.enrollments.get(id))) return { result: 0 }
    // Both students must be editable. The order sent is kept, so enrollIdOne is the one that
    // stays.
    const [kept, gone] = ids.map((id) => editableStudent(context, id).enrollment)
    if (kept.orgId !== gone.orgId) return { result: 0 }
    mergeStudents(context.store, kept, gone)
    return { result: kept.id }
  },
} satisfies Actions<'enroll'>
