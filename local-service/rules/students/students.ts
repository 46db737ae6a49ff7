/*
 * Finds students within an institution and registers new ones. A registration first looks for the
 * same child, siblings and namesakes, then checks the teacher and the referrer, and only then
 * writes the student, the enrollment and one parent. The rows are written in that order because
 * each later one needs an id from those before it.
 */
import type { ReceivedStudent } from '#contracts/newEnroll/wizards'
import type { EnrollState, EntryStu } from '@/records/enrolment'
import { dateToStr, timeOf } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Enrollment, Id } from '../../records'
import type { Store } from '../../store'
import { ageOn } from './birthdays'

/** A student of the caller's institution. */
export function ownEnrollment({ store, staffOf }: Context, id: Id): Enrollment {
  const enrollment = store.enrollments.get(id)
  if (!enrollment) throw new Refused('该学员不存在')
  // Called for its check alone: the enrollment is returned only if this call does not throw.
  staffOf(enrollment.orgId)
  return enrollment
}

/** A child's place in an institution. */
export function enrollmentIn(store: Store, orgId: Id, stuId: Id): Enrollment {
  // One child record can have enrollments in several institutions, so the institution has to be
  // matched as well.
  const enrollment = store.enrollments.where('stuId', stuId).find((each) => each.orgId === orgId)
  if (!enrollment) throw new Refused('该学员不存在')
  return enrollment
}

export const enrollStateOf = ({ state }: Enrollment): EnrollState => (state === '潜在' ? '待跟进' : state)

export const sexText = (sex: 0 | 1) => (sex ? '男' : '女')

/** What speaks against registering a child with a parent's phone: the child itself, its siblings, or namesakes. */
export function findDuplicates(store: Store, orgId: Id, name: string, phone: string, today: string): EntryStu {
  const all = store.enrollments.where('orgId', orgId).map((enrollment) => ({
    enrollment,
    student: store.students.get(enrollment.stuId)!,
    phones: store.parents.where('enrollId', enrollment.id).map((parent) => parent.phone),
  }))
  // A shared phone outranks a shared name. The same phone and name give type 3, the same phone
  // with other names type 1, and the same name under another phone type 2.
  const family = all.filter(({ phones }) => phones.includes(phone))
  const same = family.find(({ student }) => student.name === name)
  if (same) return { type: 3, enrollState: enrollStateOf(same.enrollment) }
  if (family.length) return { type: 1, stus: family.map(({ student }) => student.name) }
  const sameStuNames = all
    .filter(({ student }) => student.name === name)
    .map(({ student, phones }) => ({
      stuSex: sexText(student.sex),
      stuAge: ageOn(student.birthday, today),
      phone: phones[0] ?? '',
    }))
  return sameStuNames.length ? { type: 2, sameStuNames } : { type: 0 }
}

/** What is known of a new student: all but the institution and the required fields may be left out. */
export type NewStudent = Pick<ReceivedStudent, 'orgId' | 'mustFillIn'> & {
  enrollTeacherId?: Id
  chooseFillIn?: Partial<ReceivedStudent['chooseFillIn']>
}

/** Stores a prospective student with one parent. A child who is registered already is refused. */
export function registerStudent(store: Store, sent: NewStudent, now: Date): Enrollment {
  const today = dateToStr(now)
  const { orgId, enrollTeacherId, mustFillIn, chooseFillIn: more = {} } = sent
  const { name, relationship, sex, userPhone, age } = mustFillIn
  const found = findDuplicates(store, orgId, name, userPhone, today)
  // Only type 3 stops the registration; siblings and namesakes are let through.
  if (found.type === 3) throw new Refused(`学员已存在于 ${found.enrollState} 列表，请勿重复登记`)
  // A teacher chosen in the form takes precedence over the one passed alongside it.
  const teacherId = more.enrollTeachId ?? enrollTeacherId
  // The id may be the teacher's membership id or teacherId. With no id given nothing matches, and
  // the student is stored without a teacher.
  const teacher = store.orgTeachers
    .where('orgId', orgId)
    .find((each) => teacherId && [each.id, each.teacherId].includes(teacherId))
  if (teacherId && !teacher) throw new Refused('招生老师不是本机构的老师')
  // An unknown referrer is refused like one from another institution, since the missing orgId
  // differs too. All refusals come before the first write, so none leaves a half-stored student.
  if (more.referrerId && store.enrollments.get(more.referrerId)?.orgId !== orgId) throw new Refused('推荐人不存在')

  // Without a birthday, January 1 of the year that fits the age is stored: age 6 in 2026 gives
  // 2020/01/01.
  const student = store.students.add({
    name,
    aliasname: more.aliasName || name,
    sex: sex ? 1 : 0,
    birthday: more.stuBirthday || `${Number(today.slice(0, 4)) - age}/01/01`,
    portraitLink: more.headIco ?? '',
    schoolName: more.stuSchoolName ?? '',
    gradeName: more.stuGradeName,
    className: more.stuClassName,
    idType: more.idType,
    idNumber: more.idNumber,
    nationality: more.nationality,
    nation: more.nation,
    addressId: more.addressId,
  })
  const enrollment = store.enrollments.add({
    orgId,
    stuId: student.id,
    state: '潜在',
    followTeacherId: teacher?.id,
    originType: more.originType || '到访',
    referrerId: more.referrerId,
    remark: more.remark,
    createDate: today,
    createTime: timeOf(now),
  })
  // A parent without a name is called after the child, such as 林小满 and 妈妈 giving 林小满妈妈.
  const parent = { name: more.userName || name + relationship, phone: userPhone, role: relationship }
  store.parents.add({ ...parent, enrollId: enrollment.id, isActive: false })
  return enrollment
}
