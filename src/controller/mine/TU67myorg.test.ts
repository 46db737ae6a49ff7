/*
 * Follows a teacher's membership in institutions from both sides: the teacher taps in the app, and
 * a manager answers through the simulated service. `openOrgs` opens the list, after `prepare` has
 * changed the data where a test needs it, and adds `decide` for the manager's part. Several tests
 * change a membership after the list was loaded, so the screen has to cope with an outdated entry.
 */
import { expect, test, vi } from 'vitest'
import { invite, tellOfMembership } from '#service/rules/staff/membership'
import type { Service } from '#service/service'
import pushInBrowser from '@/plugins/pushInBrowser'
import { getLogin } from '@/service/remote/environment'
import { loadInstitutions } from '@/service/session/institutions'
import { type Account, openApp } from '../../../test/app/openApp'
import { askAs } from '../../../test/service/askAs'

const listing = '/organization/getorginfolistbyuserid'

async function openOrgs(as: Account = 'headmaster', prepare?: (service: Service) => void) {
  // `prepare` is handed to the opening, so that the changed data already holds when the app first
  // asks for the institutions.
  const app = await openApp('blank', { as, prepare })
  await app.go('TU67myorg')
  const { store } = app.service
  return {
    ...app,
    orgNamed: (name: string) => store.orgs.find((org) => org.name === name)!,
    teacher: store.teachers.get(getLogin.teacherId)!,
    /** A manager answers the latest request to join. */
    decide(phone: string, type: 0 | 1) {
      // A person can hold a place in several institutions, so the requests of all of them are
      // collected and the last is answered.
      const places = store.orgTeachers.where('phone', phone).map(({ id }) => id)
      const asked = store.messages.filter(
        ({ body, orgTeacherId }) => body.type === '同意类' && places.includes(orgTeacherId),
      )
      return askAs(app.service, phone)('/notification/newsDetailsIs', { id: asked.at(-1)!.id, type })
    },
  }
}

test('a switch stays on the screen, and the way back leads to the home tab of the new institution', async () => {
  const app = await openApp('my.homePage', { as: 'headmaster' })
  await app.go('TU67myorg')
  // Counted before the switch; an equal count afterwards shows that the list was not fetched
  // again.
  const loads = app.sent(listing).length
  await app.tap('设为当前')
  expect(app.text()).toMatch(/88000001\s*设为当前.*88000002\s*当前机构/)
  expect(app.sent(listing)).toHaveLength(loads)
  await app.back()
  expect(app.history()).toEqual(['my.homePage'])
  // The last request counts, because the home tab had already asked for the first institution when
  // the app opened.
  expect(app.sent('/homepage/getWorkRecord').at(-1).orgId).toBe(getLogin.orgId)
  expect(app.text()).toContain('光谷校区')
})

test('an institution that has dismissed the teacher meanwhile is not switched to, and leaves the list', async () => {
  const app = await openOrgs()
  // Copied before the switch, since `getLogin` would show the new institution if it went through.
  const { orgId } = getLogin
  app.service.store.orgTeachers.find(
    (place) => place.teacherId === app.teacher.id && place.orgId !== orgId,
  )!.isDismissed = true
  await app.tap('设为当前')
  expect(app.text()).toContain('您已不在该机构')
  await app.tap('确定')
  expect(getLogin.orgId).toBe(orgId)
  expect(app.text()).not.toContain('设为当前')
})

test('after a switch whose reply was lost, the current institution is the one that the app works in', async () => {
  const app = await openOrgs()
  // The answer to the switch does not arrive, so the app keeps working in the first institution.
  // Leaving and returning must not mark the other one as current.
  app.service.loseNext('/teacher/getteacherbasicinfobyuseridandorgid')
  await app.tap('设为当前')
  await app.go('blank')
  await app.back()
  expect(app.text()).toMatch(/88000001\s*当前机构.*88000002\s*设为当前/)
})

test('a teacher without an institution applies by code, and is let in when a manager agrees', async () => {
  // Set before the app opens, so that it also sees the listener the app registers, whose handler
  // is called below.
  const listened = vi.spyOn(pushInBrowser, 'addListener')
  const app = await openOrgs('teaching', ({ store }) => {
    store.orgTeachers.where('phone', '13800000003')[0].isDismissed = true
  })
  expect(app.text()).toMatch(/欢迎加入.*退出登录/)
  // Without an institution there is nowhere to go back to, so the screen stays.
  await app.back()
  expect(app.screen()).toBe('TU67myorg')

  await app.tap('添加机构')
  await app.tap('加入一家培训机构/校区')
  // Sent with an empty field: a message appears and no request goes out, which is why two are
  // counted below and not three.
  await app.tap('发送添加请求')
  await app.tap('确定')
  const field = '请向该机构的校长索取'
  // The letter is dropped and 21 digits remain, one more than allowed; after the message the field
  // holds 20.
  await app.type(field, `a${'1'.repeat(21)}`)
  expect(app.text()).toContain('输入长度过长')
  await app.tap('确定')
  expect(app.find(field)).toHaveProperty('value', '1'.repeat(20))
  await app.tap('发送添加请求')
  expect(app.text()).toContain('机构代码不存在')
  await app.tap('确定')
  // Just the digits are kept, which makes 88000002.
  await app.type(field, '代码 8800 0002')
  await app.tap('发送添加请求')
  expect(app.text()).toContain('请求已发出，请耐心等候')
  await app.tap('确定')
  expect(app.text()).toContain('88000002等待验证')
  expect(app.sent('/organization/useraddorgbycode')).toHaveLength(2)

  await app.decide('13800000001', 1)
  const receive = async (orgNoticesType: string) => {
    // Calls the handler that was registered last, in the way the push plugin would deliver a
    // notice.
    listened.mock.lastCall![1]({ userId: getLogin.id, orgId: '', state: '', orgNoticesType })
    await app.settle()
  }
  // The manager has already agreed, but this kind of notice must not change the list; the next
  // kind does.
  await receive('5')
  expect(app.text()).toContain('等待验证')
  await receive('1')
  expect(app.text()).toContain('星河艺术（光谷校区）已同意您的加入申请')
  await app.tap('确定')
  expect(app.text()).toMatch(/88000002\s*当前机构/)
  expect(getLogin.orgId).toBe(app.orgNamed('星河艺术（光谷校区）').id)
})

test.each([
  ['同意', /88000011\s*设为当前/],
  ['拒绝', /^(?!.*青禾书院)/],
])('"%s" answers an invitation', async (answer, shown) => {
  // The second row's pattern matches just a text in which the refused institution does not occur.
  const app = await openOrgs()
  await app.tap(answer)
  expect(app.text()).toContain(`是否确认${answer}加入青禾书院？`)
  await app.tap('确定')
  expect(app.text()).toMatch(shown)
  expect(app.text()).not.toContain('收到的邀请')
})

test.each([
  [false, /^(?!.*小海豚)/],
  [true, /88000012\s*设为当前.*机构已经同意了您的申请。/],
])('an application is withdrawn, unless it was accepted meanwhile (%s)', async (isAccepted, shown) => {
  const app = await openOrgs()
  // The manager agrees after the list was loaded, so the button to withdraw is still there. The
  // withdrawal then has to show the membership and not remove it.
  if (isAccepted) await app.decide('13700008002', 1)
  await app.tap('撤回')
  await app.tap('确定')
  expect(app.text()).toMatch(shown)
  expect(app.text()).not.toContain('等待验证')
})

test('an institution on the blacklist cannot invite; taken off it, it can be applied to again', async () => {
  const app = await openOrgs()
  const { id } = app.orgNamed('蒲公英少儿英语')
  await app.tap('加入黑名单')
  expect(app.text()).not.toContain('已离职机构')
  // The invitation is tried directly on the service's rule, which shows that the blacklist holds
  // there and not just on the screen.
  expect(() => invite(app.service.store, id, app.teacher, app.teacher)).toThrow('该老师已拒绝本机构的添加')
  await app.tap('移出黑名单')
  await app.tap('申请加入机构')
  await app.tap('确定')
  expect(app.text()).toContain('88000013等待机构审核')
  expect(app.text()).not.toContain('加入黑名单')

  await app.decide('13700008003', 0)
  // Opening another screen and cancelling it brings the list back into view, and with it the
  // refusal that came in meanwhile.
  await app.go('TU672addorg')
  await app.tap('取消')
  expect(app.text()).toMatch(/申请加入机构.*蒲公英少儿英语拒绝了您的加入申请/)
})

test('notices come one at a time, the last first, also those that another screen has fetched', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const tell = (event: 'refused' | 'dismissed') =>
    tellOfMembership(store, Number(getLogin.orgId), store.teachers.get(getLogin.teacherId)!, event)
  tell('refused')
  // Fetches the first notice before the list is open. It must be kept, and shown after the newer
  // one that follows.
  await loadInstitutions()
  tell('dismissed')
  await app.go('TU67myorg')
  expect(app.text()).toMatch(/^(?!.*拒绝了).*办理离职/)
  await app.tap('确定')
  // Closing the newer notice uncovers the older; each pattern also rules out the other text, so
  // the two are never shown together.
  expect(app.text()).toMatch(/^(?!.*办理离职).*拒绝了/)
})
