/*
 * Runs the screen of one charge: it loads the charge, guards unsaved input, switches tabs and
 * opens the screens that deal with its classes, refund, top-up or renewal. The form is handed in
 * as a ref and may still be null. Saving is left to the form, which gets `renew` so that it can
 * read the charge again just before it sends. After a save, and on return from another screen, the
 * charge is loaded afresh.
 */
import { computed, type Ref, ref, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { confirmAlert, shortToast } from '@/app/prompts'
import { checkEditor } from '@/component/fees/offerChargeActions'
import { useAskAgain } from '@/component/loading/useAskAgain'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { ClassConsumption } from '@/records/chargeInfo'
import { req } from '@/service/remote/requests'
import type { useModification } from './TU43Upgrade/useModification'

const tabs = ['基本信息', '消课记录', '缴费记录'] as const
type Tab = (typeof tabs)[number]

type Form = Pick<ReturnType<typeof useModification>, 'checkinfochange' | 'follow' | 'save'>

/**
 * Counts of zero turn false and are filtered out: two regular hours without overflow give just
 * "春季班:正常消课2课时".
 */
function consumptionText(row: ClassConsumption): string {
  const { classesName, tempClasshourFlag, classTotalTimes, overflowNumTimes, overflowDateTimes } = row
  return [
    `${classesName}:${tempClasshourFlag ? '加课' : '正常消课'}${classTotalTimes}课时`,
    Number(overflowNumTimes) && `超次消课${overflowNumTimes}课时`,
    Number(overflowDateTimes) && `超期消课${overflowDateTimes}课时`,
  ]
    .filter(Boolean)
    .join(',')
}

/** One charge: its terms in the `form` that modifies them, what its hours went to, and its history. */
export function TU43UpgradeCtrl(form: Readonly<Ref<Form | null>>) {
  const { chargeId, enrollId, stuId, historygrant } = useScreen('TU43Upgrade').inputs
  const tab = ref<Tab>('基本信息')
  const askAgain = useAskAgain()
  const loadDetail = () => req('/charge/newEnrollGetChargeDetailInfo', { chargeId })
  const { value: detail, hasFailed, load } = useLoaded(loadDetail, { fillsForm: true })
  /** The form is built anew from each load. */
  const loads = ref(0)
  // The watch isn't deep, so only a replaced `detail` counts. `renew` assigns into the existing
  // object and so leaves the form and its input standing.
  watch(detail, () => loads.value++)

  /** Shows the charge as it is stored now and keeps the input; says whether what was bought and paid is still the same. */
  async function renew() {
    const stored = await askAgain(loadDetail)
    // Without a fresh charge the figures can't be confirmed; false makes the save stop before
    // sending.
    if (!stored) return false
    Object.assign(detail.value!, stored)
    return form.value?.follow(stored.chargeInfo) ?? false
  }
  // Before the first load there is nothing to renew, and `renew` needs a `detail` to assign into.
  useReload(() => detail.value && renew())

  const mayEdit = computed(() =>
    Boolean(historygrant && !hasFailed.value && detail.value && !detail.value.card.isComplete),
  )

  const mayLeave = async () =>
    !mayEdit.value || !form.value?.checkinfochange() || confirmAlert('费用信息尚未保存，确认离开吗？')
  useLeaveGuard(mayLeave)

  async function showTab(chosen: Tab) {
    // Going to 基本信息 never asks; the other tabs do when there is unsaved input.
    if (chosen === '基本信息' || (await mayLeave())) tab.value = chosen
  }

  async function startAfresh() {
    tab.value = '基本信息'
    await load()
  }

  async function save() {
    // False covers a failed check, a cancelled question and changed figures alike. The input then
    // stays, as nothing is loaded.
    if (!(await form.value?.save(renew))) return
    shortToast('费用修改成功！')
    await startAfresh()
  }

  async function openClass({ classId, tempClasshourFlag }: ClassConsumption) {
    if (tempClasshourFlag) {
      await ask('classResultsAndEvaluation', { classId, stuId })
      // An extra class returns to the first tab, while a regular one below stays on the current
      // tab.
      return startAfresh()
    }
    await ask('courseInfo', { enrollId, classId, stuId, spendId: chargeId })
    await load()
  }

  async function openEditor(editor: 'TU43Returns' | 'TU43PayExtra' | 'TU43Renew') {
    // The question about unsaved input comes first, because the load after the editor drops that
    // input. The editor opens only once `checkEditor` has resolved.
    if (!(await mayLeave())) return
    await checkEditor(editor, chargeId)
    await ask(editor, { chargeId, enrollId })
    await startAfresh()
  }

  return {
    about: useStudentAbout(() => enrollId),
    chargeId,
    detail,
    loads,
    hasFailed,
    load,
    mayEdit,
    tabs,
    tab,
    consumptionText,
    cancel: leaveScreen,
    showTab,
    save,
    openClass,
    openEditor,
  }
}
