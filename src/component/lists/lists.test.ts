/*
 * Mounts the search box, the letter list, the filter bar and the person rows, and works them by
 * typing, tapping and pressing back. What is typed or chosen lives in refs outside the components,
 * bound by `model`, so that a value and the visible text can be checked apart. Where the order of
 * single events matters, a test sends them itself.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { whileReading } from '@/app/busy'
import { held } from '@/app/overlays'
import PersonRow from '@/component/people/PersonRow.vue'
import { seachName } from '@/service/text/searchRows'
import { mountPiece } from '../../../test/app/mountPiece'
import FilterBar from './FilterBar.vue'
import FilterPanel from './FilterPanel.vue'
import LetterList from './LetterList.vue'
import { letterRows } from './letterRows'
import SearchField from './SearchField.vue'

/**
 * Does by hand what `v-model` does in a template. It must be called inside the render function:
 * reading `field.value` there is what draws the piece again after a change.
 */
const model = <T>(field: { value: T }) => ({
  modelValue: field.value,
  'onUpdate:modelValue': (value: T) => {
    field.value = value
  },
})

test('people stand under their letters; a folded letter opens again when another list comes', async () => {
  const groups = [
    { tag: 'L', students: [{ name: '李乐' }, { name: '刘洋' }] },
    { tag: 'Z', students: [{ name: '张三' }] },
    { tag: '#', students: [] },
  ]
  const text = ref('')
  const rows = letterRows(groups, 'students')
  const app = await mountPiece(
    defineComponent(() => () => [
      h(SearchField, { placeholder: '搜索学员', ...model(text) }),
      h(
        LetterList<(typeof rows)[0]>,
        { rows: seachName(rows, 'name', text.value), empty: '暂无可选学员' },
        { default: ({ row }: { row: { name: string } }) => `${row.name};` },
      ),
    ]),
  )
  // The text opens with the index "LZ", then come the headings with their people. "#" has nobody,
  // so `letterRows` gives no row for it and its letter is missing.
  expect(app.text()).toContain('LZL 李乐;刘洋;Z 张三;')
  await app.tap('L')
  expect(app.text()).toContain('LZL Z 张三;')
  // The blanks around the search don't count, and "ly" are the initials of 刘洋 (liu yang), while 李乐
  // (li le) doesn't fit. L was folded before, so seeing 刘洋 also proves that it has opened.
  await app.type('搜索学员', ' ly ')
  expect(app.text()).toContain('L 刘洋;')
  expect(app.text()).not.toContain('张三')
  await app.type('搜索学员', '王')
  expect(app.text()).toContain('暂无可选学员')
  await app.tap('清空搜索')
  expect(app.text()).toContain('李乐')
})

test('a search on the service waits for a pause in the typing, but not for emptying the box', async () => {
  const text = ref('')
  const app = await mountPiece(
    defineComponent(() => () => h(SearchField, { remote: true, placeholder: '搜索', ...model(text) })),
  )
  const field = app.find('搜索') as HTMLInputElement
  // Sends only `input`, without the `change` that ends the typing, so the box has nothing but the
  // pause to go by.
  const type = async (value: string) => {
    field.value = value
    field.dispatchEvent(new Event('input'))
    await app.settle()
  }
  await type('张')
  await type('张三')
  expect(text.value).toBe('')
  await expect.poll(() => text.value).toBe('张三')
  await app.tap('清空搜索')
  expect(text.value).toBe('')
  // The other direction: a value set from outside has to appear in the box.
  text.value = '李'
  await app.settle()
  expect(field.value).toBe('李')
})

test('a tap after the last key goes to a row that fits, before the search; other rows are searched first', async () => {
  const text = ref('')
  const people = () => ['张三', '李四'].map((name) => h(PersonRow, { name }))
  const app = await mountPiece(
    defineComponent(() => () => [h(SearchField, { remote: true, placeholder: '搜索', ...model(text) }), people()]),
  )
  const field = app.find('搜索') as HTMLInputElement
  // Repeats the order of a real tap outside a field: the pointer goes down first, and only then
  // does the field lose the focus and send `change`.
  async function typeAndTap(typed: string, name: string) {
    field.value = typed
    field.dispatchEvent(new Event('input'))
    await nextTick()
    app.find(name).dispatchEvent(new Event('pointerdown', { bubbles: true }))
    field.dispatchEvent(new Event('change'))
  }
  // 张三 fits "张", so `change` doesn't search at once and the row stays for its tap; the search
  // follows after the pause. 张三 doesn't fit "李", so there the search comes first.
  await typeAndTap('张', '张三')
  expect(text.value).toBe('')
  await expect.poll(() => text.value).toBe('张')
  await typeAndTap('李', '张三')
  expect(text.value).toBe('李')

  await whileReading(nextTick())
  await nextTick()
  expect(held.screen, 'no tap is for what has just been found').toBeGreaterThan(performance.now())
})

test('one filter is open at a time, a back press closes it, and the bar shows what is set', async () => {
  const mode = ref('不限')
  const remain = ref(0)
  const remains = [
    { id: 0, text: '不限' },
    { id: 7, text: '大于' },
  ]
  const app = await mountPiece(
    defineComponent(() => () => [
      h(FilterBar, () => [
        h(FilterPanel<string>, { options: ['不限', '一对一'], anyLabel: '上课模式', ...model(mode) }),
        h(FilterPanel<number>, { options: remains, anyLabel: '剩余课时', ...model(remain) }),
      ]),
    ]),
  )
  await app.tap('上课模式')
  // The options stand right behind the label of the open filter, so the text shows which one is
  // open.
  expect(app.text()).toBe('上课模式不限 一对一 剩余课时')
  await app.tap('剩余课时')
  expect(app.text()).toBe('上课模式剩余课时不限 大于')
  await app.back()
  expect(app.text()).toBe('上课模式剩余课时')
  await app.tap('剩余课时')
  // The finger goes from 300 up to 200. The order of the entries matters, as the start has to come
  // before the end.
  for (const [type, clientY] of Object.entries({ touchstart: 300, touchend: 200 })) {
    const touches = [{ clientY }]
    document.querySelector('.veil')!.dispatchEvent(Object.assign(new Event(type), { touches, changedTouches: touches }))
  }
  await app.settle()
  expect(app.text(), 'after a swipe up').toBe('上课模式剩余课时')
  await app.tap('剩余课时')
  await app.tap('大于')
  expect(remain.value).toBe(7)
  // The first filter is still at 不限 and shows its general label; the second shows the chosen
  // option instead.
  expect(app.text()).toBe('上课模式大于')
})

test('a row of a picker answers to a tap anywhere but on its buttons, unless it is locked', async () => {
  const tapped: string[] = []
  const person = (name: string, alias: string, locked = false) =>
    h(
      PersonRow,
      { name, alias, locked, checked: locked, lines: ['6岁', ''], onClick: () => tapped.push(name) },
      { right: () => h('button', { onClick: () => tapped.push('电话') }, '拨打') },
    )
  const app = await mountPiece(defineComponent(() => () => [person('张三', '小三'), person('李四', '李四', true)]))
  // An alias that equals the name isn't repeated, as with 李四, and the empty second line leaves no
  // trace.
  expect(app.text()).toMatch(/^张三 \(小三\) ?6岁拨打 ?李四 ?6岁拨打$/)
  await app.tap('6岁')
  await app.tap('张三')
  await app.tap('拨打')
  // The button adds 电话 alone: its tap must not reach the row as well, which would add a name. 李四
  // is missing although its row has the same `onClick`.
  expect(tapped).toEqual(['张三', '电话'])
})
