/*
 * Drives the mail dialog of a report through the running app with a simulated service. Each test
 * opens it by `openExport`, enters an address and answers the prompt, then compares what the user
 * reads with what was requested and where the address was kept.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import { useMailExport } from './useMailExport'

const report = {
  exportType: '产值',
  startDate: new Date(2026, 8, 1),
  endDate: new Date(2026, 8, 30),
  search: '张',
} as const
const sentText = '已经发到您的邮箱'

async function openExport(options?: { isRecordMail: boolean }) {
  const app = await openApp('blank', { as: 'headmaster' })
  // Has to precede `useMailExport`, which copies the login's address into the dialog's recipient
  // once, when it is called.
  getLogin.mail = ''
  const open = useMailExport(() => report, options)
  open()
  await app.settle()
  async function send(mail: string, answer = '确定') {
    await app.type('请输入邮箱地址', mail)
    await app.tap('确认发送')
    // Read before the answer, because the tap closes the prompt. An unfit address brings an alert,
    // a fit one a question, and "确定" answers both.
    const asked = app.text()
    await app.tap(answer)
    return asked
  }
  return { ...app, open, send, keptMail: () => app.service.store.users.get(getLogin.id)!.mail }
}

test('only a sound address that was confirmed is sent to, and the next report offers it', async () => {
  const app = await openExport()
  expect(await app.send('')).toContain('请先输入邮箱地址！')
  expect(await app.send('chen@school')).toContain('邮箱地址不正确！')
  expect(await app.send('chen@school.cn', '取消')).toContain('文件一旦发送，不可撤回！')
  expect(app.sent('/admin/export')).toEqual([])

  // The blank at the end is trimmed before the check, so the request carries the address without
  // it.
  await app.send('chen@school.cn ')
  expect(app.sent('/admin/export')).toMatchObject([{ exportType: '产值', search: '张', mail: 'chen@school.cn' }])
  expect(app.text()).toContain(sentText)
  expect(app.text()).not.toContain('确认发送')
  expect(app.keptMail()).toBe('chen@school.cn')
  // A fresh call makes a new recipient, so the address shown now comes from the login and not from
  // what was typed into the first dialog.
  useMailExport(() => report)()
  await app.settle()
  expect(app.text()).toContain('chen@school.cn')
})

test('without the tick the address serves once', async () => {
  const app = await openExport({ isRecordMail: false })
  await app.send('chen@school.cn')
  expect(app.text()).toContain(sentText)
  // The address could be kept in two places: in the login, which the dialog sets itself, and in
  // the service's user record.
  expect([getLogin.mail, app.keptMail()]).toEqual(['', ''])
})

test('what was entered is there when the sheet is opened again', async () => {
  const app = await openExport()
  // Set after the dialog took its copy: were the login read again on reopening, this address would
  // appear instead of the typed one.
  getLogin.mail = 'office@school.cn'
  await app.type('请输入邮箱地址', 'chen@school.cn')
  await app.tap('记住邮箱')
  await app.back()
  app.open()
  await app.settle()
  expect(app.text()).toContain('chen@school.cn')
  expect(document.querySelector('[role=checkbox]')!.getAttribute('aria-checked')).toBe('false')
})

test('a refused export is not called sent, and the address stays to try again', async () => {
  const app = await openExport()
  // The refusal ends `send` at the request, ahead of the steps that keep the address and show the
  // toast, so neither may have happened.
  app.service.refuseNext('/admin/export', '邮件服务繁忙')
  await app.send('chen@school.cn')
  expect(app.text()).toContain('邮件服务繁忙')
  expect(app.text()).toContain('chen@school.cn')
  expect(app.text()).not.toContain(sentText)
  expect(getLogin.mail).toBe('')
})
