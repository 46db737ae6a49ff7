/*
 * Checks an export request, adds a mail with the matching report's columns and rows to the store,
 * and on request remembers the address for the user.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { reports } from '../../report'

export default {
  export(sent, context) {
    const { store, user, now } = context
    const { orgId } = context.memberOf(sent.orgId)
    const [first, last] = [dateToStr(sent.startDate), dateToStr(sent.endDate)]
    if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(sent.mail)) throw new Refused('邮箱地址不正确')
    // Both dates are text like 2026/09/01, year first and zero-padded, so comparing the text
    // compares the days. A range of one day passes.
    if (first > last) throw new Refused('开始日期不能晚于结束日期')
    const report = reports.find(({ exportType }) => exportType === sent.exportType)
    // The rows are worked out before add is called, so a report that refuses leaves no mail, and
    // the address below stays unremembered too.
    store.mails.add({
      to: sent.mail,
      subject: `${store.orgs.get(orgId)!.name} ${sent.exportType} ${first}–${last}`,
      sentAt: now.getTime(),
      columns: report?.columns ?? [],
      rows: report?.rows(sent, context) ?? [],
    })
    if (sent.isRecordMail) user.mail = sent.mail
    return {}
  },
} satisfies Actions<'admin'>
