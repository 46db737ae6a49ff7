/*
 * Checks that correcting a student's marks stores nothing when it is refused, once for a lesson
 * that has not begun and once for a caller without the right.
 */
import { expect, test } from 'vitest'
import { aLesson } from '../../../test/schools/lesson'
import { askAs } from '../../../test/service/askAs'
import { balanceOf } from '../../rules/fees/ledger'
import { seed } from '../../seed/index'
import { Service } from '../../service'

test.each([
  ['13800000001', '班级尚未开始，不能提前打考勤'],
  ['13800000003', '您尚无此权限，请联系机构管理老师!'],
])('a correction by %s is refused as a whole: %s', async (phone, errorMsg) => {
  const service = new Service({ seed })
  const { last, next, students, charges } = aLesson(service.store)
  const reply = await askAs(service, phone)('/classhourstudent/classhoursCompleteTheSituationToAttendance', {
    teacherId: service.store.orgTeachers.find((each) => each.phone === phone)!.id,
    stuId: students[1].stuId,
    classhourStudentAttendanceList: [last, next].map(({ id }) => ({ id, type: '出勤' })),
  })
  expect(reply).toMatchObject({ errorMsg })
  // The past lesson comes first in the list. Storing marks one by one would have used a class hour
  // before the later lesson was refused.
  expect(balanceOf(service.store, charges[1]).used).toBe(0)
})
