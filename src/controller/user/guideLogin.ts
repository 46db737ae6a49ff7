import { onActivated, reactive, ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { backTo, go, useGoBack } from '@/app/history'
import { useVerCode } from '@/component/fields/useVerCode'
import { environment, switchServer } from '@/service/remote/environment'
import { Failure, Refusal, req } from '@/service/remote/requests'
import { enterInstitution } from '@/service/session/signIn'
import { forgetUser } from '@/service/session/user'

/** Lets anyone try the app on the experience service; the login screen leads back to the service proper. */
export function guideLoginCtrl() {
  const user = reactive({ cellPhone: '', verCode: '' })
  /** The service has answered to a code request. */
  const all = ref(false)
  const { btn, getVerCode: request, typedCode } = useVerCode(user)

  onActivated(() => {
    // A link can lead here while somebody is signed in: that ticket isn't for the experience service.
    forgetUser()
    environment.env = 'tiYan'
    switchServer()
  })
  useGoBack(() => backTo('login'))

  async function getVerCode() {
    try {
      await request()
      all.value = true
    } catch (error) {
      all.value ||= error instanceof Refusal
      throw error
    }
  }

  async function guideLogin() {
    const phone = user.cellPhone
    const reply = await req('/user/experience', { phone, verCode: typedCode() })
    if (!reply?.ticket) throw new Failure()
    const advertisement = await enterInstitution(reply, phone)
    if (!advertisement) return
    const { imgList, countDown, switchDown } = advertisement
    if (!imgList.length) return go('my.homePage')
    await go('advertisement', { imgList, countDown, switchDown })
  }

  return { user, all, btn, goback: leaveScreen, getVerCode, guideLogin }
}
