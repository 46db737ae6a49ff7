/*
 * Lists the students registered between two days, narrowed by payment status and search text. It
 * starts from the students whom the caller may see, so the filters can only shorten that list.
 */
import type { NewStuStatus } from '@/records/leads'
import { dateToStr } from '@/service/values/days'
import type { Context } from '../../context'
import type { Enrollment, Id } from '../../records'
import { recruitingTags } from '../staff/rights'
import { hasPaid } from './followUp'
import { isFound, studentsFor } from './studentLists'

interface Question {
  orgId: Id
  /** yyyy/MM/dd */
  first: string
  last: string
  search?: string
  newStuStatus?: NewStuStatus
}

/**
 * Without a time the key is the bare date, so in the descending list that student follows those
 * registered at a known time on the same day.
 */
const registeredAt = ({ createDate, createTime = '' }: Enrollment) => createDate + createTime

/** Those who were registered in a period, the latest first. Who has had a charge is "已报名". */
export function newStudents({ store, now, requireTag }: Context, question: Question): Enrollment[] {
  const { orgId, first, last, search = '', newStuStatus = '不限' } = question
  // Dates are compared as text, which works because yyyy/MM/dd sorts by time; both end days count.
  return studentsFor(store, requireTag(orgId, ...recruitingTags), dateToStr(now))
    .filter(({ createDate }) => createDate >= first && createDate <= last)
    .filter((each) => newStuStatus === '不限' || hasPaid(store, each) === (newStuStatus === '已报名'))
    .filter((each) => isFound(store, each, search))
    .sort((a, b) => registeredAt(b).localeCompare(registeredAt(a)) || b.id - a.id)
}
