/*
 * Checks what a teacher's tags decide: the screen he lands on, the message categories he sees and
 * the answers of the role helpers. Most cases open the app with chosen tags, call one function of
 * the module, then read the screen or the shared `getLogin`, `tips` and `shell`. Stubbed answers
 * go in only after the app has opened.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import {
  getNoRoleAnd,
  getRole,
  getRoleAnd,
  getTeacherRole,
  getTips,
  loadGrant,
  loginJumpTo,
  type Tag,
  tips,
} from './permissions'
import { loadTeacherProfile } from './profile'
import { shell } from './shell'

const openWith = (tags: Tag[]) =>
  openApp('blank', {
    as: 'headmaster',
    prepare: ({ store }) => {
      for (const member of store.orgTeachers) member.tags = tags
    },
  })

test('a tag that is missing, false or not loaded yet is not held', () => {
  const answers = (...tags: Tag[]) => [getRole(tags), getRoleAnd(tags), getNoRoleAnd(tags)]
  getLogin.roleList = { boss_tag: true, check_stu: false }
  expect(answers('check_stu', 'boss_tag')).toEqual([true, false, false])
  expect(answers('check_stu', 'salary_tag')).toEqual([false, false, true])
  // On an empty list `some` is false and `every` is true, so asking for no tags passes both the
  // all and the none check.
  expect(answers()).toEqual([false, true, true])
  getLogin.roleList = ''
  expect(answers('boss_tag')).toEqual([false, false, true])
})

// The first matching rule in `landingState` wins, whatever the order of the tags: `jiaowu_all_tag`
// with `guanli_tag` still gives the home page. The last two rows match no rule and fall through to
// it.
test.each<[Tag[], string]>([
  [['jiaowu_all_tag', 'jiaoxue_tag', 'check_enroll'], 'my.TU12'],
  [['jiaoxue_tag', 'check_enroll'], 'my.REteach'],
  [['zs_trace_tag'], 'my.enrollHome'],
  [['check_enroll', 'jiaowu_self_tag'], 'my.enrollHome'],
  [['jiaowu_all_tag', 'guanli_tag'], 'my.homePage'],
  [['jiaoxue_tag', 'ceo_tag'], 'my.homePage'],
  [['check_enroll', 'boss_tag'], 'my.homePage'],
  [['zs_class_tag', 'jiaowu_self_tag', 'check_stu'], 'my.homePage'],
  [[], 'my.homePage'],
])('a teacher with %j lands on %s', async (tags, state) => {
  const app = await openWith(tags)
  await loginJumpTo()
  expect(app.screen()).toBe(state)
})

test.each<[Tag[], string[], number]>([
  [['jiaowu_tag'], ['家长缴费', '家长请假'], 3],
  [['zs_trace_tag'], ['家长缴费', '费用预警', '线上预约'], 25],
  [['guanli_tag'], ['家长缴费', '考勤提醒', '费用预警'], 13],
  [[], ['家长缴费'], 1],
])('messages for a teacher with %j', async (tags, categories, count) => {
  const app = await openWith(tags)
  const types = ['家长缴费', '家长请假', '考勤提醒', '费用预警', '线上预约']
  // Powers of two make each sum name its categories: 1, 2, 4, 8 and 16 in the order of `types`, so
  // 25 can only be 1 + 8 + 16.
  const newNotices = types.map((type, index) => ({ type, num: 2 ** index }))
  app.service.answer = async () => ({ status: 200, body: { newNotices, orgIsNewNotices: true } })
  expect(await getTips()).toBe(count)
  expect(tips.newNotices?.map(({ type }) => type)).toEqual(categories)
  expect(shell.myIsNew).toBe(true)
})

test('a category without a number leaves the count of the others', async () => {
  const app = await openWith([])
  const newNotices = [{ type: '系统通知' }, { type: '家长缴费', num: 2 }]
  app.service.answer = async () => ({ status: 200, body: { newNotices } })
  expect(await getTips()).toBe(2)
})

test('rights and messages that come late are not those of the next institution', async () => {
  const { service } = await openWith([])
  const [, second] = service.store.orgs
  const { answer } = service
  let release = () => {}
  const switched = new Promise<void>((resolve) => {
    release = resolve
  })
  // Holds back the replies to the two requests below until `release` is called, by which time the
  // institution has changed.
  service.answer = async (...request) => {
    await switched
    return answer.apply(service, request)
  }
  const late = Promise.all([loadGrant(), getTips()])
  service.answer = answer
  await loadTeacherProfile(second.id)
  const { roleList } = getLogin
  release()
  await late
  // `toBe` compares identity, so a late grant with equal contents would still be noticed if it
  // were stored.
  expect(getLogin.roleList).toBe(roleList)
  expect(tips.newNotices).toBeNull()
})

test('the older check finds a held tag by its code', async () => {
  await openWith(['jiaowu_self_tag', 'check_stu'])
  expect(await getTeacherRole.get([3])).toBe(true)
  expect(await getTeacherRole.get([1, 2, 4, 5])).toBe(false)
})
