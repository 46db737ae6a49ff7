/*
 * Loads the settings on every entry and saves each change at once. The choosers start from the
 * loaded value and hand only the edited fields to changeHeadmaster, which merges them into freshly
 * requested settings, brings dependent fields into line, sends the whole and then shows it. The
 * choosers read the settings without a check, so they may be called only after loading has
 * succeeded.
 */
import { ref } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { type FamilyNewsSetUp, leaveDeadlines } from '@/records/familyNews'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { deadlineHours, deadlineTime, off, reminderHours, reminderTime, thresholds } from './familyNewsSetUp/wheels'

/**
 * The latest time for each kind of deadline, used when the kind changes and when a stored time is
 * empty.
 */
const latestDeadlines = { 上课前一日: '24:00', 上课当日: '0', 不限: '' }

/** What the parents' side shows, and when parents are told. A row shows what is stored, and each change is saved at once. */
export function familyNewsSetUpCtrl() {
  const { orgId } = getLogin
  const requestSetUp = () => req('/notification/getFamilyNewsSetUp', { orgId })
  const { value: setUp, hasFailed, load } = useLoaded(requestSetUp, { onEveryEntry: true })

  async function changeHeadmaster(edited: Partial<FamilyNewsSetUp>) {
    // Requested again instead of taken from the page, so that a save does not undo what others
    // have set since.
    const changed = { ...(await requestSetUp()), ...edited }
    // These two depend on the arrival reminder and cannot stay on without it.
    if (!changed.daoXiao) Object.assign(changed, { chiDao: false, shengYuKeShiTiXing: false })
    if (changed.qingJiaShiJianXianZhi1 === '不限') changed.qingJiaShiJianXianZhi2 = ''
    changed.dangRiShangKeQian = String(changed.dangRiShangKeQian)
    // An empty time takes the latest one of its kind: 上课前一日 with '' becomes 24:00. The text '0' is
    // not empty and stays, and 不限 ends up as '' again.
    changed.qingJiaShiJianXianZhi2 = String(
      changed.qingJiaShiJianXianZhi2 || latestDeadlines[changed.qingJiaShiJianXianZhi1],
    )
    await change('/notification/setFamilyNewsSetUp', { ...changed, orgId })
    // Only after the request succeeded; a refused change leaves the row as it was.
    setUp.value = changed
  }

  async function chooseThreshold(field: 'shengYuKeShi' | 'youXiaoQi', title: string) {
    const chosen = await chooseOnWheel<number>({ title, value: setUp.value![field], options: thresholds })
    // The thresholds start at 1, so a falsy answer can only mean that nothing was chosen.
    if (chosen) await changeHeadmaster({ [field]: chosen })
  }

  async function chooseDayBefore() {
    const value = (setUp.value!.qianYiRi || '16:00').split(':')
    const chosen = await chooseOnWheel<string[] | typeof off>({
      title: '上课前一日',
      value,
      columns: reminderTime,
      extraButton: off,
    })
    // The two columns come as an array, ['20', '00'] becoming 20:00, while the extra button gives
    // the text of off, stored as ''.
    if (chosen) await changeHeadmaster({ qianYiRi: chosen === off ? '' : chosen.join(':') })
  }

  async function chooseSameDay() {
    const chosen = await chooseOnWheel({
      title: '当日上课前',
      value: setUp.value!.dangRiShangKeQian,
      options: reminderHours,
    })
    // Switching off is the option '', so only undefined may count as no choice.
    if (chosen !== undefined) await changeHeadmaster({ dangRiShangKeQian: chosen })
  }

  async function chooseDeadlineKind() {
    const value = setUp.value!.qingJiaShiJianXianZhi1
    const kind = await chooseOnWheel<typeof value>({ title: '请假时间限制', value, options: leaveDeadlines })
    // The time is replaced along with the kind, since one kind holds hours such as '5' and another
    // a time such as 08:00.
    if (kind) await changeHeadmaster({ qingJiaShiJianXianZhi1: kind, qingJiaShiJianXianZhi2: latestDeadlines[kind] })
  }

  async function chooseDeadline() {
    const { qingJiaShiJianXianZhi1: title, qingJiaShiJianXianZhi2: value } = setUp.value!
    const chosen =
      title === '上课当日'
        ? await chooseOnWheel({ title, value, options: deadlineHours })
        : (await chooseOnWheel<string[]>({ title, value: value.split(':'), columns: deadlineTime }))?.join(':')
    // Zero hours arrive as the text '0', which is truthy and therefore saved.
    if (chosen) await changeHeadmaster({ qingJiaShiJianXianZhi1: title, qingJiaShiJianXianZhi2: chosen })
  }

  const isChoosingReason = ref(false)

  async function qingJiaLiYouSheZhiOk(qingJiaLiYouSheZhi: FamilyNewsSetUp['qingJiaLiYouSheZhi']) {
    // A refused save throws here, so the choice stays open; an unchanged reason closes it without
    // a request.
    if (qingJiaLiYouSheZhi !== setUp.value!.qingJiaLiYouSheZhi) await changeHeadmaster({ qingJiaLiYouSheZhi })
    isChoosingReason.value = false
  }

  return {
    setUp,
    hasFailed,
    load,
    changeHeadmaster,
    chooseThreshold,
    chooseDayBefore,
    chooseSameDay,
    chooseDeadlineKind,
    chooseDeadline,
    isChoosingReason,
    qingJiaLiYouSheZhiOk,
  }
}
