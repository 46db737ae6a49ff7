import type { FollowStage } from '@/records/leads'
import type { Id } from '../../records'
import type { Store } from '../../store'

/** A student's bookings of trial lessons: his rows "预约试课" in class hours. */
export const trialsOf = (store: Store, enrollId: Id) =>
  store.studentAttendance
    .where('enrollId', enrollId)
    .filter(({ label, isRemoved }) => label === '预约试课' && !isRemoved)

/** Nothing is stored of a stage. Who missed or cancelled his only trial lesson waits for a booking again. */
export function stageOf(store: Store, enrollId: Id): FollowStage {
  const states = trialsOf(store, enrollId).map(({ state }) => state)
  return states.includes('出勤') ? '已试课' : states.includes('未处理') ? '已预约' : '待预约'
}

/** The day and the class of each trial lesson. */
export const trialLessonsOf = (store: Store, enrollId: Id) =>
  trialsOf(store, enrollId).map(({ classhourId }) => {
    const { date, classId } = store.classHours.get(classhourId)!
    return { date, ownClass: store.classes.get(classId)! }
  })
