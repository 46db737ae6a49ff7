/*
 * Declares one read that looks up a student's profile by organisation and student.
 */
import type { StudentProfile } from '@/records/intake'
import { reads } from './contract'
import { id } from './fields'

export default {
  '/student/getstudentinfobystudentidandorgid': reads<StudentProfile>()({ orgId: id, studentId: id }),
}
