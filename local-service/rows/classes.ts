import type { AdjustableClass } from '@/records/adjustment'
import type { ClassRow } from '@/records/classInfo'
import { showAges } from '@/service/classes/ageRange'
import type { Class, OrgTeacher } from '../records'
import { canDeleteClass, looksAfter } from '../rules/classes/classes'
import { placesIn } from '../rules/classes/classStudents'
import { lessonsOf } from '../rules/classes/schedule'
import type { Store } from '../store'

/** A line for each of a class's weekly slots. */
export const slotLines = ({ courseTimes }: Class) =>
  courseTimes.map((slot) => `${slot.startTime}-${slot.endTime} ${slot.week.map((day) => `周${day}`).join('、')}`)

/** A class in the academic-affairs tab; what creates or changes one answers with it too. */
export function classRow(store: Store, ownClass: Class, today: string): ClassRow {
  const { id, name, age, isOpen, courseId, roomId, mainTeachId, startDate, endDate } = ownClass
  const course = store.courses.get(courseId)!
  return {
    id,
    name,
    imgUrl: course.courseImg,
    type: isOpen ? '已开放' : '已关闭',
    state: endDate < today ? '已结束' : '进行中',
    courseName: course.name,
    courseType: course.courseType,
    age: age.join('-'),
    stuNum: placesIn(store, id, today).length,
    courseNum: lessonsOf(store, ownClass).length,
    room: store.rooms.get(roomId)?.name ?? '',
    mainTeach: store.orgTeachers.get(mainTeachId)?.name ?? '',
    classTime: slotLines(ownClass).join(' | '),
    courseTime: `${startDate}-${endDate}`,
    time: id,
    isDelete: canDeleteClass(store, ownClass),
  }
}

/** A class where one is chosen to change its class hours. */
export function adjustableClass(store: Store, ownClass: Class, today: string): AdjustableClass {
  const { id, name, courseName, mainTeach, age, imgUrl, classTime } = classRow(store, ownClass, today)
  return {
    classId: id,
    className: name,
    courseName,
    classTeacher: mainTeach,
    classAge: showAges(age),
    classLogo: imgUrl,
    classTime: String(classTime),
  }
}

/** The classes that a member of the institution looks after. */
export const classRows = (store: Store, member: OrgTeacher, today: string) =>
  store.classes
    .where('orgId', member.orgId)
    .filter((each) => looksAfter(member, each))
    .map((each) => classRow(store, each, today))
