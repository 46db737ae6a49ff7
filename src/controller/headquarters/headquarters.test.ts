/*
 * Follows the courses of a headquarters through the app, from the packs given to a campus, over
 * the rights of teachers and the files of lessons, to a lesson attached to a class hour. Most
 * steps are taps on the screen, while the store and the simulated position are changed in between
 * to stand for colleagues, the headquarters or a walk off the campus. Results are checked in the
 * visible text, the store and the answers of the service to particular accounts.
 */
import { describe, expect, test, vi } from 'vitest'
import { finishPreparing, setTerms } from '#service/outside/headquarters'
import { lessonInfo } from '#service/rows/headquarters'
import { lessonsIn } from '#service/rules/teaching/headquarters'
import { currentPosition } from '@/plugins/position'
import { type Account, openApp } from '../../../test/app/openApp'
import { aLesson } from '../../../test/schools/lesson'
import { askAs } from '../../../test/service/askAs'

// The real position is replaced, so that a test can decide where the user stands.
vi.mock('@/plugins/position', () => ({ currentPosition: vi.fn() }))
/**
 * Only the latitude varies; the new place counts from the next time the app asks for the position.
 */
const stand = (latitude: number) => vi.mocked(currentPosition).mockResolvedValue({ latitude, longitude: 114.4 })
/**
 * The two latitudes differ by 0.089 degrees, which is nearly ten kilometres.
 */
const [onCampus, farAway] = [30.511, 30.6]
const quota = '可查看的老师已达到总部系统端口限制数量，请联系总部购买或修改！'

/**
 * The position is set before the app opens, because the mocked function returns nothing until
 * then.
 */
async function openCampus(as: Account) {
  stand(onCampus)
  const app = await openApp('blank', { as })
  const { store } = app.service
  return {
    ...app,
    store,
    // Finds the course by name and reads the store anew on each call; an unknown name gives
    // undefined.
    course: (name: string) => store.headquartersCourses.where('name', name)[0],
    member: (name: string) => store.orgTeachers.where('name', name)[0],
    // The taps run one after another, since a later text may appear only through the tap before
    // it.
    async tapAll(...texts: string[]) {
      for (const text of texts) await app.tap(text)
    },
  }
}

describe('the packs', () => {
  test('a course is downloaded before it opens; an outdated one can be viewed or updated', async () => {
    const app = await openCampus('academic')
    await app.go('headquartersLessonAdmin')
    expect(app.text()).not.toContain('授权及设置')
    await app.tap('手工与拼贴')
    expect(app.text()).toContain('该课程需要下载后查看')
    // The first tap on the course started its preparation, so the second one meets the notice of a
    // download in progress.
    await app.tapAll('我知道了', '手工与拼贴')
    expect(app.text()).toContain('该课程正在下载中，请下载完成后查看')
    await app.tapAll('我知道了', '绘本里的画', '忽略并查看课程详情')
    expect(app.text()).toContain('5-8岁 共3讲')
    await app.back()
    await app.tapAll('绘本里的画', '立即更新', '我知道了')
    // Two matches mean that both courses, the new one and the updated one, are now being prepared.
    expect(app.text().match(/下载中/g)).toHaveLength(2)

    // Only one course is finished, in the store. Opening the list again fetches its new state, and
    // the tap then leads to the course itself.
    finishPreparing(app.service, { id: app.course('手工与拼贴').id })
    await app.go('headquartersLessonAdmin')
    await app.tap('手工与拼贴')
    expect(app.screen()).toBe('headquartersCourseInfo')
  })

  test('a named pack is shown first, and the search leads to courses and packs', async () => {
    const app = await openCampus('headmaster')
    // The id is passed as text, and the screen still has to find the pack that it names.
    await app.go('headquartersLessonAdmin', { coursePackId: String(app.course('素描入门').packId) })
    expect(app.text()).toMatch(/造型基础产品包.*端口数：2\/4.*素描入门/)
    await app.tap('搜索')
    await app.type('输入课例名称', '海底')
    await app.tap('色彩与想象')
    expect(app.text()).toContain('关联本校区课程创意美术')
    await app.back()
    await app.tap('搜课程')
    // Switching the kind of search asks at once with the text already typed; no further typing is
    // needed.
    expect(app.sent('/headquarters/headquartersCourseSearch')).toMatchObject([{ searchTxt: '海底' }])
    await app.type('输入课程名称', '绘本')
    await app.tap('少儿美术启蒙产品包')
    expect(app.text()).toMatch(/少儿美术启蒙产品包.*端口数.*色彩与想象/)
  })

  test('the headmaster chooses who else distributes', async () => {
    const app = await openCampus('headmaster')
    await app.go('headquartersLessonAdmin')
    await app.tap('授权及设置')
    expect(app.text().match(/林静怡/g)).toHaveLength(1)
    await app.tapAll('林静怡', '周敏', '苏婉', '完成')
    const { id, orgId } = app.member('苏婉')
    // Three names are tapped, but one id is sent: the request carries the resulting list, not the
    // taps.
    expect(app.sent('/headquarters/setHeadquartersTeacher')).toMatchObject([{ teacherIds: [id] }])
    expect(app.text()).toContain('授权老师设置成功！')
    // The effect is checked at the service as well: this account is now refused the list of packs.
    const refusal = await askAs(app.service, '13800000002')('/headquarters/getHeadquartersCoursePackList', { orgId })
    expect(refusal.errorMsg).toBe('您尚未被授权。')
  })
})

describe('the rights to a course', () => {
  test('ports are counted while ticking and again on saving; a holder needs none', async () => {
    const app = await openCampus('headmaster')
    const course = app.course('绘本里的画')
    const choose = '设置可查看分配到班级课例的教学老师：'
    await app.go('headquartersLessonAdmin')
    // Ticking the second of these two teachers passes the limit, so the notice appears before
    // anything is saved.
    await app.tapAll('绘本里的画', '忽略并查看课程详情', choose, '苏婉', '罗晨')
    expect(app.text()).toContain(quota)
    // The first pick is ticked off again, which frees a port for the other. The last tap then
    // switches one viewer to all lessons, and that is why the stored rights differ.
    await app.tapAll('确定', '陈一鸣', '苏婉', '罗晨', '完成', '陈一鸣查看全部课例')
    const [chen, luo] = ['陈一鸣', '罗晨'].map((name) => app.member(name).id)
    expect(course.viewers).toEqual([
      { orgTeacherId: chen, isAll: true },
      { orgTeacherId: luo, isAll: false },
    ])

    // A colleague changes the rights of one, while the other is taken out.
    await app.tapAll(choose, '罗晨')
    // The change happens while the selection is open. Saving must keep it and still take out the
    // teacher who was unticked, so one viewer remains, with the colleague's value.
    course.viewers = course.viewers.map((viewer) => ({ ...viewer, isAll: false }))
    await app.tap('完成')
    expect(course.viewers).toEqual([{ orgTeacherId: chen, isAll: false }])
    await app.tapAll(choose, '苏婉')
    // The terms change after the tick was accepted. The count made while ticking is then out of
    // date, and saving has to refuse.
    setTerms(app.service, { id: course.packId, totalPortNum: 3, endDate: '2027/12/31' })
    await app.tap('完成')
    expect(app.text()).toContain(quota)
    await app.tap('确定')
    await app.back()
    // The refused teacher must not show up among the viewers, since nothing was stored.
    expect(app.text()).not.toContain('苏婉')
    await app.back()
    expect(app.text()).toMatch(/绘本里的画.*权限老师：陈一鸣.*手工与拼贴/)
  })

  test('its links can be emptied', async () => {
    const app = await openCampus('academic')
    const course = app.course('色彩与想象')
    await app.go('headquartersCourseInfo', { courseItem: { id: course.id, name: course.name } })
    await app.tap('关联本校区课程')
    expect(app.inputs()).toMatchObject({ funSource: 1, courseName: ['创意美术'] })
    // The linked course is ticked at first, so one tap removes it and an empty selection is saved.
    for (const step of ['创意美术', '保存']) await app.tap(step)
    expect(course.linkedCourseIds).toEqual([])
    expect(app.text()).not.toContain('创意美术')
  })
})

describe('the files of a lesson', () => {
  test('open on the campus only, and the viewing time outlasts leaving it', async () => {
    const app = await openCampus('teaching')
    // The video is put into the first lesson, which is the one opened below.
    lessonsIn(app.store, app.course('色彩与想象'))[0].videos.push({ mediaUrl: '/a.mp4', posterVideoUrl: '/a.png' })
    // The user starts away from the campus, so the file is refused until the position has been
    // refreshed there.
    stand(farAway)
    await app.go('teacherHeadquartersCourseList')
    await app.tapAll('色彩与想象', '第1讲', '学生练习册')
    expect(app.text()).toContain('您已经离开校区或未开启定位服务，不可查看课件!')
    stand(onCampus)
    await app.tapAll('确定', '刷新位置')
    // The position is refreshed once more from far away, and the file opens all the same: being on
    // the campus once has started a viewing time that goes on.
    stand(farAway)
    await app.tapAll('刷新位置', '学生练习册')
    expect(app.text()).toMatch(/学生练习册 ?1\/2/)
    await app.back()
    await app.tapAll('展开', '材料清单.doc')
    // A document has no page counter, unlike the exercise book, which shows 1/2.
    expect(app.text()).not.toMatch(/\d\/\d/)
    await app.tap('播放视频')
    expect(document.querySelector('video')?.getAttribute('src')).toBe('/a.mp4')
  })

  // Both cases end in the same refusal: one account has no right while the terms still run, the
  // other has a role that would do but terms that have ended.
  test.each([
    ['without a right', 'academic', '2027/12/31'],
    ['after the right has run out', 'headmaster', '2026/12/15'],
  ] as const)('are listed but do not open %s', async (_, as, endDate) => {
    const app = await openCampus(as)
    const course = app.course('色彩与想象')
    setTerms(app.service, { id: course.packId, totalPortNum: 3, endDate })
    // The screen gets the lesson as the service would list it, so the test can go straight there
    // without passing through the course.
    await app.go('headquartersLessonInfo', { lessonItem: lessonInfo(lessonsIn(app.store, course)[0]) })
    await app.tap('学生练习册')
    expect(app.text()).toContain('您尚无文件的查看权限')
  })
})

describe('attaching a lesson', () => {
  test('leads to the packs while no course is linked; the attached lesson opens for its teacher', async () => {
    const app = await openCampus('academic')
    const { hour, ownClass, teacher } = aLesson(app.store)
    // `map` also passes an index, which does no harm because `course` takes just the name.
    const [picked, other] = ['绘本里的画', '素描入门'].map(app.course)
    await app.go('headquartersSetLesson', { classhourId: hour.id })
    await app.tap('去关联')
    // Both courses are linked in the store while the user is on the way to the packs. Going back
    // has to show them.
    for (const course of [picked, other]) course.linkedCourseIds.push(ownClass.courseId)
    // The right does not cover all lessons, so the teacher depends on the lesson being attached.
    picked.viewers.push({ orgTeacherId: teacher.id, isAll: false })
    await app.back()

    // A lesson of one course is picked first, then the other course. The pick does not survive the
    // change, hence the request to choose a lesson.
    await app.tapAll('素描入门', '选择第1讲 线条与轮廓', '选择课程', '绘本里的画', '确定')
    expect(app.text()).toContain('请您选择一个课例！')
    await app.tapAll('确定', '选择第2讲 送给妈妈的花', '选择课程')
    // Going back with an unsaved pick asks first; after cancelling, the pick is still there and
    // can be confirmed.
    await app.back()
    expect(app.text()).toContain('您分配的课件尚未保存，确定取消吗？')
    await app.tapAll('取消', '选择课例', '确定')
    expect([app.screen(), app.text()]).toEqual(['blank', '课例分配成功'])

    const asTeacher = askAs(app.service, teacher.phone)
    const files = lessonsIn(app.store, picked).map(({ id }) =>
      asTeacher('/headquarters/getHeadquartersLessonInfo', { orgId: teacher.orgId, lessonId: id }),
    )
    // `Promise.all` keeps the order of the lessons: the first was not attached and stays withheld,
    // the second was attached and is granted.
    const [withheld, granted] = await Promise.all(files)
    expect(withheld).toMatchObject({ isGrant: false, coursewareList: [{ imgList: [] }] })
    expect(granted.isGrant).toBe(true)
    const preparation = await asTeacher('/classhour/getPerClasshour', { classhourId: hour.id, type: '教学' })
    expect(preparation).toMatchObject({
      lessonInfo: { name: '第2讲 送给妈妈的花' },
      isExpire: false,
      isHeadquartersCourse: false,
    })
  })
})
