/*
 * Leads through three steps: a class, a time for the extra lesson, and the students who make up
 * for a missed one. `json` holds the class and time for all of them, and `absentStep` holds the
 * loaded students and the choice among them. The student list is fetched when the time has passed
 * its check, and `send` finally joins both parts into one request.
 */
import { computed, reactive, ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useSteps } from '@/component/wizard/useSteps'
import type { Id } from '@/records/id'
import { checkClassHours } from '@/service/classes/classHourChanges'
import { lessonTime } from '@/service/classes/lessonTime'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { useAbsentStep } from './guests/absentStep'
import { useClassStep } from './guests/classStep'
import { submit } from './guests/submit'

/** Arranges a class hour outside a class's schedule, in which students make up for one that they missed. */
export function makeUpLessonsCtrl() {
  const { finish } = useScreen('makeUpLessons')
  const json = reactive({ classId: '' as Id, date: '', startTime: '', endTime: '' })
  const className = ref('')
  const about = computed(() => {
    const { date, startTime, endTime } = json
    // The time is shown only once all three parts are filled in; until then the class name stands
    // beside an empty text.
    const isTimed = date && startTime && endTime
    return className.value ? [className.value, isTimed ? lessonTime(date, `${startTime}-${endTime}`) : ''] : undefined
  })
  const steps = useSteps(() => false)
  const absentStep = useAbsentStep('集中补课', json)

  const classStep = useClassStep(json, (row) => {
    // Another class makes the loaded and the chosen students void. Choosing the same class again
    // keeps both.
    if (!isSame(row.classId, json.classId)) {
      json.classId = row.classId
      className.value = row.className
      absentStep.selection.clear()
      absentStep.stuList.value = undefined
    }
    steps.next(0)
  })

  function fault({ date, startTime, endTime } = json): string | undefined {
    if (!date) return '请选择补课日期'
    if (!startTime) return '请选择开始时间'
    if (!endTime) return '请选择结束时间！'
    // The times are compared as text, which is right only with two-digit hours: '09:30' sorts
    // before '10:00', but '9:30' would sort after it. Equal times pass.
    if (startTime > endTime) return '结束时间不能早于开始时间'
  }

  async function checkTime() {
    const problem = fault()
    if (problem) return showAlert(problem)
    // No students are chosen at this step, so the check gets an empty list of them.
    const found = await checkClassHours('/adjustClassHour/addClassHour', {
      ...json,
      date: new Date(json.date),
      stus: [],
    })
    if (found === 'clash') return
    steps.next(1)
    // The list is missing at first and after a change of class; a mere change of time doesn't
    // fetch it again.
    if (!absentStep.stuList.value) await absentStep.getOrderData()
  }

  function send() {
    const lesson = {
      orgId: getLogin.orgId,
      classId: json.classId,
      date: new Date(json.date),
      startTime: json.startTime.replace(':', ''),
      endTime: json.endTime.replace(':', ''),
      stuList: absentStep.absentees(),
    }
    return absentStep.selection.send(change('/jiaowu/makeUpLessons', lesson))
  }

  return {
    json,
    about,
    steps,
    classStep,
    checkTime,
    absentStep,
    save: () => submit('补课', absentStep.selection.chosen.value, send, finish),
  }
}
