/*
 * Checks the form for a new venue from the side of a screen that asked for it: the validation, the
 * answer with the new id, and what remains after leaving or a refusal.
 */
import { expect, test } from 'vitest'
import { toast } from '@/app/prompts'
import { openApp } from '../../../test/app/openApp'

async function openForm() {
  const app = await openApp('blank', { as: 'academic' })
  return { ...app, asked: await app.ask('addnewclassroom') }
}

test('whoever waits for a new venue gets its id', async () => {
  const app = await openForm()
  await app.tap('保存')
  expect(app.text()).toContain('请输入场地名称')
  await app.tap('确定')
  await app.type('场地名称', '二楼画室')
  await app.type('可容纳人数', '0')
  await app.tap('保存')
  expect(app.text()).toContain('请输入可容纳人数')
  await app.tap('确定')
  // The letters are dropped on the way: 1, 5 and 0 remain, hence the 150 below.
  await app.type('可容纳人数', '1a5人0')
  await app.tap('保存')
  expect([app.screen(), toast.middle]).toEqual(['blank', '保存成功'])
  expect(app.service.store.rooms.get(app.asked.answer)).toMatchObject({ name: '二楼画室', personLimit: 150 })
})

test('a form that was left leaves nobody waiting for a later venue; a refusal keeps the input', async () => {
  const app = await openForm()
  await app.tap('取消')
  await app.go('addnewclassroom')
  await app.type('场地名称', '三楼小琴房')
  await app.type('可容纳人数', '2')
  app.service.refuseNext('/classroom/create', '场地数量已达上限')
  await app.tap('保存')
  expect(app.text()).toContain('场地数量已达上限')
  await app.tap('确定')
  await app.tap('保存')
  expect([...app.service.store.rooms].at(-1)).toMatchObject({ name: '三楼小琴房', personLimit: 2 })
  // The first request ended with 取消, so the venue created later must not become its answer.
  expect(app.asked).toEqual({ hasLeft: true, answer: undefined })
})
