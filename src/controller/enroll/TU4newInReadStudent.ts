/*
 * Runs the newer list of students in reading. Quick filters, search and order go into the
 * parameters directly, while the panel is a draft that counts only after dofilter has copied it to
 * `confirmed`. After a visit to a student his row alone is asked for and replaced or removed,
 * which leaves the other rows as they were.
 */
import { computed, onActivated, reactive, ref, watch } from 'vue'
import { ask, go, useGoBack, useOpenScreen, useScreen } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { useFilterChoices } from '@/component/students/useFilterChoices'
import { useStudentOrder } from '@/component/students/useStudentOrder'
import type { Id } from '@/records/id'
import type { ChargeState, Comparison, InReadRow, parentStates } from '@/records/student'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

const emptyPanel = () => ({
  hasClass: false,
  hasNoClass: false,
  classIds: [] as Id[],
  remainType: '不限' as Comparison,
  remainNum: '',
  endType: '不限' as Comparison,
  endTime: '',
  stuLabel: '',
})

/**
 * Turns the panel into request fields. Equal toggles send an empty classStatus, an empty or
 * non-numeric remainNum becomes 0, and an empty endTime becomes null.
 */
const sentOf = ({ hasClass, hasNoClass, classIds, remainNum, endTime, ...rest }: ReturnType<typeof emptyPanel>) => ({
  ...rest,
  classStatus: hasClass === hasNoClass ? ('' as const) : hasClass ? ('已分班' as const) : ('待分班' as const),
  testClassIdList: classIds,
  remainNum: Number(remainNum) || 0,
  endTime: endTime || null,
})

/** The students in reading. After a visit to one of them the list is as it was left, and only his row is read again. */
export function newInReadStudentCtrl() {
  const { inputs, arrived } = useScreen('TU4newInReadStudent')
  // A screen that asked for this one gets the usual way back; otherwise back leads to the
  // enrolment home.
  if (!useOpenScreen().asker) useGoBack(() => go('my.enrollHome'))
  const { orderType, ...order } = useStudentOrder()
  const { chooseClasses, chooseLabel } = useFilterChoices()

  const search = ref('')
  const quick = reactive({
    ages: [0, 99] as [number, number],
    chargeStatus: (inputs.selectedtype ?? '不限') as ChargeState | '不限',
    parentState: '不限' as (typeof parentStates)[number],
  })
  /** What the filter panel shows; it holds for the list from "确认" on. */
  const panel = reactive(emptyPanel())
  const confirmed = ref(sentOf(panel))
  const isPanelOpen = ref(false)
  let tellsTotal = false

  const params = () => ({
    orgId: getLogin.orgId,
    enrollTeacherId: getLogin.orgTeacherId,
    searchName: search.value || null,
    parentState: quick.parentState,
    chargeStatus: quick.chargeStatus === '不限' ? ('缴费状态' as const) : quick.chargeStatus,
    orderType: orderType.value,
    age: quick.ages.join('-'),
    courseId: '',
    ...confirmed.value,
  })

  const list = usePagedList({
    path: '/newEnroll/getInReadStuList',
    params,
    rows: (reply) => reply.enrollInReadInfo,
    total: (reply) => reply.wholeNum ?? 0,
    key: 'enrollId',
    loaded({ wholeNum = 0 }) {
      if (tellsTotal) shortToast(`共筛选出${wholeNum}位学员！`)
      tellsTotal = false
    },
  })

  // A list that has just been opened has the student already.
  arrived()
  onActivated(() => arrived()?.hasNewStudent && list.restart())

  // Restarts even if the chosen value is the one that already holds. The flag makes `loaded` tell
  // the total once.
  function narrow() {
    tellsTotal = true
    return list.restart()
  }

  // A comparison set back to 不限 drops its value, so no leftover number or date is sent. The writes
  // trigger the watcher once more at most, as they then change nothing.
  watch(panel, () => {
    if (panel.remainType === '不限') panel.remainNum = ''
    if (panel.endType === '不限') panel.endTime = ''
  })

  function dofilter() {
    // Only the date is required; a missing number counts as 0.
    if (panel.endType !== '不限' && !panel.endTime) return shortToast('请选择有效期')
    confirmed.value = sentOf(panel)
    return narrow()
  }

  /** What can put a student behind the pages that are loaded; with the latest contact first, nothing can. */
  const placeOf = ({ stuName, datetime }: InReadRow) =>
    orderType.value.startsWith('首字母') ? stuName : orderType.value === '联络时间正序' && datetime

  async function goToTU42(opened: InReadRow) {
    const { enrollId } = opened
    // `opened` keeps the row as it was before the visit, which placeOf needs for its comparison
    // below.
    await ask('TU42stustatus', { enrollId, tabindex: 4 })
    // As num is the count of loaded rows, the question covers the stretch of the list that is on
    // screen.
    const question = { ...params(), searchName: search.value, page: 1, num: list.rows.length, enrollId }
    const { isInThisList, ...row } = await req('/newEnroll/getThisInReadStuInfo', question)
    // Looked up after both waits, since the list may have changed meanwhile. If the row is gone,
    // there is nothing to replace.
    const index = list.rows.findIndex((each) => isSame(each.enrollId, enrollId))
    if (index < 0) return
    // Only an explicit false removes the row; a reply without the field keeps it.
    const hasLeft = isInThisList === false
    list.rows.splice(index, 1, ...(hasLeft ? [] : [row]))
    // A follow-up changes datetime, which matters under 联络时间正序. Under 联络时间倒序 placeOf gives false
    // both times, so nothing is reported.
    if (!hasLeft && placeOf(row) !== placeOf(opened)) list.rowMoved()
  }

  return {
    search,
    ...order,
    quick,
    narrow,
    panel,
    isPanelOpen,
    isNarrowed: computed(() => JSON.stringify(confirmed.value) !== JSON.stringify(sentOf(emptyPanel()))),
    list,
    dofilter,
    goToTU42,
    // The list keeps `confirmed` until dofilter runs.
    resetPanel: () => Object.assign(panel, emptyPanel()),
    async selectClasses() {
      panel.classIds = await chooseClasses('在读班级', panel.classIds)
    },
    async selectLabel() {
      panel.stuLabel = await chooseLabel(panel.stuLabel)
    },
  }
}
