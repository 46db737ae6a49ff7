/*
 * Opens edit forms in the app, changes the stored record behind them as a colleague would, and
 * checks what a save then leaves in the store. The table `forms` says for each form how it is
 * opened, where its record is and which fields the two sides change, and one parametrised test
 * takes them all through the same steps. The tests after it cover an amount or payer changed by
 * both sides, a save that is refused or loses its reply, leaving the form, and a record that is
 * gone.
 */
import { expect, test, vi } from 'vitest'
import type { Store } from '#service/store'
import { go } from '@/app/history'
import { announce } from '@/service/remote/announcements'
import { openApp } from '../../../test/app/openApp'
import { aStandard, aStudent, termPack } from '../../../test/schools/builders'
import { sampleRound } from '../../../test/schools/matchRound'
import { aTrialSchool } from '../../../test/schools/trialSchool'

/**
 * The sign of `cents` follows the direction: 120 yuan are 12000 when they come in and -12000 when
 * they go out. The alert about a disputed amount quotes this 120.
 */
const anEntry = (store: Store, inOut: '流入' | '流出' = '流入') =>
  store.cashFlow.add({
    ...{ orgId: [...store.orgs][0].id, handmanId: [...store.orgTeachers][0].id, inOut, date: '2026/12/10' },
    ...{ type: inOut === '流入' ? '活动' : '其他支出', cents: inOut === '流入' ? 12_000 : -12_000, payType: '现金' },
    ...{ remarks: '', madeAt: 0 },
  })

/**
 * `theirs` and `mine` have to touch different fields, because the test expects both in the record
 * after the save.
 */
interface Form {
  open: () => Promise<void>
  /**
   * Called once to change the stored object in place and again after the save to check it.
   */
  record: () => object
  /** What a colleague changes meanwhile. */
  theirs: object
  typed: [label: string, text: string]
  /** What that changes. */
  mine: object
  /**
   * The text of the button that saves; without it the test taps '保存'.
   */
  save?: string
}

/**
 * Each function needs the store of an app that is already open, as it adds or finds its record
 * there. The keys become the names of the tests.
 */
const forms: Record<string, (store: Store) => Form> = {
  'an entry of the cash flow'(store) {
    const { id } = anEntry(store)
    return {
      open: () => go('shouRuDetails', { id }),
      record: () => store.cashFlow.get(id)!,
      theirs: { cents: 77_700 },
      typed: ['点击添加摘要', '补录'],
      mine: { remarks: '补录' },
    }
  },
  'an expense of the first ledger'(store) {
    const { id } = anEntry(store, '流出')
    return {
      open: () => go('zhiChuDetails', { id }),
      record: () => store.cashFlow.get(id)!,
      theirs: { cents: -77_700 },
      typed: ['备注（选填）', '补录'],
      mine: { remarks: '补录' },
    }
  },
  'a trial charge'(store) {
    const { aTrialCharge } = aTrialSchool(store)
    const { id } = aTrialCharge()
    return {
      open: () => go('tryCourseChargeInfo', { tryCourseChargeId: id }),
      record: () => store.trialCharges.get(id)!,
      theirs: { hours: 5, endDate: '2027/01/31' },
      typed: ['备注(选填)', '老生介绍'],
      mine: { remarks: '老生介绍' },
    }
  },
  'a fee standard'(store) {
    // The colleague adds a pack with the id 92 beside this one, so a whole list changes while the
    // user edits only the name.
    const term = { ...termPack, id: 91, giveNum: 0 }
    const { id } = aStandard(store, { unitPriceStandard: '120', pricePack: [term] })
    return {
      open: () => go('addPricestandard', { editPriceId: id }),
      record: () => store.priceStandards.get(id)!,
      theirs: { unitPriceStandard: '150', pricePack: [term, { ...term, id: 92, name: '年费' }] },
      typed: ['名称', '陶艺标准'],
      mine: { name: '陶艺标准' },
    }
  },
  "a competition's link"(store) {
    const { key, link } = sampleRound(store)
    // `mine` below spreads the stored `training`, so the check also covers that its other parts
    // stay when the text is changed.
    return {
      open: () => go('editEnrollEnterInfo', key),
      record: () => store.matchLinks.get(link.id)!,
      theirs: { fees: link.fees.map((fee) => ({ ...fee, cents: 19_900 })) },
      typed: ['请输入培训安排', '每周六下午'],
      mine: { training: { ...link.training, text: '每周六下午' } },
      save: '完成，并保存',
    }
  },
  'the page for entering a session'(store) {
    const session = [...store.examSessions].find(({ state, entrance }) => state === '已通过' && entrance)!
    return {
      open: () => go('stuApplyEnter', { geSceneApplyId: session.id, isSaved: true }),
      // Reads `entrance` through the session found above, not by id, so the check after the save
      // relies on that session being changed in place.
      record: () => session.entrance!,
      theirs: { bmNum: 40 },
      typed: ['请输入考级地点', '二楼画室'],
      mine: { address: '二楼画室' },
      save: '完成，并保存',
    }
  },
  'a rejected application'(store) {
    const { id, officeId } = [...store.examSessions].find(({ state }) => state === '已驳回')!
    return {
      open: () => go('applyOnceKaoJi', { kaoJiBanId: officeId, kaoJiBoHui: true, geSceneApplyId: id }),
      record: () => store.examSessions.get(id)!,
      theirs: { expectNum: '33' },
      typed: ['详细地址', '二楼画室'],
      mine: { addressDetail: '二楼画室' },
      save: '重新提交',
    }
  },
  'a candidate'(store) {
    // Takes the third session and its first candidate. Both have to be in the sample data, or the
    // destructuring and the reads of `session.id` throw.
    const [, , session] = store.examSessions
    const [{ id }] = store.examCandidates.where('sessionId', session.id)
    return {
      open: () => go('entryStu', { geSceneApplyId: session.id, geOrgId: session.officeId, kaoJiStuId: id }),
      record: () => store.examCandidates.get(id)!,
      theirs: { specialty: '漫画' },
      typed: ['例：Yun Xu', 'Ou Yang'],
      mine: { pinyin: 'Ou Yang' },
      save: '确认录入',
    }
  },
}

test.each(Object.entries(forms))('%s keeps what a colleague has changed meanwhile', async (_, formOf) => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { open, record, theirs, typed, mine, save = '保存' } = formOf(app.service.store)
  await open()
  // The form has to be loaded before the record changes; otherwise it would open with the
  // colleague's values, and there would be nothing to merge.
  await app.settle()
  // No `announce` follows, so the change has to be found by the save itself.
  Object.assign(record(), theirs)
  await app.type(...typed)
  await app.tap(save)
  // Sending the form back whole, as it was opened, would lose `theirs`; taking the stored record
  // instead would lose `mine`.
  expect(record()).toMatchObject({ ...theirs, ...mine })
})

test('an amount that a colleague has corrected too is decided on again', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { id } = anEntry(store)
  await app.go('shouRuDetails', { id })
  Object.assign(store.cashFlow.get(id)!, { cents: 77_700 })
  // Opened with 120, stored as 777, typed as 130: all three differ, which is what `follow` calls
  // disputed. It puts 777 into the form, shows the alert and returns false, so nothing is sent.
  await app.type('流水金额(元)', '130')
  await app.tap('保存')
  expect(app.text()).toContain('流水金额已由120元变为777元，请核对后再保存。')
  expect(store.cashFlow.get(id)!.cents).toBe(77_700)
  await app.tap('确定')
  // The stored 777 now counts as what was opened. Typing 130 again is therefore an ordinary edit,
  // and the save stores 13000 cents.
  await app.type('流水金额(元)', '130')
  await app.tap('保存')
  expect(store.cashFlow.get(id)!.cents).toBe(13_000)
})

test('a payer whom a colleague has entered meanwhile stays, and the user is told', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { id } = anEntry(store)
  const [mine, theirs] = ['测小雨', '测小雪'].map((name) => aStudent(store, name))
  await app.go('shouRuDetails', { id })
  await app.tap('缴费学员(选填)')
  const chosen = { stuName: '测小雨', name: '小雨', age: 7, sex: '女', tel: '', fmRole: '' } as const
  await app.answer('selectStuFm', [{ enrollId: mine.id, ...chosen }])
  // The colleague's choice comes after the user's and before the save, so both have moved away
  // from an entry that was added without a payer.
  Object.assign(store.cashFlow.get(id)!, { enrollId: theirs.id })
  await app.tap('保存')
  // The colleague's student has to come before the notice in the text, and the empty list below
  // shows that the user's choice was not sent.
  expect(app.text()).toMatch(/测小雪.*缴费学员已有变化/)
  expect(app.sent('/paymentEnroll/updateLiuShui')).toEqual([])
})

test('a save that fails leaves the form to follow the next colleague too', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { id } = anEntry(store)
  await app.go('shouRuDetails', { id })
  await app.type('点击添加摘要', '补录')
  Object.assign(store.cashFlow.get(id)!, { cents: 77_700 })
  app.service.refuseNext('/paymentEnroll/updateLiuShui', '稍后再试')
  for (const step of ['保存', '确定']) await app.tap(step)
  // The refused save has already made 777 both the form's amount and what counts as opened, so 888
  // is simply taken over. Were 120 still the opened amount, 777 would look like the user's own
  // edit and 888 would be disputed.
  Object.assign(store.cashFlow.get(id)!, { cents: 88_800, payType: '微信' })
  await app.tap('保存')
  expect(store.cashFlow.get(id)).toMatchObject({ cents: 88_800, payType: '微信', remarks: '补录' })
})

test('after a lost reply the form follows what was stored, and nothing is left to save', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { id } = anEntry(app.service.store)
  await app.go('shouRuDetails', { id })
  await app.type('流水金额(元)', '130')
  app.service.loseNext('/paymentEnroll/updateLiuShui')
  // The second '保存' asks for the record again and finds 130 there. That is now both the opened and
  // the typed amount, so no edit remains.
  for (const step of ['保存', '确定', '保存']) await app.tap(step)
  expect(app.text()).toContain('请修改后再保存！')
})

test("what only a colleague has changed isn't asked about when the form is left", async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { id } = anEntry(store, '流出')
  await app.go('zhiChuDetails', { id })
  Object.assign(store.cashFlow.get(id)!, { cents: -77_700 })
  announce('anything')
  await app.settle()
  // The form shows the new amount before any save. Compared with what was first loaded, it would
  // pass for an edit by the user.
  expect(app.text()).toContain('777')
  await app.back()
  // A single step back reaches 'blank'; a question about unsaved changes would have kept the form
  // open.
  expect(app.screen()).toBe('blank')
})

test('a form is left when its record is gone', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { id } = anEntry(store)
  await app.go('shouRuDetails', { id })
  await app.type('点击添加摘要', '补录')
  store.cashFlow.remove(id)
  await app.tap('保存')
  expect(app.text()).toContain('该流水记录不存在或已被删除')
  await app.tap('确定')
  // Confirming the alert leaves the form, and no update was sent for the removed entry.
  expect([app.screen(), app.sent('/paymentEnroll/updateLiuShui')]).toEqual(['blank', []])
})

test('a record that is answered with null by now is gone too', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const standard = aStandard(app.service.store, { pricePack: [{ ...termPack, id: 91, giveNum: 0 }] })
  await app.go('addPricestandard', { editPriceId: standard.id })
  await app.type('名称', '陶艺标准')
  // Set only after the form has loaded, so the null goes to the request that the save makes. A
  // successful status without a record has to end like a removed record.
  vi.spyOn(app.service, 'answer').mockResolvedValueOnce({ status: 200, body: null })
  await app.tap('保存')
  expect(app.text()).toContain('该内容不存在或已被删除')
  await app.tap('确定')
  expect(app.screen()).toBe('blank')
})
