import { currentScreen } from '@/app/history'
import { showOver } from '@/app/overlays'
import { req } from '@/service/remote/requests'
import { updateMark } from '@/service/session/release'

/** After an update, says what is new: at each entry, until the user has taken note of it. */
export async function tellWhatIsNew(): Promise<void> {
  if (!sessionStorage.getItem(updateMark)) return
  const screen = currentScreen.value
  const [news, { default: UpdateNotice }] = await Promise.all([
    req('/notification/updateNotice', {}, { quiet: true }),
    import('@/component/text/UpdateNotice.vue'),
  ])
  const notice = news?.notice
  if (notice && (currentScreen.value !== screen || !(await showOver(UpdateNotice, { notice })))) return
  sessionStorage.removeItem(updateMark)
}
