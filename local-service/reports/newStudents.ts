/*
 * Lists the new students registered between two days, joining each enrollment's own fields with a
 * record that is worked out for the current day.
 */
import { dateToStr } from '@/service/values/days'
import type { Report } from '../report'
import { newStuRecord } from '../rows/leads'
import { newStudents } from '../rules/students/newStudents'

export default {
  exportType: '新生记录',
  columns: ['登记日期', '学员', '性别', '年龄', '家长电话', '招生来源', '推荐人', '招生老师', '试课', '报名状态'],
  rows: (sent, context) =>
    newStudents(context, { ...sent, first: dateToStr(sent.startDate), last: dateToStr(sent.endDate) }).map(
      (enrollment) => {
        const { createDate, originType } = enrollment
        const record = newStuRecord(context.store, enrollment, dateToStr(context.now))
        const { stuName, sex, age, tel, referrer = '', enrollTeachName, trialClassInfo = [], newStuStatus } = record
        const trials = trialClassInfo.join('；')
        // Missing values become empty text, so that the cells stay under their columns; `??` still
        // shows an age of 0.
        return [createDate, stuName, sex, age ?? '', tel, originType, referrer, enrollTeachName, trials, newStuStatus]
      },
    ),
} satisfies Report<'新生记录'>
