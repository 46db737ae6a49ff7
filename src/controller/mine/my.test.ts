/*
 * Tests the frame around the tab screens: which tab is marked, when the side menu closes, and
 * where its entries lead. Tests change either the simulated store, to stand for news on the
 * service, or shared state such as `getLogin` and the shell, and then look at the rendered text.
 */
import { expect, test } from 'vitest'
import { go } from '@/app/history'
import { getLogin } from '@/service/remote/environment'
import { moveToInstitution } from '@/service/session/institutions'
import { entered, hideTab, setMyIsNew } from '@/service/session/shell'
import { openApp } from '../../../test/app/openApp'

/**
 * Signs in as the headmaster unless a test names another account.
 */
const openShell = (as: Parameters<typeof openApp>[1] = {}) => openApp('my.homePage', { as: 'headmaster', ...as })

const currentTab = () => document.querySelector('[aria-current=page]')?.getAttribute('aria-label')

test('the current tab is marked, and each entry of a tab shows the tabs again', async () => {
  const app = await openShell()
  expect(currentTab()).toBe('首页')
  hideTab()
  await app.settle()
  expect(app.text()).not.toContain('教务')
  // The tabs were hidden by hand before, so entering a tab screen has to bring them back.
  await go('my.TU12')
  await app.settle()
  expect(app.text()).toContain('教务')
  expect(currentTab()).toBe('课表')
  await app.tap('招生')
  expect([app.screen(), entered.NaviSwitch]).toEqual(['my.enrollHome', 'zhaosheng'])
})

test('the side menu shows the teacher and closes on a back press, after which two more leave the app', async () => {
  const app = await openShell()
  await app.tap('个人中心')
  expect(app.text()).toContain('林静怡|林校长')
  expect(app.text()).not.toMatch(/我的机构 ?●/)
  setMyIsNew(true)
  await app.settle()
  expect(app.text()).toMatch(/我的机构 ?●/)
  // The first press is used up by the open menu. The second only warns, and one more would leave
  // the app.
  await app.back()
  expect(app.text()).not.toContain('我的机构')
  await app.back()
  expect(app.text()).toContain('再按一次退出系统')
})

test('news of the institutions are still marked after a move to another one', async () => {
  const app = await openShell()
  setMyIsNew(true)
  // The move targets the institution that is already in use; the mark must survive it all the
  // same.
  await moveToInstitution(getLogin.orgId, 'my.TU12')
  await app.tap('个人中心')
  expect(app.text()).toMatch(/我的机构 ?●/)
})

test('a teacher without management rights is kept from competitions and graded exams', async () => {
  const app = await openShell({ as: 'recruitment' })
  await app.tap('个人中心')
  await app.tap('赛事中心')
  expect(app.text()).toContain('您尚无查看权限，请联系机构管理老师!')
  await app.tap('确定')
  await app.tap('考级中心')
  expect(app.text()).toContain('您尚无查看权限，请联系校长。')
  await app.tap('确定')
  // The refusal comes before the menu is closed, so its entries are still there and the next one
  // can be tapped.
  expect(app.text()).toContain('设置')
  expect(app.screen()).toBe('my.homePage')
})

test.each([
  ['a rejected site and a rejected session', 'applyKaoJi', 'kaoJiHome'],
  ['a rejected session', 'applyOnceKaoJi', 'kaoJiHome'],
  ['only a rejected site', 'applyKaoJi', 'kaoJiCenter'],
  ['an office', 'kaoJiHome', 'my.homePage'],
  ['nothing', 'kaoJiCenter', 'my.homePage'],
] as const)('an institution with %s enters the graded exams at %s, and comes back to %s', async (has, state, below) => {
  const app = await openShell()
  const { orgs, examSites, examSessions } = app.service.store
  const site = examSites.find((each) => each.state === '审核中')!
  const session = examSessions.find((each) => each.state === '审核中')!
  // Both applications start out as pending, and the words of the row decide which are refused.
  // With both refused, the site is handled first.
  if (has.includes('site')) site.state = '已驳回'
  if (has.includes('session')) session.state = '已驳回'
  const org = orgs.get(site.orgId)!
  // Without a current office, the screen below is the choice of an office instead of the office
  // itself.
  if (has === 'nothing' || has.includes('only')) org.currentGeOfficeId = undefined
  // Changed after the sign-in, so the last assertion proves that `goKaoJi` copied a fresh profile
  // into `getLogin`.
  org.originTypeList = []
  await app.tap('个人中心')
  await app.tap('考级中心')
  expect(app.screen()).toBe(state)
  // The state picks its expected inputs from the table. An empty object accepts whatever inputs
  // the screen has.
  expect(app.inputs()).toMatchObject(
    {
      applyKaoJi: { centerBoHui: true, kaoJiBanId: site.officeId },
      applyOnceKaoJi: { kaoJiBoHui: true, kaoJiBanId: session.officeId, geSceneApplyId: session.id },
      kaoJiHome: {},
      kaoJiCenter: {},
    }[state],
  )
  await app.back()
  expect(app.screen()).toBe(below)
  expect(getLogin.originTypeList).toEqual([])
})

test('a store reviewer sees nothing to buy', async () => {
  const app = await openShell()
  getLogin.isIosAuditAccount = true
  await app.tap('个人中心')
  const text = app.text()
  // The flag lives in shared state, so it is put back before the assertions; a failing one would
  // otherwise leave it set.
  getLogin.isIosAuditAccount = false
  for (const hidden of ['邀请好友', '我的机构', '芸栩商城']) expect(text).not.toContain(hidden)
  expect(text).toContain('赛事中心')
})
