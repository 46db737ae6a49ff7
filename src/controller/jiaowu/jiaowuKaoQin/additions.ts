import { go } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { data } from '@/service/handOver/scratchPad'
import type { Workspace } from './workspace'

/** The ways by which students come into the current class hour alone. */
export function useAdditions({ curItem, course }: Workspace) {
  async function add(state: string, question: string) {
    const { classId = '', courseId = '', courseType } = course.value
    if (courseType === '一对一' && !(await confirmAlert(`当前课时为一对一课程，请确认是否${question}？`))) return
    const { classhourId } = curItem.value!
    data.jiaowu.tempAddAdjustClasshour = { routerUrl: 'jiaowuKaoQin', classhourId, classId, courseId }
    await go(state)
  }

  function bookTrial() {
    data.tryCourseInfo.classhourId = curItem.value!.classhourId
    return go('moreStuOrderTryCoursePack')
  }

  return {
    临时调入: () => add('tempAdjustClasshour', '临时调入其他学员'),
    临时加课: () => add('tempAddClasshour', '临时加入其他学员'),
    预约试课: bookTrial,
  }
}
