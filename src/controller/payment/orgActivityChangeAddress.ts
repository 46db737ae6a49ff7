/*
 * Lets the user pick an institution and then one of its teachers, and answers with both as the new
 * receiver. Addresses can be edited on the way. An edit to the institution that receives the goods
 * so far is remembered in `moved`, so that it reaches the order even if the user goes back without
 * choosing a teacher.
 */
import { ref } from 'vue'
import { back, useGoBack, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Institution } from '@/records/institution'
import type { OrgTeacherRow } from '@/records/orgTeacher'
import type { Destination } from '@/screens/mall'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { loadInstitutions } from '@/service/session/institutions'
import { askProfile, editOrgAddress, saveProfile } from '@/service/session/orgProfile'
import { isSame } from '@/service/text/listHelpers'

/** Chooses who receives goods: one of the user's institutions, then a teacher there. */
export function orgActivityChangeAddressCtrl() {
  const { inputs, answer } = useScreen('orgActivityChangeAddress')
  const step = ref(0)
  const pending = ref<Institution>()
  /** The edited address of the institution that receives the goods so far. */
  let moved: Destination | undefined

  // The rows are copied because `editAddress` writes into them; the objects from
  // `loadInstitutions` stay as they were.
  const institutions = useLoaded(async () => (await loadInstitutions()).orgInfoList.map((org) => ({ ...org })))
  const teachers = useLoaded(
    async () => {
      // Needs `pending`, so `chooseInstitution` must set it before it loads the teachers.
      const params = { orgId: pending.value!.orgId, name: '', roleType: '不限', openTag: '在职老师' } as const
      return (await req('/orgteacher/getteacherbyorgidandteachername', params)).teacherInfoList
    },
    { isLater: true },
  )

  function chooseInstitution(org: Institution) {
    pending.value = org
    // Emptied first, so that the teachers of the institution chosen before don't show while the
    // new ones load.
    teachers.value.value = undefined
    step.value = 1
    return teachers.load()
  }

  async function editAddress(org: Institution) {
    const { profile } = await askProfile(org.orgId)
    const saved = await editOrgAddress(profile, (changes) => saveProfile(profile, changes))
    if (!saved) return
    const destination = { orgAddressName: saved.fullAddress, province: saved.province }
    // Written into the row itself, so a teacher chosen there afterwards is handed back with the
    // edited address.
    Object.assign(org, destination)
    if (isSame(org.orgId, inputs.receiptOrgId)) moved = destination
    // The session holds the address without its region, which the order screen puts in front; the
    // full address would repeat it.
    if (isSame(org.orgId, getLogin.orgId)) getLogin.orgAddressName = saved.addressName
  }

  function chooseTeacher({ orgTeacherId, name, teaPhone }: OrgTeacherRow) {
    const { orgId, orgName, orgAddressName, province } = pending.value!
    const teacher = { teachId: orgTeacherId, teachName: name, teachPhone: teaPhone }
    return answer({ receiptOrgId: orgId, orgName, orgAddressName, province, ...teacher })
  }

  // After an edit the answer carries address and province alone, so the receiving teacher remains.
  useGoBack(() => (moved ? answer(moved) : back()))

  return { current: inputs, step, pending, institutions, teachers, chooseInstitution, editAddress, chooseTeacher }
}
