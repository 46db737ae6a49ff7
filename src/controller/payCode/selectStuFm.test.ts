/*
 * Tests the student picker through the test app, and the two status functions directly by tables.
 * `openPicker` replaces the school's enrollments with three known students, so the expected lists
 * can be written out in full. The cases follow the picker's modes: one student for a payment, an
 * added student, a later competition round, and several students for the feed search.
 */
import { expect, test } from 'vitest'
import type { Inputs } from '@/app/screens'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'
import { changeStuStatus, hasStatus } from './stuStatus'

const list = '/newEnroll/getStuInfoFirstStepList'

/** The institution has three students only: one at school, one prospective and of twelve, and one who has left. */
async function openPicker(inputs: (ids: number[]) => Inputs<'selectStuFm'> = () => ({})) {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  // The spread takes a copy first, so that removing entries doesn't disturb the loop.
  for (const { id } of [...store.enrollments]) store.enrollments.remove(id)
  const students = ['丁一', '方二', '黄三'].map((name, index) => aStudent(store, name, `1397770000${index}`))
  students[1].state = '潜在'
  students[2].state = '流失'
  Object.assign(store.students.get(students[1].stuId)!, { aliasname: '圆圆', sex: 1, birthday: '2014/01/01' })
  const ids = students.map(({ id }) => id)
  return { ...app, store, ids, asked: await app.ask('selectStuFm', inputs(ids)) }
}

/**
 * Cuts a row's text at the first space or sex sign, which leaves the student's name.
 */
const names = (rows = '.pick-row') =>
  [...document.querySelectorAll(rows)].map(({ textContent }) => textContent!.trim().split(/[ ♀♂]/)[0])

test('the current choice stands first and ticked; a tap hands back student and parent', async () => {
  // The id goes in as text while the store holds numbers, so this also checks that the two are
  // matched.
  const app = await openPicker(([ding]) => ({ enrollId: String(ding), isHideAddStuBtn: true }))
  expect(names()).toEqual(['丁一', '方二'])
  expect(names('[aria-checked=true]')).toEqual(['丁一'])
  expect(app.text()).not.toContain('新增学员')
  await app.tap('方二')
  expect(app.asked.answer).toEqual([
    { enrollId: app.ids[1], stuName: '方二', name: '圆圆', age: 12, sex: '男', tel: '13977700001', fmRole: '妈妈' },
  ])
})

test.each(['取消', 'back'])('%s hands back nothing', async (way) => {
  const app = await openPicker(([ding]) => ({ enrollId: ding }))
  await (way === 'back' ? app.back() : app.tap(way))
  expect(app.asked).toEqual({ hasLeft: true, answer: undefined })
})

test('search, age and status narrow the list on the phone', async () => {
  const app = await openPicker()
  // JavaScript puts integer-like keys first, so "7700001" is tried before the others. The empty
  // text stays last and leaves the list unfiltered for the steps below.
  for (const [text, found] of Object.entries({
    圆: ['方二'],
    dy: ['丁一'],
    '7700001': ['方二'],
    黄: [],
    '': ['方二', '丁一'],
  })) {
    await app.type('搜索学员姓名、昵称、电话', text)
    expect(names(), text).toEqual(found)
  }

  // Going back closes the panel without confirming, so the ticked status must not reach the list.
  await app.tap('待跟进、在读')
  await app.tap('流失')
  await app.back()
  expect(names(), 'not confirmed').toEqual(['方二', '丁一'])
  // A third status on top of two turns the filter into "不限", which lets in 黄三, who has left.
  await app.tap('待跟进、在读')
  await app.tap('流失')
  await app.tap('确认')
  expect(names()).toEqual(['黄三', '方二', '丁一'])

  await app.tap('0-99岁')
  // With both bounds at 7 the range includes its ends: the twelve-year-old 方二 drops out and the
  // other two stay.
  await app.turn('最小年龄', '7')
  await app.turn('最大年龄', '7')
  await app.tap('确认')
  expect(names()).toEqual(['黄三', '丁一'])
  await app.tap('不限')
  await app.tap('重置')
  // The reset concerns the status alone. 黄三 is hidden by it again, and 方二 still by the age of 7.
  expect(names()).toEqual(['丁一'])
  // All the filtering above worked on the rows of one request.
  expect(app.sent(list)).toHaveLength(1)
})

// From two statuses, a tap on one leaves the other; from one, a second is appended in the order of
// tapping. The last row shows that a sole status can't be tapped away, since the filter would be
// empty.
test.each([
  ['待跟进、在读', '不限', '不限'],
  ['不限', '流失', '流失'],
  ['流失', '在读', '流失、在读'],
  ['待跟进、在读', '待跟进', '在读'],
  ['待跟进、在读', '在读', '待跟进'],
  ['在读', '在读', '在读'],
])('the status filter %s becomes, by a tap on %s, %s', (filter, option, changed) => {
  expect(changeStuStatus(filter, option)).toBe(changed)
})

// An empty state passes because any text contains the empty one. A missing state passes "不限"
// alone.
test.each([
  ['在读、流失', '流失', true],
  ['', '流失', true],
  [undefined, '流失', false],
  [undefined, '不限', true],
])('a student who is %j passes %s: %s', (state, filter, passes) => {
  expect(hasStatus(state, filter)).toBe(passes)
})

test('a student who is added is handed back without a further tap', async () => {
  const app = await openPicker(() => ({ matchId: 7, matchRound: 1 }))
  await app.tap('新增学员')
  // Leaving the form without a new student must keep the picker open and unanswered.
  await app.back()
  expect(app.screen()).toBe('selectStuFm')
  await app.tap('新增学员')
  expect(app.inputs()).toEqual({ matchId: 7 })
  await app.answer('stuInput', aStudent(app.store, '李四').id)
  expect(app.asked.answer).toMatchObject([{ stuName: '李四' }])
})

test('a later round of a competition offers those who advanced from the one before', async () => {
  const app = await openPicker()
  const [ding, fang] = app.ids
  const { orgId } = app.store.enrollments.get(ding)!
  const entry = { orgId, category: '绘画', cents: 0, payType: '无需支付', madeAt: 0 } as const
  app.store.matchEntries.add({ ...entry, matchId: 7, round: 1, enrollId: ding, hasAdvanced: true })
  app.store.matchEntries.add({ ...entry, matchId: 7, round: 1, enrollId: fang, hasAdvanced: false })
  // 方二 advanced in competition 8, which must not count for competition 7.
  app.store.matchEntries.add({ ...entry, matchId: 8, round: 1, enrollId: fang, hasAdvanced: true })
  await app.back()
  await app.go('selectStuFm', { matchId: 7, matchRound: 2 })
  expect(names()).toEqual(['丁一'])
  await app.back()
  // Nobody has an entry in round 2, so round 3 has nobody to offer.
  await app.go('selectStuFm', { matchId: 7, matchRound: 3 })
  expect(app.text()).toContain('暂无可选学员')
})

test('the feed is searched by one to ten students, hidden ones included', async () => {
  const title = '选择学员搜索动态'
  const app = await openPicker(() => ({ title }))
  expect(app.sent(list)).toMatchObject([{ searchType: '搜索学员' }])
  expect(app.text()).not.toContain('13977700000')
  await app.tap('确定')
  expect(app.text()).toContain('请至少选择1个学员进行搜索')
  await app.tap('确定')
  await app.back()

  const [ding, fang, huang] = app.ids
  // With 丁一 and 黄三 these eight make ten, so the tap on 方二 asks for an eleventh and is refused.
  const others = [...'一二三四五六七八'].map((name) => aStudent(app.store, `赵${name}`).id)
  const asked = await app.ask('selectStuFm', { title, enrollId: [ding, huang, ...others] })
  await app.tap('方二')
  expect(app.text()).toContain('最多同时搜索10个学员')
  await app.tap('确定')
  await app.tap('丁一')
  await app.tap('方二')
  await app.tap('确定')
  // Unticking 丁一 made room for 方二, who comes last because the order is that of ticking. 黄三 is
  // included although the status filter hides him.
  expect(asked.answer!.map(({ enrollId }) => enrollId)).toEqual([huang, ...others, fang])
})
