/*
 * Collects one entry of the cash flow and sends it. The direction comes from the screen's inputs,
 * 流入 if none is given, and decides which types are offered; the type in turn decides whether a
 * number of months is required. The form is filled by hand, from a standard price or with a picked
 * payer. Saving checks first, then converts the typed texts, sends them and finishes the screen.
 */
import { computed, reactive } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { go, useLeaveGuard, useScreen } from '@/app/history'
import { wholeNumber } from '@/app/numberKinds'
import { checkAlert2, confirmAlert, shortToast, showAlert } from '@/app/prompts'
import { countOrEmpty } from '@/app/values'
import { useLoaded } from '@/component/loading/useLoaded'
import { entryTypes } from '@/records/cashFlow'
import type { OtherPrice } from '@/records/otherPrice'
import type { cashFlowPayTypes } from '@/service/fees/chargeTerms'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { dateToStr } from '@/service/values/days'
import { checkAmount, type EntryForm, isApportioned, pickPayer, useStandingPayer } from './finance/entryForm'

const mostMonths = 240

/** Enters an income or an expense by hand. */
export function addShouRuCtrl() {
  const { inputs, finish } = useScreen('addShouRu')
  const { liushuiType: inOut = '流入' } = inputs
  // Taken once, when the screen opens; save compares the chosen day with it.
  const now = new Date()
  const form = reactive<EntryForm & { payType: (typeof cashFlowPayTypes)[number]; stuName?: string }>({
    inOut,
    type: '',
    num: '0',
    date: dateToStr(now),
    handman: getLogin.orgTeacherAliasname,
    handmanId: getLogin.orgTeacherId,
    payType: '微信',
    remarks: '',
    fenTanVal: '',
    medias: [],
    enrollId: '',
  })
  const types = entryTypes[inOut]
  const hasMonths = computed(() => isApportioned(form.type, types))
  const standards = useLoaded(
    async () => (await req('/newEnroll/getOtherSpendList', { orgId: getLogin.orgId })).otherList,
    { isLater: inOut === '流出' },
  )

  // Id and name are cleared together, so that no name is left without its payer.
  useStandingPayer(
    () => form.enrollId,
    () => Object.assign(form, { enrollId: '', stuName: undefined }),
  )
  useLeaveGuard(() => confirmAlert('信息尚未保存，确认返回吗？'))

  // Tells the first problem only. The type comes first because hasMonths depends on it.
  function check() {
    if (!form.type) return '请选择流水类型！'
    if (hasMonths.value && form.fenTanVal === '') return '请填写分摊年限！'
    return checkAmount(form, '正数')
  }

  async function save() {
    const problem = check()
    if (problem) return showAlert(problem)
    // An entry left on the opening day keeps the time of opening. Any other day is sent as its
    // midnight: opened on 2026/11/30 at 14:20, a choice of 2026/11/29 gives 00:00 of the 29th.
    const date = form.date === dateToStr(now) ? now : new Date(form.date)
    const months = { fenTanVal: countOrEmpty(form.fenTanVal), fenTanDanWei: '月' } as const
    // The order matters: the converted months and date replace the typed texts of the same names.
    const entry = { ...form, ...months, date, orgId: getLogin.orgId }
    await change('/paymentEnroll/addLiuShui', entry)
    await finish()
    shortToast('添加成功')
  }

  return {
    form,
    types,
    hasMonths,
    standards: reactive(standards),
    months: wholeNumber(3, { most: mostMonths }),
    // Overwrites type, remarks and amount. A name A with the remark B gives "A,B", and the price
    // becomes text, as the form holds it.
    takeStandard({ type, name, remark, price }: OtherPrice) {
      Object.assign(form, { type, remarks: remark ? `${name},${remark}` : name, num: String(price) })
    },
    async choosePayer() {
      const student = await pickPayer(form)
      if (student) Object.assign(form, { enrollId: student.enrollId, stuName: student.stuName })
    },
    async goEnrollHome() {
      if (await checkAlert2('您确定要离开页面跳转到招生主页？')) await go('my.enrollHome')
    },
    cancel: leaveScreen,
    save,
  }
}
