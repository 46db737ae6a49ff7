import { editMakeupTimes, isComplete } from '@/component/classes/editMakeupTimes'
import type { ClassPlan } from '@/records/classInfo'
import {
  acceptsClash,
  acceptsMakeupTimes,
  asVenueCheck,
  planChange,
  tellPlanChanges,
} from '@/service/classes/classSchedule'
import { editSlots } from '@/service/classes/classTimeSlots'
import { change } from '@/service/remote/requests'
import { editCount } from './editCount'
import type { StoredClass } from './storedClass'

/** Slots, number of lessons and dates of a class that is held every week; the service keeps them in agreement. */
export function useSchedule({ json, refresh }: StoredClass) {
  /** Stores a changed value with those that the service fits to it, unless the user wants another time or venue. */
  async function link(changed: keyof ClassPlan, wanted: Partial<ClassPlan>) {
    const plan = { ...json.value, ...wanted }
    const values = planChange(plan, changed)
    if (!values) return
    const fields = { ...values, classId: plan.id }
    const check = await change('/jiaowu/classUpdateLink', { ...fields, checkClassroom: true }, asVenueCheck)
    if (!(await acceptsClash(check))) return
    const fitted = (await change(
      '/jiaowu/classUpdateLink',
      { ...fields, checkClassroom: false },
      { confirmedBy: 'truthyReply' },
    )) as ClassPlan
    Object.assign(json.value, fitted)
    await tellPlanChanges(plan, fitted, plan.makeupTimes)
    await refresh()
  }

  async function setTimeTable() {
    const courseTimes = await editSlots(json.value.courseTimes)
    if (courseTimes) await link('courseTimes', { courseTimes })
  }

  async function editLessons() {
    const courseTotalNum = await editCount('上课次数', json.value.courseTotalNum)
    if (courseTotalNum) await link('courseTotalNum', { courseTotalNum })
  }

  function setStart(startDate: string) {
    const [endDate] = [json.value.endDate, startDate].sort().reverse()
    return link('startDate', { startDate, endDate })
  }

  const setEnd = (endDate: string) => link('endDate', { endDate })

  return { setTimeTable, editLessons, setStart, setEnd }
}

/** Edits the times that a class sets aside for make-up lessons. No control of the screen calls it. */
export const onpenmakeuomodal = ({ json, save }: Pick<StoredClass, 'json' | 'save'>) =>
  editMakeupTimes(json.value.makeupTimes ?? [], async (makeupTimes) => {
    if (!makeupTimes.every(isComplete)) return '请补课时间表填写完整'
    if (!(await acceptsMakeupTimes(json.value, makeupTimes))) return false
    await save({ makeupTimes })
  })
