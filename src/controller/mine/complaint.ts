import { ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useLeaveGuard } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { change } from '@/service/remote/requests'

/** A complaint or a suggestion to the operator of the service. */
export function complaintCtrl() {
  const content = ref('')
  /** Asked for, so that what is typed waits here. */
  const record = () => ask('complaintRecord')

  async function submit() {
    if (!content.value) return showAlert('请填写投诉或建议的内容')
    await change('/user/submitComplaint', { content: content.value })
    content.value = ''
    await record()
  }

  const question = '您输入的信息尚未保存提交，确定离开吗？'
  useLeaveGuard(async () => !content.value || (await checkAlert(question, '留在此页面', '离开')) === '离开')

  return { content, submit, record, goBack: leaveScreen }
}
