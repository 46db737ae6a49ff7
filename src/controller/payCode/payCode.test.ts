/*
 * Walks through the payment code and the form for its amount, judging by the requests that create
 * a code and by what stands beside it. The code screen asks for a plain code on entry; the form
 * then replaces it by one with amount, remark and student. Further tests cut single requests or
 * change the settings to see where the user ends up.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { type Account, openApp } from '../../../test/app/openApp'

const create = '/receiveCode/createPayCode'
const amount = '请填写此次收款金额'
/**
 * Looks for the picture itself, as the text around it could remain without a code.
 */
const hasCode = () => document.querySelector('[aria-label="二维码"]') !== null

async function open(as: Account = 'headmaster') {
  const app = await openApp('blank', { as })
  await app.go('payCode')
  return app
}

test('a code without amount comes at once; the form makes the next, and "取消" none', async () => {
  const app = await open()
  const { orgId, orgTeacherId: salesmenId } = getLogin
  // An exact comparison: the first request must not carry an amount, a remark or a student.
  expect(app.sent(create)).toEqual([{ orgId, salesmenId, liuShuiType: '学费' }])
  expect(app.text()).not.toContain('￥')

  await app.tap('设置金额')
  // Neither an empty amount nor a zero written with decimals may create a code, and each has its
  // own message.
  for (const [typed, told] of [
    ['', amount],
    ['0.00', '金额不能设置为0'],
  ]) {
    await app.type(amount, typed)
    await app.tap('生成收款码')
    expect(app.text()).toContain(told)
    await app.tap('确定')
  }
  await app.type(amount, '1200.5')
  await app.type('选填，限20字', '寒假班')
  await app.tap('更多选填信息')
  await app.tap('缴费学员')
  // Leaves the choice of a student without an answer. The form must keep what was typed, as the
  // request below shows.
  await app.back()
  await app.tap('缴费学员')
  await app.tap('韩予安')
  await app.tap('生成收款码')
  // The amount goes out as the text that was typed, while the screen shows 1200.5 as 1,200.50.
  expect(app.sent(create)[1]).toMatchObject({ money: '1200.5', remarks: '寒假班', enrollId: expect.any(Number) })
  expect(app.text()).toMatch(/￥1,200\.50 ?寒假班 ?韩予安/)

  await app.tap('设置金额')
  await app.type(amount, '9')
  await app.tap('更多选填信息')
  await app.tap('缴费学员')
  const { enrollId } = app.sent(create)[1]
  // Answers with the student who is already chosen, and this takes the choice back instead of
  // repeating it.
  await app.answer('selectStuFm', [{ enrollId, stuName: '韩予安', name: '', age: 6, sex: '女', tel: '', fmRole: '' }])
  expect(app.text()).not.toContain('韩予安')
  await app.tap('取消')
  // Cancelling drops the 9 typed meanwhile, and the former code keeps its amount.
  expect(app.text()).toContain('￥1,200.50')

  await app.back()
  await app.go('payCode')
  // Coming in again after this way back creates no further code. After a tap on 返回 the screen
  // starts afresh, with the same plain request as at first.
  expect(app.sent(create)).toHaveLength(2)
  await app.tap('返回')
  await app.go('payCode')
  expect(app.sent(create)[2]).toEqual(app.sent(create)[0])
})

test('the former code is never shown beside a new amount', async () => {
  const app = await open()
  await app.tap('设置金额')
  await app.type(amount, '500')
  // The request for the new amount is cut, so the screen has nothing valid to show. The old code
  // would take a payment without the 500, hence it must be gone until the retry, which sends the
  // same amount.
  app.service.cutNext(create)
  await app.tap('生成收款码')
  expect(hasCode()).toBe(false)
  await app.tap('重试')
  expect(hasCode()).toBe(true)
  expect(app.sent(create).at(-1).money).toBe('500')
})

test('once codes need an amount, the form opens by itself, and leaving it leads to the recruitment tab', async () => {
  const app = await open()
  await app.tap('收款码权限设置')
  await app.tap('使用无金额收款码')
  await app.type('请输入有效期', '10000')
  await app.tap('保存')
  expect(app.text()).toContain('有效期不能大于9999')
  await app.tap('确定')
  // The highest period that is accepted; one more was refused above. It is sent as a number
  // although it was typed as text.
  await app.type('请输入有效期', '9999')
  await app.tap('保存')
  expect(app.sent('/receiveCode/setPayCodeSwitch')).toMatchObject([{ validDate: 9999, isSwitch: false }])

  await app.back()
  expect(app.screen()).toBe('payCodeInfo')
  // Going back to a plain code would make no sense here, as it is no longer allowed, so leaving
  // the form skips that screen.
  await app.back()
  expect(app.screen()).toBe('my.enrollHome')
})

test('the form can be left while the service gives no answer', async () => {
  const app = await open()
  await app.tap('设置金额')
  // Cut just before the form is left. Its failure must not hold the user there.
  app.service.cutNext('/receiveCode/getPayCodeSwitch')
  await app.tap('取消')
  expect(app.screen()).toBe('payCode')
})

test('a salesman sells under her own name, and only where online payment is open', async () => {
  const app = await open('recruitment')
  // Finding throws when the text is missing, so this says that the settings aren't offered to her.
  expect(() => app.find('收款码权限设置')).toThrow()
  await app.tap('设置金额')
  await app.tap('销售人')
  // The tap opens no choice of another seller; the form stays.
  expect(app.screen()).toBe('payCodeInfo')
  await app.back()
  // Changed while the screen is open, so the code has to vanish without a new entry.
  getLogin.isOpenPay = false
  await app.settle()
  expect(hasCode()).toBe(false)
  await app.tap('尚未开通')
  expect(app.screen()).toBe('blank')
})
