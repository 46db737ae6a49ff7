import { expect, test } from 'vitest'
import { openTransferSchool } from '../../../test/openTransferSchool'

test('several students are handed back, with those that the list lacks and without those that are left out', async () => {
  const { app, taps, courseId, one, two, three } = await openTransferSchool()
  const asked = await app.ask('addStu', { type: 4, courseId, hascheckedlist: [7], delStuIdList: [String(two.stuId)] })
  await app.type('搜索学员姓名昵称', 'oy')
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
  await told('请选择至少1个学员！')
  await taps('全选', '完成')
  expect(app.sent('/classstudent/addStudent')).toEqual([{ classId: saturday.id, type: 1, stuIdList: [three.stuId] }])
  expect(store.classStudents.where('classId', saturday.id)).toHaveLength(3)
})
