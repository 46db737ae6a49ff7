/*
 * Counts lessons per teacher and class, one row for each such pair; a teacher without classes gets
 * none.
 */
import { classhourCounts } from '@/records/reports'
import type { Report } from '../report'
import { countLessons } from '../rules/finance/production'
import { managerTags } from '../rules/staff/rights'
import { periodOf } from '../rules/values/months'

export default {
  exportType: '老师课时统计',
  columns: ['老师', '班级', '主课次数', '主课人次', '助教次数', '助教人次'],
  rows(sent, { store, requireTag }) {
    // This check has to come first: `countLessons` receives the store but not the context, so it
    // can't refuse anyone through `requireTag`.
    requireTag(sent.orgId, ...managerTags)
    return countLessons(store, sent.orgId, periodOf(sent), sent.search, sent.isContainsAudi).flatMap(
      ({ teacher, classes }) =>
        classes.map(({ name, counts }) => [
          teacher.aliasname,
          name,
          ...classhourCounts.map(([actual, due]) => `${counts[actual]}/${counts[due]}`),
        ]),
    )
  },
} satisfies Report<'老师课时统计'>
