/*
 * Opens the course picker by ask, as another screen would, and looks at what the promise resolves
 * with: a list of courses, or undefined when the picker is left. In these tests funSource 3 gives
 * one course with its fee standard, 2 also offers all courses at once, and 1 collects several
 * until 保存 is tapped.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { ask } from '@/app/history'
import type { Inputs } from '@/app/screens'
import { openApp } from '../../../test/app/openApp'
import { aCourse, aStandard } from '../../../test/schools/builders'

const standardId = 31

function prepare({ store }: Service) {
  // Clears the school's own courses, so the tests see just the three added below.
  for (const { id } of store.courses) store.courses.remove(id)
  aStandard(store, { id: standardId, unitPriceStandard: '120' })
  aCourse(store, { id: 41, name: '儿童画', subject: '素质教育 - 美术 - 儿童画', spendId: standardId })
  aCourse(store, { id: 42, name: '街舞', subject: '素质教育 - 舞蹈 - 街舞', courseType: '一对一' })
  // The only closed course: the picker hides it until the filter for the state is changed.
  aCourse(store, { id: 43, name: '素描', subject: '素质教育 - 美术 - 素描', isCourse: false })
}

async function openPicker(inputs: Omit<Inputs<'TU411SelectPreCourse'>, 'dataSource'>) {
  const app = await openApp('blank', { as: 'headmaster', prepare })
  // Not awaited, because it settles only when the picker closes. It is handed on inside an object,
  // since an async function that returned the promise itself would wait for it.
  const choice = ask('TU411SelectPreCourse', { dataSource: 7, ...inputs })
  await app.settle()
  const isTicked = (name: string) => app.find(name).closest('[aria-checked]')!.getAttribute('aria-checked') === 'true'
  return { app, choice, isTicked }
}

test('one course is handed back with its fee standard', async () => {
  // The id comes as text although the course has the number 41, and must still tick it.
  const { app, choice, isTicked } = await openPicker({ funSource: 3, courseId: '41' })
  expect(app.text()).not.toContain('全部课程')
  expect([isTicked('儿童画'), isTicked('街舞')]).toEqual([true, false])
  await app.tap('儿童画')
  // The price stands in the fee standard as the text 120 and is handed back as a number.
  expect(await choice).toEqual([
    {
      courseId: 41,
      courseName: '儿童画',
      courseType: '班级教学',
      priceStandardId: standardId,
      unitPrice: 120,
    },
  ])
})

test('all courses can be chosen in place of one; leaving changes nothing', async () => {
  const { app, choice } = await openPicker({ funSource: 2, courseId: 41, courseName: '儿童画' })
  await app.tap('全部课程')
  expect(await choice).toEqual([{ courseId: '', courseName: '全部课程' }])
  const next = ask('TU411SelectPreCourse', { dataSource: 7, funSource: 2 })
  await app.settle()
  await app.back()
  expect(await next).toBeUndefined()
})

test('several courses keep the order of the taps, also those that a filter hides', async () => {
  const given = [43, 41]
  const { app, choice, isTicked } = await openPicker({ funSource: 1, courseId: given })
  expect(app.text(), 'closed ones are hidden at first').not.toContain('素描')
  // From 43, 41 this tap removes 41, the next adds 42, and the last puts 41 at the end: 43, 42,
  // 41. Course 43 stays in although it is never shown.
  await app.tap('儿童画')
  await app.tap('街舞')
  await app.type('搜索课程', '儿童')
  await app.tap('儿童画')
  expect(isTicked('儿童画')).toBe(true)
  await app.tap('保存')
  expect(await choice).toEqual([
    { courseId: 43, courseName: '素描' },
    { courseId: 42, courseName: '街舞' },
    { courseId: 41, courseName: '儿童画' },
  ])
  // The picker must work on a copy and leave the caller's array as it was.
  expect(given, 'the list of the one who asked').toEqual([43, 41])
})

test('without a course nothing is saved', async () => {
  const { app } = await openPicker({ funSource: 1, courseId: [] })
  await app.tap('保存')
  expect(app.text()).toContain('请至少选择1个课程!')
})

test('the list is filtered by subject and state; the next picker keeps the state', async () => {
  const { app } = await openPicker({ funSource: 3 })
  await app.tap('已开课')
  await app.tap('已关闭')
  expect(app.text()).toContain('素描')
  await app.tap('全部科目')
  await app.tap('舞蹈')
  // The subject is sent without the spaces that the course records have. 街舞 fits it but is open,
  // so nothing is left to choose.
  expect(app.sent('/course/getList').at(-1)).toMatchObject({ subject: '素质教育-舞蹈', dataSource: 7 })
  expect(app.text()).toContain('暂无可选课程')

  await app.back()
  ask('TU411SelectPreCourse', { dataSource: 7, funSource: 3 })
  await app.settle()
  // The subject has gone back to all, while the state 已关闭 has been kept.
  expect(app.text()).toContain('全部科目已关闭')
  expect(app.text()).toContain('素描')
})

test('a list that did not come can be asked for again', async () => {
  const app = await openApp('blank', { as: 'headmaster', prepare })
  app.service.cutNext('/course/getList')
  ask('TU411SelectPreCourse', { dataSource: 7, funSource: 3 })
  await app.settle()
  // A broken request must not pass for an empty list.
  expect(app.text()).not.toContain('暂无可选课程')
  await app.tap('重试')
  expect(app.text()).toContain('儿童画')
})

// The deeper id wins, 71 over 7. Empty ids mean all subjects, and −1 is sent as no subject too,
// but shows the bare word 科目.
test.each([
  [{ lessonId_2: '', lessonId_3: '' }, '全部科目', ''],
  [{ lessonId_2: '7', lessonId_3: '' }, '某一类', '7'],
  [{ lessonId_2: '7', lessonId_3: '71' }, '某一科', '71'],
  [{ lessonId_2: -1, lessonId_3: -1 }, '科目', ''],
])('the subject filter starts from %o', async (ids, shown, subject) => {
  const app = await openApp('blank', { as: 'headmaster' })
  const subjects = { ...ids, lessonName_2: '某一类', lessonName_3: '某一科' }
  await app.go('TU411SelectPreCourse', { dataSource: 7, funSource: 3, subjects })
  expect(app.find(shown)).toBeTruthy()
  // Matching against an array of one also proves that the list was asked for just once.
  expect(app.sent('/course/getList')).toMatchObject([{ subject }])
})
