/*
 * Drives the comment editor by typing and tapping in the opened app, then compares the screen with
 * the records, files and requests of a simulated service. Most tests start from `openEditor`,
 * which prepares a lesson, opens it at its second student and hands back readers for what is
 * stored and what was deleted. An upload exists in the storage before its record is saved, so the
 * tests follow each file to one of two ends: kept with a saved record, or deleted with the changes
 * that are given up. Failures are arranged on the service before the tap that meets them.
 */
import { expect, test, vi } from 'vitest'
import { pressBack } from '@/app/backButton'
import { go, route } from '@/app/history'
import { imagePicker } from '@/plugins/imagePicker'
import * as wechat from '@/plugins/wechat'
import type { MediaItem, MediaType } from '@/records/mediaItem'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

// Vitest moves this call above the imports, so the screen already gets the mock when it loads the
// plugin. `share` is a spy because the sharing test reads its arguments.
vi.mock('@/plugins/wechat', () => ({
  isPresent: () => true,
  share: vi.fn(async () => {}),
  isInstalled: async () => true,
}))

const setREInfo = '/classhourstudent/setREInfo'
const getREInfo = '/classhourstudent/getREInfo'
/**
 * Delete requests carry media items while the store and the captures give plain ids; this brings
 * both to the same form.
 */
const idsOf = (medias: MediaItem[]) => medias.map(({ mediaId }) => mediaId)

/** At 贝贝, who has a published record where files are given. */
async function openEditor(...types: MediaType[]) {
  // The lesson has to be in the store before the screen opens, since the screen fetches its
  // students on entry. Without types no record is made, `work` is undefined and the student starts
  // with an empty form.
  const app = await openApp('blank', { as: 'teaching' })
  const { store } = app.service
  const { classhourId, students, files, teacher } = aHeldLesson(store)
  const medias = files(...types)
  const record = { classhourId, enrollId: students[1].id, text: '画得很好', medias }
  const work = types.length ? aWork(store, record) : undefined
  // The id goes in as text here and unconverted in a later test; the screen looks the student up
  // with `isSame`, so both must find her.
  await app.go('GU611evateach', { classhourId, stuId: String(students[1].stuId) })

  async function capture(source: string, ...captured: MediaType[]) {
    // The capture is prepared first, because the tap on the source starts the upload at once.
    const upload = nextCapture(app.service, ...captured)
    // The prepared files are the newest in the store, so as many are taken from its end as types
    // were given. At least one type is needed: `slice(-0)` would return the whole list.
    const ids = [...store.medias].slice(-captured.length).map(({ id }) => id)
    await app.tap('添加文件')
    await app.tap(source)
    return { ids, asked: upload.mock.lastCall![0] }
  }
  // A function, so that each call reads the store as it is then and not as it was when the editor
  // opened.
  const stored = () => store.works.where('classhourId', classhourId)
  // Joins the files of all delete requests in the order of sending, so a test can also check what
  // went first.
  const deleted = () => app.sent('/file/delete').flatMap((sent) => idsOf(sent.medias))
  return { app, store, classhourId, teacher, students, medias, work, capture, stored, deleted }
}

test('a comment and works are kept as a draft on the way to the next student, and published later', async () => {
  const { app, capture, stored, deleted } = await openEditor()
  expect(app.text()).toContain('贝贝 (小贝)')
  // An empty record without changes cannot be published, so the button is missing until something
  // is typed or added.
  expect(app.text()).not.toContain('发布')
  await app.type('请输入评语', '加油，')
  // This button adds the nickname to the typed text: "加油，" becomes "加油，小贝".
  await app.tap('名字')
  const picked = await capture('从本地选择图片', 1, 1)
  const shot = await capture('拍摄(照片或视频)', 0)
  expect([picked.asked, shot.asked]).toMatchObject([{ maximumImagesCount: 20, width: 2000 }, { duration: 9999 }])
  // Recording has its own button outside the file menu, so `capture` does not fit. Its result is
  // stored as `audioId` and not among the works.
  const recording = nextCapture(app.service, 2)
  await app.tap('录音')
  expect(recording.mock.lastCall).toMatchObject([{ duration: 300 }])

  await app.tap('下一个学员')
  await app.tap('离开并保存为草稿')
  await app.tap('确定')
  expect(app.text()).toContain('保存草稿成功!')
  // The success message is not awaited by the save, so the step to the next student has already
  // gone on behind it.
  await app.tap('确定')
  expect(app.text()).toContain('晨晨')
  expect(app.text()).not.toMatch(/加油|发布/)
  // Later captures come first: the shot stands before the two pictures that were picked earlier.
  expect(stored()).toMatchObject([{ text: '加油，小贝', medias: [...shot.ids, ...picked.ids], isDraft: true }])

  // Coming back does not fetch the record again, and a draft can be published without a further
  // change.
  await app.tap('上一个学员')
  await app.tap('发布')
  expect(app.text()).toContain('发布成功!')
  expect(stored()).toMatchObject([{ text: '加油，小贝', isDraft: false, audioId: expect.any(Number) }])
  expect(app.sent(setREInfo)[0].medias[0].isDynamicCover).toBe(true)
  // 贝贝 is fetched on opening and 晨晨 on the first step, which makes 2; the draft and the
  // publication each fetch once more before saving, which makes 4.
  expect(app.sent(getREInfo), 'one for each student, and one before each save').toHaveLength(4)
  expect(deleted()).toEqual([])

  await app.tap('确定')
  await app.tap('进入评论详情')
  expect(app.inputs().workInfo).toMatchObject({ id: stored()[0].id, name: '贝贝', teacherSay: '加油，小贝' })
})

test('changes that are given up go with their uploads, and the steps go round', async () => {
  const { app, capture, stored, deleted } = await openEditor()
  const { ids } = await capture('从本地选择图片', 1)
  // The first question is declined and must leave the student and her upload in place; the second
  // is accepted with the draft box unticked.
  await app.tap('下一个学员')
  await app.tap('取消')
  expect(app.text()).toContain('贝贝')
  await app.tap('下一个学员')
  await app.tap('确定')
  // Nothing was saved, so the upload belongs to no record and is deleted.
  expect([stored(), deleted()]).toEqual([[], ids])
  // From 晨晨 at position 2 of three, the next is (2 + 1 + 3) % 3 = 0, 安安. From there the previous
  // is (0 - 1 + 3) % 3 = 2, 晨晨 again.
  await app.tap('下一个学员')
  expect(app.text()).toContain('安安')
  await app.tap('上一个学员')
  expect(app.text()).toContain('晨晨')
})

test('a draft that is refused is asked about again, and nothing is lost', async () => {
  const { app, stored } = await openEditor()
  await app.type('请输入评语', '很认真')
  // Just the next save is refused, so the second attempt can succeed without further preparation.
  app.service.refuseNext(setREInfo, '服务繁忙')
  await app.back()
  await app.tap('离开并保存为草稿')
  await app.tap('确定')
  expect(app.text()).toMatch(/很认真.*服务繁忙/)
  // The first tap closes the error. The question then returns with the draft box still ticked, so
  // the second tap saves without ticking it again.
  await app.tap('确定')
  await app.tap('确定')
  expect(stored()).toMatchObject([{ text: '很认真', isDraft: true }])
  expect(app.screen()).toBe('blank')
})

test('after a lost reply the record shows as published, and its files stay', async () => {
  const { app, capture, deleted } = await openEditor()
  await capture('从本地选择图片', 1)
  // The service stores the record but its answer gets lost. The upload then belongs to a saved
  // record, and treating the failure as unsaved changes would delete a published file.
  app.service.loseNext(setREInfo)
  await app.tap('发布')
  await app.tap('确定')
  expect(app.text()).toContain('已发布')
  // Leaving asks nothing, because the record fetched after the error matches the form.
  await app.back()
  expect([app.screen(), deleted()]).toEqual(['blank', []])
})

test.each([
  { way: ['发布'], kept: 1 },
  { way: ['取消', '确定'], kept: 2 },
])('a removed work leaves the storage only when the record is saved: $way', async ({ way, kept }) => {
  // The two files are already part of the stored record, while the recording below is new. They
  // differ when changes are dropped: the new file goes, the stored ones must stay.
  const { app, medias, capture, stored, deleted } = await openEditor(1, 1)
  const { ids } = await capture('录制语音', 2)
  await app.tap('删除')
  // Two taps remove the recording and the second stored work, leaving the first one in the form.
  await app.tap('删除这个文件')
  await app.tap('删除这个文件')
  await app.tap('作品上传')
  // `find` throws when nothing matches, which shows that switching back to uploading has ended the
  // removal mode.
  expect(() => app.find('删除这个文件')).toThrow()
  for (const button of way) await app.tap(button)
  expect(stored()[0].medias).toEqual(medias.slice(0, kept))
  // When published, `kept` is 1 and the recording and `medias[1]` are deleted. When cancelled,
  // `kept` is 2, `slice(2)` is empty and just the recording goes.
  expect(deleted()).toEqual([...ids, ...medias.slice(kept)])
})

test('a published work stays in the storage, also when the service gives it another id', async () => {
  const { app, capture, deleted } = await openEditor()
  const { ids } = await capture('从本地选择图片', 1)
  await app.tap('发布')
  // The id changes after the record was published, so the editor meets an unknown id for a file
  // that it uploaded itself. It must not take its own upload for one that was left out of the
  // record.
  app.reword(`"mediaId":${ids[0]}`, '"mediaId":999999')
  for (const text of ['确定', '进入评论详情']) await app.tap(text)
  // The first step back closes the detail and reloads the record; the second leaves the editor,
  // which is when leftover uploads would be deleted.
  await app.back()
  await app.back()
  expect([app.screen(), deleted()]).toEqual(['blank', []])
})

test('typed text outlasts the detail and the sorter; what is changed back is no change', async () => {
  const { app, store, work, medias, stored, deleted } = await openEditor(1, 0, 2)
  await app.type('请输入评语', '画得真好')
  await app.tap('进入评论详情')
  // The like arrives while the detail is open, so the count below can come just from the reload on
  // return. That reload must not overwrite the typed text.
  store.likes.add({ contentId: work!.id, savedAt: 0, readBy: [] })
  await app.back()
  expect(app.text()).toContain('画得真好')
  app.find('1个赞')

  // This is the text of the stored record again. Sharing needs a published record without changes,
  // so the share button serves below as the sign that nothing counts as changed.
  await app.type('请输入评语', '画得很好')
  await app.tap('编辑排序')
  await app.tap('保存')
  expect(app.text()).toContain('分享')
  await app.tap('编辑排序')
  // `reverse` works in place, so the list is copied first. The same files in another order do
  // count as a change, and the share button goes.
  await app.answer('dragSortMedias', [...(app.inputs().medias as MediaItem[])].reverse())
  expect(app.text()).not.toContain('分享')
  await app.tap('发布')
  expect([stored()[0].medias, deleted()]).toEqual([[...medias].reverse(), []])
})

test('an upload that ends late lands with its student, who is asked about before leaving', async () => {
  const { app, store, students, stored } = await openEditor()
  nextCapture(app.service, 1)
  // Takes the prepared result out by calling the picker directly, so that the next call can
  // deliver the same pictures at a chosen moment.
  const pictures = await imagePicker.upload({} as never)
  let end = () => {}
  // The promise runs its function at once, so `end` is set before the first tap. The upload stays
  // open until `end` is called.
  vi.mocked(imagePicker.upload).mockReturnValueOnce(new Promise((resolve) => (end = () => resolve(pictures))))
  await app.tap('添加文件')
  await app.tap('从本地选择图片')
  await app.tap('下一个学员')
  // The teacher has stepped on to 晨晨 by now. The picture must go to 贝贝, so no publish button may
  // appear here.
  end()
  await app.settle()
  expect(app.text()).not.toContain('发布')

  await app.back()
  // 晨晨 has no changes, so the leave check goes on to the others, finds the late picture and shows
  // its student before asking.
  expect(app.text()).toContain('贝贝')
  await app.tap('离开并保存为草稿')
  await app.tap('确定')
  expect(stored()).toMatchObject([{ enrollId: students[1].id, medias: [[...store.medias].at(-1)!.id] }])
})

test('phrases are fetched once for all students, keep their choice, and are not cut', async () => {
  const { app } = await openEditor()
  await app.tap('常用语')
  await app.tap('基本功')
  // The phrase that is tapped twice is deselected again, and "返回" closes the list without adding
  // the rest to the comment. The choice is still there for the next student.
  for (const phrase of ['进步明显', '容易走神', '全程投入', '听讲专心', '全程投入', '返回']) await app.tap(phrase)
  await app.tap('下一个学员')
  // Fills the comment to the 600 characters of its counter, so that the phrases have to go beyond
  // it.
  await app.type('请输入评语', '好'.repeat(600))
  await app.tap('常用语')
  await app.tap('保存')
  await app.tap('常用语')
  await app.tap('保存')
  await app.tap('发布')
  // The phrases follow the full 600 characters uncut. They appear once although they were saved
  // twice, and not in the order in which they were tapped.
  expect(app.sent(setREInfo)[0].courseRemark).toBe(`${'好'.repeat(600)} 容易走神,听讲专心,进步明显 `)
  expect(app.sent('/classhourstudent/getClasshourCommonWords')).toHaveLength(1)
})

test('a published record is shared as a link, or handed to the poster', async () => {
  const { app, store, work, medias, teacher } = await openEditor(0, 1)
  await app.tap('分享')
  await app.tap('微信好友')
  const [{ publicId }] = store.recordShares
  // `id` and `type` are joined by the word "and" instead of "&", which keeps them inside the value
  // of `recommend_source`.
  const source = `recommend_source=FXZPandid=${work!.id}andtype=1&recommend_orgTeachId=${teacher.id}`
  expect(app.sent('/userShareLink/getREShare')).toEqual([{ contentId: work!.id, type: 1, shareTitle: '' }])
  expect(vi.mocked(wechat.share).mock.lastCall![0]).toMatchObject({
    scene: 0,
    title: '贝贝的学习分享',
    webpageUrl: expect.stringContaining(`shareRE.html?publicId=${publicId}&isHomework=false&${source}`),
  })
  await app.tap('分享')
  await app.tap('制作海报')
  // Of the two files just the second, of type 1, is handed to the poster.
  expect(app.inputs()).toMatchObject({ wxShareType: 'list', posterMedias: [{ mediaId: medias[1] }] })
})

test('without a student the first is shown; a record that fails to come can be asked for again', async () => {
  const app = await openApp('blank', { as: 'teaching' })
  const { classhourId } = aHeldLesson(app.service.store)
  // Must come before the screen opens, since the record of the first student is requested on
  // entry.
  app.service.cutNext(getREInfo)
  await app.go('GU611evateach', { classhourId, returnTo: route('my.homePage') })
  expect(app.text()).toMatch(/安安.*加载失败/)
  // A failed fetch does not count as done, so this asks again and the empty form appears.
  await app.tap('重试')
  expect(app.text()).toContain('0/600')
  await app.tap('取消')
  expect(app.screen()).toBe('my.homePage')
})

test('the editor can be left while the service owes it the record', async () => {
  const app = await openApp('blank', { as: 'teaching' })
  const { classhourId } = aHeldLesson(app.service.store)
  // Bound before `answer` is replaced below, so the other requests still reach the service with
  // the right `this`.
  const answer = app.service.answer.bind(app.service)
  let cut!: () => void
  const lost = new Promise<undefined>((resolve) => {
    cut = () => resolve(undefined)
  })
  app.service.answer = (path, ...sent) => (path === getREInfo ? lost : answer(path, ...sent))
  await go('GU611evateach', { classhourId })
  // The record's answer is held back, so the test waits for the request itself and goes back while
  // it is pending.
  await expect.poll(() => app.sent(getREInfo)).toHaveLength(1)
  await pressBack()
  expect(app.screen()).toBe('blank')
  // Ends the held request, so that nothing is left waiting after the test.
  cut()
})

// Both screens get the same check, since each looks the student up in a list that may no longer
// hold her.
test.each(['GU611evateach', 'GU613evadetail'] as const)(
  '%s opens on no other than the student that is asked for',
  async (state) => {
    const app = await openApp('blank', { as: 'headmaster' })
    const { classhourId, students } = aHeldLesson(app.service.store)
    const [{ id: enrollId, stuId }] = students
    // 安安 is put on leave before the screen opens. The others are still listed, so a fallback to
    // the first entry would show 贝贝 and let the user comment on the wrong student.
    app.service.store.studentAttendance.find(
      (entry) => entry.classhourId === classhourId && entry.enrollId === enrollId,
    )!.state = '请假'
    await app.go(state, { classhourId, stuId })
    expect(app.text()).toContain('该学员本节课没有出勤')
    expect(app.text()).not.toContain('贝贝')
    await app.tap('确定')
    expect(app.screen()).toBe('blank')
  },
)

test('a comment that a colleague publishes meanwhile is not withdrawn, and one that he deletes not made anew', async () => {
  const { app, store, classhourId, students, stored } = await openEditor()
  await app.type('请输入评语', '加油')
  // Added behind the editor's back: its copy still says that there is no record, and just the
  // fetch before saving reveals this one.
  const published = aWork(store, { classhourId, enrollId: students[1].id, text: '画得很好' })
  for (const text of ['下一个学员', '离开并保存为草稿', '确定']) await app.tap(text)
  expect(app.text()).toContain('该点评已发布，不能再保存为草稿！')
  expect(stored()).toEqual([published])
  await app.tap('确定')
  // After the refusal the editor knows that the record is published, so it asks the other
  // question, without a draft box.
  expect(app.text()).toContain('您修改的信息未发布，确定离开吗？')
  expect(app.text()).not.toContain('离开并保存为草稿')
  await app.tap('取消')

  // The editor has seen the record's id, so a fetch without one means that it was deleted.
  // Publishing must stop there and not create a new record.
  store.works.remove(published.id)
  await app.tap('发布')
  expect(app.text()).toContain('该内容已被删除，请核对后再发布！')
  expect(stored()).toEqual([])
})
