/*
 * Plays the bookkeeping of a school through its screens: entering income and expenses, listing
 * them by month, correcting or deleting an entry, and the separate ledger of expenses. Each test
 * opens an app of its own and adds entries or students straight to the store where it needs them.
 * What is checked is the text on the screen, the requests sent and the records stored. Lost, cut
 * and refused replies are arranged just before the tap that they are meant for.
 */
import { describe, expect, test } from 'vitest'
import type { CashFlowEntry } from '#service/records'
import { toast } from '@/app/prompts'
import { platform } from '@/records/cashFlow'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'

const listPath = '/admin/getLiuShuiInfo'

async function openSchool() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const [{ id: orgId }] = store.orgs
  const [{ id: handmanId }] = store.orgTeachers
  // Without arguments this is a cash income of 50.00, as 5_000 cents. The given fields come last
  // and win; an expense has to bring both its direction and its negative cents.
  const anEntry = (given: Partial<CashFlowEntry> = {}) =>
    store.cashFlow.add({
      ...{ orgId, handmanId, inOut: '流入', type: '活动', cents: 5_000, date: '2026/12/10', payType: '现金' },
      ...{ remarks: '', madeAt: 0, ...given },
    })
  return { ...app, store, anEntry, field: (placeholder: string) => app.find(placeholder) as HTMLInputElement }
}

test('an expense is entered, and corrected by a reversal and a new entry', async () => {
  const app = await openSchool()
  await app.go('admin')
  await app.tap('记账')
  await app.tap('添加支出(流出)')
  async function refusedWith(text: string) {
    await app.tap('保存')
    expect(app.text()).toContain(text)
    await app.tap('确定')
  }
  await refusedWith('请选择流水类型！')
  await app.tap('房租')
  await refusedWith('请填写分摊年限！')
  await app.type('分摊月份', '999')
  // The months are capped while typing: 999 becomes 240.
  expect(app.field('*若为0，则不分摊').value).toBe('240')
  await app.type('分摊月份', '0')
  // The question is now about the amount, so 0 months was taken as an answer, unlike an empty
  // field.
  await refusedWith('请填写流水金额！')
  await app.type('请填写流水金额', '12000')
  await app.tap('保存')
  // The second request shows that the admin screen loads its figures again after the entry was
  // saved.
  expect([app.screen(), app.sent('/admin/getInfo').length]).toEqual(['admin', 2])
  expect(app.text()).toContain('添加成功')

  document.querySelector<HTMLElement>('.bar-chart button:last-child')!.click()
  await app.settle()
  // Reads the outflow from December's subtotal; a missing subtotal makes the match null and fails
  // the test.
  const spent = () => Number(/2026年12月小计：流入[\d.]+\s流出([\d.]+)/.exec(app.text())![1])
  const before = spent()
  expect(app.text()).toContain('线下课程')
  expect(app.text()).toMatch(/退费 ?-300\.00/)
  await app.tap('-12000.00')
  await refusedWith('请修改后再保存！')
  await app.type('流水金额(元)', '123456789')
  await refusedWith('(正数或零，最多保留两位小数)')
  // The third decimal is cut off, not rounded: 10000.009 is booked as 10000.00 and not as
  // 10000.01.
  await app.type('流水金额(元)', '10000.009')
  await app.tap('保存')
  expect(app.text()).toMatch(/房租 ?-10000\.00.*房租 冲红 ?\+12000\.00.*房租 ?-12000\.00/)
  // The old row of 12000 and its reversal cancel out and the new row counts 10000, so the month's
  // outflow falls by 2000.
  expect(before - spent()).toBe(2000)
})

describe('a new income', () => {
  test('takes a fee standard and a student, and after a lost reply is not sent again unasked', async () => {
    const app = await openSchool()
    const enrollId = aStudent(app.store, '测小雨').id
    await app.go('addShouRu', { liushuiType: '流入' })
    await app.tap('快速选择')
    await app.tap('周末写生')
    await app.tap('选择缴费学员')
    await app.answer('selectStuFm', [
      { enrollId, stuName: '测小雨', name: '小雨', age: 7, sex: '女', tel: '', fmRole: '' },
    ])
    // The service books the entry but its reply never arrives, so the screen cannot know whether
    // it was saved.
    app.service.loseNext('/paymentEnroll/addLiuShui')
    // The second 保存 brings up a question instead of a request, and 先去核对 goes to the list to look.
    for (const step of ['保存', '确定', '保存', '先去核对']) await app.tap(step)
    expect([app.screen(), app.text().includes('周末写生')]).toEqual(['liuShui', true])
    await app.back()
    expect(app.screen()).toBe('addShouRu')
    // An array must match in length too, so exactly one entry was booked.
    expect(app.store.cashFlow.where('enrollId', enrollId)).toMatchObject([
      { type: '活动', cents: 15_000, remarks: '周末写生,含交通和午餐', payType: '微信', date: '2026/12/16' },
    ])
  })

  test('has no payer any more once he was merged into another student', async () => {
    const app = await openSchool()
    const { id: enrollId } = aStudent(app.store, '测小雨')
    await app.go('addShouRu', { liushuiType: '流入' })
    for (const step of ['代卖', '选择缴费学员']) await app.tap(step)
    await app.answer('selectStuFm', [
      { enrollId, stuName: '测小雨', name: '小雨', age: 7, sex: '女', tel: '', fmRole: '' },
    ])
    app.store.enrollments.remove(enrollId)
    for (const step of ['保存', '确定', '保存']) await app.tap(step)
    // The first attempt still carries the id of the removed enrollment; after the refusal the
    // payer is cleared and the next one is sent without.
    expect(app.sent('/paymentEnroll/addLiuShui').map((sent) => sent.enrollId)).toEqual([enrollId, ''])
  })

  test.each([false, { result: false }])('is refused by the reply %o', async (body) => {
    const app = await openSchool()
    await app.go('addShouRu', { liushuiType: '流入' })
    await app.tap('代卖')
    // The status is 200 in both cases, so the failure has to be read from the body.
    app.service.answer = async () => ({ status: 200, body })
    await app.tap('保存')
    expect([app.screen(), app.text().includes('操作失败')]).toEqual(['addShouRu', true])
  })

  test('stays after a refusal, and is never left without a question', async () => {
    const app = await openSchool()
    await app.go('addShouRu', { liushuiType: '流入' })
    await app.back()
    expect(app.text()).toContain('信息尚未保存，确认返回吗？')
    // Going back once more closes the question and stays on the form.
    await app.back()
    await app.tap('代卖')
    app.service.refuseNext('/paymentEnroll/addLiuShui', '账本已锁定')
    await app.tap('保存')
    expect(app.text()).toContain('账本已锁定')
    expect([app.screen(), app.sent('/paymentEnroll/addLiuShui')]).toMatchObject(['addShouRu', [{ num: '0' }]])
  })
})

describe('the list', () => {
  test('goes from the first day of its months until today, and a month without rows keeps its sums', async () => {
    const app = await openSchool()
    // 900.00 over three months from October makes 300.00 each for October, November and December.
    // The row itself stands in October, yet the other two months must still show their sums.
    app.anEntry({ inOut: '流出', type: '装修费', cents: -90_000, date: '2026/10/20', months: 3, remarks: '刷墙' })
    await app.go('liuShui', { startDate: '2026/9', endDate: '2026/12' })
    await app.type('搜索销售人/经手人,学员,摘要', '刷墙')
    const days = { startDate: new Date('2026/09/01').toJSON(), endDate: new Date('2026/12/16').toJSON() }
    expect(app.sent(listPath).at(-1)).toMatchObject({ ...days, search: '刷墙', page: 1, num: 50 })
    expect(app.text().match(/\d+月小计：流入0\.00\s流出300\.00/g)).toHaveLength(3)
    expect(app.text()).toContain('共筛选出1条记录')

    // Just the requests for a first page count as searches; further pages would repeat the same
    // text.
    const searches = () => app.sent(listPath).flatMap(({ page, search }) => (page === 1 ? search : []))
    await app.tap('-900.00')
    await app.back()
    // Looking at an entry and going back starts no new search, whereas the saved change below
    // starts one with an empty text.
    expect(searches()).toEqual(['', '刷墙'])
    await app.tap('-900.00')
    await app.type('点击添加摘要', '刷墙和吊顶')
    await app.tap('保存')
    expect(searches()).toEqual(['', '刷墙', ''])
  })

  test('shows entries that have the same id in two categories, and a reversal', async () => {
    const app = await openSchool()
    // One row for each page: 101 rows at 50 a page make three pages. All have id 1, so category
    // and reversal must tell them apart.
    const entries = [{ type: '活动' }, { type: '材料' }, { type: '材料', isWriteOff: true }]
    app.service.answer = async (_, { page }: any) => {
      const row = { id: 1, inOut: '流入', num: 1, date: '', isWriteOff: false, ...entries[page - 1] }
      const months = [{ month: '2026年12月', monthIncome: 1, monthExpend: 1, listData: [row] }]
      return { status: 200, body: { totalNum: 101, totalIncome: 1, totalExpend: 1, liuShui: months } }
    }
    await app.go('liuShui')
    expect(app.text()).toMatch(/活动.*材料.*材料 冲红/)
  })

  test('is narrowed to categories and mailed so; all of them are sent as none', async () => {
    const app = await openSchool()
    await app.go('liuShui')
    async function tick(...texts: string[]) {
      await app.tap('流水类型')
      for (const text of [...texts, '确定']) await app.tap(text)
      return app.sent(listPath).at(-1).typeList
    }
    // The two headings tick every category between them, which is sent as no restriction.
    expect(await tick('流入', '流出')).toEqual([])
    // The categories are sent in the list's own order, not in the order of the taps.
    expect(await tick('重置', '退费', '处置资产')).toEqual(['处置资产', '退费'])
    await app.tap('导出')
    await app.type('请输入邮箱地址', 'lin@school.cn')
    await app.tap('确认发送')
    await app.tap('确定')
    // The two columns cut out are the category and the amount; the mail holds the filtered rows
    // alone.
    expect([...app.store.mails].at(-1)!.rows.map((row) => row.slice(2, 4))).toEqual([
      ['退费', '-300.00'],
      ['处置资产', '300.00'],
    ])
  })
})

describe('an entry', () => {
  test.each<[string, Partial<CashFlowEntry>, boolean, string[]]>([
    ['entered by hand', {}, false, ['保存', '删除', '请填写']],
    ['of a student', {}, true, ['保存', '请填写']],
    ['paid online', { payType: platform }, false, ['保存']],
    ['of tuition', { type: '线下课程' }, true, []],
    ['of a rent', { inOut: '流出', type: '房租', cents: -100 }, false, ['保存', '删除', '请填写', '*若为0，则不分摊']],
  ])('%s offers what may be done', async (_, given, hasStudent, offered) => {
    const app = await openSchool()
    const { id } = app.anEntry({ ...given, enrollId: hasStudent ? aStudent(app.store, '测小雨').id : undefined })
    // The inputs say income and 其他 even for the rent, so what is offered must follow the stored
    // record.
    await app.go('shouRuDetails', { id, inOut: '流入', type: '其他' })
    const controls = [...document.querySelectorAll('button, input')].map(
      (each) => each.getAttribute('aria-label') ?? each.getAttribute('placeholder') ?? each.textContent.trim(),
    )
    expect(['保存', '删除', '请填写', '*若为0，则不分摊'].filter((name) => controls.includes(name))).toEqual(offered)
  })

  test('of fixed assets keeps its months unseen, and is deleted after a question', async () => {
    const app = await openSchool()
    const { id } = app.anEntry({ inOut: '流出', type: '固定资产及折旧', cents: -480_000, months: 24 })
    await app.go('shouRuDetails', { id })
    expect(app.text()).not.toContain('分摊月份')
    await app.type('点击添加摘要', '钢琴')
    await app.tap('保存')
    // The amount goes out without its sign: -480_000 cents are sent as 4800.
    expect(app.sent('/paymentEnroll/updateLiuShui')).toMatchObject([{ num: 4800, dateText: '2026/12/10' }])
    // The months were never shown, so saving a remark must send the stored 24 back instead of
    // emptying them.
    expect(app.store.cashFlow.get(id)).toMatchObject({ months: 24, cents: -480_000, remarks: '钢琴' })
    expect(toast.middle).toBe('保存成功')

    await app.go('shouRuDetails', { id })
    await app.tap('删除')
    await app.tap('确定')
    expect([app.screen(), app.store.cashFlow.get(id), toast.middle]).toEqual(['blank', undefined, '删除成功'])
  })
})

test('the first ledger adds an expense, and keeps its history through several changes', async () => {
  const app = await openSchool()
  await app.go('zhiChu')
  expect(app.sent('/admin/getZhiChuInfo')[0].endDate).toBe(new Date('2026/12/31').toJSON())
  await app.tap('添加')
  // Letters and the third decimal are dropped while typing, which leaves 777.55.
  await app.type('支出金额', '7a77.555')
  await app.tap('保存')
  expect(app.text()).toContain('请选择支出类型！')
  await app.tap('确定')
  await app.tap('支出类型')
  await app.tap('水电')
  // The expense is stored, but loading the list afterwards fails. The message must say so, or the
  // same expense might be entered twice.
  app.service.cutNext('/admin/getZhiChuInfo')
  await app.tap('保存')
  expect(app.text(), 'nobody adds it again').toContain('已成功的操作不受影响')
  await app.tap('加载失败，点击重试')

  await app.tap('777.55')
  await app.tap('保存')
  expect(app.text()).toContain('请修改信息后再进行保存。')
  await app.tap('确定')
  // This ledger accepts a negative amount, unlike the cash flow entries above.
  for (const amount of ['700', '-20']) {
    await app.type('支出金额', amount)
    await app.tap('保存')
  }
  expect(app.text()).toMatch(/操作记录.*林校长修改.*林校长修改.*林校长添加/)
  await app.back()
  // The list shows the latest amount, -20.00; the earlier ones are found in the history alone.
  expect(app.text()).not.toMatch(/777\.55|700\.00/)
  await app.tap('-20.00')
  await app.tap('林校长添加')
  expect(app.text()).toContain('777.55')
})
