import { go } from '@/app/history'
import type { ClassRow } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'

export const editCourse = ({ id }: CourseRow) => go('updateCourse', { courseId: id })

export const editClass = ({ id }: ClassRow) => go('updateClass', { classId: id })
