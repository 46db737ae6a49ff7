/*
 * Exercises the parent-facing enrolment path through the teacher's screens: tying an enrolment to
 * a student, taking a parent's later changes, and writing off an online payment. The tests tap
 * visible texts in a simulated round, then check the store behind it. The order of taps matters,
 * because an open message has to be closed with 确定 before the screen below can go on.
 */
import { expect, test } from 'vitest'
import { changeCompetitor, enrolByLink } from '#service/outside/competitions'
import { sumOf } from '#service/rules/finance/cashFlow'
import { openRound } from '../../../test/schools/matchRound'

/** A parent has enrolled a child that the institution doesn't know, for 200 yuan. */
async function openWithChild(isOnlinePay: boolean) {
  const app = await openRound({ isEmptied: true })
  app.link.isOnlinePay = isOnlinePay
  const child = { name: '林小满', isBoy: false, age: 7, role: '妈妈', phone: '13600000077' }
  enrolByLink(app.service, { ...child, linkId: app.link.id, category: '国画' })
  await app.reopen()
  // Taps one after another, since each tap may open the sheet or message that holds the next text.
  async function tapAll(...texts: string[]) {
    for (const text of texts) await app.tap(text)
  }
  // Counting students with the child's name shows whether a repeated step has registered the child
  // twice.
  const namesakes = () => app.store.students.filter(({ name }) => name === child.name)
  return { ...app, tapAll, namesakes }
}

test('an enrolment is tied to a new student, and of the changes that follow only the chosen ones are taken', async () => {
  const app = await openWithChild(false)
  await app.tap('确认学员')
  expect(app.text()).toContain('没有相似学员')
  await app.back()
  expect(app.text()).toContain('您尚未确认学员，确定取消吗？')
  await app.tapAll('取消', '生成新学员')
  expect(app.text()).toContain('林小满,女,7岁,13600000077')
  await app.tap('确定')
  expect(app.text()).not.toContain('确认学员')

  const [{ id }] = app.entries()
  // Three changes arrive from the parent after the student exists; they wait for the teacher and
  // are not applied directly.
  changeCompetitor(app.service, { id, field: 'nation', value: '回族' })
  changeCompetitor(app.service, { id, field: 'school', value: '实验小学' })
  changeCompetitor(app.service, { id, field: 'sex', value: '男' })
  await app.reopen()
  await app.tap('确认资料')
  expect(app.text()).toMatch(/林小满.*民族 ?未填写 -> 回族/)
  // The changes start out selected, so tapping 性别 deselects it: sex stays 0 below although the
  // parent sent 男.
  await app.tapAll('性别', '确认')
  expect(app.namesakes()).toMatchObject([{ nation: '回族', schoolName: '实验小学', sex: 0 }])
  expect(app.text()).not.toContain('确认资料')
})

test('a similar student is confirmed after a question, and a refusal keeps the screen', async () => {
  const app = await openRound()
  // An entry without an enrollId isn't tied to a student yet.
  const { id, applicant } = app.entries().find(({ enrollId }) => !enrollId)!
  await app.tap('确认学员')
  app.service.refuseNext('/match/confirmEnroll', '请稍后再试')
  // The first 确定 answers the question and the second closes the refusal, after which the same
  // student can be tried again.
  for (const text of [applicant!.parent.phone, '确定', '确定']) await app.tap(text)
  expect(app.screen()).toBe('matchConfirmEnroll')
  for (const text of [applicant!.parent.phone, '确定']) await app.tap(text)
  const { parentId } = app.store.matchEntries.get(id)!
  expect(app.store.parents.get(parentId)!.phone).toBe(applicant!.parent.phone)
})

// Booked amounts are in cents: of 20,000, a training fee of 120.5 yuan takes 12,050 and leaves
// 7,950 for 比赛. A share of zero has no entry.
test.each([
  { training: '', hours: '', booked: { 比赛: 20_000 } },
  { training: '120.5', hours: '4', booked: { 比赛: 7950, 线下课程: 12_050 } },
  { training: '200', hours: '2', booked: { 线下课程: 20_000 } },
])('a payment is written off once, though the first try is cut off: $booked', async ({ training, hours, booked }) => {
  const app = await openWithChild(true)
  const { store } = app
  // Taken after the enrolment, so the 200 yuan are already in it; the write-off may only divide
  // them.
  const total = sumOf([...store.cashFlow])
  await app.tapAll('去核销', '生成新学员', '确定', '确认学员')
  expect(app.text()).not.toContain('生成新学员')
  await app.tapAll('下一步', '培训费（财务-线下课程）')
  // One cent above the 200 yuan paid, the smallest excess that the check must refuse.
  await app.type('培训费（财务-线下课程）', '200.01')
  await app.tap('确定')
  expect(app.text()).toContain('培训费不能大于实缴金额！')
  await app.tap('确定')
  await app.type('培训费（财务-线下课程）', training)
  await app.tapAll('确定', '课时数')
  // Gives "4.5", or ".5" when hours is empty; both break the whole-number rule, and the editor
  // stays open for the next try.
  await app.type('课时数', `${hours}.5`)
  await app.tapAll('确定', '确定')
  await app.type('课时数', hours)
  await app.tap('确定')
  if (training) {
    await app.tap('确认')
    expect(app.text()).toContain('请选择收费标准！')
    await app.tapAll('确定', '收费标准', '体育类收费标准')
  }
  app.service.cutNext('/match/writeoffCharge')
  await app.tap('确认')
  expect(app.text()).not.toContain('核销成功')
  // Closes the failure message, submits again and confirms that the earlier attempt was looked
  // into.
  await app.tapAll('确定', '确认', '已核对，继续提交')

  expect([app.screen(), app.namesakes().length]).toEqual(['matchEnrollRecord', 1])
  expect(app.text()).toContain('已缴费 1')
  const enrollId = app.entries()[0].enrollId!
  expect(
    Object.fromEntries(store.cashFlow.where('enrollId', enrollId).map(({ type, cents }) => [type, cents])),
  ).toEqual(booked)
  // An unchanged total shows that the repeated submission booked no money a second time.
  expect(sumOf([...store.cashFlow])).toBe(total)
  expect(store.charges.where('enrollId', enrollId).map(({ buyHours }) => buyHours)).toEqual(
    hours ? [Number(hours)] : [],
  )
})
