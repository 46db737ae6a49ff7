/*
 * Tests the newer student list against the test service, mainly what happens after a visit to a
 * student: one row is read again, the place in the list is kept, and later pages neither repeat
 * nor skip anyone. The rest covers which requests sorting, filters and the panel cause. Most
 * checks compare the names on screen with the requests recorded for the list's path.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'
import { useScrolling } from '../../../test/app/scrolling'
import { aCharge, aStudent } from '../../../test/schools/builders'

const path = '/newEnroll/getInReadStuList'
type App = Awaited<ReturnType<typeof openApp>>

const names = () => [...document.querySelectorAll('.student strong')].map(({ textContent }) => textContent!)
const content = () => document.querySelector('main')!

const scrollToEnd = useScrolling('.student strong')

async function openPanel(app: App) {
  document.querySelector<HTMLElement>('.filter-bar > button:last-child')!.click()
  await app.settle()
}

/**
 * Makes 110 students who have paid 600 yuan each, more than two pages of 50, so that a further
 * page is left after the first scroll.
 */
function owingStudents({ store }: Service) {
  for (let number = 100; number < 210; number++) {
    aCharge(store, { enrollId: aStudent(store, `欠款${number}`).id, paidCents: 60_000 })
  }
}

async function followUp(app: App) {
  await app.tap('跟进记录')
  await app.tap('添加')
  // Depending on the screen, a kind of record has to be picked before the text can be entered.
  if (app.text().includes('+ 日常记录')) await app.tap('+ 日常记录')
  await app.type('请填写跟进记录', '已回访')
  await app.tap('保存')
}

test('after a top-up only that row is read again, the place is kept, and the next page follows on', async () => {
  const inputs = { selectedtype: '缴费不足' } as const
  const app = await openApp('TU4newInReadStudent', { as: 'headmaster', inputs, prepare: owingStudents })
  await scrollToEnd(app)
  const before = names()
  expect(before).toHaveLength(100)

  await app.tap(before[70])
  await app.tap('补缴')
  // Settles the charge, so the student no longer matches 缴费不足 and his row has to go.
  await app.type('本次补缴', '400')
  await app.tap('完成补缴')
  expect(app.screen()).toBe('TU42stustatus')
  await app.tap('返回')

  // Both pages date from before the visit. Coming back adds only the request for the one row,
  // whose num of 100 is the count of rows loaded.
  expect(app.sent(path).map(({ page }) => page)).toEqual([1, 2])
  expect(app.sent('/newEnroll/getThisInReadStuInfo')).toMatchObject([{ page: 1, num: 100, chargeStatus: '缴费不足' }])
  expect(names()).toEqual(before.toSpliced(70, 1))
  expect(content().scrollTop).toBe(4500)

  await scrollToEnd(app)
  expect(new Set(names()).size).toBe(names().length)
  // 110 owing students less the one who has paid. A row missed because the others moved up by one
  // would make it 108.
  expect(names().filter((name) => name.startsWith('欠款'))).toHaveLength(109)
})

test('a student who still matches stays in his place with what has changed', async () => {
  const app = await openApp('TU4newInReadStudent', { as: 'recruitment' })
  const before = names()
  await app.tap(before[3])
  expect(app.inputs().tabindex).toBe(4)
  await followUp(app)
  await app.back()
  expect(names()).toEqual(before)
  expect(document.querySelectorAll('.student')[3].textContent).toContain('2026/12/16 10:30 许老师')
})

test('with the oldest contact first, a follow-up makes the next page skip nobody', async () => {
  const inputs = { selectedtype: '缴费不足' } as const
  const app = await openApp('TU4newInReadStudent', { as: 'headmaster', inputs, prepare: owingStudents })
  await app.tap('时间')
  const before = names()
  // With the oldest contact first, the follow-up sends this student to the end on the service, and
  // all behind him move up one place. Simply asking for the next page would then miss somebody.
  await app.tap(before[20])
  await followUp(app)
  await app.back()
  // On screen he keeps his place all the same.
  expect(names()).toEqual(before)

  for (let page = 0; page < 3; page++) await scrollToEnd(app)
  expect(app.text()).toContain('没有更多了')
  expect(new Set(names()).size).toBe(names().length)
  expect(names().filter((name) => name.startsWith('欠款'))).toHaveLength(110)
})

test('sorting, quick filters and the panel each ask for the first page', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('TU4newInReadStudent')
  expect(app.sent(path)).toMatchObject([
    { searchName: null, chargeStatus: '缴费状态', parentState: '不限', age: '0-99', classStatus: '', endTime: null },
  ])
  // Each column starts ascending, and 姓名 turns to descending when it is tapped again after 时间.
  for (const column of ['姓名', '时间', '姓名']) await app.tap(column)
  expect(app.sent(path).map(({ orderType }) => orderType)).toEqual([
    '联络时间倒序',
    '首字母正序',
    '联络时间正序',
    '首字母倒序',
  ])
  expect(app.text()).not.toContain('共筛选出')

  await openPanel(app)
  await app.tap('已分班')
  await app.tap('大于')
  await app.tap('确认')
  // A comparison without its date is refused, so no request joins the four from opening and
  // sorting.
  expect(app.sent(path)).toHaveLength(4)

  await openPanel(app)
  await app.tap('重置')
  await app.tap('在读班级')
  const { store } = app.service
  const [ownClass] = store.classes
  const rows = [...document.querySelectorAll<HTMLElement>('[role=checkbox]')]
  rows.find(({ textContent }) => textContent!.includes(ownClass.name))!.click()
  // The first tap confirms the classes, the second the panel.
  await app.tap('确认')
  await app.tap('确认')
  // The empty classStatus shows that the reset has also cleared the 已分班 toggle.
  expect(app.sent(path).slice(4)).toMatchObject([{ page: 1, testClassIdList: [ownClass.id], classStatus: '' }])
  expect(app.text()).toContain(`共筛选出${store.classStudents.where('classId', ownClass.id).length}位学员！`)

  await app.type('搜索学员、招生老师、联系电话', '没有这个人')
  expect(app.text()).toContain('暂无在读学员')
  await app.back()
  expect(app.screen()).toBe('my.enrollHome')
})

test('the same quick filter again loads the list anew, once', async () => {
  const app = await openApp('TU4newInReadStudent', { as: 'headmaster' })
  for (const text of ['缴费状态', '缴费不足', '缴费不足']) {
    ;[...document.querySelectorAll<HTMLElement>('.filter-panel button')]
      .findLast(({ textContent }) => textContent!.trim() === text)!
      .click()
    await app.settle()
  }
  // Picks the option that is already pressed, so no filter value changes and the reload can't come
  // from a change.
  document.querySelector<HTMLElement>('.options [aria-pressed="true"]')!.click()
  await app.settle()
  // One first page for each of the two picks.
  expect(app.sent(path).filter(({ page, chargeStatus }) => page === 1 && chargeStatus === '缴费不足')).toHaveLength(2)
})
