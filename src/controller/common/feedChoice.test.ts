/*
 * Plays through two pickers, one for classes and one for themes, and checks the exact answer each
 * gives. Both must remember choices that a later search hides.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aCourse } from '../../../test/schools/builders'

test('classes are chosen in order, up to ten, and stay chosen under a filter; closed ones come last', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const course = aCourse(store, { name: '陶艺' })
  // The closed class is created first, so finding it last on the screen cannot come from the order
  // of creation.
  const [closed, open] = [false, true].map((isOpen) =>
    aClass(store, { name: isOpen ? '陶二班' : '陶一班', courseId: course.id, isOpen }),
  )
  const before = [1, 2, 3, 4, 5, 6, 7, 8, 9]
  // Nine ids and the open class make ten, the limit. The last is passed as text, so the picker
  // must match it with the numeric id.
  const asked = await app.ask('selectClassCommon', {
    classId: [...before, `${open.id}`],
    className: Array(10).fill('旧'),
  })
  await app.tap('全部课程')
  await app.answer('TU411SelectPreCourse', [{ courseId: course.id, courseName: '陶艺' }])
  expect(app.text()).toMatch(/陶艺\s*陶二班.*陶一班/)
  await app.tap('陶一班')
  expect(app.text()).toContain('最多同时搜索10个班级')
  await app.tap('确定')
  // Unticking 陶二班 frees a place, and 陶一班 then joins at the end.
  await app.tap('陶二班')
  await app.tap('陶一班')
  await app.type('搜索班级', 'zz')
  expect(app.text()).toContain('暂无班级信息')
  await app.tap('确定')
  expect(asked.answer).toEqual({ classId: [...before, closed.id], className: [...Array(9).fill('旧'), '陶一班'] })
})

test('themes of several searches give all their ids; none is no choice', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const classId = aClass(store, { courseId: aCourse(store).id }).id
  // Two lessons share a theme, so one tap on 青花瓷 must give both ids.
  const ids = ['青花瓷', '青花瓷', '泥塑'].map((theme) => aClassHour(store, { classId, theme }).id)
  const asked = await app.ask('selectThemeCommon')
  await app.tap('确定')
  expect(app.text()).toContain('请至少选择1个主题进行搜索')
  await app.tap('确定')

  await app.type('搜索主题名称', '泥')
  await app.tap('泥塑')
  await app.type('搜索主题名称', '青花')
  await app.type('搜索主题名称', '')
  await app.tap('青花瓷')
  await app.type('搜索主题名称', '没有的')
  expect(app.text()).toContain('暂无可选主题')
  await app.tap('确定')
  // The order is that of the taps: 泥塑 has the third id, then come the first two. The shared theme
  // is named once, so the lists differ in length.
  expect(asked.answer).toEqual({ id: [ids[2], ids[0], ids[1]], theme: ['泥塑', '青花瓷'] })
})
