/*
 * Loads the students with near birthdays, lets those without a card be ticked, and reloads once
 * the card screen reports that cards were sent.
 */
import { computed, watch } from 'vue'
import { ask, go } from '@/app/history'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** The students whose birthdays are near, to choose those who get a card. */
export function birthdayRemindCtrl() {
  const {
    value: students,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/enroll/birthdayRemind', { orgId: getLogin.orgId })).respList)

  // Undefined until the first load has succeeded.
  const waiting = computed(() => students.value?.filter(({ hasSend }) => !hasSend))
  const ticks = useTicks(() => waiting.value, 'stuId')
  // After a reload, ticks of students who no longer wait for a card must go.
  watch(waiting, ticks.keepOnly)

  async function chooseCard() {
    // Leaving the card screen without sending keeps the ticks for another try.
    if (!(await ask('birthdayWish', { students: ticks.rows }))) return
    ticks.clear()
    await load()
  }

  const openRecord = () => go('birthdayRecord')

  return { students, hasFailed, load, ticks, chooseCard, openRecord }
}
