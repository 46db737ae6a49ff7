import { expect, test } from 'vitest'
import { balanceOf } from '#service/rules/fees/ledger'
import { openApp } from '../../../test/app/openApp'
import { useScrolling } from '../../../test/app/scrolling'
import { aMark, aStudent } from '../../../test/schools/builders'
import { aLesson } from '../../../test/schools/lesson'

const records = '/jiaowu/getAttendanceRecords'
const marking = '/jiaowu/updateKaoQin'
const scrollToEnd = useScrolling('.record-row')
const texts = (selector: string) =>
  [...document.querySelectorAll(selector)].map(({ textContent }) => textContent!.trim())
const counts = () => texts('.group-heading span, .total-bar > span').map((total) => Number(total.split(':')[1]))

async function set(app: Awaited<ReturnType<typeof openApp>>, place: number, state: string) {
  document.querySelectorAll<HTMLElement>('.record-row')[place].click()
  await app.settle()
  await app.tap(`设置为${state}`)
}

async function openLesson(seltag?: '请假') {
  const app = await openApp('blank', { as: 'headmaster' })
  const lesson = aLesson(app.service.store)
  await app.go('kaoqingRecord', { seltag, startDate: '2026/12/09', endDate: '2026/12/16' })
  await app.type('搜索班级、上课老师、学员', '国画一班')
  return { app, store: app.service.store, ...lesson }
}

test('a bar leads to its records; one that is corrected goes, and the counts and the chart follow', async () => {
  const app = await openApp('my.jiaowuMain', { as: 'headmaster' })
  await app.tap('请假')
  const bars = () => texts('.bar-chart .value').map(Number).slice(0, 7)
  const before = bars()
  const day = before.findIndex((count) => count > 1)
  document.querySelectorAll<HTMLElement>('.bar-chart button')[day].click()
  await app.settle()
  expect(counts()).toEqual([before[day], before[day]])
  expect(app.text()).not.toContain('共筛选出')

  await set(app, 0, '出勤')
  expect(texts('.record-row')).toHaveLength(before[day] - 1)
  expect(counts()).toEqual([before[day] - 1, before[day] - 1])
  await app.back()
  expect(bars()).toEqual(before.with(day, before[day] - 1))
})

test('after a record has left the filter the next page skips none, and the mail holds what is listed', async () => {
  const inputs = { seltag: '出勤', startDate: '2026/11/26', endDate: '2026/12/16' } as const
  const app = await openApp('kaoqingRecord', { as: 'headmaster', inputs })
  await set(app, 3, '旷课')
  await scrollToEnd(app)
  expect(app.sent(records).map(({ index }) => index)).toEqual([0, 49])

  await app.tap('导出')
  await app.type('请输入邮箱地址', 'abc')
  await app.tap('确认发送')
  expect(app.text()).toContain('邮箱地址不正确！')
  await app.tap('确定')
  await app.type('请输入邮箱地址', 'office@example.com')
  await app.tap('确认发送')
  await app.tap('确定')
  const { rows } = [...app.service.store.mails].at(-1)!
  expect(rows).toHaveLength(counts().at(-1)!)
  const shown = [...document.querySelectorAll('.record-row .info')].map((row) => row.getAttribute('aria-label'))
  expect(shown).toEqual(rows.slice(0, 99).map((row) => `${row[4]}的资料`))
  expect(texts('.group-heading b')).toEqual([...new Set(rows.slice(0, 99).map(([day]) => day))])
})

test('the last record of a day takes its heading along', async () => {
  const { app } = await openLesson('请假')
  expect(app.text()).toContain('共筛选出1条记录')
  await set(app, 0, '未处理')
  expect(counts()).toEqual([0])
  expect(app.text()).toContain('暂无考勤记录')
})

test('a leave beyond the limit is for the teacher to decide; any other refusal is only told', async () => {
  const { app, store, charges } = await openLesson()
  app.service.refuseNext(marking, '没有权限')
  await set(app, 0, '请假')
  expect(app.text()).toContain('没有权限')
  expect(app.text()).not.toContain('确认本次继续请假吗？')
  await app.tap('确定')

  await set(app, 0, '请假')
  expect(app.text()).toContain('学员请假顺延次数1次，已请假1次(不含本次)，确认本次继续请假吗？')
  await app.tap('旷课')
  expect(app.sent(marking).slice(1)).toMatchObject([
    { state: '请假', check: true },
    { state: '旷课', check: false },
  ])
  expect(app.sent(records).at(-1)).toMatchObject({ index: 0, num: 1, attendStatus: '不限' })
  expect(texts('.record-row')[0]).toMatch(/安安.*旷课/s)
  expect(balanceOf(store, charges[0]).used).toBe(1)
})

test('a mark counts as stored though its row can’t be read again', async () => {
  const { app } = await openLesson()
  app.service.cutNext(records)
  await set(app, 0, '旷课')
  expect(app.text()).toContain('已成功的操作不受影响')
  expect(app.text()).not.toContain('网络连接失败')
  expect(texts('.record-row')[0]).toMatch(/安安.*旷课/s)
})

test('a trial has no leave and is sent as a trial; its picture opens the student', async () => {
  const { app, store, hour } = await openLesson()
  const { id: enrollId } = aStudent(store, '试课的多多')
  aMark(store, { classhourId: hour.id, enrollId, label: '预约试课', state: '未处理', hours: 0 })
  await app.type('搜索班级、上课老师、学员', '试课的多多')
  await app.tap('[国画一班]')
  expect(app.text()).not.toContain('设置为请假')
  await app.tap('将试课的多多设置为出勤')
  expect(app.sent(marking)).toMatchObject([{ enrollId, label: '预约试课', state: '出勤', check: false }])
  await app.tap('试课的多多的资料')
  expect([app.screen(), app.inputs()]).toEqual(['TU42stustatus', { enrollId, tabindex: 1 }])
})
