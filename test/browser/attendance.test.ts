/*
 * Takes the built app through the work around a class: adding students with what they have paid,
 * taking attendance for a lesson, and coming back to a scrolled calendar. The tests act through
 * the page, and reach its service from outside to have a request refused. A second service in the
 * test's own process is just read, to find students whose payments fit the case.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { refuse } from '#service/outside/phoneNetwork'
import { seed } from '#service/seed/index'
import { Service } from '#service/service'
import { outside, tap, told, type, useBrowser } from './browser'

const { signIn } = useBrowser()

/**
 * The refusal is used up by one request to the path: the app shows its text, and the same tap goes
 * through when repeated.
 */
const refuseNext = (page: Page, path: string, text: string) => outside(page, refuse, { path, text })

/** Someone outside the class who has paid so many times for its course, and for no other. */
function nameOf({ store }: Service, className: string, payments: number): string {
  const { id: classId, courseId } = store.classes.find(({ name }) => name === className)!
  const present = store.classStudents.where('classId', classId).map(({ enrollId }) => enrollId)
  const found = store.enrollments.find(({ id, state }) => {
    const charges = store.charges.where('enrollId', id)
    // `every` also holds for an enrolment without charges, so it is the count that rules those
    // out. With `payments` 2, exactly two charges must exist, both for the course of the class.
    const isForCourse = charges.every((charge) => charge.courseId === courseId)
    return state === '在读' && !present.includes(id) && charges.length === payments && isForCourse
  })!
  return store.students.get(found.stuId)!.name
}

test('students come into a class with what they have paid', async () => {
  const className = '周六创意美术 1 班'
  // What happens on the page doesn't change this service. The names found in it fit as long as the
  // page's service starts from the same sample data.
  const school = new Service({ seed })
  const page = await signIn('13800000001')
  await page.getByText('教务', { exact: true }).click()
  await page.getByRole('tab', { name: '班级管理' }).click()
  await type(page.getByPlaceholder('搜索班级'), className)
  await page.getByText(className).click()
  await page.getByText('添加', { exact: true }).click()
  await tap(page, '老学员直接分班（用已有费用）')

  const choose = async (name: string) => {
    await type(page.getByPlaceholder('搜索学员姓名昵称'), name)
    await page.getByRole('checkbox').filter({ hasText: name }).first().click()
  }
  await choose(nameOf(school, className, 1))
  await page.getByText('已选择1名学员').waitFor()
  // One payment is taken without a question, but with two the app asks which one to use. Going
  // back from that question leaves this student unchosen, so the count stays at 1 until a charge
  // is picked.
  const paidTwice = nameOf(school, className, 2)
  await choose(paidTwice)
  await page.getByText('请选择一项缴费记录作为本次课程费用').waitFor()
  await page.goBack()
  await page.getByText('已选择1名学员').waitFor()
  await choose(paidTwice)
  await page.locator('.charge').last().click()
  await page.getByText('已选择2名学员').waitFor()

  await refuseNext(page, '/classstudent/addStudent', '该班级正在调整')
  await tap(page, '确认')
  await told(page, '该班级正在调整')
  // The choice of students outlives the refusal, so a second tap is enough. The two come on top of
  // twelve, which makes 14.
  await tap(page, '确认')
  await told(page, '添加成功，学员自今日起加入班级', '我知道了')
  await page.getByText('班级学员 14人').waitFor()
  await page.goBack()
  await page.locator('.list-card').filter({ hasText: '学员14' }).waitFor()
})

test("attendance is taken from today's box in the week", async () => {
  const page = await signIn('13800000002')
  await page.getByText('试试看').click()
  // On each day there is one or the other, with a student who has no leave left.
  const lesson = page.locator('.today .box', { hasText: /创意美术|素描/ }).first()
  await lesson.click()
  await tap(page, '教务考勤')

  // Opens the sheet for one row and gives the student's name, which `mark` needs because the
  // buttons of the sheet contain it.
  const open = async (place: number) => {
    const row = page.locator('.student-row').nth(place)
    await row.locator('.state').click()
    return row.locator('.name').innerText()
  }
  const mark = async (place: number, state: string) => tap(page, `将${await open(place)}设置为${state}`)
  const counts = (text: string) => page.locator('.counts').getByText(text, { exact: true }).waitFor()

  await mark(0, '出勤')
  await told(page, '请首先添加主课老师签到，然后设置出勤状态')
  await page.goBack()
  await page.getByText('添加', { exact: true }).click()
  await page.getByText('添加老师').last().click()
  await page.getByText('陈一鸣').click()
  await tap(page, '保存')
  await page.getByText('已签到老师').waitFor()

  await refuseNext(page, '/jiaowu/updateKaoQin', '课时已锁定')
  await mark(0, '出勤')
  await told(page, '课时已锁定')
  // A refused change must not stay on the screen: the count is still 0, and becomes 1 with the
  // next attempt.
  await counts('出勤 0')
  await mark(0, '出勤')
  await counts('出勤 1')
  await mark(2, '请假')
  await told(page, '学员请假顺延次数3次，已请假3次(不含本次)，确认本次继续请假吗？', '请假(不扣课时)')
  await counts('请假 1')

  await page.locator('[aria-current=true] + button').click()
  await page.getByText('请添加主课签到老师').waitFor()
  const name = await open(0)
  // `count()` doesn't wait, so the sheet has to be there first. Otherwise the zero below would
  // also be found on a sheet that hasn't opened yet.
  await page.getByText(`将${name}设置为请假`).waitFor()
  expect(await page.getByText(/设置为(出勤|旷课)/).count()).toBe(0)
  await page.goBack()
  await page.getByText(`将${name}设置为请假`).waitFor({ state: 'hidden' })
  await page.goBack()
  await lesson.waitFor()
})

test('the calendar of a class stands where it was left for the works', async () => {
  const page = await signIn('13800000001')
  await page.getByText('通知提醒').waitFor()
  await page.goto('/#/TU4newInReadStudent')
  for (const text of ['余雨桐', '班级信息', '周六', '考勤记录']) await page.getByText(text).last().tap()
  const days = page.locator('.days')
  const place = () => days.evaluate(({ scrollTop }) => scrollTop)
  await days.evaluate((list) => list.scrollTo(0, 100))
  await expect.poll(place).toBe(100)
  await page.getByText('查看作品').tap()
  // Once the list has left the document its scroll position is gone with it, so the 100 found
  // afterwards must have been restored.
  await days.waitFor({ state: 'detached' })
  await page.goBack()
  await expect.poll(place).toBe(100)
})
