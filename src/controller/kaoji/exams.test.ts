/*
 * Plays whole user journeys through the exam screens by tapping, typing and picking, then checks
 * the text on screen, the requests sent and the records in the service's store. Each test opens
 * its own app as a headmaster through `openExams`, which names the first five sessions by their
 * position in the store. `approve`, `reject` and `endSession` play the exam office's part between
 * the steps of the school, while `refuseNext` or a wrapped `answer` changes a reply.
 */
import { expect, test, vi } from 'vitest'
import { approve, endSession, reject } from '#service/outside/examOffices'
import * as album from '@/plugins/album'
import * as wechat from '@/plugins/wechat'
import type { ChosenStudent } from '@/screens/studentPickers'
import { getLogin } from '@/service/remote/environment'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'

async function openExams() {
  const app = await openApp('blank', { as: 'headmaster', files: { '.jpg': 'photo' } })
  const { store } = app.service
  const [ended, ticketed, open, pending, rejected] = store.examSessions
  await app.go('kaoJiHome')

  async function filterBy(...values: string[]) {
    await app.tap('筛选')
    for (const value of values) {
      const choices = [...document.querySelectorAll<HTMLElement>('.choices button')]
      choices.find(({ textContent }) => textContent.trim() === value)!.click()
    }
    await app.tap('确定')
  }

  async function pick(row: string, value: string) {
    await app.tap(row)
    await app.tap(value)
    await app.tap('确认')
  }

  return { app, store, ended, ticketed, open, pending, rejected, filterBy, pick }
}

test('from the application for a session to the result in the archive', async () => {
  const { app, store, filterBy, pick } = await openExams()
  await app.tap('申请考级')
  await app.tap('提交申请')
  expect(app.text()).toContain('请输入意向考级人数')
  await app.tap('确定')
  // The stray letter shows that the field keeps digits only: `1a2` becomes the text `12`, as
  // `expectNum` confirms below.
  await app.type('请输入意向考级人数', '1a2')
  await app.type('请输入意向考级时间', '一月中旬')
  await app.tap('提交申请')
  expect(app.text()).toContain('您的申请已提交，请敬候佳音')
  await app.tap('确定')
  const { id, expectNum } = [...store.examSessions].at(-1)!
  expect([app.screen(), expectNum]).toEqual(['kaoJiHome', '12'])

  approve(app.service, { id })
  await app.go('kaoJiXiangQing302', { id })
  await app.tap('录入学员')
  await app.tap('考级学员')
  await app.tap('韩欣怡')
  // Digits 7 to 14 of this number are the birth date, so typing it fills in 20150101 without a
  // separate pick.
  await app.type('请输入身份证', '110101201501011234')
  expect(app.text()).toContain('20150101')
  await pick('报考专业', '漫画')
  await pick('报考级别', '三级')
  // Level 3 sought with level 3 already held is refused, because the new level has to be higher.
  // With 无 there is no earlier level, and the request then leaves `oldJiBie` out.
  await pick('原有级别', '三级')
  await app.tap('确认录入')
  expect(app.text()).toContain('报考级别必须大于原有级别')
  await app.tap('确定')
  await pick('原有级别', '无')
  await app.type('请输入实缴金额', '0')
  nextCapture(app.service, 1)
  await app.tap('上传照片')
  await app.tap('拍照')
  await app.tap('确认录入')
  const [entered] = app.sent('/kaoJi/updateEnterStu')
  expect(entered).toMatchObject({
    jiBie: 3,
    shouldPaid: 160,
    pinyin: 'Han Xin Yi',
    nation: '中国',
    nationality: '汉族',
  })
  expect(entered).not.toHaveProperty('oldJiBie')

  await app.tap('报名记录(1)')
  await filterBy('已缴费')
  expect(app.text()).not.toContain('韩欣怡')
  // Submission judges the list as filtered: under 已缴费 it is empty and the message speaks of no
  // entries, while under 未缴费 it holds one entry and the message asks for payment.
  await app.tap('提交到考级办')
  expect(app.text()).toContain('暂无报名记录，请先录入学员！')
  await app.tap('确定')
  await filterBy('未缴费')
  await app.tap('提交到考级办')
  expect(app.text()).toContain('请先完成缴费登记！')
  await app.tap('确定')
  await app.tap('韩欣怡')
  await app.tap('修改金额 >')
  await app.type('学员考级费用', '160.5')
  await app.tap('确认')
  expect(app.text()).toContain('应缴金额只能为0或等于实缴金额')
  await app.tap('确定')
  await app.type('学员考级费用', '160')
  app.service.refuseNext('/kaoJi/chargeStu', '服务繁忙')
  // The first 确认 meets the refusal, 确定 closes its message, and the second 确认 sends the same fee
  // again. This works only because a failed payment leaves the dialog open.
  for (const text of ['确认', '确定', '确认']) await app.tap(text)
  await app.back()
  expect(app.sent('/kaoJi/getGeStuList').at(-1)).toMatchObject({ chargeStatus: '未缴费' })
  await filterBy('已缴费')
  await app.tap('提交到考级办')
  expect(app.text()).toMatch(/已提交到考级办.*操作成功！/s)
  await app.tap('确定')

  endSession(app.service, { id })
  await app.tap('返回')
  await app.tap('考级档案')
  await filterBy('通过', '漫画')
  expect(app.text()).toMatch(/韩欣怡.*漫画.*三级.*通过.*总计： 1人次/s)
})

test('a school applies from a micro-site, and again on its stored application after a rejection', async () => {
  const { app, store } = await openExams()
  await app.tap('湖北考级办')
  await app.tap('查看更多考级中心')
  await app.tap('河南考级办')
  expect(app.text()).not.toContain('申请加入')
  await app.back()
  await app.tap('江西考级办')
  await app.tap('申请加入')
  await app.tap('我已同意以上内容')
  await app.tap('请选择开办时间')
  await app.tap('确认')
  await app.type('请输入面积', '300')
  await app.type('请输入在职教师人数', '0')
  // Each pass expects one complaint and then mends it, so the pairs must stand in the order in
  // which the form checks its fields. A count of 0 teachers is treated as a gap, which is why that
  // field is filled above and again here.
  for (const [gap, mend] of [
    ['请同意申请函', () => app.tap('我已同意以上内容')],
    ['请输入在职教师人数', () => app.type('请输入在职教师人数', '6')],
    ['请输入在校学生人数', () => app.type('请输入在校学生人数', '80')],
    ['请输入专业', () => app.type('请输入专业', '书法')],
    ['请输入教学理念', () => app.type('请输入教学理念', '因材施教')],
  ] as const) {
    await app.tap('提交申请')
    expect(app.text()).toContain(gap)
    await app.tap('确定')
    await mend()
  }
  await app.tap('是')
  await app.tap('请选择第二负责人姓名')
  expect(app.inputs()).toMatchObject({ deleteTeacherIdList: [getLogin.orgTeacherId] })
  const second = store.orgTeachers.where('orgId', Number(getLogin.orgId))[1]
  await app.answer('selectTeachCommon', [
    { orgTeacherId: second.id, aliasname: second.aliasname, teaPhone: second.phone },
  ])
  await app.tap('提交申请')
  await app.tap('确定')
  const site = [...store.examSites].at(-1)!
  // The time picker was confirmed untouched, so the founding time is the day it opened on:
  // 2026/12/16, the current day in these tests.
  expect(site).toMatchObject({ hasTakePart: true, secondContactId: second.id, foundingTime: +new Date('2026/12/16') })

  reject(app.service, { id: site.id, reason: '缺少照片' })
  await app.go('applyKaoJi', { centerBoHui: true, kaoJiBanId: site.officeId })
  expect(app.text()).toContain('驳回原因：缺少照片')
  await app.tap('重新提交')
  const [first, again] = app.sent('/geOrg/submit')
  // The stored application fills the form, so sending it again untouched has to give the same
  // request as the first time.
  expect(again).toEqual(first)
  expect(store.examSites.get(site.id)!.state).toBe('审核中')
})

test('a refused switch of office takes the mark back; after a switch the records follow', async () => {
  const { app, store, rejected } = await openExams()
  await app.tap('已批准')
  await app.tap('湖北考级办')
  app.service.refuseNext('/kaoJi/setCurrentKaoJiBan', '暂时不能切换')
  await app.tap('河南考级办')
  await app.tap('确定')
  expect(document.querySelector('[aria-checked=true]')!.textContent).toContain('湖北考级办')
  await app.tap('河南考级办')
  expect(app.text()).toContain('已驳回')

  await app.tap('查看')
  await app.tap('修改')
  expect(app.text()).toContain(`驳回原因：${rejected.rejectReason}`)
  await app.tap('重新提交')
  await app.tap('确定')
  await app.tap('返回')
  expect(app.text()).toContain('审核中')
  await app.tap('撤销')
  await app.tap('确定')
  // Withdrawing removes the record itself, not just its state. It was the last one waiting at this
  // office, so the empty message appears.
  expect(store.examSessions.get(rejected.id)).toBeUndefined()
  expect(app.text()).toContain('暂无待审核的申请')
})

test('a new sign-up page is saved from its defaults, shared, and then edited as saved', async () => {
  const { app, pending, pick } = await openExams()
  approve(app.service, pending)
  await app.go('kaoJiXiangQing302', { id: pending.id })
  await app.tap('创建学员报名入口')
  await app.type('最多不超过50字', '寒假考级')
  await pick('考级开始时间', '27年1月22日')
  await app.tap('请选择考级结束时间')
  await app.turn('小时', '11')
  await app.tap('确认')
  await app.tap('添加考级时间')
  await app.tap('完成，并保存')
  // The exam time left as it was added blocks the save, and no request goes out until 删除本场 has
  // removed it.
  expect(app.sent('/geOrgSceneApply/setEntrance')).toEqual([])
  await app.tap('确定')
  await app.tap('删除本场')
  await app.tap('完成，并保存')
  await app.tap('确定')
  expect(app.text()).toContain('2027.01.22 09:00 - 2027.01.22 11:00')

  vi.spyOn(wechat, 'isPresent').mockReturnValue(true)
  const share = vi.spyOn(wechat, 'share').mockResolvedValue()
  await app.tap('分享')
  await app.tap('发送给微信好友')
  const { orgId, orgTeacherId } = getLogin
  expect(share.mock.calls[0][0].webpageUrl).toContain(
    `?&orgId=${orgId}&kaoJiId=${pending.id}&recommend_source=KJHDandsceneId=${pending.id}&recommend_orgTeachId=${orgTeacherId}`,
  )

  await app.tap('编辑')
  await app.tap('完成，并保存')
  await app.tap('确定')
  const saved = { title: '寒假考级', bmNum: 999 }
  // The second save changes nothing, so both requests must carry the same title and the `bmNum` of
  // 999, which was never typed here.
  expect(app.sent('/geOrgSceneApply/setEntrance')).toMatchObject([saved, saved])
  await app.back()
  expect(app.text()).toContain('查看学员报名入口')
})

test('tickets are mailed with the filters as shown, and saved one by one; a changed candidate is submitted again', async () => {
  const { app, store, ticketed, filterBy } = await openExams()
  const [candidate] = store.examCandidates.where('sessionId', ticketed.id)
  await app.go('kaoJiXiangQing302', { id: ticketed.id })
  await app.tap('报名记录(3)')
  await filterBy('二级')
  expect(app.sent('/kaoJi/getGeStuList').at(-1)).toMatchObject({ level: 2, specialty: '' })
  await app.tap('批量下载准考证')
  await app.type('请输入邮箱地址', 'chen@school.cn')
  await app.tap('确认发送')
  await app.tap('确定')
  // The two requests word the filters differently: the list is asked with the number 2 and an
  // empty text, the mail with 二级 and 不限 as they stand on screen.
  expect(app.sent('/kaoJi/examCardToEmail')).toMatchObject([{ level: '二级', specialty: '不限' }])
  // Only one of the three candidates passes the filter, so more names in the mail would mean that
  // it was dropped.
  expect([...store.mails].at(-1)!.rows.map(([name]) => name)).toEqual([candidate.name])

  vi.spyOn(album, 'savePicture').mockResolvedValue()
  await app.tap(candidate.name)
  await app.tap('下载准考证')
  expect(app.text()).toContain('学员准考证已保存到手机相册。')
  await app.tap('确定')
  await app.tap('修改')
  await app.type('请输入考级学员姓名', '张三')
  await app.tap('确认录入')
  expect(store.examCandidates.get(candidate.id)).toEqual({ ...candidate, name: '张三', pinyin: 'Zhang San' })
  await app.back()
  expect(app.text()).toContain('重新提交到考级办')
})

test('only an unpaid candidate is deleted, and tickets that are not generated are not mailed', async () => {
  const { app, store, open } = await openExams()
  const [paid, unpaid] = store.examCandidates.where('sessionId', open.id)
  await app.go('kaoJiXiangQing302', { id: open.id })
  await app.tap('报名记录(3)')
  await app.tap('批量下载准考证')
  expect(app.text()).toContain('请登录网页版')
  await app.tap('确定')
  const [first, second] = document.querySelectorAll<HTMLElement>('.delete')
  first.click()
  second.click()
  // Both delete buttons were clicked, but the question names the unpaid candidate, and the paid
  // one is still stored at the end. The text is polled because `click()` returns before the screen
  // has updated.
  await expect.poll(app.text).toMatch(new RegExp(`${unpaid.name},.*确定删除吗？`, 's'))
  await app.tap('确定')
  expect([paid, unpaid].map(({ id }) => !!store.examCandidates.get(id))).toEqual([true, false])
  expect(app.text()).not.toContain('确定删除吗？')
})

test('an ended session is filtered by the numeral of a level', async () => {
  const { app, ended, filterBy } = await openExams()
  await app.go('kaoJiXiangQing303', { id: ended.id })
  await app.tap('报名记录(5)')
  await filterBy('三级')
  // Here the level goes out as the numeral 三, whereas the ticketed session above is asked with the
  // number 2.
  expect(app.sent('/kaoJi/getGeStuList').at(-1)).toMatchObject({ level: '三', kaoJiResult: '' })
  expect(app.text()).toMatch(/报名记录\(1\).*未通过/s)
})

test('the archive starts in January, and takes chosen months whole', async () => {
  const { app } = await openExams()
  await app.tap('考级档案')
  await app.tap('开始日期')
  await app.tap('12月')
  await app.tap('确认')
  const days = (start: string) => ({ startDate: +new Date(start), endDate: +new Date('2026/12/16') })
  // The current month ends today and not on the 31st, so the end stays 2026/12/16 when 12月 is
  // chosen as the start.
  expect(app.sent('/kaoJi/getKaoJiDangAn')).toMatchObject([days('2026/01/01'), days('2026/12/01')])
  expect(app.text()).toContain('总计： 0人次')
})

test.each([
  ['开始日期', '2025年', '2025/01/01', '2025/12/31'],
  ['结束日期', '2025年', '2025/12/01', '2025/12/31'],
])('the archive spans twelve whole months at most: %s in %s', async (button, year, start, end) => {
  const { app, pick } = await openExams()
  await app.tap('考级档案')
  // In the first row a start of 2025/01 reaches to 2025/12 at most, so the end is drawn in from
  // 2026/12. In the second an end of 2025/12 lies before the start of 2026/01, so the start falls
  // back to that same month.
  await pick(button, year)
  const asked = () => app.sent('/kaoJi/getKaoJiDangAn').at(-1)
  expect(asked()).toMatchObject({ startDate: +new Date(start), endDate: +new Date(end) })
  // From 2025/01 or 2025/12 to 2026/12 is more than twelve months, and the start wasn't the end
  // chosen, so it moves up to 2026/01.
  await pick('结束日期', '2026年')
  expect(asked()).toMatchObject({ startDate: +new Date('2026/01/01'), endDate: +new Date('2026/12/16') })
})

test.each([
  ['applyKaoJi', '详细地址', 20, '提交申请'],
  ['applyOnceKaoJi', '考级地址', 30, '提交申请'],
  ['stuApplyEnter', '考级地点', 20, '完成，并保存'],
] as const)('%s shows a long address whole, and does not send it', async (state, name, most, button) => {
  const { app, pending } = await openExams()
  // Four characters eight times make 32, which is over both limits in the table, 20 and 30.
  const address = '很长的路'.repeat(8)
  // Bound before the spy is set, so that the mock can call the real method without calling itself.
  const answer = app.service.answer.bind(app.service)
  vi.spyOn(app.service, 'answer').mockImplementation(async (path, ...rest) => {
    const reply = await answer(path, ...rest)
    // The other fields are filled so that the length of the address is the complaint that shows.
    const filled = { foundingTime: 1, orgArea: 80, stuNum: 9, teacherNum: 2, profession: '国画', orgInfo: '用心' }
    const form = {
      ...filled,
      expectNum: 9,
      intentionTime: '一月',
      lifeareaName: address,
      addressInfo: '',
      addressDetail: '',
    }
    if (path.endsWith('/getBasicInfo')) Object.assign(reply!.body as object, form)
    return reply
  })
  approve(app.service, pending)
  await app.go(state, { kaoJiBanId: pending.officeId, geSceneApplyId: pending.id })
  expect(app.text()).toContain(address)
  await app.tap(button)
  expect(app.text()).toContain(`${name}过长，请不要超过${most}个字符`)
})

test('another student has his whole number, and not the photo of the first', async () => {
  const { app, store, open } = await openExams()
  const known = [...store.examCandidates].find(({ idCard }) => idCard.length === 18)!
  const hasPhoto = () => Boolean(document.querySelector('.registration-photo img'))
  async function choose(enrollId: number) {
    await app.tap('考级学员')
    await app.answer('selectStuFm', [{ enrollId, stuName: '某学员' } as ChosenStudent])
  }
  await app.go('kaoJiXiangQing302', { id: open.id })
  await app.tap('录入学员')
  const first = aStudent(store, '测小雨')
  await choose(first.id)
  for (const text of ['证件类型', '台胞证', '上传照片']) await app.tap(text)
  nextCapture(app.service, 1)
  await app.tap('拍照')
  await choose(first.id)
  expect(hasPhoto()).toBe(true)
  await choose(known.enrollId)
  expect([hasPhoto(), app.text()]).toEqual([false, expect.stringContaining(known.idCard)])
  // The document type 台胞证 stays from before, so the 18 characters filled in for the second student
  // exceed its limit of 8. They are shown whole, not cut, and refused only on entry.
  await app.tap('确认录入')
  expect(app.text()).toContain('台胞证过长，请不要超过8个字符')
})

test('a candidate is entered though the service knows neither him nor the headmaster', async () => {
  const { app, store, open } = await openExams()
  const answer = app.service.answer.bind(app.service)
  vi.spyOn(app.service, 'answer').mockImplementation(async (path, ...rest) =>
    /getStuKaoJiInfo|getHeadmaster/.test(path) ? { status: 200, body: null } : answer(path, ...rest),
  )
  await app.go('kaoJiXiangQing302', { id: open.id })
  for (const text of ['录入学员', '考级学员']) await app.tap(text)
  await app.answer('selectStuFm', [{ enrollId: aStudent(store, '测小雨').id, stuName: '测小雨' } as ChosenStudent])
  // With empty replies for both, the teacher and the birth date stay at their placeholders, while
  // the chosen name is still taken over.
  expect(app.text()).toMatch(/考级学员 ?测小雨.*指导老师 ?请选择指导老师.*请选择出生日期/)
})

test('the pickers answer with the student and the teacher that are tapped', async () => {
  const { app } = await openExams()
  const student = await app.ask('selectStu')
  // These are the initials of Han Xin Yi, so the search has to match by pinyin as well as by
  // characters.
  await app.type('搜索（学员姓名、昵称）', 'HXY')
  expect(app.text()).not.toContain('曹思琪')
  await app.tap('韩欣怡')
  expect(student.answer?.stuName).toContain('韩欣怡')

  const teacher = await app.ask('selectTeach', { teachId: getLogin.orgTeacherId })
  document.querySelector<HTMLElement>('[aria-checked=true]')!.click()
  await expect.poll(() => teacher.answer?.teachId).toBe(getLogin.orgTeacherId)
})
