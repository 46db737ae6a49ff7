import { expect, test } from 'vitest'
import { go } from '@/app/history'
import { openApp } from '../../test/app/openApp'
import { pressBack } from './backButton'
import { hideLoading, overlay, showLoading, whileBusy } from './busy'

test('a screen that the loading overlay or a prompt covers is neither left nor sent again', async () => {
  const app = await openApp('blank')
  await go('resetpsd')
  await app.settle()
  await app.type('请输入新的密码', '123456')
  const send = () => document.querySelector('form')!.requestSubmit()

  showLoading()
  send()
  await pressBack()
  hideLoading()
  await app.settle()
  expect(app.screen()).toBe('resetpsd')
  expect(app.sent('/user/resetpassword')).toHaveLength(0)

  send()
  await app.settle()
  expect(app.text()).toContain('该手机号尚未注册')
  send()
  await app.settle()
  expect(app.sent('/user/resetpassword')).toHaveLength(1)
  await app.tap('确定')
  await app.back()
  expect(app.screen()).toBe('blank')
})

test.each([
  ['leaves a screen that is loading', false, 'blank'],
  ['stays while something is saved', true, 'updataclassroom'],
])('the back key %s', async (_, isSaving, shown) => {
  const app = await openApp('blank', { as: 'headmaster' })
  let cut!: () => void
  const answer = new Promise<undefined>((resolve) => {
    cut = () => resolve(undefined)
  })
  app.service.answer = () => answer
  await go('updataclassroom', { classroomId: 1 })
  if (isSaving) whileBusy(answer)
  await pressBack()
  expect([app.screen(), overlay.value.shown]).toEqual([shown, isSaving])
  cut()
  await app.settle()
})
