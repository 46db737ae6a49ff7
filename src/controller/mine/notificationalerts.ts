/*
 * Loads the notification settings of the institution, offers the switches that fit the teacher's
 * rights, and writes each change back. The view shows a change before the service has answered, so
 * a failure has to undo it.
 */
import { computed } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { newsSwitches } from '@/records/newsSetUp'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { getRole, type Tag } from '@/service/session/permissions'

type Category = keyof typeof newsSwitches

/** The first of these tags that is held says which switches are offered. */
const offers: [Tag, Category[]][] = [
  ['guanli_tag', ['考勤提醒', '费用预警']],
  ['jiaoxue_tag', ['考勤提醒', '家长请假', '费用预警']],
  ['zs_trace_tag', ['线上预约', '费用预警']],
  ['check_enroll', ['费用预警', '线上预约']],
  ['jiaowu_all_tag', ['考勤提醒']],
]

/** Which notifications pop up on the phone; each switch is saved at once. */
export function notificationAlerts() {
  const { orgId } = getLogin
  const { value: setUp, hasFailed, load } = useLoaded(() => req('/notification/getNewsSetUp', { orgId }))
  // The order of the rows in `offers` matters: a teacher who holds both `guanli_tag` and
  // `jiaoxue_tag` gets the first row, without 家长请假. With none of the tags the list is empty.
  const categories = computed(() => offers.find(([tag]) => getRole([tag]))?.[1] ?? [])

  async function changeTag(category: Category, isOn: boolean) {
    const shown = setUp.value!
    shown[newsSwitches[category]] = isOn
    // The request carries all five switches, not just the changed one, and leaves out whatever
    // else the loaded record holds.
    const { parentFeedback, absenceNotification, parentLeave, stuSpendWarn, orderCourseRemind } = shown
    const switches = { parentFeedback, absenceNotification, parentLeave, stuSpendWarn, orderCourseRemind }
    try {
      await change('/notification/setNewsSetUp', { orgId, ...switches })
    } catch (error) {
      // Puts the switch back to the opposite of what was asked, then passes the error on so that
      // it is still reported.
      shown[newsSwitches[category]] = !isOn
      throw error
    }
    await load()
  }

  return { setUp, hasFailed, load, categories, changeTag }
}
