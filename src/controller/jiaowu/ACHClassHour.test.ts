/*
 * Plays through the screen that changes the class hours of one class, in the whole app with the
 * clock set to the evening of 10 September 2026. One helper builds a school with the wanted days
 * and opens the screen, and another squeezes the rows into one line, so that a test can compare
 * the complete schedule after each step. Numbers in that line belong to class hours that still
 * count; those moved, postponed or deleted stay listed without one.
 */
import { expect, test } from 'vitest'
import type { Class, ClassHour } from '#service/records'
import type { Store } from '#service/store'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aCourse, aMark } from '../../../test/schools/builders'

type Mark = (store: Store, hours: ClassHour[]) => void

/**
 * Opens the class hours of a class, on days of September 2026 at 9 o'clock. On Sunday the 13th its teacher has another
 * class then.
 */
async function open(days: number[], given: Partial<Class> = {}, mark: Mark = () => {}) {
  // Assigned while the app prepares its store, which is over once openApp resolves; hence the
  // assertions below.
  let ownClass: Class
  const app = await openApp('blank', {
    as: 'academic',
    now: new Date('2026/09/10 18:00'),
    // Both classes share the teacher, which is what makes the 13th a clash between classes and not
    // within one.
    prepare({ store }) {
      const { id: mainTeachId } = store.orgTeachers.find(({ name }) => name === '周敏')!
      const shared = { mainTeachId, courseId: aCourse(store).id }
      aClassHour(store, { classId: aClass(store, shared).id, date: '2026/09/13' })
      ownClass = aClass(store, { ...shared, name: '国画班', ...given })
      const { id: classId } = ownClass
      // The marks are set before the screen opens, and the hours reach the callback in the order
      // of the days given.
      mark(
        store,
        days.map((day) => aClassHour(store, { classId, date: `2026/09/${String(day).padStart(2, '0')}` })),
      )
    },
  })
  await app.go('ACHClassHour', { classId: ownClass!.id, className: ownClass!.name })
  return app
}

/** The list as "1 09/05 已考勤, …", with the times that aren't the usual ones. */
const shown = () =>
  [...document.querySelectorAll('.hour')]
    .map((row) => row.textContent!.replace(/ 周. (09:00-10:00)?/, ' ').replace(/2026\/|调课|[（）]/g, ' '))
    .map((text) => text.replace(/\s+/g, ' ').trim())
    .join(', ')

test('a class hour is moved past a clash with another class only when the user agrees', async () => {
  const app = await open([5, 12, 19])
  await app.tap('2026/09/12 周六 09:00-10:00')
  await app.tap('调整到指定时间')
  // The popup opens with the class hour's own day and times, so confirming at once is refused as
  // no change.
  await app.tap('确认')
  expect(app.text()).toContain('请设置需要调整的时间')
  await app.tap('确定')

  // The first 确认 closes the date picker, the second submits the popup.
  const choose = async (day: string) => {
    await app.tap('选择日期')
    await app.tap(day)
    await app.tap('确认')
    await app.tap('确认')
  }
  // The 19th holds a lesson of the same class, which is refused outright; the 13th below is only
  // asked about.
  await choose('19日')
  expect(app.text()).toContain('与班级内其他课时冲突请重新调整')
  await app.tap('确定')
  await choose('13日')
  await app.tap('取消')
  // Each request up to here merely checked the times, so the cancelled move has changed nothing.
  expect(app.sent('/adjustClassHour/adjustmentClassHour').every(({ checkTime }) => checkTime)).toBe(true)
  expect(shown()).toBe('1 09/05, 2 09/12, 3 09/19')

  await app.tap('确认')
  await app.tap('确定')
  expect(app.text()).toContain('调整课时成功')
  expect(app.text()).not.toContain('时间表')
  expect(shown()).toBe('1 09/05, 09/12 已调走, 2 09/13, 3 09/19')
})

test('class hours that come without their times are listed and moved by the day', async () => {
  const app = await open([5, 12], { classModel: '按日期排课' })
  // The replies lose their times from here on, so the screen is opened again to list the class
  // hours without them.
  app.reword(' 09:00-10:00', '')
  const { classId, className } = app.inputs() as { classId: number; className: string }
  await app.go('ACHClassHour', { classId, className })
  expect(shown()).toBe('1 09/05, 2 09/12')
  for (const step of ['2026/09/12 周六', '调整到指定时间', '选择日期', '14日', '确认', '确认']) await app.tap(step)
  expect(app.text()).toContain('调整课时成功')
})

test('a class hour is postponed, deleted and added', async () => {
  // Attendance on the 5th doesn't bar the 12th: only class hours up to the last one taught can't
  // be postponed.
  const app = await open([5, 12, 19], {}, (store, [first]) => aMark(store, { classhourId: first.id }))
  await app.tap('2026/09/12 周六 09:00-10:00')
  await app.tap('顺延课时')
  // The postponed lesson is made up for a week after the last one, on the 26th, so three still
  // count.
  expect(shown()).toBe('1 09/05 已考勤, 09/12 已顺延, 2 09/19, 3 09/26')
  await app.tap('2026/09/26 周六 09:00-10:00')
  await app.tap('删除课时')
  expect(shown()).toBe('1 09/05 已考勤, 09/12 已顺延, 2 09/19, 09/26 已删除')

  await app.tap('新增课时')
  // The faults come one at a time: each round fills the field that was just missed, and the next
  // round names the following one.
  for (const [fault, field] of [
    ['请选择日期', '选择日期'],
    ['请选择开始时间', '开始时间'],
    ['请选择结束时间', '结束时间'],
  ]) {
    await app.tap('确认')
    expect(app.text()).toContain(fault)
    await app.tap('确定')
    await app.tap(field)
    await app.tap('确认')
  }
  await app.tap('结束时间')
  // From 18:00 to 18:00 is refused as well, since the check takes equal times for a fault.
  await app.turn('小时', '18')
  await app.tap('确认')
  await app.tap('确认')
  expect(app.text()).toContain('开始时间不得晚于结束时间')
  await app.tap('确定')
  await app.tap('结束时间')
  await app.turn('小时', '19')
  await app.tap('确认')
  await app.tap('确认')
  expect(shown()).toBe('1 09/05 已考勤, 2 09/10 18:00-19:00, 09/12 已顺延, 3 09/19, 09/26 已删除')
})

test('the last class hour of a class stays, whatever stands beside it', async () => {
  // Two rows are listed, but a postponed one doesn't count as a lesson. That leaves one, and the
  // deletion is turned down before any request.
  const app = await open([5, 12], {}, (store, [first]) => store.classHours.add({ ...first, state: '已顺延' }))
  await app.tap('2026/09/12 周六 09:00-10:00')
  await app.tap('删除课时')
  expect(app.text()).toContain('删除失败，班级需要至少保留一个课时，请重新调整。')
  expect(app.sent('/adjustClassHour/delClassHour')).toEqual([])
})

test('what stands against a change is told beside it', async () => {
  // The first class hour stays bare, and each of the others gets a different obstacle.
  const app = await open([5, 12, 19, 26], {}, (store, [, second, third, fourth]) => {
    aMark(store, { classhourId: second.id })
    aMark(store, { classhourId: third.id, state: '未处理', label: '预约试课' })
    aMark(store, { classhourId: fourth.id, state: '未处理', label: '临时调入' })
  })
  expect(shown()).toBe('1 09/05, 2 09/12 已考勤, 3 09/19 有预约, 4 09/26 有调动学员')
  // A booked trial leaves the row open to a tap, because the class hour can still be moved;
  // attendance and transferred students lock it.
  expect([...document.querySelectorAll<HTMLButtonElement>('.hour')].map(({ disabled }) => disabled)).toEqual([
    false,
    true,
    false,
    true,
  ])
  await app.tap('2026/09/05 周六 09:00-10:00')
  // The 5th has no attendance itself, but the 12th after it has, and that is enough to bar
  // postponing.
  await app.tap('顺延课时')
  expect(app.text()).toContain('顺延课时（后续有已考勤课时）')
  await app.back()
  await app.tap('有预约')
  await app.tap('删除课时')
  expect(app.text()).toContain('删除课时（请先取消预约试课学员）')
  for (const path of ['postponeClassHour', 'delClassHour']) expect(app.sent(`/adjustClassHour/${path}`)).toEqual([])
})

test('of a class on single dates only the day of a class hour changes', async () => {
  const app = await open([5, 19], { classModel: '按日期排课', courseTimes: [] })
  await app.tap('新增课时')
  expect(app.text()).toContain('新增课时请在pc端操作')
  await app.tap('确定')
  await app.tap('2026/09/19 周六 09:00-10:00')
  expect(app.text()).not.toContain('顺延课时')
  await app.tap('调整到指定时间')
  expect(app.text()).not.toContain('开始时间')
  await app.tap('选择日期')
  await app.tap('20日')
  await app.tap('确认')
  await app.tap('确认')
  // The first request checks the times and the second makes the change. Its times are null
  // although the class hour had some, because a class on single dates changes by the day.
  expect(app.sent('/adjustClassHour/adjustmentClassHour')[1]).toMatchObject({
    date: new Date('2026/09/20').toJSON(),
    startTime: null,
    endTime: null,
  })
  expect(shown()).toBe('1 09/05, 09/19 已调走, 2 09/20')
})

test('a refused or failed change leaves everything as it was', async () => {
  const app = await open([12, 19])
  await app.tap('2026/09/12 周六 09:00-10:00')
  app.service.refuseNext('/adjustClassHour/postponeClassHour', '该班级正在调整')
  await app.tap('顺延课时')
  expect(app.text()).toContain('该班级正在调整')
  await app.tap('确定')
  // The popup is still open after the refusal, so another action can be chosen.
  expect(app.text()).toContain('请仔细核对后再选择要进行的操作')
  expect(shown()).toBe('1 09/12, 2 09/19')
})

test('the class editor hands over its own class', async () => {
  const app = await open([12, 19])
  expect(app.text()).toContain('国画班')
  // The helper returns just the app, so the id is taken from the request that the screen sent on
  // opening.
  const { classId } = app.sent('/adjustClassHour/getClassHour')[0]
  await app.back()
  await app.go('ACHClassHour', { classId, pageType: '修改班级' })
  expect(shown()).toBe('1 09/12, 2 09/19')
  expect(app.text()).not.toContain('切换班级')
})
