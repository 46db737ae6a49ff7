/*
 * Checks the manager's rating screen against a lesson in which just the first student has a
 * comment, a picture and a parent's rating. The tests rate, step and leave through the buttons,
 * and look at the screen and the last request.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

async function openReview() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { classhourId, students, teacher, files } = aHeldLesson(store)
  const enrollId = students[0].id
  aWork(store, { classhourId, enrollId, orgTeacherId: teacher.id, text: '用笔有力', medias: files(1) })
  // A date written with slashes is read in local time, so the screen shows 2019/5/3 in whatever
  // time zone the test runs.
  const rating = { mark: 5, comment: '谢谢老师', savedAt: new Date('2019/05/03').getTime() }
  store.studentRatings.add({
    classhourId,
    enrollId,
    parentId: store.parents.where('enrollId', enrollId)[0].id,
    ...rating,
  })
  // No student is named, so the screen opens at the first.
  await app.go('GU613evadetail', { classhourId })
  return { app, students }
}

test('a manager rates student after student; the stars carry over, and a refused remark stays', async () => {
  const { app, students } = await openReview()
  expect(app.text()).toMatch(/安安.*用笔有力.*待评价.*安安妈妈.*2019\/5\/3.*谢谢老师/)
  await app.type('请输入评价', '点评到位')
  // Saving without stars is refused, and the typed remark must survive that.
  await app.tap('保存')
  expect(app.text()).toMatch(/点评到位.*请先选择星级/)
  await app.tap('确定')
  // The stars have no text to tap, so they are found by class; index 3 is the fourth star, which
  // gives the mark 4 below.
  document.querySelectorAll<HTMLElement>('.van-rate__item')[3].click()
  await app.tap('保存')
  // The clock runs on during the test, so the last minute digit and the seconds are left open.
  expect(app.text()).toMatch(/已评价.*2026-12-16 10:3\d:\d\d.*点评到位.*林校长.*评价成功！/)
  expect(app.text()).not.toContain('保存')

  // Before the first student comes the last, `students[2]`. The mark 4 is sent for him without a
  // new tap on the stars, while the remark starts empty.
  await app.tap('上一个学员')
  await app.tap('保存')
  const sent = app.sent('/classhoursturemark/createremarkinfo').at(-1)
  expect(sent).toMatchObject({ stuId: students[2].stuId, mark: 4, comment: '', isTeacher: true })
})

test('a typed remark is asked about before a step and before leaving', async () => {
  const { app } = await openReview()
  await app.type('请输入评价', '写到一半')
  await app.tap('下一个学员')
  expect(app.text()).toContain('确定切换到下一个学员？')
  await app.tap('否')
  await app.tap('取消')
  expect(app.text()).toMatch(/写到一半.*您修改的内容尚未保存，确认离开吗？/)
  await app.tap('否')
  await app.tap('下一个学员')
  // Agreeing drops the remark, so "返回" below leaves without another question.
  await app.tap('是')
  expect(app.text()).toContain('贝贝')
  await app.tap('返回')
  expect(app.screen()).toBe('blank')
})

test('a picture opens as its original', async () => {
  const { app } = await openReview()
  await app.tap('查看图片')
  // The original lies in an `origin` folder beside the picture, under the same file name.
  expect(document.querySelector('img[src$="lesson/origin/0.png"]')).toBeTruthy()
})
