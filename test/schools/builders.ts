import type {
  Charge,
  Class,
  ClassHour,
  ClassStudent,
  Course,
  PriceStandard,
  StudentAttendance,
  Work,
} from '#service/records/index'
import { payInto } from '#service/rules/fees/charges'
import type { Store } from '#service/store'

/** Records for a test: each builder stores one, with what the test says about it and plain values for the rest. */

const firstOrg = ({ orgs }: Store) => [...orgs][0]?.id ?? 1

/** A price pack as a form sends it; it is stored only within its standard. */
export const termPack = {
  name: '期费',
  buyNum: 12,
  giveNum: '',
  validTime: '无期限',
  originalPrice: '1200.00',
  price: '1000.00',
  leaveNum: '3',
  stuPayLimit: '不限',
  hasMaterialCost: true,
  hasSee: true,
  remarks: '',
} as const

export const aStandard = (store: Store, given: Partial<PriceStandard> = {}) =>
  store.priceStandards.add({
    orgId: firstOrg(store),
    name: '测试收费标准',
    isEnable: true,
    singleTryCoursePrice: '50',
    unitPriceStandard: '100',
    pricePack: [],
    remarks: '',
    ...given,
  })

/** With a fee standard of its own, unless one is given. */
export const aCourse = (store: Store, given: Partial<Course> = {}) =>
  store.courses.add({
    orgId: firstOrg(store),
    name: '测试课程',
    courseType: '班级教学',
    subject: '素质教育 - 美术',
    courseImg: '',
    age: [3, 12],
    spendId: given.spendId ?? aStandard(store).id,
    isReduceHour: true,
    courseExtendNum: '不限次数',
    absenceNum: '不限次数',
    isCollectMakeup: false,
    imgs: [],
    courseInfo: '',
    isCourse: true,
    ...given,
  })

export const aClass = (store: Store, given: Partial<Class> = {}) =>
  store.classes.add({
    orgId: firstOrg(store),
    courseId: 0,
    name: '周六美术班',
    age: [3, 12],
    mainTeachId: 0,
    bxTeachId: [],
    classType: '常规班级',
    classModel: '按周排课',
    courseMinusNum: 1,
    courseTimes: [{ week: ['六'], startTime: '09:00', endTime: '10:00' }],
    startDate: '2026/09/05',
    endDate: '2026/09/26',
    isOpen: true,
    ...given,
  })

export const aClassHour = (store: Store, given: Partial<ClassHour> & Pick<ClassHour, 'classId'>) =>
  store.classHours.add({
    date: '2026/09/05',
    startTime: '09:00',
    endTime: '10:00',
    roomId: store.classes.get(given.classId)?.roomId,
    state: '正常',
    theme: '',
    ...given,
  })

/** Paid in full, unless it is said what was paid. */
export function aCharge(store: Store, { paidCents, ...given }: Partial<Charge> & { paidCents?: number } = {}) {
  const charge = store.charges.add({
    orgId: firstOrg(store),
    enrollId: 1,
    courseId: 0,
    name: '创意美术费用',
    type: '按课时缴费',
    unitPrice: 100,
    buyHours: 10,
    giveHours: 0,
    historyHours: 0,
    listCents: given.priceCents ?? 100_000,
    priceCents: 100_000,
    startDate: '',
    endDate: '',
    leaveTimes: '-1',
    ...given,
  })
  const payment = { cents: paidCents ?? charge.priceCents, date: '2026/08/01', payType: '微信' }
  payInto({ store, now: new Date(payment.date) }, charge, '缴费', payment, '')
  return charge
}

export const aClassStudent = (store: Store, given: Partial<ClassStudent> & Pick<ClassStudent, 'classId'>) =>
  store.classStudents.add({ enrollId: 1, joinDate: '2026/09/01', ...given })

export const aMark = (store: Store, given: Partial<StudentAttendance> & Pick<StudentAttendance, 'classhourId'>) =>
  store.studentAttendance.add({ enrollId: 1, state: '出勤', label: '', hours: 1, ...given })

/** Published, unless it is said to be a draft. */
export const aWork = (store: Store, given: Partial<Work> & Pick<Work, 'classhourId'>) =>
  store.works.add({ enrollId: 1, orgTeacherId: 0, savedAt: 0, text: '', medias: [], isDraft: false, ...given })

/** In reading, with a parent; returns the student's place in the institution. */
export function aStudent(store: Store, name: string, phone = '13900000000') {
  const student = { name, aliasname: name, sex: 0, birthday: '2019/06/01', portraitLink: '', schoolName: '' } as const
  const enrollment = store.enrollments.add({
    orgId: firstOrg(store),
    stuId: store.students.add(student).id,
    state: '在读',
    originType: '到访',
    createDate: '2026/08/01',
  })
  store.parents.add({ enrollId: enrollment.id, name: `${name}妈妈`, phone, role: '妈妈', isActive: true })
  return enrollment
}
