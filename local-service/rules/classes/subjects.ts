import { allSubjects, subjectTable } from '@/service/reference/subjectTable'
import type { Course } from '../../records'

/** Finds courses by the names of the levels, joined by "-", or by the id of a subject or a group. */
export function isAbout({ subject }: Course, wanted: unknown): boolean {
  if (!wanted || wanted === allSubjects) return true
  const levels = subject.split(' - ')
  const isId = /^\d+$/.test(String(wanted))
  if (!isId) return `${levels.join('-')}-`.startsWith(`${wanted}-`)
  return subjectTable.some(
    ({ subjectId, subjectName, subject }) =>
      (subjectId === String(wanted) && levels[1] === subjectName) ||
      subject.some(({ id, name }) => id === String(wanted) && levels[2] === name),
  )
}
