/*
 * Tests the exam requests against a seeded service, with the exam office and the parents played by
 * the helpers from outside. The first test follows one session through submission, later changes,
 * tickets and a full quota; the others cover refusals and the right to look. Steps within a test
 * build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import { askAs } from '../../../test/service/askAs'
import { approve, issueTickets } from '../../outside/examOffices'
import { payExamFee, sendPhoto, signUp } from '../../outside/examParents'
import { seed } from '../../seed/index'
import { Service } from '../../service'

/**
 * The sessions are picked by their position in the seed, with the third slot as the open one.
 * candidates is a function so that each call reads the store again, including later sign-ups.
 */
function setUp() {
  const service = new Service({ seed })
  const [ended, , open, pending] = service.store.examSessions
  const candidates = () => service.store.examCandidates.where('sessionId', open.id)
  return { service, ask: askAs(service, '13800000001'), orgId: open.orgId, ended, open, pending, candidates }
}

test('a submission takes those who are ready, and one who signs up later asks for another', async () => {
  const { service, ask, orgId, open, candidates } = setUp()
  const submit = () => ask('/kaoJi/submitDataToGe', { orgId, id: open.id })
  // Relies on the seed's order: only the first candidate is ready, as the expected [true, false,
  // false] shows.
  const [first, unpaid, withoutPhoto] = candidates()
  expect(() => issueTickets(service, open)).toThrow('尚未提交')
  expect(await submit()).toMatchObject({ result: true })
  expect(candidates().map(({ isSubmitted }) => !!isSubmitted)).toEqual([true, false, false])

  // Payment alone already asks for another submission, before the photo arrives.
  for (const candidate of [unpaid, withoutPhoto]) payExamFee(service, candidate)
  expect(open.submitState).toBe('重新提交')
  sendPhoto(service, withoutPhoto)
  expect(await submit()).toMatchObject({ result: true })

  // The same student may enter twice, but not with the same specialty.
  const entry = { sessionId: open.id, enrollId: first.enrollId, idCard: first.idCard, level: 1 }
  expect(() => signUp(service, { ...entry, specialty: first.specialty })).toThrow('请勿重复录入')
  signUp(service, { ...entry, specialty: '漫画' })
  expect(open.submitState).toBe('重新提交')
  // Three tickets, not four: the entry for 漫画 came after the second submission.
  expect(issueTickets(service, open)).toBe('已生成3张准考证')
  // Three seeded candidates and the one for 漫画 fill a quota of 4, so the next entry is refused.
  open.entrance!.bmNum = 4
  expect(() => signUp(service, { ...entry, specialty: '硬笔' })).toThrow('名额已满')
})

test('what is approved, paid or ended stays as it is', async () => {
  const { service, ask, orgId, ended, pending, candidates } = setUp()
  approve(service, pending)
  const [paid, unpaid] = candidates()
  const [examined] = service.store.examCandidates.where('sessionId', ended.id)
  // Each row breaks one rule. The odd fee is half a unit above what is due, neither nothing nor
  // the full amount.
  for (const [path, params, refusal] of [
    ['/kaoJi/delKaoJiRecord', { orgId, id: pending.id }, '不能撤销'],
    ['/kaoJi/delGeStu', { orgId, id: paid.id }, '不能删除'],
    ['/kaoJi/chargeStu', { id: unpaid.id, fee: unpaid.feeCents / 100 + 0.5 }, '只能为0'],
    ['/kaoJi/chargeStu', { id: examined.id, fee: 0 }, '考级已结束'],
  ] as const) {
    expect((await ask(path, params)).errorMsg).toContain(refusal)
  }
})

test("beside the heads, only those who are put in charge see an institution's exams", async () => {
  const { service, orgId, candidates } = setUp()
  const member = service.store.orgTeachers.find((each) => each.orgId === orgId && each.phone === '13800000003')!
  const look = () => askAs(service, member.phone)('/kaoJi/getGeStuDetail', { id: candidates()[0].id })
  expect((await look()).errorMsg).toContain('尚无此权限')
  // Changes the stored member directly, so the same request succeeds on its second try.
  member.isKaoJiAdmin = true
  expect(await look()).toMatchObject({ feeState: '已缴费' })
})
