/*
 * Leads from the current class hour to three other screens, handing each the same description of
 * that hour. The two temporary ways first ask for confirmation if the course is one-to-one, and a
 * refusal ends them there; booking a trial goes on directly.
 */
import { go } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { fullLessonTime } from '@/service/classes/lessonTime'
import type { Workspace } from './workspace'

/** The ways by which students come into the current class hour alone. */
export function useAdditions({ curItem, course }: Workspace) {
  // Read at the moment of leaving, so `curItem` must be set by then.
  function target() {
    const { classId = '', courseId = '' } = course.value
    const { classhourId, className, classDate, timeDuration } = curItem.value!
    return { classhourId, classId, courseId, className, time: fullLessonTime(classDate, timeDuration) }
  }

  async function add(state: 'tempAdjustClasshour' | 'tempAddClasshour', question: string) {
    const isOneToOne = course.value.courseType === '一对一'
    if (isOneToOne && !(await confirmAlert(`当前课时为一对一课程，请确认是否${question}？`))) return
    await go(state, target())
  }

  return {
    临时调入: () => add('tempAdjustClasshour', '临时调入其他学员'),
    临时加课: () => add('tempAddClasshour', '临时加入其他学员'),
    预约试课: () => go('moreStuOrderTryCoursePack', target()),
  }
}
