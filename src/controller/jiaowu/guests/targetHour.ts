import { onMounted, reactive } from 'vue'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import type { AdjustableClassHour } from '@/records/adjustment'
import type { TargetHour } from '@/screens/classHours'
import { req } from '@/service/remote/requests'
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
  const { classId = '', classhourId = '', courseId = '' } = given
  const target = reactive({ classId, classhourId, courseId })
  const isHandedOver = classhourId !== ''
  const steps = useSteps(() => false)

  const {
    value: classhourList,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { classHourList } = await req('/adjustClassHour/getClassHour', { classId: target.classId })
      return classHourList.filter(({ type }) => type === '正常' || type === '已考勤')
    },
    { isLater: true },
  )

  const classStep = useClassStep(
    target,
    ({ classId, courseId }) => {
      if (!isSame(classId, target.classId)) {
        Object.assign(target, { classId, courseId, classhourId: '' })
        classhourList.value = undefined
        onClass?.()
      }
      steps.next(0)
      return load()
    },
    isHandedOver,
  )

  async function selectClasshour({ classHourId }: AdjustableClassHour) {
    steps.next(1)
    if (isSame(classHourId, target.classhourId)) return
    target.classhourId = classHourId
    await onClasshour()
  }

  if (isHandedOver) {
    steps.next(1)
    onMounted(onClasshour)
  } else if (classId) onMounted(() => showAlert(`请选择${kind}课时`))

  const isChosen = ({ classHourId }: AdjustableClassHour) => isSame(classHourId, target.classhourId)
  const hourStep = { classhourList, hasFailed, load, isChosen, selectClasshour }
  return { target, isHandedOver, steps, classStep, hourStep }
}

export type HourStep = ReturnType<typeof useTargetHour>['hourStep']
