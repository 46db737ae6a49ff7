/*
 * Opens the teacher picker on a blank screen and checks the answer it gives back. The cases cover
 * single choice with its options, multiple choice across a search, and the separate search over
 * the list.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

const search = '搜索老师姓名、昵称'

test.each([
  [{ title: '选择经手人', ismaintea: true }, '请选择经手人'],
  [{ ismaintea: true }, '请选择老师'],
  [{}, []],
  [{ isRemove: true }, [{ name: '何老师', nameT: '何子航' }]],
])('with %o a second tap on the chosen teacher gives %o', async (inputs, outcome) => {
  const app = await openApp('blank', { as: 'headmaster' })
  const asked = await app.ask('GU18SelectRole', { teachType: '所有老师', ...inputs })
  // Choosing 何子航 releases 郭凯, as only one may be ticked. The second tap then releases 何子航 too,
  // unless isRemove keeps the tick; with nobody left, ismaintea turns 完成 into an alert.
  for (const text of ['郭凯', '何子航', '何子航', '完成']) await app.tap(text)
  if (typeof outcome === 'string') expect(app.text()).toContain(outcome)
  else expect(asked.answer).toMatchObject(outcome)
})

test('ticks outlast a search, and "全选" takes what it shows', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { id } = app.service.store.orgTeachers.find(({ name }) => name === '郭凯')!
  const asked = await app.ask('GU18SelectRole', { type: 3, teachType: '在职老师', hascheckedlist: [id] })
  await app.tap('在职老师')
  await app.tap('所有老师')
  expect(app.sent('/orgteacher/orgteacherforselect').map(({ type }) => type)).toEqual(['在职老师', '所有老师'])
  await app.tap('罗晨')
  await app.type(search, '何老师')
  await app.tap('全选')
  await app.tap('完成')
  // The answer follows the list, not the order of ticking: 罗晨 was ticked before 何子航 but comes
  // last. 郭凯 was handed in as ticked and is still so after the switch of kind.
  expect(asked.answer!.map(({ nameT }) => nameT)).toEqual(['郭凯', '何子航', '罗晨'])
})

test('the search over the list finds a letter in either case, and its tick is the row’s own', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  app.service.store.orgTeachers.find(({ name }) => name === '郭凯')!.name = 'Kevin'
  const asked = await app.ask('GU18SelectRole', { teachType: '所有老师', isSearching: true })
  await app.type('搜索', 'k')
  // Exactly one row, so the lower-case k finds Kevin and no one else.
  expect(document.querySelectorAll('.bottom-sheet .pick-row')).toHaveLength(1)
  for (const text of ['Kevin', '确认', '完成']) await app.tap(text)
  expect(asked.answer).toMatchObject([{ nameT: 'Kevin' }])
})
