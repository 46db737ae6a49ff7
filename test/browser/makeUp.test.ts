/*
 * Plans a make-up lesson for two absent students, then checks that the hours made up are no longer
 * offered and that the lesson appears in the timetable with both. The names come from a service
 * built here from the seed, so they hold only while the browser's data starts from the same seed.
 * Later steps depend on the first lesson having been submitted.
 */
import { expect, test } from 'vitest'
import { seed } from '#service/seed/index'
import { Service } from '#service/service'
import { askAs } from '../service/askAs'
import { tap, told, type, useBrowser } from './browser'

const { signIn } = useBrowser()

/** Of the last fifteen days: a student who missed two class hours or more, and one who missed one. */
async function absentees(): Promise<string[]> {
  const service = new Service({ seed })
  const { stuList } = await askAs(service, '13800000002')('/jiaowu/getMakeUpLessonsStu', {
    orgId: [...service.store.orgs][0].id,
    type: '集中补课',
    classId: '',
    searchText: '',
    startDate: new Date('2026/12/01').toISOString(),
    endDate: new Date('2026/12/16').toISOString(),
  })
  const rows: { stuName: string; kuangKe: number; qinJia: number; weiChuLi: number }[] = stuList
  // Both kinds of absence add up, so 2 + 0 and 1 + 1 each give 2. A row whose weiChuLi isn't zero
  // is passed over. If no row fits, reading the name throws, and the test ends before a page is
  // opened.
  const missing = (count: number) => rows.find((row) => row.kuangKe + row.qinJia === count && !row.weiChuLi)!.stuName
  return [missing(2), missing(1)]
}

test('a make-up lesson stands in the week with its students, who are not offered for those hours again', async () => {
  const className = '周六创意美术 1 班'
  const [twice, once] = await absentees()
  const page = await signIn('13800000002')
  await page.getByText('试试看').click()
  const lessons = page.locator('.today .box', { hasText: className })
  // Waits for some lesson of the day, so that the zero below means that this class has none and
  // not that the timetable is still loading.
  await page.locator('.today .box').first().waitFor()
  expect(await lessons.count()).toBe(0)

  async function search(name: string) {
    await type(page.getByPlaceholder('搜索学员姓名昵称、班级名称'), name)
    // The search has taken effect once no checkbox without the name is left; picking earlier could
    // hit a row of the old list.
    await page.getByRole('checkbox').filter({ hasNotText: name }).first().waitFor({ state: 'detached' })
  }
  const student = (name: string) => page.getByRole('checkbox').filter({ hasText: name }).first()

  async function begin(name: string) {
    await page.getByText('教务', { exact: true }).click()
    await page.getByText('学员补课').click()
    await page.getByText('另外安排时间集中给缺课学员补课').click()
    await type(page.getByPlaceholder('搜索课程、班级、主课老师'), name)
    await page.getByRole('radio').filter({ hasText: name }).click()
    for (const field of ['补课日期', '开始时间', '结束时间']) {
      await page.locator('.van-cell', { hasText: field }).click()
      // Each picker is confirmed as it opens, so the lesson gets the date and times that the app
      // proposes.
      await tap(page, '确认')
    }
    await tap(page, '下一步：选择补课学员')
    const clash = page.getByRole('alertdialog').getByRole('button', { name: '确定' })
    // Either a prompt about a clash or the selection screen may come first. Since isVisible()
    // answers at once, it is asked only after one of them is there.
    await clash.or(page.getByText('未选择学员')).waitFor()
    if (await clash.isVisible()) await clash.click()
  }

  await begin(className)
  await page.getByRole('checkbox').first().waitFor()
  await search(twice)
  await student(twice).click()
  // A student with two missed hours must say which one is made up; for the student with one, no
  // such question is answered below.
  await page.getByRole('dialog', { name: '请选择调出课时' }).locator('.pick-row').first().click()
  await search(once)
  await student(once).click()
  await page.getByText('已选择2名学员').waitFor()
  await tap(page, '确定')
  await told(page, '确认提交吗？')
  await page.getByText('操作成功！').waitFor()

  await begin('周六创意美术 2 班')
  await search(twice)
  // One of two hours is now made up, leaving 2 - 1 = 1. Which kind is left depends on the hour
  // picked, so both texts are accepted.
  await student(twice)
    .getByText(/旷课1 \| 请假0|旷课0 \| 请假1/)
    .waitFor()
  await search(once)
  // The only missed hour is made up, so both counts are zero.
  await student(once).getByText('旷课0 | 请假0').waitFor()
  await tap(page, '取消')
  await told(page, '您新增的集中补课信息尚未保存，确定取消吗？')

  await page.getByLabel('课表', { exact: true }).click()
  await lessons.click()
  // The tapped class hour stands before those that share its room.
  await page.getByRole('button', { name: '教务考勤' }).first().click()
  const students = page.locator('.student-row')
  await students.filter({ hasText: twice }).filter({ hasText: '临时调入' }).waitFor()
  await students.filter({ hasText: once }).waitFor()
  expect(await students.count()).toBe(2)
})
