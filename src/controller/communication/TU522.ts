/*
 * Collects a notice and its recipients and sends both in one request. The notice and the choice of
 * people are kept apart, because the choice is replaced as a whole, by the selection screen or
 * when people turn out to be gone. A refused sending triggers a comparison with the current list
 * of recipients, and the user is asked to check before sending again. The leave guard reads the
 * same state to decide whether there is something to lose.
 */
import { computed, reactive, ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { confirmAlert, shortToast, showAlert } from '@/app/prompts'
import { wholePicture } from '@/component/media/captureMedia'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import type { MediaItem } from '@/records/mediaItem'
import { selPhoto, shotPhoto } from '@/service/media/media'
import { type Chosen, nameOf, type Recipient, studentsIn, teachersIn } from '@/service/notices/recipients'
import { getLogin } from '@/service/remote/environment'
import { change, Refusal, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { isURL } from '@/service/text/textHelpers'

/**
 * Counts pictures only; links have no limit.
 */
const mostPictures = 9

const idsOf = ({ teacherList, stuList }: Chosen) => ({
  teacherList: teacherList.map(({ id }) => id),
  stuList: stuList.map(({ id }) => id),
})

/** A line for each of the first, families before teachers: a notice can be private to them. */
function namesOf({ teacherList, stuList }: Chosen): string[] {
  // Five recipients give three names and '等5人'; three or fewer are all named.
  const names = [...stuList, ...teacherList].map(nameOf)
  return names.length > 3 ? [...names.slice(0, 3), `等${names.length}人`] : names
}

/** Lets a member of the staff write a notice and send it to teachers and parents. */
export function TU522Ctrl() {
  const { finish } = useScreen('TU522')
  const notice = reactive({ subject: '', article: '', medias: [] as MediaItem[], links: [] as string[] })
  const recipients = ref<Chosen>({ teacherList: [], stuList: [] })
  const count = computed(() => recipients.value.teacherList.length + recipients.value.stuList.length)

  async function chooseRecipients() {
    // Leaving the selection without an answer keeps the earlier choice.
    recipients.value = (await ask('GU18SelectRole2', idsOf(recipients.value))) ?? recipients.value
  }

  // Gives the text of the problem, or undefined when the link can be added.
  function problemOfLink(link: string) {
    if (!isURL(link)) return '请输入正确的链接地址，如https://www.example.com'
    if (notice.links.includes(link)) return '此链接已经存在，请勿重复添加!'
  }

  async function addLink() {
    const link = await editText({
      title: '请输入链接地址',
      heading: '外部链接',
      buttons: ['取消', '提交'],
      max: Number.POSITIVE_INFINITY,
      check: problemOfLink,
    })
    if (link) notice.links.push(link)
  }

  async function addFile() {
    // With nine pictures the room is 0, and only the link is still offered.
    const room = mostPictures - notice.medias.length
    const way = await chooseOption('添加文件', [...(room > 0 ? ['拍照', '从本地相册选择'] : []), '添加外部链接'])
    if (!way) return
    if (way === '添加外部链接') return addLink()
    const added = await (way === '拍照' ? shotPhoto() : selPhoto({ ...wholePicture, maximumImagesCount: room }))
    // One item, a list of items or nothing all end up as a flat list here, so a cancelled picture
    // adds nothing.
    notice.medias.push(...[added ?? []].flat())
  }

  /** Takes those from the choice who were deleted or merged meanwhile, and gives their number. */
  async function dropGone() {
    const reply = await req('/notification/getSendSotificationList', { orgId: getLogin.orgId })
    const among = (people: Recipient[]) => (chosen: Pick<Recipient, 'id'>) =>
      people.some(({ id }) => isSame(id, chosen.id))
    // Must be read before the recipients are replaced, since count is computed from them.
    const before = count.value
    recipients.value = {
      teacherList: recipients.value.teacherList.filter(among(teachersIn(reply))),
      stuList: recipients.value.stuList.filter(among(studentsIn(reply))),
    }
    return before - count.value
  }

  async function send() {
    if (!notice.article.trim()) return showAlert('请编辑发布内容')
    if (!count.value) return showAlert('请选择发布对象')
    if (!(await confirmAlert([...namesOf(recipients.value), '确认发送通知吗？'].join('\n')))) return
    // Only the ids of the people are sent, not their records.
    const sent = { orgTeacherId: getLogin.orgTeacherId, ...notice, ...idsOf(recipients.value) }
    try {
      await change('/notification/sendToTeacAndStu', sent)
    } catch (error) {
      // Only a refusal by the service is worth this check, not a lost connection. If the check
      // itself fails it counts as 0, so that the user sees the first error and not the second.
      const gone = error instanceof Refusal && (await dropGone().catch(() => 0))
      // If two of five are gone, the message says 2 and the choice keeps three; nothing is sent
      // again by itself.
      if (gone) throw new Refusal(`有${gone}位发送对象已被删除或合并，现已去除，请核对后再发送。`, '', {})
      throw error
    }
    shortToast('发送成功')
    await finish()
  }

  // A written notice is asked about first, so the user gets one question even when recipients are
  // chosen as well. With neither, the guard gives true without asking.
  useLeaveGuard(() => {
    const { subject, article, medias, links } = notice
    if (subject || article || medias.length || links.length) return confirmAlert('您编辑的通知未发送，确定离开吗？')
    return !count.value || confirmAlert('您有选择的学员和老师，确定离开吗？')
  })

  return { notice, count, chooseRecipients, addFile, send, goBack: leaveScreen }
}
