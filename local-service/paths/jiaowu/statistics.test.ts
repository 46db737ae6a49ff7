/*
 * Asks for statistics with three different ends of the attendance period; the lesson period stays
 * at one day, so only that end can cause a refusal.
 */
import { expect, test } from 'vitest'
import { askAs } from '../../../test/service/askAs'
import { seedPeople } from '../../seed/people'
import { Service } from '../../service'

// Both ends count, so 1 to 7 March gives 7 days. A real date too far off meets the limit on days,
// while a text that is no date fails earlier, as bad parameters.
test.each([
  ['2026/03/07', { attendStatisticalData: { chuqin: { length: 7 } } }],
  ['2199/12/31', { errorMsg: '最多只能统计366天' }],
  ['abc', { error: 'BAD_PARAMS' }],
])('the statistics from 2026/03/01 until %s', async (attendEndTime, reply) => {
  const service = new Service({ seed: seedPeople })
  const [{ id: orgId }] = [...service.store.orgs]
  const day = '2026/03/01'
  const periods = { attendStartTime: day, attendEndTime, classhourStartTime: day, classhourEndTime: day }
  expect(await askAs(service, '13800000002')('/jiaowu/getStatisticalDatas', { orgId, ...periods })).toMatchObject(reply)
})
