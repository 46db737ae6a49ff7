/*
 * Offers the answers a student doesn't have yet and sends the chosen one. answerFor changes no
 * record itself: what the list shows next comes from loading the attendance again.
 */
import { useScreen } from '@/app/history'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ExpectedStudent } from '@/records/classAttendance'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { useExpectedAttendance } from './expectedAttendance'

/**
 * The keys are the values of `type` in a loaded student; the request carries a boolean under the
 * same name.
 */
export const answers = { 1: '预计出勤', 2: '预计请假', 3: '未处理' } as const

/** Answers in the parents' place whether a student will come to a class hour. */
export function leaveforstuCtrl() {
  const classhourId = useScreen('leaveforstu').inputs.classhourid
  const expected = useExpectedAttendance(classhourId, { shows: ['attendance'], onEveryEntry: true })

  function answerFor({ stuId, stuName, type }: ExpectedStudent) {
    // A student with type 2 is offered only 预计出勤, one with type 3 both, leave first.
    const options = [answers[2], answers[1]].filter((each) => each !== answers[type])
    return chooseOption(stuName, options, async (chosen) => {
      const answer = { classhourId, stuId, type: chosen === '预计出勤', userId: getLogin.id }
      await change('/classhourstudent/setleaveorattendance', answer)
      // A rejected change never gets here, and the sheet stays open.
      return true
    })
  }

  return { ...expected, answerFor }
}
