/*
 * Plays the enrolment wizard from finding a student to the stored membership, charge and payment.
 * The app runs against a test service whose store the tests read, and change behind the app's
 * back. Much of it is about trouble on the way: refused requests, lost replies, and classes or
 * charges that vanish meanwhile. Two things have to hold throughout: the user's choices survive
 * where they are still valid, and no charge is booked twice. The last group covers online payments
 * that are written off against a student.
 */
import { describe, expect, test } from 'vitest'
import { payCourse } from '#service/outside/payingParents'
import { classRow } from '#service/rows/classes'
import { aClass, aCourse, aStudent } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'

/**
 * Creating a student, joining a class and booking a charge all go through this one request, so its
 * count shows how often anything was submitted.
 */
const path = '/newEnroll/newEntryStu'

/** In the editor, with the pack of 1000 filled in and paid in full. */
async function fillNewCharge() {
  const school = await openFeeSchool()
  const { app, enrollId } = school
  await app.go('payEnroll', { enrollId })
  await app.tap('陶艺')
  await app.tap('暂不分班')
  await app.type('请填写实缴金额', '1000')
  return school
}

test('a student is found by phone, enrolled with a deposit, and the in-reading list follows', async () => {
  const { app, store, courseId, classId, teacherId, enrollId, charges, paid, field } = await openFeeSchool()
  // A second class of the same course, to show that one charge can cover several classes.
  const second = aClass(store, { courseId, mainTeachId: teacherId, name: '陶艺二班', endDate: '2027/06/26' })
  await app.go('payEnroll')
  // A part of the phone number is enough to find the student.
  await app.type('搜索学员姓名昵称、电话号码', '1397777')
  await app.tap('测小雨')
  await app.tap('陶艺')
  await app.tap('陶艺一班')
  await app.tap('陶艺二班')
  await app.tap('确认分班')

  expect(app.screen()).toBe('REnewcharge')
  expect(app.text()).toMatch(/陶艺一班\s?陶艺二班.*测小雨.*总课时 \(含赠送\) ?12/)
  // The pack is filled in by itself: 1200 less 200 makes its price of 1000.
  expect([field('请填写费用名称').value, field('减免金额').value]).toEqual(['陶艺费用', '200.00'])
  // Less than the price of 1000, so finishing first asks whether this is a deposit.
  await app.type('请填写实缴金额', '600')
  await app.tap('完成缴费')
  // Going back to look again must send nothing.
  await app.tap('再去看看')
  expect(app.sent(path)).toEqual([])
  await app.tap('完成缴费')
  const shown: (string | null)[] = []
  // Records the page's text at each change. A step that flashes up for a moment would be gone
  // before a check made after the tap.
  const observer = new MutationObserver(() => shown.push(document.body.textContent))
  observer.observe(document.body, { childList: true, subtree: true })
  await app.tap('登记定金')
  observer.disconnect()

  // The wizard stays at its last step until the next screen has loaded, though the joined classes aren't offered now.
  expect(shown.filter((text) => text?.includes('暂不分班'))).toEqual([])
  // The payment is the 600 that was paid, while the charge below keeps its full price of 1000,
  // both in cents.
  expect(paid()).toEqual([60_000])
  expect(charges()[0]).toMatchObject({ buyHours: 10, giveHours: 2, priceCents: 100_000, endDate: '2027/03/16' })
  expect(store.classStudents.where('enrollId', enrollId)).toMatchObject([
    { classId, chargeId: charges()[0].id },
    { classId: second.id, chargeId: charges()[0].id },
  ])
  // The wizard and the editor are gone from the history, so going back can't lead into a finished
  // enrolment.
  expect(app.history()).toEqual(['blank', 'TU4newInReadStudent'])
})

test('a class that a colleague has deleted meanwhile is taken back, and another can be chosen', async () => {
  const { app, store, classId, courseId, enrollId, aCharge } = await openFeeSchool()
  aCharge()
  const second = aClass(store, { courseId, name: '陶艺二班', endDate: '2027/06/26' })
  await app.go('payEnroll', { enrollId })
  for (const text of ['陶艺', '陶艺一班', '确认分班', '陶艺旧费用']) await app.tap(text)
  // Deleted after it was picked, so the app learns of it only from the refused submission.
  store.classes.remove(classId)
  for (const text of ['完成报名', '确定']) await app.tap(text)
  // The wizard has returned to the step for classes, with the deleted one no longer offered.
  expect(app.text()).toContain('暂不分班')
  expect(app.text()).not.toContain('陶艺一班')
  for (const text of ['陶艺二班', '确认分班', '陶艺旧费用', '完成报名']) await app.tap(text)
  expect(store.classStudents.where('enrollId', enrollId)).toMatchObject([{ classId: second.id }])
})

test('after a lost reply the class that the student has joined stays chosen', async () => {
  const { app, store, classId, enrollId, aCharge } = await openFeeSchool()
  aCharge()
  await app.go('payEnroll', { enrollId })
  for (const text of ['陶艺', '陶艺一班', '确认分班', '陶艺旧费用']) await app.tap(text)
  // The service carries the request out but its reply doesn't arrive, so the app can't know that
  // the student has joined.
  app.service.loseNext(path)
  for (const text of ['完成报名', '确定']) await app.tap(text)
  expect(app.text()).toContain('完成报名')
  // The next attempt asks first, and this answer leads away to check instead of submitting.
  for (const text of ['完成报名', '先去核对']) await app.tap(text)
  await app.back()
  await app.tap('完成报名')
  // The class must still be in the request, though the student is in it by now and it would no
  // longer be offered as new.
  expect(app.sent(path).at(-1).payApply.classList).toEqual([classId])
  expect(store.classStudents.where('enrollId', enrollId)).toHaveLength(1)
})

test('a charge that a colleague has refunded meanwhile is no longer chosen', async () => {
  const { app, enrollId, aCharge } = await openFeeSchool()
  const charge = aCharge()
  aCharge({ name: '陶艺新费用' })
  await app.go('payEnroll', { enrollId })
  for (const text of ['陶艺', '暂不分班', '陶艺旧费用']) await app.tap(text)
  // The charge is closed in the store while it is still chosen in the wizard.
  charge.closedAs = '已退费'
  // The first attempt is refused by the service. The second is stopped in the app, because the
  // choice has been dropped, so only one request is counted.
  for (const text of ['完成报名', '确定', '完成报名']) await app.tap(text)
  expect(app.text()).toContain('请您选择或新增一个费用！')
  expect(app.sent(path)).toHaveLength(1)
})

test('for a class, a student goes straight to the charges, and one that they have pays', async () => {
  const { app, store, classId, courseId, enrollId, aCharge } = await openFeeSchool()
  const { id: chargeId } = aCharge()
  // With class and course given, the steps for both are skipped.
  await app.go('payEnroll', { enrollId, forClass: { classId, courseId, courseName: '陶艺' } })
  expect(app.text()).toMatch(/陶艺一班.*测小雨.*陶艺旧费用/)
  await app.tap('完成报名')
  expect(app.text()).toContain('请您选择或新增一个费用！')
  await app.tap('确定')
  await app.tap('陶艺旧费用')
  // Opening the editor and leaving it without saving must not undo the choice of the existing
  // charge.
  await app.tap('新增缴费')
  await app.back()
  await app.back()
  await app.tap('完成报名')

  expect(store.classStudents.where('enrollId', enrollId)).toMatchObject([{ classId, chargeId }])
  expect(app.history()).toEqual(['blank'])
})

test('a class is made for a one-to-one course, and counts as picked; leaving asks first', async () => {
  const { app, store, classId } = await openFeeSchool()
  const { id: courseId } = aCourse(store, { name: '陶艺私教', courseType: '一对一' })
  await app.go('payEnroll', { isUncharged: true })
  await app.tap('测小雨')
  await app.tap('陶艺私教')
  expect(app.text()).toContain('暂无班级信息')
  await app.tap('新增班级')
  // The name for the new class is proposed from the course and the student.
  expect(app.inputs()).toEqual({ courseId, className: '陶艺私教测小雨', addSource: '缴费报名' })
  await app.answer('addClass', classRow(store, store.classes.get(classId)!, '2026/12/16'))
  // The button to confirm appears without another tap on the class, so the new one is already
  // picked.
  expect(app.text()).toContain('确认分班')

  await app.back()
  expect(app.text()).toContain('您新增的缴费报名信息尚未保存，确定取消吗？')
  await app.tap('确定')
  expect(app.screen()).toBe('blank')
})

// The new charge is refused in both cases. In the first the user falls back on the old one, and 1
// charge remains; in the second the new one is tried again after that, which makes 2.
test.each([
  [['陶艺旧费用', '完成报名'], 1],
  [['陶艺旧费用', '新增缴费', '完成缴费'], 2],
])('after a refused new charge the last choice counts: %j', async (taps, count) => {
  const { app, store, enrollId, aCharge, charges } = await openFeeSchool()
  aCharge()
  await app.go('payEnroll', { enrollId })
  for (const text of ['陶艺', '陶艺一班', '确认分班', '新增缴费']) await app.tap(text)
  await app.type('请填写实缴金额', '1000')
  app.service.refuseNext(path, '系统繁忙')
  for (const text of ['完成缴费', '确定', ...taps]) await app.tap(text)
  expect(charges()).toHaveLength(count)
  // The student must be placed with the charge chosen last, which is also the last in the store.
  expect(store.classStudents.where('enrollId', enrollId)).toMatchObject([{ chargeId: charges().at(-1)!.id }])
})

test('a refused form is kept for the editor and for another try, but not for another course', async () => {
  const { app, store, field, paid, priceStandardId: spendId } = await fillNewCharge()
  // The other course has the same price standard, so only the change of course can be the reason
  // for emptying the form.
  aCourse(store, { name: '插花', spendId })
  app.service.refuseNext(path, '没有权限')
  await app.tap('完成缴费')
  await app.tap('确定')
  await app.tap('新增缴费')
  // The editor opens with what was typed before the refusal.
  expect([field('请填写实缴金额').value, app.text().includes('不限次数')]).toEqual(['1000', true])
  await app.back()

  // Going back to the first step and choosing the same student and course again keeps the form.
  await app.tap('学员信息')
  await app.tap('测小雨')
  await app.tap('陶艺')
  await app.tap('暂不分班')
  expect(field('请填写实缴金额').value).toBe('1000')
  await app.back()

  await app.tap('报名课程')
  await app.tap('插花')
  await app.tap('暂不分班')
  // For the other course the form starts anew, and the refused charge no longer counts as chosen
  // either.
  expect(field('请填写实缴金额').value).toBe('')
  await app.back()
  await app.tap('完成报名')
  expect(app.text()).toContain('请您选择或新增一个费用！')
  // The one submission was refused and the later attempt stopped in the app, so no money may be
  // recorded.
  expect(paid()).toEqual([])
})

describe('a charge is booked once', () => {
  test('when the reply is lost', async () => {
    const { app, paid } = await fillNewCharge()
    // Here the booking has taken place. Choosing to check leads to the student's own screen, and
    // the payment is there once.
    app.service.loseNext(path)
    for (const step of ['完成缴费', '确定', '完成报名', '先去核对']) await app.tap(step)
    expect([paid(), app.screen()]).toEqual([[100_000], 'TU42stustatus'])
  })

  test('when the request never arrives', async () => {
    const { app, paid } = await fillNewCharge()
    // Here nothing was booked, but the app can't tell this from a lost reply and gives the same
    // warning.
    app.service.cutNext(path)
    await app.tap('完成缴费')
    expect(app.text()).toContain('本次操作可能已经生效')
    await app.tap('确定')
    await app.tap('完成报名')
    // Only the user's word that they have checked lets the request go out again.
    await app.tap('已核对，继续提交')
    expect([paid(), app.screen()]).toEqual([[100_000], 'blank'])
  })
})

describe('a write-off', () => {
  test('lists similar students, makes a new one after the warning, and books the payment as it was paid', async () => {
    const { app, store, classId, latestPayment, field } = await openFeeSchool()
    // Similar to the payment by its phone number alone; the next student is similar by name.
    aStudent(store, '别家孩子', '13955550000')
    // The name contains markup, which has to appear as plain text wherever it is shown.
    aStudent(store, '<b>小测</b>')
    payCourse(app.service, { classId, yuan: 1000, name: '<b>小测</b>', phone: '13955550000', age: 9 })
    // Counted after the parent's payment, so that the write-off can be shown to add no second
    // entry.
    const entries = [...store.cashFlow].length
    const asked = await app.ask('payEnroll', { writeoffInfo: await latestPayment() })
    expect(app.text()).toMatch(/<b>小测<\/b>，男，9岁.*请从以下相似学员中选择一个确认.*<b>小测<\/b>7岁.*别家孩子/)

    await app.tap('生成新学员')
    expect(app.text()).toContain('一个学员只需要登记一次')
    await app.tap('确定')
    // The first request creates the student. From the age of 9 in 2026 it derives the first of
    // January 2017 as birthday.
    expect(app.sent(path)[0].stuInfo.chooseFillIn).toMatchObject({
      headIco: '/storage/app/portrait/boy03.png',
      stuBirthday: '2017/01/01',
      type: '线下课程',
    })
    // The money has already been paid online, so the amount is fixed.
    expect(field('请填写实缴金额')).toMatchObject({ value: '1000', readOnly: true })
    expect(app.text()).toMatch(/<b>小测<\/b>.*9岁 男.*13955550000.*<b>小测<\/b>妈妈.*芸栩平台/)
    expect(app.text()).not.toContain('材料费')
    await app.tap('完成缴费')

    expect(asked.answer).toEqual({ writeoffState: '手动核销', name: '<b>小测</b>', enrollId: expect.any(Number) })
    // The class comes from the payment; nobody has picked one in the wizard.
    expect(app.sent(path)[1].payApply.classList).toEqual([classId])
    expect([[...store.onlinePayments].at(-1)!.state, [...store.cashFlow].length]).toEqual(['手动核销', entries])
  })

  test('returns from the editor to the student, unless the payment has settled everything', async () => {
    const { app, classId, enrollId, latestPayment } = await openFeeSchool()
    // No student has this name, so the list of similar ones is empty and another has to be picked
    // by hand.
    payCourse(app.service, { classId, yuan: 1000, name: '无人同名' })
    const writeoffInfo = await latestPayment()
    const asked = await app.ask('payEnroll', { writeoffInfo })
    expect(app.text()).toContain('没有相似学员')
    await app.tap('选择其他学员')
    await app.answer('selectStuFm', [
      { enrollId, stuName: '测小雨', name: '雨雨', age: 7, sex: '女', tel: '', fmRole: '' },
    ])
    // The editor was opened directly after the student was chosen, and going back returns to that
    // choice.
    await app.back()
    await app.tap('分配班级')
    expect(app.text()).toContain('家长填写信息')
    await app.tap('新增缴费')
    await app.tap('完成报名')
    await app.tap('确定')

    // With the student known as well, the payment leaves no step open, and the editor comes up at
    // once.
    const settled = await app.ask('payEnroll', { writeoffInfo: { ...writeoffInfo, enrollId } })
    expect(app.screen()).toBe('REnewcharge')
    await app.back()
    // There is no step to return to here, so leaving the editor leaves the whole wizard, and the
    // caller gets no answer.
    expect(settled).toEqual({ hasLeft: true, answer: undefined })

    // The first wizard was still open underneath and is now completed.
    await app.tap('新增缴费')
    await app.tap('完成缴费')
    // The caller is told the nickname 雨雨, not the full name 测小雨.
    expect(asked.answer?.name).toBe('雨雨')
  })
})
