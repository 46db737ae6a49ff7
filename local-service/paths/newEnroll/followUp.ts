/*
 * Records how the staff follow up a student: who is responsible, whether the student is lost or
 * valid, and what was said. The first two go through editableStudent, while a written record needs
 * the writer's own place and a record tag. A change of status and a written record both end as
 * rows in followUps, and a planned day also creates a task.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Id } from '../../records'
import { leaveClass } from '../../rules/classes/classStudents'
import { studentRecordTags } from '../../rules/staff/rights'
import { editableStudent, hasPaid, studyingPlaces } from '../../rules/students/followUp'
import { ownEnrollment } from '../../rules/students/students'

function giveUpCourse(context: Context, intentId: Id) {
  const intent = context.store.courseIntents.get(intentId)
  if (!intent) throw new Refused('该意向课程不存在')
  // The right to change the intent comes from the student it belongs to, so the intent is looked
  // up first.
  editableStudent(context, intent.enrollId)
  intent.state = '无意向'
  return { result: true }
}

export default {
  changeStuEnrollTeacher({ enrollId, teacherId }, context) {
    const { store } = context
    const { enrollment } = editableStudent(context, enrollId)
    const teacher = store.orgTeachers.get(teacherId)
    if (teacher?.orgId !== enrollment.orgId || teacher.isDismissed) throw new Refused('招生老师不是本机构的老师')
    store.enrollments.add({ ...enrollment, followTeacherId: teacherId })
    return { result: true }
  },

  /** A student who is followed up again is valid again. */
  updateEnrollStatusOrOriginType(sent, context) {
    // An empty enrollId marks a request about an intended course instead of a student.
    if (sent.enrollId === '') return giveUpCourse(context, sent.enrollCourseId)
    const { store, now } = context
    const { enrollId, leftTag, runOffTag, runOffReason, isOutOfClass, validStatus } = sent
    const { enrollment, member } = editableStudent(context, enrollId)
    const tag = store.runOffTags.where('orgId', enrollment.orgId).find(({ content }) => content === runOffTag)
    // 无标签 has no stored tag and is let through as the choice of no category.
    if (runOffTag && runOffTag !== '无标签' && !tag) throw new Refused('该类别已被删除')
    if (validStatus === '无效' && hasPaid(store, enrollment)) throw new Refused('缴过费的学员不能设为无效学员')

    const wasLost = enrollment.state === '流失'
    const wasInvalid = wasLost && !!enrollment.isInvalid
    // Only a lost student can be invalid. If validity isn't sent, a student who was lost and
    // invalid stays so, and a newly lost one starts as valid.
    const isInvalid = leftTag && (validStatus ? validStatus === '无效' : wasInvalid)
    // A student who is no longer lost gets the state from payment: 在读 with one, 潜在 without.
    const state = leftTag ? '流失' : hasPaid(store, enrollment) ? '在读' : '潜在'
    // A student who was already lost keeps the first time of loss, so a later edit doesn't move
    // the date.
    const loss = (wasLost && enrollment.runOff) || { at: now.getTime() }
    // An absent tag keeps the stored one, while 无标签 finds no tag and so clears it.
    const runOff = runOffTag === undefined ? loss : { ...loss, tagId: tag?.id }
    store.enrollments.add({ ...enrollment, state, isInvalid, runOff: leftTag ? runOff : undefined })
    if (leftTag && isOutOfClass) {
      for (const place of studyingPlaces(store, enrollId, dateToStr(now))) {
        leaveClass(store, place, store.classes.get(place.classId)!, dateToStr(now))
      }
    }

    // Only real changes give a line; false and empty parts drop out. Following up an invalid lost
    // student again gives two: 学员状态：再次跟进 and 有效状态：有效.
    const lines = [
      leftTag !== wasLost && `学员状态：${leftTag ? '设为流失学员' : '再次跟进'}`,
      isInvalid !== wasInvalid && `有效状态：${isInvalid ? '无效' : '有效'}`,
      leftTag && runOffTag && `流失类别：${runOffTag}`,
      runOffReason && `${leftTag && !wasLost ? '流失原因' : '说明'}：${runOffReason}`,
    ].flatMap((line) => line || [])
    if (lines.length) {
      store.followUps.add({ enrollId, type: '变更学员状态', orgTeacherId: member.id, madeAt: now.getTime(), lines })
    }
    return { result: true }
  },

  /** Whoever sees the student may write one. A planned day becomes a task of his own. */
  updateEnrollFollowUpRecord(
    { enrollId, content, contentNext = '', endTime = '', taskMedias: medias, orgTeacherId },
    context,
  ) {
    const { store, now } = context
    context.requireOwnPlace(orgTeacherId)
    context.requireTag(ownEnrollment(context, enrollId).orgId, ...studentRecordTags)
    // Media alone are enough for a record.
    if (!content && !medias.length) throw new Refused('请输入跟进内容')
    const next = endTime || contentNext ? { date: endTime, content: contentNext } : undefined
    const lines = [`跟进内容：${content}`]
    store.followUps.add({ enrollId, type: '学员跟进', orgTeacherId, madeAt: now.getTime(), lines, medias, next })
    // Only a date makes a task, which starts and ends on that day. A next step without a date is
    // kept in the record alone.
    if (endTime) {
      const plan = { startDate: endTime, endDate: endTime, content: contentNext }
      store.followTasks.add({ ...plan, enrollId, type: '日常记录', orgTeacherId, isDone: false })
    }
    return { result: true }
  },
} satisfies Actions<'newEnroll'>
