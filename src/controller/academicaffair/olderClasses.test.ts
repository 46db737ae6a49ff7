/*
 * Drives the course and class screens from the outside: the tests tap texts, answer pickers, and
 * then look at the page, the requests that were sent and the store of the service. `prepare` fills
 * the store before the app opens, `fillIn` completes the form of a class, and `openClass` also
 * saves it and opens the stored class, which is where tests of the editor start. A refused request
 * stays in the log, so an index into `app.sent` counts attempts, not successes. The expected dates
 * depend on the fixed today that is named at `fillIn`.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import type { Service } from '#service/service'
import { states } from '@/app/states'
import { TabSubjectCtrl } from '@/controller/common/tabSubject'
import { followLink } from '@/service/session/links'
import { openApp } from '../../../test/app/openApp'
import { aCourse } from '../../../test/schools/builders'

/**
 * The two courses differ in their leave rule: "版画研习" has no make-up lessons, while "版画补习" collects
 * them and allows 3 postponements. Both have 4 lessons, which is where the end dates below come
 * from.
 */
function prepare({ store }: Service) {
  aCourse(store, { name: '版画研习', age: [6, 9], courseTotalNum: 4 })
  aCourse(store, { name: '版画补习', courseTotalNum: 4, isCollectMakeup: true, courseExtendNum: '3' })
  store.rooms.add({ orgId: [...store.orgs][0].id, name: '版画工坊', personLimit: 12, detailInfo: '' })
}

type App = Awaited<ReturnType<typeof openApp>>

/**
 * The taps run strictly one after another, because a later text may appear only once the earlier
 * tap has been handled.
 */
async function taps(app: App, ...texts: string[]) {
  for (const text of texts) await app.tap(text)
}

/**
 * Checks a notice and also closes it with "确定", so the next step finds the page uncovered.
 */
async function told(app: App, text: string) {
  expect(app.text()).toContain(text)
  await app.tap('确定')
}

/**
 * Takes the last input of the document, which is the one in the sheet that was opened most
 * recently. Setting `value` from a script fires no event, so the input event is sent by hand
 * before the text is confirmed.
 */
async function typeIn(app: App, text: string) {
  const field = [...document.querySelectorAll('input')].at(-1)!
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
  await app.settle()
  await app.tap('确定')
}

/**
 * Builds answers in the shape that the teacher picker returns, from the teachers of the first
 * organisation who aren't dismissed. `name` carries the alias and `nameT` the real name, so checks
 * of the page text look for the alias.
 */
function teachers({ service: { store } }: App) {
  const own = store.orgTeachers.filter(({ orgId, isDismissed }) => orgId === [...store.orgs][0].id && !isDismissed)
  return own.map(({ id, aliasname, name }) => ({ id, name: aliasname, nameT: name, phone: '', img: '' }))
}

/** The form of a class on Tuesdays and Thursdays; today is Wednesday, 2026/12/16. */
async function fillIn(app: App, course: string) {
  await taps(app, '所属课程', course)
  await app.type('请输入班级名称', '版画1班')
  await app.tap('设置时间表')
  await app.answer('timetable', [{ week: ['二', '四'], startTime: '18:00', endTime: '19:00' }])
  await taps(app, '上课地点', '版画工坊', '主课老师')
  await app.answer('GU18SelectRole', teachers(app).slice(0, 1))
}

/**
 * Leaves the app in the editor of the new class, since the last tap opens "版画1班" from the list.
 */
async function openClass() {
  const app = await openApp('openclass', { as: 'academic', prepare })
  await fillIn(app, '版画研习')
  await taps(app, '保存并发布', '版画1班')
  // The id comes from the first request of the editor, and the class is looked up anew at each
  // call, so a test sees what was stored after its latest step.
  const stored = () =>
    app.service.store.classes.find(({ id }) => id === app.sent('/classes/getclassinfoforchange')[0].classId)!
  // Gives only the class hours in the normal state, as MM/dd. The year is cut off before sorting,
  // so January days come before those of December.
  const days = () =>
    app.service.store.classHours
      .where('classId', stored().id)
      .filter(({ state }) => state === '正常')
      .map(({ date }) => date.slice(5))
      .sort()
  return { ...app, stored, days }
}

test('a class is checked, created, and then stands in the list and in the week', async () => {
  const app = await openApp('my.coursemanagement', { as: 'academic', prepare })
  await taps(app, '班级管理', '开设班级', '保存并发布')
  await told(app, '请选择所属课程')
  await app.tap('课时数量')
  await told(app, '请选择所属课程')
  await fillIn(app, '版画研习')
  // Four lessons on Tuesdays and Thursdays after Wednesday the 16th fall on 12/17, 12/22, 12/24
  // and 12/29, so the form moves the start from today to the 17th and ends on the 29th.
  expect(app.text()).toMatch(/周二周四 18:00-19:00.*2026\/12\/17.*2026\/12\/29/)

  await app.tap('开课日期')
  // The last column of the wheel holds the days. December 2026 starts on a Tuesday, so only 1, 3,
  // 8, 10 and so on up to 31 may be offered.
  const days = [...document.querySelectorAll('.van-picker-column')].at(-1)!.querySelectorAll('li')
  expect([...days].map(({ textContent }) => Number.parseInt(textContent!, 10))).toEqual([
    1, 3, 8, 10, 15, 17, 22, 24, 29, 31,
  ])
  await app.back()

  await app.tap('课时数量')
  // Each value fails a different check: 1000 is above the limit, 0 is below it, and 1.5 lies
  // within the range but isn't whole. The sheet stays open after a fault, so the next value is
  // typed without opening it again.
  for (const [typed, text] of [
    ['1000', '课时数量不能超过999次'],
    ['0', '课时数量必须大于0'],
    ['1.5', '输入值有错误,请重新输入'],
  ]) {
    await typeIn(app, typed)
    await told(app, text)
  }
  await typeIn(app, '5')

  // A refusal must leave the form filled in, because the second press saves it without any further
  // input.
  app.service.refuseNext('/classes/createclassdetail', '请稍后再试')
  await app.tap('保存并发布')
  await told(app, '请稍后再试')
  await app.tap('保存并发布')
  // Index 0 is the refused attempt. Five lessons instead of four also move the end by one lesson,
  // from 12/29 to 12/31, as the list shows afterwards.
  expect(app.sent('/classes/createclassdetail')[1]).toMatchObject({
    courseType: 2,
    timetableList: ['周二', '周四'].map((weekday) => ({ weekday, beginTime: '1800', endTime: '1900' })),
    absenceRule: 1,
    extensionLimit: -1,
    remediationLimit: null,
  })
  expect(app.text()).toMatch(/版画1班.*课时 0\/5.*2026\/12\/17-2026\/12\/31/)
  await app.go('my.TU12')
  expect(app.text()).toContain('版画1班')
})

test('a class whose reply was lost is not created again unasked', async () => {
  const app = await openApp('openclass', { as: 'academic', prepare })
  await fillIn(app, '版画研习')
  // The service handles this request but the reply doesn't arrive, so the page can't know whether
  // the class exists. The second press therefore asks first, and "先去核对" sends nothing: the log
  // still holds one request.
  app.service.loseNext('/classes/createclassdetail')
  await taps(app, '保存并发布', '确定', '保存并发布', '先去核对')
  expect([app.sent('/classes/createclassdetail').length, app.screen()]).toEqual([1, 'openclass'])
  expect(app.text()).toMatch(/版画1班.*周二周四 18:00-19:00/)
})

test.each([
  ['opensubject', '请输入课程名称', '版画'],
  ['openclass', '请输入班级名称', '版画1班'],
] as const)('a back press in %s asks before it drops what was typed', async (state, field, typed) => {
  const app = await openApp('blank', { as: 'academic', prepare })
  await app.go(state)
  await app.back()
  // An untouched form is left at once. The second half types something, and "取消" at the question
  // then keeps the screen.
  expect(app.screen(), 'nothing was typed').not.toBe(state)
  await app.go(state)
  await app.type(field, typed)
  await app.back()
  await app.tap('取消')
  expect(app.screen()).toBe(state)
})

test('the students stay with their course', async () => {
  const app = await openApp('openclass', { as: 'academic', prepare })
  await taps(app, '所属课程', '版画研习', '班级学员(可暂不填写)')
  // Two ids are picked, so the row shows 2. Choosing the same course again keeps them; only a
  // course with another id drops them.
  await app.answer('addStu', { hascheckedlist: [1, 2], stuList: [] })
  const count = () => app.find('班级学员(可暂不填写)').closest('.van-cell')!.textContent
  await taps(app, '所属课程', '版画研习')
  expect(count()).toContain('2')
  await taps(app, '所属课程', '版画补习')
  expect(count()).not.toContain('2')
})

test('a class with make-up lessons needs times that lie on no lesson', async () => {
  const app = await openApp('openclass', { as: 'academic', prepare })
  await fillIn(app, '版画补习')
  await app.tap('保存并发布')
  await told(app, '请设置补课时间表')
  // The editor opens with one empty row although nothing was entered yet, and saving that
  // incomplete row is refused.
  await taps(app, '补课时间表', '保存')
  await told(app, '时间设置错误')
  // Confirming the wheels as they open gives 2026/12/16 from 18:00 to 20:00. That is a Wednesday,
  // so it lies on no lesson while the class meets on Tuesdays and Thursdays.
  await taps(app, '调整日期', '确认', '开始时间', '确认', '结束时间', '确认', '保存')
  await app.tap('设置时间表')
  // Now a lesson is moved onto the make-up time: with Wednesday slots and a start on the 16th, the
  // lesson from 18:00 to 19:00 lies inside 18:00 to 20:00.
  await app.answer('timetable', [{ week: ['三'], startTime: '18:00', endTime: '19:00' }])
  await app.tap('开课日期')
  await taps(app, '16日', '确认', '补课时间表', '保存')
  await told(app, '补课时间与上课时间冲突,请重新选择')
  // Cancelling the editor doesn't lift the clash, so the form itself refuses to be saved as well.
  await taps(app, '取消', '保存并发布')
  await told(app, '补课时间与上课时间冲突,请重新选择')

  // Coming back from the timetable clears the remembered clash, and on Fridays there is none, so
  // the same make-up time can now be saved.
  await app.tap('设置时间表')
  await app.answer('timetable', [{ week: ['五'], startTime: '18:00', endTime: '19:00' }])
  await app.tap('保存并发布')
  // The limit of 3 comes from the course, while the make-up limit of 1 is the number of times that
  // were entered.
  expect(app.sent('/classes/createclassdetail')).toMatchObject([
    { absenceRule: 2, extensionLimit: 3, remediationLimit: 1 },
  ])

  // Rows that were left by "取消" don't go with the next change.
  await taps(app, '版画1班', '补课时间表(未完成)', '删除补课时间1', '取消', '课时数量')
  await typeIn(app, '6')
  expect(app.service.store.classes.find(({ name }) => name === '版画1班')!.makeupTimes).toEqual([
    { date: '2026/12/16', startTime: '18:00', endTime: '20:00' },
  ])
})

test('the class of a student who is being taken in is handed on, not created', async () => {
  const app = await openApp('blank', { as: 'academic', prepare })
  const courseId = app.service.store.courses.find(({ name }) => name === '版画研习')!.id
  // The course is handed over under the shorter name "版画", and the class is named after the
  // student and this name, not after the name in the store.
  await app.go('openclass', {
    course: { courseId, courseName: '版画', courseType: '一对一' },
    student: { stuName: '乐乐' },
  })
  expect(app.text()).not.toContain('助教老师')
  await app.tap('设置时间表')
  await app.answer('timetable', [{ week: ['六'], startTime: '09:00', endTime: '10:00' }])
  await taps(app, '上课地点', '版画工坊', '主课老师')
  await app.answer('GU18SelectRole', teachers(app).slice(0, 1))
  await app.tap('保存并发布')
  // The finished request travels back as an input of the next screen. The 4 lessons are those of
  // the course, as none were typed, and nothing may have been sent to create a class.
  expect(app.screen()).toBe('TU422insertcomrecord')
  expect(app.inputs()).toMatchObject({ classData: { name: '乐乐版画', courseType: 1, times: 4 } })
  expect(app.sent('/classes/createclassdetail')).toEqual([])
})

test('the editor saves each change at once, and shows none that was refused', async () => {
  const app = await openClass()
  await app.tap('班级名称')
  // 21 characters are one too many here and 20 are accepted, whereas the form for a new class
  // stops at 10.
  await typeIn(app, '班'.repeat(21))
  await told(app, '输入范围为20字,请重新输入')
  await typeIn(app, '班'.repeat(20))
  expect(app.stored().name).toHaveLength(20)
  // The new name is stored by now, so this shows that it doesn't go through the request for
  // schedule changes.
  expect(app.sent('/classes/updateclassdetail')).toEqual([])

  await app.tap('设置时间表')
  await app.answer('timetable', [{ week: ['六'], startTime: '09:00', endTime: '10:00' }])
  // The four Saturdays are 12/19, 12/26, 01/02 and 01/09; the order here is only that of the text.
  expect(app.days()).toEqual(['01/02', '01/09', '12/19', '12/26'])

  const [main, second, third] = teachers(app)
  // The second choice replaces the first instead of adding to it. In both rounds only the main
  // teacher is barred from the picker, since the backups already chosen must stay available to be
  // kept or removed.
  for (const chosen of [[second, third], [third]]) {
    await app.tap('备选老师')
    expect(app.inputs().deleteTeacherIdList).toEqual([main.id])
    await app.answer('GU18SelectRole', chosen)
  }
  expect(app.stored().bxTeachId).toEqual([third.id])

  app.service.refuseNext('/classes/updateclassinfo', '请稍后再试')
  await app.tap('助教老师')
  await app.answer('GU18SelectRole', [second])
  await told(app, '请稍后再试')
  // The picker is still open for another choice.
  await app.back()
  expect(app.text()).not.toContain(second.name)

  // Going back from the new venue returns to the choice of venues, not all the way to the editor.
  await taps(app, '上课地点', '新增场地')
  await app.back()
  expect(app.text()).toContain('选择场地')
})

test("a colleague's weekly times stay when others are changed, and an unchanged day isn't sent", async () => {
  const { stored, ...app } = await openClass()
  const saturday = { week: ['六'], startTime: '09:00', endTime: '10:00' }
  await app.tap('设置时间表')
  // The Saturday is stored after the timetable was opened, so the answer below can't contain it.
  // Saving must replace only the slots that this user saw, and Saturday has to survive.
  stored().courseTimes = [...stored().courseTimes, saturday]
  await app.answer('timetable', [{ week: ['二', '五'], startTime: '18:00', endTime: '19:00' }])
  expect(stored().courseTimes).toEqual([{ week: ['二', '五'], startTime: '18:00', endTime: '19:00' }, saturday])

  await taps(app, '结课日期', '确认')
  // The one request is that of the timetable. Confirming the end date as it stands adds none.
  expect(app.sent('/classes/updateclassdetail')).toHaveLength(1)
})

test('a manager changes only the students of a class', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  // Takes a class with a student who hasn't left, so that there is someone to remove.
  const { classId } = store.classStudents.find(({ leaveDate }) => !leaveDate)!
  await app.go('classinfoedit', { id: classId })
  // Tapping the name must open nothing for this role.
  await app.tap('班级名称')
  expect(app.text()).not.toMatch(/调整课时|班级名称修改/)
  const count = () => Number(/班级学员 ?(\d+)/.exec(app.text())![1])
  const before = count()
  await app.tap('移除')
  document.querySelector<HTMLElement>('[aria-label^=移除]')!.click()
  await app.settle()
  await told(app, '小朋友从本班级中删除?')
  expect(count()).toBe(before - 1)
  // Removal is switched on again, and opening the student picker must end it, which the missing
  // buttons show after the return.
  await app.tap('移除')
  await app.tap('添加')
  expect(app.inputs()).toMatchObject({ classId, courseId: store.classes.get(classId)!.courseId })
  await app.back()
  expect(document.querySelector('[aria-label^=移除]'), 'removal ends').toBeNull()
})

test('class hours are postponed, added, moved and deleted', async () => {
  const app = await openClass()
  await taps(app, '调整课时', '2026/12/22', '停课一次，课程顺延')
  // The lesson of 12/22 is dropped and a new one follows the last, on 12/31, so the class still
  // has four.
  expect(app.days()).toEqual(['12/17', '12/24', '12/29', '12/31'])

  await taps(app, '新增课时', '确认')
  await told(app, '请选择日期')
  // Picks the values the wheels open with, which gives a class hour on 12/16 that is then opened
  // from the list. Unlike a planned lesson, it isn't offered for postponement.
  await taps(app, '选择日期', '确认', '开始时间', '确认', '结束时间', '确认', '确认', '2026/12/16')
  expect(app.text()).not.toContain('停课一次')
  await app.tap('调整到一个指定的时间')
  app.service.refuseNext('/classhour/updatetheclasshourbyclassdate', '请稍后再试')
  await app.tap('确认')
  await told(app, '请稍后再试')
  await app.tap('确认')
  // The second attempt is the accepted one. This request writes the date with hyphens and the time
  // without a colon, unlike the page.
  expect(app.sent('/classhour/updatetheclasshourbyclassdate')[1]).toMatchObject({
    classDate: '2026-12-16',
    starttime: '1800',
  })

  await taps(app, '2026/12/17', '删除该课时', '确定')
  expect(app.days()).toEqual(['12/16', '12/24', '12/29', '12/31'])
  await app.back()
  expect(app.text()).toMatch(/结课日期 ?2026\/12\/31/)
})

test('a course is created with its rule, and found by the filters of the tab', async () => {
  const app = await openApp('my.coursemanagement', { as: 'academic' })
  await taps(app, '课程管理', '开设课程')
  await app.type('请输入课程名称', '速写集训')
  await app.tap('保存')
  // The faults come one at a time: first the subject, and the price standard only after the rest
  // has been filled in.
  await told(app, '请选择所属科目')
  await taps(app, '所属科目', '速写', '请假规则', '不补课不顺延', '上课模式', '训练模式')
  for (const label of ['课程总次数', '上课频率', '老师数量', '满班人数']) await app.type(label, '2')
  await app.tap('保存')
  await told(app, '请选择单价基准')
  await taps(app, '单价基准', app.service.store.priceStandards.find(({ isEnable }) => isEnable)!.name, '保存')
  expect(app.sent('/course/createbyteacherwithpicturelist')).toMatchObject([
    { courseType: 5, subjectId: '404', absenceRule: 1, extensionLimit: -1, remediationLimit: null, ageMin: 3 },
  ])

  const last = () => app.sent('/course/getbyorgidandcoursetypeandsubjectidandcoursenameandstatus').at(-1)
  // Repeated taps switch between ascending and descending order, and each one asks the service
  // again.
  for (const orderName of ['适龄正排序', '适龄倒排序', '适龄正排序']) {
    await app.tap('适龄')
    expect(last()).toMatchObject({ orderName })
  }
  await taps(app, '科目', '速写')
  expect(document.querySelectorAll('.list-card')).toHaveLength(1)
  expect(app.text()).toMatch(/速写集训 ?训练模式/)
  // Adding a class from the card opens the form with that course already chosen.
  await app.tap('新增班级')
  expect(app.text()).toMatch(/所属课程 ?训练模式 速写集训/)
})

test('the supervision keeps to a class until that is cleared, and opens its class hours', async () => {
  const app = await openClass()
  await app.back()
  await taps(app, '教务监察', '搜索')
  await app.type('请输入老师姓名或班级名称', '版画1')
  await app.tap('版画1班')
  // Choosing a class from the search narrows the schedule to its single box, until the filter is
  // cleared.
  expect(document.querySelectorAll('.schedule .box')).toHaveLength(1)
  await app.tap('清除')
  expect(document.querySelectorAll('.schedule .box').length).toBeGreaterThan(1)
  await taps(app, '科目', '速写')
  expect(document.querySelectorAll('.schedule .box')).toHaveLength(0)
  await taps(app, '教务监察', '版画1班')
  expect([app.screen(), app.inputs().id]).toEqual(['jiaowuKaoQin', app.stored().id])
})

test('the placeholder leads to the tab, which shows nothing without the right', async () => {
  const app = await openApp('my.teachbusi', { as: 'teaching' })
  ;[...document.querySelectorAll<HTMLElement>('footer button')]
    .find(({ textContent }) => textContent === '教务')!
    .click()
  await app.settle()
  expect(app.text()).toContain('您尚无查看权限')
  // The right is checked before loading, so not even a request goes out.
  expect(app.sent('/classhour/getclasshourschedule')).toEqual([])
})

// The second part of the address names the screen to go on to, and what follows is passed along,
// as the id 7 shows. An unknown name ends on the blank screen.
test.each([
  ['/tabSubject/opensubject/', 'opensubject', { subjects: { lessonName_3: '速写' } }],
  ['/tabSubject/classinfoedit/7/SubjectSport', 'classinfoedit', { id: 7 }],
  ['/tabSubject/nowhere/7', 'blank', {}],
])('the subject picker at %s goes on to %s', async (address, state, inputs) => {
  const app = await openApp('blank', { as: 'academic' })
  await followLink(address)
  await app.settle()
  await app.tap('速写')
  expect(app.screen()).toBe(state)
  expect(app.inputs()).toMatchObject(inputs)
})

test('the choice of every subject takes the filter away', async () => {
  const app = await openApp('my.coursemanagement', { as: 'academic' })
  await taps(app, '科目', '速写')
  const subjectId = () => app.sent('/classhour/getclasshourschedule').at(-1).subjectId
  expect(subjectId()).toBe('404')
  function setup() {
    const { getall } = TabSubjectCtrl()
    return () => h('button', { onClick: getall }, '全部')
  }
  vi.spyOn(states.get('tabSubject')!, 'load').mockResolvedValueOnce({ default: { setup } })
  await taps(app, '速写', '全部')
  expect(app.text()).toContain('全部科目')
  expect(subjectId()).toBe('')
})

test('lists that come as null are empty', async () => {
  const app = await openApp('my.coursemanagement', { as: 'academic', prepare })
  const lists = ['courseInfo', 'classInfoList', 'newRemediationTimetableList', 'oldRemediationTimetableList']
  // The original method is bound before the spy takes its place; otherwise the mock would call
  // itself without end.
  const answer = app.service.answer.bind(app.service)
  // The replacer sees the keys at every depth, so the named lists become null wherever they occur
  // in a reply.
  vi.spyOn(app.service, 'answer').mockImplementation(async (...request) =>
    JSON.parse(JSON.stringify(await answer(...request), (key, value) => (lists.includes(key) ? null : value))),
  )
  await app.tap('课程管理')
  expect(app.text()).toContain('暂无课程信息')
  await app.tap('班级管理')
  expect(app.text()).toContain('暂无班级信息')
  const [{ id, name }] = app.service.store.classes
  await app.go('classinfoedit', { id })
  expect(app.text()).toContain(name)
})
