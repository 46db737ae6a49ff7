/*
 * Tests the weekly schedule of an institution through the running app: moving between weeks,
 * narrowing them, rights, the guide, taps, and what happens when the day changes. prepare empties
 * the rooms, classes and class hours of the test service and builds a small known school; open
 * starts the app on it, by default on a fixed Sunday. A test that needs other data passes its own
 * prepare, which calls the shared one first and then alters the store.
 */
import { expect, test, vi } from 'vitest'
import type { Service } from '#service/service'
import { go } from '@/app/history'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aCourse, aMark, aWork } from '../../../test/schools/builders'

/** A Sunday. */
const now = new Date('2026/03/08 10:00')
const path = '/classhour/getclasshourschedule'

/** One class with a class hour this week in the first of two rooms; its main teacher is the sample teacher. */
function prepare({ store }: Service) {
  for (const table of [store.rooms, store.classes, store.classHours]) for (const { id } of [...table]) table.remove(id)
  const { id: orgId } = [...store.orgs][0]
  // Both rooms are stored, but only the first is used for the class; the second stays empty for
  // the test of a free place.
  const [room] = ['画室', '舞蹈房'].map((name) => store.rooms.add({ orgId, name, personLimit: 12, detailInfo: '' }))
  const mainTeachId = store.orgTeachers.find(({ phone }) => phone === '13800000003')!.id
  const courseId = aCourse(store, { name: '国画' }).id
  const ownClass = aClass(store, { orgId, courseId, mainTeachId, roomId: room.id, name: '国画一班', age: [5, 9] })
  const hour = aClassHour(store, { classId: ownClass.id, date: '2026/03/07', startTime: '09:00', endTime: '10:00' })
  // This one lies in the next week and lasts half an hour. It also keeps the hour of 03/07 from
  // being the last one of the class.
  aClassHour(store, { classId: ownClass.id, date: '2026/03/14', startTime: '09:00', endTime: '09:30' })
  // 1 counts the guide as seen; tests that want it set 0.
  for (const user of store.users) user.scheduleGuide = 1
  return { store, ownClass, hour, orgId }
}

const open = (given: Partial<Parameters<typeof openApp>[1]> = {}) =>
  openApp('my.TU12', { as: 'academic', now, prepare: prepare as (service: Service) => void, ...given })

test('weeks are walked through and picked; a search and a subject narrow them', async () => {
  const app = await open()
  const last = () => app.sent(path).at(-1)
  expect(app.text()).toContain('上一周 本周')
  expect(app.text()).toContain('画室 可容纳12人')
  expect(app.text()).toContain('国画一班5-9岁')
  expect(last()).toMatchObject({ scheduleViewType: '机构课表', seachName: '', subject: '', type: '' })

  await app.tap('下一周')
  expect(app.text()).toContain('2026/03/09——2026/03/15')
  expect(app.text()).not.toContain('上一周')
  // Half an hour: the name alone.
  expect(app.find('国画一班').closest('button')!.textContent).toBe('国画一班')
  await app.tap('上一周')
  expect(app.text()).toContain('上一周 本周')

  await app.tap('本周')
  await app.tap('上个月')
  await app.tap('23')
  expect(app.text()).toContain('2026/02/23——2026/03/01')
  expect(new Date(last().selectedDate).toDateString()).toBe('Mon Feb 23 2026')

  await app.tap('全部科目')
  await app.tap('素描')
  expect(last().subject).toBe('素质教育-美术-素描')
  await app.type('搜索（课程、班级、老师、学员）', '没有的')
  expect(last().seachName).toBe('没有的')
  expect(app.text()).toContain('暂无相关课时')

  await go('my.jiaowuMain')
  await app.settle()
  await go('my.TU12')
  await app.settle()
  // Going to the tab again keeps the search and the picked week, but the subject starts over with
  // an empty path.
  expect(last()).toMatchObject({ seachName: '没有的', subject: '' })
  expect(app.text()).toContain('全部科目')
  expect(app.text()).toContain('2026/02/23——2026/03/01')
  await app.tap('全部科目')
  document.querySelector<HTMLElement>('.bottom-sheet .all')!.click()
  await app.settle()
  // requestWeek sends undefined for the path allSubjects, so the key falls away; the empty path
  // that the tab starts with is sent as an empty text instead.
  expect(last()).not.toHaveProperty('subject')
})

test('the tab shows the new current week when the app stayed open over a weekend', async () => {
  const app = await open()
  await go('my.jiaowuMain')
  vi.setSystemTime(new Date('2026/03/09 08:00'))
  await go('my.TU12')
  await app.settle()
  expect(app.text()).toContain('3/9')
  expect(app.text()).toContain('本周')
})

test('the tab turns to the new week at midnight, but asks for nothing while the phone sleeps', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const app = await open({ now: new Date('2026/03/08 23:59') })
  const asked = app.sent().length
  const sleeps = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  // 61 seconds after 23:59 is one second past midnight, so it is Monday 03/09 by now.
  await vi.advanceTimersByTimeAsync(61_000)
  await app.settle()
  expect(app.sent()).toHaveLength(asked)
  sleeps.mockRestore()
  // The getter has to be restored before the event, or the page would still count as hidden when
  // it is handled.
  document.dispatchEvent(new Event('visibilitychange'))
  await app.settle()
  expect(app.text()).toContain('3/9')

  await vi.advanceTimersByTimeAsync(7 * 86_400_000)
  await app.settle()
  expect(app.text()).toContain('3/16')
})

// From Sunday 03/08 the next week is reached as 03/15 and the last as 03/01. On Monday 03/09 the
// day 03/15 belongs to the current week, so its caption turns to "本周", while 03/01 keeps the dates
// 02/23 to 03/01.
test.each([
  ['this week', [], '3/9'],
  ['the next week', ['下一周'], '3/9'],
  ['the last week', ['上一周'], '2026/02/23——2026/03/01'],
])('an app that was put away on %s wakes up on Monday', async (_, taps, shown) => {
  const app = await open()
  for (const text of taps) await app.tap(text)
  await app.sleepUntil('2026/03/09 08:00')
  expect(app.text()).toContain(shown)
  expect(app.text().includes('本周')).toBe(shown === '3/9')
})

test('the guide waits for a grid', async () => {
  const app = await open({
    prepare(service) {
      // The name of a shorthand method is not bound inside it, so this calls the shared prepare
      // and not itself.
      const { store } = prepare(service)
      for (const user of store.users) user.scheduleGuide = 0
      for (const table of [store.rooms, store.classes, store.classHours])
        for (const { id } of [...table]) table.remove(id)
    },
  })
  expect(app.text()).not.toContain('试试看')
  await app.go('blank')
  app.service.store.rooms.add({ orgId: Number(getLogin.orgId), name: '画室', personLimit: 12, detailInfo: '' })
  await app.back()
  expect(app.text()).toContain('试试看')
})

test('a week that did not come can be asked for again', async () => {
  const app = await open()
  app.service.cutNext(path)
  await app.tap('下一周')
  expect(app.text()).toContain('加载失败')
  expect(app.text()).not.toContain('国画一班')
  await app.tap('重试')
  expect(app.text()).toContain('国画一班')
})

test('without the right to see it the week is neither shown nor asked for, and the service checks it too', async () => {
  const app = await open({ as: 'recruitment' })
  expect(app.text()).toContain('您尚无查看权限')
  expect(app.text()).not.toContain('本周')
  expect(app.sent(path)).toHaveLength(0)
  const { id: orgId } = [...app.service.store.orgs][0]
  const ticket = [...app.service.tickets.keys()].at(-1)!
  // The service is asked directly with the ticket of the running session, past the page that
  // withholds the request, so its own check is what answers.
  const reply = await app.service.answer(
    path,
    { orgId, scheduleViewType: '机构课表', selectedDate: now.getTime() },
    ticket,
  )
  expect(reply!.body).toMatchObject({ errorMsg: '您尚无此权限，请联系机构管理老师!' })
})

const lookOf = (element: HTMLElement) => element.closest<HTMLElement>('.box')!.style.background

test('a box tells by its colour whether the class hour is done', async () => {
  let done!: () => void
  const app = await open({
    prepare(service) {
      const { store, hour, ownClass } = prepare(service)
      const { enrollId } = aMark(store, { classhourId: hour.id, enrollId: [...store.enrollments][0].id })
      aWork(store, { classhourId: hour.id, enrollId, text: '很好' })
      done = () =>
        store.teacherAttendance.add({ classhourId: hour.id, orgTeacherId: ownClass.mainTeachId, role: '主课老师' })
    },
  })
  // A mark and a written work alone do not make the hour done; the attendance of the main teacher
  // is still lacking.
  expect(lookOf(app.find('国画一班'))).toBe('var(--undone)')
  done()
  await go('blank')
  await app.back()
  expect(lookOf(app.find('国画一班'))).toBe('var(--done)')
})

// The class belongs to the teacher of the teaching account, so a self tag gives attendance there.
// In the last row the academic account has only a self tag for a class that is not its own: there
// is no attendance button, and the class details are tapped instead.
test.each([
  ['academic', ['jiaowu_all_tag', 'kb_all_tag'], '教务考勤', 'jiaowuKaoQin'],
  ['teaching', ['jiaowu_self_tag', 'kb_class_tag'], '教务考勤', 'jiaowuKaoQin'],
  ['teaching', ['jiaoxue_tag', 'kb_all_tag'], '教学考勤', 'my.REteach'],
  ['academic', ['jiaowu_self_tag', 'kb_all_tag'], undefined, 'updateClass'],
] as const)('a tap on a class hour of another leads %s with %j on by "%s"', async (as, tags, attendance, state) => {
  const app = await open({
    as,
    prepare(service) {
      const { store } = prepare(service)
      const phone = as === 'academic' ? '13800000002' : '13800000003'
      for (const teacher of store.orgTeachers) if (teacher.phone === phone) teacher.tags = [...tags]
    },
  })
  await app.tap('国画一班')
  expect(app.text()).toContain('适龄范围：5-9岁')
  expect(app.text()).toContain('主课老师：陈老师')
  if (!attendance) expect(app.text()).not.toContain('考勤')
  await app.tap(attendance ?? '班级详情')
  expect(app.screen()).toBe(state)
})

test('class hours that overlap show a card each, the tapped one first', async () => {
  const app = await open({
    prepare(service) {
      const { store, ownClass } = prepare(service)
      // The copy keeps the room, and 09:30 to 10:30 overlaps 09:00 to 10:00, so both share one box
      // that begins with the count 2.
      const other = aClass(store, { ...ownClass, id: undefined, name: '素描班' })
      aClassHour(store, { classId: other.id, date: '2026/03/07', startTime: '09:30', endTime: '10:30' })
    },
  })
  expect(app.find('素描班').closest('button')!.textContent).toMatch(/^2/)
  await app.tap('素描班')
  const cards = [...document.querySelectorAll('article')].map(({ textContent }) => textContent)
  // 素描班 has this single class hour, while 国画一班 still has the one on 03/14.
  expect(cards[0]).toMatch(/素描班.*只剩最后一个课时/)
  expect(cards[1]).toMatch(/国画一班(?!.*最后一个课时)/)
  // Each card has an attendance button and a details button, so index 3 is the details of the
  // second card, 国画一班.
  document.querySelectorAll<HTMLElement>('article button')[3].click()
  await app.settle()
  expect(app.screen()).toBe('updateClass')
  expect(app.text()).toContain('国画一班')
  await app.back()
  expect(app.screen()).toBe('my.TU12')
})

test('a free place opens the class wizard with its room and day, a guide tells so once', async () => {
  const app = await open({
    prepare(service) {
      for (const user of prepare(service).store.users) user.scheduleGuide = 0
    },
  })
  await app.tap('试试看')
  expect(app.text()).not.toContain('点击课表空白处')
  expect(app.sent('/my/setGuide')).toEqual([{ jigou: 1 }])

  const free = app.find('周六空闲')
  // The free place is given a width from 100 to 300 for two rooms: 250 lies in the second half,
  // which is 舞蹈房.
  free.getBoundingClientRect = () => new DOMRect(100, 0, 200, 100)
  const tap = async (clientX: number) => {
    free.dispatchEvent(new MouseEvent('click', { clientX }))
    await app.settle()
  }
  await tap(250)
  expect(app.text()).toContain('舞蹈房 周六')
  await app.tap('取消')
  expect(app.screen()).toBe('my.TU12')
  await tap(250)
  await app.tap('开设主题活动班级(每节课可消课多次)')
  expect(app.screen()).toBe('addClass')
  const room = app.service.store.rooms.find(({ name }) => name === '舞蹈房')!
  expect(app.inputs()).toEqual({ newClassType: '主题活动', roomId: room.id, week: '六', addSource: '大课表' })
})

test('another institution is entered with nothing left of the first', async () => {
  const app = await open({ as: 'headmaster' })
  await app.type('搜索（课程、班级、老师、学员）', '国画')
  await app.tap('星河艺术培训中心')
  // The first switch fails, and the first institution has to stay on the screen; only the second
  // switch goes through and clears the search.
  app.service.cutNext('/teacher/getteacherbasicinfobyuseridandorgid')
  await app.tap('星河艺术（光谷校区）')
  expect(app.text()).toContain('国画一班')
  await app.tap('星河艺术培训中心')
  await app.tap('星河艺术（光谷校区）')
  expect(app.text()).not.toContain('国画')
  expect(app.text()).not.toContain('星河艺术培训中心')
  expect(app.sent(path).at(-1)).toMatchObject({ orgId: [...app.service.store.orgs][1].id, seachName: '' })
})

test('times may come as texts', async () => {
  const app = await open()
  const { service } = app
  const { answer } = service
  // Turns the numbers under keys such as startTime into ISO texts while the reply is written as
  // JSON, at every depth.
  const asText = (key: string, value: number) => (key.endsWith('Time') ? new Date(value).toISOString() : value)
  service.answer = async (...request) => JSON.parse(JSON.stringify(await answer.apply(service, request), asText))
  await app.tap('下一周')
  expect(app.text()).toContain('国画一班')
})

test('back from another screen all subjects are shown again', async () => {
  const app = await open()
  await app.tap('全部科目')
  await app.tap('素描')
  await go('blank')
  await app.back()
  expect(app.text()).toContain('全部科目')
  expect(app.sent(path).at(-1).subject).toBe('')
})

test('the attendance button leads nowhere for a teacher who has neither tab', async () => {
  const app = await open()
  // jiaowu_all_tag is enough for the button to appear, but goKQClass asks for jiaowu_tag or
  // jiaoxue_tag and returns when it finds neither.
  getLogin.roleList = { kebiao_tag: true, jiaowu_all_tag: true }
  await app.tap('国画一班')
  await app.tap('教务考勤')
  expect(app.screen()).toBe('my.TU12')
})

test('a scroll that the browser reports after the grid has gone does no harm', async () => {
  const app = await open()
  // This reference outlives the grid, so the late event reaches an element that is no longer in
  // the page.
  const grid = document.querySelector('.schedule')!
  await app.tap('下一周')
  grid.dispatchEvent(new Event('scroll'))
  await app.settle()
  expect(app.text()).not.toContain('出错了')
})
