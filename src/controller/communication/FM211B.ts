import { showAlert } from '@/app/prompts'
import { change } from '@/service/remote/requests'
import { useMessage } from './message/useMessage'

/** A request that the teacher agrees to (1) or refuses (0). */
export function FM211BCtrl() {
  const message = useMessage('FM211B')

  async function decide(type: 0 | 1) {
    await change('/notification/newsDetailsIs', { id: message.id, type })
    await showAlert(type ? '已同意!' : '已拒绝!')
    await message.back()
  }

  return { message, decide }
}
