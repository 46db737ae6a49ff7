/*
 * Fills in the form for a new teacher and checks both outcomes of saving it: a teacher who is
 * added, and one who is invited. The first test walks through the refusals in the order in which
 * the controller makes them, then compares the answered id with the stored record.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { memberNamed } from '../../../test/schools/staff'

test('the form is checked in order, and answers the new teacher', async () => {
  const app = await openApp('blank', { as: 'academic' })
  const asked = await app.ask('TU121')
  async function submit(told: string) {
    await app.tap('完成')
    expect(app.text()).toContain(told)
    await app.tap('确定')
  }
  await submit('请输入老师昵称')
  await app.type('老师昵称', '小王')
  await submit('请输入老师电话')
  await app.type('联系电话', '23900000000')
  await submit('电话号码格式错误，请重新输入')
  expect(app.text()).not.toContain('23900000000')

  // Thirteen digits are typed and eleven are stored: the field cuts the number, as the
  // controller's pattern would refuse the longer one.
  await app.type('联系电话', '1391234567899')
  await submit('添加老师成功')
  expect(memberNamed(app.service.store, '小王')).toMatchObject({ id: asked.answer, phone: '13912345678', tags: [] })
})

test('a teacher of another institution is invited; from the guide, 取消 leads to the list', async () => {
  const app = await openApp('TU121', { as: 'headmaster', inputs: { customergo: true } })
  const { phone, teacherId } = memberNamed(app.service.store, '石磊')
  await app.type('联系电话', phone)
  await app.type('老师昵称', '石')
  await app.tap('完成')
  expect(app.text()).toContain('已通过系统发送邀请给石老师，请等待确认。')
  expect(app.service.store.invitations.where('teacherId', teacherId)).toHaveLength(1)
  await app.tap('确定')
  // An invitation leaves the form open, so the screen still has to be left by hand.
  await app.tap('取消')
  expect(app.screen()).toBe('teachAdmin')
})
