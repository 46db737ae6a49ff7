/*
 * Follows a complaint from typing to the reply, through a refused attempt, and checks the guard
 * against losing a text. The typed text has to survive until the service has accepted it.
 */
import { expect, test } from 'vitest'
import { answerComplaint } from '#service/outside/customerCare'
import { openApp } from '../../../test/app/openApp'

const field = '请填写投诉或建议的内容'

test('a complaint waits through a refusal and a look at the records, is listed, and gets its reply', async () => {
  const app = await openApp('complaint', { as: 'teaching' })
  // The spaces and tags show that the text is kept as typed and displayed as text, not as markup.
  await app.type(field, ' <b>太慢</b> ')
  await app.tap('查看记录')
  expect(app.text()).toContain('您暂无投诉或建议记录')
  await app.back()
  app.service.refuseNext('/user/submitComplaint', '系统繁忙')
  await app.tap('提交')
  expect(app.text()).toContain('系统繁忙')
  await app.tap('确定')
  // Nothing is typed again: the refusal must have left the text in the field.
  await app.tap('提交')
  expect(app.text()).toMatch(/2026-12-16 10:3\d.*<b>太慢<\/b>/)
  await app.back()
  // The field is emptied once the complaint is accepted.
  expect(app.text()).toContain('0/500')

  const { id } = app.service.store.complaints.find(({ content }) => content === ' <b>太慢</b> ')!
  answerComplaint(app.service, { id, reply: '已经优化' })
  await app.tap('查看记录')
  expect(app.text()).toContain('已经优化')
})

test('nothing empty is sent, and "取消" asks before a text is dropped', async () => {
  const app = await openApp('blank', { as: 'teaching' })
  await app.go('complaint')
  await app.tap('提交')
  await app.tap('确定')
  expect(app.sent('/user/submitComplaint')).toEqual([])
  await app.type(field, '建议')
  await app.tap('取消')
  await app.tap('留在此页面')
  expect(app.screen()).toBe('complaint')
  await app.tap('取消')
  await app.tap('离开')
  expect(app.screen()).toBe('blank')
})
