import type { Charge, Class } from '#service/records/index'
import type { Store } from '#service/store'
import { aCharge, aClass, aClassHour, aClassStudent, aCourse, aMark, aStudent } from './builders'

/**
 * Two classes of one course around Wednesday, 2026/12/16: "围棋甲班" on Saturdays and "围棋乙班" on Sundays. In the first,
 * 欧阳一 was on leave on the 5th and truant on the 12th, and 司马二 was on leave on the 12th; 上官三 is in the second.
 */
export function transferSchool(store: Store, terms: Partial<Charge> = {}) {
  const { id: courseId, orgId } = aCourse(store, { name: '围棋启蒙' })
  const { id: mainTeachId } = store.orgTeachers.find(({ name }) => name === '周敏')!

  function classOn(name: string, week: string, days: string[]) {
    const dates = days.map((day) => `2026/12/${day}`)
    const courseTimes = [{ week: [week], startTime: '09:00', endTime: '10:00' }]
    const made = aClass(store, {
      name,
      courseId,
      mainTeachId,
      courseTimes,
      startDate: dates[0],
      endDate: dates.at(-1)!,
    })
    return { ...made, hours: dates.map((date) => aClassHour(store, { classId: made.id, date }).id) }
  }
  function studentOf({ id: classId }: Class, name: string) {
    const { id: enrollId, stuId } = aStudent(store, name)
    const { id: chargeId } = aCharge(store, { enrollId, courseId, name: '围棋费用', ...terms })
    aClassStudent(store, { classId, enrollId, chargeId })
    return { enrollId, stuId, chargeId }
  }

  const saturday = classOn('围棋甲班', '六', ['05', '12', '19', '26'])
  const sunday = classOn('围棋乙班', '日', ['06', '13', '20', '27'])
  const [one, two, three] = [studentOf(saturday, '欧阳一'), studentOf(saturday, '司马二'), studentOf(sunday, '上官三')]
  for (const [{ enrollId, chargeId }, classhourId, state] of [
    [one, saturday.hours[0], '请假'],
    [one, saturday.hours[1], '旷课'],
    [two, saturday.hours[0], '出勤'],
    [two, saturday.hours[1], '请假'],
  ] as const) {
    aMark(store, { classhourId, enrollId, chargeId, state, hours: state === '请假' ? 0 : 1 })
  }
  return { orgId, courseId, orgTeacherId: mainTeachId, saturday, sunday, one, two, three }
}
