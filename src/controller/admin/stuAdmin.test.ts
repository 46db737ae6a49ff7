/*
 * Drives the roster screen of a school with one added class student and checks the sort rules it
 * sends, the counts it tells and the rows it shows.
 */
import { expect, test } from 'vitest'
import { aClassStudent } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'

test('the roster is sorted, and filtered by kind and by class', async () => {
  const { app, store, enrollId, classId } = await openFeeSchool()
  aClassStudent(store, { classId, enrollId })
  const sent = () => app.sent('/enroll/selectstudenthomepage')
  await app.go('stuAdmin')
  for (const text of ['入学', '姓名', '姓名']) await app.tap(text)
  expect(sent().map(({ sortRule }) => sortRule)).toEqual(['入学时间倒排', '入学时间正排', '姓名正排', '姓名倒排'])

  for (const text of ['全部', '流失学员']) await app.tap(text)
  const lost = store.enrollments
    .where('orgId', store.enrollments.get(enrollId)!.orgId)
    .filter(({ state }) => state === '流失')
  expect(app.text()).toContain(`共筛选出${lost.length}位学员！`)
  expect(app.text()).not.toContain('测小雨')

  for (const text of ['全部班级', '陶艺一班', '确认']) await app.tap(text)
  // The class choice has put status and sort column back to their defaults, but the direction of
  // 入学时间, turned by the first tap, stays 正排.
  expect(sent().at(-1)).toMatchObject({ classId, leftTag: '', sortRule: '入学时间正排' })
  expect(app.text()).toMatch(/测小雨.*在读班级:\s*陶艺一班/s)
  expect(app.text()).toContain('共筛选出1位学员！')
})
