import { computed, reactive, watch } from 'vue'
import { ask, go } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ComingBirthday } from '@/records/birthday'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** The students whose birthdays are near, to choose those who get a card. */
export function birthdayRemindCtrl() {
  const {
    value: students,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/enroll/birthdayRemind', { orgId: getLogin.orgId })).respList)

  const selected = reactive(new Set<Id>())
  watch(students, () => selected.clear())
  const waiting = computed(() => students.value?.filter(({ hasSend }) => !hasSend).map(({ stuId }) => stuId) ?? [])
  const stuList = computed(() => waiting.value.filter((id) => selected.has(id)))
  const isAllSelected = computed(() => stuList.value.length > 0 && stuList.value.length === waiting.value.length)

  function toggle({ stuId }: ComingBirthday) {
    if (!selected.delete(stuId)) selected.add(stuId)
  }

  function toggleAll() {
    if (isAllSelected.value) selected.clear()
    else for (const id of waiting.value) selected.add(id)
  }

  async function chooseCard() {
    if (await ask('birthdayWish', { stuList: stuList.value })) await load()
  }

  const openRecord = () => go('birthdayRecord')

  return { students, hasFailed, load, stuList, isAllSelected, toggle, toggleAll, chooseCard, openRecord }
}
