/*
 * Checks the class chooser in its two modes: one class for a given student, and several out of the
 * institution's list. Each case opens the screen through ask, taps rows by name and looks at what
 * the asker gets back.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassStudent, aCourse, aStudent } from '../../../test/schools/builders'

async function openWithClasses() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const courseId = aCourse(store).id
  // The first class is needed only by its name, 陶艺甲班, so its record is not kept.
  const [, second, third] = ['甲', '乙', '丙'].map((name) => aClass(store, { courseId, name: `陶艺${name}班` }))
  aClass(store, { courseId, name: '陶艺结业班', isOpen: false })
  const enrollId = aStudent(store, '丁一').id
  aClassStudent(store, { classId: third.id, enrollId })
  return { ...app, store, courseId, second, enrollId }
}

test("one class: the student's own stand first, the last tap counts, and the earlier choice comes marked", async () => {
  const app = await openWithClasses()
  const inputs = { enrollId: app.enrollId, isSingle: true, huanclassId: String(app.second.id) }
  const untouched = await app.ask('TU44SelectClass', inputs)
  expect(document.querySelector('.pick-row')!.textContent).toContain('陶艺丙班')
  expect(app.text()).not.toContain('陶艺结业班')
  await app.tap('确认')
  expect(untouched.answer).toMatchObject([{ classId: app.second.id, courseId: app.courseId }])

  const changed = await app.ask('TU44SelectClass', inputs)
  // In single mode a tap clears the choice before it toggles, so a second tap on the same row
  // leaves it chosen.
  for (const name of ['陶艺丙班', '陶艺甲班', '陶艺甲班', '确认']) await app.tap(name)
  expect(changed.answer).toMatchObject([{ className: '陶艺甲班' }])

  const searched = await app.ask('TU44SelectClass', inputs)
  await app.tap('陶艺甲班')
  await app.type('搜索班级名称', '陶艺')
  await app.tap('确认')
  expect(searched.answer, 'a search leaves the choice alone').toMatchObject([{ className: '陶艺甲班' }])
})

test('several of the first hundred of the institution, which the service searches; leaving answers nothing', async () => {
  const app = await openWithClasses()
  // With the three open classes above there are more than a hundred, which puts 陶艺99期 beyond the
  // one page that is asked for.
  for (let count = 0; count < 100; count++) aClass(app.store, { courseId: app.courseId, name: `陶艺${count}期` })
  const asked = await app.ask('TU44SelectClass')
  expect(app.text()).not.toContain('陶艺99期')
  await app.type('搜索班级名称', '9期')
  // The second tap on 陶艺19期 unticks it. The answer follows the listing, not the taps: 29 before
  // 99.
  for (const name of ['陶艺99期', '陶艺19期', '陶艺29期', '陶艺19期', '确认']) await app.tap(name)
  expect(asked.answer!.map(({ className }) => className)).toEqual(['陶艺29期', '陶艺99期'])

  const left = await app.ask('TU44SelectClass')
  await app.tap('陶艺甲班')
  await app.back()
  expect(left).toEqual({ hasLeft: true, answer: undefined })
})
