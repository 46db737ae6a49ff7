/*
 * Keeps one reactive `target`, the class and class hour that students will join, and leads through
 * the steps that fill it. The class step writes the class and loads its hours, the hour step
 * writes the hour, and the callbacks tell the student step when its own data is out of date. A
 * handed-over class hour fills `target` from the start, so that only the last step is left.
 */
import { onMounted, reactive } from 'vue'
import { showAlert } from '@/app/prompts'
import { standingHours, useLessonToJoin } from '@/component/classes/useLessonToJoin'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import type { AdjustableClassHour } from '@/records/adjustment'
import type { TargetHour } from '@/screens/classHours'
import { isSame } from '@/service/text/listHelpers'
import { useClassStep } from './classStep'

export const labels = ['选择班级', '选择课时', '选择学员']

interface StudentStep {
  onClass?(): void
  onClasshour(): Promise<void>
}

/**
 * The first two steps of a wizard that brings students into a class hour that exists. They are skipped where the
 * opener names it; one that names only its class is told so.
 */
export function useTargetHour(kind: '调课' | '加课', given: TargetHour, { onClass, onClasshour }: StudentStep) {
  const { classId = '', classhourId = '', courseId = '', className = '', time = '' } = given
  const target = reactive({ classId, classhourId, courseId, className, time })
  const isHandedOver = classhourId !== ''
  const steps = useSteps(() => false)

  const { value: classhourList, hasFailed, load } = useLoaded(() => standingHours(target.classId), { isLater: true })

  const classStep = useClassStep(
    target,
    ({ classId, courseId, className }) => {
      // Another class makes the old hour invalid, so hour, time and hour list are emptied before
      // the new list is asked for. The same class keeps them, and its hours are merely loaded
      // again.
      if (!isSame(classId, target.classId)) {
        Object.assign(target, { classId, courseId, className, classhourId: '', time: '' })
        classhourList.value = undefined
        onClass?.()
      }
      steps.next(0)
      return load()
    },
    isHandedOver,
  )

  async function selectClasshour({ classHourId, content }: AdjustableClassHour) {
    steps.next(1)
    // Tapping the ticked hour again only moves on, so `onClasshour` isn't run and the students
    // chosen for it can stay.
    if (isSame(classHourId, target.classhourId)) return
    Object.assign(target, { classhourId: classHourId, time: content })
    await onClasshour()
  }

  if (isHandedOver) {
    steps.next(1)
    onMounted(onClasshour)
  } else if (classId) onMounted(() => showAlert(`请选择${kind}课时`))

  const isChosen = ({ classHourId }: AdjustableClassHour) => isSame(classHourId, target.classhourId)

  const hourStep = { classhourList, hasFailed, load, isChosen, selectClasshour }
  return { ...useLessonToJoin(target, given.place), target, isHandedOver, steps, classStep, hourStep }
}

export type HourStep = ReturnType<typeof useTargetHour>['hourStep']
