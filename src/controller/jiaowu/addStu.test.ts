/*
 * Drives the screen for choosing students through the app and checks both of its results. With a
 * type the choice is handed back to the caller; without one it is sent to the class. The tests
 * read the requests sent, the stored class students and the messages shown.
 */
import { expect, test } from 'vitest'
import { unitPriceOf } from '#service/rules/classes/courses'
import { aCharge, aCourse, aStudent } from '../../../test/schools/builders'
import { openTransferSchool } from '../../../test/schools/openTransferSchool'

test('several students are handed back, with those that the list lacks and without those that are left out', async () => {
  const { app, taps, courseId, one, two, three } = await openTransferSchool()
  // The list has no student 7, so he must come back untouched. The id to leave out is a string on
  // purpose, since ids are compared whatever their type.
  const asked = await app.ask('addStu', { type: 4, courseId, hascheckedlist: [7], delStuIdList: [String(two.stuId)] })
  await app.type('搜索学员姓名昵称', 'oy')
  // Under the search 全选 ticks the matching rows, here 欧阳一; he stays ticked when the search is
  // cleared.
  await app.tap('全选')
  await app.type('搜索学员姓名昵称', '')
  expect(app.text()).not.toContain('司马二')
  await taps('上官三', '完成')
  expect(asked.answer!.hascheckedlist).toEqual([7, one.stuId, three.stuId])
})

test('without a type the chosen students come into the class', async () => {
  const { app, store, taps, told, courseId, saturday, three } = await openTransferSchool()
  await app.go('addStu', { classId: saturday.id, courseId })
  await taps('欧阳一', '完成')
  // 欧阳一 is in the class already, so tapping him alone counts as choosing nobody.
  await told('请选择至少1个学员！')
  await taps('全选', '完成')
  expect(app.sent('/classstudent/addStudent')).toEqual([{ classId: saturday.id, type: 1, stuIdList: [three.stuId] }])
  expect(store.classStudents.where('classId', saturday.id)).toHaveLength(3)
})

test.each([
  ['非意向课程-相同单价基准（单选）', 2, '同价', '异价'],
  ['非意向课程-不同单价基准（单选）', 3, '异价', '同价'],
] as const)(
  'one student of another course comes into the class with a charge: %s',
  async (kind, type, listed, hidden) => {
    const { app, store, taps, told, courseId, saturday, orgTeacherId } = await openTransferSchool()
    const price = unitPriceOf(store, store.courses.get(courseId)!)
    const other = aCourse(store)
    const { id: enrollId, stuId } = aStudent(store, '东方四')
    aCharge(store, { enrollId, courseId: other.id, name: '同价费用', unitPrice: price })
    // A difference of 1 is enough to move a charge from the one kind to the other.
    aCharge(store, { enrollId, courseId: other.id, name: '异价费用', unitPrice: price + 1 })
    if (type === 3) store.orgTeachers.get(orgTeacherId)!.tags.push('guanli_tag')

    await app.go('addStu', { classId: saturday.id, courseId, kind })
    await app.type('搜索学员姓名昵称', '东方')
    await app.tap('东方四')
    expect(app.text()).not.toContain(`${hidden}费用`)
    // Cancelling the choice of a charge leaves the student unticked, which is why 完成 is refused
    // next.
    await told('请选择费用', '取消')
    await app.tap('完成')
    await told('请选择至少1个学员！')

    await taps('东方四', `${listed}费用`, '完成')
    const { id: spendId } = store.charges.find(({ name }) => name === `${listed}费用`)!
    expect(app.sent('/classstudent/addStudent')).toEqual([{ classId: saturday.id, type, stuId, spendId }])
    expect(store.classStudents.where('enrollId', enrollId)).toMatchObject([{ classId: saturday.id, chargeId: spendId }])
  },
)

test('a student whom a colleague has deleted meanwhile doesn’t keep the others out for good', async () => {
  const { app, store, taps, told, courseId, saturday, three } = await openTransferSchool()
  const { id: enrollId } = aStudent(store, '东方四')
  aCharge(store, { enrollId, courseId })
  await app.go('addStu', { classId: saturday.id, courseId })
  await taps('上官三', '东方四')
  // He is removed after he was ticked, so the first 完成 fails. The second must send 上官三 alone.
  store.enrollments.remove(enrollId)
  await taps('完成')
  await told('所选学员已不在该机构')
  await taps('完成')
  expect(app.sent('/classstudent/addStudent').at(-1)).toMatchObject({ stuIdList: [three.stuId] })
  expect(app.screen()).toBe('blank')
})
