import { computed, onMounted, reactive } from 'vue'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import type { AdjustableClassHour } from '@/records/adjustment'
import type { TargetHour } from '@/screens/classHours'
import { refuseIfAdjusted } from '@/service/classes/classHourChanges'
import { fullLessonTime } from '@/service/classes/lessonTime'
import { getLogin } from '@/service/remote/environment'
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
  const { classId = '', classhourId = '', courseId = '', className = '', time = '' } = given
  const target = reactive({ classId, classhourId, courseId, className, time })
  const isHandedOver = classhourId !== ''
  const steps = useSteps(() => false)

  async function askClasshours() {
    const { classHourList } = await req('/adjustClassHour/getClassHour', { classId: target.classId })
    return classHourList.filter(({ type }) => type === '正常' || type === '已考勤')
  }
  const { value: classhourList, hasFailed, load } = useLoaded(askClasshours, { isLater: true })

  const classStep = useClassStep(
    target,
    ({ classId, courseId, className }) => {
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
    if (isSame(classHourId, target.classhourId)) return
    Object.assign(target, { classhourId: classHourId, time: content })
    await onClasshour()
  }

  if (isHandedOver) {
    steps.next(1)
    onMounted(onClasshour)
  } else if (classId) onMounted(() => showAlert(`请选择${kind}课时`))

  const isChosen = ({ classHourId }: AdjustableClassHour) => isSame(classHourId, target.classhourId)

  async function askTime(): Promise<string | undefined> {
    if (given.place !== '教学') return (await askClasshours()).find(isChosen)?.content
    const { orgId, orgTeacherId: teacherId } = getLogin
    const reply = await req('/classhour/getJiaoxueScrollList', { orgId, teacherId })
    const row = reply.appointDateTeacherClasshourList.find((each) => isSame(each.classhourId, target.classhourId))
    return row && fullLessonTime(row.classDate, row.timeDuration)
  }

  /** To be called just before sending: a colleague may have moved or deleted the class hour since it was chosen. */
  async function checkTime() {
    const shown = target.time
    const stored = await askTime()
    if (stored) target.time = stored
    refuseIfAdjusted(shown, stored)
  }

  const about = computed(() => (target.className ? [target.className, target.time.slice(5)] : undefined))
  const hourStep = { classhourList, hasFailed, load, isChosen, selectClasshour }
  return { target, checkTime, about, isHandedOver, steps, classStep, hourStep }
}

export type HourStep = ReturnType<typeof useTargetHour>['hourStep']
