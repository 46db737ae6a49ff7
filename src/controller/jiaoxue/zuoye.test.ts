/*
 * Drives the homework screens through the opened app, from the teacher's form to the answers on
 * what parents handed in. Each test opens a lesson of its own, acts by tapping and typing visible
 * texts, and then checks the screen, the requests sent or the records in the store. The wheel for
 * moments is mocked, so a test must queue its answers before the tap that opens it. Parents' steps
 * are made directly on the service.
 */
import { describe, expect, test, vi } from 'vitest'
import { comment, handIn } from '#service/outside/parentsAfterClass'
import type { Homework } from '#service/records/index'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import * as wechat from '@/plugins/wechat'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aHeldLesson } from '../../../test/schools/heldLesson'
import { askAs } from '../../../test/service/askAs'

// Replaces the wheel, so that a test decides which moment is chosen without turning anything.
vi.mock('@/component/sheets/chooseOnWheel', () => ({ chooseOnWheel: vi.fn() }))
const wheel = vi.mocked(chooseOnWheel)
/**
 * Takes day and time within December 2026: at('20 20:00') is the local moment 2026/12/20 20:00 in
 * milliseconds.
 */
const at = (moment: string) => new Date(`2026/12/${moment}`).getTime()

/**
 * Opens the app as a teacher with a held lesson in its store. Homework isn't added yet, so a test
 * that needs one calls aHomework, whose defaults can be overridden field by field.
 */
async function openLesson() {
  const app = await openApp('blank', { as: 'teaching' })
  const { store } = app.service
  const { classhourId, teacher, students } = aHeldLesson(store)
  const post = { classhourId, orgTeacherId: teacher.id, savedAt: 0, text: '画一棵竹子', medias: [] }
  return {
    ...app,
    store,
    classhourId,
    students,
    aHomework: (given: Partial<Homework> = {}) => store.homework.add({ ...post, deadline: at('20 20:00'), ...given }),
    stored: () => store.homework.where('classhourId', classhourId),
    async tapAll(...texts: string[]) {
      // Taps one after the other, as a later text may appear only through the tap before it.
      for (const text of texts) await app.tap(text)
    },
  }
}

describe('setting homework', () => {
  test('a new one is due in six days, needs content, and is replaced by publishing again', async () => {
    const app = await openLesson()
    await app.go('zuoye', { classhourId: app.classhourId })
    expect(app.text()).toMatch(/2026\/12\/22 周二 23:55.*不设置\(家长端不显示\)/)
    expect(app.text()).not.toContain('发布')
    // Typing and erasing leaves the text as it was, yet publishing is offered: without a stored
    // deadline any edit counts as a change. The empty homework is then refused by the alert.
    await app.type('请输入作业内容', '画')
    await app.type('请输入作业内容', '')
    await app.tap('发布')
    expect(app.text()).toContain('请先完善课后作业再进行发布!')
    await app.tap('确定')

    await app.type('请输入作业内容', '画竹子\n两张')
    await app.tapAll('发布', '确定')
    // Review times that were not set are sent as empty strings, not as invalid dates.
    expect(app.sent('/classhour/setZuoye')).toMatchObject([{ reviewStartDate: '', reviewEndDate: '' }])
    expect(app.text()).not.toContain('发布')
    nextCapture(app.service, 2)
    await app.tapAll('添加文件', '录制语音', '发布')
    // One record is expected although homework was published twice, so the second publishing
    // replaced the first.
    expect(app.stored()).toMatchObject([
      { text: '画竹子\n两张', deadline: at('22 23:55'), medias: [expect.any(Number)] },
    ])
  })

  test('the time for reviewing never ends before it begins', async () => {
    const app = await openLesson()
    app.aHomework()
    await app.go('zuoye', { classhourId: app.classhourId })
    // Queues one answer of the wheel per moment, used up in the order given.
    const turn = (...moments: string[]) => {
      for (const moment of moments) wheel.mockResolvedValueOnce(`2026/12/${moment}`)
    }
    // Two answers are needed for one tap: with no end set, choosing the start opens the wheel
    // again for the end.
    turn('21 09:00', '22 09:00')
    await app.tap('不设置(家长端不显示)')
    expect(app.text()).toMatch(/21 周一 09:00.*22 周二 09:00/)
    // The new start, the 23rd, lies after the end on the 22nd, so the end moves along to the 23rd.
    turn('23 09:00')
    await app.tap('批阅开始时间')
    expect(app.text()).toMatch(/23 周三 09:00.*23 周三 09:00/)
    // The other way round, an end on the 21st at 18:00 pulls the start back from the 23rd to the
    // same moment.
    turn('21 18:00')
    await app.tapAll('批阅结束时间', '发布')
    expect(app.stored()).toMatchObject([
      { deadline: at('20 20:00'), reviewStart: at('21 18:00'), reviewEnd: at('21 18:00') },
    ])
  })

  test('a text that is changed back is no change; after a push the way out leads home', async () => {
    const app = await openLesson()
    app.aHomework()
    // The value 1 marks a visit that came from a push, which changes where going back leads.
    await app.go('zuoye', { classhourId: app.classhourId, noticesRemindsType: 1 })
    await app.type('请输入作业内容', '别的')
    await app.back()
    expect(app.text()).toContain('您修改的信息未发布，确定离开吗？')
    await app.tap('取消')
    // The stored homework has a deadline, so with the original text restored nothing differs and
    // leaving asks no question.
    await app.type('请输入作业内容', '画一棵竹子')
    await app.back()
    expect(app.screen()).toBe('my.homePage')
  })
})

describe('what is handed in', () => {
  async function openHandIn() {
    const app = await openLesson()
    const { id: enrollId } = app.students[0]
    // The place of a hand-in joins homework and student; the place of the comment below joins the
    // hand-in and the student.
    handIn(app.service, { place: `${app.aHomework().id}/${enrollId}`, text: '请老师看看', pictures: 1 })
    const [{ id }] = app.store.handIns.where('enrollId', enrollId)
    comment(app.service, { place: `${id}/${enrollId}`, say: '画得对吗', answers: false })
    const [{ id: remarkId }] = app.store.remarks.where('contentId', id)
    await app.go('zuoyeInfo', { classhourId: app.classhourId })
    return { ...app, id, remarkId }
  }

  test('is liked and answered by voice, and only that answer can be deleted', async () => {
    const app = await openHandIn()
    const { id, remarkId } = app
    expect(app.text()).toMatch(/1\/3人已上传.*画一棵竹子.*安安.*请老师看看.*来自:国画一班/)
    expect([...app.store.messages].at(-2)).toMatchObject({
      category: '课后作业',
      body: { link: { state: 'zuoyeInfo' } },
    })
    await app.tapAll('点赞或评论', '赞')
    expect(app.store.likes.where('contentId', id)).toHaveLength(1)

    nextCapture(app.service, 2)
    await app.tapAll('画得对吗', '录音', '发送')
    expect(app.sent('/classhourStuWorkRemark/setZuoyeEvaluation')).toEqual([
      { id, remarkId, commentAudio: expect.objectContaining({ mediaType: 2 }) },
    ])
    await app.tap('回复')
    expect(app.text()).not.toContain('发送')
    await app.tapAll('点赞或评论', '评论')
    expect(app.text()).toMatch(/评论安安.*时长不超过5分钟.*0\/600/)
    await app.back()

    await app.tapAll('删除评论', '确定')
    // The teacher's answer is gone, while the parent's remark stays and offers no way to delete
    // it.
    expect(app.store.remarks.where('contentId', id)).toMatchObject([{ id: remarkId }])
    expect(() => app.find('删除评论')).toThrow()
    // Asks the service directly as another user, which shows that the rule holds there too and not
    // just through the absent button.
    const refusal = await askAs(app.service, '13800000003')('/classhourStuWorkRemark/delete', { id: remarkId })
    expect(refusal.errorMsg).toBe('只能删除自己的评论')
  })

  test('keeps a typed answer from being dropped unasked where there is no room for a voice', async () => {
    const app = await openHandIn()
    // Takes away the storage and the orders, so that recording a voice is refused for lack of
    // room.
    for (const org of app.store.orgs) Object.assign(org, { storageSpace: 0, inviterOrgId: undefined })
    for (const { id } of app.store.orders) app.store.orders.remove(id)
    await app.tap('画得对吗')
    await app.type('点击此输入回复内容', '很对')
    // Confirming would lead away from the screen, so the typed answer first raises the question
    // about unsaved input.
    await app.tapAll('录音', '确定')
    expect([app.screen(), app.text()]).toEqual(['zuoyeInfo', expect.stringContaining('信息尚未保存')])
    // Cancelling keeps the typed text, which can then still be sent.
    await app.tapAll('取消', '发送')
    expect([...app.store.remarks].at(-1)).toMatchObject({ say: '很对' })
  })

  test('is shared to moments without a source', async () => {
    const app = await openHandIn()
    const share = vi.spyOn(wechat, 'share').mockResolvedValue()
    await app.tapAll('分享', '分享到微信朋友圈')
    // A hand-in without a title of its own is shared with an empty one.
    expect(app.sent('/userShareLink/getREShare')).toEqual([{ contentId: app.id, type: 8, shareTitle: '' }])
    expect(share.mock.lastCall![0]).toMatchObject({ scene: 1, webpageUrl: expect.stringMatching(/&isZuoye=true$/) })
  })
})
