/*
 * Drives the recruitment screen in the running app and checks what reaches the plugins, the
 * service and the page. It covers the links and codes by which material is spread, the fallback to
 * art shows, and the records of enrolments made from outside. Each test opens an app of its own,
 * and spies are undone after each.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { enrolForActivity } from '#service/outside/parentsAtHome'
import type { Service } from '#service/service'
import * as album from '@/plugins/album'
import * as wechat from '@/plugins/wechat'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

type App = Awaited<ReturnType<typeof openApp>>

afterEach(() => void vi.restoreAllMocks())

/**
 * Looks for the button within the article that holds the card's text, since the same labels stand
 * on other cards. A part of the label is enough, and a missing button makes the test fail here.
 */
async function tapIn(app: App, card: string, text: string) {
  const buttons = app.find(card).closest('article')!.querySelectorAll('button')
  ;[...buttons].find(({ textContent }) => textContent!.includes(text))!.click()
  await app.settle()
}

const named = ({ store }: Service, name: string) => store.activities.find((each) => each.name === name)!

test('a shared activity credits the teacher in its link, an art show in its code', async () => {
  const shared = vi.spyOn(wechat, 'share').mockResolvedValue(undefined)
  const saved = vi.spyOn(album, 'savePicture').mockResolvedValue()
  const app = await openApp('activity', { as: 'recruitment' })
  const teacher = `&recommend_orgTeachId=${getLogin.orgTeacherId}`
  async function spread(card: string, way: string) {
    await tapIn(app, card, '分享')
    await app.tap(way)
  }
  const { id } = named(app.service, '周末秒杀')
  await tapIn(app, '周末秒杀', '分享')
  // Poster ways are offered for a poster or a cover; this activity has neither.
  expect(app.text()).not.toContain('海报')
  await app.tap('发送链接给微信好友')
  expect(shared.mock.lastCall![0]).toMatchObject({
    scene: 0,
    title: '周末秒杀',
    webpageUrl: `/weixin/activity.html?id=${id}&recommend_source=WYXandactivityId=${id}${teacher}`,
  })
  await spread('周末秒杀', '生成二维码到相册')
  // The code holds the bare link, while the message above carried the teacher's id.
  expect(app.sent('/QRCode/create')).toEqual([{ htmLink: `/weixin/activity.html?id=${id}` }])
  expect(saved.mock.lastCall![0]).toMatch(/^data:image\/png;base64,/)
  expect(app.text()).toContain('二维码已自动保存到手机相册')

  await app.tap('微课程')
  await spread('简笔画入门', '分享链接到微信朋友圈')
  expect(shared.mock.lastCall![0]).toMatchObject({ scene: 1, title: '十节小课，在家也能学画画' })
  // The source, the word "and" and the key run together without a separator, as recommendation
  // builds them.
  expect(shared.mock.lastCall![0].webpageUrl).toContain('recommend_source=WKCandlineCourseId=')
  await spread('简笔画入门', '保存海报到相册')
  expect(app.text()).toContain('海报已自动保存到手机相册')

  // The art shows are not asked for until their tab is opened.
  expect(app.sent('/miniWeb/getArtShowList')).toEqual([])
  await app.tap('微画展')
  await spread('海底奇遇', '发送链接给微信好友')
  // The pattern ends right after the time, so a recommendation in the sent link would break it.
  // For art shows the keys belong in the code, checked below.
  expect(shared.mock.lastCall![0].webpageUrl).toMatch(/wArtShow\.html\?type=classhours&id=\d+&t=\d+$/)
  await spread('海底奇遇', '生成二维码到相册')
  expect(app.sent('/QRCode/create')[1].htmLink).toMatch(
    new RegExp(`&recommend_source=WHZandstuArtShowId=\\d+${teacher}$`),
  )
})

test('without activities it opens on the art shows of the last month, which are sorted and searched', async () => {
  const app = await openApp('activity', {
    as: 'recruitment',
    prepare({ store }) {
      // Runs over a copy, because the loop empties the collection itself.
      for (const { id } of [...store.activities]) store.activities.remove(id)
    },
  })
  expect(app.text()).toContain('我的小小世界')
  expect(app.text()).not.toContain('彩色的梦')
  // The second tap on 浏览量 turns its order round. With the first load by date, three taps make four
  // requests.
  for (const key of ['浏览量', '浏览量', '点赞量']) await app.tap(key)
  expect(app.sent('/miniWeb/getArtShowList').map(({ sort }) => sort)).toEqual([
    'pushDateDown',
    'browseDown',
    'browseUp',
    'loveDown',
  ])
  await app.type('搜索学员、画展名称', '没有这个')
  expect(app.text()).toContain('共筛选出0条记录')
  // An empty search result must not be explained by the hint for a month without art shows.
  expect(app.text()).not.toContain('尚无一个月内发布的微画展')
  await app.tap('微营销')
  expect(app.text()).toContain('尚无微营销活动')
})

test('a parent joins a group: the records show it by role, and the detail its payment', async () => {
  const app = await openApp('blank', { as: 'recruitment' })
  const { service } = app
  const activityId = named(service, '三人成团体验课').id
  // The group is taken from the first enrolment already stored for this activity.
  const [{ groupId }] = service.store.activityEntries.where('activityId', activityId)
  const join = (name: string, given = {}) =>
    enrolForActivity(service, { activityId, groupId, name, isBoy: true, age: 6, phone: '13700000000', ...given })
  join('团员甲')
  // Each refusal has its own cause: the same name twice, then a group whose last two places went
  // to 甲 and 乙, then an activity that is over.
  expect(() => join('团员甲')).toThrow('重复报名')
  join('团员乙')
  expect(() => join('团员丙')).toThrow('该团已满')
  expect(() => join('团员丙', { activityId: named(service, '周末秒杀').id })).toThrow('已结束')

  await app.go('activity')
  await tapIn(app, '亲子绘画体验日', '在线报名')
  // A card without enrolments leads nowhere, since openRecords stops at a number of 0.
  expect(app.screen()).toBe('activity')
  await tapIn(app, '三人成团体验课', '在线报名')
  const asked = () => app.sent('/miniWeb/getActivityMemberList').at(-1)
  // Without a choice of role the field is left out altogether; false would ask for members only,
  // as it does after the choice below.
  expect(asked()).not.toHaveProperty('isCaptain')
  await app.tap('团长/团员')
  await app.tap('团员')
  expect(app.text()).not.toContain('孟星辰')
  await app.type('搜索学员姓名、昵称、联系电话、拼团号', '甲')
  expect(app.text()).not.toContain('团员乙')
  await app.tap('团员甲')
  expect(app.text()).toMatch(new RegExp(`支付金额\\s*199元.*团号\\s*${groupId}.*核销状态\\s*未核销`))
  await app.back()
  // On return the role still applies but the search text is gone, which is why 乙 shows again.
  expect(asked()).toMatchObject({ isCaptain: false, searchValue: '' })
  expect(app.text()).toContain('团员乙')
})
