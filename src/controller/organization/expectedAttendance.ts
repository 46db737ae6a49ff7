/*
 * Loads the attendance record of one class hour and derives the student list from it. Both
 * attendance controllers build on it and spread its result into their own; `reloading` goes to
 * useLoaded as it is.
 */
import { computed } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Reloading } from '@/component/loading/useReload'
import type { Id } from '@/records/id'
import { req } from '@/service/remote/requests'

/** A class hour's students, with what their parents have said beforehand. */
export function useExpectedAttendance(classhourId: Id, reloading?: Reloading) {
  const {
    value: record,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const reply = await req('/classhour/getclasshourteachersignandattend', { classhourId })
    return reply.classhourTeacherSignAndAttend
  }, reloading)
  // Gives an empty list until the record has arrived, so a screen can loop over it at once.
  const students = computed(() => record.value?.classhourStudentParentSignDetailList ?? [])
  return { record, students, hasFailed, load }
}
