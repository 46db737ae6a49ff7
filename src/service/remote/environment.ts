import { reactive } from 'vue'
import { type Environment, settings } from '@/app/settings'
import type { Id } from '@/records/id'

/** `iEnv` is what the app was built for; `env` what the current sign-in runs against. */
export const environment = { iEnv: settings.buildEnvironment, env: settings.buildEnvironment }

const requestBases: Record<Environment, string> = {
  debug: `${settings.developmentHost}/jserver`,
  test: `${settings.apiHost}/test/jserver`,
  tiYan: `${settings.apiHost}/test2/jserver`,
  release: `${settings.apiHost}/jserver`,
  localhost: 'http://localhost:8080/jserver',
}

const shareLinks: Record<Environment, string> = {
  debug: `${settings.developmentHost}/jserver/`,
  test: `${settings.shareHost}/test/weixin/`,
  tiYan: `${settings.shareHost}/weixin/`,
  release: `${settings.shareHost}/weixin/`,
  localhost: 'http://localhost:8080/jserver/',
}

/** Root of the pages that parents open from shared links; a guest shares production pages too. */
export const conf = { shareLink: shareLinks[environment.iEnv] }

export const productionShareLink = shareLinks.release

/** The permission grant: tag name to held or not; the empty text while none is loaded. */
export type Grant = Record<string, boolean> | ''

/** The sign-in, the current institution and the teacher's place in it. */
export interface Login {
  url: string
  ticket: string
  id: Id
  num: string
  phone: string
  mail: string
  posterText: string
  isIosAuditAccount: boolean
  teacherId: Id
  orgTeacherId: Id
  orgId: Id
  roleList: Grant
  orgName: string
  logoLink: string
  orgAddressId: Id
  orgAddressName: string
  inviteCode: string
  isOpenPay: boolean
  miniWebSite: string
  posterWebSite: string
  orgTeacherAliasname: string
  originTypeList: string[]
  /** Names the page on which parents register their child; known once the recruitment tab has loaded. */
  newStuQRCodeTemplate: string
  currentGeOfficeId: Id
  officeId: Id
  geSceneApplyId: Id
}

/** As it is while nobody is signed in. */
export const nobody = (): Omit<Login, 'url'> => ({
  ticket: '',
  id: '',
  num: '',
  phone: '',
  mail: '',
  posterText: '',
  isIosAuditAccount: false,
  teacherId: '',
  orgTeacherId: '',
  orgId: '',
  roleList: '',
  orgName: '',
  logoLink: '',
  orgAddressId: '',
  orgAddressName: '',
  inviteCode: '',
  isOpenPay: false,
  miniWebSite: '',
  posterWebSite: '',
  orgTeacherAliasname: '',
  originTypeList: [],
  newStuQRCodeTemplate: '',
  currentGeOfficeId: '',
  officeId: '',
  geSceneApplyId: '',
})

export const getLogin = reactive<Login>({ url: requestBases[environment.env], ...nobody() })

/** Sends the requests from now on to the service of the environment in force. */
export function switchServer() {
  getLogin.url = requestBases[environment.env]
}

/** The service's root, under which the older upload lies. */
export const serverurl = () => getLogin.url.replace(/\/jserver$/, '')
