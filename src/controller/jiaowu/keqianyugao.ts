/*
 * Loads the preview of a class hour into the form `notice`, lets the user edit its teacher and
 * contents, and stores or announces it. `save`, `preview` and `notify` all go through `store`,
 * which takes in what others have stored, sends the form and answers whether anything is left to
 * go on with. The editing functions that touch the contents also set `isChange`, which the leave
 * guard reads.
 */
import { ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { useOverlay } from '@/app/overlays'
import { confirmAlert, shortToast, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { captureMedia } from '@/component/media/captureMedia'
import { shareLink } from '@/component/share/offerShare'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import type { MediaItem } from '@/records/mediaItem'
import type { PerClasshourNotice, PreviewItem } from '@/records/teaching'
import { lessonTime } from '@/service/classes/lessonTime'
import { conf, getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { teacherinfo } from '@/service/session/user'

const maxLength = 999
export const longestText = 300

/**
 * Type 1 becomes 图片, 2 becomes 音频 and anything else 视频. A recording is copied before it gets its
 * name, so the captured object keeps its own.
 */
function itemOf(media: MediaItem): PreviewItem {
  if (media.mediaType !== 2) return { type: media.mediaType === 1 ? '图片' : '视频', media }
  const recording = { ...media, name: '52834aa5-f7f2-41ef-a1f3-b1f03a8e5b83.wav' }
  return { type: '音频', media: recording }
}

/** What the parents of a class hour are told before it: a teacher, and texts and files in an order. */
export function keqianyugaoCtrl() {
  const { inputs, finish } = useScreen('keqianyugao')
  const { classhourId, courseName = '', date } = inputs
  // '2026/12/16 10:00-11:00' gives the day '2026/12/16' and the span '10:00-11:00'. Without a date
  // both are undefined, and so is `about`.
  const [day, span] = date?.split(' ') ?? []
  /** Something was changed of which the parents haven't been told. */
  let isChange = false
  // Nothing sets the flag back: a save alone tells nobody, so leaving after it still asks.
  function noteChange() {
    isChange = true
  }

  const {
    form: notice,
    hasFailed,
    load,
    follow,
    remember,
  } = useRecordForm(requestNotice, { together: [['teachId', 'teachName', 'teachIco']] })
  const { value: orgShareSet } = useLoaded(() => req('/jiaowu/getOrgShareSet', { orgId: getLogin.orgId }))

  async function requestNotice(): Promise<PerClasshourNotice> {
    const reply = await req('/classhour/getPerClasshourNotice', { classhourId })
    const { teachId, teachName, teachIco, contents = [] } = reply ?? {}
    // A missing or null `txt` becomes '', so the text editor starts from a string and an empty
    // text is sent back as one.
    for (const item of contents) if (item.type === '文本') item.txt ??= ''
    // A preview that has contents but no teacher keeps the teacher empty. Only when both are
    // missing does the user who is logged in become the suggested teacher.
    if (teachId || contents.length) {
      return { teachId: teachId ?? '', teachName: teachName ?? '', teachIco: teachIco ?? '', contents }
    }
    const { orgTeacherId, orgTeacherAliasname } = getLogin
    return { teachId: orgTeacherId, teachName: orgTeacherAliasname, teachIco: teacherinfo.portraitLink, contents }
  }

  async function chooseTeacher() {
    const { teachId } = notice.value!
    const chosen = await ask('selectTeachCommon', {
      title: '选择本次主课老师',
      hascheckedlist: teachId ? [teachId] : [],
      roleType: '教学老师',
      hideClear: true,
    })
    // Undefined leaves the teacher as it was. An empty list passes this check and clears id, name
    // and picture together.
    if (!chosen) return
    const { orgTeacherId = '', aliasname = '', portraitLink = '' } = chosen[0] ?? {}
    Object.assign(notice.value!, { teachId: orgTeacherId, teachName: aliasname, teachIco: portraitLink })
  }

  const contents = () => notice.value!.contents
  function setContents(items: PreviewItem[]) {
    notice.value!.contents = items
    noteChange()
  }

  const askForText = (value: string) =>
    editText({ title: '请输入文本', heading: '编辑文本', kind: 'textarea', max: longestText, value })

  async function addText() {
    const txt = await askForText('')
    // Only undefined counts as giving up; an empty string would be added as a text.
    if (txt !== undefined) setContents([...contents(), { type: '文本', txt }])
  }

  async function changeText(item: { txt: string }) {
    const txt = await askForText(item.txt)
    if (txt === undefined || txt === item.txt) return
    // The item is changed in place and so keeps its position. As `setContents` isn't involved, the
    // change has to be noted here.
    item.txt = txt
    noteChange()
  }

  async function addMedia() {
    // The limit covers the whole preview: with 3 items in it, 996 more can be captured.
    const captured = await captureMedia('all', maxLength - contents().length)
    if (captured) setContents([...contents(), ...captured.added.map(itemOf)])
  }

  async function remove(item: PreviewItem) {
    // Items are compared as objects, so of two equal texts only the one that was passed in goes.
    if (await confirmAlert('您确定要删除吗？')) setContents(contents().filter((each) => each !== item))
  }

  /** Answers whether there is something to go on with: once an empty preview is stored, the screen is left. */
  async function store(): Promise<boolean> {
    // This must come before `params` is built, so that the contents sent include what a colleague
    // stored in the meantime. If it answers false, nothing is sent and the callers stop too.
    if (!(await follow())) return false
    const params = { classhourId, teachId: notice.value!.teachId, contents: contents() }
    await change('/classhour/setPerClasshourNotice', params)
    // Reached only when the request succeeded; after a refused one the form still counts as not
    // stored.
    remember()
    if (contents().length === 0) await finish()
    return contents().length > 0
  }

  const isPreviewed = ref(false)
  useOverlay(isPreviewed)

  async function preview() {
    isPreviewed.value = await store()
  }

  async function notify() {
    // Checked before `store`, which would otherwise store the empty preview and leave the screen.
    if (contents().length === 0) return showAlert('课前预告内容不能为空！')
    if (!(await store())) return
    // The push carries only the id of the class hour, so the contents must be stored by then.
    await change('/classhour/perClasshourNoticePush', { classhourId })
    shortToast('发送成功')
    await finish()
  }

  async function save() {
    if (!(await store())) return
    const next = await chooseOption('保存成功', ['预览', '通知家长'])
    if (next) await (next === '预览' ? preview() : notify())
  }

  const share = () =>
    shareLink('chat', {
      title: '课前预告',
      description: `${inputs.date ?? ''} ${inputs.theme ?? ''}`,
      thumb: inputs.courseIco ?? '',
      webpageUrl: `${conf.shareLink}src/keqianyugao/keqianyugao.html?classhourId=${classhourId}`,
    })

  useLeaveGuard(() => !isChange || confirmAlert('您修改的信息未发布，确定离开吗？'))

  return {
    about: day ? [courseName, lessonTime(day, span)] : undefined,
    notice,
    hasFailed,
    load,
    editing: { chooseTeacher, setContents, addText, changeText, addMedia, remove },
    save,
    preview,
    notify,
    goBack: leaveScreen,
    isPreviewed,
    page: { lesson: inputs, orgShareSet, share },
  }
}
