/*
 * Keeps the paged feed of the home tab in step with its search, the calendar and changes made
 * elsewhere. A search goes through searchFor, which changes the shared search state and restarts
 * the list; the list then builds its request from that state. Each page that arrives also brings
 * counters for the unread remarks and the banners. Asking for older items is different: it widens
 * the period and goes on with the rows already shown.
 */
import { computed, reactive, ref, toRaw, watch } from 'vue'
import { shortToast } from '@/app/prompts'
import { useToday } from '@/component/frame/useToday'
import { usePagedList } from '@/component/lists/usePagedList'
import { chooseDays } from '@/component/sheets/chooseDay'
import { isPhone } from '@/plugins/device'
import type { HomeFeedPage } from '@/records/feed'
import { itemKey, unread, useFeedChanges } from '@/service/feed/changes'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { dateToStr } from '@/service/values/days'
import { followChanges } from '../feed/followChanges'
import { offers } from './banners'
import { datesOf, type FeedSearch, noChoice, noSearch, pickers, type SearchType, searchHints } from './feedSearch'

/**
 * Counters missing from a reply count as 0 or false, so an earlier offer doesn't linger.
 */
function takeCounters({ remarkNum = 0, hasActivity = false, hasSelClass = false }: HomeFeedPage) {
  unread.remarkNum = remarkNum
  Object.assign(offers, { hasActivity, hasSelClass })
}

/** The feed of the home tab, with its search. Its reply also tells the banners what to show. */
export function useHomeFeed() {
  const { orgId, orgTeacherId } = getLogin
  const search = reactive(noSearch())
  const isMyNoData = ref(false)
  let tellsOfEmptyPage = false
  let isPicking = false

  const list = usePagedList({
    path: '/homepage/getWorkRecord',
    params() {
      // Not watched, for a longer period continues the list.
      const { type, ids, names, period } = toRaw(search)
      // The type and the ids are sent only when something has been chosen; otherwise the request
      // holds just the teacher, the institution and the dates.
      return { orgId, orgTeacherId, ...(names.length > 0 && { searchType: type, idList: ids }), ...datesOf(period) }
    },
    subject: () => search,
    rows: (reply) => reply.workRecords,
    key: itemKey,
    by: 'index',
    num: 10,
    shows: ['feed'],
    loaded(reply) {
      takeCounters(reply)
      isMyNoData.value = reply.isMyNoData ?? false
      if (tellsOfEmptyPage && isPhone && !reply.workRecords.length) shortToast('没有更多动态')
    },
  })

  // A chosen period that ended today goes on ending today: on 2026/12/19 one up to 2026/12/18 gets
  // the new last day. For a named period index 1 is a single character, such as the 1 in 近1个月,
  // which equals no date.
  watch(useToday(), (today, former) => {
    if (search.period[1] === former) search.period = [search.period[0], today]
  })

  followChanges(list)
  // followChanges has already taken care of the rows; this adds what concerns the search and the
  // counters.
  useFeedChanges({
    published: () => Object.assign(search, noSearch()),
    deleted() {
      // Only the counters of this reply are used, its rows are ignored.
      const counters = { orgId, orgTeacherId, search: '', index: 0, num: 0, data: '30天' } as const
      // Where this fails, the next page brings them.
      req('/homepage/getWorkRecord', counters, { quiet: true }).then(takeCounters, () => {})
    },
  })

  function searchFor(changed: Partial<FeedSearch>) {
    Object.assign(search, changed)
    list.restart()
  }

  /** A type becomes the current one only when its picker has answered. */
  async function pick(newType?: SearchType) {
    const type = newType ?? search.type
    isPicking = true
    // The picker starts with the present choice only if the type stays the same. Ids of students
    // mean nothing to the picker for classes, so a new type begins empty.
    const chosen = await pickers[type](type === search.type ? search : noChoice())
    // Without an answer the search remains as it was. Picking again within the current type keeps
    // the hint.
    if (chosen) searchFor({ type, hint: newType ? searchHints[newType] : search.hint, ...chosen })
  }

  async function choosePeriod() {
    // 全部 reaches back to 2016, so the calendar starts from the last 30 days instead.
    const { startDate, endDate } = datesOf(search.period === '全部' ? '近1个月' : search.period)
    const period = await chooseDays('选择日期范围', [dateToStr(startDate), dateToStr(endDate)])
    if (period) searchFor({ period })
  }

  function showOlder() {
    // The period has to be widened before more is called, since the request takes its dates from
    // it. The status goes back to more so that a list that had ended continues.
    search.period = '全部'
    tellsOfEmptyPage = true
    list.status = 'more'
    return list.more()
  }

  return {
    list,
    search,
    isMyNoData,
    isDefaultView: computed(() => search.period === '近1个月' && search.names.length === 0),
    pick,
    choosePeriod,
    showOlder,
    // The type and its hint stay; only the choice and the period go back to their defaults.
    clear: () => searchFor(noChoice()),
    /** Before the list that was pulled down begins again. */
    pulled() {
      // With a choice in place the period stays, because it was picked to suit that choice.
      if (search.names.length === 0) search.period = '近1个月'
    },
    reset() {
      isPicking = false
      searchFor(noSearch())
    },
    /** Asked once at each entry of the tab. */
    isBackFromPicker() {
      // Reading the flag clears it, so a second call for the same entry would answer false.
      const wasPicking = isPicking
      isPicking = false
      return wasPicking
    },
  }
}

export type HomeFeed = ReturnType<typeof useHomeFeed>
