/*
 * Checks the export action from request to mailbox, with a report of the test's own in the shared
 * list. One test follows the rows into a readable mail; the other goes through refusals and
 * expects neither a mail nor a remembered address.
 */
import { expect, onTestFinished, test } from 'vitest'
import { askAs } from '../../../test/service/askAs'
import { Refused } from '../../context'
import mailbox from '../../outside/mailbox'
import { type Report, reports } from '../../report'
import { seed } from '../../seed/index'
import { Service } from '../../service'

/**
 * The report goes to the front because the action takes the first one whose exportType matches.
 * The list is shared by the module, so each test takes its report out again when it finishes.
 */
function setUp(rows: Report['rows']) {
  reports.unshift({ exportType: '支出', columns: ['名称', '金额'], rows })
  onTestFinished(() => void reports.shift())
  const service = new Service({ seed })
  const [{ id: orgId }] = service.store.orgs
  // Months count from 0 here, so 8 is September. The dates travel as JSON text, as they would in a
  // request.
  const range = { startDate: new Date(2026, 8, 1).toJSON(), endDate: new Date(2026, 8, 30).toJSON() }
  const sent = { exportType: '支出', orgId, ...range, search: '画纸', mail: 'chen@school.cn', isRecordMail: true }
  const exportAs = (phone: string, more = {}) => askAs(service, phone)('/admin/export', { ...sent, ...more })
  return { service, exportAs }
}

test("the mail holds the report's rows, and can be read", async () => {
  const { service, exportAs } = setUp(({ search }) => [[search, 120]])
  await exportAs('13800000001')
  expect(mailbox.sections(service)).toMatchObject([
    {
      title: expect.stringMatching(/支出 2026\/09\/01–2026\/09\/30.*chen@school.cn/),
      rows: [{ text: '画纸', note: '金额：120' }],
    },
  ])
})

test.each([
  ['a stranger', '13800000005', {}],
  ['no address', '13800000001', { mail: 'chen' }],
  ['a range that ends before it starts', '13800000001', { endDate: new Date(2026, 7, 1).toJSON() }],
  ['what the report refuses', '13800000001', { search: '工资' }],
])('nothing is mailed or remembered for %s', async (_, phone, more) => {
  const { service, exportAs } = setUp(({ search }) => {
    if (search === '工资') throw new Refused('没有权限')
    return []
  })
  expect((await exportAs(phone, more)).errorMsg).toBeTruthy()
  expect([...service.store.mails]).toEqual([])
  // The prefix matches both the full address and the bare 'chen' of the malformed case.
  expect(service.store.users.filter(({ mail }) => mail.startsWith('chen'))).toEqual([])
})
