/*
 * Opens a teacher's page as different accounts and turns switches, dismisses and goes back,
 * checking the page, the requests sent and the viewer's own rights. The teacher's tags are edited
 * directly in the store of the test service: before the page opens to set the scene, or afterwards
 * to play a colleague whose change the page hasn't seen.
 */
import { expect, test } from 'vitest'
import { toast } from '@/app/prompts'
import { getRole } from '@/service/session/permissions'
import { type Account, openApp } from '../../../test/app/openApp'
import { aClass } from '../../../test/schools/builders'
import { isOn, memberNamed } from '../../../test/schools/staff'

const update = '/grant/updatebyorgidanduseridfororgteacher'

/**
 * The app starts on a blank screen so that the tags can be set before the teacher is loaded.
 * Without tags the member keeps those of the test school.
 */
async function openTeacher(name: string, as: Account = 'headmaster', tags?: string[]) {
  const app = await openApp('blank', { as })
  const teacher = memberNamed(app.service.store, name)
  teacher.tags = tags ?? teacher.tags
  await app.go('teacherInfo', { orgTeacherId: teacher.id })
  return { ...app, teacher }
}

test('a section that is switched on shows its sub-rights', async () => {
  const app = await openTeacher('高远')
  expect(app.text()).not.toMatch(/缺勤判定|运营数据/)
  await app.tap('教学权限（教学模块）')
  expect(app.sent(update)).toMatchObject([{ orgTeacherId: app.teacher.id, grant: { jiaoxue_tag: true } }])
  expect(app.text()).toContain('缺勤判定')
  // Downloading works needs one of the two academic rights, which this teacher lacks. The switch
  // is locked, so the count of requests stays at one.
  await app.tap('作品下载')
  expect(app.sent(update)).toHaveLength(1)
})

test('a right that comes with another says why it can’t be switched off', async () => {
  const app = await openTeacher('高远', 'headmaster', ['jiaowu_self_tag', 'jiaoxue_tag'])
  // This switch is free, as the teacher holds an academic right, and gives no message. The same
  // academic right brings the teaching right with it, so that one is locked.
  await app.tap('作品下载')
  expect(toast.middle).toBe('')
  await app.tap('教学权限（教学模块）')
  expect(toast.middle).toBe('已包含在其他权限中，不能单独关闭')
})

// The page offers the switch, but the service refuses. The turned state is dropped then, and the
// switch shows the stored grant again.
test('a refused switch goes back', async () => {
  const app = await openTeacher('陈一鸣', 'teaching')
  await app.tap('查看个人课时统计')
  expect(app.text()).toContain('您尚无此权限')
  expect(isOn('查看个人课时统计')).toBe(false)
})

test('a change of one’s own rights holds in the app at once', async () => {
  const app = await openTeacher('林静怡')
  expect(app.text()).not.toContain('将老师设为离职')
  await app.tap('查看个人课时统计')
  // The right just switched off is gone, and the post of the viewer survives the replacement of
  // their rights.
  expect([getRole(['jx_kexiao_tag']), getRole(['boss_tag'])]).toEqual([false, true])
})

test('after a change of one’s own rights, one that a colleague has taken meanwhile is gone too', async () => {
  const app = await openTeacher('林静怡')
  expect(getRole(['attendance_tag'])).toBe(true)
  // Taken in the store after the page was loaded, so the app can learn of it only from the reply
  // to the next switch. A merge into the old rights would keep it.
  app.teacher.tags = app.teacher.tags.filter((tag) => tag !== 'attendance_tag')
  await app.tap('查看个人课时统计')
  expect(getRole(['attendance_tag'])).toBe(false)
})

test('a dismissal is confirmed by an empty record', async () => {
  const app = await openTeacher('苏婉', 'headmaster', ['ceo_tag', 'guanli_tag'])
  // Bound, because the method is replaced on the object below and still has to run as its own.
  const answer = app.service.answer.bind(app.service)
  app.service.answer = async (path, ...rest) => {
    const reply = await answer(path, ...rest)
    // The dismissal is carried out in the store and only its reply is emptied. The page therefore
    // has to get the new state by loading the teacher again.
    return path === '/orgteacher/setorgteacherdismissornot' ? { status: 200, body: {} } : reply
  }
  await app.tap('将老师设为离职')
  await app.tap('确定')
  expect(app.text()).toContain('已离职')
})

test('the executive headmaster is dismissed after a question, and the post comes to the viewer', async () => {
  const app = await openTeacher('苏婉', 'headmaster', ['ceo_tag', 'guanli_tag'])
  expect(app.text()).toContain('执行校长、主管权限锁定')
  // Clicks the whole line instead of its label.
  app.find('将老师设为离职').closest<HTMLElement>('.van-cell')!.click()
  await app.settle()
  expect(app.text()).toContain('执行校长岗位将移交给您')
  await app.tap('取消')
  // Cancelling sends nothing, so the switch must not stay turned.
  expect(isOn('将老师设为离职')).toBe(false)

  await app.tap('将老师设为离职')
  await app.tap('确定')
  expect(app.text()).toContain('已离职')
  // The teacher has lost the management right, and the viewer holds the post without a new login,
  // because their grant is loaded along with the teacher.
  expect([isOn('管理权限（管理统计）'), getRole(['ceo_tag'])]).toEqual([false, true])

  await app.tap('将老师设为离职')
  expect(app.text()).toContain('您确定将该老师设为在职嘛？')
  await app.tap('确定')
  expect(app.text()).not.toContain('已离职')
})

test('a post that a colleague has given meanwhile is named before a dismissal', async () => {
  const app = await openTeacher('苏婉')
  app.teacher.tags.push('traceleader_tag')
  // Cuts the reload that comes before the question. No question may follow then, since it could
  // leave out the post just given.
  app.service.cutNext('/orgteacher/getteacherdetailinfobyorgteacherid')
  await app.tap('将老师设为离职')
  expect(app.text()).not.toContain('您确定')
  await app.tap('重试')
  await app.tap('将老师设为离职')
  expect(app.text()).toContain('其主管岗位将移交给您')
})

test('a class returns to the teaching tab, ended classes are folded, and back leads to the list', async () => {
  const app = await openTeacher('沈墨')
  const { store } = app.service
  await app.tap('教学信息')
  expect(app.text()).not.toContain('历史班级')
  const [{ id: courseId }] = store.courses
  // Added after the teaching tab was shown, so it can appear only if coming back from the class
  // loads the data again. Its heading is missing until there is an ended class.
  aClass(store, { name: '去年的班', courseId, mainTeachId: app.teacher.id, endDate: '2025/12/01' })
  await app.tap('古筝一对一')
  expect(app.screen()).toBe('updateClass')
  await app.back()
  expect(app.text()).not.toContain('去年的班')
  await app.tap('历史班级')
  expect(app.text()).toContain('去年的班')
  await app.back()
  // The page was opened from the blank screen, yet leaving it leads to the list of teachers.
  expect(app.screen()).toBe('teachAdmin')
})
