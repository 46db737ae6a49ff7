/*
 * Fills in a new charge under a price standard and submits it. Two loads write into the same form:
 * one brings the times and price of the standard, the other the student and his payers. The chosen
 * type decides what counts: isCounted demands a number of times, isDated makes the two days part
 * of the request. save checks, asks for confirmation and then either books the charge or hands it
 * back to the screen that asked for it.
 */
import { computed, reactive } from 'vue'
import type { PlainChargeForm } from '#contracts/intakeFields'
import { useGoBack, useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { ChargeSubType, ChargeType } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import { newChargeForm } from '@/service/fees/chargeForm'
import { wrongAmount } from '@/service/fees/money'
import { change, req } from '@/service/remote/requests'
import { dashed, yearsAhead } from '@/service/values/days'

const subTypes: Record<string, ChargeSubType[]> = { 按时间缴费: ['不限次'], 按课时缴费: ['无期限', '有期限'] }
/**
 * The options of the second column depend on the type picked in the first, so a pair outside
 * subTypes can't be chosen.
 */
const typeColumns = [{ options: Object.keys(subTypes) }, { options: (type: string) => subTypes[type] }]

/** The older form of a new charge. */
export function NewchargeCtrl() {
  const { inputs, answer, finish } = useScreen('TU431newcharge')
  const { enrollId, payPricestandardId: priceStandardId, newStudent, courseId, classId } = inputs
  useGoBack(() => finish())

  const form = reactive({
    chargeType: '按课时缴费' as ChargeType,
    chargeSubType: '无期限' as ChargeSubType,
    chargeName: inputs.payChargeName ?? '',
    startTime: '',
    endTime: '',
    totalTimes: '',
    amount: '',
    payment: '',
    payEnrollFmId: '' as Id | undefined,
    payerName: newStudent?.payUserName ?? '',
    remarks: '',
    stuName: newStudent?.stuName ?? '',
    stuId: '' as Id,
  })
  const isCounted = computed(() => form.chargeType === '按课时缴费')
  // '不限次' and '有期限' both need dates; only '无期限' goes without.
  const isDated = computed(() => form.chargeSubType !== '无期限')

  const { value: standardName } = useLoaded(
    async () => {
      const reply = await req('/pricestandard/getpricestandardnamebypricestandardid', { priceStandardId })
      const { name, times, coursePrice } = reply.priceStandardName
      // Zero or missing times leave the field empty, which problem refuses for a counted charge.
      // The price keeps its whole part only: 1200.5 becomes '1200'.
      Object.assign(form, { totalTimes: String(times || ''), amount: String(coursePrice ?? '').split('.')[0] })
      return name
    },
    { fillsForm: true },
  )
  const { value: payers } = useLoaded(
    async () => {
      // Without an enrollId the names given by newStudent stay in the form and no payers are
      // offered.
      if (!enrollId) return []
      const { result } = await req('/charge/getstuidandenrollfmid', { enrollId })
      const { stuName, stuId = '', chargeUserId, chargeUserName } = result
      Object.assign(form, { stuName, stuId, payEnrollFmId: chargeUserId, payerName: chargeUserName })
      return result.chargeEnrollFmList
    },
    { fillsForm: true },
  )

  async function chooseType() {
    const question = { title: '缴费类型', columns: typeColumns, value: [form.chargeType, form.chargeSubType] }
    const chosen = await chooseOnWheel<[ChargeType, ChargeSubType]>(question)
    if (!chosen) return
    // A new choice of type brings fresh default days, which replace those picked before.
    const { startTime, endTime } = newChargeForm()
    Object.assign(form, { chargeType: chosen[0], chargeSubType: chosen[1], startTime, endTime })
  }

  async function setDay(field: 'startTime' | 'endTime', day: string) {
    // The days are compared as text, which gives the order of dates only while both put the year
    // first and pad with zeros. The same day for start and end is allowed.
    if (field === 'startTime' ? day > form.endTime : day < form.startTime) return showAlert('开始日期不能大于结束日期')
    form[field] = day
  }

  function problem() {
    if (!form.chargeName.trim()) return '请输入缴费名称'
    if (isCounted.value && !form.totalTimes) return '请输入总次数'
    if (!form.amount) return '请输入应缴金额'
    if (!form.payment) return '请输入本次缴费金额'
    // Number is needed because both fields hold text, and as text '900' would be greater than
    // '1000'. Paying the full price passes.
    if (Number(form.payment) > Number(form.amount)) return '本次缴费金额不能大于总价'
    return wrongAmount('应缴金额', form.amount)
  }

  async function save() {
    const found = problem()
    if (found) return showAlert(found)
    const warning = isCounted.value ? '请仔细核对本次缴费金额与课时总数。' : '请仔细核对本次缴费金额。'
    if ((await checkAlert(['确认完成缴费报名？\n', { warning }])) !== '确定') return

    const { payerName: payUserName, ...fields } = form
    // An undated charge sends null for both days, whatever the form still holds. These values must
    // come after the spread fields below to take effect.
    const [startTime, endTime] = [form.startTime, form.endTime].map((day) => (isDated.value ? dashed(day) : null))
    const chargeInfo: PlainChargeForm = {
      ...fields,
      payUserName,
      startTime,
      endTime,
      enrollId: enrollId ?? '',
      priceStandardId,
    }
    // Both a student and a course are needed to book here; if either is missing, the caller gets
    // the charge and nothing is sent.
    if (!enrollId || !courseId) return answer(chargeInfo)
    const payApply = { courseId, classList: classId ? [classId] : [], chargeInfo }
    await change('/newEnroll/newEntryStu', { enrollId, payApply })
    await finish()
  }

  const about = newStudent ? [newStudent.stuName] : useStudentAbout(() => enrollId)
  return { about, form, standardName, payers, isCounted, isDated, lastDay: yearsAhead(100), chooseType, setDay, save }
}
