import { dateToStr } from '@/service/values/days'
import { Refused } from '../../context'
import type { Class, ClassHour, Enrollment, Id, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { overlaps } from '../classes/clashes'
import { isTaughtBy } from '../classes/classes'
import { lessonsOf } from '../classes/schedule'
import { hasBegun } from '../teaching/teaching'
import { requireWorking } from './grants'

export const followedBy = (store: Store, { id, orgId }: OrgTeacher): Enrollment[] =>
  store.enrollments.where('orgId', orgId).filter(({ followTeacherId }) => followTeacherId === id)

/** The classes that a teacher has a part in. */
export function classesOf(store: Store, teacher: OrgTeacher, now: Date) {
  const all = store.classes.where('orgId', teacher.orgId).filter((each) => isTaughtBy(each, teacher))
  const today = dateToStr(now)
  return { current: all.filter(({ endDate }) => endDate >= today), ended: all.filter(({ endDate }) => endDate < today) }
}

/** 1 the main teacher, 2 the assistant, 3 one who can stand in. */
export const teachTypeIn = ({ mainTeachId, pkTeachId }: Class, { id }: OrgTeacher) =>
  mainTeachId === id ? 1 : pkTeachId === id ? 2 : 3

const lessonsToCome = (store: Store, ownClass: Class, now: Date): ClassHour[] =>
  lessonsOf(store, ownClass).filter((hour) => !hasBegun(hour, now))

/** The teacher is due elsewhere during one of the class's lessons to come. */
export function clashesFor(store: Store, teacher: OrgTeacher, ownClass: Class, now: Date): boolean {
  const taken = classesOf(store, teacher, now)
    .current.filter((other) => other !== ownClass && teachTypeIn(other, teacher) < 3)
    .flatMap((other) => lessonsToCome(store, other, now))
  return lessonsToCome(store, ownClass, now).some((hour) => taken.some((other) => overlaps(hour, other)))
}

export function checkReceiver(receiver: OrgTeacher, from?: OrgTeacher): void {
  requireWorking(receiver)
  if (receiver === from) throw new Refused('不能交接给老师本人')
}

/** The rows that were named, each of which has to be among those on offer. */
export function chosenOf<Row>(offered: readonly Row[], ids: Id[], idOf: (row: Row) => Id): Row[] {
  const chosen = offered.filter((row) => ids.includes(idOf(row)))
  if (chosen.length < new Set(ids).size) throw new Refused('所选学员或班级已不属于该老师，请重新选择')
  return chosen
}

/** What the former teacher still had to do for the student goes along. */
export function handStudentOver(store: Store, enrollment: Enrollment, to: OrgTeacher): void {
  for (const task of store.followTasks.where('enrollId', enrollment.id)) {
    const isOpen = !task.isDone && task.orgTeacherId !== undefined && task.orgTeacherId === enrollment.followTeacherId
    if (isOpen) store.followTasks.add({ ...task, orgTeacherId: to.id })
  }
  store.enrollments.add({ ...enrollment, followTeacherId: to.id })
}

/** Stores a changed class. Lessons that have begun keep the teachers whom they had. */
export function amendClass(store: Store, ownClass: Class, changes: Partial<Class>, now: Date): Class {
  const { mainTeachId, pkTeachId } = ownClass
  const changed = { ...ownClass, ...changes }
  if (changed.mainTeachId !== mainTeachId || changed.pkTeachId !== pkTeachId) {
    for (const hour of lessonsOf(store, ownClass))
      if (hasBegun(hour, now)) hour.formerTeachers ??= { mainTeachId, pkTeachId }
  }
  return store.classes.add(changed)
}

/** The receiver has one part in the class afterwards, the foremost. */
export function handClassOver(store: Store, ownClass: Class, from: OrgTeacher, to: OrgTeacher, now: Date): void {
  const { mainTeachId, pkTeachId, bxTeachId } = ownClass
  const passed = (id: Id) => (id === from.id ? to.id : id)
  const main = passed(mainTeachId)
  const assistant = pkTeachId && passed(pkTeachId) !== main ? passed(pkTeachId) : undefined
  const others = [...new Set(bxTeachId.map(passed))].filter((id) => id !== main && id !== assistant)
  amendClass(store, ownClass, { mainTeachId: main, pkTeachId: assistant, bxTeachId: others }, now)
}
