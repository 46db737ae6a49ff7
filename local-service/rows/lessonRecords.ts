/*
 * Combines a class, one of its hours and a student's entry into a lesson record. The upload state
 * is generic and passed through untouched, so each caller decides what it means.
 */
import type { LessonRecord } from '@/records/lessonRecords'
import type { Attendee } from '../rules/teaching/lessonRecords'
import { studentOf } from '../rules/teaching/works'
import type { Store } from '../store'
import { timeSpan } from './attendance'

export function lessonRecord<State>(
  store: Store,
  { ownClass, hour, entry }: Attendee,
  state: State,
): LessonRecord<State> {
  const { id, name, portraitLink } = studentOf(store, entry)
  // Teachers kept on the hour as formerTeachers take precedence over the class's present ones, so
  // a past lesson goes on naming its own main teacher. A missing teacher gives an empty name.
  return {
    stuId: id,
    enrollId: entry.enrollId,
    classhourId: hour.id,
    stuName: name,
    stu_portrait_link: portraitLink,
    className: ownClass.name,
    mainTeacherName: store.orgTeachers.get((hour.formerTeachers ?? ownClass).mainTeachId)?.aliasname ?? '',
    classhourTime: timeSpan(hour),
    uploadStatus: state,
    isReservation: entry.label === '预约试课' ? 1 : 0,
  }
}
