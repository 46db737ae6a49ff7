/*
 * Turns the status number of one class hour into what the screen offers: 1 and 2 match the two
 * plans, and anything above 2 is an outcome.
 */
import { computed } from 'vue'
import { showAlert } from '@/app/prompts'
import { change } from '@/service/remote/requests'
import { useMessage } from './message/useMessage'

const plans = [
  { type: 1, text: '提前请假' },
  { type: 2, text: '计划出勤' },
] as const

/** A student's coming class hour: what is planned for it, or what became of it. */
export function FM211CCtrl() {
  const message = useMessage('FM211C')
  // Until the message has loaded, the status counts as 0: no plan and no outcome.
  const status = computed(() => message.notification.value?.status ?? 0)

  const outcome = computed(() => {
    if (status.value > 2) return { 3: '出勤（已消课）', 4: '请假（未消课）' }[status.value] ?? '旷课（已消课）'
  })

  async function plan({ type, text }: (typeof plans)[number]) {
    // Choosing the plan that already stands sends nothing and stays on the screen.
    if (type === status.value) return
    await change('/notification/newsDetailsLeaveOrder', { id: message.id, type })
    await showAlert(`${text}成功!`)
    await message.back()
  }

  return { message, plans, outcome, plan }
}
