import type { Charge, ClassHour, Id, StudentAttendance } from '../../records'
import type { Store } from '../../store'

/** What a charge has and what became of it, in class hours: total + carriedIn − history − used − carriedOut = left. */
export interface Balance {
  total: number
  /** Came from the charge that this one renews, and went on to its own renewal. */
  carriedIn: number
  carriedOut: number
  /** Used within the number that was bought and until the last day. */
  used: number
  left: number
  /** Used beyond the number that was bought. */
  beyondCount: number
  /** Used after the last day. */
  beyondEnd: number
  /** Nothing is left of a charge by class hours. */
  isUsedUp: boolean
  /** Leaves taken. */
  leaves: number
}

/** The class hours that one mark took, by what covered them. */
export interface Use extends Pick<Balance, 'used' | 'beyondCount' | 'beyondEnd'> {
  classId: Id
  /** The lesson wasn't one of the student's own. */
  isAdded: boolean
}

/** A student's entry in a class hour; one without an id isn't stored yet. */
export type Entry = Omit<StudentAttendance, 'id'> & { id?: Id }

/** The student was expected, and the lesson was held. */
export const isTaught = ({ state }: Pick<Entry, 'state'>) => state === '出勤' || state === '旷课'

/** What was marked against a charge in the class hours that count, in the order of time. */
function marksOn(store: Store, chargeId: Id) {
  return store.studentAttendance
    .where('chargeId', chargeId)
    .map((mark) => ({ ...mark, hour: store.classHours.get(mark.classhourId) }))
    .filter(({ hour }) => hour?.state === '正常')
    .sort((a, b) => a.hour!.date.localeCompare(b.hour!.date))
}

export const renewalOf = (store: Store, { id }: Charge): Charge | undefined => store.charges.where('renewsId', id)[0]

/**
 * A charge's class hours before its renewal takes any over. What it took over itself follows the former charge, so that
 * a mark which is corrected after a renewal is still counted once.
 */
function reckon(store: Store, charge: Charge): { own: Omit<Balance, 'carriedOut' | 'isUsedUp'>; uses: Use[] } {
  const { type, buyHours, giveHours, historyHours, endDate, renewsId, takesOver } = charge
  const isCounted = type === '按课时缴费'
  const former = store.charges.get(renewsId)
  const before = former && reckon(store, former).own
  const taken = (field: 'left' | 'beyondCount' | 'beyondEnd') => (before && takesOver?.[field] ? before[field] : 0)

  const total = buyHours + giveHours
  const carriedIn = isCounted ? taken('left') : 0
  const left = isCounted ? total + carriedIn - historyHours : 0
  const own = { total, carriedIn, used: 0, left, beyondCount: 0, beyondEnd: 0, leaves: 0 }

  function consume(hours: number, isLate: boolean) {
    const inTime = isLate ? 0 : hours
    const used = isCounted ? Math.min(inTime, Math.max(own.left, 0)) : inTime
    const use = { used, beyondCount: inTime - used, beyondEnd: hours - inTime }
    own.used += used
    own.beyondCount += use.beyondCount
    own.beyondEnd += use.beyondEnd
    if (isCounted) own.left -= used
    return use
  }

  consume(taken('beyondCount') + taken('beyondEnd'), false)
  const uses: Use[] = []
  for (const { state, label, hours, hour } of marksOn(store, charge.id)) {
    if (state === '请假') own.leaves++
    if (!hours) continue
    const isLate = endDate !== '' && hour!.date > endDate
    uses.push({ classId: hour!.classId, isAdded: label === '临时加课', ...consume(hours, isLate) })
  }
  return { own, uses }
}

export const usesOf = (store: Store, charge: Charge): Use[] => reckon(store, charge).uses

export function balanceOf(store: Store, charge: Charge): Balance {
  const { own } = reckon(store, charge)
  const taken = renewalOf(store, charge)?.takesOver
  const carriedOut = taken?.left ? own.left : 0
  const left = own.left - carriedOut
  return {
    ...own,
    carriedOut,
    left,
    beyondCount: taken?.beyondCount ? 0 : own.beyondCount,
    beyondEnd: taken?.beyondEnd ? 0 : own.beyondEnd,
    isUsedUp: charge.type === '按课时缴费' && left <= 0,
  }
}

/** The charge is used up, and so is the renewal that has taken its place. */
export function needsRenewal(store: Store, charge: Charge): boolean {
  const renewal = renewalOf(store, charge)
  return renewal && !renewal.closedAs ? needsRenewal(store, renewal) : balanceOf(store, charge).isUsedUp
}

export const isExpired = ({ endDate }: Charge, today: string) => endDate !== '' && endDate < today

/** How many leaves a charge allows (-1: any number), and how many are taken beside one in the given class hour. */
export function leavesOf(store: Store, chargeId: Id | undefined, classhourId?: Id) {
  const charge = store.charges.get(chargeId)
  const leaves = charge ? marksOn(store, charge.id).filter(({ state }) => state === '请假') : []
  return {
    qingJiaLimitNum: Number(charge?.leaveTimes ?? -1),
    yiQingJiaNum: leaves.filter((leave) => leave.classhourId !== classhourId).length,
  }
}

/** The places of the class's own students that hold for a class hour. */
const placesAt = (store: Store, { classId, date, isMakeUp }: ClassHour) =>
  store.classStudents
    .where('classId', classId)
    .filter(({ joinDate, leaveDate }) => !isMakeUp && joinDate <= date && (!leaveDate || date < leaveDate))

export const hasPlaceIn = (store: Store, hour: ClassHour, enrollId: Id) =>
  placesAt(store, hour).some((place) => place.enrollId === enrollId)

/** The students of a class hour: the class's own on that day, then those who were added. */
export function entriesOf(store: Store, hour: ClassHour): Entry[] {
  const { id } = hour
  const entries = new Map<Id, Entry>()
  for (const { enrollId, chargeId } of placesAt(store, hour)) {
    entries.set(enrollId, { classhourId: id, enrollId, chargeId, state: '未处理', label: '', hours: 0 })
  }
  for (const mark of store.studentAttendance.where('classhourId', id)) {
    entries.set(mark.enrollId, { ...entries.get(mark.enrollId), ...mark })
  }
  return [...entries.values()].filter(({ isRemoved }) => !isRemoved)
}

/** Those who come to a class hour, unless they are away: without the students who were moved to another. */
export const expectedIn = (store: Store, hour: ClassHour) =>
  entriesOf(store, hour).filter(({ label }) => label !== '临时调出')

/** Presence and truancy take the class's number of hours from the charge, a leave only counts as one. */
export const hoursOf = (store: Store, { classId }: ClassHour, state: Entry['state']) =>
  isTaught({ state }) ? store.classes.get(classId)!.courseMinusNum : 0

/** The entry as it is to be stored once a teacher has set its state. What the former state took is given back with it. */
export function marked(store: Store, entry: Entry, state: Entry['state'], orgTeacherId: Id): Entry {
  const hours = hoursOf(store, store.classHours.get(entry.classhourId)!, state)
  return { ...entry, state, hours, orgTeacherId }
}

/** A main teacher has signed in, and every student was marked. */
export function isAttendanceDone(store: Store, hour: ClassHour): boolean {
  return (
    store.teacherAttendance.where('classhourId', hour.id).some(({ role }) => role === '主课老师') &&
    expectedIn(store, hour).every(({ state }) => state !== '未处理')
  )
}
