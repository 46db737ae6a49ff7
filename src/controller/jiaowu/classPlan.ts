import { showAlert } from '@/app/prompts'
import { editMakeupTimes, emptyMakeupTime, isComplete } from '@/component/classes/editMakeupTimes'
import { useLatest } from '@/component/loading/useLatest'
import { editText } from '@/component/sheets/editText'
import type { ClassPlan } from '@/records/classInfo'
import { acceptsMakeupTimes, planChange, tellPlanChanges } from '@/service/classes/classSchedule'
import { editSlots } from '@/service/classes/classTimeSlots'
import { req } from '@/service/remote/requests'
import type { ClassForm } from './classForm'

/** Slots, number of lessons and dates of a new class, which the service keeps in agreement. */
export function useClassPlan(form: ClassForm) {
  const latest = useLatest()
  /** The change that the service has not answered yet. */
  let open: keyof ClassPlan | undefined

  /** Has the service fit the other values to the changed one; resolves with whether the user was told of any. */
  async function reconcile(changed: keyof ClassPlan): Promise<boolean> {
    const change = form.courseTimes.length > 0 && planChange(form, changed)
    if (!change) return false
    open = changed
    const { courseTimes, courseTotalNum, startDate, endDate } = await latest(
      req('/jiaowu/classCreateLink', { ...change, courseId: form.courseId }),
    )
    open = undefined
    const before = { ...form }
    Object.assign(form, { courseTimes, courseTotalNum, startDate, endDate })
    return tellPlanChanges(before, form, form.makeupTimes)
  }

  async function setTimeTable() {
    const slots = await editSlots(form.courseTimes)
    if (!slots) return
    form.courseTimes = slots
    await reconcile('courseTimes')
  }

  async function onpenOnline() {
    const typed = await editText({
      title: '上课次数',
      value: form.courseTotalNum,
      kind: 'number',
      check(text, putBack) {
        const count = Number(text)
        if (Number.isInteger(count) && count > 0 && count <= 999) return
        putBack()
        return count > 999 ? '课时数量不能超过999次' : '课时数量必须大于0'
      },
    })
    if (!typed) return
    form.courseTotalNum = Number(typed)
    await reconcile('courseTotalNum')
  }

  function dateSet(changed: 'startDate' | 'endDate') {
    if (form.endDate < form.startDate) form.endDate = form.startDate
    return reconcile(changed)
  }

  return {
    reconcile,
    /** Asks again where the last answer didn't come. */
    settle: async () => open !== undefined && reconcile(open),
    setTimeTable,
    onpenOnline,
    dateSet,
  }
}

/** Edits a new class's times for make-up lessons; rows that aren't filled in are dropped. No control calls it. */
export function onpenmakeuomodal(form: ClassForm) {
  if (!form.courseTimes.length) return showAlert('请先设置上课时间!')
  return editMakeupTimes(form.makeupTimes ?? [emptyMakeupTime()], async (rows) => {
    const makeupTimes = rows.filter(isComplete)
    if (!makeupTimes.length) return '请至少设置一个补课时间！'
    if (!(await acceptsMakeupTimes(form, makeupTimes))) return false
    form.makeupTimes = makeupTimes
  })
}
