/*
 * Loses the replies to writes in an app that runs against a simulated service, and checks what
 * happens when the same deed is submitted again. The tests that go through the screens arm
 * `loseNext` or `cutNext` before the tap that sends, then submit once more and look for the
 * question of `askIfUnanswered`. The count of `app.sent` shows whether a second request went out,
 * the booked money whether the first was made. The last group calls `change` directly to test whom
 * a note concerns and how long it stands.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { openPrompts, toast } from '@/app/prompts'
import { dayLength } from '@/service/values/days'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aStudent } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'
import { openTransferSchool } from '../../../test/schools/openTransferSchool'
import { aTrialSchool } from '../../../test/schools/trialSchool'
import { getLogin } from './environment'
import { change } from './requests'

const question = '未收到处理结果'
const goOn = '已核对，继续提交'

afterEach(() => {
  vi.restoreAllMocks()
})

describe('a top-up of 400', () => {
  const path = '/charge/createchargeunpaid'
  const amount = '请填写本次补缴金额'

  // The store counts in cents and the form in yuan: with 10_000 paid before, a booked '400' brings
  // `paid` to 50_000. `open` is handed out so that a test can return to the same charge.
  async function fillIn() {
    const school = await openFeeSchool()
    const { app, enrollId } = school
    const chargeId = school.aCharge({ paidCents: 10_000 }).id
    async function open() {
      await app.go('TU43PayExtra', { chargeId, enrollId })
      await app.type(amount, '400')
    }
    await open()
    async function taps(...texts: string[]) {
      for (const text of texts) await app.tap(text)
    }
    return { ...school, chargeId, open, taps }
  }

  test('that was cut off is not taken for booked when other money has come since', async () => {
    const { app, store, chargeId, paid, taps } = await fillIn()
    app.service.cutNext(path)
    await taps('完成补缴', '确定')
    store.cashFlow.add({ ...store.cashFlow.find((entry) => entry.chargeId === chargeId)!, id: undefined })
    await taps('完成补缴')
    expect(app.text()).toMatch(/12月16日 10:3\d 为测小雨提交的学员登记、缴费或退费未收到处理结果/)
    await taps(goOn)
    expect(app.text()).toContain('应补余款已有变化')
    await taps('确定', '完成补缴')
    // 10_000 at the start, 10_000 from the copied entry and 40_000 from one top-up. `cutNext` thus
    // stops a write before it is booked, whereas `loseNext` loses only the reply.
    expect(paid()).toEqual([60_000])
  })

  test('is checked on the student’s fees above the form, which stays as typed and asks again', async () => {
    const { app, enrollId, field, taps } = await fillIn()
    app.service.loseNext(path)
    await taps('完成补缴', '确定', '完成补缴', '先去核对')
    expect(app.history()).toEqual(['blank', 'TU43PayExtra', 'TU42stustatus'])
    // `Withheld` ends the flow silently, so neither a toast nor a prompt may be left over the
    // fees.
    expect([app.inputs(), toast.middle, openPrompts.length]).toEqual([
      { enrollId, tabindex: 4, showsOtherFees: true },
      '',
      0,
    ])
    await app.back()
    expect(field(amount).value).toBe('400')
    await taps('完成补缴')
    expect(app.text()).toContain(question)
    // Going back closes the question without an answer, which counts as not sending: no record
    // opens and the form stays.
    await app.back()
    expect([app.sent(path).length, app.screen()]).toEqual([1, 'TU43PayExtra'])
  })

  test('is asked about at no other student’s, and still asked about afterwards', async () => {
    const { app, store, courseId, paid, open, taps } = await fillIn()
    app.service.loseNext(path)
    await taps('完成补缴', '确定')
    const { id: enrollId } = aStudent(store, '林小溪')
    const { id: chargeId } = aCharge(store, { enrollId, courseId, paidCents: 10_000 })
    await app.go('TU43PayExtra', { chargeId, enrollId })
    await app.type(amount, '200')
    await taps('完成补缴')
    // The second request went out unasked, because `isOfOther` passes over a note with a different
    // `enrollId`.
    expect(app.sent(path)).toHaveLength(2)
    await open()
    await taps('完成补缴')
    expect([app.text().includes(`为测小雨提交的学员登记、缴费或退费${question}`), paid()]).toEqual([true, [50_000]])
  })

  test('shows on its own form what is paid and owed since', async () => {
    const { app, field, taps } = await fillIn()
    app.service.loseNext(path)
    await taps('完成补缴', '确定')
    expect([app.text(), field(amount).value]).toEqual([expect.stringMatching(/已缴金额 \(元\) ?500/), '400'])
  })

  test('that a gateway gave up on is told in its words, and asked about in a form opened anew', async () => {
    const { app, paid, open, taps } = await fillIn()
    const answer = app.service.answer.bind(app.service)
    vi.spyOn(app.service, 'answer').mockImplementation(async (...request) => {
      // The real answer runs first, so the top-up is booked before its reply is turned into a 504.
      const reply = await answer(...request)
      return request[0] === path ? { status: 504, body: { message: '网关超时' } } : reply
    })
    await taps('完成补缴')
    expect(app.text()).toMatch(/网关超时 本次操作可能已经生效/)
    await taps('确定')
    await app.go('my.enrollHome')
    await open()
    await taps('完成补缴')
    expect([app.text().includes(question), paid()]).toEqual([true, [50_000]])
  })
})

test('a trial charge whose reply was lost is checked among the trial charges', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { enrollId, income } = aTrialSchool(app.service.store)
  async function buy() {
    await app.go('orderTryCoursePack', { enrollId })
    for (const step of ['陶艺一班', '轮滑一班', '确定预约', '三合一', '保存']) await app.tap(step)
  }
  app.service.loseNext('/chargeTryClsh/addTryCourseCharge')
  await buy()
  for (const step of ['确定', '保存', '先去核对']) await app.tap(step)
  // A single 19_900 means that the write was made and the second 保存 sent nothing. `openRecord`
  // picks this list by the path, before it would fall back on the student's page.
  expect([app.screen(), income()]).toEqual(['tryCourseChargeList', [['试课', 19_900]]])
  expect(app.text()).toContain('三合一')
})

// `openRecord` opens the books only for a role with `gl_finance_tag`; for others the fee is shown
// on the student's page.
test.each([
  ['headmaster', 'liuShui'],
  ['recruitment', 'TU42stustatus'],
] as const)('a changed fee is checked by %s on %s', async (as, list) => {
  const { app, store, enrollId, teacherId: handmanId } = await openFeeSchool([], as)
  const terms = { inOut: '流入', type: '活动', cents: 5000, date: '2026/12/10', payType: '现金' } as const
  const orgId = Number(getLogin.orgId)
  const { id } = store.cashFlow.add({ ...terms, orgId, enrollId, handmanId, remarks: '', madeAt: 0 })
  await app.go('shouRuDetails', { id })
  await app.type('流水金额', '60')
  app.service.loseNext('/paymentEnroll/updateLiuShui')
  for (const step of ['保存', '确定']) await app.tap(step)
  await app.type('流水金额', '70')
  for (const step of ['保存', '先去核对']) await app.tap(step)
  expect([app.history(), app.text()]).toEqual([['blank', 'shouRuDetails', list], expect.stringMatching(/60\.00/)])
})

test('a batch postponement whose reply was lost does not move the lessons again unasked', async () => {
  const path = '/adjustClassHour/postponeClassHours'
  const button = '批量顺延课时（班级结束日期将顺延）'
  const { app, taps } = await openTransferSchool()
  async function postpone(day: string) {
    await app.go('ACHClassHours', { type: '顺延' })
    await taps('起始日期', day, '确认', '下一步：选择课时', button, '确定')
  }
  app.service.loseNext(path)
  await postpone('19日')
  while (openPrompts.length) await taps('确定')
  // Another starting day makes no difference: notes are compared by sender and deed, not by what
  // was sent.
  await postpone('26日')
  expect(app.text()).toContain('提交的课时调整未收到处理结果')
  await taps('先去核对')
  expect([app.sent(path).length, app.screen()]).toEqual([1, 'ACHClassHours'])
})

// `opener` is tapped first where the text field has to be brought up, and `list` is the screen
// that 先去核对 opens. Without a `list` the question just closes over the form.
test.each([
  {
    path: '/newEnroll/updateEnrollFollowUpRecord',
    deed: '跟进记录',
    state: 'TU42stustatus',
    opener: '添加',
    placeholder: '请填写跟进记录',
    button: '保存',
  },
  {
    path: '/homepage/addUserShare',
    deed: '动态',
    state: 'pushZophSQ',
    placeholder: '你想说的话...',
    button: '发布',
    list: 'ZophSQ',
  },
] as const)('the text of $deed is asked about, kept, and sent again on request', async (form) => {
  const { app, enrollId, field } = await openFeeSchool()
  await app.go(form.state, { enrollId, tabindex: 2 })
  if (form.opener) await app.tap(form.opener)
  await app.type(form.placeholder, '很满意')
  app.service.loseNext(form.path)
  for (const step of [form.button, '确定', form.button]) await app.tap(step)
  expect(app.text()).toContain(`提交的${form.deed}${question}`)
  await app.tap('先去核对')
  if (form.list) {
    expect([app.screen(), app.text().includes('很满意')]).toEqual([form.list, true])
    await app.back()
  }
  expect([app.sent(form.path).length, field(form.placeholder).value]).toEqual([1, '很满意'])
  for (const step of [form.button, goOn]) await app.tap(step)
  expect(app.sent(form.path)).toHaveLength(2)
})

describe('the note of a write', () => {
  const path = '/user/submitComplaint'
  // Turns the end of a write into a word, 'made' or the error's name, so that a rejection can be
  // compared like a result and is handled while the test goes on tapping.
  const outcome = (sent: Promise<unknown>) =>
    sent.then(
      () => 'made',
      ({ name }) => name,
    )
  const send = () => outcome(change(path, { content: '太慢了' }))

  async function open() {
    const app = await openApp('blank', { as: 'headmaster' })
    return {
      ...app,
      async lose() {
        app.service.loseNext(path)
        expect(await send()).toBe('LostReply')
      },
      // Sends a write and tells whether the question came. It is answered with 先去核对, which keeps
      // the note for later calls and must send nothing. Without a question the write really goes
      // out.
      async isAsked(sending: () => Promise<unknown> = send) {
        const before = app.sent().length
        const sent = sending()
        await app.settle()
        const isAsked = app.text().includes(question)
        if (isAsked) {
          await app.tap('先去核对')
          expect([await sent, app.sent().length]).toEqual(['Withheld', before])
        }
        return isAsked
      },
    }
  }

  test('is put before its user alone, in whichever institution if it is his own affair', async () => {
    const app = await open()
    await app.lose()
    const { id, orgId } = getLogin
    getLogin.id = 0
    expect(await app.isAsked()).toBe(false)
    // The same user in another institution: a complaint is among `ownDeeds`, so `sender` leaves
    // the institution out.
    Object.assign(getLogin, { id, orgId: 0 })
    expect(await app.isAsked()).toBe(true)

    // This one is noted while `getLogin.orgId` is 0. The `orgId` in the body plays no part in
    // `sender`, so back in the first institution the note belongs to another sender.
    const share = () => outcome(change('/homepage/addUserShare', { orgId, comment: '你好', medias: [] }))
    app.service.loseNext('/homepage/addUserShare')
    await share()
    getLogin.orgId = orgId
    expect(await app.isAsked(share)).toBe(false)
  })

  test('holds only for its kind, and for a week', async () => {
    const app = await open()
    await app.lose()
    const post = { orgId: getLogin.orgId, comment: '你好', medias: [] }
    expect(await app.isAsked(() => change('/homepage/addUserShare', post))).toBe(false)
    // 6.9 days are within the week, and 0.2 more make 7.1. The question in between doesn't renew
    // the note, which keeps its `at`.
    vi.setSystemTime(Date.now() + 6.9 * dayLength)
    expect(await app.isAsked()).toBe(true)
    vi.setSystemTime(Date.now() + 0.2 * dayLength)
    expect(await app.isAsked()).toBe(false)
  })

  // Going on removes the old note, and the new request leaves its own only if it gets no answer. A
  // refusal counts as an answer, also that of a ticket.
  test.each([
    ['made', false],
    ['Refusal', false],
    ['TicketRefused', false],
    ['LostReply', true],
  ])('after going on and %s, asks again: %s', async (end, asksAgain) => {
    const app = await open()
    await app.lose()
    if (end === 'Refusal') app.service.refuseNext(path, '不行')
    if (end === 'TicketRefused') getLogin.ticket = 'old'
    if (end === 'LostReply') app.service.cutNext(path)
    const sent = send()
    await app.settle()
    await app.tap(goOn)
    expect([await sent, await app.isAsked()]).toEqual([end, asksAgain])
  })

  test('raises no question while its request is under way, and outlasts the answer to another', async () => {
    const app = await open()
    app.service.loseNext(path)
    // `loseNext` strikes the first request. The second isn't held back, as the first is still in
    // `underWay`, and its answer removes only its own id.
    expect(await Promise.all([send(), send()])).toEqual(['LostReply', 'made'])
    expect(await app.isAsked()).toBe(true)
  })

  test('stands after the app was killed while it waited', async () => {
    const app = await open()
    const sent = send()
    // Copied without awaiting, so the note must be stored before `change` first waits. Once the
    // answer has removed the note, the copy brings back what a killed app would find at its next
    // start.
    const stored = { ...localStorage }
    await sent
    for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value)
    expect(await app.isAsked()).toBe(true)
  })

  // The first can't be parsed, the second has no `filter`, and the entries of the third have no
  // `at`, so that their age is NaN and they drop out. The new note then overwrites the damage.
  test.each(['{', '{}', '[null,3]'])('is kept though the storage holds %s', async (damaged) => {
    const app = await open()
    localStorage.setItem('unansweredWrites', damaged)
    await app.lose()
    expect(await app.isAsked()).toBe(true)
  })

  test('is kept for the run when the storage is full', async () => {
    const app = await open()
    // `setItem` throws and `getItem` finds nothing, so the question can come only from `unstored`.
    vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => expect.fail('full') })
    await app.lose()
    const sent = send()
    await app.settle()
    await app.tap(goOn)
    expect(await sent).toBe('made')
  })
})
