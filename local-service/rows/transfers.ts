/*
 * Supplies a student as a guest, not yet checked, and the number for a course's teaching mode.
 */
import type { Guest, TeachingMode } from '@/records/transfer'
import type { Course, Enrollment } from '../records'
import { ageOn } from '../rules/students/birthdays'
import { sexText } from '../rules/students/students'
import type { Store } from '../store'

/**
 * Throws if the student isn't stored.
 */
export function guestRow(store: Store, { id, stuId }: Enrollment, today: string): Guest {
  const { name, aliasname, portraitLink, sex, birthday } = store.students.get(stuId)!
  return {
    enrollId: id,
    stuId,
    stuName: name,
    stuAliasname: aliasname,
    portraitLink,
    sex: sexText(sex),
    age: ageOn(birthday, today),
    hasChecked: false,
  }
}

/**
 * 一对一 is tested first, so such a course gives 1 even if it is a training; otherwise a training
 * gives 5 and the rest 2.
 */
export const teachingMode = ({ courseType, isTraining }: Course): TeachingMode =>
  courseType === '一对一' ? 1 : isTraining ? 5 : 2
