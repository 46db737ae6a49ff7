/*
 * Loads the figures of the recruitment tab and offers the ways to enrol or charge a student. The
 * figures are loaded by the tab and by the change of day, both through renew. The same request
 * brings the template for the registration code, which is kept in the shared login state for the
 * screen that shows the code.
 */
import { computed, watch } from 'vue'
import { go } from '@/app/history'
import { useTab } from '@/component/frame/useTab'
import { useToday } from '@/component/frame/useToday'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { seesRecruitment } from '@/service/session/permissions'

/**
 * Each option has a function as its id, so the chosen one is simply called.
 */
const waysToPay = [
  { text: '新学员登记/缴费报名', id: () => go('stuInput', { goesOnToPay: true }) },
  { text: '已登记学员缴费报新课', id: () => go('payEnroll', { isUncharged: true }) },
  { text: '老学员直接分班（用已有费用）', id: () => go('payEnroll') },
  { text: '续费', id: () => go('renewalProcess') },
  { text: '补缴', id: () => go('payExtraProcess') },
  { text: '缴纳其他费用(材料、活动等)', id: () => go('payOtherSpendProcess') },
]

export async function loadEnrollHomeInfo() {
  const info = await req('/newEnroll/getEnrollHomeInfo', { orgTeacherId: getLogin.orgTeacherId })
  // A missing template becomes an empty string, which the registration code takes as not loaded.
  getLogin.newStuQRCodeTemplate = info.newStuQRCodeTemplate ?? ''
  return info
}

/** The recruitment tab: how many students stand where, and the ways to take them on. */
export function enrollHomeCtrl() {
  // The first load is left to renew, so that the tab doesn't ask for figures before an institution
  // is known.
  const { value: info, hasFailed, load } = useLoaded(loadEnrollHomeInfo, { isLater: true })
  const renew = () => getLogin.orgId && load()
  useTab('zhaosheng', undefined, renew)
  watch(useToday(), renew)

  return {
    grant: computed(seesRecruitment),
    info,
    hasFailed,
    load,
    // Closing the sheet without a choice gives undefined, and nothing is opened.
    payEnroll: async () => (await chooseOption('缴费分班', waysToPay))?.(),
  }
}
