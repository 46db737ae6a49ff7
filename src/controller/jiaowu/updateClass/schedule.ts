import { askAndSave } from '@/app/history'
import { editMakeupTimes, isComplete } from '@/component/classes/editMakeupTimes'
import type { ClassInfo, ClassPlan } from '@/records/classInfo'
import {
  acceptsClash,
  acceptsMakeupTimes,
  asVenueCheck,
  planChange,
  tellPlanChanges,
} from '@/service/classes/classSchedule'
import { change, req } from '@/service/remote/requests'
import { withEdits } from '@/service/values/withEdits'
import { written } from '@/service/values/written'
import { editCount } from './editCount'
import type { StoredClass } from './storedClass'

/** Slots, number of lessons and dates of a class that is held every week; the service keeps them in agreement. */
export function useSchedule({ json, refresh }: StoredClass) {
  /** The plan as it is stored by now, with the change laid on it. */
  async function planWith(wanted: Partial<ClassPlan>) {
    const opened = json.value
    const stored = await req('/jiaowu/getClass', { classId: opened.id })
    const plan = withEdits({ opened, edited: { ...opened, ...wanted }, stored }, ['startTime', 'endTime'])
    if (wanted.startDate && plan.endDate < wanted.startDate) plan.endDate = wanted.startDate
    return plan
  }

  /** Stores a value with those that the service fits to it; false where the user wants another time or venue. */
  async function store(updatePro: keyof ClassPlan, wanted: Partial<ClassPlan>) {
    // The service would fit the others to an unchanged one too.
    if (written(wanted[updatePro]) === written(json.value[updatePro])) return
    const classId = json.value.id
    const values = planChange(await planWith(wanted), updatePro)
    if (!values) return
    const check = await change('/jiaowu/classUpdateLink', { ...values, classId, checkClassroom: true }, asVenueCheck)
    if (!(await acceptsClash(check))) return false
    const plan = await planWith(wanted)
    const fitted = (await change('/jiaowu/classUpdateLink', {
      ...planChange(plan, updatePro)!,
      classId,
      checkClassroom: false,
    })) as ClassPlan
    return { plan, fitted }
  }

  async function showFitted({ plan, fitted }: { plan: ClassInfo; fitted: ClassPlan }) {
    Object.assign(json.value, fitted)
    await tellPlanChanges(plan, fitted, plan.makeupTimes)
    await refresh()
  }

  async function link(changed: keyof ClassPlan, wanted: Partial<ClassPlan>) {
    const stored = await store(changed, wanted)
    if (stored) await showFitted(stored)
  }

  async function setTimeTable() {
    const inputs = { type: true, classTimeList: json.value.courseTimes }
    const stored = await askAndSave('timetable', inputs, (courseTimes) => store('courseTimes', { courseTimes }))
    if (stored) await showFitted(stored)
  }

  async function editLessons() {
    let stored: Awaited<ReturnType<typeof store>>
    await editCount('上课次数', json.value.courseTotalNum, async (courseTotalNum) => {
      stored = await store('courseTotalNum', { courseTotalNum })
      return stored
    })
    if (stored) await showFitted(stored)
  }

  const setStart = (startDate: string) => link('startDate', { startDate })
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
