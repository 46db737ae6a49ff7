import { onActivated, reactive } from 'vue'
import { ask, back, mayForgetScreens, useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, Failure, Refusal } from '@/service/remote/requests'
import { moveToInstitution } from '@/service/session/institutions'
import { teacherinfo } from '@/service/session/user'
import { isSame } from '@/service/text/listHelpers'

interface OrgForm {
  name: string
  phone: string
  addressId?: Id
  addressName: string
  logoLink: string
  invitationCode: string
}

/** What stands for the invitation code where none is asked for. */
const withoutInvitation = '00000000'

/** Creates an institution: type 1 a new user's first one, type 12 a further one of a teacher who is signed in. */
export function OrginfoinputCtrl() {
  const { inputs, finish, replace } = useScreen('orginfoinput')
  const isFurther = inputs.type === 12
  const isHuaweiPhone = /HONOR|HUAWEI/.test(navigator.userAgent)
  const org = reactive<OrgForm>({
    name: '',
    phone: '',
    addressName: '',
    logoLink: settings.defaultLogo,
    invitationCode: '',
  })
  if (isFurther) {
    const { userAddressId: addressId, userAddressName: addressName = '' } = teacherinfo
    Object.assign(org, { addressId, addressName, invitationCode: getLogin.inviteCode })
  }
  onActivated(() => {
    org.phone ||= getLogin.num
  })

  async function chooseAddress() {
    const { addressId } = org
    // The teacher's own address only serves as a start: it must not change with the institution's.
    const isForeign = isFurther && isSame(addressId, teacherinfo.userAddressId)
    const chosen = await ask('GU23AddressEdit', { addressId, isForeign })
    if (chosen) Object.assign(org, { addressId: chosen.addressId, addressName: chosen.addressName })
  }

  function findProblem(): string | undefined {
    if (!org.name) return '请输入机构名称'
    if (!org.logoLink) return '请选择机构logo'
    if (!org.addressId) return '请选择常用上课地点'
    if (!org.invitationCode && !isHuaweiPhone) return '请输入邀请码'
  }

  /** The institution exists by now: whatever fails, it isn't created again. */
  async function moveTo(id: Id): Promise<void> {
    try {
      await moveToInstitution(id)
    } catch (error) {
      if (!(error instanceof Failure || error instanceof Refusal)) throw error
      const text = `“${org.name}”已创建，但暂时无法进入。您可以重试，或稍后在“我的机构”中将其设为当前机构。`
      return (await checkAlert(text, '稍后进入', '重试')) === '重试' ? moveTo(id) : finish()
    }
  }

  async function submitOrg() {
    const problem = findProblem()
    if (problem) return showAlert(problem)
    if (isFurther && !(await mayForgetScreens())) return
    const { logoLink, name, addressId, addressName, phone, invitationCode } = org
    const { id } = await change('/organization/create', {
      logoLink,
      name,
      addressId: addressId!,
      number: phone,
      invitationCode: invitationCode || withoutInvitation,
    })
    if (invitationCode === settings.storeReviewCode) getLogin.isIosAuditAccount = true
    if (isFurther) return moveTo(id)
    getLogin.orgId = id
    // The form that created the institution isn't returned to.
    return replace('perinfoinput', { type: 1, address: { addressId, addressName } })
  }

  return { org, isHuaweiPhone, goback: back, chooseAddress, submitOrg, serviceHotline: settings.serviceHotline }
}
