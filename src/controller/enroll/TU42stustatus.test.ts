/*
 * Drives the student screen through the opened app, with a service whose store the tests can fill,
 * change and read. `openHub` prepares a student and opens one of the four tabs; the tests then tap
 * by visible text and compare the screen, the requests sent and the stored records. Several change
 * the store behind an open screen, or have a reply refused or lost, to show that the screen
 * recovers. The preparing helpers `charged` and `inClass` return what they made, which a test
 * finds again under `prepared`.
 */
import { expect, test } from 'vitest'
import { payRenewal } from '#service/outside/payingParents'
import type { Charge, Enrollment } from '#service/records/index'
import type { Store } from '#service/store'
import { backTo } from '@/app/history'
import { revisionOf } from '@/service/remote/announcements'
import { loadGrant } from '@/service/session/permissions'
import { type Account, openApp } from '../../../test/app/openApp'
import { aCharge, aClass, aClassStudent, aCourse, aStudent } from '../../../test/schools/builders'
import { firstLineLength } from './TU42stustatus/labels'

const stateChange = '/newEnroll/updateEnrollStatusOrOriginType'

/**
 * The order counts: `prepare` can change tags and records, so it runs before the grant is loaded
 * and the screen is opened. `stored` is a function so that each call reads the store anew.
 */
async function openHub<Prepared>(
  tabindex: 1 | 2 | 3 | 4,
  prepare?: (store: Store, student: Enrollment) => Prepared,
  as: Account = 'headmaster',
) {
  const app = await openApp('blank', { as })
  const { store } = app.service
  // The markup in the name lets tests see that it appears as plain text.
  const student = aStudent(store, '<b>小明</b>')
  const prepared = prepare?.(store, student) as Prepared
  await loadGrant()
  await app.go('TU42stustatus', { enrollId: student.id, tabindex })
  return { ...app, store, prepared, enrollId: student.id, stored: () => store.enrollments.get(student.id)! }
}

/**
 * Takes the charges and returns a function fit for `prepare`. All charges of one call belong to
 * the same new course, and what is given overrides its `courseId` or `enrollId`.
 */
const charged =
  (...charges: (Partial<Charge> & { paidCents?: number })[]) =>
  (store: Store, { id: enrollId }: Enrollment) => {
    const { id: courseId } = aCourse(store)
    return charges.map((given) => aCharge(store, { enrollId, courseId, ...given }))
  }

/**
 * The class hangs on the second charge, 秋季费用, which leaves 春季费用 free for switching to.
 */
function inClass(store: Store, student: Enrollment) {
  const charges = charged({ name: '春季费用' }, { name: '秋季费用' })(store, student)
  const ownClass = aClass(store, { name: '甲班', endDate: '2027/06/30', courseId: charges[0].courseId })
  aClassStudent(store, { classId: ownClass.id, enrollId: student.id, chargeId: charges[1].id })
  return { charges, ownClass }
}

const footer = () => [...document.querySelectorAll('.screen > footer button')].map((each) => each.textContent!.trim())

// Two labels of 4 fit, but a third would make 12; after 8 a label of 5 would make 13 and is left
// out. A first label counts even with 20 characters, and three with 7 in all fit together.
test.each([
  [[4, 4, 4], 2],
  [[8, 5, 2], 1],
  [[20, 1], 1],
  [[2, 2, 3], 3],
  [[], 0],
])('of labels as long as %j the first line holds %i', (lengths, held) => {
  expect(firstLineLength(lengths.map((length) => '字'.repeat(length)))).toBe(held)
})

test("a teacher reads another's student, and can only add a daily record", async () => {
  const app = await openHub(1, charged({}), 'teaching')
  expect(app.text()).toContain('<b>小明</b>7岁')
  expect(app.text()).not.toMatch(/编辑|添加|缴费分班/)
  await app.tap('费用信息')
  await app.tap('创意美术费用')
  // The tap on the charge has led nowhere: this teacher stays on the same screen.
  expect(app.screen()).toBe('TU42stustatus')

  await app.tap('跟进记录')
  expect(app.text()).not.toContain('设为流失学员')
  await app.tap('添加')
  await app.tap('保存')
  expect(app.text()).toContain('请输入跟进内容')
  await app.tap('确定')
  await app.type('请填写跟进记录', '家长说：很满意')
  // As a tapped notification does.
  await app.go('blank')
  // The text isn't typed again after coming back, so the save below also shows that the draft has
  // survived.
  await app.back()
  // The first save is refused; the second sends the same text after the alert is closed.
  app.service.refuseNext('/newEnroll/updateEnrollFollowUpRecord', '稍后再试')
  await app.tap('保存')
  await app.tap('确定')
  await app.tap('保存')
  expect(app.text()).toMatch(/学员跟进.*跟进内容:家长说：很满意.*登记学员/)
})

// The rows differ only in who follows the student, and the edit button must depend on that.
test.each([
  ['13800000004', true],
  ['13800000002', false],
])('a follow-up teacher works on the student who is followed by %s: %s', async (phone, mayEdit) => {
  function prepare(store: Store, student: Enrollment) {
    const member = (number: string) => store.orgTeachers.find((each) => each.phone === number)!
    // Set in the store before `openHub` loads the grant, so the tags take effect in this session.
    member('13800000004').tags = ['zhaosheng_tag', 'zs_trace_tag']
    student.followTeacherId = member(phone).id
  }
  const app = await openHub(1, prepare, 'recruitment')
  expect(app.text().includes('编辑')).toBe(mayEdit)
})

test('labels are ticked up to five, added and deleted, and back only closes their panel', async () => {
  const app = await openHub(1)
  await app.tap('学员标签')
  // Refuses the very first tick; the label must then not show as given.
  app.service.refuseNext('/newEnroll/setStuLabels', '稍后再试')
  for (const text of ['价格敏感', '确定']) await app.tap(text)
  expect(app.text(), 'a refused label').toMatch(/岁 ?学员标签/)
  // 价格敏感 is the fifth here and can be ticked again after its refusal; 寒假集训 would be the sixth and
  // brings up the limit.
  for (const name of ['老带新', '重点跟进', '周末有空', '准备考级', '价格敏感', '寒假集训']) await app.tap(name)
  expect(app.text()).toContain('学员标签最多同时选择5个')
  await app.tap('确定')
  await app.tap('新增')
  await app.type('请填写学员标签，最多10个字', '住得近')
  await app.tap('保存')
  await app.tap('编辑')
  // 老带新 has just been given to this student and counts as used, while 住得近 was only added and can
  // be deleted.
  await app.tap('删除老带新')
  expect(app.text()).toContain('该标签已被其他学员使用，不可删除！')
  await app.tap('确定')
  await app.tap('删除住得近')
  expect(app.store.studentLabels.find(({ name }) => name === '住得近')).toBeUndefined()
  // Closes the panel and not the screen, so the student's labels are seen next.
  await app.back()
  expect(app.text()).toMatch(/岁老带新重点跟进 ?展开/)
  expect(app.stored().labelIds).toHaveLength(5)
})

test('a label that a colleague has given meanwhile stays', async () => {
  const app = await openHub(1)
  await app.tap('学员标签')
  const label = (name: string) => app.store.studentLabels.find((each) => each.name === name)!.id
  // Changed behind the open panel, which was loaded without this label. Saving a tick must add to
  // what is stored now and not send back the old list.
  app.stored().labelIds = [label('准备考级')]
  await app.tap('价格敏感')
  expect(app.stored().labelIds).toEqual([label('准备考级'), label('价格敏感')])
})

test('a label whose reply was lost is in the panel', async () => {
  const app = await openHub(1)
  for (const text of ['学员标签', '新增']) await app.tap(text)
  await app.type('请填写学员标签，最多10个字', '住得近')
  // The label is made but its answer doesn't arrive, so the panel has to load the list again to
  // know of it.
  app.service.loseNext('/newEnroll/addStuLabel')
  for (const text of ['保存', '确定', '编辑']) await app.tap(text)
  // Stands in for an `expect`: the delete button of the new label has to be there.
  app.find('删除住得近')
})

test('the teacher and the referrer are saved from their pickers; a recommendation not without its referrer', async () => {
  const app = await openHub(2)
  const teacher = app.store.orgTeachers.find(({ aliasname }) => aliasname === '许老师')!
  await app.tap('招生老师')
  // Gives the open picker its result without going through its own screen.
  await app.answer('selectTeachCommon', [{ orgTeacherId: teacher.id, aliasname: '许老师' }])
  expect(app.text()).toContain('招生老师许老师')

  async function chooseRecommendation() {
    await app.tap('招生来源')
    await app.tap('转介绍')
    await app.tap('确认')
  }
  await chooseRecommendation()
  // Leaving the picker of the referrer must store nothing: the origin is still 到访 afterwards,
  // though 转介绍 was confirmed.
  await app.back()
  expect(app.stored().originType).toBe('到访')
  await chooseRecommendation()
  const { id: enrollId } = aStudent(app.store, '张三')
  await app.answer('selectStuFm', [
    { enrollId, stuName: '张三', name: '三三', fmRole: '妈妈', age: 7, sex: '男', tel: '' },
  ])
  expect(app.text()).toMatch(/招生来源转介绍推荐人张三妈妈/)
})

test('a student is lost with a new category and leaves his classes, and is followed up again', async () => {
  const app = await openHub(2, inClass)
  await app.tap('设为流失学员')
  await app.tap('编辑')
  await app.tap('+新增类别')
  // An empty name, one that exists and one that the system keeps for itself. Each refusal leaves
  // the input open for the next.
  for (const [name, problem] of [
    ['', '请填写流失类别！'],
    ['无标签', '此类别已存在，请勿重复添加！'],
    ['不限', '请不要添加系统类别！'],
  ]) {
    await app.type('请填写学员流失类别，最多10个字', name)
    await app.tap('保存')
    expect(app.text()).toContain(problem)
    await app.tap('确定')
  }
  await app.type('请填写学员流失类别，最多10个字', '出国')
  await app.tap('保存')
  await app.tap('完成')
  await app.tap('出国')
  await app.tap('同时设为无效学员')
  await app.tap('确定')
  // An array has to match in length too, so this also shows that only one change was sent.
  expect(app.sent(stateChange)).toMatchObject([{ leftTag: true, runOffTag: '出国', validStatus: '有效' }])
  expect(app.text()).toMatch(/流失学员 ?再次跟进 ?流失类别出国/)

  await app.tap('流失类别')
  await app.tap('编辑')
  await app.tap('删除出国')
  await app.tap('无标签')
  // Deleting the category and tapping 无标签 have sent no further change of state.
  expect(app.sent(stateChange)).toHaveLength(1)
  await app.tap('再次跟进')
  await app.tap('确定')
  // This student has charges and returns to 在读; the one without a charge in a later test becomes
  // 潜在.
  expect(app.stored().state).toBe('在读')
  await app.tap('班级信息')
  expect(app.text()).toMatch(/暂无班级信息.*历史班级1个/)
})

test('a category of loss that a colleague has deleted meanwhile is no longer chosen', async () => {
  const app = await openHub(2)
  const tag = app.store.runOffTags.add({ orgId: app.stored().orgId, content: '出国' })
  for (const step of ['设为流失学员', '出国']) await app.tap(step)
  // Deleted between choosing and confirming. The first 确定 sends 出国, the second closes the alert
  // and the third sends an empty category, which gives the two requests below.
  app.store.runOffTags.remove(tag.id)
  for (const step of ['确定', '确定', '确定']) await app.tap(step)
  expect(app.sent(stateChange).map(({ runOffTag }) => runOffTag)).toEqual(['出国', ''])
})

test('a lost student who never paid is made invalid in place of being followed up', async () => {
  const app = await openHub(2, (store, student) => store.enrollments.add({ ...student, state: '流失' }))
  await app.tap('再次跟进')
  await app.tap('设为无效学员')
  await app.tap('确定')
  // The student remains lost: `leftTag` is still true and only the validity changes.
  expect(app.sent(stateChange)).toMatchObject([{ leftTag: true, isAgainFollow: false, validStatus: '无效' }])
  await app.tap('再次跟进')
  expect(app.text()).toContain('设为有效学员')
  await app.tap('确定')
  // Following up again leaves the field out altogether, and the stored student is valid all the
  // same.
  expect(app.sent(stateChange)[1]).not.toHaveProperty('validStatus')
  expect(app.stored()).toMatchObject({ state: '潜在', isInvalid: false })
})

test('open tasks are offered before a daily record', async () => {
  const app = await openHub(2, (store, { id: enrollId }) => {
    const plan = { startDate: '2026/12/20', endDate: '2026/12/20', content: '', isDone: false }
    store.followTasks.add({ ...plan, enrollId, type: '日常记录' })
  })
  expect(app.text()).toContain('待跟踪任务1')
  await app.tap('添加')
  await app.tap('个人计划 1')
  // The type goes along, so the task screen opens with the kind of task that was tapped.
  expect([app.screen(), app.inputs()]).toEqual(['stuFollowTask', { enrollId: app.enrollId, type: '日常记录' }])
})

test('a trial booking is cancelled from its class card, and the course given up', async () => {
  const app = await openApp('blank', { as: 'recruitment' })
  const { store } = app.service
  // Taken from the records that the app is opened with, so this test needs no `openHub`.
  const booking = store.studentAttendance.find(({ label, state }) => label === '预约试课' && state === '未处理')!
  await app.go('TU42stustatus', { enrollId: booking.enrollId, tabindex: 2 })
  await app.tap('（已预约）')
  await app.tap('取消预约')
  // Cancelling removes the attendance record and doesn't just mark it; the course then shows 有意向
  // again, which the next tap relies on.
  expect(store.studentAttendance.get(booking.id)).toBeUndefined()
  await app.tap('有意向')
  await app.tap('学员对该课程无意向')
  await app.tap('确认')
  expect(app.text()).toContain('无意向')
})

test('the last day of a card is red once it is over', async () => {
  await openHub(4, charged({ name: '昨天到期', endDate: '2026/12/15' }, { name: '今天到期', endDate: '2026/12/16' }))
  // Pairs each date with whether it is marked red. As an object the comparison doesn't depend on
  // the order of the cards, and the last day itself must not be red yet.
  const days = [...document.querySelectorAll('small.weak')].map((day) => [day.textContent, day.matches('.danger')])
  expect(Object.fromEntries(days)).toEqual({ '(至2026/12/15)': true, '(至2026/12/16)': false })
})

test('of several cards only those that suit the operation can be chosen', async () => {
  // One charge is paid in full and one only in part, which is why 补缴 is in the footer next to 续费.
  const app = await openHub(4, charged({ name: '已缴清' }, { name: '未缴清', paidCents: 60_000 }))
  expect(footer()).toEqual(['缴费分班', '补缴', '续费'])
  expect(app.text()).toMatch(/剩余课时：10 ?缴费不足 ?总课时10-正常消课0=剩余课时10/)
  await app.tap('续费')
  expect(app.text()).toContain('请选择需要续费的费用')
  await app.tap('未缴清')
  // After the tap during 续费 no card can be chosen any more, and the screen is still the same, so
  // 补缴 starts a choice of its own.
  expect(document.querySelector('.selectable')).toBeNull()
  await app.tap('补缴')
  await app.tap('未缴清')
  expect([app.screen(), app.inputs()]).toEqual([
    'TU43PayExtra',
    expect.objectContaining({ chargeId: app.prepared[1].id }),
  ])
})

test('what the parents have renewed online is written off in place of a renewal', async () => {
  const app = await openHub(4, charged({}))
  payRenewal(app.service, { chargeId: app.prepared[0].id, yuan: 800 })
  // The only charge is paid up, hence no 补缴; the online payment itself doesn't change the footer.
  expect(footer()).toEqual(['缴费分班', '续费'])
  await app.tap('续费')
  await app.tap('去核销')
  expect(app.history()).toContain('renewalProcess')
})

test('for a charge that has ended the parents are reminded; set invalid, it can only be looked at', async () => {
  const app = await openHub(4, charged({ endDate: '2026/12/01' }))
  await app.tap('创意美术费用')
  // Going back from the reminder must send nothing, so the same steps are repeated with 发送.
  for (const text of ['提醒家长续费', '返回']) await app.tap(text)
  expect(app.text()).not.toContain('续费提醒信息发送成功')
  for (const text of ['创意美术费用', '提醒家长续费', '发送']) await app.tap(text)
  expect(app.text()).toContain('续费提醒信息发送成功')
  // The name goes into the message unchanged, with its markup as plain characters.
  expect(app.sent('/charge/proactiveRenewalReminder')[0].content).toMatch(/^亲爱的<b>小明<\/b>家长，.+有空来续费吧！$/)
  await app.tap('创意美术费用')
  await app.tap('将费用设置为失效')
  await app.tap('确定')
  // With its only charge invalid the student has nothing left to renew, and 续费 disappears.
  expect(footer()).toEqual(['缴费分班'])
  await app.tap('历史费用1笔')
  await app.tap('已经失效')
  expect([app.screen(), app.inputs()]).toMatchObject(['TU43Upgrade', { historygrant: false }])
})

test('the other fees are open after their wizard, and one is deleted', async () => {
  const app = await openHub(4, (store, { id: enrollId, orgId }) => {
    // 8000 cents are shown as 80.00元.
    const payment = { cents: 8000, date: '2026/12/15', payType: '现金', remarks: '', madeAt: Date.now() }
    store.cashFlow.add({ ...payment, orgId, enrollId, inOut: '流入', type: '材料' })
  })
  expect(app.text()).not.toContain('80.00元')
  await app.tap('添加')
  // Coming back from the wizard is what opens the group: before it the amount was hidden, and no
  // tap on the group follows.
  await backTo('TU42stustatus')
  await app.settle()
  await app.tap('80.00元')
  expect(app.text()).toContain('材料 80.00元')
  // Read before the deletion, since only a growing number shows that the change was announced to
  // other screens.
  const before = revisionOf(['cashFlow'])
  await app.tap('删除费用')
  expect(app.text()).not.toMatch(/80.00元|其他费用1笔/)
  expect(revisionOf(['cashFlow'])).toBeGreaterThan(before)
})

test('a cancelled charge reaches the screens that show the cash flow', async () => {
  // Two charges, so that one remaining proves that just the tapped one was cancelled.
  const app = await openHub(4, charged({}, {}))
  const before = revisionOf(['cashFlow'])
  await app.tap('创意美术费用')
  await app.tap('取消该费用')
  await app.tap('确定')
  expect(app.store.charges.where('enrollId', app.enrollId)).toHaveLength(1)
  expect(revisionOf(['cashFlow'])).toBeGreaterThan(before)
})

test('a class takes another charge, unless that is refused, and is left', async () => {
  const app = await openHub(3, inClass)
  await app.tap('甲班')
  await app.tap('切换关联费用')
  // The linked charge comes first, although 春季费用 was made before it.
  expect(app.text()).toMatch(/班级关联费用.*秋季费用.*春季费用/)
  await app.tap('春季费用')
  app.service.refuseNext('/enroll/changeClassCharge', '费用已冻结')
  await app.tap('确认变更')
  expect(app.text()).toContain('关班级联费用变更失败 费用已冻结')
  await app.tap('确定')
  // Nothing is chosen again after the refusal: 春季费用 must still be selected for this second try.
  await app.tap('确认变更')
  expect(app.text()).toContain('当前关联费用：春季费用')
  await app.tap('甲班')
  await app.tap('退出班级')
  await app.tap('确定')
  expect(app.text()).toContain('暂无班级信息')
})

test('the student moves to another class, with a charge of another price only when that is confirmed', async () => {
  const app = await openHub(3, inClass)
  const { charges, ownClass } = app.prepared
  // Gives both charges a price that differs from the course's, so that either of them brings up
  // the question.
  for (const charge of charges) charge.unitPrice = 1
  const { id: classId, courseId } = aClass(app.store, {
    name: '乙班',
    endDate: '2027/06/30',
    courseId: ownClass.courseId,
  })
  await app.tap('甲班')
  await app.tap('换班')
  await app.tap('确认变更')
  expect(app.text()).toContain('请选择需要变更到的班级！')
  await app.tap('确定')
  await app.tap('变更到')
  // Fields of a picker row that are only for display; the move is checked by the name of the
  // class.
  const lines = { classLogo: '', classAge: '', classTeacher: '', classTime: '' }
  await app.answer('TU44SelectClass', [{ ...lines, classId, courseId, className: '乙班' }])
  await app.tap('确认变更')
  expect(app.text()).toMatch(/秋季费用\s*此缴费记录与本课程单价基准不同，是否继续？/)
  await app.tap('否')
  // With 否 the earlier charge stays, with 是 the new one takes its place; the order leaves 春季费用
  // chosen for the move below.
  for (const [answer, shown] of [
    ['否', '秋季费用'],
    ['是', '春季费用'],
  ]) {
    await app.tap('关联费用')
    await app.tap('春季费用')
    await app.tap(answer)
    expect(app.text()).toContain(`关联费用按课时缴费-${shown}`)
  }
  const refuseCharges = () => app.service.refuseNext('/charge/getchargenamebystuidandorgid', '没有可用的缴费记录')
  refuseCharges()
  await app.tap('关联费用')
  expect(app.text()).toContain('没有可用的缴费记录')
  await app.tap('确定')
  // The list of charges is refused once more, and the move must still go through with the charge
  // already chosen.
  refuseCharges()
  await app.tap('确认变更')
  expect(app.text()).toMatch(/在读班级 ?乙班.*当前关联费用：春季费用.*历史班级1个/)
})
