/*
 * Loads the classes that may take students, narrows them by the typed text and hands the picked
 * row to the caller's `selectClass`. The choice itself isn't kept here: the tick is read from
 * `chosen`, so it moves only when the caller changes that object. A class created on the way takes
 * the same path as a tapped one, once the list has been loaded again.
 */
import { computed, ref } from 'vue'
import { ask } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { HostClass } from '@/records/transfer'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { seachName } from '@/service/text/searchRows'

/** The step in which the class is chosen, or created, that students come into. `chosen.classId` is its tick. */
export function useClassStep(chosen: { classId: Id }, selectClass: (row: HostClass) => unknown, isSkipped = false) {
  const {
    value: classList,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { classList } = await req('/jiaowu/chooseClassInConcentratedRemedialClassesFunction', {
        orgTeacherId: getLogin.orgTeacherId,
      })
      return classList
    },
    { isLater: isSkipped },
  )

  const text = ref('')
  // A row without `courseName` falls back to `courseNames`, and to '' without either, so
  // "undefined" doesn't get into the searched text.
  const searched = ({ courseName, courseNames, className, classTeacher }: HostClass) =>
    `${courseName || courseNames || ''}${className}${classTeacher}`
  const showClassList = computed(() => classList.value && seachName(classList.value, searched, text.value))

  async function addClass() {
    const newClassType = await chooseOption('开设班级', [
      { id: '常规班级', text: '开设常规班级' },
      { id: '主题活动', text: '开设主题活动班级(每节课可消课多次)' },
    ] as const)
    const created = newClassType && (await ask('addClass', { newClassType, addSource: '集中补课' }))
    if (!created) return
    await load()
    // Only the id of the answer is used; the row comes from the renewed list, and nothing is
    // selected if the class isn't in it.
    const row = classList.value?.find(({ classId }) => isSame(classId, created.id))
    if (row) await selectClass(row)
  }

  const isChosen = ({ classId }: HostClass) => isSame(classId, chosen.classId)
  return { text, showClassList, hasFailed, load, isChosen, selectClass, addClass }
}

export type ClassStep = ReturnType<typeof useClassStep>
