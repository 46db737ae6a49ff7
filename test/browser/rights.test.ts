/*
 * Checks how rights take effect, using the pages of two users on one service and then an answer
 * that comes late. The headmaster's switch decides where the teacher lands, while the teacher's
 * own attempt to take a right is refused.
 */
import { expect, test } from 'vitest'
import { newTeacher } from '#service/seed/staff'
import { tap, told, type, useBrowser } from './browser'

const { signIn } = useBrowser()

test('a teacher who is given the teaching right lands on the teaching tab, and cannot take more', async () => {
  const headmaster = await signIn('13800000001')
  await headmaster.getByText('管理统计').click()
  await headmaster.getByText('老师管理').click()
  await type(headmaster.getByPlaceholder('搜索老师姓名、昵称'), newTeacher.name)
  // The rows of the last search take no tap.
  await headmaster.getByText('陈老师').waitFor({ state: 'detached' })
  await headmaster.getByText(newTeacher.aliasname).click()
  const teaching = headmaster.getByRole('switch', { name: '教学权限（教学模块）' })
  await teaching.waitFor()
  // Counting doesn't wait, so the switch must stand first; otherwise the zero could come from a
  // screen that is still empty.
  expect(await headmaster.getByText('查看个人课时统计').count()).toBe(0)
  await teaching.click()
  await headmaster.getByText('查看个人课时统计').waitFor()

  const teacher = await signIn(newTeacher.phone)
  await teacher.waitForURL(/REteach/)
  // The teacher opens the very screen that the headmaster has open, by its hash.
  await teacher.goto(`/${new URL(headmaster.url()).hash}`)
  await teacher.getByRole('switch', { name: '管理权限（管理统计）' }).click()
  await told(teacher, '您尚无此权限')
  // After the refusal the switch must go back to off, and not merely show a message.
  await teacher.getByRole('switch', { name: '管理权限（管理统计）', checked: false }).waitFor()
})

test('rights that come late are never taken for missing ones after a switch of institution', async () => {
  const page = await signIn('13800000001')
  await page.getByText('管理统计').waitFor()
  // The delay is set up once the first rights are there, so it strikes those of the next
  // institution. The teaching tab is tapped while they may still be on their way.
  await page.route('**/grant/getbyorgteacherid', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 2000))
    await route.continue()
  })
  await tap(page, '星河艺术培训中心')
  await page.getByText('机构代码 88000002').click()
  await page.getByRole('button', { name: '星河艺术（光谷校区）' }).waitFor()
  await tap(page, '教学')
  await page.getByText('课前准备').waitFor()
})
