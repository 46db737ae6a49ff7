/*
 * Checks the class chooser twice over: first its search as a pure function on three plain rows,
 * then the screen itself in a running app. The rows differ in teacher, course and weekdays, so
 * that one match too many or too few changes the joined names. The app test walks from the chooser
 * to a class and back again, and relies on the chooser keeping its list and filter in between.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aCourse, aMark } from '../../../test/schools/builders'
import { findClasses } from './ACHSelClass'

const rows = [
  { className: '油画', classTeacher: '李老师', courseName: '美术', classTime: '09:00-10:00 周六、周日' },
  { className: '国画', classTeacher: '王老师', courseName: '美术', classTime: '18:00-19:00 周一 | 09:00-10:00 周三' },
  { className: '街舞', classTeacher: '李老师', courseName: '舞蹈', classTime: '10:00-11:00 周三' },
]

// For "lls" the initials of 李老师 match 油画 and 街舞, and the sort by name then puts 街舞 first. Only the
// empty query keeps the order of the rows.
test.each([
  ['nothing asked', '', [], '油画 国画 街舞'],
  ['a course, in the order of names', '美术', [], '国画 油画'],
  ['the initials of a teacher', 'lls', [], '街舞 油画'],
  ['a class on two of the days once', '', ['周一', '周三'], '国画 街舞'],
  ['days among those with the text', '李', ['周三'], '街舞'],
])('classes: %s', (_, text, days, names) => {
  const found = findClasses(rows, text, days)
  expect(found.map(({ className }) => className).join(' ')).toBe(names)
})

/** Three classes, the last with nothing left to adjust. */
function prepare({ store }: Service) {
  // The loop runs over a copy, because it removes from the collection that it reads.
  for (const { id } of [...store.classes]) store.classes.remove(id)
  const { id: mainTeachId } = store.orgTeachers.find(({ name }) => name === '周敏')!
  for (const [name, week] of [
    ['周六一班', '六'],
    ['周日二班', '日'],
    ['周日旧班', '日'],
  ]) {
    const courseTimes = [{ week: [week], startTime: '09:00', endTime: '10:00' }]
    const { id: classId } = aClass(store, { name, courseTimes, mainTeachId, courseId: aCourse(store).id })
    const { id: classhourId } = aClassHour(store, { classId })
    if (name === '周日旧班') aMark(store, { classhourId })
  }
}

test('another class can be chosen, and the way back leads to the one before', async () => {
  const app = await openApp('my.jiaowuMain', { as: 'academic', prepare })
  await app.tap('调整课时')
  await app.tap('调整单个班级')
  expect(app.text()).not.toContain('周日旧班')
  await app.tap('筛选')
  await app.tap('周日')
  await app.tap('确认')
  expect(app.text()).not.toContain('周六一班')
  await app.tap('周日二班')
  expect(app.screen()).toBe('ACHClassHour')

  await app.tap('切换班级')
  expect(app.text()).not.toContain('周六一班')
  await app.back()
  expect(app.screen()).toBe('ACHClassHour')
  expect(app.text()).toContain('周日二班')

  await app.tap('切换班级')
  await app.tap('筛选')
  await app.tap('重置')
  await app.back()
  // Resetting unticks the days but applies nothing, so the list still shows Sunday's classes.
  // Typing afterwards applies the text together with the now empty days.
  expect(app.text()).not.toContain('周六一班')
  await app.type('搜索（课程、班级、主课老师）', '班')
  await app.tap('周六一班')
  expect(app.text()).toContain('周六一班')
  expect(app.sent('/adjustClassHour/getClassList')).toHaveLength(1)
  await app.back()
  await app.back()
  expect(app.screen()).toBe('my.jiaowuMain')
})
