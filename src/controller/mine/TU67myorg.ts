/*
 * Loads the teacher's institutions together with the invitations, applications, former and blocked
 * ones, and loads them again when a push about membership arrives. The current institution is
 * marked by isSelected in the shared orgInfoList, which setCurrent rewrites; the other four lists
 * live in the loaded value, where setBlackList moves rows by hand. handle and applyAgain change
 * something at the service first and then call load, so that the screen shows the service's own
 * answer.
 */
import { computed, onScopeDispose } from 'vue'
import { forgetScreensBeneath, go, mayForgetScreens, useGoBack, useOpenScreen } from '@/app/history'
import { holdTaps } from '@/app/overlays'
import { checkAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import { hearReceivedNotifications } from '@/plugins/push'
import type { Id } from '@/records/id'
import { type AskedInstitution, type FormerInstitution, membershipEvents } from '@/records/institution'
import { getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { change } from '@/service/remote/requests'
import { applyByCode, loadInstitutions, orgInfoList, untoldNotices } from '@/service/session/institutions'
import { loadTeacherProfile } from '@/service/session/profile'
import { setMyIsNew } from '@/service/session/shell'
import { isSame } from '@/service/text/listHelpers'

const questions = {
  1: (name: string) => `是否确认同意加入${name}？`,
  2: (name: string) => `是否确认拒绝加入${name}？`,
  3: (name: string) => `是否确认撤回加入${name}申请？`,
}

/** The institutions where the teacher works, has worked, or is about to. */
export function MyorgCtrl() {
  const screen = useOpenScreen()
  // Guards tellNotices: a push can start another load while an alert is open, and two loops would
  // then empty the same list.
  let isTelling = false

  const {
    value: lists,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { orgInfoList: own, ...others } = await loadInstitutions()
      // Not awaited, so the lists appear without waiting for the teacher to close the alerts.
      tellNotices()
      // A single institution is selected without asking; with two or more the choice is left to
      // the teacher.
      if (own.length === 1 && !own[0].isSelected) await setCurrent(own[0].orgId)
      const { orgApplyList, teacherApplyList, leaveOrgList, blackOrgList } = others
      return {
        invitations: orgApplyList ?? [],
        applications: teacherApplyList ?? [],
        left: leaveOrgList ?? [],
        blocked: blackOrgList ?? [],
      }
    },
    { onEveryEntry: true },
  )

  // Number lets a type that arrives as text match, as "3" matches 3.
  const hearing = hearReceivedNotifications(({ orgNoticesType }) => {
    if (Object.values(membershipEvents).includes(Number(orgNoticesType))) load()
  }).catch(tellError)
  // The scope can end before the registration has finished, so the listener is awaited first and
  // then removed.
  onScopeDispose(async () => (await hearing)?.remove())

  async function tellNotices() {
    setMyIsNew(false)
    if (isTelling) return
    isTelling = true
    // The length is read anew after each alert, so notices added meanwhile are told too, the
    // latest first.
    while (untoldNotices.length) await showAlert(untoldNotices.pop()!)
    isTelling = false
  }

  async function setCurrent(orgId: Id) {
    // The order matters: a refusal here changes nothing, and if the profile fails to load, the old
    // institution keeps its mark.
    if (!(await mayForgetScreens())) return
    await loadTeacherProfile(orgId)
    for (const each of orgInfoList.value) each.isSelected = isSame(each.orgId, orgId)
    forgetScreensBeneath(screen)
  }

  /** While the lists are missing, it is the sign-in that knows. */
  const hasCurrent = computed(() =>
    lists.value ? orgInfoList.value.some(({ isSelected }) => isSelected) : !!getLogin.orgId,
  )

  useGoBack(() => hasCurrent.value && go('my.homePage'))

  async function add() {
    const way = await chooseOption('添加机构', ['加入一家培训机构/校区', '新建一家培训机构/校区'])
    if (way) await (way === '加入一家培训机构/校区' ? go('TU672addorg') : go('orginfoinput', { type: 12 }))
  }

  /** 1 agrees to an invitation, 2 refuses it, 3 withdraws an application. */
  async function handle({ orgId, orgName }: AskedInstitution, type: keyof typeof questions) {
    if ((await checkAlert(questions[type](orgName))) !== '确定') return
    const isDone = await change('/organization/orgNoticesSet', { id: orgId, type })
    // A falsy answer means that the matter was settled before this request; the lists are loaded
    // again either way.
    if (!isDone) showAlert(type === 3 ? '机构已经同意了您的申请。' : '该邀请已失效')
    await load()
  }

  async function applyAgain({ orgCode }: FormerInstitution) {
    await applyByCode(orgCode)
    await load()
  }

  async function setBlackList(row: FormerInstitution, type: '加入' | '移出') {
    const { orgCode } = row
    await change('/organization/setBlackList', { type, orgCode })
    // Read after the request, because a load may have replaced the lists in the meantime.
    const shown = lists.value!
    holdTaps()
    const [from, to] = type === '加入' ? (['left', 'blocked'] as const) : (['blocked', 'left'] as const)
    // The row is taken out of both lists before it is added to one, so it can't appear twice
    // there.
    for (const list of [from, to]) shown[list] = shown[list].filter((each) => each.orgCode !== orgCode)
    shown[to].push({ ...row, state: '未提交' })
  }

  return {
    orgInfoList,
    lists,
    hasCurrent,
    hasFailed,
    load,
    add,
    open: (orgid: Id) => go('organizationinfo', { orgid }),
    setCurrent,
    handle,
    applyAgain,
    setBlackList,
  }
}
