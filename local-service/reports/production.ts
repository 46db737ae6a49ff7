/*
 * Lists the lessons of a period with their attendance and the fees they used up, one row per
 * lesson.
 */
import { yuanText } from '@/service/fees/money'
import type { Report } from '../report'
import { readProduction } from '../rules/finance/production'
import { periodOf } from '../rules/values/months'

export default {
  exportType: '产值',
  columns: ['上课时间', '班级', '主课老师', '人次', '课消金额'],
  rows: (sent, context) =>
    readProduction(context, sent.orgId, periodOf(sent), sent.search).map((lesson) => {
      const { time, className, teacher, personTimes, cents } = lesson
      // A lesson without a teacher keeps its row, with an empty name.
      return [time, className, teacher?.aliasname ?? '', personTimes, yuanText(cents)]
    }),
} satisfies Report<'产值'>
