/*
 * Follows enrolments through a round on the simulated service: adding, paying, uploading,
 * submitting, being sent back and withdrawing. Later tests cover what disturbs that path, such as
 * lost replies, refused changes, a colleague's edits and a round that closes. Screens are driven
 * by their texts, while the store's entries show what was really saved.
 */
import { expect, test } from 'vitest'
import { closeRound, judge, sendBack, startNextRound } from '#service/outside/competitions'
import { dayLength } from '@/service/values/days'
import { nextCapture } from '../../../test/app/nextCapture'
import { aStudent } from '../../../test/schools/builders'
import { openRound } from '../../../test/schools/matchRound'

type App = Awaited<ReturnType<typeof openRound>>

async function tapAll(app: App, ...texts: string[]) {
  for (const text of texts) await app.tap(text)
}

/**
 * The closing tap dismisses the message, so that the next step meets the screen itself.
 */
async function isTold(app: App, button: string, text: string) {
  await app.tap(button)
  expect(app.text()).toContain(text)
  await app.tap('确定')
}

/**
 * The teacher picker is answered directly rather than tapped through, with the guide teacher of
 * the link.
 */
async function fillLastEntry(app: App, category: string, payType: string) {
  await tapAll(app, '参赛类别', category, '指导老师')
  await app.answer('selectTeachCommon', [{ orgTeacherId: app.link.guideTeacherId!, aliasname: '陈老师' }])
  await tapAll(app, '支付方式', payType)
}

const nameOf = ({ store }: App, enrollId?: number) => store.students.get(store.enrollments.get(enrollId)!.stuId)!.name

test('a student is enrolled twice, submitted once each is paid for, locked, and free again when sent back', async () => {
  const app = await openRound({ isEmptied: true })
  await isTold(app, '提交报名', '没有可以提交的比赛报名记录。')
  await app.tap('新增报名')
  await isTold(app, '确认', '请选择参赛学员')
  aStudent(app.store, '测小雨')
  await tapAll(app, '请选择参赛学员', '测小雨')
  await fillLastEntry(app, '国画', '未支付')
  await app.back()
  expect(app.text()).toContain('信息尚未保存，确认返回吗？')
  // Cancelling the guard stays on the form, and cancelling the picker keeps the student. The
  // second entry then has a category but no teacher, so the message must name entry 2.
  await tapAll(app, '取消', '选择参赛学员', '取消', '添加类别', '参赛类别', '书法')
  await isTold(app, '确认', '请选择指导老师（第2条报名及缴费记录）')
  await fillLastEntry(app, '书法', '现金')
  await app.tap('确认')
  expect(app.entries()).toMatchObject([
    { category: '国画', cents: 20_000, payType: '未支付' },
    { category: '书法', cents: 16_000, payType: '现金' },
  ])

  await tapAll(app, '缴费状态')
  // The third fee option hides the unpaid 国画. Submitting now complains about missing work and not
  // about the fee, which shows that only the filtered entries are checked.
  document.querySelectorAll<HTMLElement>('.options button')[2].click()
  await app.settle()
  expect(app.text()).not.toContain('类别：国画')
  await isTold(app, '提交报名', '有学员未上传作品，请上传作品后再提交。')

  nextCapture(app.service, 1)
  await tapAll(app, '类别：书法', '上传作品', '拍照', '查看其他报名记录')
  // The first three belong to 国画, which is unpaid, has no work and is not submitted. 书法 is paid
  // and has its work, so only its submission is left in red.
  const inRed = [...document.querySelectorAll('.states .danger')].map(({ textContent }) => textContent)
  expect(inRed).toEqual(['未缴费', '未上传', '未提交', '未提交'])
  await tapAll(app, '返回', '提交报名')
  expect(app.entries().map(({ submission }) => submission)).toEqual([undefined, 3])

  // With the fee filter lifted, the unpaid entry is among those checked and stops the submission.
  document.querySelectorAll<HTMLElement>('.filter-bar button')[1].click()
  await app.settle()
  await app.tap('不限')
  await isTold(app, '提交报名', '有学员未缴费，请修改缴费方式后再提交。')
  nextCapture(app.service, 1)
  await tapAll(app, '类别：国画', '支付方式', '微信', '上传作品', '从本地相册选择', '返回', '提交报名')
  expect(app.entries()).toMatchObject([{ submission: 4 }, { submission: 3 }])
  // Once submitted, the entry is locked: these taps must open neither the withdrawal question nor
  // the payment options.
  await tapAll(app, '退赛', '类别：国画', '支付方式')
  expect(app.text()).not.toMatch(/修改学员信息|支付宝|一旦退赛/)

  await app.back()
  // Sending back happens on the organiser's side, so the screen has to be opened again to see it.
  // Withdrawing then removes this entry and leaves the other.
  sendBack(app.service, { id: app.entries()[1].id })
  await app.reopen()
  await app.tap('退赛')
  expect(app.text()).toMatch(/测小雨,.*书法\s*您确定要将该学员设为退赛吗/)
  await app.tap('确定')
  expect(app.entries()).toMatchObject([{ category: '国画' }])
  expect(app.text()).toContain('已报名 1')
})

test('an enrolment whose reply was lost shows among those that the student has', async () => {
  const app = await openRound({ isEmptied: true })
  aStudent(app.store, '测小雨')
  await tapAll(app, '新增报名', '请选择参赛学员', '测小雨')
  await fillLastEntry(app, '书法', '现金')
  // The entry is stored although its reply never arrives. The form must therefore list it as
  // enrolled, and going to check instead of confirming again leaves exactly one.
  app.service.loseNext('/match/addEnrollRecord')
  await isTold(app, '确认', '可能已经生效')
  expect(app.text()).toMatch(/已报名类别.*书法/)
  await tapAll(app, '确认', '先去核对')
  expect(app.entries()).toHaveLength(1)
})

test('a refused change is not shown, and a change of category brings its fee', async () => {
  const app = await openRound()
  await tapAll(app, '已打回', '参赛类别', '国画')
  expect(app.text()).toContain('200.00元')
  // Only the next update is refused. The payment must still read 微信, as it did before the attempt.
  app.service.refuseNext('/match/updateEnrollRecord', '暂时不能修改')
  await tapAll(app, '支付方式', '刷卡', '确定')
  expect(app.text()).toMatch(/支付方式 ?微信/)
  await app.tap('作品名称')
  await app.type('作品名称', '春天')
  await tapAll(app, '确定', '删除作品', '指导老师', '取消')
  // The first two requests, for the category and the refused payment, are skipped. Just two may
  // follow, so cancelling the teacher picker has sent nothing.
  expect(app.sent('/match/updateEnrollRecord').slice(2)).toMatchObject([
    { updatePros: ['worksName'], category: { worksName: '春天' } },
    { updatePros: ['works'], category: { works: '' } },
  ])
  expect(app.entries()[2]).toMatchObject({ category: '国画', cents: 20_000, worksName: '春天', worksId: undefined })
})

test("a colleague's text and work are shown before they are replaced", async () => {
  const app = await openRound()
  // Writes to the stored entry behind the open screen's back, as a colleague's change would.
  const change = (given: object) => Object.assign(app.entries()[2], given)
  await tapAll(app, '已打回', '作品介绍')
  change({ worksInfo: '画的是外婆家的院子', remark: '周五交原作' })
  await app.type('作品介绍', '春天的院子')
  await isTold(app, '确定', '作品介绍已被修改为： 画的是外婆家的院子')
  // The first confirmation only shows the colleague's text; the second one sends.
  expect(app.sent('/match/updateEnrollRecord')).toEqual([])
  await app.tap('确定')
  change({ worksId: app.entries()[0].worksId })
  await isTold(app, '删除作品', '作品已有变化，请核对后再操作。')
  // The one request is the introduction. Deleting waits until the changed work has been shown, and
  // the colleague's remark survives both steps.
  expect(app.sent('/match/updateEnrollRecord')).toHaveLength(1)
  await app.tap('删除作品')
  expect(app.entries()[2]).toMatchObject({ worksInfo: '春天的院子', remark: '周五交原作', worksId: undefined })
})

test('a later round takes those who advanced, with a whole profile and a photo of their own', async () => {
  const app = await openRound()
  const [first, second] = app.entries()
  // Both must have advanced before the next round starts, as they are the only two that its picker
  // may offer.
  for (const { id } of [first, second]) judge(app.service, { id, award: '金奖', hasAdvanced: true })
  startNextRound(app.service, app.key)
  app.match.mustInfo = ['school', 'headImg']
  await app.go('matchEnrollRecord', { ...app.key, round: 2 })
  await isTold(app, '新增报名', '请首先创建本轮报名链接。')
  await tapAll(app, '报名链接', '报名截止时间', '确认', '完成，并保存', '返回', '新增报名', '请选择参赛学员')
  expect(document.querySelectorAll('[role=radio]')).toHaveLength(2)

  const [one, other] = [first, second].map(
    ({ enrollId }) => app.store.students.get(app.store.enrollments.get(enrollId)!.stuId)!,
  )
  // The empty grade makes the first profile incomplete, while the second meets the `school`
  // requirement. Cancelling the first leaves no student chosen, so the picker's prompt is there to
  // tap again.
  Object.assign(one, { schoolName: '实验小学', gradeName: '' })
  Object.assign(other, { schoolName: '实验小学', gradeName: '一年级' })
  await tapAll(app, one.name, '取消')
  await tapAll(app, '请选择参赛学员', one.name, '确定')
  expect([app.screen(), app.inputs()]).toEqual(['TU421stuinfochange', { enrollId: first.enrollId, isForMatch: true }])
  const edited = { enrollId: first.enrollId!, age: 7, stuName: one.name, stuSex: true, stuSchoolName: '实验小学' }
  await app.answer('TU421stuinfochange', { ...edited, stuGradeName: '二年级' })
  nextCapture(app.service, 1)
  // Choosing the same student again must keep the photo just taken.
  await tapAll(app, '上传照片', '拍照', '选择参赛学员', one.name)
  app.find('删除照片')

  await fillLastEntry(app, '国画', '微信')
  // Another student does not inherit that photo, so one is asked for again. The stored entry must
  // carry the second student and a photo.
  await tapAll(app, '选择参赛学员', nameOf(app, second.enrollId))
  await isTold(app, '确认', '请上传参赛学员登记照')
  nextCapture(app.service, 1)
  await tapAll(app, '上传照片', '拍照', '确认')
  expect(app.store.matchEntries.where('round', 2)).toMatchObject([
    { enrollId: second.enrollId, photoId: expect.any(Number) },
  ])
})

test('a round that has closed meanwhile takes nothing more', async () => {
  const app = await openRound({ name: '小小演说家风采赛' })
  await isTold(app, '报名已截止', '报名已截止，请联系主办方。')
  await isTold(app, '新增报名', '报名已截止，请联系主办方。')
  // The deadline is moved a day ahead so that the screen loads an open round, which then closes
  // while it is shown. Submitting must be refused and leave both entries as they were.
  app.match.rounds[0].endsAt = Date.now() + dayLength
  await app.reopen()
  closeRound(app.service, app.key)
  await isTold(app, '提交报名', '报名已截止，请联系主办方。')
  expect(app.entries().map(({ submission }) => submission)).toEqual([1, undefined])
})
