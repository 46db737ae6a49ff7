/*
 * Reads one class afresh by its id and keeps the student list of the class handed over in step
 * with the reply through a watcher. Whether a one-to-one class is taken follows from that list.
 * Adding students and writing off a selection both go through another screen or dialog first and
 * end in a new load.
 */
import { computed, watch } from 'vue'
import { ask, useScreen } from '@/app/history'
import { tellOfAddedStudents } from '@/component/classes/useRoster'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ClassInfo } from '@/records/classInfo'
import type { PayingStudent } from '@/records/classSelection'
import { mayManage } from '@/service/classes/classTeachers'
import { req } from '@/service/remote/requests'
import { writeOffSelection } from './selection'

/** A class with its students and those who have selected it online. */
export function onlineSelClassInfoCtrl() {
  const { classInfo } = useScreen('onlineSelClassInfo').inputs
  const classId = classInfo.id
  const {
    value: stored,
    hasFailed,
    load,
  } = useLoaded(() => req('/jiaowu/getClass', { classId }), { shows: ['students'] })
  watch(stored, (now) => {
    if (now) classInfo.stuList = now.stuIds.map((id) => ({ id }))
  })

  const isOneToOne = classInfo.courseType === '一对一'
  const grant = computed(() => mayManage(stored.value))
  const isTaken = computed(() => isOneToOne && classInfo.stuList.length > 0)

  async function addStudents({ name: className, courseId, stuIds }: ClassInfo) {
    if (!(await ask('newaddStu', { classId, className, courseId, courseType: isOneToOne ? 1 : null }))) return
    await load()
    // The ids handed in are older than the load: 3 before and 5 after means that students were
    // added, while equal counts tell nobody.
    if (stored.value!.stuIds.length > stuIds.length) await tellOfAddedStudents()
  }

  async function writeOff(student: PayingStudent) {
    const done = await writeOffSelection(student, true)
    if (!done) return
    // Matched by identity, so the caller must hand in the very element of the list; a copy would
    // stay in it.
    classInfo.noWriteoffStuList = classInfo.noWriteoffStuList.filter((each) => each !== student)
    classInfo.manualWriteoffStuList.push({ ...student, name: done.name })
    await load()
  }

  return { classInfo, stored, hasFailed, load, grant, isTaken, addStudents, writeOff }
}
