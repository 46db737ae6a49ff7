import type { ParamsOf } from '#contracts/index'
import { ask, useScreen } from '@/app/history'
import { checkAlert2, shortToast, showAlert } from '@/app/prompts'
import type { FmInfo } from '@/records/profile'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, Refusal, req } from '@/service/remote/requests'
import type { ChildChange, ParentChange } from './profiles/editors'
import { useSections } from './profiles/sections'
import { useStoredProfile } from './profiles/storedProfile'

type Sent = ParamsOf<'/enrollfm/updateparentsinfoforchange'>['parentsInfoForChange']
type Child = FmInfo['childrenInfoList'][number]

/** Shows a parent of a student with all the parent's children; the fields are changed one by one. */
export function TU424Ctrl() {
  const { inputs, finish } = useScreen('TU424')
  const { enrollId } = inputs
  /** The service finds the parent by it, so it follows a change. */
  let phone: string | number = inputs.phone
  /** The one that was sent last; it may be stored although no answer came. */
  let sentPhone: string | number = phone
  const { profile: parent, hasFailed, load, save } = useStoredProfile(() => find(phone))

  async function find(by: string | number): Promise<FmInfo> {
    try {
      const reply = await req('/enrollfm/getparentsinfoforchange', { orgId: getLogin.orgId, phone: by, enrollId })
      phone = by
      return reply.parentsInfoForChange
    } catch (error) {
      if (error instanceof Refusal && by !== sentPhone) return find(sentPhone)
      throw error
    }
  }

  async function send(difference: Omit<Sent, 'enrollId' | 'enrollFmId'>) {
    const { enrollFmId, childrenInfoList } = parent.value!
    const parentsInfoForChange = { ...difference, enrollFmId, enrollId: childrenInfoList[0].enrollId }
    sentPhone = difference.phone ?? sentPhone
    await change('/enrollfm/updateparentsinfoforchange', { parentsInfoForChange }, { confirmedBy: 'status' })
    phone = difference.phone ?? phone
  }

  const update = (fields: ParentChange) => save(parent.value!, fields, send)

  const updateChild = (child: Child, fields: ChildChange & { relationship?: string; sex?: boolean }) =>
    save(child, fields, (changes) => send({ childrenInfoList: [{ ...changes, enrollId: child.enrollId }] }))

  async function goRole(child: Child) {
    const chosen = await ask('selectparrole')
    if (chosen) await updateChild(child, { relationship: chosen.selectparrole, sex: chosen.parroleSex === '男' })
  }

  const link = () => ({ enrollFmId: parent.value!.enrollFmId, enrollId })

  async function deleteFm() {
    if (parent.value!.isFirstEnrollFm) return showAlert('家长为学员常联系人，不可直接删除，请在移交后再进行删除。')
    if (!(await checkAlert2('删除后，家长将与学员解除关联，确定删除吗？'))) return
    await change('/enrollfm/deleteFm', link(), { confirmedBy: 'anyReply' })
    announce('students')
    await finish()
  }

  async function inviteFmActive() {
    await change('/enrollfm/inviteFmActive', link(), { confirmedBy: 'truthyReply' })
    shortToast('邀请成功，请等待家长确认。')
  }

  const opened = useSections(() => parent.value?.childrenInfoList.map((child) => child.enrollId) ?? [])

  return { enrollId, parent, hasFailed, load, opened, update, updateChild, goRole, deleteFm, inviteFmActive }
}
