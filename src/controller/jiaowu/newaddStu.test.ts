/*
 * Opens the student picker over a blank screen and checks whom it chooses, with which charge, and
 * what it stores or hands back. `openPicker` builds five students whose charges cover the
 * different cases, and its `open` can show the picker again on the same data with other inputs. A
 * test with a class looks at the places stored in it; one without a class looks at `answered`.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { ask } from '@/app/history'
import type { Inputs } from '@/app/screens'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aClass, aClassStudent, aCourse, aStudent } from '../../../test/schools/builders'

/**
 * Months count from 0, so this is the first of September. The rows are later found by the age of 7
 * that they show.
 */
const now = new Date(2026, 8, 1)

/** Students with one charge at the course's price, with two, with one at another price, with none, and one in the class. */
async function openPicker(inputs: Partial<Inputs<'newaddStu'>> = {}) {
  const ids = { courseId: 0, classId: 0 }
  const stuIds: Record<string, number> = {}
  const chargeIds: Record<string, number> = {}
  function prepare({ store }: Service) {
    // Runs before the five students are made, so only the enrollments that were there already get
    // this state.
    for (const enrollment of [...store.enrollments]) enrollment.state = '潜在'
    const course = aCourse(store, { name: '版画研习' })
    const ownClass = aClass(store, { courseId: course.id, name: '周六版画班' })
    Object.assign(ids, { courseId: course.id, classId: ownClass.id })
    // Student, charge and unit price. Only the 80 differs from the price of the course, and 白四 has
    // no entry at all.
    const charges: [string, string, number][] = [
      ['安一', '版画费用', 100],
      ['安二', '版画春季费用', 100],
      ['安二', '版画秋季费用', 100],
      ['白三', '旧版画费用', 80],
      ['陈五', '陈五的费用', 100],
    ]
    for (const [index, name] of ['安一', '安二', '白三', '白四', '陈五'].entries()) {
      // The index ends the phone number, so the search for '0001' matches 安二 and not 安一.
      const enrollment = aStudent(store, name, `1390000000${index}`)
      stuIds[name] = enrollment.stuId
      for (const [student, charge, unitPrice] of charges) {
        if (student !== name) continue
        const { id } = aCharge(store, { enrollId: enrollment.id, courseId: course.id, name: charge, unitPrice })
        chargeIds[charge] = id
        // 陈五 gets a place in the class and so can't be chosen again.
        if (name === '陈五') aClassStudent(store, { classId: ownClass.id, enrollId: enrollment.id, chargeId: id })
      }
    }
  }
  const app = await openApp('blank', { as: 'headmaster', prepare, now })
  const open = async (more: Partial<Inputs<'newaddStu'>> = {}) => {
    const answered = ask('newaddStu', { ...ids, ...inputs, ...more })
    await app.settle()
    // The promise is wrapped in an object because an async function waits for a promise that it
    // returns: `open` would not finish until the picker was left.
    return { answered }
  }
  return { ...app, ...ids, stuIds, chargeIds, open, ...(await open()) }
}

const isTicked = (app: { find(text: string): Element }, name: string) =>
  app.find(`${name}7岁`).closest('[role=checkbox]')!.getAttribute('aria-checked') === 'true'

test('each student comes into the class with the charge that fits, or that is chosen', async () => {
  const app = await openPicker()
  await app.tap('确认')
  expect(app.text()).toContain('请选择至少1个学员！')
  await app.tap('确定')
  await app.tap('陈五')
  expect(app.text(), 'in the class already').toContain('未选择学员')

  // One charge at the price of the course is taken without a question.
  await app.tap('安一')
  expect(app.text()).toContain('已选择1名学员')
  await app.tap('安二')
  expect(app.text()).toContain('请选择一项缴费记录作为本次课程费用')
  await app.tap('版画秋季费用')
  await app.tap('白三')
  expect(app.text()).toContain('单价不同')
  await app.tap('旧版画费用')
  expect(app.text()).toContain('此缴费记录与本课程单价基准不同，是否继续？')
  await app.tap('是')
  expect(app.text()).toContain('已选择3名学员')

  // The first attempt is refused. The picker must stay open with its choice, so that the same tap
  // can succeed next.
  app.service.refuseNext('/classstudent/addStudent', '服务繁忙')
  await app.tap('确认')
  await app.tap('确定')
  expect(app.text(), 'nothing is lost').toContain('已选择3名学员')
  await app.tap('确认')
  expect(app.screen()).toBe('blank')
  const { store } = app.service
  const places = store.classStudents.where('classId', app.classId).map(({ chargeId }) => chargeId)
  // 陈五 had a place before. The others follow in the order of the list, not of the taps, which puts
  // 安二 before 安一.
  expect(places).toEqual(['陈五的费用', '版画秋季费用', '版画费用', '旧版画费用'].map((name) => app.chargeIds[name]))
})

test('whose charge a colleague has refunded is named, and taken out of the choice', async () => {
  const app = await openPicker()
  const refund = (charge: string) => {
    // Written straight into the store, so the open picker doesn't learn of it until it asks the
    // service again.
    app.service.store.charges.get(app.chargeIds[charge])!.closedAs = '已退费'
  }
  for (const text of ['安一', '安二']) await app.tap(text)
  expect(app.text()).toContain('安二请选择一项缴费记录')
  await app.tap('版画秋季费用')
  refund('版画秋季费用')
  await app.tap('确认')
  expect(app.text()).toContain('安二的费用已不可用，现已取消选择，请重新选择。')
  await app.tap('确定')
  expect(app.text()).toContain('已选择1名学员 安一')
  await app.tap('安二')
  expect(app.text(), 'with the charge that is left').toContain('已选择2名学员')
  await app.tap('确认')
  expect(app.screen()).toBe('blank')

  refund('版画费用')
  const again = await app.open({
    classId: undefined,
    hascheckedlist: ['安一', '安二'].map((name, index) => ({
      stuId: app.stuIds[name],
      chargeId: app.chargeIds[['版画费用', '版画春季费用'][index]],
    })),
  })
  await app.tap('确认')
  expect(app.text(), 'chosen on an earlier visit').toContain('安一的费用已不可用')
  for (const text of ['确定', '确认']) await app.tap(text)
  expect(await again.answered).toEqual([{ stuId: app.stuIds.安二, chargeId: app.chargeIds.版画春季费用 }])
})

test('whoever declines a charge chooses nobody', async () => {
  const app = await openPicker()
  // Each case is a student and the taps that follow. Declining can happen at the choice of a
  // charge or at the question about its price, where 否 and 取消 come to the same.
  for (const [name, ...taps] of [
    ['安二', '取消'],
    ['白三', '旧版画费用', '否'],
    ['白三', '旧版画费用', '取消'],
    ['白四', '取消'],
  ]) {
    await app.tap(name)
    for (const tap of taps) await app.tap(tap)
    expect(app.text(), taps.join()).toContain('未选择学员')
    expect(isTicked(app, name)).toBe(false)
  }
})

test('the wizard gets its students back as it left them, and those of a hidden row too', async () => {
  const app = await openPicker({ classId: undefined })
  await app.tap('安一')
  await app.type('搜索学员姓名昵称', '0001')
  expect(app.text(), 'found by the phone number').not.toContain('安一7岁')
  expect(app.text(), 'who is hidden stays in view').toContain('已选择1名学员 安一')
  await app.tap('安二')
  await app.tap('版画春季费用')
  await app.tap('确认')
  const first = await app.answered
  // 安一 was chosen first and then hidden by the search, yet is handed back, in the order of the
  // list.
  expect(first).toEqual([
    { stuId: app.stuIds.安二, chargeId: app.chargeIds.版画春季费用 },
    { stuId: app.stuIds.安一, chargeId: app.chargeIds.版画费用 },
  ])

  // The earlier answer carries ids only, so the name of the charge has to be fetched before it can
  // be shown.
  const again = await app.open({ hascheckedlist: first })
  expect(app.text()).toContain('已选择2名学员')
  await app.tap('已选择2名学员')
  expect(app.text(), 'the charges can be checked').toContain('版画春季费用')
  await app.back()
  await app.tap('确认')
  expect(await again.answered).toEqual(first)
  expect(app.sent('/classstudent/addStudent')).toEqual([])

  const left = await app.open({ hascheckedlist: first })
  await app.tap('已选择2名学员')
  await app.tap('清空')
  expect(app.text()).toContain('未选择学员')
  await app.tap('取消')
  // Undefined tells the caller that the picker was left, which differs from an empty choice.
  expect(await left.answered).toBeUndefined()
})

test("one student's class takes one student", async () => {
  const app = await openPicker({ courseType: 1 })
  await app.tap('安一')
  await app.tap('安二')
  await app.tap('版画春季费用')
  expect(app.text()).toContain('已选择1名学员')
  // The second student takes the place of the first instead of being refused.
  expect([isTicked(app, '安一'), isTicked(app, '安二')]).toEqual([false, true])
})
