/*
 * Follows a published work from a student's list into its own page and back, in the running app. A
 * finished work, a draft and a parent's remark are put into the store first, so that the test sees
 * what is listed, what is left out and what is handed on.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

test('what was published is listed with three of its works, and opens as an item of the feed', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { ownClass, hour, last, students, teacher, files } = aHeldLesson(store)
  const own = { enrollId: students[0].id, orgTeacherId: teacher.id }
  hour.theme = '墨竹'
  // Five pictures, of which the list may show three.
  const work = aWork(store, { ...own, classhourId: hour.id, text: '用笔有力', medias: files(1, 1, 1, 1, 1) })
  // A draft must not appear in the list.
  aWork(store, { ...own, classhourId: last.id, text: '还没写完', isDraft: true })
  const [parent] = store.parents.where('enrollId', own.enrollId)
  store.remarks.add({ contentId: work.id, parentId: parent.id, say: '谢谢', savedAt: 0, readBy: [] })

  await app.go('classResultsAndEvaluation', { classId: ownClass.id, stuId: students[0].stuId })
  expect(app.text()).toMatch(/国画一班.*3课次.*班级教学.*课程主题：墨竹.*用笔有力.*2026\/12\/16.*new/)
  expect(app.text()).not.toContain('还没写完')
  expect(document.querySelectorAll('.media-tile')).toHaveLength(3)
  await app.tap('用笔有力')
  expect(app.inputs().workInfo).toMatchObject({
    id: work.id,
    classhourName: '国画一班 2026/12/16 周三 10:00-11:00',
    othersRemarks: [{ name: '安安妈妈', say: '谢谢', isSelf: false }],
  })

  // Removed while its page is open. The list asks again on each entry, so going back shows it
  // empty.
  store.works.remove(work.id)
  await app.back()
  expect(app.text()).toContain('暂时没有该课程的作品与评价信息。')
})
