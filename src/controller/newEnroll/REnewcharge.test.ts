/*
 * Drives the editor for a new charge in a school whose price packs each test chooses, and compares
 * the fields, the request and the stored charge. Opening goes through openEditor, which passes the
 * course, class and price standard as a caller would. The tests cover how price, discount and
 * payment depend on each other, what a change of type empties, and packs that share a name.
 */
import { expect, test } from 'vitest'
import { openFeeSchool } from '../../../test/schools/feeSchool'

async function openEditor(...packs: Parameters<typeof openFeeSchool>) {
  const school = await openFeeSchool(...packs)
  const { app, enrollId, courseId, classId, priceStandardId } = school
  await app.go('REnewcharge', { enrollId, courseId, courseName: '陶艺', classId, priceStandardId })
  return school
}

test('a pack is picked from the list, the prices follow each other, and the student comes into the class', async () => {
  const { app, store, enrollId, classId, charges, field } = await openEditor([
    {},
    { name: '含料包', hasMaterialCost: true },
  ])
  expect(app.text()).toContain('课时：12(10 + 2)')
  await app.tap('十二课时包')
  // This amount belongs to the first pack and must not reach the request after the other pack is
  // picked.
  await app.type('请填写材料费', '30')
  await app.tap('价格套餐(选填)')
  await app.tap('含料包')

  await app.tap('打折')
  // The pack costs 1000 instead of 1200, and 1000 / 1200 gives 83.33 percent.
  expect(field('折后%').value).toBe('83.33')
  // A discounted price can't exceed the original, so larger percentages are cut to 100.
  for (const tooMuch of ['120', '1000']) {
    await app.type('折后%', tooMuch)
    expect(field('折后%').value).toBe('100')
  }
  await app.type('折后%', '50')
  // Half of 1200 is 600, so this is one cent too much and has to be refused.
  await app.type('请填写实缴金额', '600.01')
  await app.tap('完成缴费')
  expect(app.text()).toContain('实缴金额不得大于优惠后价格！')
  await app.tap('确定')
  await app.type('请填写实缴金额', '600')
  await app.tap('支付方式')
  await app.tap('现金')
  await app.tap('销售人')
  // A second teacher of the same institution, so that the stored salesman can be told from the
  // preset one.
  const other = store.orgTeachers.where('orgId', store.enrollments.get(enrollId)!.orgId)[1]
  await app.answer('selectTeachCommon', [{ orgTeacherId: other.id, aliasname: '别的老师' }])
  await app.tap('完成缴费')

  const [{ payApply }] = app.sent('/newEnroll/newEntryStu')
  expect(payApply.chargeInfo).toMatchObject({ payType: '现金', payUserName: '测小雨妈妈', leaveTimes: '-1' })
  expect(payApply.chargeInfo).not.toHaveProperty('materialCharge')
  // 600 yuan are stored as 60,000 cents.
  expect(charges()).toMatchObject([{ priceCents: 60_000, discount: 50, salesmanId: other.id }])
  expect(store.classStudents.where('enrollId', enrollId)).toMatchObject([{ classId }])
  expect(app.screen()).toBe('blank')
})

test('un-picking a pack keeps what it has filled; another type empties it', async () => {
  const { app, field } = await openEditor()
  await app.tap('价格套餐(选填)')
  // The only pack was picked on opening, so this tap takes it back; its original price of 1200
  // stays in the field.
  await app.tap('十二课时包')
  expect([app.text().includes('十二课时包'), field('请填写原价金额').value]).toEqual([false, '1200'])

  await app.tap('缴费类型')
  await app.tap('按时间缴费')
  expect([app.text().includes('开始日期'), field('请填写原价金额').value]).toEqual([true, ''])
  // With the type by time, the missing end date is what stops the form here.
  await app.tap('完成缴费')
  expect(app.text()).toContain('请填写有效期至！')
})

test('of two packs with one name, the one that is tapped sets the price', async () => {
  const { app, field } = await openEditor([{}, { price: '900' }])
  await app.tap('￥1000元')
  await app.tap('价格套餐(选填)')
  // Both packs have the same name, so marking rows by name would check two of them.
  expect(document.querySelectorAll('.pick-row[aria-checked=true]')).toHaveLength(1)
  await app.tap('￥900元')
  expect(field('优惠后价格').value).toBe('900')
})
