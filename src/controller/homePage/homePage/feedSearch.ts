/*
 * Describes what the feed can be searched for and turns a choice into the ids, names and dates of
 * a request. Each search type has a picker that opens a selection screen and resolves with the
 * choice and a fitting period, or with nothing when there is no choice to take over. datesOf later
 * translates that period into two dates.
 */
import { ask } from '@/app/history'
import type { Id } from '@/records/id'
import { getNoRoleAnd, getRole } from '@/service/session/permissions'
import { dayLength, endOfDay } from '@/service/values/days'

export const searchHints = {
  搜学员: '请点击选择搜索学员',
  搜老师: '请点击选择搜索老师',
  搜班级: '请点击选择搜索班级',
  搜主题: '请点击选择搜索课时主题',
}
export type SearchType = keyof typeof searchHints

/** One that ends now, or two days of the calendar as yyyy/MM/dd. */
export type Period = '近1个月' | '近1年' | '全部' | [first: string, last: string]

/**
 * The two lists belong together by position: the name at an index is that of the id at the same
 * index.
 */
interface Chosen {
  ids: Id[]
  names: string[]
}

export interface FeedSearch extends Chosen {
  type: SearchType
  hint: string
  period: Period
}

/**
 * A function and not a constant, so that each search gets arrays of its own.
 */
export const noChoice = (): Omit<FeedSearch, 'type' | 'hint'> => ({ ids: [], names: [], period: '近1个月' })

export const noSearch = (): FeedSearch => ({ type: '搜学员', hint: '输入学员姓名、昵称', ...noChoice() })

/** Who only teaches has no colleagues' items to search for. */
export function searchTypes(): SearchType[] {
  const searchTeachGrant =
    !getRole(['jiaoxue_tag']) ||
    !getNoRoleAnd(['guanli_tag', 'jiaowu_all_tag', 'jiaowu_self_tag', 'check_enroll', 'zs_trace_tag'])
  return searchTeachGrant ? ['搜学员', '搜老师', '搜班级', '搜主题'] : ['搜学员', '搜班级', '搜主题']
}

export function datesOf(period: Period) {
  // Both days count in full: 2026/11/18 to 2026/12/19 runs from midnight of the first to the end
  // of the last.
  if (Array.isArray(period)) return { startDate: new Date(period[0]), endDate: endOfDay(period[1]) }
  // Named periods end at the moment of the call, so the same name gives later dates each time it
  // is asked.
  const endDate = new Date()
  const daysAgo = (days: number) => new Date(endDate.getTime() - days * dayLength)
  // Months count from 0 here, so 全部 starts on 8 August 2016.
  return { startDate: { 近1个月: daysAgo(30), 近1年: daysAgo(365), 全部: new Date(2016, 7, 8) }[period], endDate }
}

/** Each opens its picker with what is chosen so far, and gives the new choice with the period that suits it. */
export const pickers: Record<SearchType, (chosen: Chosen) => Promise<(Chosen & { period: Period }) | undefined>> = {
  async 搜学员({ ids }) {
    const students = await ask('selectStuFm', { title: '选择学员搜索动态', enrollId: ids, isHideAddStuBtn: true })
    if (!students) return
    // An empty list passes the check above and gives a choice without names. One student is
    // searched over the whole time, several over a year.
    return {
      ids: students.map(({ enrollId }) => enrollId),
      names: students.map(({ stuName }) => stuName),
      period: students.length === 1 ? '全部' : '近1年',
    }
  },

  async 搜老师({ ids, names }) {
    const before = { hascheckedlist: ids, selNameList: names }
    const teachers = await ask('selectTeachCommon', { title: '选择老师搜索动态', roleType: '教学老师', ...before })
    // Unlike with students, an empty list counts as no answer here and leaves the search alone.
    if (!teachers?.length) return
    return {
      ids: teachers.map(({ orgTeacherId }) => orgTeacherId),
      names: teachers.map(({ aliasname }) => aliasname),
      period: '近1个月',
    }
  },

  async 搜班级({ ids, names }) {
    const classes = await ask('selectClassCommon', { title: '选择班级搜索动态', classId: ids, className: names })
    // The screen already gives ids and names as separate lists, so nothing is mapped.
    return classes && { ids: classes.classId, names: classes.className, period: '全部' }
  },

  async 搜主题() {
    const themes = await ask('selectThemeCommon', { title: '选择主题搜索动态' })
    return themes && { ids: themes.id, names: themes.theme, period: '全部' }
  },
}
