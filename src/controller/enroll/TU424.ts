/*
 * Loads a parent with the children and sends each edit as a difference. `useStoredProfile` calls
 * `find` for loading, and its `save` hands the changed fields to `send`, which wraps edits of the
 * parent and of a child in the same request. The last parent found is kept in `known`, because
 * later loads need its id to learn the current phone. The actions read `parent.value` without a
 * check and need a finished load.
 */
import type { ParamsOf } from '#contracts/index'
import { ask, useScreen } from '@/app/history'
import { checkAlert2, shortToast, showAlert } from '@/app/prompts'
import type { FmInfo } from '@/records/profile'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import type { ChildChange, ParentChange } from './profiles/editors'
import { useSections } from './profiles/sections'
import { idsOf, useStoredProfile } from './profiles/storedProfile'

type Sent = ParamsOf<'/enrollfm/updateparentsinfoforchange'>['parentsInfoForChange']
type Child = FmInfo['childrenInfoList'][number]

/** Shows a parent of a student with all the parent's children; the fields are changed one by one. */
export function TU424Ctrl() {
  const { inputs, finish } = useScreen('TU424')
  const { enrollId } = inputs
  let known: FmInfo | undefined
  const { profile: parent, hasFailed, load, save } = useStoredProfile(find)

  async function find(): Promise<FmInfo> {
    // The phone from the inputs serves for the first load only; after that it may be outdated.
    const phone = known ? await currentPhone(known) : inputs.phone
    const question = { orgId: getLogin.orgId, phone, enrollId }
    // Assigned only once the reply is there, so a failed reload keeps the parent that was known
    // before.
    known = (await req('/enrollfm/getparentsinfoforchange', question)).parentsInfoForChange
    return known
  }

  /**
   * The service finds a parent by the phone only, which anybody may have changed since. After a change of it, the parent
   * can come back under a new id.
   */
  async function currentPhone({ enrollFmId: parentId, phone }: FmInfo) {
    const { parentsInfoList = [] } = await req('/enroll/getstudentinfoforchange', { enrollId })
    // Under a new id the parent isn't found here, and the last known phone is used.
    return parentsInfoList.find(({ enrollFmId }) => isSame(enrollFmId, parentId))?.phone ?? phone
  }

  async function send(difference: Omit<Sent, 'enrollId' | 'enrollFmId'>) {
    const { enrollFmId, childrenInfoList } = parent.value!
    // Takes the student's id from the first child, so the list must not be empty.
    const parentsInfoForChange = { ...difference, enrollFmId, enrollId: childrenInfoList[0].enrollId }
    await change('/enrollfm/updateparentsinfoforchange', { parentsInfoForChange })
  }

  const update = (fields: ParentChange) => save(parent.value!, fields, send)

  // A child's changes travel as a list of one inside the parent's request. Its ids are spread
  // last, so no changed field can replace them.
  const updateChild = (child: Child, fields: ChildChange & { relationship?: string; sex?: boolean }) =>
    save(child, fields, (changes) => send({ childrenInfoList: [{ ...changes, ...idsOf(child) }] }))

  async function goRole(child: Child) {
    const chosen = await ask('selectparrole')
    if (chosen) await updateChild(child, { relationship: chosen.selectparrole, sex: chosen.parroleSex === '男' })
  }

  // Built at each call, since a reload can bring another `enrollFmId`.
  const link = () => ({ enrollFmId: parent.value!.enrollFmId, enrollId })

  async function deleteFm() {
    const { name, isFirstEnrollFm } = parent.value!
    // A first parent is turned down before the question and without a request.
    if (isFirstEnrollFm) return showAlert('家长为学员常联系人，不可直接删除，请在移交后再进行删除。')
    if (!(await checkAlert2(`${name}\n删除后，家长将与学员解除关联，确定删除吗？`))) return
    await change('/enrollfm/deleteFm', link())
    await finish()
  }

  async function inviteFmActive() {
    await change('/enrollfm/inviteFmActive', link())
    shortToast('邀请成功，请等待家长确认。')
  }

  const opened = useSections(() => parent.value?.childrenInfoList.map((child) => child.enrollId) ?? [])

  return { enrollId, parent, hasFailed, load, opened, update, updateChild, goRole, deleteFm, inviteFmActive }
}
