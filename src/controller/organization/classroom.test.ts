/*
 * Tests ticking, deleting and sorting venues, and the guide shown at the first visit. `open` adds
 * a venue without classes and taps through the guide, so each test starts at the bare list.
 */
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { fillPhone } from '../../../test/app/fullPhone'
import { openApp } from '../../../test/app/openApp'

// Without a layout nothing can be dragged: a button turns the order round in its place.
vi.mock('vue-draggable-plus', () => ({
  VueDraggable: defineComponent({
    props: { modelValue: { type: Array, required: true } },
    // `setup` returns the render function, and the button emits the reversed list through
    // `update:modelValue`, the event that `v-model` listens to.
    setup:
      (props, { emit, slots }) =>
      () =>
        h('div', [
          slots.default!(),
          h('button', { onClick: () => emit('update:modelValue', props.modelValue.toReversed()) }, '倒序'),
        ]),
  }),
}))

const names = () => [...document.querySelectorAll('.venue .ellipsis')].map(({ textContent }) => textContent)

async function open() {
  const app = await openApp('classroom', {
    as: 'headmaster',
    prepare: ({ store }) =>
      store.rooms.add({ orgId: [...store.orgs][0].id, name: '空教室', personLimit: 8, detailInfo: '' }),
  })
  await app.tap('下一步')
  await app.tap('我知道了')
  return app
}

test('only a venue without classes can be deleted, and the guide comes once', async () => {
  const app = await open()
  // This venue has classes, so the tap must not tick it.
  await app.tap('选择美术教室')
  await app.tap('删除')
  // Opening another venue and returning clears the tick, so 删除 has nothing to send.
  for (const text of ['选择空教室', '琴房', '返回', '删除']) await app.tap(text)
  expect(app.sent('/classroom/delete')).toEqual([])
  await app.tap('选择空教室')
  app.service.refuseNext('/classroom/delete', '服务繁忙')
  // The tick survives the refusal: after 确定 the second 删除 works without choosing again.
  for (const text of ['删除', '确定', '删除']) await app.tap(text)
  expect(app.text()).toContain('删除成功')
  expect(names()).not.toContain('空教室')
  await app.tap('琴房')
  expect(app.screen()).toBe('updataclassroom')
  await app.go('classroom')
  expect(app.text()).not.toContain('下一步')
})

test('the venues are shown also while the phone has no room to note that the guide was', async () => {
  // With the storage full, noting the guide can't succeed; the list must still appear.
  fillPhone()
  await open()
  expect(names()).toContain('空教室')
})

test('a new order holds in the week schedule too; a refused one is put back', async () => {
  const app = await open()
  const before = names()
  app.service.refuseNext('/classroom/sortClassrommList', '没有权限')
  await app.tap('倒序')
  expect(app.text()).toContain('没有权限')
  // The refused order was on the screen at once and must be gone again.
  expect(names()).toEqual(before)
  await app.tap('确定')
  await app.tap('倒序')
  expect(names()).toEqual(before.toReversed())
  // The pattern demands the names in reversed order, with anything between them.
  await app.go('my.TU12')
  expect(app.text()).toMatch(new RegExp(before.toReversed().join('.*')))
})
