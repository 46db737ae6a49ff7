/*
 * Checks the report of teachers' lessons and the monthly attendance chart against one small
 * prepared class. The figures on the screen follow from a few lessons, one sign-in and three
 * marks, so each expected pair can be counted by hand. The institution's view, a teacher's own
 * view and the chart all start from the same preparation.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aMark } from '../../../test/schools/builders'
import { memberNamed } from '../../../test/schools/staff'

/** Of two lessons, 陈老师 has held one with a pupil, a truant and a child on trial; 周老师 was due to assist in both. */
function prepare({ store }: Service) {
  // Looks a teacher up by alias; an unknown alias would throw here instead of giving a wrong id.
  const idOf = (alias: string) => store.orgTeachers.find(({ aliasname }) => aliasname === alias)!.id
  const { id: classId } = aClass(store, { name: '篆刻一班', mainTeachId: idOf('陈老师'), pkTeachId: idOf('周老师') })
  // Three lessons are made and the first is kept for the marks. The November one lies before the
  // first of the month from which the report starts, so two remain due.
  const [{ id: classhourId }] = ['2026/12/05', '2026/12/12', '2026/11/28'].map((date) =>
    aClassHour(store, { classId, date }),
  )
  // Only the main teacher signs in, which gives 1/2 for that role and 0/2 for the assistant.
  store.teacherAttendance.add({ classhourId, orgTeacherId: idOf('陈老师'), role: '主课老师' })
  aMark(store, { classhourId, enrollId: 1 })
  aMark(store, { classhourId, enrollId: 2, state: '旷课' })
  aMark(store, { classhourId, enrollId: 3, label: '预约试课' })
}

/**
 * Each table row becomes one line of text with its cells parted by spaces; an empty cell leaves a
 * double space, as in the line of totals.
 */
const rows = () =>
  [...document.querySelectorAll('tbody tr')].map((row) =>
    [...row.children].map(({ textContent }) => textContent.trim()).join(' '),
  )

test('the institution sees every teacher folded, with totals, and mails what it sees', async () => {
  const app = await openApp('teacherClasshourCount', { as: 'headmaster', prepare })
  await app.type('搜索老师、班级名称', '篆刻')
  // The second pair is 1/2: of the two enrolled pupils one came, while the truant is due but does
  // not count as present. The child on trial is left out.
  expect(rows()).toEqual(['总计  1/2 1/2 0/2 0/0', '陈老师 小计 1/2 1/2 0/0 0/0', '周老师 小计 0/0 0/0 0/2 0/0'])
  await app.tap('不含预约试课')
  await app.tap('包含预约试课')
  await app.tap('陈老师')
  // Including trials raises both sides by one, from 1/2 to 2/3. The subtotal does not need
  // unfolding, but this line of the class does.
  expect(rows()[2]).toBe('陈老师 篆刻一班 1/2 2/3 0/0 0/0')

  await app.tap('导出数据')
  await app.type('请输入邮箱地址', 'lin@school.cn')
  await app.tap('确认发送')
  await app.tap('确定')
  expect(app.sent('/admin/export')).toMatchObject([{ isRecordMail: false }])
  // The first mailed row equals the unfolded class line, so the export carries the changed filter,
  // too.
  expect([...app.service.store.mails].at(-1)!.rows[0].join(' ')).toBe(rows()[2])
})

test('a teacher sees only his own classes, unfolded, once he has the right to', async () => {
  const app = await openApp('teacherClasshourCount', { as: 'teaching', inputs: { isOwn: true }, prepare })
  expect(app.text()).toContain('您尚无此权限')
  await app.tap('确定')

  // The right is granted in the store while the app is open; the retry then asks the service again
  // and succeeds.
  memberNamed(app.service.store, '陈一鸣').tags.push('jx_kexiao_tag')
  await app.tap('重试')
  expect(rows()).toContain('陈老师 篆刻一班 1/2 1/2 0/0 0/0')
  expect(app.text()).not.toMatch(/总计|导出数据|周老师/)
})

test('the monthly chart counts those who came and the truants, together or apart', async () => {
  const app = await openApp('StuAttendanceCount', { as: 'headmaster', prepare })
  // The last bar of the chart is the latest month, here December.
  const december = () => Number(document.querySelector('.bar-chart button:last-child .value')!.textContent)
  const both = december()
  await app.tap('消课人次')
  // One request covers six months, each end given as the first day of its month.
  expect(app.sent('/classhour/xiaoKeCount')).toMatchObject([{ startDate: '2026-07-01', endDate: '2026-12-01' }])
  await app.tap('旷课人次')
  const truants = december()
  await app.tap('出勤人次')
  // At least one truant is required, or the sum below would hold even if the chart ignored
  // truants.
  expect(truants).toBeGreaterThan(0)
  expect(december() + truants).toBe(both)
})
