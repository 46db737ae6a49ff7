/*
 * Follows birthday cards from the reminder through the choice of a card to the record, and checks
 * the record's filters by the requests they cause. Three students with birthdays close together
 * are added first. The requests sent and the service's own store are read as well as the text on
 * the screen.
 */
import { expect, test } from 'vitest'
import { openBirthdayCard } from '#service/outside/parentsAtHome'
import type { Service } from '#service/service'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'

const sendPath = '/notification/sendBirthdayWishes'
const recordPath = '/enroll/birthdayRecord'

/**
 * The birthdays lie on the 16th, 18th and 20th of December in different years, so that ordering by
 * date and by age gives different results.
 */
function prepare({ store }: Service) {
  for (const [name, birthday] of Object.entries({ 寿星甲: '2019/12/16', 寿星乙: '2021/12/20', 寿星丙: '2020/12/18' })) {
    aStudent(store, name)
    store.students.find((each) => each.name === name)!.birthday = birthday
  }
}

test('chosen students get the chosen card, once; the record shows it, and when it is opened', async () => {
  const app = await openApp('birthdayRemind', { as: 'teaching', prepare })
  await app.tap('送上生日祝福')
  // Nobody is ticked yet, so the button leads nowhere.
  expect(app.screen()).toBe('birthdayRemind')
  await app.tap('寿星乙')
  await app.tap('寿星甲')
  await app.tap('生日记录')
  // The ticks have to survive a visit to the record.
  await app.back()
  await app.tap('送上生日祝福')
  // 寿星乙 was ticked first, yet the names follow the order of the list.
  expect(app.text()).toContain('寿星甲、寿星乙2位学员')
  await app.tap('惊喜礼物')

  app.service.refuseNext(sendPath, '请稍后再试')
  await app.tap('送上生日祝福')
  expect(app.text()).toContain('提交失败')
  await app.tap('确定')
  // Going back after the failure gives no answer, so both students are still ticked for the second
  // try.
  await app.back()
  for (const text of ['送上生日祝福', '惊喜礼物', '送上生日祝福']) await app.tap(text)
  expect(app.text()).toContain('操作成功，生日祝福会在学员生日当天送达')
  await app.tap('确定')
  const { students, birthdayCards } = app.service.store
  // Index 1 is the second request; the first is the one that was refused.
  const { stuList, cardNum } = app.sent(sendPath)[1]
  expect([stuList.map((id: number) => students.get(id)!.name), cardNum]).toEqual([['寿星甲', '寿星乙'], 3])
  expect(app.text()).toMatch(/已送\s*寿星甲/)

  // 全选 must pass over students who already have their card.
  await app.tap('全选')
  await app.tap('送上生日祝福')
  expect(app.inputs()).toMatchObject({
    students: expect.not.arrayContaining([expect.objectContaining({ stuId: stuList[0] })]),
  })
  await app.back()

  // The last two cards belong to 寿星甲 and 寿星乙, in the order of stuList. The second can't be opened
  // before its day.
  const [today, later] = [...birthdayCards].slice(-2)
  openBirthdayCard(app.service, today)
  expect(() => openBirthdayCard(app.service, later)).toThrow('尚未送达')
  await app.tap('生日记录')
  await app.type('搜索学员姓名', '寿星')
  expect(app.text()).toContain('共筛选出3条记录')
  expect(app.text()).toMatch(/12月16日.*寿星甲.*已赠送\s*已查收.*寿星丙.*未赠送.*寿星乙.*已赠送/)
})

test('the record asks by month, order, state and tab, and groups by age when ordered so', async () => {
  const app = await openApp('birthdayRecord', { as: 'teaching', prepare })
  const asked = () => app.sent(recordPath).at(-1)
  // The state 全部 adds neither status nor receive.
  expect(asked()).toEqual({
    orgId: expect.anything(),
    type: '学员',
    month: '12',
    filterType: '日期升序',
    search: '',
    page: 1,
    num: 50,
  })
  await app.type('搜索学员姓名', '寿星')
  await app.tap('按日期升序')
  await app.tap('按年龄降序')
  // Born in 2019, 寿星甲 has had this year's birthday and is 7. The other two, born in 2020 and 2021,
  // have theirs later in the month and are still 5 and 4.
  expect([...document.querySelectorAll('h3')].map(({ textContent }) => textContent)).toEqual(['7岁', '5岁', '4岁'])

  // This 全部 is the current state; the one tapped after 12月 is the choice of all months.
  await app.tap('全部')
  await app.tap('未查收')
  await app.tap('12月')
  await app.tap('全部')
  await app.tap('老师生日记录')
  expect(asked()).toMatchObject({ type: '老师', month: '全部', search: '寿星', status: '已赠送', receive: '未查收' })
  expect(app.text()).toContain('暂无生日记录')
})
