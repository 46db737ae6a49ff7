/*
 * Opens the teacher picker over a blank screen, with four added teachers, and checks what it hands
 * back in each mode: one teacher, several, or up to ten for the feed. The inputs decide the mode,
 * so each test states them through a function that receives the new ids. Further tests make the
 * list request fail, to see that nothing can be confirmed without it.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { ask } from '@/app/history'
import type { Inputs } from '@/app/screens'
import { openApp } from '../../../test/app/openApp'

const names = ['丁一', '方二', '黄三', '李四']

/** The institution gets four more teaching teachers; the last of them has left. */
function addTeachers({ store }: Service) {
  // An existing member serves as the pattern for the other fields; the ids come from what `add`
  // returns.
  const [member] = store.orgTeachers
  return names.map(
    (name, index) =>
      store.orgTeachers.add({
        ...member,
        id: undefined,
        name,
        aliasname: `小${name}`,
        tags: ['jiaoxue_tag'],
        isDismissed: index === 3,
      }).id,
  )
}

/** Opens the picker over another screen; the inputs get the ids of the added teachers. */
async function openPicker(inputs: (ids: number[]) => Inputs<'selectTeachCommon'>) {
  const app = await openApp('blank', { as: 'headmaster' })
  // The teachers must exist before the picker opens, since its inputs name their ids and its first
  // request lists them.
  const ids = addTeachers(app.service)
  const chosen = ask('selectTeachCommon', { roleType: '教学老师', ...inputs(ids) })
  await app.settle()
  /** The names of those handed back; nothing when the picker was left. */
  const answer = async () => (await chosen)?.map(({ name }) => name)
  return { ...app, ids, chosen, answer }
}

const isTicked = (app: { find(text: string): HTMLElement }, name: string) =>
  app.find(name).closest('[aria-checked]')!.getAttribute('aria-checked') === 'true'

test('one teacher is taken by a tap; those with another role in the class are not offered', async () => {
  const app = await openPicker(([ding, fang]) => ({ hascheckedlist: [ding], deleteTeacherIdList: [fang] }))
  // The role 教学老师 is asked for as 教学权限. There is one request, as a single choice doesn't look for
  // hidden teachers.
  expect(app.sent('/orgteacher/getteacherbyorgidandteachername')).toEqual([
    { orgId: expect.anything(), name: '', openTag: '在职老师', roleType: '教学权限' },
  ])
  expect(isTicked(app, '丁一')).toBe(true)
  // 方二 is excluded by the inputs, and 李四 has left while the filter opens on 在职老师.
  expect(app.text()).not.toMatch(/方二|李四|周敏/)
  expect(app.text()).toMatch(/林静怡 \(林校长\)\s*校长/)
  await app.tap('黄三')
  expect(await app.answer()).toEqual(['黄三'])
  expect(app.screen()).toBe('blank')
})

// Undefined tells the opener that the picker was left, an empty list that nobody is wanted.
test.each([
  { button: '取消', answer: undefined },
  { button: '清空', answer: [] },
])('"$button" hands back $answer', async ({ button, answer }) => {
  const app = await openPicker(([ding]) => ({ hascheckedlist: [ding] }))
  await app.tap(button)
  expect(await app.answer()).toEqual(answer)
})

test('a choice that is needed can only be changed', async () => {
  // Somebody is chosen, which would otherwise offer 清空, so `hideClear` alone keeps it away.
  const app = await openPicker(([ding]) => ({ hascheckedlist: [ding], hideClear: true }))
  expect(app.text()).not.toContain('清空')
})

test('nobody can be ticked while a filter has not come', async () => {
  const app = await openPicker(() => ({ type: 3 }))
  // 全选 is there at first, so its absence at the end comes from the failed load.
  app.find('全选')
  app.service.refuseNext('/orgteacher/getteacherbyorgidandteachername', '服务繁忙')
  for (const text of ['教学权限', '招生权限', '确定']) await app.tap(text)
  expect(app.text()).toContain('加载失败')
  expect(app.text()).not.toContain('全选')
})

test('ticks survive search and filters, and so does a chosen teacher who has left', async () => {
  const app = await openPicker(([ding, , , li]) => ({ type: 3, hascheckedlist: [ding, li] }))
  // 李四 isn't in the opening list and counts because a second request without filters finds him.
  expect(app.text()).toContain('已选 2 名老师')

  await app.type('搜索老师姓名、昵称', '小方二')
  expect(app.text()).not.toContain('黄三')
  // The search has left 方二 alone in the list, so ticking all adds one: 2 + 1 = 3.
  await app.tap('全选')
  await app.tap('教学权限')
  await app.tap('招生权限')
  await app.type('搜索老师姓名、昵称', '')
  expect(app.text()).not.toContain('方二')
  expect(isTicked(app, '全选')).toBe(false)

  await app.tap('已选 3 名老师')
  // A tap in the list of those chosen unticks 丁一, and the other two remain, though the filter
  // hides 方二 and 李四.
  await app.tap('丁一 | 小丁一')
  await app.back()
  await app.tap('确定')
  expect(await app.answer()).toEqual(['方二', '李四'])
})

test('the feed is searched by one to ten teachers', async () => {
  // With 丁一 these make nine; 方二 is the tenth, and 黄三 is refused.
  const others = [1, 2, 3, 4, 5, 6, 7, 8]
  const app = await openPicker(([ding]) => ({
    title: '选择老师搜索动态',
    hascheckedlist: [ding, ...others],
    selNameList: ['小丁一', ...others.map((id) => `老师${id}`)],
  }))
  await app.tap('方二')
  await app.tap('黄三')
  expect(app.text()).toContain('最多同时搜索10个老师')
  // This closes the alert; the picker stays open, and 黄三 has not been ticked.
  await app.tap('确定')
  expect(isTicked(app, '黄三')).toBe(false)
  await app.tap('丁一')
  await app.tap('确定')
  const chosen = (await app.chosen)!
  // Those named in the inputs come first, in their order, and newly ticked ones follow.
  expect(chosen.map(({ orgTeacherId }) => orgTeacherId)).toEqual([...others, app.ids[1]])
  expect(chosen.map(({ aliasname }) => aliasname).join()).toMatch(/^老师1,.*,小方二$/)
})

test('the feed is not searched by nobody', async () => {
  const app = await openPicker(() => ({ title: '选择老师搜索动态' }))
  await app.tap('确定')
  expect(app.text()).toContain('请至少选择1个老师进行搜索')
})

test('those chosen before are only handed back once the list that could not be loaded is there', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const hascheckedlist = addTeachers(app.service).slice(0, 2)
  // The first request breaks off, so there is no 确定 until 重试 has loaded the list.
  app.service.cutNext('/orgteacher/getteacherbyorgidandteachername')
  const chosen = ask('selectTeachCommon', { type: 3, hascheckedlist })
  await app.settle()
  expect(app.text()).not.toContain('确定')
  await app.tap('重试')
  await app.tap('确定')
  expect(await chosen).toHaveLength(2)
})
