/*
 * Drives the editors of a room's details through the whole app. openVenue puts a room into the
 * store of the test service and opens its screen; each test then confirms one field. The checks
 * look at the message, the text left in the field, the requests sent and the stored room.
 */
import { expect, test } from 'vitest'
import { go } from '@/app/history'
import { openApp } from '../../../test/app/openApp'

async function openVenue(detailInfo = '') {
  const app = await openApp('blank', { as: 'headmaster' })
  const { orgs, rooms } = app.service.store
  const room = rooms.add({ orgId: [...orgs][0].id, name: '二楼画室', personLimit: 20, detailInfo })
  await go('updataclassroom', { classroomId: room.id })
  await app.settle()
  return { ...app, room }
}

// The last column is what the field holds once the message is closed: some checks put the stored
// value back, while the empty name and 12.5 stay as typed.
test.each([
  ['场地名称', '一'.repeat(21), '输入范围为20字,请重新输入', '二楼画室'],
  ['场地名称', '', '请输入场地名称', ''],
  ['可容纳人数', '-3', '不允许输入负数,请重新输入', '20'],
  ['可容纳人数', '1000', '输入范围为1~999,请重新输入', '20'],
  ['可容纳人数', '', '输入范围为1~999,请重新输入', '20'],
  ['可容纳人数', '12.5', '请输入1~999之间的整数', '12.5'],
])('%s "%s" is refused', async (label, typed, problem, left) => {
  const app = await openVenue()
  await app.tap(label)
  await app.type(label, typed)
  await app.tap('确定')
  expect(app.text()).toContain(problem)
  await app.tap('确定')
  expect(app.find(label)).toHaveProperty('value', left)
  expect(app.sent('/classroom/update')).toEqual([])
})

test.each([
  ['场地名称', '一'.repeat(20), { name: '一'.repeat(20) }],
  ['可容纳人数', '999', { personLimit: 999 }],
  ['详细信息', '字'.repeat(200), { detailInfo: '字'.repeat(200) }],
])('%s is saved at once', async (label, typed, change) => {
  const app = await openVenue()
  await app.tap(label)
  await app.type(label, typed)
  await app.tap('确定')
  expect(app.room).toMatchObject(change)
  expect(app.text()).not.toContain('修改')
  expect(app.text()).toContain(typed)
})

test('a name that the service refuses can be mended, and the stored one stands until then', async () => {
  const app = await openVenue()
  // The copy must not carry the id of the first room, since it stands for a second one with the
  // name in question.
  app.service.store.rooms.add({ ...app.room, id: undefined, name: '琴房' })
  await app.tap('场地名称')
  await app.type('场地名称', '琴房')
  await app.tap('确定')
  expect(app.text()).toContain('场地“琴房”已存在')
  await app.tap('确定')
  await app.tap('取消')
  expect(app.text()).toContain('场地名称二楼画室')
})

test('longer notes that are stored already are not cut unseen', async () => {
  // 230 characters exceed the limit of 200, so confirming without a change is refused.
  const app = await openVenue('字'.repeat(230))
  await app.tap('详细信息')
  await app.tap('确定')
  expect(app.text()).toContain('输入范围为200字,请重新输入')
  expect(app.room.detailInfo).toHaveLength(230)
})
