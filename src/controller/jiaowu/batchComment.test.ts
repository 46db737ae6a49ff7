/*
 * Plays the batch comment through from ticking students to publishing, against a held lesson with
 * three students. 安安 has a comment from the start, so the others are the ones who can get one. The
 * tests cover names put into the text, a colleague's comment that arrives in between, and text or
 * a recording that must survive a refusal or a visit to another screen.
 */
import { expect, test } from 'vitest'
import { summaryStudent } from '#service/rows/teaching'
import { summedUpIn } from '#service/rules/teaching/teaching'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

const path = '/classhourstudent/batchSetREInfo'

/** 安安 has a comment, 晨晨 a picture in a draft. */
async function openBatch() {
  const app = await openApp('blank', { as: 'teaching' })
  const { store } = app.service
  const { classhourId, hour, students, files } = aHeldLesson(store)
  const medias = files(1)
  aWork(store, { classhourId, enrollId: students[0].id, text: '已写好' })
  aWork(store, { classhourId, enrollId: students[2].id, medias, isDraft: true })
  const stuList = summedUpIn(store, hour).map((entry) => summaryStudent(store, hour, entry))
  await app.go('batchComment', { classhourId, stuList })
  // Reads the store afresh at each call and gives one work per student, in the order 安安, 贝贝, 晨晨.
  const stored = () => students.map(({ id }) => store.works.where('enrollId', id)[0])
  return { app, store, classhourId, students, medias, stored }
}

test('all who have no comment get it under their own names, and keep their works', async () => {
  const { app, medias, stored } = await openBatch()
  // 安安 is first in the lesson but last on the screen, because those who have a comment are sorted
  // to the end.
  expect(app.text()).toMatch(/贝贝.*晨晨.*安安.*已发布.*已点评/)
  // Her row can't be ticked, so 下一步 still finds nobody chosen.
  await app.tap('安安')
  await app.tap('下一步')
  expect(app.text()).toContain('请至少选择一个批量点评的学员！')
  await app.tap('确定')
  await app.tap('全选')
  await app.tap('下一步')
  expect(app.text()).toContain('国画一班')
  expect(app.text()).not.toMatch(/安安|发布/)

  await app.type('请输入评语', '今天某某很棒')
  // Positions 2 to 4 hold 某某, which 名字 replaces; on saving, each student's own name stands there.
  document.querySelector('textarea')!.setSelectionRange(2, 4)
  await app.tap('名字')
  await app.tap('发布')
  await app.tap('暂存为草稿')
  expect(app.sent(path)[0]).not.toHaveProperty('audio')
  expect(stored()).toMatchObject([
    { text: '已写好', isDraft: false },
    { text: '今天小贝很棒', isDraft: true },
    { text: '今天晨晨很棒', isDraft: true, medias },
  ])
  expect([app.screen(), app.text()]).toEqual(['blank', expect.stringContaining('保存草稿成功!')])
})

test('a comment that was written meanwhile is not written over, and the recording stays', async () => {
  const { app, store, classhourId, students, stored } = await openBatch()
  await app.tap('贝贝')
  await app.tap('下一步')
  nextCapture(app.service, 2)
  await app.tap('录音')
  // Written after the screen has got its list, so the fresh look before publishing is what must
  // notice it.
  aWork(store, { classhourId, enrollId: students[1].id, text: '助教写的' })
  await app.tap('发布')
  await app.tap('发布给家长')
  expect(app.text()).toContain('贝贝的点评已有变化')
  expect(app.sent(path)).toEqual([])
  await app.tap('确定')
  // The recording is still there, so both ways out must ask, and 取消 in the dialog stays on the
  // screen.
  for (const leave of [app.back, () => app.tap('取消')]) {
    await leave()
    expect(document.querySelector('[role=alertdialog]')).toBeTruthy()
    await app.tap('取消')
  }

  for (const text of ['晨晨', '下一步', '发布', '发布给家长']) await app.tap(text)
  expect(app.text()).toContain('发布成功!')
  // The empty object matches whatever 安安 has. The recording made for 贝贝 went to 晨晨, without text.
  expect(stored()).toMatchObject([{}, { text: '助教写的' }, { text: '', audioId: expect.any(Number), isDraft: false }])
})

test('after a refusal the others get the comment by the next tap', async () => {
  const { app, store, classhourId, students, stored } = await openBatch()
  for (const text of ['全选', '下一步']) await app.tap(text)
  await app.type('请输入评语', '很棒')
  aWork(store, { classhourId, enrollId: students[1].id, text: '助教写的' })
  // The first round is refused because of 贝贝 and unticks him; the second reaches 晨晨 without
  // ticking again.
  for (const text of ['发布', '发布给家长', '确定', '发布', '发布给家长']) await app.tap(text)
  expect(stored().map(({ text }) => text)).toEqual(['已写好', '助教写的', '很棒'])
})

test('the typed comment outlasts a visit to the shop for space', async () => {
  const { app, store } = await openBatch()
  await app.tap('全选')
  await app.tap('下一步')
  await app.type('请输入评语', '今天很棒')
  // With no space and no orders left, tapping 录音 leads to the shop.
  for (const org of store.orgs) Object.assign(org, { storageSpace: 0, inviterOrgId: undefined })
  for (const { id } of store.orders) store.orders.remove(id)
  await app.tap('录音')
  await app.tap('确定')
  expect(app.screen()).toBe('buyspace')
  await app.back()
  expect(document.querySelector('textarea')?.value).toBe('今天很棒')
})
