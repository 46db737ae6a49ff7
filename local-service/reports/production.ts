import { yuanText } from '@/service/fees/money'
import type { Report } from '../report'
import { periodOf } from '../rules/months'
import { readProduction } from '../rules/production'

export default {
  exportType: '产值',
  columns: ['上课时间', '班级', '主课老师', '人次', '课消金额'],
  rows: (sent, context) =>
    readProduction(context, sent.orgId, periodOf(sent), sent.search).map((lesson) => {
      const { time, className, teacher, personTimes, cents } = lesson
      return [time, className, teacher?.aliasname ?? '', personTimes, yuanText(cents)]
    }),
} satisfies Report<'产值'>
