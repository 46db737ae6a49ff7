import { onActivated, onDeactivated, reactive, ref } from 'vue'
import { whileLoading } from '@/app/busy'
import { go, useScreen } from '@/app/history'
import { mark } from '@/app/marks'
import { prompt, shortToast, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import * as analytics from '@/plugins/analytics'
import { exitApp } from '@/plugins/device'
import { hasNetwork, untilConnected } from '@/plugins/network'
import type { Advertisement } from '@/records/advertisement'
import { environment, getLogin, switchServer } from '@/service/remote/environment'
import { Failure, Refusal, req, reqGet, TicketRefused } from '@/service/remote/requests'
import { getAccount, localAccount } from '@/service/session/account'
import { loginJumpTo } from '@/service/session/permissions'
import { readRelease } from '@/service/session/release'
import { enterInstitution, requestTicket } from '@/service/session/signIn'
import { openPrivacyProtocols, openUserServices } from '@/service/session/terms'
import { forgetUser, noticesRemindsService } from '@/service/session/user'

const consentKey = 'isAgree_privacyProtocols_userServices'

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

const loaded = (picture: string) =>
  new Promise<unknown>((resolve) => {
    const image = new Image()
    image.onload = image.onerror = resolve
    image.src = picture
  })

/** Signs the teacher in: by itself from the account that the phone remembers, else by phone number and password. */
export function LoginCtrl() {
  const { phone = '' } = useScreen('login').inputs
  const form = reactive({ phone, password: '', isAgreed: false })
  const passwordIsShown = ref(false)
  const guestEntryIsShown = ref(false)
  /** The service can't be reached; the screen goes on by itself as soon as it can. */
  const isCutOff = ref(false)

  let isBusy = false
  let consent: Promise<unknown> | undefined
  let visits = 0

  onActivated(enter)
  onDeactivated(() => {
    visits++
  })

  async function enter(): Promise<void> {
    const visit = ++visits
    const isHere = () => visit === visits
    isBusy = false
    guestEntryIsShown.value = false
    analytics.preStart()
    environment.env = environment.iEnv
    switchServer()
    forgetUser()
    if (!(await hasNetwork())) await whileLoading('网络未连接，联网后将自动继续', untilConnected)
    showGuestEntry()
    const release = await readRelease()
    const verdict = release ? await judge(release, isHere) : undefined
    if (verdict?.mustUpdate) await forceUpdate()
    if (verdict?.hasUpdate && isHere() && !isBeingFilled()) {
      const { autoUpdate } = await import('@/service/session/hotUpdate')
      await autoUpdate()
    }
    if (isHere()) await loginStart()
  }

  /** While the start waits for the service, one can already type; an update would take that away. */
  const isBeingFilled = () => Boolean(form.phone || form.password || document.activeElement?.matches('input'))

  async function showGuestEntry() {
    const answer = await reqGet(settings.guestSwitch)
    guestEntryIsShown.value = answer && String(answer.data) === 'true'
  }

  /** Whether this version may still be used; waits for the service where it can't be reached. */
  async function judge(version: string, isHere: () => boolean) {
    while (isHere()) {
      try {
        const verdict = await req('/user/checkVersion', { version }, { quiet: isCutOff.value })
        if (isCutOff.value) showGuestEntry()
        isCutOff.value = false
        return verdict
      } catch (error) {
        if (!(error instanceof Failure)) throw error
        isCutOff.value = true
        await pause(2000)
      }
    }
  }

  async function forceUpdate(): Promise<never> {
    const { autoUpdate } = await import('@/service/session/hotUpdate')
    for (;;) {
      await prompt({ title: '提示', text: '你的客户端版本已无法使用，请点击确认进行更新！', buttons: ['确认'] })
      await autoUpdate(true)
    }
  }

  async function loginStart() {
    consent ??= askForConsent()
    // Only the statistics wait for the answer.
    consent.then(analytics.start)
    const account = await getAccount()
    if (!account) return localAccount('', '')
    const phone = String(account.cellPhone)
    // While the start waited for the service, another number may have been typed.
    if (!form.password && ['', phone].includes(form.phone)) await autoLogin(phone, account.pwd)
  }

  async function askForConsent() {
    if (localStorage.getItem(consentKey) === 'true') return
    const agree = '同意'
    const question = {
      title: '用户服务协议及隐私条款',
      text: [
        '欢迎使用芸栩APP！我们将通过',
        { text: '《用户服务协议》', open: openUserServices },
        '和',
        { text: '《隐私条款》', open: openPrivacyProtocols },
        '，帮助您了解我们为您提供的服务，我们如何收集、使用、储存和分享这些信息，以及我们为您提供的访问、更新、控制和保护这些信息的方式。恳请您仔细阅读，充分理解两个协议中的内容后再点击同意。',
      ],
      buttons: ['不同意并退出', agree],
      outlastsScreen: true,
    }
    // An iPhone and a browser don't let the app close itself: there the question stays.
    while ((await prompt(question)) !== agree) await exitApp()
    mark(consentKey)
  }

  async function autoLogin(phone: string, pwd: string) {
    form.phone = phone
    consent?.then(() => analytics.reportUser(phone))
    if (await req('/user/autoLogin', { phone })) await login(phone, pwd, true)
  }

  async function signIn() {
    if (!form.isAgreed) return shortToast('请先阅读隐私协议并同意！')
    analytics.start()
    if (!form.phone) return showAlert('请输入手机号码！')
    if (!form.password) return showAlert('请输入密码！')
    analytics.reportSignIn(form.phone)
    const { sha1Hex } = await import('@/service/remote/digests')
    await login(form.phone, sha1Hex(form.password))
  }

  async function login(phone: string, pwd: string, isAutomatic = false) {
    if (isBusy) return
    isBusy = true
    try {
      await whileLoading('正在登录', () => enterApp(phone, pwd))
    } catch (error) {
      isBusy = false
      // The password was changed elsewhere: the form waits for the new one.
      if (isAutomatic && error instanceof Refusal && !getLogin.ticket) return
      throw error instanceof TicketRefused ? new Failure('登录失败，请重试') : error
    }
  }

  async function enterApp(phone: string, pwd: string) {
    const reply = await requestTicket(phone, pwd, noticesRemindsService.orgId)
    noticesRemindsService.orgId = ''
    localAccount(phone, pwd)
    getLogin.isIosAuditAccount = !!reply.isIosAuditAccount
    getLogin.posterText = reply.posterText?.slice(0, 40) ?? ''
    const advertisement = await enterInstitution(reply, phone)
    if (advertisement) await land(advertisement)
    form.password = ''
  }

  /** To the screen of a notification that was tapped, else past the institution's advertisement to the first tab. */
  async function land({ imgList }: Advertisement) {
    if (noticesRemindsService.state) {
      const { openWaitingNotice } = await import('@/service/session/notifications')
      if (await openWaitingNotice()) return
    }
    if (!imgList.length) return loginJumpTo()
    const [{ url, countDown, switchDown }] = imgList
    await Promise.race([loaded(url), pause(2000)])
    await go('advertisement', { imgList, countDown, switchDown })
  }

  return {
    form,
    passwordIsShown,
    guestEntryIsShown,
    isCutOff,
    isTest: environment.iEnv === 'test',
    signIn,
    openUserServices,
    openPrivacyProtocols,
  }
}
