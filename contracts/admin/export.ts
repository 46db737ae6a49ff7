import * as v from 'valibot'
import { sets } from '../contract'
import { dateTime, flag, id, text } from '../fields'

const recipient = { orgId: id, mail: text, isRecordMail: flag }

/** The dates are the first and the last day of the range, at any time of these days. */
const report = <Kind extends string, Filters extends v.ObjectEntries>(kind: Kind, filters: Filters) =>
  v.strictObject({
    exportType: v.literal(kind),
    ...recipient,
    startDate: dateTime,
    endDate: dateTime,
    search: text,
    ...filters,
  })

export default {
  '/admin/export': sets<object, 'anyReply'>()(
    v.variant('exportType', [
      // An empty list stands for all categories.
      report('流水', { status: v.literal(''), typeList: v.array(text) }),
      report('产值', {}),
      report('支出', {}),
      report('老师课时统计', { isContainsAudi: flag }),
      report('考勤记录', { status: v.picklist(['不限', '出勤', '请假', '旷课', '未处理']) }),
      report('新生记录', { newStuStatus: v.picklist(['不限', '已报名', '未报名']) }),
    ]),
  ),
}
