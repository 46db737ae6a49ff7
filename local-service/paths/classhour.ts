/*
 * Builds the timetable of one week: the class hours from Monday to Sunday around a moment, and the
 * rooms to show them in. Hours are read day by day, narrowed by the member's tags and by the
 * search, and turned into events. The rooms come last, because a search keeps only those that
 * occur in the events.
 */
import type { ScheduledClasshour } from '@/records/classhour'
import { allSubjects } from '@/service/reference/subjectTable'
import { addDays, dateToStr, mondayOf } from '@/service/values/days'
import type { Actions } from '../context'
import type { Class, ClassHour, OrgTeacher } from '../records'
import { isTaughtBy } from '../rules/classes/classes'
import { roomsOf } from '../rules/classes/rooms'
import { lessonsOf } from '../rules/classes/schedule'
import { isAbout } from '../rules/classes/subjects'
import { expectedIn } from '../rules/fees/ledger'
import { isDone } from '../rules/teaching/teaching'
import type { Store } from '../store'

/**
 * The text carries no time zone, so it is read in the zone that the process runs in.
 */
const moment = ({ date }: ClassHour, time: string) => new Date(`${date} ${time}`).getTime()

/** The days from Monday to Sunday around a moment. */
function weekAround(time: number): string[] {
  const monday = dateToStr(mondayOf(time))
  // Index 0 is the Monday and index 6 the Sunday, which the duration in the answer relies on.
  return Array.from({ length: 7 }, (_, day) => addDays(monday, day))
}

const studentsOf = (store: Store, hour: ClassHour) =>
  expectedIn(store, hour).map(({ enrollId }) => store.students.get(store.enrollments.get(enrollId)?.stuId)!)

/** Course, class, teachers or students have the text in their names. */
function isNamed(store: Store, hour: ClassHour, { name, courseId, ...ownClass }: Class, text: string): boolean {
  // A teacher that is not found simply fails to match, thanks to the optional calls below.
  const teachers = [ownClass.mainTeachId, ownClass.pkTeachId, ...ownClass.bxTeachId].map((id) =>
    store.orgTeachers.get(id),
  )
  const people = [...teachers, ...studentsOf(store, hour)].flatMap((person) => [person?.name, person?.aliasname])
  // Only the names are lowered here, so the text must arrive in lower case already.
  return [name, store.courses.get(courseId)?.name, ...people].some((each) => each?.toLowerCase().includes(text))
}

/**
 * The last lesson is recognised by object identity, so the hour must be the stored object and not
 * a copy. The teacher's name comes from the hour's formerTeachers if it has them, whereas isSelf
 * is judged on the class.
 */
function scheduled(store: Store, hour: ClassHour, ownClass: Class, member: OrgTeacher): ScheduledClasshour {
  const students = studentsOf(store, hour)
  return {
    classhourId: hour.id,
    classId: ownClass.id,
    className: ownClass.name,
    roomId: hour.roomId ?? '',
    startTime: moment(hour, hour.startTime),
    endTime: moment(hour, hour.endTime),
    status: isDone(store, store.orgs.get(ownClass.orgId)!, hour) ? '已完成' : '未完成',
    isOpen: ownClass.isOpen,
    lastClassHour: lessonsOf(store, ownClass).at(-1) === hour,
    isSelf: isTaughtBy(ownClass, member),
    teacherName: store.orgTeachers.get((hour.formerTeachers ?? ownClass).mainTeachId)?.aliasname ?? '',
    ageMin: ownClass.age[0],
    ageMax: ownClass.age[1],
    totalStuCount: students.length,
    stuNames: students.map(({ name }) => name),
  }
}

export default {
  /** A week of class hours by room. A search narrows the rooms to those where it found some. */
  getclasshourschedule(sent, { store, requireTag, now }) {
    const { orgId, type, selectedDate, seachName = '', orgTeacherId, classId } = sent
    const subject = sent.subject || sent.subjectId
    const isSupervision = sent.scheduleViewType === '监察课表'
    const member = requireTag(orgId, isSupervision ? 'jiaowu_tag' : 'kebiao_tag')
    // Each view has one tag to get in and another to see everybody's classes. Without the second,
    // only classes that isTaughtBy accepts for the member remain.
    const seesOwnOnly = !member.tags.includes(isSupervision ? 'jiaowu_all_tag' : 'kb_all_tag')
    const text = seachName.trim().toLowerCase()
    const teacher = store.orgTeachers.get(orgTeacherId)
    const days = weekAround(selectedDate ?? now.getTime())

    const events: ScheduledClasshour[] = []
    for (const hour of days.flatMap((day) => store.classHours.where('date', day))) {
      const ownClass = store.classes.get(hour.classId)!
      if (hour.state !== '正常' || ownClass.orgId !== member.orgId) continue
      if (seesOwnOnly && !isTaughtBy(ownClass, member)) continue
      if (classId && ownClass.id !== classId) continue
      // An id that belongs to no teacher gives no events; an empty one turns this filter off.
      if (orgTeacherId && !(teacher && isTaughtBy(ownClass, teacher))) continue
      if (!isAbout(store.courses.get(ownClass.courseId)!, subject)) continue
      // Standing last, the name search looks up students only for hours that passed all the other
      // conditions.
      if (text && !isNamed(store, hour, ownClass, text)) continue
      const event = scheduled(store, hour, ownClass, member)
      // For other types the names are emptied, but totalStuCount keeps the real number.
      events.push(type === '生成课表' ? event : { ...event, stuNames: [] })
    }
    // The entry for all subjects is no search, and neither is a class or teacher filter, so rooms
    // without events stay in the answer then.
    const isSearched = text !== '' || (subject && subject !== allSubjects)
    const rooms = roomsOf(store, member.orgId).filter(
      ({ id }) => !isSearched || events.some(({ roomId }) => roomId === id),
    )
    return {
      rooms: rooms.map(({ id, name, personLimit }) => ({ id, name, personLimit })),
      duration: { startTime: new Date(days[0]).getTime(), endTime: new Date(days[6]).getTime() },
      events,
    }
  },
} satisfies Actions<'classhour'>
