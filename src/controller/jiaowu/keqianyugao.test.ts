/*
 * Runs the preview screen of a class hour inside the opened app and checks both what it shows and
 * what the service has received and stored. Each test begins with `openPreview`, which stores a
 * preview first only if texts are given, and goes on by tapping texts as a user would. Changes
 * made straight to the stored record stand for those of a colleague.
 */
import { expect, test, vi } from 'vitest'
import * as sharing from '@/service/media/sharing'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aLesson } from '../../../test/schools/lesson'

const [saving, pushing] = ['/classhour/setPerClasshourNotice', '/classhour/perClasshourNoticePush']

async function openPreview(...texts: string[]) {
  const app = await openApp('blank', { as: 'teaching' })
  const { store } = app.service
  const { hour, teacher } = aLesson(store)
  const classhourId = hour.id
  if (texts.length) store.lessonPreviews.add({ classhourId, contents: texts.map((txt) => ({ txt })), isPushed: false })
  await app.go('keqianyugao', { classhourId, courseName: '国画一班', theme: '荷花', date: '2026/12/16 10:00-11:00' })
  // `stored` looks the record up on each call, because without texts there is none until the first
  // save.
  return { ...app, classhourId, teacher, stored: () => store.lessonPreviews.where('classhourId', classhourId)[0] }
}

test('a new preview names its writer, and parents are told only once it is stored', async () => {
  const app = await openPreview()
  expect(app.text()).toContain('陈老师')
  await app.tap('通知家长')
  expect(app.text()).toContain('课前预告内容不能为空！')
  await app.tap('确定')

  await app.tap('添加文本')
  await app.type('请输入文本', '请带毛笔')
  await app.tap('确定')
  nextCapture(app.service, 1)
  await app.tap('添加多媒体')
  await app.tap('从本地相册选择')
  // The refused save has to end `notify` before its second request, so no push may be sent.
  app.service.refuseNext(saving, '不行')
  await app.tap('通知家长')
  await app.tap('确定')
  expect(app.sent(pushing)).toEqual([])

  await app.tap('保存')
  await app.tap('取消')
  // The save went through, yet leaving still asks, since the parents haven't been told.
  await app.back()
  expect(app.text()).toContain('您修改的信息未发布，确定离开吗？')
  await app.tap('取消')
  expect(app.text()).toContain('国画一班12/16 周三 10:00-11:00')
  await app.tap('通知家长')
  expect(app.text()).toContain('发送成功')
  expect(app.sent(saving).at(-1).contents).toMatchObject([{ type: '文本', txt: '请带毛笔' }, { type: '图片' }])
  expect(app.stored()).toMatchObject({ orgTeacherId: app.teacher.id, isPushed: true })
  expect(app.screen()).toBe('blank')
})

test('a text that was stored empty is shown, and goes back as one', async () => {
  const app = await openPreview('', '请带毛笔')
  expect(app.text()).toContain('0/300')
  await app.tap('保存')
  expect(app.sent(saving)[0].contents).toMatchObject([{ txt: '' }, { txt: '请带毛笔' }])
})

test("the parents' page shows what was stored, with the chosen teacher, and is shared", async () => {
  const app = await openPreview('请带毛笔')
  await app.tap('不展示')
  await app.answer('selectTeachCommon', [{ orgTeacherId: app.teacher.id, aliasname: '陈老师' }])
  await app.tap('预览')
  expect(app.stored().orgTeacherId).toBe(app.teacher.id)
  expect(app.text()).toContain('指导老师陈老师课程主题：荷花请带毛笔')
  const share = vi.spyOn(sharing, 'share').mockResolvedValue(true)
  await app.tap('分享')
  expect(share.mock.calls[0][2]).toMatchObject({
    description: '2026/12/16 10:00-11:00 荷花',
    webpageUrl: expect.stringContaining(`src/keqianyugao/keqianyugao.html?classhourId=${app.classhourId}`),
  })
  // The first step back closes the preview over the screen, the second leaves the screen itself.
  await app.back()
  await app.back()
  expect(app.screen()).toBe('blank')
})

test('an emptied preview is stored, and its editor left', async () => {
  const app = await openPreview('请带毛笔')
  // With nothing left to preview or announce, the save leads straight out, without the choice of a
  // next step.
  for (const text of ['删除', '确定', '保存']) await app.tap(text)
  expect(app.stored().contents).toEqual([])
  expect(app.screen()).toBe('blank')
})

test('the texts of a colleague stay, each in its place', async () => {
  const app = await openPreview('请带毛笔', '请穿旧衣服')
  // The open form still holds two texts while the stored record now has three, so the save must
  // keep 请早到 in the middle and change only the last.
  app.stored().contents = ['请带毛笔', '请早到', '请穿旧衣服'].map((txt) => ({ txt }))
  await app.tap('请穿旧衣服')
  await app.type('请输入文本', '请穿围裙')
  await app.tap('确定')
  await app.tap('保存')
  expect(app.stored().contents).toMatchObject([{ txt: '请带毛笔' }, { txt: '请早到' }, { txt: '请穿围裙' }])
})
