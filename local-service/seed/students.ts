/*
 * Builds the students from the classes outwards: each place in a class is filled with a known or
 * new child, past attendance is drawn, and a charge is made that covers the hours used. Then come
 * students who wait for a class, leads with some trial bookings, and those who left. One random
 * source runs through all of it, shared with the registry and the cash desk, so the order of the
 * steps is part of the result. The classes and their lessons have to be in the store before.
 */
import type { Class, Enrollment, Id, Org, StudentAttendance } from '../records'
import { overlaps } from '../rules/classes/clashes'
import type { Store } from '../store'
import { cashDesk, standingOf } from './charges'
import { registry } from './children'
import type { InstitutionPlan } from './institutions'
import { Random } from './random'

/** What some parents answered before today's lesson, by the student's place in the class. */
const answers = [
  { comes: true, reason: '' },
  { comes: true, reason: '' },
  undefined,
  { comes: true, reason: '' },
  { comes: false, reason: '发烧了，在家休息' },
  undefined,
  undefined,
]

/**
 * Remembers the classes a child has so far, against which `findChild` tests the next one.
 */
interface Child {
  enrollment: Enrollment
  age: number
  classes: Class[]
}

/** Students with what they paid, their classes, and the attendance of the lessons that were held. */
export function seedStudents(store: Store, org: Org, plan: InstitutionPlan, classes: Class[], today: string) {
  // Every draw moves this source on, so adding, dropping or moving one changes all students after
  // it.
  const random = new Random(plan.seed)
  const register = registry(store, org, today, random)
  const pay = cashDesk(store, today, random)
  const children: Child[] = []
  // Splits each course time into one entry per weekday, which `overlaps` can compare: a time on
  // two days becomes two entries.
  const weekly = new Map(
    classes.map((each) => [
      each,
      each.courseTimes.flatMap(({ week, ...time }) => week.map((date) => ({ date, ...time }))),
    ]),
  )
  const coincide = (a: Class, b: Class) =>
    weekly.get(a)!.some((one) => weekly.get(b)!.some((other) => overlaps(one, other)))

  // Returns a child who fits the class by age, doesn't take the same course yet and is free at its
  // times. It tries a known child in up to 40% of cases, and only once; if that one doesn't fit, a
  // new child is registered.
  function findChild(ownClass: Class): Child {
    const [youngest, oldest] = ownClass.age
    const isFree = ({ age, classes }: Child) =>
      age >= youngest &&
      age <= oldest &&
      classes.every((each) => each.courseId !== ownClass.courseId && !coincide(each, ownClass))
    if (random.next() < 0.4 && children.length) {
      const known = random.pick(children)
      if (isFree(known)) return known
    }
    const age = random.between(youngest, oldest)
    const child = { enrollment: register(age, '在读', random.between(200, 500)), age, classes: [] }
    children.push(child)
    return child
  }

  // Counts on across the classes, so that `standingOf` goes through its cases over the whole
  // school and doesn't restart in each class.
  let places = 0
  for (const [index, ownClass] of classes.entries()) {
    // The plan's classes and `classes` are matched by index, so they have to be in the same order.
    const size = plan.classes[index][5]
    const course = store.courses.get(ownClass.courseId)!
    const teacher = store.orgTeachers.get(ownClass.mainTeachId)!
    const hours = store.classHours.where('classId', ownClass.id)
    const held = hours.filter(({ date }) => date < today)
    const todays = hours.find(({ date }) => date === today)

    for (let place = 0; place < size; place++) {
      const child = findChild(ownClass)
      child.classes.push(ownClass)
      const { id: enrollId } = child.enrollment
      // In each class of the sample teacher one student has no leave left.
      const isOftenAway = place === 2 && teacher.phone === '13800000003'
      // Drawn before the payment, because the hours used depend on it.
      const states = held.map((_, lesson): StudentAttendance['state'] => {
        // Drawn also for the student who is often away, so that this case doesn't shift the
        // numbers of the others.
        const luck = random.next()
        // Of 10 lessons held, the first 7 are attended and the last 3 are leave.
        if (isOftenAway) return lesson < held.length - 3 ? '出勤' : '请假'
        // 0.93 is leave and 0.98 an absence without leave.
        return luck < 0.9 ? '出勤' : luck < 0.97 ? '请假' : '旷课'
      })
      // Only leave costs nothing; an absence without it uses hours too. With 10 lessons, 2 of them
      // leave, and 2 hours each, 16 are used.
      const used = states.filter((state) => state !== '请假').length * ownClass.courseMinusNum
      const standing = isOftenAway ? { leaveTimes: '3' } : standingOf(places++)
      // The charge comes before the place and the attendance, as both store its id.
      const chargeId = pay(child.enrollment, course, used, standing)
      store.classStudents.add({ classId: ownClass.id, enrollId, chargeId, joinDate: ownClass.startDate })

      const mark = (classhourId: Id, rest: Pick<StudentAttendance, 'state'> & Partial<StudentAttendance>) =>
        store.studentAttendance.add({ classhourId, enrollId, chargeId, label: '', hours: 0, ...rest })
      for (const [lesson, { id }] of held.entries()) {
        const hours = states[lesson] === '请假' ? 0 : ownClass.courseMinusNum
        mark(id, { state: states[lesson], hours, orgTeacherId: teacher.id })
      }
      // Repeats after seven places: 2, 5 and 6 haven't answered, and 4 stays at home.
      const parentAnswer = answers[place % answers.length]
      if (todays && parentAnswer) mark(todays.id, { state: '未处理', parentAnswer })
      if (course.courseType === '一对一') {
        // A one-to-one class is named after its student; with several, the last would give the
        // name.
        ownClass.name = `${course.name}${store.students.get(child.enrollment.stuId)!.name}`
      }
    }
    // Outside the loop over places, so that teachers are entered once per lesson and not once per
    // student.
    for (const { id: classhourId } of held) {
      store.teacherAttendance.add({ classhourId, orgTeacherId: teacher.id, role: '主课老师' })
      if (!ownClass.pkTeachId) continue
      store.teacherAttendance.add({ classhourId, orgTeacherId: ownClass.pkTeachId, role: '助教老师' })
    }
  }

  // Paid for a course, and waits for a place in a class; every third has paid twice, the last not yet.
  const courses = new Map(store.courses.where('orgId', org.id).map((course) => [course.name, course]))
  // Fills the school up to the planned number. With 200 planned and 180 in classes, 20 wait: the
  // last pays nothing, and numbers 1, 4, 7 and so on pay twice.
  for (let waiting = 0; children.length + waiting < plan.students; waiting++) {
    const course = courses.get(plan.waitingFor[waiting % plan.waitingFor.length])!
    const enrollment = register(random.between(...course.age), '在读', random.between(1, 20))
    if (children.length + waiting === plan.students - 1) continue
    pay(enrollment, course)
    if (waiting % 3 === 1) pay(enrollment, course)
  }

  for (let lead = 0; lead < plan.leads; lead++) {
    const enrollment = register(random.between(4, 10), '潜在', random.between(0, 30))
    const ownClass = classes[lead * 4]
    // Only the first three leads book a trial, in classes 0, 4 and 8 where these exist; the rest
    // are just registered.
    if (lead > 2 || !ownClass) continue
    // Such a class needs a lesson after today, since the result is used without a check.
    const next = store.classHours.where('classId', ownClass.id).find(({ date }) => date > today)!
    const booking = {
      classhourId: next.id,
      enrollId: enrollment.id,
      state: '未处理',
      label: '预约试课',
      hours: 0,
    } as const
    store.studentAttendance.add(booking)
  }
  for (let lost = 0; lost < plan.lost; lost++) {
    const course = random.pick([...courses.values()])
    // Those who left get a charge with no hours used and none left.
    pay(register(random.between(...course.age), '流失', random.between(200, 500)), course, 0, { left: 0 })
  }
}
