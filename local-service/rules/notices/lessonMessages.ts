/** The messages that class hours raise. */

import type { StudentLesson } from '@/records/message'
import { dashed } from '@/service/values/days'
import type { ClassHour, Id } from '../../records'
import type { Store } from '../../store'
import type { Desk } from '../finance/cashFlow'
import { studentOf } from '../teaching/works'
import { holdersOf, sendMessage } from './messages'

/**
 * The one wording of a lesson's time, which studentLesson hands on, so that the text and the body
 * of a leave message agree.
 */
export const lessonTime = ({ date, startTime, endTime }: ClassHour) => `${dashed(date)} ${startTime}-${endTime}`

export const studentLesson = (store: Store, hour: ClassHour, enrollId: Id): StudentLesson => ({
  stuName: studentOf(store, { enrollId }).name,
  className: store.classes.get(hour.classId)!.name,
  classhours: lessonTime(hour),
})

/** The teachers of a class hour's class, and those who look after all classes. */
export function staffOf(store: Store, { classId }: ClassHour) {
  // The class must exist. Either teacher may be unset, or may hold the tag as well; sendMessage
  // skips an undefined id and sends once to a repeated one, so the list is left as it is.
  const { orgId, mainTeachId, pkTeachId } = store.classes.get(classId)!
  return [mainTeachId, pkTeachId, ...holdersOf(store, orgId, 'jiaowu_all_tag')]
}

/**
 * The reason travels in the body alone. A push is made of title and text, so it names the student,
 * class and time but not the reason.
 */
export function tellOfLeave(desk: Desk, hour: ClassHour, enrollId: Id, reason: string): void {
  const lesson = studentLesson(desk.store, hour, enrollId)
  sendMessage(desk, staffOf(desk.store, hour), {
    category: '家长请假',
    title: `${lesson.stuName}的家长请假`,
    text: `${lesson.className} ${lesson.classhours}`,
    body: { type: '家长请假类', lesson, classhourId: hour.id, enrollId, reason },
  })
}
