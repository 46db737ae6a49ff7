/*
 * Books students into a trial lesson, each with a charge they already have or with a pack bought
 * along the way. The tests follow the choice across screens: it has to survive a visit to the
 * charge form, and give way when a charge or the lesson has changed meanwhile. Lost replies are
 * covered as well, where the service did its work but the app never heard of it.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'
import { aTrialSchool } from '../../../test/schools/trialSchool'

/**
 * The lesson as the opener knows it, with its time as finished text; the store may have moved on
 * since.
 */
const lessonOf = ({ classId, hourIds }: ReturnType<typeof aTrialSchool>['clay']) => ({
  ...{ classId, classhourId: hourIds[0], className: '陶艺一班', time: '2026/12/16 周三 09:00-10:00' },
})

test('from the workspace, one student is booked from his charge and another from a pack bought on the spot', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { clay, aTrialCharge, left } = aTrialSchool(store)
  aTrialCharge()
  // This charge ended on 12/01, before the lesson on 12/16, so the second student needs a new one.
  aTrialCharge({ enrollId: aStudent(store, '测小风').id, name: '旧体验', endDate: '2026/12/01' })
  await app.go('jiaowuKaoQin', { id: clay.classId, classhourid: clay.hourIds[0] })
  await app.tap('预约试课')
  // Confirming with nobody chosen is refused, and the prompt closes without leaving the screen.
  await app.tap('确定')
  expect(app.text()).toMatch(/陶艺一班\s?12\/16 周三.*您至少要选择一个预约试课学员！/)
  await app.tap('确定')

  await app.type('搜索学员姓名昵称', '测小')
  await app.tap('测小雨')
  await app.tap('陶艺体验')
  await app.tap('测小风')
  await app.tap('三合一')
  // Looking at a pack and going back buys nothing, so the count stays at the first student alone.
  await app.back()
  expect(app.text()).toContain('已选择1名学员')
  await app.tap('测小风')
  expect(app.text()).toContain('旧体验 已过期')
  await app.tap('新增试课费用')
  await app.tap('三合一')
  // The renamed charge can be told apart from the pack 三合一 it was made from.
  await app.type('名称', '书法试课')
  await app.tap('保存')
  await app.tap('已选择2名学员')
  expect(app.text()).toContain('书法试课 余6课时 至2026/12/31')
  await app.tap('确定')

  expect([app.screen(), left()]).toEqual(['jiaowuKaoQin', [2]])
  expect(app.text()).toMatch(/测小雨.*测小风/)
})

test('a pack whose reply was lost is among the charges, and a booking whose reply was lost leaves the choice', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { clay } = aTrialSchool(app.service.store)
  await app.go('moreStuOrderTryCoursePack', lessonOf(clay))
  await app.type('搜索学员姓名昵称', '测小')
  for (const text of ['测小雨', '三合一']) await app.tap(text)
  await app.type('名称', '书法试课')
  // The charge is stored, but the app sees a failure and stays on the form.
  app.service.loseNext('/chargeTryClsh/addTryCourseCharge')
  for (const text of ['保存', '确定']) await app.tap(text)
  await app.back()
  // Back in the choice, the stored charge is offered under its typed name, so the student needn't
  // be charged again.
  for (const text of ['测小雨', '书法试课']) await app.tap(text)
  expect(app.text()).toContain('已选择1名学员')

  app.service.loseNext('/enrollaudition/orderTryCourseStus')
  await app.tap('确定')
  // The booking did go through, so keeping the student selected would invite booking her twice.
  expect(app.text()).not.toMatch(/测小雨|已选择1名学员/)
})

test('a charge that was used up meanwhile is refused, and then not offered again', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { clay, aTrialCharge } = aTrialSchool(app.service.store)
  const charge = aTrialCharge()
  await app.go('moreStuOrderTryCoursePack', lessonOf(clay))
  await app.type('搜索学员姓名昵称', '测小')
  for (const text of ['测小雨', '陶艺体验']) await app.tap(text)
  // The hours run out after the charge was chosen, so the screen still shows it as usable when the
  // booking is confirmed.
  app.service.store.trialCharges.add({ ...charge, hours: 0 })
  await app.tap('确定')
  expect(app.text()).toContain('测小雨的试课费用已不可用，现已取消选择，请重新选择。')
  for (const text of ['确定', '测小雨7岁']) await app.tap(text)
  expect(app.text()).not.toContain('陶艺体验')
})

test('a lesson that a colleague has moved takes students only once its new day was shown', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { clay, aTrialCharge, booked } = aTrialSchool(store)
  aTrialCharge()
  await app.go('moreStuOrderTryCoursePack', lessonOf(clay))
  await app.type('搜索学员姓名昵称', '测小')
  for (const text of ['测小雨', '陶艺体验']) await app.tap(text)
  // The lesson moves a week, from 12/16 to 12/23, while the screen still shows the old day.
  store.classHours.add({ ...store.classHours.get(clay.hourIds[0])!, date: '2026/12/23' })
  await app.tap('确定')
  expect(app.text()).toMatch(/陶艺一班\s?12\/23 周三.*该课时（现为2026\/12\/23 周三 09:00-10:00）已有变化/)
  // The first tap closes the notice; the second confirms the booking again, now with the new day
  // in view.
  for (const text of ['确定', '确定']) await app.tap(text)
  // Exactly one booking exists, so the refused attempt left none behind.
  expect(booked()).toEqual([clay.hourIds[0]])
})
