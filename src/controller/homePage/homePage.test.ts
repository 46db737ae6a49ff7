/*
 * Opens the whole app on the home tab against a test service and checks what a user sees there:
 * guide, rights, tiles, badge, banners, feed and update notice. The tests change the service's
 * store, either before the app opens or while it runs, then tap or move between screens and look
 * at the text, the current screen or the requests sent. Going to the setting screen and back is
 * the usual way to make the tab load again, since it loads at each entry.
 */
import { afterEach, expect, test } from 'vitest'
import type { Service } from '#service/service'
import { scrollerOf } from '@/component/frame/scroller'
import { getLogin } from '@/service/remote/environment'
import { updateMark } from '@/service/session/release'
import { openApp } from '../../../test/app/openApp'
import { aClass, aCourse, aStudent } from '../../../test/schools/builders'
import { offers } from './homePage/banners'

// The mark of an update lives in sessionStorage and would otherwise carry over into the next test.
afterEach(() => sessionStorage.clear())

const openHome = (prepare?: (service: Service) => void) => openApp('my.homePage', { as: 'headmaster', prepare })

/**
 * Gives one known teacher exactly these tags before the app opens, so that the rights are already
 * in place at the first load.
 */
const openWithTags = (tags: string[]) =>
  openApp('my.homePage', {
    as: 'teaching',
    prepare: ({ store }) => Object.assign(store.orgTeachers.find(({ phone }) => phone === '13800000003')!, { tags }),
  })

const hasCommunity = () => document.querySelector('[aria-label=社区]') !== null

test('the guide follows what the institution has, and leads to the next step', async () => {
  const app = await openHome(({ store }) => {
    // With all five tables empty the guide starts at its first step. Each is copied before the
    // loop, because rows are removed from it on the way.
    for (const table of [store.courses, store.classes, store.enrollments, store.classHours, store.charges]) {
      for (const { id } of [...table]) table.remove(id)
    }
  })
  const { store } = app.service
  await app.tap('前往开课')
  expect(app.text()).toContain('在这里，您可以开设和管理机构的所有课程')

  // The course is put straight into the store. Coming back to the tab asks for the guide again,
  // which then moves on to the classes.
  const courseId = aCourse(store).id
  await app.tap('首页')
  await app.tap('前往开班')
  expect(app.text()).toContain('在这里，您可以开设和管理机构的所有班级')

  aClass(store, { courseId })
  await app.tap('首页')
  expect(app.text()).toContain('前往录入学员')
  aStudent(store, '丁一')
  await app.tap('前往录入学员')
  expect(app.screen()).toBe('my.enrollHome')
  await app.tap('首页')
  // With a course, a class and a student there is no step left, so no text of the guide remains.
  expect(app.text()).not.toContain('前往')
})

// The two tags show that the rights are separate: guanli_tag opens the statistics but not the
// feed, and jiaoxue_tag the reverse.
test.each([
  { tags: ['jiaoxue_tag'], statistics: false, feed: true },
  { tags: ['guanli_tag'], statistics: true, feed: false },
  { tags: [], statistics: false, feed: false },
])(
  'a teacher with $tags has statistics: $statistics, feed and community: $feed',
  async ({ tags, statistics, feed }) => {
    const app = await openWithTags(tags)
    expect(app.text().includes('管理统计')).toBe(statistics)
    expect(app.text().includes('您尚无查看权限')).toBe(!feed)
    expect(hasCommunity()).toBe(feed)
  },
)

test('a teacher who has left the institution has no way into the community', async () => {
  const app = await openHome()
  // Changed while the app is open, so the rights loaded before are out of date until the tab is
  // entered again.
  app.service.store.orgTeachers.get(getLogin.orgTeacherId)!.isDismissed = true
  await app.go('setting')
  await app.back()
  expect(hasCommunity()).toBe(false)
  expect(document.querySelectorAll('[role=alertdialog]'), 'one reason for several refusals').toHaveLength(1)
})

test('tiles and the share menu lead to their screens', async () => {
  const app = await openHome()
  // Each row holds the texts to tap in order, the screen they lead to and its inputs. The last
  // three go through the share menu, hence two taps.
  for (const [taps, state, inputs] of [
    [['社区'], 'ZophSQ', {}],
    [['任务手册'], 'guideManual', { prefersTasks: true }],
    [['通知提醒'], 'newsMain', {}],
    [['管理统计'], 'admin', {}],
    [['每日分享', '制作H5'], 'sendDynamic', {}],
    [['每日分享', '制作海报'], 'poster', { wxShareType: 'menu', posterMedias: [] }],
    [['每日分享', '微官网'], 'organizationinfo', { orgid: getLogin.orgId, state: 2 }],
  ] as const) {
    for (const text of taps) await app.tap(text)
    expect([app.screen(), app.inputs()]).toEqual([state, inputs])
    // Every round has to start from the home tab, for the tap has left it.
    await app.go('my.homePage')
  }
})

test('the badge follows the unread messages', async () => {
  const bornOn =
    (birthday: string) =>
    ({ store }: Service) => {
      for (const student of store.students) student.birthday = birthday
    }
  // Birthdays as well as unread messages are prepared here, and both are taken away before the
  // badge is expected to be gone.
  const app = await openHome(bornOn('2019/12/16'))
  expect(app.text()).toContain('新消息')
  bornOn('2019/06/01')(app.service)
  for (const message of app.service.store.messages) message.isRead = true
  await app.go('setting')
  await app.back()
  expect(app.text()).not.toContain('新消息')
})

// All three differ in what they may do: check_enroll sees the banner and can open it, zs_trace_tag
// sees it but stays on the home tab, and jiaoxue_tag sees no banner at all.
test.each([
  { tags: ['check_enroll'], opens: 'onlineSelClassList' },
  { tags: ['zs_trace_tag'], opens: 'my.homePage' },
  { tags: ['jiaoxue_tag'], opens: undefined },
])('with $tags the banner of the class selection leads to $opens', async ({ tags, opens }) => {
  const app = await openWithTags(tags)
  // Set after opening, because the reply of the feed writes these same offers and would replace
  // values set earlier.
  Object.assign(offers, { hasActivity: true, hasSelClass: true })
  await app.settle()
  expect(app.text().includes('招生活动')).toBe(opens !== undefined)
  if (!opens) return
  await app.tap('线上选班')
  expect(app.screen()).toBe(opens)
})

test('left open overnight, the tab shows the new day, and its feed once the top is in view', async () => {
  const app = await openHome()
  // Counts the requests sent so far for the feed and for the guide, in that order; the numbers
  // below are compared with this start.
  const asked = () => ['/homepage/getWorkRecord', '/my/getGuide'].map((path) => app.sent(path).length)
  const [feed, guide] = asked()
  await app.sleepUntil('2026/12/17 08:00')
  expect(asked()).toEqual([feed + 1, guide + 1])

  const scroller = scrollerOf(document.querySelector<HTMLElement>('.feed')!)
  // Scrolled down, the next morning renews the guide but leaves the feed alone. Only the scroll
  // back to the top brings the feed's second request.
  scroller.scrollTop = 500
  await app.sleepUntil('2026/12/18 08:00')
  expect(asked()).toEqual([feed + 1, guide + 2])
  scroller.scrollTop = 0
  scroller.dispatchEvent(new Event('scroll'))
  await app.settle()
  expect(asked()).toEqual([feed + 2, guide + 2])

  // Confirming the calendar turns the period into two fixed days, 2026/11/18 to 2026/12/18. As the
  // last day was today, it moves on to 2026/12/19 overnight while the first stays.
  for (const step of ['近1个月', '确认']) await app.tap(step)
  await app.sleepUntil('2026/12/19 08:00')
  expect(app.text()).toContain('2026/11/18-2026/12/19')
  // The last day counts in full, so the request ends at its last second and not at midnight.
  expect(new Date(app.sent('/homepage/getWorkRecord').at(-1).endDate)).toEqual(new Date('2026/12/19 23:59:59'))
})

test('another institution has its own guide; one that could not be loaded is asked for again', async () => {
  const app = await openHome(({ store }) => {
    const [, second] = store.orgs
    // Without courses the second institution is at the first step of the guide, unlike the one the
    // app opens with.
    for (const { id } of store.courses.where('orgId', second.id)) store.courses.remove(id)
  })
  // Cut after the first guide has arrived, so the request that fails is the one made for the other
  // institution.
  app.service.cutNext('/my/getGuide')
  await app.tap('星河艺术培训中心')
  await app.tap('星河艺术（光谷校区）')
  await app.tap('重试')
  expect(app.text()).toContain('前往开课')
})

test('after an update the notice comes back until it is acknowledged', async () => {
  sessionStorage.setItem(updateMark, 'true')
  const app = await openHome()
  // Leaving the notice with back is not taking note of it, so the mark stays and the next entry
  // shows it again.
  await app.back()
  expect(app.text()).not.toContain('更新公告')
  await app.go('setting')
  await app.back()
  await app.tap('我知道了')
  await app.go('setting')
  await app.back()
  expect(app.text()).not.toContain('更新公告')
  // Three entries but two requests: once the notice is acknowledged the mark is gone, and the
  // third entry stops before asking.
  expect(app.sent('/notification/updateNotice')).toHaveLength(2)
})

test('an empty update notice is never shown', async () => {
  sessionStorage.setItem(updateMark, 'true')
  const app = await openHome(({ store }) => store.releaseNotes.add({ notice: '' }))
  expect(app.text()).not.toContain('更新公告')
  // With nothing to show, the mark is removed at once, so later entries don't ask again.
  expect(sessionStorage.getItem(updateMark)).toBeNull()
})
