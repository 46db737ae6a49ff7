import { computed } from 'vue'
import type { Id } from '@/records/id'
import type { TeachingPlace } from '@/records/teaching'
import { refuseIfAdjusted } from '@/service/classes/classHourChanges'
import { fullLessonTime } from '@/service/classes/lessonTime'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

interface Lesson {
  classId: Id
  classhourId: Id
  className: string
  /** As `fullLessonTime` writes it. */
  time: string
}

/** The class hours that stand in the schedule of a class. Where one has no times, a blank can be left of them. */
export async function standingHours(classId: Id) {
  const { classHourList } = await req('/adjustClassHour/getClassHour', { classId })
  return classHourList
    .filter(({ type }) => type === '正常' || type === '已考勤')
    .map((hour) => ({ ...hour, content: hour.content.trimEnd() }))
}

/** What a screen that brings students into a class hour says of it, and how it notices that a colleague has moved it. */
export function useLessonToJoin(lesson: Lesson, place?: TeachingPlace) {
  async function askTime(): Promise<string | undefined> {
    const { classId, classhourId } = lesson
    if (place !== '教学') {
      return (await standingHours(classId)).find(({ classHourId }) => isSame(classHourId, classhourId))?.content
    }
    const { orgId, orgTeacherId: teacherId } = getLogin
    const reply = await req('/classhour/getJiaoxueScrollList', { orgId, teacherId })
    const row = reply.appointDateTeacherClasshourList.find((each) => isSame(each.classhourId, classhourId))
    return row && fullLessonTime(row.classDate, row.timeDuration)
  }

  return {
    about: computed(() => (lesson.className ? [lesson.className, lesson.time.slice(5)] : undefined)),
    /** To be called just before sending: a colleague may have moved or deleted the class hour since it was chosen. */
    async checkTime() {
      const shown = lesson.time
      const stored = await askTime()
      if (stored) lesson.time = stored
      refuseIfAdjusted(shown, stored)
    },
  }
}
