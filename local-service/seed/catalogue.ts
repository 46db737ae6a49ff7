/*
 * Turns the plan of an institution into stored records. A plan refers to things by name, so the
 * order matters: courses need the fee standards, and classes need the teachers, venues and
 * courses, which are looked up in maps built after those were added. The lessons of a class are
 * laid out around today by timetable() and stored once the class has its id.
 */
import { toCents, yuanText } from '@/service/fees/money'
import { config } from '@/service/reference/config'
import { firstLevel } from '@/service/reference/subjectTable'
import { addDays } from '@/service/values/days'
import type { Class, Course, Org, PriceStandard } from '../records'
import { keepTimetable, newTimetable, reconcile, type Timetable } from '../rules/classes/schedule'
import type { Store } from '../store'
import type { ClassPlan, InstitutionPlan } from './institutions'
import { addTeacher, addUser } from './people'

const money = (yuan: number) => yuanText(toCents(yuan))

/** What a school sells: class hours bought and given, how long they can be used, the leaves, and the part of the price. */
const packs = [
  ['季度卡', 12, 0, '4月', '3', 1],
  ['半年卡', 24, 2, '8月', '6', 0.95],
  ['年卡', 48, 6, '14月', '不限次数', 0.9],
] as const

/**
 * Adds a fee standard with its packs, and a trial pack that refers to it. At a unit price of 100
 * yuan the 半年卡 sells 24 class hours and gives 2, with an original price of 2400 and a price of
 * 2280.
 */
function addStandard(store: Store, orgId: number, [name, unitPrice, trialPrice]: InstitutionPlan['standards'][number]) {
  const standard = store.priceStandards.add({
    orgId,
    name,
    isEnable: true,
    singleTryCoursePrice: money(trialPrice),
    unitPriceStandard: money(unitPrice),
    pricePack: packs.map(([packName, buyNum, giveNum, validTime, leaveNum, part]) => ({
      id: store.newId(),
      name: packName,
      buyNum,
      giveNum,
      validTime,
      originalPrice: money(unitPrice * buyNum),
      price: money(Math.round(unitPrice * buyNum * part)),
      leaveNum,
      stuPayLimit: '不限',
      hasMaterialCost: name.startsWith('美术'),
      hasSee: true,
      remarks: '',
    })),
    remarks: '开课后两周内可退未上课时费用。',
  })
  store.trialPacks.add({
    orgId,
    name: '体验课',
    price: money(trialPrice * 1.5),
    classhourNum: 2,
    validTime: '1月',
    remarks: '每位学员限购一次',
    shares: [{ id: store.newId(), standardId: standard.id }],
  })
  return standard
}

function addCourse(
  store: Store,
  orgId: number,
  [name, subject, age, , stuNum, courseInfo]: InstitutionPlan['courses'][number],
  standard: PriceStandard,
) {
  // The subject has to be two names joined by " - ", because the second is the key to the course's
  // picture.
  return store.courses.add({
    orgId,
    name,
    courseType: stuNum === 1 ? '一对一' : '班级教学',
    subject: `${firstLevel} - ${subject}`,
    courseImg: config.courseBgImg[subject.split(' - ')[1]]!,
    age,
    stuNum,
    courseTotalNum: 9,
    weekNum: 1,
    spendId: standard.id,
    isReduceHour: true,
    courseExtendNum: '不限次数',
    absenceNum: '不限次数',
    isCollectMakeup: false,
    imgs: [],
    courseInfo,
    isCourse: true,
  })
}

/** Each weekday comes once in a week, whichever day today is: so a class always has as many lessons behind it. */
function timetable([, , , , time, , more]: ClassPlan, roomId: number, today: string): Timetable {
  const { weeks: [begin, end] = [-3, 6], days } = more ?? {}
  // The first group also takes the space after the weekdays, so it is trimmed below; otherwise the
  // space would count as a weekday. With a time alone the group is empty.
  const [, week, startTime, endTime] = /^(\D*) ?(\S+)-(\S+)$/.exec(time)!
  if (!days) {
    const courseTimes = [{ week: [...week.trim()], startTime, endTime }]
    // Two weekdays over the default weeks, -3 to 6, give 2 * 9 = 18 lessons, beginning 21 days
    // before today.
    const courseTotalNum = courseTimes[0].week.length * (end - begin)
    const startDate = addDays(today, 7 * begin)
    return reconcile(newTimetable(roomId), { courseTimes, courseTotalNum, startDate }, 'courseTotalNum', today)
  }
  // The offsets must be in ascending order and at least one, since the first and last dates become
  // the start and end of the class.
  const dates = days.map((day) => addDays(today, day))
  return {
    ...newTimetable(roomId),
    startDate: dates[0],
    endDate: dates.at(-1)!,
    hours: dates.map((date) => ({ date, startTime, endTime, roomId, theme: '', type: '正常', note: '' })),
  }
}

/** The institution's staff, venues, fee standards, courses, and classes with their class hours. */
export function seedCatalogue(store: Store, org: Org, plan: InstitutionPlan, today: string): Class[] {
  plan.staff.forEach(([name, sex, tags], index) => {
    // The last character of the invite code keeps the numbers of two institutions apart, so it has
    // to differ between them; the place in the staff list, from 001, does so within one.
    const phone = `139${org.inviteCode.slice(-1)}0000${String(index + 1).padStart(3, '0')}`
    const person = { phone, name, aliasname: `${name[0]}老师`, sex, tags: tags.split(' ') }
    addTeacher(store, addUser(store, phone).id, person, [org])
  })
  for (const [name, personLimit, detailInfo] of plan.rooms)
    store.rooms.add({ orgId: org.id, name, personLimit, detailInfo })
  const standards = plan.standards.map((standard) => addStandard(store, org.id, standard))
  for (const course of plan.courses) addCourse(store, org.id, course, standards.find(({ name }) => name === course[3])!)

  // Gives whole rows by name, not ids, and only those of this institution. Of two rows with the
  // same name the later one wins, so names in a plan should be unique.
  const ids = <Row extends { id: number; orgId: number; name: string }>(rows: Iterable<Row>) =>
    new Map([...rows].filter(({ orgId }) => orgId === org.id).map((row) => [row.name, row]))
  const teachers = ids(store.orgTeachers)
  const rooms = ids(store.rooms)
  const courses = ids<Course>(store.courses)
  return plan.classes.map((each) => {
    const [name, courseName, teacher, room, , , more = {}] = each
    const course = courses.get(courseName)!
    // The hours are split off so that the class record gets only the other fields of the
    // timetable; keepTimetable receives both together again.
    const { hours, ...dates } = timetable(each, rooms.get(room)!.id, today)
    const added = store.classes.add({
      ...dates,
      orgId: org.id,
      courseId: course.id,
      name,
      age: more.ages ?? course.age,
      mainTeachId: teachers.get(teacher)!.id,
      pkTeachId: more.assistant ? teachers.get(more.assistant)!.id : undefined,
      bxTeachId: [],
      classType: more.minus ? '主题活动' : '常规班级',
      classModel: more.days ? '按日期排课' : '按周排课',
      courseMinusNum: more.minus ?? 1,
      fullClassNum: course.stuNum,
      isOpen: more.isOpen ?? true,
    })
    keepTimetable(store, added, { ...dates, hours })
    return added
  })
}
