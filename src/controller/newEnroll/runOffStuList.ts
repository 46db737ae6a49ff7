/*
 * Turns the chosen period, category, order and search text into the parameters of a paged request,
 * and announces the total when a reply has come. The categories to choose from are loaded
 * separately, with two fixed choices put before them.
 */
import { computed, reactive, ref } from 'vue'
import { backTo, useGoBack, useOpenScreen } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import type { SortOrder } from '@/service/text/searchRows'
import { currentDay, dateToStr, endOfDay } from '@/service/values/days'

/** The students who were lost, at first those of this month and the two before. A search looks through all times. */
export function runOffStuListCtrl() {
  // A screen that was asked for keeps its normal way back to the asker; otherwise back leads to
  // the recruitment home.
  if (!useOpenScreen().asker) useGoBack(() => backTo('my.enrollHome'))
  const { orgId, orgTeacherId } = getLogin
  const now = new Date()
  // The first day of the month two months ago, up to today: on 2026/12/16 it starts on 2026/10/01.
  // In January the month becomes -1, which Date reads as November of the year before.
  const period = ref([dateToStr(new Date(now.getFullYear(), now.getMonth() - 2)), currentDay()])
  const filter = reactive({ search: '', order: '倒序' as SortOrder, runOffTag: '不限' })

  /** Today ends now. */
  const lastMoment = (day: string) => new Date(Math.min(endOfDay(day).getTime(), Date.now()))

  const { value: tags } = useLoaded(async () => (await req('/newEnroll/getRunOffTagList', { orgId })).runOffTags)
  const list = usePagedList({
    path: '/newEnroll/getRunOffStuList',
    params: () => ({
      orgId,
      orgTeacherId,
      searchName: filter.search,
      orderType: `流失时间${filter.order}` as const,
      runOffTag: filter.runOffTag === '不限' ? null : filter.runOffTag === '无标签' ? '' : filter.runOffTag,
      ...(filter.search ? {} : { startDate: new Date(period.value[0]), endDate: lastMoment(period.value[1]) }),
    }),
    subject: () => [filter, period.value],
    rows: (reply) => reply.enrollRunOffInfo,
    total: (reply) => reply.wholeNum ?? 0,
    key: 'enrollId',
    loaded: ({ wholeNum = 0 }) => shortToast(`共筛选出${wholeNum}位学员！`),
  })

  return {
    filter,
    period,
    list,
    tagChoices: computed(() => ['不限', '无标签', ...(tags.value ?? []).map(({ content }) => content)]),
  }
}
