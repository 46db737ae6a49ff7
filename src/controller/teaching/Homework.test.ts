/*
 * Runs the editor of a class message, its detail screen and a student's works in a whole app
 * opened by `openApp`, mostly by tapping and typing texts as a teacher would. `openLesson` gives
 * each test its own app with a held lesson, plus helpers to store a message and to open the
 * editor. The outcome is read from the screen, from the requests sent and from the records in the
 * service's store. A request refused through `refuseNext` fails once, so the same tap can be
 * repeated after its prompt is confirmed.
 */
import { describe, expect, test, vi } from 'vitest'
import { comment, like } from '#service/outside/parentsAfterClass'
import * as wechat from '@/plugins/wechat'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

const box = '请编辑群发内容，限3000字'

async function openLesson() {
  const app = await openApp('blank', { as: 'teaching' })
  const { store } = app.service
  const lesson = aHeldLesson(store)
  const { classhourId, teacher } = lesson
  return {
    ...app,
    ...lesson,
    store,
    // Puts the message straight into the store, so it counts as published before the editor opens.
    // A test that needs it on screen has to call this before `edit`.
    aMessage: (medias: number[] = []) =>
      store.classMessages.add({ classhourId, orgTeacherId: teacher.id, savedAt: 0, text: '今天画竹子', medias }),
    edit: () =>
      app.go('homework', { classhourId, className: '国画一班', classDate: '2026/12/16', timeDuration: '10:00-11:00' }),
    async tapAll(...texts: string[]) {
      for (const text of texts) await app.tap(text)
    },
  }
}

describe('the editor', () => {
  test('keeps a refused message, publishes it, and shares it', async () => {
    const app = await openLesson()
    await app.edit()
    expect(app.text()).toContain('2026/12/16 周三 10:00-11:00')
    // With nothing stored and nothing typed there is no change to publish, no file to share and no
    // `contentId` to open in detail.
    expect(app.text()).not.toMatch(/发布|分享|进入评论详情/)
    await app.type(box, ' 今天画竹子 ')
    const picker = nextCapture(app.service, 1, 1)
    await app.tapAll('添加文件', '从本地选择图片')
    expect(picker.mock.lastCall).toMatchObject([{ maximumImagesCount: 60, width: 800, cutWidth: 1, cutHeigth: 1 }])
    app.service.refuseNext('/classhour/setHomework', '系统繁忙')
    // The first tap is refused, the second closes the prompt, and the third publishes the text
    // that was kept.
    await app.tapAll('发布', '确定', '发布')
    expect(app.text()).toContain('发布成功!')
    const [message] = app.store.classMessages.where('classhourId', app.classhourId)
    // The spaces around the text are stored as typed, and both captured pictures have become media
    // ids.
    expect(message).toMatchObject({ text: ' 今天画竹子 ', medias: [expect.any(Number), expect.any(Number)] })

    const share = vi.spyOn(wechat, 'share').mockResolvedValue()
    await app.tapAll('确定', '分享', '微信好友')
    // The link carries the id of the message just stored, which the editor knows only because it
    // loads again after publishing.
    const webpageUrl = expect.stringContaining(`isHomework=true&recommend_source=FXZPandid=${message.id}andtype=2`)
    expect(share).toHaveBeenCalledWith(expect.objectContaining({ title: '群发详情分享', webpageUrl }))
  })

  test('a video runs in its tile until it has a poster', async () => {
    const app = await openLesson()
    app.aMessage(app.files(0))
    await app.edit()
    nextCapture(app.service, 0)
    await app.tapAll('添加文件', '从本地选择视频')
    // The first tile is the stored video, shown without a player; the second is the one just
    // captured.
    expect([...document.querySelectorAll('.media-tile')].map((tile) => !!tile.querySelector('video'))).toEqual([
      false,
      true,
    ])
  })

  test('a replaced voice clip is a change; giving it up deletes the new file only', async () => {
    const app = await openLesson()
    const [clip] = app.files(2)
    app.aMessage([clip])
    await app.edit()
    await app.tapAll('删除', '删除这个文件')
    nextCapture(app.service, 2)
    await app.tapAll('添加文件', '录制语音')
    await app.back()
    expect(app.text()).toContain('您修改的信息未发布，确定离开吗？')
    await app.tap('确定')
    // One file is deleted on leaving, the new recording. The removal of the old clip was never
    // published, so its record has to survive.
    expect([app.screen(), app.sent('/file/delete')[0].medias.length]).toEqual(['blank', 1])
    expect(app.store.medias.get(clip)).toBeDefined()
  })

  test('typed text outlasts the detail and the sorter, and a removed file goes with publishing', async () => {
    const app = await openLesson()
    const [first, second] = app.files(1, 1)
    const { id } = app.aMessage([first, second])
    await app.edit()
    await app.type(box, '改过的')
    await app.tap('进入评论详情')
    expect(app.inputs()).toMatchObject({ workInfo: { id, type: 2 } })
    await app.back()
    await app.tapAll('编辑排序')
    await app.back()
    await app.tapAll('删除', '删除这个文件', '发布')
    // The delete tap falls on the second file. Publishing stores the message with the first one
    // alone and also removes the second from the store's media.
    expect(app.store.classMessages.get(id)).toMatchObject({ text: '改过的', medias: [first] })
    expect(app.store.medias.get(second)).toBeUndefined()
  })
})

describe('the details', () => {
  test("a class message is liked, and a parent's comment is answered", async () => {
    const app = await openLesson()
    const place = `${app.aMessage().id}/${app.students[0].id}`
    const { name } = app.store.parents.where('enrollId', app.students[0].id)[0]
    like(app.service, { place })
    // The comment looks like markup on purpose: it is later found and tapped by its literal
    // characters, so it must be shown as plain text.
    comment(app.service, { place, say: '<b>谢谢</b>', answers: false })
    await app.go('homeworkinfo', { classhourId: app.classhourId })
    // The public page is registered as soon as the details open, before anybody taps share.
    expect(app.sent('/userShareLink/getRESharePublicId')).toEqual([{ classhourId: app.classhourId, isHomework: true }])

    app.service.refuseNext('/classhourRemark/setLove', '系统繁忙')
    await app.tapAll('点赞', '确定', '点赞')
    expect(app.text()).toContain(`${name}、陈老师`)
    await app.tap('已赞')
    expect(app.text()).not.toContain('、陈老师')

    await app.tap('<b>谢谢</b>')
    await app.type(`回复${name}：点击此输入回复内容`, '不客气')
    app.service.refuseNext('/classhourRemark/setEvaluation', '系统繁忙')
    await app.tapAll('发送', '确定', '发送')
    // The name and the word for replying are joined by non-breaking spaces, which an ordinary
    // space in the expectation would not match.
    expect(app.text()).toContain(`陈老师\u00a0回复\u00a0${name}：不客气`)
    expect(app.text()).not.toContain('发送')
  })

  test("a student's works take no blank comment, and are shared without the teacher's", async () => {
    const app = await openLesson()
    const { classhourId, students } = app
    const { id: enrollId, stuId } = students[0]
    aWork(app.store, { classhourId, enrollId, text: '画得好' })
    await app.go('evaluationInfo', { classhourId, stuId })
    await app.tap('评论')
    await app.type('点击此处输入评论内容', '  ')
    await app.tap('发送')
    expect(app.text()).toContain('0/200')
    await app.type('点击此处输入评论内容', ' very good ')
    await app.tap('发送')
    // Exactly one request was sent, so the blank comment never left the screen, and the second one
    // was trimmed first.
    expect(app.sent('/classhourstudent/setEvaluation')).toEqual([{ classhourId, stuId, comment: 'very good' }])

    const share = vi.spyOn(wechat, 'share').mockResolvedValue()
    await app.tapAll('分享', '只分享孩子作品，不分享老师评语', '发送给微信好友')
    expect(app.sent('/userShareLink/getRESharePublicId')).toMatchObject([{ stuId, shareType: '0-1-1-1' }])
    expect(share).toHaveBeenCalledWith(expect.objectContaining({ title: '安安的学习分享' }))
  })
})
