/** The students of a period's lessons, from which the charts, the records behind them and their export are computed. */

import type { UploadState } from '@/records/lessonRecords'
import { addDays } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Class, ClassHour, Id } from '../../records'
import type { Store } from '../../store'
import { looksAfter } from '../classes/classes'
import { lessonsOf } from '../classes/schedule'
import { type Entry, expectedIn } from '../fees/ledger'
import { workOf } from './teaching'
import { studentOf } from './works'

/** In days. */
const longestPeriod = 366

export interface Attendee {
  ownClass: Class
  hour: ClassHour
  entry: Entry
}

interface Period {
  orgId: Id
  first: string
  last: string
  /** Matched against the class, its main teacher and the student. */
  search?: string
}

/** One of the names has the text in it. */
export const isFound = (search: string, names: (string | undefined)[]) =>
  names.some((name) => name?.toLowerCase().includes(search.trim().toLowerCase()))

/** Who was expected in the classes that the caller looks after, the latest lesson first. */
export function attendeesOf({ store, requireTag }: Context, { orgId, first, last, search }: Period): Attendee[] {
  const member = requireTag(orgId, 'jiaowu_tag')
  if (last > addDays(first, longestPeriod - 1)) throw new Refused(`最多只能统计${longestPeriod}天`)
  const moment = ({ date, startTime }: ClassHour) => date + startTime

  function namesOf({ ownClass, hour, entry }: Attendee) {
    const people = [store.orgTeachers.get((hour.formerTeachers ?? ownClass).mainTeachId), studentOf(store, entry)]
    return [ownClass.name, ...people.flatMap((person) => [person?.name, person?.aliasname])]
  }

  return store.classes
    .where('orgId', member.orgId)
    .filter((ownClass) => looksAfter(member, ownClass))
    .flatMap((ownClass) => lessonsOf(store, ownClass).map((hour) => ({ ownClass, hour })))
    .filter(({ hour }) => first <= hour.date && hour.date <= last)
    .sort((a, b) => moment(b.hour).localeCompare(moment(a.hour)))
    .flatMap((lesson) => expectedIn(store, lesson.hour).map((entry) => ({ ...lesson, entry })))
    .filter((attendee) => !search || isFound(search, namesOf(attendee)))
}

export const inState = (attendees: Attendee[], state: Entry['state'] | '不限') =>
  attendees.filter(({ entry }) => state === '不限' || entry.state === state)

export const uploadStateOf = (store: Store, { hour, entry }: Attendee): UploadState =>
  workOf(store, hour, entry.enrollId)?.medias.length ? '已上传' : '未上传'

/** Works are expected of those who came. */
export const inUploadState = (store: Store, attendees: Attendee[], state: UploadState | '不限') =>
  inState(attendees, '出勤').filter((attendee) => state === '不限' || uploadStateOf(store, attendee) === state)

export const onDay = (attendees: Attendee[], day: string) => attendees.filter(({ hour }) => hour.date === day)
