/*
 * Follows new students from the registration code to the statistics, their export and the daily
 * bars. The QR component is mocked to print its text, so that a test can read the link and
 * register through it as a parent would. The data then passes through the same test service that
 * the lists read.
 */
import { expect, test, vi } from 'vitest'
import { registerByCode } from '#service/outside/newFamilies'
import { toast } from '@/app/prompts'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'

// The code is read as its text.
vi.mock('@/component/share/QrCode.vue', () => ({
  default: { props: ['text', 'logo'], render: ({ text }: { text: string }) => `<${text}>` },
}))

test('a parent registers by the code, and the record names teacher and referrer', async () => {
  const app = await openApp('newStuCode', { as: 'recruitment' })
  // The mocked code prints the link between angle brackets, from where it is taken anew on each
  // call.
  const link = () => /<(.*)>/.exec(app.text())![1]
  // The pattern ends after orgId: without a referrer no enrollId may be in the link.
  expect(link()).toMatch(/createStu-default\.html\?teachId=\d+&source=%E5%88%B0%E8%AE%BF&orgId=\d+$/)
  const { id: enrollId } = aStudent(app.service.store, '王大毛')
  async function chooseSource(source: string) {
    await app.tap('设置招生来源')
    await app.tap(source)
    await app.tap('确认')
  }
  await chooseSource('转介绍')
  await app.answer('selectStuFm', [
    { enrollId, stuName: '王大毛', name: '', age: 7, sex: '女', tel: '', fmRole: '妈妈' },
  ])
  expect(app.text()).toContain('推荐人：王大毛家长')
  const child = { name: '林小新', isBoy: true, age: 5, relationship: '爸爸', phone: '13977778888' }
  registerByCode(app.service, { link: link(), ...child })
  // The same child with the same phone is refused the second time, so the list below has one
  // record.
  expect(() => registerByCode(app.service, { link: link(), ...child })).toThrow('请勿重复登记')
  await chooseSource('地推活动')
  // The source has changed, yet the referrer chosen before is still at the end of the link.
  expect(decodeURIComponent(link())).toMatch(new RegExp(`source=地推活动&orgId=\\d+&enrollId=${enrollId}$`))

  await app.tap('新生记录')
  expect(app.text()).toMatch(/今天\s*已报名0人 未报名\d人\s*未报名\s*林小新.*?推荐：\s*王大毛\s*推广：\s*许老师/)
  await app.tap('推荐人')
  await app.answer('selectStuFm', [
    { enrollId, stuName: '王大毛', name: '', age: 7, sex: '女', tel: '', fmRole: '妈妈' },
  ])
  expect(app.text()).toContain('共1人')
})

test('the status narrows list, summaries and export alike', async () => {
  const app = await openApp('newStuStatistics', { as: 'recruitment' })
  // Without inputs the period runs from the first of January to today. The second page begins at
  // 50, the size of the first.
  expect(app.sent('/newEnroll/getNewStuStatisticsInfo').slice(0, 2)).toMatchObject([
    { startDate: '2026-01-01', endDate: '2026-12-16', index: 0, num: 50, referrerFilter: '' },
    { index: 50 },
  ])
  await app.tap('报名状态')
  // The last option is the status 未报名; the heading checked below must then no longer count the
  // enrolled.
  document.querySelector<HTMLElement>('.options button:last-child')!.click()
  // The number in the toast is the service's total, against which the rows and the mail are
  // measured.
  await expect.poll(() => toast.middle).toMatch(/^共筛选出\d+条记录$/)
  const count = Number(toast.middle.match(/\d+/))
  await app.settle()
  // Each row has this label once, so its occurrences count the rows of all loaded pages.
  expect(app.text().match(/招生：/g)).toHaveLength(count)
  expect(document.querySelector('.group-heading')!.textContent).not.toContain('已报名')

  await app.tap('导出')
  await app.type('请输入邮箱地址', 'xu@example.com')
  await app.tap('确认发送')
  await app.tap('确定')
  // The mail must hold the filtered records only, as many as the list shows.
  expect([...app.service.store.mails].at(-1)!.rows).toHaveLength(count)
})

test('a tapped bar opens the records of its own day', async () => {
  const app = await openApp('enrollStatistics', {
    as: 'recruitment',
    // Registered two days before the test's today, and so within the seven days that the bars
    // cover.
    prepare: ({ store }) => Object.assign(aStudent(store, '前天来的'), { createDate: '2026/12/14' }),
  })
  await app.tap('14日')
  expect(app.inputs()).toEqual({ startDate: '2026/12/14', endDate: '2026/12/14' })
  expect(app.text()).toContain('前天来的')
})
