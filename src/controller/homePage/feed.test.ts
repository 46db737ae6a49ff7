/*
 * Walks through the home feed and the screens behind it: an item in full, the messages, the
 * community and the publishing of a dynamic. Most of the tests fill an empty feed in the test
 * service before the app opens, then tap their way on and check the page and the requests sent.
 * The album and WeChat plugins are mocked for the whole file, so saving and sharing are seen as
 * calls.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { Service } from '#service/service'
import * as album from '@/plugins/album'
import * as wechat from '@/plugins/wechat'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { nextCapture } from '../../../test/app/nextCapture'
import { type Account, openApp } from '../../../test/app/openApp'
import { anEmptyFeed, type Feed } from '../../../test/schools/feedSchool'
import { askAs } from '../../../test/service/askAs'

vi.mock('@/plugins/album')
// WeChat counts as present and installed, so that a share gets as far as the mocked call which
// shared() reads.
vi.mock('@/plugins/wechat', () => ({
  isPresent: () => true,
  isInstalled: async () => true,
  share: vi.fn(async () => {}),
}))
afterEach(() => vi.restoreAllMocks())

/**
 * Opens the home page on a feed that holds just what fill puts in. The feed is set inside prepare,
 * so openApp has to run that before it resolves. The result adds shortcuts to the app, such as
 * asked for the latest feed request.
 */
async function openFeed(fill: (feed: Feed, service: Service) => unknown, as: Account = 'headmaster') {
  let feed!: Feed
  const prepare = (service: Service) => {
    feed = anEmptyFeed(service.store)
    fill(feed, service)
  }
  const app = await openApp('my.homePage', { as, prepare })
  return {
    ...app,
    feed,
    asked: () => app.sent('/homepage/getWorkRecord').at(-1),
    async react(button: string) {
      await app.tap('点赞或评论')
      await app.tap(button)
    },
    async searchBy(type: string) {
      await app.tap('搜索类型')
      await app.tap(type)
    },
  }
}

/**
 * Gives what was handed to the latest share, and fails if there was none.
 */
const shared = () => vi.mocked(wechat.share).mock.lastCall![0]
/**
 * The milliseconds between both dates as days: 2,592,000,000 make 30.
 */
const daysAsked = ({ startDate, endDate }: Record<string, string>) =>
  (Date.parse(endDate) - Date.parse(startDate)) / 24 / 3_600_000

test('a like and a comment on a work reach its teacher, who opens the item from the message', async () => {
  const app = await openFeed((feed) => feed.work('画得真好'))
  expect(app.text()).toContain('线上选班')
  expect(app.text()).not.toContain('您有新消息')
  await app.react('赞')
  await app.react('评论')
  await app.type('点击此处输入评论内容', ' 继续加油 ')
  await app.tap('发送')
  // The blank typed before the text is gone, as the comment follows the colon directly.
  expect(app.text()).toContain('：继续加油')

  const { orgId, id: orgTeacherId } = app.feed.teacher
  const page = { orgId, orgTeacherId, index: 0, num: 0 }
  // One like and one comment make two unread remarks when the feed is asked for from the other
  // account.
  expect((await askAs(app.service, '13800000003')('/homepage/getWorkRecord', page)).remarkNum).toBe(2)
})

test('a like that gets no answer leaves the feed as it is while nothing can be loaded', async () => {
  const app = await openFeed((feed) => feed.work('画得真好'))
  app.service.cutNext('/homepage/setLove')
  // The reload that follows the like is cut as well, so the app gets no fresh state from anywhere.
  app.service.cutNext('/homepage/getWorkRecord')
  vi.setSystemTime(Date.now() + 60_000)
  await app.react('赞')
  // The opening load and the failed one after the like. The failure must not empty the list.
  expect(app.sent('/homepage/getWorkRecord')).toHaveLength(2)
  expect(app.text()).toContain('画得真好')
})

test('a comment is shown although the feed was loaded again beneath its box', async () => {
  const app = await openFeed((feed) => feed.work('画得真好'))
  await app.react('评论')
  await app.type('点击此处输入评论内容', '继续加油')
  // An announcement makes the feed load again while the box is open, so the item the box was
  // opened on may have been replaced in the list.
  announce('anything')
  await app.settle()
  await app.tap('发送')
  expect(app.text()).toContain('：继续加油')
})

test('an item in full shows a like whose reply was lost', async () => {
  const app = await openFeed((feed) => feed.work('画得真好'))
  const ask = askAs(app.service, '13800000001')
  const [workInfo] = (await ask('/homepage/getWorkRecord', app.asked())).workRecords!
  await app.go('workInfo', { workInfo })
  // Here the service saves the like and its reply is lost, so the screen has to learn the true
  // state in another way.
  app.service.loseNext('/homepage/setLove')
  await app.react('赞')
  await app.tap('确定')
  await app.tap('点赞或评论')
  // The button reads 取消 and is pressed once the user's own like stands.
  expect(app.find('取消').getAttribute('aria-pressed')).toBe('true')
})

test('from the new messages an item is opened, answered and deleted, and the lists follow', async () => {
  const app = await openFeed((feed, { store }) => {
    const [parent] = store.parents.where('enrollId', feed.students[0].id)
    const contentId = feed.classMessage('下周请带毛笔').id
    // Nobody is in readBy yet, so the remark counts as new and brings up the message on the home
    // page.
    store.remarks.add({ contentId, parentId: parent.id, say: '收到', savedAt: Date.now() - 1000, readBy: [] })
  }, 'teaching')
  await app.tap('搜索类型')
  // A teaching account isn't offered the search by teacher.
  expect(app.text()).not.toContain('搜老师')
  await app.back()

  await app.tap('您有新消息')
  expect(app.text()).not.toContain('清空')
  await app.tap('收到')
  expect(app.sent('/homepage/getWork')).toMatchObject([{ type: 2 }])
  await app.tap('：收到')
  await app.type('点击此输入回复内容', '好的')
  await app.tap('发送')
  await app.back()
  // Coming back from the item doesn't load the messages a second time.
  expect(app.sent('/homepage/getWorkRemarks')).toHaveLength(1)
  await app.back()
  expect(app.text()).toContain('：好的')
  expect(app.text()).not.toContain('您有新消息')

  await app.tap('全部评论')
  await app.tap('收到')
  await app.tap('删除')
  await app.tap('确定')
  // Deleting the item closes it and takes its remark out of the list beneath.
  expect([app.screen(), app.text().includes('暂无消息')]).toEqual(['workRemarks', true])
  await app.back()
  expect(app.text()).not.toContain('下周请带毛笔')
  expect(app.asked()).toMatchObject({ num: 0, data: '30天' })
})

test('items of two types can have the same id', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  // Every item and remark has the id 1, so that type alone tells them apart.
  const item = (type: number, name = '') => ({ id: 1, type, name, isDelete: true, medias: [] })
  const remark = (type: string) => ({ id: 1, type, remarkType: '评论', comment: `${type}的评论` })
  // The community gets one item a page: index 0 brings the 帖子 and index 1 the 海报.
  const replies: Record<string, (sent: any) => unknown> = {
    '/homepage/getShareWorks': ({ index }) => ({
      workNum: 2,
      workRecords: [[item(4, '帖子'), item(9, '海报')][index]],
    }),
    '/homepage/getWorkRemarks': () => ({ totalNum: 2, workRemarks: [remark('群发'), remark('作品')] }),
    '/homepage/getWork': () => ({ workRecord: item(2) }),
    '/homepage/delWork': () => true,
  }
  // Replaces the whole service by the table above; a path that isn't in it would throw.
  app.service.answer = async (path, sent) => ({ status: 200, body: replies[path](sent) })
  await app.go('ZophSQ')
  await app.go('workInfo', { workInfo: item(1) as any })
  await app.go('workRemarks')
  for (const step of ['群发的评论', '删除', '确定']) await app.tap(step)
  // The deleted item had type 2, so the remark on the 作品 with the same id has to stay.
  expect([app.screen(), app.text().match(/..的评论/g)]).toEqual(['workRemarks', ['作品的评论']])
  await app.back()
  // The item of type 1 that was open beneath must not be closed by the deletion of another type.
  expect(app.screen()).toBe('workInfo')
  await app.back()
  expect(app.text()).toMatch(/帖子.*海报/)
})

test('an item of seven pictures is opened by its sixth and liked; search and place stand', async () => {
  const app = await openFeed((feed) => {
    // Six tiles are shown in the feed, the sixth marked +1 for the seventh picture. A hundred days
    // of age put the item beyond the last month, so the class search has to reach further back.
    feed.work('七张', { types: Array(7).fill(1), days: 100 })
    feed.dynamic('别的')
  })
  await app.searchBy('搜班级')
  await app.tap('国画一班')
  await app.tap('确定')
  expect(app.asked()).toMatchObject({ searchType: '搜班级', idList: [app.feed.ownClass.id] })
  expect(app.sent('/my/getGuide')).toHaveLength(1)
  const content = document.querySelector('.feed')!.closest('main')!
  content.scrollTop = 240
  // The event is sent by hand, so that noting the place doesn't depend on the test DOM firing one.
  content.dispatchEvent(new Event('scroll'))

  await app.tap('+1')
  expect(document.querySelectorAll('.media-tile')).toHaveLength(7)
  await app.react('赞')
  // Set to the top while the item is open, so that the 240 below proves the place was restored and
  // not merely left alone.
  content.scrollTop = 0
  await app.back()
  // The opening load and the search. Neither the like nor the way back adds a request.
  expect(app.sent('/homepage/getWorkRecord')).toHaveLength(2)
  expect(content.scrollTop).toBe(240)
  expect(app.text()).not.toContain('别的')
  await app.react('取消')
  // Each request states the wanted like and doesn't just toggle it.
  expect(app.sent('/homepage/setLove')).toMatchObject([{ isLove: true }, { isLove: false }])

  await app.tap('教务')
  await app.tap('首页')
  // Changing to another tab and back drops the search, unlike the way back from an item.
  expect(app.text()).toContain('别的')
})

test('each picker brings its period; one that is left changes nothing', async () => {
  const app = await openFeed((feed) => feed.dynamic('动态'))
  const student = (enrollId: number) => ({
    enrollId,
    stuName: `甲/${enrollId}`,
    name: '',
    age: 6,
    sex: '女' as const,
    tel: '',
    fmRole: '',
  })
  await app.tap('输入学员姓名、昵称')
  await app.answer('selectStuFm', [student(1)])
  // Months count from 0, so this is 8 August 2016. One student reaches back to that day, two
  // students 365 days and a teacher 30.
  expect(new Date(app.asked().startDate)).toEqual(new Date(2016, 7, 8))
  expect(app.text()).toContain('暂无动态')

  await app.tap('甲.1')
  expect(app.inputs().enrollId).toEqual([1])
  await app.answer('selectStuFm', [student(1), student(2)])
  expect(daysAsked(app.asked())).toBe(365)

  await app.searchBy('搜老师')
  // The students chosen before must not turn up as ticked teachers.
  expect(app.inputs().hascheckedlist).toEqual([])
  await app.back()
  // The picker was left without an answer, so the search for both students still stands.
  expect(app.text()).toMatch(/搜学员\s*甲.1、甲.2/)
  await app.searchBy('搜老师')
  await app.answer('selectTeachCommon', [{ orgTeacherId: 7, aliasname: '丁老师' }])
  expect([app.asked().searchType, app.asked().idList, daysAsked(app.asked())]).toEqual(['搜老师', [7], 30])

  await app.tap('清空搜索')
  expect(app.asked()).not.toHaveProperty('searchType')
  // Clearing takes the search out of the request but keeps its type, whose prompt is shown again.
  expect(app.text()).toContain('请点击选择搜索老师')
  await app.tap('近1个月')
  await app.tap('确认')
  // The test clock stands at 16 December 2026.
  expect(app.text()).toContain('2026/11/16-2026/12/16')
})

test('older items continue the list; one leads to its student and to where it was written', async () => {
  const app = await openFeed((feed) => {
    feed.work('本周')
    feed.classMessage('很久以前', { days: 90 })
  })
  await app.tap('学员详情')
  expect(app.inputs()).toEqual({ enrollId: app.feed.students[0].id, tabindex: 1 })
  await app.back()
  await app.tap('点击查看更多动态')
  // Index 1 is the second page, and its item has to follow those already shown.
  expect(app.asked().index).toBe(1)
  expect(app.text()).toMatch(/本周.*很久以前/)

  await app.tap('来自:国画一班')
  const { classhourId } = app.feed
  expect(app.inputs()).toEqual({
    classhourId,
    className: '国画一班',
    classDate: '2026/12/16',
    timeDuration: '10:00-11:00',
  })
  // Changed in the store behind the app's back, so the new text can appear only if the item is
  // fetched again on return.
  for (const message of app.service.store.classMessages) message.text = '改过了'
  // The name now ends in a date itself, and the next line takes the times out of the replies. Name
  // and date of the class hour still have to be told apart.
  app.service.store.classes.find(({ name }) => name === '国画一班')!.name = '国画一班 2026/09/01'
  app.reword(' 10:00-11:00', '')
  await app.back()
  expect(app.text()).toContain('改过了')

  await app.tap('来自:国画一班')
  expect(app.text(), 'planned without times').toContain('国画一班 2026/09/012026/12/16 周三群发内容')
  // Fetching the item on return fails this time, and the user is told.
  app.service.cutNext('/homepage/getWork')
  await app.back()
  expect(app.text()).toContain('网络连接失败')

  await app.tap('来自:国画一班')
  await app.tap('进入评论详情')
  await app.tap('删除')
  await app.tap('确定')
  await app.back()
  expect(app.screen()).toBe('my.homePage')
  // The item was deleted two screens further on. The feed drops it without fetching it and
  // reporting it as deleted.
  expect(app.text()).not.toMatch(/改过了|已被删除/)

  await app.tap('来自:国画一班')
  // What remains is the work of one student, so the link names the student besides the class hour.
  expect(app.inputs()).toEqual({ classhourId, stuId: app.feed.students[0].stuId, type: 1 })
})

test('only what was saved is said to be; nothing is saved of an archived item', async () => {
  const app = await openFeed((feed) => feed.work('作品', { types: [1, 2, 0] }))
  await app.tap('保存到相册')
  expect(app.text()).toContain('多媒体已保存至手机相册')
  vi.mocked(album.saveVideo).mockRejectedValueOnce(new Error('空间不足'))
  await app.tap('保存到相册')
  // Of the three media two are counted, one saved and one failed; the one of type 0 is left out.
  expect(app.text()).toContain('已保存1个文件，1个保存失败')

  for (const media of app.service.store.medias) media.isArchived = true
  await app.tap('保存到相册')
  await app.tap('确认恢复')
  // Both calls come from the first two rounds, so the archived round saved no picture.
  expect(album.savePicture).toHaveBeenCalledTimes(2)
})

test('a bare picture takes no likes in the feed and is shared as a picture; in the detail it is like any item', async () => {
  const app = await openFeed(() => {})
  // Seven pictures again, so that +1 offers a way into the detail.
  const medias = Array.from({ length: 7 }, (_, mediaId) => ({ mediaId, mediaType: 1, url: '', originUrl: 'big.png' }))
  const body = { workRecords: [{ id: 1, type: 9, name: '海报', medias }] }
  // Replaces one reply; the requests after it reach the real test service.
  vi.spyOn(app.service, 'answer').mockResolvedValueOnce({ status: 200, body })
  await app.tap('点击查看更多动态')
  // find throws when nothing matches, which here proves the button absent.
  expect(() => app.find('点赞或评论')).toThrow()
  await app.tap('分享')
  await app.tap('朋友圈')
  expect(shared()).toEqual({ scene: 1, type: 'image', image: 'big.png' })
  await app.tap('+1')
  expect(app.find('点赞或评论')).toBeTruthy()
})

test('a dynamic is published, shared to moments and heads the feed; a refusal keeps the input', async () => {
  const app = await openFeed((feed) => feed.work('作品'))
  // A search by another theme stands while the dynamic is published. The feed shows 作品 afterwards,
  // so publishing has to lift that search.
  await app.searchBy('搜主题')
  await app.answer('selectThemeCommon', { id: [1], theme: ['别的主题'] })
  await app.go('sendDynamic')
  await app.type('分享标题（选填）', '开放日')
  await app.tap('立即分享')
  expect(app.text()).toContain('请填写内容或上传多媒体后再点击发布!')
  await app.tap('确定')

  await app.type('想说的话...', '欢迎参观')
  nextCapture(app.service, 1, 1)
  await app.tap('添加文件')
  await app.tap('从本地选择图片')
  await app.tap('删除')
  await app.tap('删除这个文件')
  app.service.refuseNext('/homepage/addWork', '暂时不能发布')
  await app.tap('立即分享')
  // The removed file is not deleted on the service while publishing is refused, so the kept input
  // can be sent again. The deletion follows with the successful attempt.
  expect([app.screen(), app.sent('/file/delete')]).toEqual(['sendDynamic', []])
  await app.tap('确定')

  await app.tap('立即分享')
  expect(app.text()).toMatch(/欢迎参观.*作品/)
  expect(app.sent('/file/delete')).toMatchObject([{ medias: [{ fileName: '1' }] }])
  expect(shared()).toMatchObject({ scene: 1, title: '开放日', thumb: expect.stringContaining('works/0.jpg') })
  // The \1 demands the same publicId in both places of the link.
  expect(shared().webpageUrl).toMatch(/publicId=(\w+)&isDynamic=true&recommend_source=FXH5andpublicId=\1&/)
})

test('a dynamic whose share fails is said to be published', async () => {
  const app = await openFeed((feed) => feed.work('作品'))
  await app.go('sendDynamic')
  await app.type('想说的话...', '欢迎参观')
  // Only the request for the share link is cut; the dynamic itself has been saved by then.
  app.service.cutNext('/userShareLink/getREShare')
  await app.tap('立即分享')
  expect(app.text()).toMatch(/欢迎参观.*动态已发布，但分享失败/)
})

test('a work is shared to the community, is found there by its student, and the way back skips the editor', async () => {
  const app = await openFeed((feed) => {
    feed.work('作品', { types: Array(45).fill(1) })
    feed.dynamic('别的帖子', { days: 1 }, true)
  })
  await app.tap('分享')
  await app.tap('ZOPH社区')
  const upload = nextCapture(app.service, 1)
  await app.tap('添加文件')
  await app.tap('从本地选择图片')
  // The 45 pictures of the work count towards the limit and leave room for 15, 60 in all.
  expect(upload).toHaveBeenLastCalledWith(expect.objectContaining({ maximumImagesCount: 15 }))
  await app.tap('取消')
  await app.tap('确定')
  // Giving up deletes the one file added here, not the 45 that belong to the work.
  expect(app.sent('/file/delete')[0].medias).toHaveLength(1)

  await app.tap('分享')
  await app.tap('ZOPH社区')
  await app.tap('发布')
  // The editor is gone from the history, so going back from the community leads to the feed.
  expect(app.history()).toEqual(['my.homePage', 'ZophSQ'])
  await app.type('搜索学员姓名', '安安')
  expect(app.text()).toContain('来自:国画一班')
  expect(app.text()).not.toContain('别的帖子')
  await app.react('赞')
  expect(app.text()).toContain(getLogin.orgTeacherAliasname)
  await app.tap('删除')
  expect(app.text()).toMatch(/林校长\s*2026\/12\/16 10:30\s*删除后无法恢复，您确认要删除吗？/)
  await app.tap('确定')
  expect(app.sent('/homepage/delUserShare')).toMatchObject([{ type: 4 }])
  expect(app.text()).toContain('暂无动态')

  await app.tap('发布动态')
  await app.tap('取消')
  // Leaving the editor also resets the filter, so the post that the search for 安安 had hidden is
  // back.
  expect(app.text()).toContain('别的帖子')
})

test('the community opens on three months, running over a short month', async () => {
  const app = await openApp('ZophSQ', { as: 'teaching', now: new Date('2026/05/31 10:00') })
  const [{ startTime, endTime }] = app.sent('/homepage/getShareWorks')
  expect([new Date(startTime), new Date(endTime)]).toEqual([
    new Date(2026, 2, 3),
    new Date(2026, 4, 31, 23, 59, 59, 999),
  ])
})

test("a dynamic's video isn't marked as those of a lesson are", async () => {
  const app = await openApp('sendDynamic', { as: 'headmaster' })
  nextCapture(app.service, 0)
  await app.tap('添加文件')
  await app.tap('从本地选择视频')
  // The video alone is enough to publish; no text is needed.
  await app.tap('立即分享')
  expect(app.sent('/homepage/addWork')[0].medias[0]).not.toHaveProperty('isDynamicCover')
})
