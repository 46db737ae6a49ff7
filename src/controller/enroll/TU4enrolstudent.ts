/*
 * Runs the older list of students: it turns search, order, filters and panel into request
 * parameters for a paged list. The drop-down filters count as soon as they change, while the
 * panel's choices are copied to `taken` first, and only `taken` is sent. Opening a student waits
 * for the visit to end and then replaces the rows.
 */
import { computed, reactive, ref, watch } from 'vue'
import { ask, go, useGoBack, useScreen } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { useFilterChoices } from '@/component/students/useFilterChoices'
import { useStudentOrder } from '@/component/students/useStudentOrder'
import type { Id } from '@/records/id'
import type { ChargeState, InReadRow, parentStates } from '@/records/student'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { lastOpened } from '@/service/students/lastOpened'

const path = '/newEnroll/getInReadStuList'
const pageSize = 50
const emptyPanel = () => ({ 已分班: false, 待分班: false, classIds: [] as Id[] })

/** The older list of the students in reading. After a visit to one of them, the pages shown are read again. */
export function EnrolstudentCtrl() {
  const { selectedtype = '不限', courseId = '' } = useScreen('TU4enrolstudent').inputs
  useGoBack(() => go('my.enrollHome'))
  // Forgets the student of an earlier visit; goToTU42 sets it again.
  lastOpened.enrollId = undefined
  const { orderType, ...order } = useStudentOrder()
  const { chooseClasses } = useFilterChoices()

  const search = ref('')
  const ages = ref<[number, number]>([0, 99])
  const chargeStatus = ref<ChargeState | '不限'>(selectedtype)
  const parentState = ref<(typeof parentStates)[number]>('不限')
  const panel = reactive(emptyPanel())
  const taken = reactive({ classStatus: '' as '' | '已分班' | '待分班', testClassIdList: [] as Id[] })
  // A list opened for a course tells its total after the first load. Otherwise the total is told
  // once after a change of a drop-down filter, not after a search or a new order.
  let tellsTotal = Boolean(courseId)

  /** The toggles hold from the next request on, whatever causes it. */
  function takeToggles() {
    // Both toggles on mean the same as both off: no restriction.
    taken.classStatus = panel.已分班 === panel.待分班 ? '' : panel.已分班 ? '已分班' : '待分班'
  }
  // Runs synchronously, so `taken` is up to date before watchers that wait for the flush see the
  // change.
  watch([search, orderType, ages, chargeStatus, parentState], takeToggles, { flush: 'sync' })
  watch([ages, chargeStatus, parentState], () => {
    tellsTotal = true
  })

  /** A search looks beyond the two drop-down filters. */
  const params = () =>
    ({
      orgId: getLogin.orgId,
      enrollTeacherId: getLogin.orgTeacherId,
      enrollStatus: '招生状态',
      searchName: search.value,
      parentState: search.value ? '全部来源' : parentState.value,
      chargeStatus: search.value || chargeStatus.value === '不限' ? '缴费状态' : chargeStatus.value,
      orderType: orderType.value,
      courseId,
      age: ages.value.join('-'),
      ...taken,
    }) as const

  const list = usePagedList({
    path,
    params,
    num: pageSize,
    key: 'enrollId',
    rows: ({ enrollInReadInfo }) => enrollInReadInfo,
    total: ({ wholeNum = 0 }) => wholeNum,
    loaded() {
      if (tellsTotal) shortToast(`共筛选出${list.total}位学员！`)
      tellsTotal = false
    },
  })

  async function goToTU42({ enrollId, stuName }: InReadRow) {
    Object.assign(lastOpened, { enrollId, stuName })
    await ask('TU42stustatus', { enrollId, tabindex: 3 })
    // Rounded up to whole pages and read in one request: 120 rows give 3 × 50 = 150.
    const num = Math.ceil(list.rows.length / pageSize) * pageSize
    list.rows = (await req(path, { ...params(), page: 1, num })).enrollInReadInfo
  }

  return {
    search,
    order,
    ages,
    chargeStatus,
    parentState,
    panel,
    isNarrowed: computed(() => taken.classStatus !== '' || taken.testClassIdList.length > 0),
    list,
    goToTU42,
    // Clears only what the panel shows; the list keeps its filter until dofilter runs.
    reset: () => Object.assign(panel, emptyPanel()),
    async showfilterclass() {
      panel.classIds = await chooseClasses('在读班级', panel.classIds)
    },
    dofilter() {
      takeToggles()
      // Unlike the toggles, the classes are taken over only here.
      taken.testClassIdList = panel.classIds
      return list.restart()
    },
  }
}
