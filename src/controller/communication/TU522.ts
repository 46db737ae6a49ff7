import { computed, reactive, ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { wholePicture } from '@/component/media/captureMedia'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import type { MediaItem } from '@/records/mediaItem'
import type { Recipients } from '@/records/notice'
import { selPhoto, shotPhoto } from '@/service/media/media'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { isURL } from '@/service/text/textHelpers'

const mostPictures = 9

/** Lets a member of the staff write a notice and send it to teachers and parents. */
export function TU522Ctrl() {
  const { finish } = useScreen('TU522')
  const notice = reactive({ subject: '', article: '', medias: [] as MediaItem[], links: [] as string[] })
  const recipients = ref<Recipients>({ teacherList: [], stuList: [] })
  const count = computed(() => recipients.value.teacherList.length + recipients.value.stuList.length)

  async function chooseRecipients() {
    recipients.value = (await ask('GU18SelectRole2', recipients.value)) ?? recipients.value
  }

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
    const room = mostPictures - notice.medias.length
    const way = await chooseOption('添加文件', [...(room > 0 ? ['拍照', '从本地相册选择'] : []), '添加外部链接'])
    if (!way) return
    if (way === '添加外部链接') return addLink()
    const added = await (way === '拍照' ? shotPhoto() : selPhoto({ ...wholePicture, maximumImagesCount: room }))
    notice.medias.push(...[added ?? []].flat())
  }

  async function send() {
    if (!notice.article.trim()) return showAlert('请编辑发布内容')
    if (!count.value) return showAlert('请选择发布对象')
    if (!(await confirmAlert('确认发送通知吗？'))) return
    const sent = { orgTeacherId: getLogin.orgTeacherId, ...notice, ...recipients.value }
    await change('/notification/sendToTeacAndStu', sent)
    announce('notices')
    await finish()
  }

  useLeaveGuard(() => {
    const { subject, article, medias, links } = notice
    if (subject || article || medias.length || links.length) return confirmAlert('您编辑的通知未发送，确定离开吗？')
    return !count.value || confirmAlert('您有选择的学员和老师，确定离开吗？')
  })

  return { notice, count, chooseRecipients, addFile, send, goBack: leaveScreen }
}
