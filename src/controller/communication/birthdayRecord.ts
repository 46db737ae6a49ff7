/*
 * Keeps one filter and a paged list that builds its request from it. The service replies in
 * groups, which are flattened into rows that each carry their group's heading. A change of the
 * search text also makes the next loaded reply announce its total.
 */
import { reactive, watch } from 'vue'
import { shortToast } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { type BirthdayGroup, type BirthdayOrder, birthdayOrders } from '@/records/birthday'
import { showAges } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'

/** What each choice of the state asks for. */
const states = {
  已赠送: { status: '已赠送' },
  未赠送: { status: '未赠送' },
  已查收: { status: '已赠送', receive: '已查收' },
  未查收: { status: '已赠送', receive: '未查收' },
  全部: {},
} as const

/**
 * The months stand in calendar order, because the filter picks the current one by its index.
 */
export const choices = {
  types: [
    { id: '学员', text: '学生生日记录' },
    { id: '老师', text: '老师生日记录' },
  ] as const,
  months: [...Array.from({ length: 12 }, (_, index) => `${index + 1}月`), '全部'],
  orders: birthdayOrders.map((id) => ({ id, text: `按${id}` })),
  states: Object.keys(states) as (keyof typeof states)[],
}

/** Who was given a birthday card, and has opened it. */
export function birthdayRecordCtrl() {
  const filter = reactive({
    type: '学员' as '学员' | '老师',
    search: '',
    month: choices.months[new Date().getMonth()],
    filterType: '日期升序' as BirthdayOrder,
    state: '全部' as keyof typeof states,
  })

  // Set synchronously, so that it is already true when a reply to the new text arrives. The first
  // load and a change of month leave it false and stay silent.
  let tellsTotal = false
  watch(
    () => filter.search,
    () => (tellsTotal = true),
    { flush: 'sync' },
  )

  function rowsOf({ daySummary, age, personalWorkRecords }: BirthdayGroup) {
    // The heading follows the order: the day for the two orders that begin with 日期, the age for
    // the others.
    const group = filter.filterType.startsWith('日期') ? daySummary : showAges(age)
    return personalWorkRecords.map((row) => ({ ...row, group }))
  }

  const list = usePagedList({
    path: '/enroll/birthdayRecord',
    params() {
      // The state is taken out since the service knows it as other fields: 未查收 becomes status 已赠送
      // and receive 未查收. '12月' is sent as '12', while '全部' stays as it is.
      const { month, state, ...others } = filter
      return { orgId: getLogin.orgId, ...others, month: month.replace('月', ''), ...states[state] }
    },
    rows: (reply) => reply.workRecords.flatMap(rowsOf),
    total: (reply) => reply.wholeNum ?? 0,
    // The rows have no id.
    key: (row) => row,
    // Lowered after each load, so that one search is announced once.
    loaded({ wholeNum = 0 }) {
      if (tellsTotal) shortToast(`共筛选出${wholeNum}条记录`)
      tellsTotal = false
    },
  })

  return { filter, list }
}
