import { computed, onDeactivated, type Ref, watch } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { Alert } from '@/app/prompts'
import { tellOfAddedStudents } from '@/component/classes/useRoster'
import { useAskAgain } from '@/component/loading/useAskAgain'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { ClassInfo, ClassRow } from '@/records/classInfo'
import type { Id } from '@/records/id'
import { handleClassTime } from '@/service/classes/classHours'
import { mayManage } from '@/service/classes/classTeachers'
import { keptLists, renewRow } from '@/service/classes/keptLists'
import { tellLoadError } from '@/service/remote/errors'
import { change, req } from '@/service/remote/requests'

export type ClassChange = Omit<ParamsOf<'/jiaowu/updateClass'>, 'classId' | 'checkClassroom'>

/**
 * The class as the service keeps it. Each change is saved at once and the class read again, so that the screen never
 * shows a value that was refused.
 */
export function useStoredClass(classId: Id) {
  const askAgain = useAskAgain()
  const { value, hasFailed, load } = useLoaded(() => askAgain(() => req('/jiaowu/getClass', { classId })))
  /** The sections are drawn once the class is there. */
  const json = value as Ref<ClassInfo>

  const grant = computed(() => mayManage(value.value))

  /** Students are added on other screens; those who come while this one is shown are a colleague's. */
  let wasLeft = false
  onDeactivated(() => {
    wasLeft = true
  })
  watch(value, async (now, before) => {
    if (!now || !before) return
    const mayHaveAdded = wasLeft
    wasLeft = false
    if (mayHaveAdded && now.stuIds.length > before.stuIds.length) await tellOfAddedStudents()
    if (now.isOver && !before.isOver) await Alert('该班级状态已变更为“已结束”', '我知道了')
  })

  /** Stores the fields, and renews the class's row in the list of classes. */
  async function store(fields: ClassChange) {
    const row = (await change('/jiaowu/updateClass', { classId, ...fields })) as ClassRow
    handleClassTime(row)
    renewRow(keptLists.classList, row)
  }

  async function save(fields: ClassChange) {
    await store(fields)
    await load()
  }

  /** After a change by another way. Saving the age that is stored already changes nothing but the list's row. */
  async function refresh() {
    await load()
    if (grant.value && !hasFailed.value) await store({ age: json.value.age })
  }

  useReload(() => refresh().catch(tellLoadError), { shows: ['classHours', 'students'] })

  /** What came to be while the class could not be read is told and listed now. */
  const retry = () => (value.value ? refresh() : load())

  return { json, isLoaded: computed(() => value.value !== undefined), hasFailed, retry, grant, save, refresh }
}

export type StoredClass = ReturnType<typeof useStoredClass>
