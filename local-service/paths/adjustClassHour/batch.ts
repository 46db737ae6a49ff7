/*
 * Deletes, postpones or moves the class hours of several classes in one go. A request becomes a
 * `Batch`, `plan` works out the new timetable of every class, and only then does `keep` store
 * them. The listing runs the same computation without storing it, to tell beforehand which classes
 * can't take the change. This works because `changed` returns a timetable and leaves the saving to
 * `keep`.
 */
import type { BatchChange, BatchClass } from '@/records/adjustment'
import { addDays, dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Class, Id } from '../../records'
import { clashingHours, clashType } from '../../rules/classes/clashes'
import { editableClass, looksAfter } from '../../rules/classes/classes'
import {
  cancel,
  isLive,
  keepTimetable,
  lessonText,
  move,
  postpone,
  type Timetable,
  type TimetableHour,
  timetableOf,
} from '../../rules/classes/schedule'
import type { Store } from '../../store'

/** A change of the class hours from one day to another. A move has one day only, and goes `to` another. */
interface Batch {
  type: BatchChange
  first: string
  last: string
  to: string
}

/**
 * Without an end the batch covers one day, and without a target `to` equals the start.
 */
function batchOf(type: BatchChange, start: Date, end = start, to = start): Batch {
  const first = dateToStr(start)
  // A move ignores the end date, as it covers a single day.
  const last = type === '调整' ? first : dateToStr(end)
  // Both ends count and the last day may lie 31 days after the first: from 5 September, 6 October
  // passes and 7 October is refused.
  if (last < first || last > addDays(first, 31)) throw new Refused('日期范围最长只能设定一个月')
  return { type, first, last, to: dateToStr(to) }
}

const hoursIn = ({ hours }: Timetable, { first, last }: Batch) =>
  hours.filter((hour) => isLive(hour) && first <= hour.date && hour.date <= last)

/** The class's timetable after the change; refuses a class that can't take it. */
function changed(store: Store, ownClass: Class, batch: Batch): Timetable {
  // Checked first, so such a class is refused for every kind of change.
  if (ownClass.classModel === '按日期排课') throw new Refused('按日期排课，不可批量调整')
  const timetable = timetableOf(store, ownClass)
  const hours = hoursIn(timetable, batch)
  if (!hours.length) throw new Refused('该课时已不在课表中')
  if (batch.type === '调整') {
    // Each move starts from the timetable the previous one returned, so none is lost. Ids and
    // times come from the hours as they were at the start; only the day changes.
    return hours.reduce(
      (moved, { id, startTime, endTime }) => move(moved, id!, { date: batch.to, startTime, endTime }),
      timetable,
    )
  }
  const ids = hours.map(({ id }) => id!)
  return batch.type === '删除' ? cancel(timetable, ids) : postpone(timetable, ids, batch.last)
}

/**
 * Tries the change and drops the result. An empty `error` means that the class can take it.
 */
function hindrance(store: Store, ownClass: Class, batch: Batch): Pick<BatchClass, 'error' | 'firstKaoQinDate'> {
  try {
    changed(store, ownClass, batch)
    return { error: '' }
  } catch (error) {
    // Only refusals are an answer to show; any other error goes on up.
    if (!(error instanceof Refused)) throw error
    // Looks for a lesson with attendance taken on or after the first day, even beyond the last
    // one. If postponing was refused and there is one, its date is reported in place of the
    // refusal's own text.
    const taught = timetableOf(store, ownClass).hours.find(({ type, date }) => type === '已考勤' && date >= batch.first)
    return batch.type === '顺延' && taught
      ? { error: '不可顺延', firstKaoQinDate: taught.date }
      : { error: error.message }
  }
}

/**
 * A lesson without a note, or with attendance taken, shows its type. The note 有预约 stays as it is
 * for a move or a postponement, but for a deletion it becomes the general text, as does every
 * other note.
 */
function noteOf({ type, note }: TimetableHour, batch: Batch): string {
  if (!note || type === '已考勤') return type
  return note === '有预约' && batch.type !== '删除' ? note : '有调动/预约学员'
}

/** Every class with its new timetable. If one can't take the change, none is changed. */
function plan(context: Context, classIds: Id[], batch: Batch): [Class, Timetable][] {
  if (!classIds.length) throw new Refused('请选择需要调整的课时')
  // A class id sent twice is planned once.
  return [...new Set(classIds)].map((id) => {
    const ownClass = editableClass(context, id)
    try {
      return [ownClass, changed(context.store, ownClass, batch)]
    } catch (error) {
      // The class's name is put in front, since with several classes the bare reason would not
      // tell which one is meant.
      throw error instanceof Refused ? new Refused(`${ownClass.name}：${error.message}`) : error
    }
  })
}

/**
 * Must be given the finished plan: once this loop starts, earlier classes are already stored.
 */
function keep({ store }: Context, planned: [Class, Timetable][]) {
  for (const [ownClass, timetable] of planned) keepTimetable(store, ownClass, timetable)
  return { result: true }
}

export default {
  getClassHours({ orgId, type, startDate, endDate }, { store, requireTag }) {
    const member = requireTag(orgId, 'jiaowu_tag')
    const batch = batchOf(type, startDate, endDate)
    const classList = store.classes
      .where('orgId', member.orgId)
      .filter((each) => looksAfter(member, each))
      .flatMap((each): BatchClass[] => {
        const hours = hoursIn(timetableOf(store, each), batch)
        // Classes without a live lesson in the range are left out, so `hindrance` never has to
        // report that there is none.
        if (!hours.length) return []
        const classHourList = hours.map((hour) => ({ content: lessonText(hour), state: noteOf(hour, batch) }))
        return [{ classId: each.id, className: each.name, classHourList, ...hindrance(store, each, batch) }]
      })
    return { classList }
  },

  delClassHours: ({ classIds, startDate, endDate }, context) =>
    keep(context, plan(context, classIds, batchOf('删除', startDate, endDate))),

  postponeClassHours: ({ classIds, startDate, endDate }, context) =>
    keep(context, plan(context, classIds, batchOf('顺延', startDate, endDate))),

  /** A check names the class hours of the worst kind of clash. Other classes don't prevent the move. */
  adjustmentClassHours({ classIds, startDate, date, checkTime }, context) {
    const { store } = context
    const batch = batchOf('调整', startDate, startDate, date)
    if (batch.to === batch.first) throw new Refused('调整后日期不能与调整前日期相同，请重新选择')
    // Runs for a check too, so a class that can't take the move is refused here and not reported
    // as a clash.
    const planned = plan(context, classIds, batch)
    // Nothing is stored yet, so the hours still lie on the old day. Each is compared as if it were
    // on the new one, with its own id passed along.
    const moves = planned.flatMap(([ownClass]) =>
      hoursIn(timetableOf(store, ownClass), batch).map((hour) => ({
        text: `${ownClass.name} ${hour.startTime}-${hour.endTime}`,
        type: clashType(ownClass, clashingHours(store, ownClass, { ...hour, date: batch.to }, hour.id)),
      })),
    )
    // Type 2 outranks 3, and 1 stands for neither. Types 3, 2 and 3 give 2, and `clashClass` then
    // names only the one lesson of that type.
    const type = [2, 3].find((kind) => moves.some((each) => each.type === kind)) ?? 1
    const clashClass = moves.filter((each) => type !== 1 && each.type === type).map(({ text }) => text)
    if (checkTime) return { type, clashClass, clashNum: clashClass.length }
    if (type === 2) throw new Refused('与班级内其他课时冲突请重新调整')
    keep(context, planned)
    return { type: 0 }
  },
} satisfies Actions<'adjustClassHour'>
