/*
 * Holds the application of a school to become a site of an exam office. A first application starts
 * from the basic information known about the school, a repeated one from the rejected application.
 * The form keeps numbers and the founding date as texts for its fields, and they are converted
 * back just before sending. Submitting checks agreement and gaps first, then, for a repeated
 * application, lets follow decide whether to go on.
 */
import { ref } from 'vue'
import { useGoBack, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { tooLong } from '@/app/values'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { chooseSchoolRegion } from '@/component/sheets/chooseRegion'
import type { GeOrgApply } from '@/records/exam'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { format } from '@/service/values/days'
import { contactsOf, submitted, wholeContacts } from './application'

/**
 * Gives each text field a string, so that the checks can trim without testing for null. An address
 * that is missing or empty is filled from lifeareaName.
 */
const formOf = (loaded: Partial<GeOrgApply>) => ({
  orgName: loaded.orgName ?? '',
  province: loaded.province ?? '',
  city: loaded.city ?? '',
  area: loaded.area ?? '',
  addressInfo: loaded.addressInfo || loaded.lifeareaName || '',
  ...contactsOf(loaded),
  foundingTime: loaded.foundingTime ? format(loaded.foundingTime, 'yyyy.MM.dd') : '',
  orgArea: String(loaded.orgArea ?? ''),
  stuNum: String(loaded.stuNum ?? ''),
  teacherNum: String(loaded.teacherNum ?? ''),
  profession: loaded.profession ?? '',
  orgInfo: loaded.orgInfo ?? '',
  hasLicense: loaded.hasLicense ?? false,
  orgEnvs: loaded.orgEnvs ?? [],
  isOrganizedKaoJi: (loaded.hasTakePart || undefined) as boolean | undefined,
  organizedKaoJiInfo: loaded.takePartInfo || undefined,
})

/**
 * Returns the message for the first gap in the order of the checks, or undefined if the form is
 * complete.
 */
function findGap(form: ReturnType<typeof formOf>) {
  if (!form.orgName.trim()) return '请输入学校全称'
  if (!form.addressInfo.trim()) return '请输入详细地址'
  if (!form.foundingTime) return '请输入开办时间'
  if (!form.orgArea) return '请输入面积'
  // Number('') and Number('0') are both 0, so a count of zero is refused just like an empty field.
  if (!Number(form.teacherNum)) return '请输入在职教师人数'
  if (!Number(form.stuNum)) return '请输入在校学生人数'
  if (!form.profession.trim()) return '请输入专业'
  if (!form.orgInfo.trim()) return '请输入教学理念'
  return tooLong(20, { 学校全称: form.orgName, 详细地址: form.addressInfo })
}

/** Applies to become a site of an exam office, for the first time or after a rejection. */
export function applyKaoJiCtrl() {
  const { inputs, finish } = useScreen('applyKaoJi')
  const place = { orgId: getLogin.orgId, officeId: inputs.kaoJiBanId ?? '' }
  const isAgreed = ref(true)
  useGoBack(finish)

  const {
    form: page,
    hasFailed,
    load,
    isChanged,
    follow,
  } = useRecordForm(
    async () => {
      const rejected = inputs.centerBoHui ? await req('/geOrg/getDetail', place) : undefined
      // Asked in both cases, as applyInfo and ruleCenter come from here even when the form is
      // filled from the rejected application.
      const basic = await req('/geOrgSceneApply/getBasicInfo', place)
      // A rejected application is used whole and isn't mixed with the basic information. For a
      // first one, licence and surroundings start out empty and the name is that of the login.
      const form = formOf(rejected ?? { ...basic, hasLicense: false, orgEnvs: [], orgName: getLogin.orgName })
      return { form, rejectReason: rejected?.rejectReason, applyInfo: basic.applyInfo, ruleCenter: basic.ruleCenter }
    },
    {
      together: [['province', 'city', 'area'], ...wholeContacts],
      texts: ({ form }) => ({ 教学理念: form.orgInfo }),
    },
  )
  useChangesGuard(isChanged)

  async function chooseCity() {
    const { form } = page.value!
    const region = await chooseSchoolRegion([form.province, form.city, form.area])
    // Without a chosen region the old one stays; otherwise province, city and area are replaced
    // together, so they can't end up mixed.
    if (region) [form.province, form.city, form.area] = region
  }

  async function Submit() {
    // The agreement comes first: without it, gaps in the form aren't looked for.
    const gap = isAgreed.value ? findGap(page.value!.form) : '请同意申请函'
    if (gap) return showAlert(gap)
    if (inputs.centerBoHui && !(await follow())) return
    // Read after follow, so that what is sent is the form as it stands then.
    const { form } = page.value!
    const numbers = {
      foundingTime: new Date(form.foundingTime.replaceAll('.', '/')).getTime(),
      stuNum: Number(form.stuNum),
      teacherNum: Number(form.teacherNum),
    }
    // The numbers must be spread last, since they replace the form's texts of the same names.
    await change('/geOrg/submit', { ...place, ...form, ...numbers })
    getLogin.officeId = ''
    await showAlert(submitted)
    await finish()
  }

  return { title: inputs.centerBoHui ? '重新提交' : '提交申请', page, hasFailed, load, isAgreed, chooseCity, Submit }
}
