/*
 * Runs the whole app against a service with its own store and follows the academic affairs screen
 * through its overview, its lists of classes and courses, and its menus. Each test prepares the
 * store, taps through the screen by the texts on it, and then checks the text, the screen reached
 * with its inputs, or the requests sent. Several tests change the store directly, as a colleague
 * would, or make the next reply fail. The counts of requests show what the app keeps and what it
 * asks for again.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { go } from '@/app/history'
import { announce } from '@/service/remote/announcements'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aCourse, aMark, aStudent, aWork } from '../../../test/schools/builders'

/**
 * The period shown by default is the seven days that end here: 2026/02/27 to 2026/03/05.
 */
const now = new Date('2026/03/05 18:00')

/** An institution with nothing but its people. */
function empty({ store }: Service) {
  // Walks over a copy of each table, because rows are removed from it on the way.
  for (const table of [store.courses, store.classes]) for (const { id } of [...table]) table.remove(id)
}

/** Two courses, the first with a class that nobody was marked in. */
function prepare(service: Service) {
  // The order of creation matters: lists show the newest first, so 街舞 stands above 国画.
  empty(service)
  const { store } = service
  const { id: orgId } = [...store.orgs][0]
  const { id: mainTeachId } = store.orgTeachers.find((teacher) => teacher.orgId === orgId)!
  const painting = aCourse(store, { name: '国画', age: [5, 9] })
  aCourse(store, { name: '街舞' })
  return aClass(store, { orgId, mainTeachId, courseId: painting.id, name: '国画一班', endDate: '2099/06/30' })
}

/**
 * `given` comes last, so a test can replace the role or the preparation.
 */
const open = (given: Partial<Parameters<typeof openApp>[1]> = {}) =>
  openApp('my.jiaowuMain', { as: 'headmaster', prepare, ...given })

/**
 * Sets the tags after the usual preparation, replacing whatever tags the teacher with this phone
 * had.
 */
const give = (phone: string, tags: string[]) => (service: Service) => {
  prepare(service)
  for (const teacher of service.store.orgTeachers) if (teacher.phone === phone) teacher.tags = tags
}

test('the overview counts the students of each day, and opens the records behind a number', async () => {
  const app = await open({
    now,
    // A method written this way binds no name of its own, so the call inside reaches the shared
    // `prepare` and not itself.
    prepare(service) {
      const { store } = service
      const [anan, beibei, chenchen, duoduo] = ['安安', '贝贝', '晨晨', '多多'].map((name) => aStudent(store, name).id)
      const ownClass = prepare(service)
      const [early, late] = ['2026/02/27', '2026/03/05'].map((date) =>
        aClassHour(store, { classId: ownClass.id, date }),
      )
      aMark(store, { classhourId: early.id, enrollId: anan, state: '旷课' })
      for (const enrollId of [anan, beibei, chenchen]) aMark(store, { classhourId: late.id, enrollId })
      // Moved out of the class hour, 多多 must count neither as present nor as absent. That leaves
      // three present and one absent, 3 of 4 or 75%; and one of the three present has a work,
      // which gives 33%.
      aMark(store, { classhourId: late.id, enrollId: duoduo, label: '临时调出' })
      aWork(store, { classhourId: late.id, enrollId: anan, medias: [7] })
    },
  })
  const section = (title: string) => app.find(title).closest('section')!
  const counts = (title: string) => [...section(title).querySelectorAll('.value')].map(({ textContent }) => textContent)
  expect(app.text()).toContain('出勤率：75%')
  expect(app.text()).toContain('上传率：33%')
  // One number for each of the seven days; the three who were present belong to the last.
  expect(counts('考勤统计')).toEqual(['0', '0', '0', '0', '0', '0', '3'])

  await app.tap('旷课')
  expect(counts('考勤统计')).toEqual(['1', '0', '0', '0', '0', '0', '0'])
  // Still the request from opening the screen: another state is shown from the data already there.
  expect(app.sent('/jiaowu/getStatisticalDatas')).toHaveLength(1)
  // The first bar is that of 2026/02/27, so the records open for this single day.
  section('考勤统计').querySelector<HTMLElement>('.bar-chart button')!.click()
  await app.settle()
  expect(app.screen()).toBe('kaoqingRecord')
  expect(app.inputs()).toMatchObject({ seltag: '旷课', startDate: '2026/02/27', endDate: '2026/02/27' })

  await app.back()
  await app.tap('未上传')
  await app.tap('05日')
  expect(app.screen()).toBe('zuopinRecord')
  expect(app.inputs()).toMatchObject({ seltag: 2, startDate: '2026/03/05', endDate: '2026/03/05' })

  await app.back()
  // The title leads to the records of the whole period, with no tag selected.
  await app.tap('个人作品统计')
  expect(app.inputs()).toMatchObject({ seltag: null, startDate: '2026/02/27', endDate: '2026/03/05' })
})

test('a period that is chosen counts until the overview is opened anew', async () => {
  const app = await open({ now })
  const lastQuestion = () => app.sent('/jiaowu/getStatisticalDatas').at(-1)
  await app.tap('2026年03月05日')
  await app.tap('01日')
  await app.tap('确认')
  // Only the end of the period for class hours has moved; the one for attendance keeps its seven
  // days.
  expect(lastQuestion()).toMatchObject({
    attendStartTime: '2026/02/27',
    attendEndTime: '2026/03/05',
    classhourStartTime: '2026/02/27',
    classhourEndTime: '2026/03/01',
  })
  await go('blank')
  // Announced while another screen is open, so coming back has to ask again: opening, choosing and
  // returning make three requests.
  announce('classHours')
  await app.back()
  expect(app.sent('/jiaowu/getStatisticalDatas')).toHaveLength(3)
  expect(lastQuestion()).toMatchObject({ classhourEndTime: '2026/03/01' })
  // Tapping the tab opens the overview anew, which drops the chosen end and returns to today.
  await app.tap('教务管理')
  expect(lastQuestion()).toMatchObject({ classhourEndTime: '2026/03/05' })
})

test('left open overnight, the overview asks once for the new day, also after a failure', async () => {
  const app = await open({ now })
  const path = '/jiaowu/getStatisticalDatas'
  await app.sleepUntil('2026/03/06 08:00')
  // One request from opening and one for the new day, though the night was long.
  expect(app.sent(path)).toHaveLength(2)

  app.service.refuseNext(path, '请稍后再试')
  await app.tap('教务管理')
  await app.tap('确定')
  await app.sleepUntil('2026/03/07 08:00')
  const day = '2026/03/07'
  // The first three requests are the opening, the new day and the refused one. Exactly one may
  // follow, since the match also compares the lengths of the arrays.
  expect(app.sent(path).slice(3)).toMatchObject([{ attendEndTime: day, classhourEndTime: day }])
})

test('each of the menus leads on with what the next screen needs', async () => {
  const app = await open()
  // Each row gives the menu, the entry in it, the screen it leads to and the exact inputs of that
  // screen.
  for (const [menu, entry, state, inputs] of [
    ['开课开班', '开设课程', 'addCourse', {}],
    ['开课开班', '开设常规班级', 'addClass', { newClassType: '常规班级' }],
    ['调整课时', '调整单个班级', 'ACHSelClass', {}],
    ['调整课时', '批量删除课时（班级上课次数将减少）', 'ACHClassHours', { type: '删除' }],
    ['调整课时', '批量顺延课时（班级结束日期将顺延）', 'ACHClassHours', { type: '顺延' }],
    ['调整课时', '批量调整课时到指定日期（按天调整）', 'ACHClassHours', { type: '调整' }],
    ['学员补课', '集中补课', 'makeUpLessons', {}],
    ['学员补课', '批量调课', 'tempAdjustClasshour', {}],
    ['学员补课', '单人调课', 'TU149', { type: 5 }],
    ['学员补课', '临时加课', 'tempAddClasshour', {}],
  ] as const) {
    await app.tap(menu)
    await app.tap(entry)
    expect(app.screen()).toBe(state)
    expect(app.inputs(), entry).toEqual(inputs)
    // Every row starts from the same screen, whatever the one before has opened.
    await go('my.jiaowuMain')
    await app.settle()
  }
})

test.each([
  [undefined, [], 'my.jiaowuMain', '您尚未使用总部系统。'],
  [[], ['jiaowu_all_tag'], 'my.jiaowuMain', '您尚未被授权。'],
  [[], ['jiaowu_all_tag', 'ceo_tag'], 'headquartersLessonAdmin', ''],
] as const)('courseware with the teachers %j for one with %j', async (coursewareTeacherIds, tags, state, text) => {
  const app = await open({
    as: 'academic',
    prepare(service) {
      give('13800000002', ['jiaowu_all_tag', ...tags])(service)
      // `undefined` stays as it is, because it is told apart from an empty list: the first means
      // no use of the system, the second that nobody was authorised.
      for (const org of service.store.orgs) org.coursewareTeacherIds = coursewareTeacherIds && [...coursewareTeacherIds]
    },
  })
  await app.tap('课件')
  expect(app.screen()).toBe(state)
  expect(app.text()).toContain(text)
})

test('what is shown follows the rights', async () => {
  const own = await open({ as: 'academic', prepare: give('13800000002', ['jiaowu_self_tag']) })
  // Both labels run together in the text, which shows that no other tab stands between them.
  expect(own.text()).toContain('教务管理班级管理')
  expect(own.text()).not.toContain('课表监察')
  await own.tap('开设班级')
  expect(own.text()).toContain('开设常规班级')
  expect(own.text()).not.toContain('开设课程')
})

test('without a right in academic affairs nothing is shown or asked for', async () => {
  const app = await open({ as: 'teaching', prepare: give('13800000003', ['jiaoxue_tag']) })
  expect(app.text()).toContain('您尚无查看权限')
  expect(app.text()).not.toContain('教务管理')
  // The missing right must also hold back the request, not just hide its result.
  expect(app.sent('/jiaowu/getStatisticalDatas')).toEqual([])
})

test('a list is fetched again only when it has changed, and begins anew when the tab does', async () => {
  const app = await open()
  for (const tab of ['班级管理', '课程管理', '班级管理']) await app.tap(tab)
  // The second visit to the classes is served from what the first one fetched.
  expect(app.sent('/jiaowu/getClassList')).toHaveLength(1)
  expect(app.text()).toContain('国画一班')
  await app.type('搜索班级', '街舞')
  expect(app.text()).toContain('暂无班级信息')

  await go('my.homePage')
  await go('my.jiaowuMain')
  await app.settle()
  expect(app.text()).toContain('考勤统计')
  // Renamed without any announcement, so only a new request can bring the new name.
  for (const ownClass of app.service.store.classes) ownClass.name = '国画二班'
  app.service.cutNext('/jiaowu/getClassList')
  await app.tap('班级管理')
  // With the request cut off, the old list must not stand in for the one that failed to come.
  expect(app.text(), 'which it no longer is').not.toContain('国画一班')
  await app.tap('重试')
  expect(app.text()).toContain('国画二班')
})

test.each([
  [false, 300],
  [true, 0],
])('a list is where it was left, unless something was changed (%s)', async (isChanged, scrollTop) => {
  const app = await open()
  await app.tap('班级管理')
  // Looked up at each call, since the element can be another one after coming back.
  const content = () => document.querySelector('main main')!
  const before = content()
  before.scrollTop = 300
  // The event is sent by hand, so the test doesn't depend on the DOM to fire it.
  before.dispatchEvent(new Event('scroll'))
  await app.tap('国画一班')
  expect(app.screen()).toBe('updateClass')
  // The list is fetched anew after this and begins at the top; otherwise it returns to 300.
  if (isChanged) announce('classes')
  await app.back()
  expect(content().scrollTop).toBe(scrollTop)
  // The browser still tells of the way back to the place.
  before.dispatchEvent(new Event('scroll'))
  await app.settle()
  expect(app.text()).not.toContain('出错了')
})

test('statistics and lists that did not come can be asked for again', async () => {
  // Starts on another screen, because the failure has to be arranged before the overview sends its
  // first request.
  const app = await openApp('blank', { as: 'headmaster', prepare })
  app.service.cutNext('/jiaowu/getStatisticalDatas')
  await app.go('my.jiaowuMain')
  expect(app.text()).toContain('加载失败')
  await app.tap('重试')
  expect(app.text()).toContain('出勤率：0%')
  app.service.cutNext('/jiaowu/getCourseList')
  await app.tap('课程管理')
  // A list that failed to load is not an empty one, so the guide to a first course must stay away.
  expect(app.text()).not.toContain('开设您的第一个课程')
  await app.tap('重试')
  expect(app.text()).toContain('国画')
})

test('a row goes only after the service has deleted it', async () => {
  const app = await open()
  await app.tap('课程管理')
  const deleteCourse = async (name: string) => {
    // The button belongs to the row's swipe cell and is clicked directly, without the swipe.
    app.find(name).closest('.van-swipe-cell')!.querySelector<HTMLElement>('.delete')!.click()
    await app.settle()
  }
  app.service.refuseNext('/course/deletecourse', '服务繁忙')
  await deleteCourse('街舞')
  expect(app.text()).toContain('您是否确认删除街舞课？')
  await app.tap('确定')
  expect(app.text()).toContain('服务繁忙')
  // Closes the message of the refusal; the row is still there for the second attempt.
  await app.tap('确定')
  await deleteCourse('街舞')
  await app.tap('确定')
  expect(app.text()).not.toContain('街舞')
  expect(app.text()).toContain('国画')
})

test('a class with attendance records is not deleted', async () => {
  const app = await open({
    prepare(service) {
      const { id: classId } = prepare(service)
      // A single mark in one class hour is enough to protect the class.
      aMark(service.store, { classhourId: aClassHour(service.store, { classId, date: '2026/03/01' }).id })
    },
  })
  await app.tap('班级管理')
  await app.tap('删除班级')
  expect(app.text()).toContain('该班级已有学员考勤记录，不可删除')
  // The refusal comes before any request to delete.
  expect(app.sent('/classes/deleteclassbyclassid')).toEqual([])
})

test('the first course and the first class are opened from their empty lists', async () => {
  // With neither courses nor classes, both lists show their guides.
  const app = await open({ prepare: empty })
  await app.tap('班级管理')
  expect(app.text()).toContain('现在就去开设您的第一个班级吧')
  await app.tap('课程管理')
  await app.tap('开设课程')
  expect(app.screen()).toBe('addCourse')
})

test('a created course stands in the list, whatever was searched before', async () => {
  const app = await open()
  await app.tap('课程管理')
  await app.type('搜索课程', '街舞')
  await app.tap('开课')
  await app.type('课程名称', '陶艺')
  await app.tap('下一步')
  await app.tap('测试收费标准')
  await app.tap('完成并发布')
  expect(app.screen()).toBe('my.jiaowuMain')
  // The search for 街舞 would hide the other two; seeing all three proves that it was cleared, and
  // the new course comes first.
  expect(app.text()).toMatch(/陶艺.*街舞.*国画/)
})

test('a new class is for the course that was tapped, else for the one that the classes are filtered by', async () => {
  const app = await open()
  const isFor = (name: string) => {
    const { id } = app.service.store.courses.find((course) => course.name === name)!
    expect(app.screen()).toBe('addClass')
    // The class form asks for its course on opening, so the latest request tells which one it was
    // given.
    expect(app.sent('/jiaowu/getCourse').at(-1)).toEqual({ courseId: id })
  }
  await app.tap('课程管理')
  // Filters the classes by 国画, which the last part of the test relies on.
  await app.tap('查看班级')
  expect(app.text()).toContain('国画一班')
  await app.tap('课程管理')
  await app.tap('新增班级')
  await app.tap('开设常规班级')
  // The tapped course wins over the filter, which is still set to 国画.
  isFor('街舞')

  await app.back()
  await app.tap('确定')
  await app.tap('班级管理')
  await app.tap('开班')
  await app.tap('开设主题活动班级(每节课可消课多次)')
  // Opened from the list of classes, the form takes the course of the filter.
  isFor('国画')
})

test('the classes of a course are shown whole, also after a colleague has renamed it, and all once it is deleted', async () => {
  const app = await open()
  const { store } = app.service
  await app.tap('班级管理')
  await app.type('搜索班级', '街舞')
  expect(app.text()).toContain('暂无班级信息')
  await app.tap('课程管理')
  await app.type('搜索课程', '国画')
  await app.tap('查看班级')
  // The earlier search for 街舞 would hide this class, so viewing the classes of a course has to
  // clear it.
  expect(app.text()).toContain('国画一班')
  await app.tap('课程管理')
  // The search among the courses, by contrast, is still in place.
  expect(app.text()).not.toContain('街舞')

  const painting = store.courses.find(({ name }) => name === '国画')!
  painting.name = '水墨画'
  await app.tap('班级管理')
  expect(app.text()).toMatch(/水墨画.*国画一班/)

  const [ownClass] = store.classes
  // Moves the class to the other course before its own is removed, so that it still belongs to
  // one.
  ownClass.courseId = store.courses.find(({ name }) => name === '街舞')!.id
  store.courses.remove(painting.id)
  await app.tap('班级管理')
  // The filter pointed to the deleted course and falls back to all courses, which brings the class
  // into view again.
  expect(app.text()).toMatch(/全部课程.*国画一班/)

  store.classes.remove(ownClass.id)
  await app.tap('班级管理')
  expect(app.text()).toContain('现在就去开设您的第一个班级吧')
})

test('leaving the course picker keeps the course that the classes are filtered by', async () => {
  const app = await open()
  await app.tap('班级管理')
  await app.tap('全部课程')
  await app.tap('街舞')
  expect(app.text()).toContain('暂无班级信息')
  // The filter now bears the name of the chosen course, so this tap opens the picker again.
  await app.tap('街舞')
  await app.back()
  expect(app.text()).toContain('街舞')
  await app.tap('街舞')
  await app.tap('全部课程')
  expect(app.text()).toContain('国画一班')
})

test('replies without statistics leave what is shown, those without lists the guide', async () => {
  const app = await open({ now })
  const { service } = app
  await app.tap('班级管理')
  await app.tap('教务管理')
  const overview = app.text()
  const { answer } = service
  // The replies succeed but have an empty body. Other paths still reach the real `answer`, called
  // with the service as its `this`.
  service.answer = async (path, ...rest) =>
    path.startsWith('/jiaowu/get') ? { status: 200, body: {} } : answer.call(service, path, ...rest)

  await app.tap('教务管理')
  // A reply without statistics must not blank the numbers already on the screen.
  expect(app.text()).toBe(overview)
  await app.tap('课程管理')
  expect(app.text()).toContain('现在就去开设您的第一个课程吧')
  // With the real answers back, the next tap on the tab fetches the courses; the empty list was
  // not kept.
  service.answer = answer
  await app.tap('课程管理')
  expect(app.text()).toContain('街舞')
})
