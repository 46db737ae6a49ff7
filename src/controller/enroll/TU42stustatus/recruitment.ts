/*
 * Changes the recruiting teacher, the origin and the referrer of a student. Origin and referrer
 * share saveOrigin, and chooseSource hands over to chooseReferrer when a recommendation has no
 * referrer yet. Giving up a choice saves nothing, and no method here touches the local record
 * itself.
 */
import type { ParamsOf } from '#contracts/index'
import { ask } from '@/app/history'
import { chooseOriginType, pickReferrer } from '@/component/students/origin'
import { change } from '@/service/remote/requests'
import type { StoredStudent } from './storedStudent'

type Origin = Omit<ParamsOf<'/enroll/updatestudentinfoforchange'>['studentInfoForChange'], 'enrollId'>

/** Who recruited the student, and how the family came. */
export function useRecruitment(student: StoredStudent) {
  const { enrollId } = student

  async function chooseTeacher() {
    const chosen = await ask('selectTeachCommon', {
      title: '选择招生老师',
      hideClear: true,
      hascheckedlist: [student.trace.stuInfo.teacherId].filter(Boolean),
      roleType: '招生老师',
    })
    // Covers both a dismissed screen and an empty selection, so chosen[0] exists below.
    if (!chosen?.length) return
    const teacherId = chosen[0].orgTeacherId
    await change('/newEnroll/changeStuEnrollTeacher', { teacherId, enrollId })
  }

  async function saveOrigin(origin: Origin) {
    const studentInfoForChange = { ...origin, enrollId }
    await change('/enroll/updatestudentinfoforchange', { studentInfoForChange })
  }

  async function chooseReferrer() {
    const chosen = await pickReferrer(student.trace.followUpTheRecord.referrerId)
    if (!chosen) return
    // The origin is sent along with the referrer, so picking one also turns any other origin into
    // 转介绍.
    await saveOrigin({ originType: '转介绍', referrerId: chosen.referrerId, referrer: chosen.name + chosen.fmRole })
  }

  /** A recommendation is saved only with the one who made it. */
  async function chooseSource() {
    const { enrollSource: value, referrerId } = student.trace.followUpTheRecord
    const originType = await chooseOriginType(value)
    // With a referrer already known, 转介绍 is saved by the branch below like any other origin, and
    // the referrer isn't sent again.
    if (originType === '转介绍' && !referrerId) await chooseReferrer()
    else if (originType) await saveOrigin({ originType })
  }

  return { chooseTeacher, chooseSource, chooseReferrer }
}
