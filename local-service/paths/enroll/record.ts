/*
 * Builds the full follow-up view of one student: state, family, source, labels, tasks and trial
 * courses. The checks on the caller come first, and the member that requireTag returns goes on to
 * studentTabs. One date, taken from now, is passed to the parts that depend on the day, so they
 * agree with each other.
 */
import { taskKinds } from '@/records/followUp'
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import { followUpRecord } from '../../rows/followUps'
import { childInfo, familyOf } from '../../rows/students'
import { studentTabs } from '../../rows/studentTabs'
import { trialCourses } from '../../rows/trials'
import { studentRecordTags } from '../../rules/staff/rights'
import { followUpsOf, hasPaid, labelsOf, openTasksOf, referrerOf, runOffTagOf } from '../../rules/students/followUp'
import { ownEnrollment } from '../../rules/students/students'

export default {
  getenrollstatusinfo({ userId, enrollId, enrollTeacherId }, context) {
    const { store, now } = context
    // Both ids sent for the caller are checked before the enrolment is looked up; the tag can be
    // asked for only afterwards, as it is needed in the enrolment's institution.
    context.requireOwnPlace(enrollTeacherId)
    context.requireSelf(userId)
    const enrollment = ownEnrollment(context, enrollId)
    const member = context.requireTag(enrollment.orgId, ...studentRecordTags)
    const today = dateToStr(now)
    const teacher = store.orgTeachers.get(enrollment.followTeacherId)
    const isLost = enrollment.state === '流失'
    const tasks = openTasksOf(store, enrollId, today)
    // With open tasks of types A, A and B, followTask holds 2 under A's key and 1 under B's; a
    // kind without tasks gives 0.
    const countOf = (type: string) => tasks.filter((task) => task.type === type).length
    // isMultiSpend needs at least two charges. isInvalid shows as '无效' only while the student is
    // also lost; otherwise the status reads '有效'.
    return {
      isSpend: hasPaid(store, enrollment),
      isMultiSpend: store.charges.where('enrollId', enrollId).length > 1,
      enrollStatusTrace: {
        stuInfo: {
          stuId: enrollment.stuId,
          ...childInfo(store, enrollment, today),
          teacherId: teacher?.id ?? '',
          teacherName: teacher?.aliasname ?? '',
          orgName: store.orgs.get(enrollment.orgId)!.name,
        },
        fMemberInfoList: familyOf(store, enrollment),
        leftTag: isLost,
        runOffTag: isLost ? runOffTagOf(store, enrollment) : '',
        curValidStatus: enrollment.isInvalid && isLost ? '无效' : '有效',
        isCanSetUnvalid: !hasPaid(store, enrollment),
        followUpTheRecord: {
          enrollSource: enrollment.originType,
          referrerId: enrollment.referrerId,
          referrer: referrerOf(store, enrollment),
          stuLabels: labelsOf(store, enrollment),
          followUpList: followUpsOf(store, enrollment).map((entry) => followUpRecord(store, entry)),
          followTask: Object.fromEntries(taskKinds.map(({ key, type }) => [key, countOf(type)])),
          tryCourseList: trialCourses(store, enrollId, today),
          tryCourseChargeNum: store.trialCharges.where('enrollId', enrollId).length,
        },
        ...studentTabs(store, enrollId, member, today),
      },
    }
  },
} satisfies Actions<'enroll'>
