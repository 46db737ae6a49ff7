import { expect, test } from 'vitest'
import { go } from '@/app/history'
import { data } from '@/service/handOver/scratchPad'
import { openApp } from '../../../test/openApp'

async function openForm(awaits = '') {
  const app = await openApp('aboutme', { as: 'academic' })
  async function open(mark: string) {
    data.jiaowu.addRoomId = mark
    await go('addnewclassroom')
    await app.settle()
  }
  await open(awaits)
  return { ...app, open }
}

test('whoever waits for a new venue gets its id', async () => {
  const app = await openForm('addRoom')
  await app.tap('保存')
  expect(app.text()).toContain('请输入场地名称')
  await app.tap('确定')
  await app.type('场地名称', '二楼画室')
  await app.type('可容纳人数', '0')
  await app.tap('保存')
  expect(app.text()).toContain('请输入可容纳人数')
  await app.tap('确定')
  await app.type('可容纳人数', '1a.5人0')
  await app.tap('保存')
  expect(app.screen()).toBe('aboutme')
  expect(app.service.store.rooms.get(data.jiaowu.addRoomId)).toMatchObject({ name: '二楼画室', personLimit: 150 })
})

test('a form that was left leaves nobody waiting for a later venue; a refusal keeps the input', async () => {
  const app = await openForm('addRoom')
  await app.tap('取消')
  await app.open(data.jiaowu.addRoomId as string)
  await app.type('场地名称', '三楼小琴房')
  await app.type('可容纳人数', '2')
  app.service.refuseNext('/classroom/create', '场地数量已达上限')
  await app.tap('保存')
  expect(app.text()).toContain('场地数量已达上限')
  await app.tap('确定')
  await app.tap('保存')
  expect([...app.service.store.rooms].at(-1)).toMatchObject({ name: '三楼小琴房', personLimit: 2 })
  expect(data.jiaowu.addRoomId).toBe('')
})
