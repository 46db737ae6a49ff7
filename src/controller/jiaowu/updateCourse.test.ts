/*
 * Drives the course screen through the whole app against a service whose store the tests fill, and
 * checks both what was sent and what the screen shows afterwards. The tests begin with openCourse,
 * which empties the tables of courses and classes first, so that a name tapped or looked for later
 * comes from the test's own rows. Several tests let the service refuse a change, lose its reply or
 * alter the store in the middle of an action, because the screen has to follow what is stored and
 * not what was tapped.
 */
import { expect, test } from 'vitest'
import type { Course } from '#service/records'
import type { Store } from '#service/store'
import { keptLists } from '@/service/classes/keptLists'
import { openApp } from '../../../test/app/openApp'
import {
  aCharge,
  aClass,
  aClassHour,
  aClassStudent,
  aCourse,
  aMark,
  aStandard,
  aStudent,
} from '../../../test/schools/builders'

const rulesNote = '修改此项后，将按照新规则进行考勤，但不影响已生成的考勤记录。'

/** Opens a course with one class from the list of courses, after the list of classes was looked at. */
async function openCourse(prepare?: (store: Store, course: Course) => void) {
  // Assigned inside prepare, which has to have run by the time openApp resolves, since the lines
  // below it read the course.
  let course!: Course
  const app = await openApp('my.jiaowuMain', {
    as: 'headmaster',
    prepare({ store }) {
      // The spread copies a table before its rows are removed, so that the loop does not walk
      // through a table that shrinks under it.
      for (const table of [store.courses, store.classes]) for (const { id } of [...table]) table.remove(id)
      course = aCourse(store, { name: '版画研习', courseExtendNum: '3', weekNum: 2 })
      aCourse(store, { name: '街舞' })
      aClass(store, { courseId: course.id })
      // Comes last, so that a test can still change the course and find the class made above.
      prepare?.(store, course)
    },
  })
  // Looking at both lists fills keptLists, whose rows the rename test compares later.
  for (const text of ['班级管理', '课程管理']) await app.tap(text)
  // A course that a test has prepared as closed is reached by its id, not by a tap in the list.
  if (course.isCourse) await app.tap(course.name)
  else await app.go('updateCourse', { courseId: course.id })
  return {
    ...app,
    course,
    /** What was last sent to be saved. */
    saved() {
      // The id goes along with each change and is dropped here, so that a test compares the
      // changed fields alone. When nothing was sent the result is {}.
      const { courseId: _, ...fields } = app.sent('/jiaowu/updateCourse').at(-1) ?? {}
      return fields
    },
    // Also closes the prompt, so that the next tap meets the screen or the editor beneath it.
    async told(text: string) {
      expect(app.text()).toContain(text)
      await app.tap('确定')
    },
    async enter(label: string, text: string) {
      await app.type(label, text)
      await app.tap('确定')
    },
  }
}

test('a name that can be used stands in both lists at once', async () => {
  const app = await openCourse()
  await app.tap('课程名称')
  // The first name has 16 characters, one more than allowed; the second is blank; the third
  // belongs to the other course.
  for (const [typed, problem] of [
    ['版画研习版画研习版画研习版画研习', '输入范围为15字,请重新输入'],
    [' ', '请输入课程名称'],
    ['街舞', '课程名称重复，请重新输入。'],
  ]) {
    await app.enter('课程名称', typed)
    await app.told(problem)
  }
  expect(app.saved()).toEqual({})
  app.service.refuseNext('/jiaowu/updateCourse', '服务繁忙')
  await app.enter('课程名称', '一对一')
  await app.told('服务繁忙')
  // editName touches the kept classes after save has resolved, so a refusal leaves the old name
  // there.
  expect(keptLists.classList).toMatchObject([{ courseName: '版画研习' }])

  // The editor has stayed open with the name typed before, so confirming again is enough to save
  // it.
  await app.tap('确定')
  expect(app.saved(), 'a name is no mode').toEqual({ name: '一对一' })
  expect(keptLists.classList).toMatchObject([{ courseName: '一对一' }])
  expect(keptLists.courseList).toMatchObject([{ name: '一对一' }, { name: '街舞' }])
  await app.back()
  expect(app.screen()).toBe('my.jiaowuMain')
  expect(app.text()).not.toContain('版画研习')
})

// The columns are the title, the field, the highest number allowed, the message above it, the text
// that a wrong entry falls back to, and what is shown once saved. The frequency falls back to 2
// because openCourse sets weekNum; the other two start empty.
test.each([
  ['满班人数', 'stuNum', 999, '满班人数最高为999人！', '', '999人/班'],
  ['上课次数', 'courseTotalNum', 200, '上课次数最高为200次！', '', '200次'],
  ['上课频率', 'weekNum', 99, '每周上课频率最高为99次！', '2', '99次/周'],
])('%s is saved as a number within its limits', async (title, field, most, tooMany, before, shown) => {
  const app = await openCourse()
  await app.tap(`${title}(选填)`)
  await app.enter(title, String(most + 1))
  await app.told(tooMany)
  // A number that is too high, such as 1000 for 999, stays in the editor to be corrected, whereas
  // the entries below are replaced by the stored value.
  expect(app.find(title)).toHaveProperty('value', String(most + 1))
  // The empty text is refused like 0, since Number('') is 0.
  for (const typed of ['0', '1.5', '']) {
    await app.enter(title, typed)
    await app.told('请输入大于0的数值')
    expect(app.find(title)).toHaveProperty('value', before)
  }
  await app.enter(title, String(most))
  expect(app.saved()).toEqual({ [field]: most })
  expect(app.text()).toContain(shown)
})

test('a rule is saved with those that it resets; a refused one is not shown', async () => {
  const app = await openCourse()
  app.service.refuseNext('/jiaowu/updateCourse', '服务繁忙')
  await app.tap('否')
  await app.told('服务繁忙')
  // saveRule waits for save before anything changes, so after a refusal the old choice is still
  // marked and the limit of 3 below still stands.
  expect(app.find('是').closest('[role=radio]')!.getAttribute('aria-checked')).toBe('true')
  expect(app.text()).toMatch(/请假顺延次数\(超过限制计旷课\) ?3/)

  const noLimit = { courseExtendNum: '不限次数' }
  // The rows build on each other: one course goes through them in turn, from the state the row
  // before has left. The second value is the whole change that is sent, resets included; the third
  // tells whether the rows meant for class teaching are drawn.
  for (const [taps, sent, hasLeaveRule] of [
    [['否'], { isReduceHour: false, ...noLimit }, true],
    [['缺勤次数限制', '5', '确认'], { courseExtendNum: '5' }, true],
    [['上课模式', '一对一'], { courseType: '一对一', ...noLimit }, false],
    [
      ['上课模式', '班级教学'],
      { courseType: '班级教学', isReduceHour: true, isCollectMakeup: false, ...noLimit },
      true,
    ],
  ] as const) {
    for (const text of taps) await app.tap(text)
    await app.told(rulesNote)
    expect(app.saved()).toEqual(sent)
    expect(app.text().includes('是否要求家长请假')).toBe(hasLeaveRule)
    expect(app.text().includes('满班人数')).toBe(hasLeaveRule)
  }
})

test('a course with a closed fee standard opens once it has another one', async () => {
  const app = await openCourse((store, course) => {
    // A closed course with a disabled fee standard is the case in which setOpen refuses to open
    // it.
    Object.assign(course, { isCourse: false, spendId: aStandard(store, { isEnable: false }).id })
    aStandard(store, { name: '版画收费', unitPriceStandard: '135' })
  })
  await app.tap('是否开课')
  await app.told('请打开其关联的收费标准或修改为可用的收费标准。')
  await app.tap('收费标准')
  // Leaving the list of standards without a choice must not send a change.
  await app.back()
  expect(app.saved()).toEqual({})

  await app.tap('收费标准')
  await app.tap('版画收费')
  expect(app.text()).toMatch(/版画收费.*135元\/课时/)
  // The course was not loaded anew by the test; selectSpend has copied the state of the chosen
  // standard, so setOpen now lets the change through.
  await app.tap('是否开课')
  expect(app.course.isCourse).toBe(true)
})

test('subject, ages and introduction are saved each by itself', async () => {
  const app = await openCourse((_, course) => {
    // Longer than the 255 characters that may be typed, to show that a stored text is opened
    // whole.
    course.courseInfo = '长'.repeat(300)
  })
  await app.tap('所属科目')
  // The empty third level must leave no trailing separator in the saved subject.
  const levels = { lessonName_1: '素质教育', lessonName_2: '舞蹈', lessonName_3: '' }
  await app.answer('tabSubject', { ...levels, lessonId_2: 10, lessonId_3: '' })
  expect(app.saved()).toEqual({ subject: '素质教育 - 舞蹈' })

  await app.tap('适龄范围')
  await app.turn('最小年龄', '5')
  await app.tap('确认')
  // Both ends are sent as text although one wheel was turned.
  expect(app.saved()).toEqual({ age: ['5', '12'] })
  expect(app.text()).toContain('5-12岁')

  const hint = '请编辑内容，255个字符以内'
  await app.tap('课程简介(选填)')
  expect(app.text()).toContain('课程主要内容')
  expect(app.find(hint), 'nothing is cut off').toHaveProperty('value', app.course.courseInfo)
  // One character above the limit. The stored 300 would pass unchanged, but this text is a new
  // one.
  await app.enter(hint, '长'.repeat(256))
  await app.told(hint)
  await app.enter(hint, '木刻入门')
  expect(app.saved()).toEqual({ courseInfo: '木刻入门' })
})

test('a change whose reply was lost is shown as it is stored', async () => {
  const app = await openCourse()
  // The change takes effect in the store while its reply goes missing, so the screen can't tell
  // from the request whether it was taken and has to show the stored state.
  app.service.loseNext('/jiaowu/updateCourse')
  await app.tap('是否开课')
  await app.told('可能已经生效')
  expect(app.find('是否开课').getAttribute('aria-checked')).toBe('false')
})

test('a course that was paid for and taught keeps its fee standard, and stays', async () => {
  // The charge stands for the payment, and the mark in a class hour of the course's one class for
  // the teaching.
  const app = await openCourse((store, { id: courseId }) => {
    aCharge(store, { courseId })
    aMark(store, { classhourId: aClassHour(store, { classId: [...store.classes][0].id }).id })
  })
  await app.tap('收费标准')
  // The tap leads nowhere: the list of standards is not opened for such a course.
  expect(app.screen()).toBe('updateCourse')
  await app.tap('删除课程')
  await app.told('该课程下的班级已有学员考勤记录，不可删除')
  // The refusal comes before the request, not as an answer to it.
  expect(app.sent('/course/deletecourse')).toEqual([])
})

test('a deleted course leaves the list', async () => {
  const app = await openCourse()
  await app.tap('删除课程')
  await app.told('您是否确认删除版画研习课？')
  expect(app.screen()).toBe('my.jiaowuMain')
  expect(app.text()).toContain('街舞')
  expect(app.text()).not.toContain('版画研习')
})

test('nobody’s new class is deleted with its course unseen', async () => {
  const app = await openCourse()
  const { store } = app.service
  // Puts a new student into a class, as the question before a deletion names classes together with
  // their number of students.
  const join = (classId: number) => aClassStudent(store, { classId, enrollId: aStudent(store, '阿一').id })
  const [first] = store.classes
  Object.assign(first, { name: '版画一班' })
  join(first.id)
  await app.tap('删除课程')
  expect(app.text()).toContain('课程内有版画一班（1名学员）。')
  // Appears while the question is open, so the user has not agreed to lose this class. Confirming
  // has to fail without a request.
  const { id } = aClass(store, { courseId: app.course.id, name: '版画二班' })
  join(id)
  await app.tap('确定')
  await app.told('课程内的版画二班（1名学员）已有变化，请核对后再操作。')
  expect(app.sent('/course/deletecourse')).toEqual([])

  await app.tap('删除课程')
  // A new name alone is no reason to ask again: the open question still shows the old one, and the
  // deletion is sent.
  store.classes.get(id)!.name = '版画三班'
  await app.told('课程内有版画二班（1名学员）、版画一班（1名学员）。')
  expect(app.sent('/course/deletecourse')).toHaveLength(1)
})
