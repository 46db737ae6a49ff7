/*
 * Drives the class wizard through the whole app against a test service, and compares what the
 * screen says with the requests sent and the classes stored. Most tests open it with a preset,
 * since the opener decides which steps are already answered. The clock stands at 2026/09/01, which
 * makes the expected dates fixed. Failures are injected just before the tap that sends the request
 * concerned, as they apply to the next call of that path.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import type { ClassPreset } from '@/screens/classes'
import type { ChosenTeacher } from '@/screens/pickers'
import { keptLists } from '@/service/classes/keptLists'
import { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aCourse } from '../../../test/schools/builders'

/** A Tuesday. */
const now = new Date(2026, 8, 1)

/**
 * Sets up what the wizard can run into: a course with ages and 12 lessons, a one-to-one course
 * that says nothing of its lessons, and a venue that is already in use on Saturday 2026/09/12. A
 * new weekly Saturday class in that venue meets this booking on its second date.
 */
function prepare(service: Service) {
  const { store } = service
  const { id: orgId } = [...store.orgs][0]
  const art = aCourse(store, { name: '版画研习', age: [6, 9], courseTotalNum: 12 })
  aCourse(store, { name: '古筝陪练', courseType: '一对一' })
  const room = store.rooms.add({ orgId, name: '版画工坊', personLimit: 12, detailInfo: '' })
  store.rooms.add({ orgId, name: '古筝室', personLimit: 2, detailInfo: '' })
  const other = aClass(store, { orgId, courseId: art.id, name: '周六拓印班', roomId: room.id })
  aClassHour(store, { classId: other.id, date: '2026/09/12' })
}

/** Opens the wizard as another screen does. */
async function openWizard(preset: ClassPreset = {}, newClassType?: ClassPreset['newClassType']) {
  const app = await openApp('blank', { as: 'headmaster', prepare, now })
  const { store } = app.service
  const roomId = store.rooms.find(({ name }) => name === '版画工坊')!.id
  const courseId = store.courses.find(({ name }) => name === '古筝陪练')!.id
  // The week schedule presets a venue, and other sources preset a course. Without a source this is
  // undefined, which adds nothing when spread, so the wizard starts empty.
  const given = preset.addSource && (preset.addSource === '大课表' ? { roomId } : { courseId })
  return { ...app, store, asked: await app.ask('addClass', { ...given, ...preset, newClassType }) }
}

type App = Awaited<ReturnType<typeof openWizard>>

/**
 * Answers the course and the name. With a preset venue the wizard then stands at the teacher,
 * otherwise at the venue.
 */
async function fillIn(app: App, name = '周六版画1班') {
  await app.tap('版画研习')
  await app.type('班级名称', name)
  await app.tap('下一步')
}

test('a class from an empty hour of the week schedule, past a clash, gets its class hours', async () => {
  const app = await openWizard({ addSource: '大课表', week: '六' })
  // Starting from an empty list means that the entry expected at the end can only come from this
  // publication.
  keptLists.classList = []
  expect(app.sent('/course/getList')).toMatchObject([{ dataSource: 7, searchText: '', subject: '' }])
  await app.tap('版画研习')
  expect(app.text()).toContain('6-9岁')
  await app.tap('下一步')
  expect(app.text()).toContain('请输入班级名称')
  await app.tap('确定')
  await app.type('班级名称', '周六版画1班')
  await app.tap('下一步')
  expect(app.text(), 'the venue is known already').toContain('林静怡')
  // The request fails before the schedule opens, so the wizard must stay at the teacher. The
  // second tap asks for the course again.
  app.service.cutNext('/jiaowu/getCourse')
  await app.tap('林静怡')
  expect(app.text(), 'the schedule waits for the course').toContain('新增老师')
  await app.tap('林静怡')
  // The first Saturday after Tuesday 2026/09/01 is 09/05. Twelve weekly lessons end 11 weeks
  // later, on 11/21; the ten lessons set below end 9 weeks later, on 11/07.
  expect(app.text()).toContain('开班日期已自动变更为2026/09/05 结束日期已自动变更为2026/11/21')
  await app.tap('确定')
  expect(app.text()).toContain('周六 09:00-10:00')

  await app.tap('上课次数')
  // Both ends of the range are tried, and an empty field counts as 0. After each refusal the field
  // must show the 12 that came from the course, not what was typed.
  for (const [typed, problem] of [
    ['1000', '课时数量不能超过999次'],
    ['0', '课时数量必须大于0'],
    ['', '课时数量必须大于0'],
  ]) {
    await app.type('上课次数', typed)
    await app.tap('确定')
    expect(app.text()).toContain(problem)
    await app.tap('确定')
    expect(app.find('上课次数'), 'the kept number is back').toHaveProperty('value', '12')
  }
  await app.type('上课次数', '10')
  await app.tap('确定')
  expect(app.text()).toContain('结束日期已自动变更为2026/11/07')
  await app.tap('确定')

  await app.tap('完成并发布')
  expect(app.text()).toContain('版画工坊在该上课时间段内已存在其他班级周六拓印班，请重新设置上课时间或上课场地。')
  // Going back to the settings must create nothing and leave the wizard open; the second attempt
  // ignores the clash and publishes.
  await app.tap('重新设置')
  expect(app.text()).toContain('完成并发布')
  await app.tap('完成并发布')
  await app.tap('忽略')

  expect(app.screen()).toBe('blank')
  const created = app.store.classes.find(({ name }) => name === '周六版画1班')!
  // Checks the number of class hours with the first and last date, which pins the weekly series
  // without listing all ten.
  expect(app.store.classHours.where('classId', created.id).map(({ date }) => date)).toEqual(
    expect.objectContaining({ length: 10, 0: '2026/09/05', 9: '2026/11/07' }),
  )
  expect(keptLists).toMatchObject({
    classList: [{ id: created.id, courseNum: 10, classTime: ['09:00-10:00        周六'] }],
  })
})

test('a theme class passes its three questions; a failed publication leaves everything as it was', async () => {
  const app = await openWizard({ addSource: '大课表', week: '六' }, '主题活动')
  // The name is that of the existing class, which brings up the question about equal names after
  // the one about the venue.
  await fillIn(app, '周六拓印班')
  await app.tap('林静怡')
  await app.tap('确定')
  await app.tap('每次划扣课时数')
  await app.tap('3')
  await app.tap('确认')
  // Passes the clash and the equal name, and answers the last question as given.
  const publish = async (last: string) => {
    await app.tap('完成并发布')
    await app.tap('忽略')
    expect(app.text()).toContain('在开班日期内存在同名的班级')
    await app.tap('忽略')
    await app.tap(last)
  }
  await publish('取消')
  // Requests with checkClassroom merely look for a clash, so they are left out: after the
  // cancelled question no creating request may have been sent.
  expect(app.sent('/jiaowu/createClass').filter(({ checkClassroom }) => !checkClassroom)).toEqual([])
  // The name check is refused once. The next attempt has to start over with the first question,
  // which shows that nothing of the failed one was kept.
  app.service.refuseNext('/jiaowu/checkClassName', '服务繁忙')
  await app.tap('完成并发布')
  await app.tap('忽略')
  expect(app.text()).toContain('服务繁忙')
  await app.tap('确定')
  await publish('确认')
  expect(app.sent('/jiaowu/createClass').at(-1)).toMatchObject({
    classType: '主题活动',
    courseMinusNum: 3,
    pkTeachId: null,
    pkTeachName: '',
    bxTeachId: null,
    bxTeachName: [''],
    makeupTimes: null,
  })
})

test('pickers change only what they answer, and another course asks before it drops the students with their charges', async () => {
  const app = await openWizard({ addSource: '大课表', week: '六' })
  await fillIn(app)
  await app.tap('林静怡')
  await app.tap('确定')
  await app.tap('其他选填项')
  // Opens the assistant picker and returns the ids it was given as already ticked. With a list it
  // answers the picker, even with an empty one; without a list it leaves it by the way back.
  const chooseAssistant = async (teacherlist?: ChosenTeacher[]) => {
    await app.tap('助教老师(选填)')
    const { hascheckedlist } = app.inputs()
    await (teacherlist ? app.answer('selectTeachCommon', teacherlist) : app.back())
    return hascheckedlist
  }
  const assistant = { orgTeacherId: 77, aliasname: '小方老师' }
  await chooseAssistant([assistant])
  // Leaving without an answer must keep the assistant, whereas the empty answer two lines below
  // clears it. That call also shows that the picker had received id 77.
  await chooseAssistant()
  expect(app.text()).toContain('小方老师')
  expect(await chooseAssistant([])).toEqual([77])
  expect(app.text()).not.toContain('小方老师')

  await app.tap('班级学员(选填)')
  expect(app.inputs()).not.toHaveProperty('classId')
  await app.answer('newaddStu', [{ stuId: 1, chargeId: 2 }])
  expect(app.text()).toContain('1名')

  await app.tap('所属课程')
  await app.tap('版画研习')
  await app.tap('上课时间')
  expect(app.text(), 'the same course changes nothing').toContain('1名')
  await app.tap('所属课程')
  await app.tap('古筝陪练')
  // Declining the question must leave both course and students, so the count of one student is
  // still there.
  await app.tap('取消')
  await app.tap('上课时间')
  expect(app.text()).toContain('1名')
  await app.tap('所属课程')
  await app.tap('古筝陪练')
  await app.tap('确定')
  await app.tap('上课时间')
  // Changing the course sets the lesson count to 0, and as this course gives no total, the
  // schedule falls back to 1.
  expect(app.text(), 'the course says nothing of its lessons').toContain('上课次数1次')
  await app.tap('确定')
  expect(app.text()).not.toContain('1名')
})

test('an alternate who becomes the main teacher is an alternate no longer', async () => {
  const app = await openWizard({ addSource: '大课表', week: '日' })
  await fillIn(app)
  // Both teachers are ticked as alternates first. Choosing 苏婉 as main teacher afterwards must take
  // her off that list, with her name, and leave 罗晨.
  for (const text of ['林静怡', '确定', '其他选填项', '备选老师(选填)', '苏婉', '罗晨', '确定', '主课老师', '苏婉']) {
    await app.tap(text)
  }
  await app.tap('完成并发布')
  const [main, other] = ['苏婉', '罗晨'].map((name) => app.store.orgTeachers.find((each) => each.name === name)!)
  expect(app.sent('/jiaowu/createClass').at(-1)).toMatchObject({
    mainTeachId: main.id,
    bxTeachId: [other.id],
    bxTeachName: ['罗老师'],
  })
})

test('what is created on the way is taken', async () => {
  const app = await openWizard()
  await fillIn(app)
  await app.tap('新增场地')
  // A cancelled form returns no venue, so the wizard must stay at the venue step instead of going
  // on.
  await app.tap('取消')
  expect(app.text()).toContain('古筝室')
  await app.tap('新增场地')
  await app.type('场地名称', '拓印室')
  await app.type('可容纳人数', '8')
  await app.tap('保存')
  expect(app.text(), 'on to the teacher').toContain('新增老师')
  await app.tap('上课场地')
  expect(app.find('拓印室').closest('[aria-checked]')!.getAttribute('aria-checked')).toBe('true')

  await app.tap('拓印室')
  await app.tap('新增老师')
  // Answers the teacher form with the id of an existing teacher, which the wizard takes as its
  // main teacher and moves on to the schedule.
  await app.answer('TU121', [...app.store.orgTeachers][0].id)
  expect(app.text()).toContain('完成并发布')

  await app.tap('取消')
  expect(app.text()).toContain('您新增的班级信息尚未保存，确定取消吗？')
  await app.tap('确定')
  expect(app.screen()).toBe('blank')
  // The opener must learn that the wizard was left, and get no class.
  expect(app.asked).toEqual({ hasLeft: true, answer: undefined })
})

test("one student's class is of the wanted course, and the screen that asked gets it", async () => {
  const app = await openWizard({ addSource: '缴费报名', className: '古筝陪练林小满' })
  // The preset course is chosen when the screen opens, so the wizard already stands at the name,
  // which is preset as well.
  expect(app.find('班级名称').closest('.van-cell')!.querySelector('input')!.value).toBe('古筝陪练林小满')
  await app.tap('所属课程')
  expect(app.text()).toContain('Tips：一对一课程默认为学员的意向课程。')
  expect(app.text()).not.toMatch(/版画研习|新增课程/)
  await app.tap('古筝陪练')
  await app.tap('下一步')
  await app.tap('古筝室')
  await app.tap('林静怡')
  await app.tap('完成并发布')
  // No weekday was preset here, so there are no lesson times yet and publishing is turned down
  // before anything is sent.
  expect(app.text()).toContain('请您选择班级上课时间！')
  await app.tap('确定')
  await app.tap('上课时间')
  await app.tap('星 期')
  await app.tap('周三')
  await app.tap('确定')
  for (const time of ['开始时间', '结束时间']) {
    await app.tap(time)
    await app.tap('确认')
  }
  // The times are saved, but the request that fits the dates to them fails. Publishing has to
  // catch up on it first: one lesson on a Wednesday ends on 2026/09/02, and three end two weeks
  // later, on 09/16.
  app.service.cutNext('/jiaowu/classCreateLink')
  await app.tap('保存')
  expect(app.text()).toContain('周三 18:00-20:00')
  await app.tap('完成并发布')
  expect(app.text(), 'the change that got lost is fitted first').toContain('结束日期已自动变更为2026/09/02')
  await app.tap('确定')

  await app.tap('上课次数')
  await app.type('上课次数', '3')
  await app.tap('确定')
  expect(app.text()).toContain('结束日期已自动变更为2026/09/16')
  await app.tap('确定')
  await app.tap('完成并发布')
  const created = app.store.classes.find(({ name }) => name === '古筝陪练林小满')!
  expect(created.endDate).toBe('2026/09/16')
  expect(app.asked.answer!.id).toBe(created.id)
})

// With loseNext the class is stored and just the answer is lost, so the user goes to check and
// submits nothing more. With cutNext nothing was stored, so submitting again, past the clash once
// more, creates it. Either way there must be exactly one class.
test.each([
  ['loseNext', ['先去核对']],
  ['cutNext', ['已核对，继续提交', '忽略']],
] as const)('publishing again after a broken exchange (%s) leaves one class', async (breakNext, buttons) => {
  const app = await openWizard({ addSource: '大课表', week: '六' })
  await fillIn(app)
  await app.tap('林静怡')
  await app.tap('确定')
  await app.tap('完成并发布')
  app.service[breakNext]('/jiaowu/createClass')
  await app.tap('忽略')
  expect(app.text()).toContain('可能已经生效')
  await app.tap('确定')

  await app.tap('完成并发布')
  expect(app.text()).toContain('提交的新班级未收到处理结果')
  for (const button of buttons) await app.tap(button)
  expect(app.screen() === 'addClass').toBe(breakNext === 'loseNext')
  expect([...app.store.classes].filter(({ name }) => name === '周六版画1班')).toHaveLength(1)
})
