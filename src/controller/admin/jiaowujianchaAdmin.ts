import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/** Which of a teacher's duties count when the week schedule shows a class hour as done. */
export function jiaowujianchaAdminCtrl() {
  const { orgId } = getLogin
  const requestSetup = () => req('/jiaowu/getJiaoxueSetup', { orgId })
  const { value: setup, hasFailed, load } = useLoaded(requestSetup, { onEveryEntry: true })

  /** A switch moves once its setting is stored. */
  async function setJiaoXue(duty: 'isCourseFront' | 'isCourseAfter', counts: boolean) {
    const changed = { ...(await requestSetup()), [duty]: counts }
    await change('/jiaowu/setJiaoxueSetup', { ...changed, orgId })
    setup.value = changed
  }

  return { setup, hasFailed, load, setJiaoXue }
}
