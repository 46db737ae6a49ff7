import { computed, onActivated, type Ref, watch } from 'vue'
import { tellLoadError } from '@/app/errors'
import { Alert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { ClassInfo, ClassRow } from '@/records/classInfo'
import { handleClassTime } from '@/service/classes/classHours'
import { data } from '@/service/handOver/scratchPad'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { getRole, loadGrant } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { isTeacherOf } from '../classMembers'

/**
 * The class as the service keeps it. Each change is saved at once and the class read again, so that the screen never
 * shows a value that was refused.
 */
export function useStoredClass() {
  const { jiaowu } = data
  let { classId } = jiaowu

  const { value, hasFailed, load } = useLoaded(async () => {
    // What the user may change is known before anything can be tapped.
    if (!getLogin.roleList) await loadGrant()
    return req<ClassInfo>('/jiaowu/getClass', { classId })
  })
  /** The sections are drawn once the class is there. */
  const json = value as Ref<ClassInfo>

  const grant = computed(
    () =>
      getRole(['jiaowu_all_tag']) ||
      (getRole(['jiaowu_self_tag']) && value.value !== undefined && isTeacherOf(value.value)),
  )

  watch(value, async (now, before) => {
    if (!now || !before) return
    if (now.stuIds.length > before.stuIds.length) {
      const lines = ['添加成功，学员自今日起加入班级', '如需补考勤，请点击学员头像', '前往在读班级查看考勤记录']
      await Alert(lines.join('\n'), '我知道了')
    }
    if (now.isOver && !before.isOver) await Alert('该班级状态已变更为“已结束”', '我知道了')
  })

  /** Stores the fields, and renews the class's row in the list of classes. */
  async function store(fields: Partial<ClassInfo>) {
    const row = await change<ClassRow>('/jiaowu/updateClass', { classId, ...fields })
    const position = jiaowu.classList?.findIndex(({ id }) => isSame(id, row.id)) ?? -1
    if (position >= 0) {
      handleClassTime(row)
      jiaowu.classList![position] = row
    }
    announce('classes')
  }

  async function save(fields: Partial<ClassInfo>) {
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

  onActivated(() => {
    if (!jiaowu.classId || isSame(jiaowu.classId, classId)) return
    // From a screen above this one another class was opened.
    classId = jiaowu.classId
    value.value = undefined
    return load()
  })

  return { json, isLoaded: computed(() => value.value !== undefined), hasFailed, retry, grant, save, refresh }
}

export type StoredClass = ReturnType<typeof useStoredClass>
