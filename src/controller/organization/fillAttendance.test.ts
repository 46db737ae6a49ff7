/*
 * Plays the attendance screen through the running app. Two saves are refused, first for the main
 * teacher and then for an unmarked student, before a third one goes through and is compared with
 * the request and the store.
 */
import { expect, test } from 'vitest'
import { entriesOf } from '#service/rules/fees/ledger'
import { openApp } from '../../../test/app/openApp'
import { aLesson } from '../../../test/schools/lesson'

const filling = '/classhour/fillattendanceforstudent'

test('it takes a main teacher and every student; a picker that was left records nobody', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { hour, teacher } = aLesson(store)
  await app.go('fillAttendance', { classhourid: hour.id })
  await app.tap('保存')
  expect(app.text()).toContain('请选择主课老师')
  await app.tap('确定')

  await app.tap('安安缺勤')
  await app.tap('贝贝缺勤')
  await app.tap('添加主课老师')
  await app.tap(teacher.name)
  await app.tap('完成')
  await app.tap('添加助教老师')
  // Whoever is main teacher is left out of the assistants' picker.
  expect(app.text()).not.toContain(teacher.name)
  await app.tap('取消')
  await app.tap('添加主课老师')
  // The picker opens with the present main teacher ticked, so finishing it untouched keeps that
  // choice.
  await app.tap('完成')
  await app.tap('保存')
  expect(app.text()).toContain('学生考勤未完成')
  await app.tap('确定')

  await app.tap('晨晨出勤')
  await app.tap('保存')
  expect(app.sent(filling)).toMatchObject([{ mainTeacherId: teacher.id, subTeacherId: '' }])
  // The first two were both sent as `type: false`; the service itself tells truancy from leave.
  expect(entriesOf(store, hour).map(({ state }) => state)).toEqual(['旷课', '请假', '出勤'])
  expect(store.teacherAttendance.where('classhourId', hour.id)).toMatchObject([
    { orgTeacherId: teacher.id, role: '主课老师' },
  ])
  expect(app.screen()).toBe('classAttendace')
})
