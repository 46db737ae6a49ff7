/*
 * Reads, publishes and lists the homework of one class hour. All three methods first resolve the
 * hour through attendedHour and then look up its homework with homeworkOf, so a missing homework
 * shows as blank fields on reading and as a refusal on listing. Publishing runs all its checks
 * before it writes to the store.
 */
import { type Actions, Refused } from '../../context'
import { withWeekday, zuoyeList } from '../../rows/homework'
import { lessonText } from '../../rules/classes/schedule'
import { attendedHour } from '../../rules/teaching/attendance'
import { homeworkOf } from '../../rules/teaching/homework'
import { mediaItemsOf, storedMediaIds } from '../../rules/teaching/teaching'

const mostFiles = 9

export default {
  getZuoye({ classhourId }, context) {
    const { store } = context
    const [hour] = attendedHour(context, classhourId)
    const homework = homeworkOf(store, hour)
    return {
      className: store.classes.get(hour.classId)!.name,
      classhourDatetime: lessonText(hour),
      zuoye: homework?.text ?? '',
      medias: mediaItemsOf(store, homework?.medias ?? []),
      deadline: withWeekday(homework?.deadline),
      reviewStartDate: withWeekday(homework?.reviewStart),
      reviewEndDate: withWeekday(homework?.reviewEnd),
      isTranscodingFail: false,
    }
  },

  /** A homework that is published again keeps what was handed in. */
  setZuoye({ classhourId, deadline, reviewStartDate, reviewEndDate, zuoye, medias }, context) {
    const { store, now } = context
    const [hour, { id: orgTeacherId, orgId }] = attendedHour(context, classhourId)
    // An empty date becomes undefined, so the review period may be left open at either end.
    const [reviewStart, reviewEnd] = [reviewStartDate, reviewEndDate].map((date) => (date ? date.getTime() : undefined))
    if (!zuoye && !medias.length) throw new Refused('请先完善课后作业再进行发布!')
    if (medias.length > mostFiles) throw new Refused(`最多上传${mostFiles}个文件`)
    // The order is compared only when both ends are given, and a period that ends at the very
    // moment it starts is accepted.
    if (reviewStart && reviewEnd && reviewEnd < reviewStart) throw new Refused('批阅结束时间不能早于开始时间')
    const content = { text: zuoye, medias: storedMediaIds(store, orgId, medias) }
    const moments = { savedAt: now.getTime(), deadline: deadline.getTime(), reviewStart, reviewEnd }
    // Passing the id of the homework already set for the hour makes a second publication update
    // that record; for a first one the id is undefined.
    store.homework.add({ id: homeworkOf(store, hour)?.id, classhourId, orgTeacherId, ...content, ...moments })
    return true
  },

  getZuoyeList({ classhourId }, context) {
    const [hour, member] = attendedHour(context, classhourId)
    const homework = homeworkOf(context.store, hour)
    if (!homework) throw new Refused('该课时尚未布置作业')
    return zuoyeList(context.store, homework, member)
  },
} satisfies Actions<'classhour'>
