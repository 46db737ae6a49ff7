/*
 * Checks the picker for the recipients of a notice, mostly through the rows on screen, the summary
 * text and the requests sent. Choices have to survive a search and a change of tab, but are taken
 * back when a filter is applied. Further cases have the service refuse a request or answer it with
 * nothing, to see what can still be chosen then.
 */
import { expect, test } from 'vitest'
import type { Recipients } from '@/records/notice'
import { openApp } from '../../../test/app/openApp'
import { isMatch } from './GU18SelectRole2/people'

const studentPath = '/notification/FilterStudentList'
/**
 * Counts only the rows of the lettered list; the filter panel has pick rows of its own.
 */
const people = () => [...document.querySelectorAll<HTMLElement>('.letter-list .pick-row')]

/**
 * chosen gets the store because the ids to mark beforehand are known only once the app has been
 * opened.
 */
async function openPicker(
  chosen: (store: Awaited<ReturnType<typeof openApp>>['service']['store']) => Partial<Recipients> = () => ({}),
) {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const given = chosen(store)
  return { app, store, given, asked: await app.ask('GU18SelectRole2', given) }
}

// Alias and name are searched as one text: 敏老师 followed by 周敏 contains 师周. Part of the phone
// number is enough, but Latin spelling is not looked up, and the pieces of 周138 do not adjoin.
test.each([
  ['师', true],
  ['师周', true],
  ['0002', true],
  ['zhou', false],
  ['周138', false],
])('the search for %s', (text, isFound) => {
  expect(isMatch({ alias: '敏老师', name: '周敏', phone: '13800000002' }, text)).toBe(isFound)
})

test('those chosen before are marked again, also parents of a student who is not in reading', async () => {
  const { app, given, asked } = await openPicker((store) => ({
    teacherList: [String(store.orgTeachers.find(({ name }) => name === '周敏')!.id)],
    stuList: ['在读', '流失'].map((state) => store.enrollments.find((each) => each.state === state)!.stuId),
  }))
  // Only students in reading are asked for, yet the one with state 流失 is counted and answered too:
  // the filter decides who is listed, not who is chosen.
  expect(app.sent(studentPath)).toMatchObject([{ classId: [], minage: 0, maxage: 99, stuStatus: '在读学员' }])
  expect(app.text()).toContain('已选择1位老师，2位学员家长')
  await app.tap('确认')
  expect(asked.answer!.teacherList).toMatchObject([{ id: Number(given.teacherList![0]), name: '周敏' }])
  // Sorted on both sides, because the order of the answer is not what matters here.
  expect(asked.answer!.stuList.map(({ id }) => id).toSorted()).toEqual(given.stuList!.toSorted())
})

test('全选 takes those whom the search shows; the sheet takes them out again; leaving asks', async () => {
  const { app, asked } = await openPicker()
  expect(app.text()).toContain('未选择发送对象')
  await app.tap('老师')
  await app.tap('陈一鸣')
  await app.type('搜索老师（姓名、手机号）', '13800000002')
  // The search leaves only the teacher with this number, so 全选 adds one to 陈一鸣 and makes two.
  await app.tap('全选')
  await app.back()
  expect(app.text()).toContain('您有选择的学员和老师，确定离开吗？')
  await app.tap('取消')
  await app.tap('已选择2位老师')
  await app.tap('陈一鸣 | 陈老师')
  expect(app.text()).toContain('已选择1位老师')
  await app.tap('清空')
  // The sheet closes by itself when its last person is taken out.
  expect(app.text()).not.toContain('已选对象')
  await app.back()
  // With nobody chosen, leaving asks no question and answers with two empty lists.
  expect(asked.answer).toEqual({ teacherList: [], stuList: [] })
})

test('a look at the other tab keeps everybody who is chosen', async () => {
  const { app } = await openPicker()
  for (const row of people().slice(0, 3)) row.click()
  await app.tap('老师')
  await app.tap('陈一鸣')
  await app.tap('学生家长')
  expect(app.text()).toContain('已选择1位老师，3位学员家长')
  // The one request is that of the opening; changing tabs loads nothing.
  expect(app.sent(studentPath)).toHaveLength(1)
})

test('the filter of the students asks by status and classes, and takes the choice back', async () => {
  const { app, store } = await openPicker()
  const ownClass = store.classes.find(
    ({ id, endDate }) => endDate > '2026/12/16' && store.classStudents.where('classId', id).length > 0,
  )!
  const inReading = people().length
  async function filter(...taps: string[]) {
    for (const text of ['筛选', ...taps, '确定']) await app.tap(text)
    return app.sent(studentPath).at(-1)
  }
  // Looks only at the buttons in the navigation and compares the whole trimmed text, so that
  // another element containing the course name is not hit.
  const tapCourse = () =>
    [...document.querySelectorAll<HTMLElement>('nav button')]
      .find(({ textContent }) => textContent!.trim() === store.courses.get(ownClass.courseId)!.name)!
      .click()

  people()[0].click()
  await app.tap('筛选')
  expect(app.text()).not.toContain('确认')
  tapCourse()
  // Closes the panel without applying it; the helper opens it again, and the course picked before
  // must still be showing for its class to be tapped.
  await app.tap('筛选')
  expect(await filter(ownClass.name)).toMatchObject({ classId: [ownClass.id] })
  expect(people().length).toBeGreaterThan(0)
  expect(people().length).toBeLessThan(inReading)
  // The person clicked at the start is no longer chosen: applying a filter takes the choice back.
  expect(app.text()).toContain('未选择发送对象')

  // The class chosen before is gone from the request once the status changes.
  expect(await filter('流失学员')).toMatchObject({ classId: [], stuStatus: '流失学员' })
  await app.tap('筛选')
  await app.tap('在读学员')
  await app.tap('不限')
  await app.tap('筛选')
  expect((await filter('不限课程班级', '不限课程班级')).classId.length).toBeGreaterThan(3)

  const asked = app.sent(studentPath).length
  await filter('重置')
  // Reset and confirmed, the filter sends no new request.
  expect(app.sent(studentPath)).toHaveLength(asked)
})

test('the filter of the teachers leaves those of a class until it is reset', async () => {
  const { app } = await openPicker()
  await app.tap('老师')
  const everybody = people().length
  await app.tap('全选')
  await app.tap('筛选')
  document.querySelectorAll<HTMLElement>('.columns .pick-row')[1].click()
  await app.tap('确定')
  // One row tapped in the columns must arrive as exactly one class.
  expect(app.sent('/notification/FilterTeacherList')[0].classId).toHaveLength(1)
  expect(people().length).toBeGreaterThan(0)
  expect(people().length).toBeLessThan(everybody)
  expect(app.text()).toContain('未选择发送对象')
  await app.tap('筛选')
  await app.tap('重置')
  // The reset works at once, with no tap on 确定, and brings everybody back.
  expect(people()).toHaveLength(everybody)
})

test('全选 is unticked when the search that it was ticked under is cleared', async () => {
  const { app } = await openPicker()
  // The markup of the whole row stands for its look, so the test does not depend on how the tick
  // is drawn.
  const mark = () => app.find('全选').closest('.pick-row')!.outerHTML
  await app.tap('老师')
  const unticked = mark()
  await app.type('搜索老师（姓名、手机号）', '13800000002')
  await app.tap('全选')
  expect(mark()).not.toBe(unticked)
  await app.tap('清空搜索')
  // One ticked teacher is all that the search showed, but not all of the full list.
  expect(mark()).toBe(unticked)
})

test('nobody can be chosen before the filter has come', async () => {
  const { app } = await openPicker()
  const inReading = people().length
  // Leaves the picker that loaded properly; it served only to count the people expected after the
  // retry.
  await app.back()
  app.service.refuseNext(studentPath, '服务繁忙')
  await app.ask('GU18SelectRole2', {})
  await app.tap('确定')
  expect(app.text()).toMatch(/加载失败/)
  // Neither choosing nor confirming is offered while the first load has failed.
  expect(app.text()).not.toMatch(/全选|确认/)
  await app.tap('重试')
  expect(app.sent(studentPath).at(-1)).toMatchObject({ stuStatus: '在读学员' })
  expect(people()).toHaveLength(inReading)
})

test('after a failed filtering the panel shows the filter that the list has', async () => {
  const { app } = await openPicker()
  const inReading = people().length
  app.service.refuseNext(studentPath, '服务繁忙')
  for (const text of ['筛选', '流失学员', '确定']) await app.tap(text)
  await app.back()
  await app.tap('筛选')
  // The pressed choice is again the one the list was loaded with, not the one that was refused.
  expect(document.querySelector('.choices [aria-pressed="true"]')!.textContent).toBe('在读学员')
  expect(people()).toHaveLength(inReading)
})

test('where nobody is in reading, the teachers can be chosen all the same', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const answer = app.service.answer.bind(app.service)
  // Replaces the answer for the student filter alone; the other requests still reach the simulated
  // service.
  app.service.answer = async (path, ...request) =>
    path === studentPath ? { status: 200, body: null } : answer(path, ...request)
  await app.ask('GU18SelectRole2', {})
  expect(people()).toEqual([])
  await app.tap('老师')
  await app.tap('陈一鸣')
  expect(app.text()).toContain('已选择1位老师')
})
