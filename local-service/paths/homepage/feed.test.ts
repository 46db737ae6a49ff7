/*
 * Tests the feed through the service's own paths: searching, new reactions, deleting posts, and
 * deleting files. Each test builds a fresh school with an empty feed, adds posts straight to the
 * store, and then asks as a headmaster, a teacher or a recruiter. Some tests also change or read
 * the store directly, to set up a state or to see what a request left behind.
 */
import { expect, test } from 'vitest'
import { anEmptyFeed } from '../../../test/schools/feedSchool'
import { askAs } from '../../../test/service/askAs'
import { seed } from '../../seed'
import { Service } from '../../service'

function school() {
  const service = new Service({ seed })
  const { store } = service
  const feed = anEmptyFeed(store)
  const { orgId } = feed.teacher
  // Gives one person's view of the service. The membership is looked up by phone and organisation
  // together, as a phone alone need not point to a single one.
  const as = (phone: string) => {
    const ask = askAs(service, phone)
    const orgTeacherId = store.orgTeachers.find((each) => each.phone === phone && each.orgId === orgId)!.id
    // What is passed as search overrides the defaults, including index and num.
    const page = (search = {}) => ask('/homepage/getWorkRecord', { orgId, orgTeacherId, index: 0, num: 10, ...search })
    const texts = async (search = {}) =>
      (await page(search)).workRecords.map(({ teacherSay }: { teacherSay: string }) => teacherSay)
    return { ask, orgTeacherId, page, texts }
  }
  return { store, feed, headmaster: as('13800000001'), teacher: as('13800000003'), recruiter: as('13800000004') }
}

test('each kind of search finds its items, without drafts and community posts; a teacher sees the own classes', async () => {
  const { store, feed, headmaster, teacher } = school()
  feed.work('安安的', { days: 1 })
  feed.classMessage('群发', { days: 2 })
  feed.dynamic('动态', { days: 3 })
  feed.dynamic('社区', {}, true)
  // A draft is made by setting the flag on the stored work afterwards.
  feed.work('草稿', {}, 1).isDraft = true
  feed.hour.theme = '测试主题'
  // The theme search turns the text into class hour ids, which the last case below passes on as
  // its idList.
  const { themeList } = await teacher.ask('/homepage/searchThemeList', { orgId: feed.teacher.orgId, searchTxt: '测试' })
  // The expected order counts too: the posts are 1, 2 and 3 days old, and the newest comes first.
  for (const [searchType, idList, found] of [
    ['搜学员', [feed.students[0].id, feed.students[1].id], ['安安的']],
    ['搜老师', [teacher.orgTeacherId], ['安安的', '群发', '动态']],
    ['搜班级', [feed.ownClass.id], ['安安的', '群发']],
    ['搜主题', themeList[0].idList, ['安安的', '群发']],
  ]) {
    expect(await headmaster.texts({ searchType, idList })).toEqual(found)
  }
  // One moment as both start and end has to find the item of that day.
  const midnight = new Date('2026/12/14').toISOString()
  expect(await headmaster.texts({ startDate: midnight, endDate: midnight })).toEqual(['群发'])

  // Class and message now belong to the headmaster, so the message disappears for the teacher. The
  // work and the dynamic remain, being the teacher's own posts.
  feed.ownClass.mainTeachId = headmaster.orgTeacherId
  for (const message of store.classMessages) message.orgTeacherId = headmaster.orgTeacherId
  expect(await teacher.texts()).toEqual(['安安的', '动态'])
})

test('new reactions stay new through the pages of one visit, and only its owner clears them', async () => {
  const { feed, headmaster, teacher } = school()
  const item = { id: feed.dynamic('动态').id, type: 3 }
  for (const comment of ['一', '二', '三']) await headmaster.ask('/homepage/setRemark', { ...item, comment })
  await teacher.ask('/homepage/setLove', { ...item, isLove: true })
  // Three comments make 3, as the teacher's own like doesn't count. The headmaster published
  // nothing and gets 0.
  expect([(await teacher.page()).remarkNum, (await headmaster.page()).remarkNum]).toEqual([3, 0])

  // The time marks a visit. Both lie a little ahead, so that the reactions above come before them,
  // and they differ so that the second counts as a new visit.
  const visit = (later: number) => ({ orgTeacherId: teacher.orgTeacherId, time: new Date(Date.now() + later).toJSON() })
  const list = (at: object, page: number, isAll = false) =>
    teacher.ask('/homepage/getWorkRemarks', { ...at, page, num: 2, isAll })
  const [first, second] = [visit(1000), visit(2000)]
  await list(first, 1)
  // With two to a page, the second page holds only the oldest comment. The total must still be 3
  // although the first page has been read.
  expect(await list(first, 2)).toMatchObject({ totalNum: 3, workRemarks: [{ comment: '一', type: '动态' }] })
  // After the visit nothing is new, neither in the feed nor for a later visit.
  expect([(await teacher.page()).remarkNum, (await list(second, 1)).totalNum]).toEqual([0, 0])

  // The headmaster sends the teacher's id here. The refusal must clear nothing, so the next line
  // still finds all three with isAll.
  expect((await headmaster.ask('/homepage/delWorkRemarks', second)).errorMsg).toBe('不能代替其他老师操作')
  expect((await list(second, 1, true)).totalNum).toBe(3)
  await teacher.ask('/homepage/delWorkRemarks', second)
  expect((await list(second, 1, true)).totalNum).toBe(0)
  // Clearing empties the list of reactions only; the comments stay under the post.
  expect((await teacher.page()).workRecords[0].othersRemarks).toHaveLength(3)
})

test('an item is deleted by its publisher or a manager, and its likes go with it', async () => {
  const { store, feed, headmaster, recruiter } = school()
  const item = { id: feed.work('作品').id, type: 1 }
  await recruiter.ask('/homepage/setLove', { ...item, isLove: true })
  // The recruiter may like the work but is neither its publisher nor a manager.
  expect((await recruiter.page()).workRecords[0].isDelete).toBe(false)
  expect((await recruiter.ask('/homepage/delWork', item)).errorMsg).toBe('只能删除自己发布的内容')
  await headmaster.ask('/homepage/delWork', item)
  // The like is looked for in the store, since the feed would no longer show it once the work is
  // gone.
  expect([await recruiter.texts(), store.likes.where('contentId', item.id)]).toEqual([[], []])
})

test('a file that is deleted stays for as long as another record holds it', async () => {
  const { store, feed, teacher } = school()
  const { id, medias } = feed.dynamic('动态', { types: [1] })
  const [mediaId] = medias
  const { orgId } = feed.teacher
  const deleteFile = () => teacher.ask('/file/delete', { medias: [{ mediaId }], orgId })
  // The dynamic still holds the file, so this request must leave it in place.
  await deleteFile()
  expect(store.medias.get(mediaId)).toBeDefined()
  // Removed directly in the store, so that only the second request can be what deletes the file.
  store.dynamics.remove(id)
  await deleteFile()
  expect(store.medias.get(mediaId)).toBeUndefined()
})
