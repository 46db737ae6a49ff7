/*
 * Holds the application of a school for an exam session. Whether there is a sceneId decides the
 * whole course: with one, the stored application is loaded, followed up before sending and
 * submitted again; without one, the form starts from the school's basic information. The rules of
 * the exam office are loaded in either case. Submitting stops at the first problem and shows it.
 */
import { useGoBack, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { tooLong } from '@/app/values'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import type { GeSceneApply } from '@/records/exam'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { contactsOf, submitted, wholeContacts } from './application'

const formOf = (loaded: Partial<GeSceneApply>) => ({
  orgName: loaded.orgName ?? '',
  addressDetail: loaded.addressDetail ?? '',
  ...contactsOf(loaded),
  expectNum: String(loaded.expectNum ?? ''),
  expectFee: String(loaded.expectFee ?? ''),
  intentionTime: loaded.intentionTime ?? '',
})

/** Applies for a session at an exam office, or changes an application that isn't approved. */
export function applyOnceKaoJiCtrl() {
  const { inputs, finish } = useScreen('applyOnceKaoJi')
  const place = { orgId: getLogin.orgId, officeId: inputs.kaoJiBanId ?? '' }
  // Stays undefined for a new application, even if the inputs hold an id.
  const sceneId = inputs.kaoJiBoHui ? inputs.geSceneApplyId : undefined
  useGoBack(finish)

  const {
    form: page,
    hasFailed,
    load,
    isChanged,
    follow,
  } = useRecordForm(
    async () => {
      const stored = sceneId ? await req('/geOrgSceneApply/getDetail', { sceneId }) : undefined
      const basic = await req('/geOrgSceneApply/getBasicInfo', place)
      // Without a full address, one is put together from its parts; join turns missing parts into
      // empty text, not "undefined".
      const addressDetail = basic.addressDetail || [basic.province, basic.city, basic.area, basic.lifeareaName].join('')
      // The stored application wins as a whole. The proposed address and the name from the login
      // serve a new one.
      const loaded = stored ?? { ...basic, addressDetail, orgName: getLogin.orgName }
      return {
        form: formOf(loaded),
        rejectReason: loaded.rejectReason,
        orgRef: loaded.orgRef,
        ruleKaoJi: basic.ruleKaoJi,
      }
    },
    { together: wholeContacts },
  )
  useChangesGuard(isChanged)

  async function Submit() {
    const { form } = page.value!
    if (!form.orgName.trim()) return showAlert('请输入学校全称')
    if (!form.addressDetail.trim()) return showAlert('请输入考级地址')
    if (!form.expectNum) return showAlert('请输入意向考级人数')
    if (!form.intentionTime.trim()) return showAlert('请输入意向考级时间')
    // The address is measured only if the name fits, so one alert shows one problem: up to 20 for
    // the name, 30 for the address.
    const excess = tooLong(20, { 学校全称: form.orgName }) ?? tooLong(30, { 考级地址: form.addressDetail })
    if (excess) return showAlert(excess)
    await askIfUnanswered('/geOrgSceneApply/submit')
    // A new application has no stored version to compare with, so follow is skipped for it.
    if (sceneId && !(await follow())) return
    // Reads page.value anew instead of using the form taken above, so that the state after follow
    // is sent.
    await change('/geOrgSceneApply/submit', { ...place, ...page.value!.form, sceneId })
    getLogin.geSceneApplyId = ''
    await showAlert(submitted)
    await finish()
  }

  return { page, hasFailed, load, button: sceneId ? '重新提交' : '提交申请', Submit }
}
