/*
 * Splits the recipients of one notice into teachers and parents, and works out from the two lists
 * whether tabs are needed and which rows show.
 */
import { computed, ref } from 'vue'
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { type RecipientTab, studentsIn, teachersIn } from '@/service/notices/recipients'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { maySendNotices } from './noticeSender'

/** Whom a notice went to, and who of them has read it. */
export function sendpeopleCtrl() {
  const { id } = useScreen('sendpeople').inputs
  const {
    value: sides,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const reply = await req('/notification/getRecNotificationList', { orgId: getLogin.orgId, id })
      return { 老师: teachersIn(reply), 学生家长: studentsIn(reply) }
    },
    { isLater: !maySendNotices() },
  )

  const tab = ref<RecipientTab>('老师')
  const hasTabs = computed(() => Boolean(sides.value?.老师.length && sides.value.学生家长.length))
  // Without teachers the parents show whatever the tab says, as it starts on 老师 and no tabs are
  // offered to change it.
  const rows = computed(() => sides.value?.[sides.value.老师.length ? tab.value : '学生家长'])

  return { tab, hasTabs, rows, hasFailed, load }
}
