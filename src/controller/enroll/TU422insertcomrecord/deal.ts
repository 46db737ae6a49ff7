/*
 * Settles the charge and the class of a course intent and writes the outcome into the shared form.
 * What exists already is offered first; where nothing is there or the user wants a new one,
 * another screen makes it. A choice that is given up leaves the form as it was. Both entry points
 * read `form.course` without a check, so a course has to be chosen before either is called.
 */
import { whileLoading } from '@/app/busy'
import { ask } from '@/app/history'
import { showOver } from '@/app/overlays'
import { showAlert } from '@/app/prompts'
import LinkedChargeSheet from '@/component/fees/LinkedChargeSheet.vue'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { IntentCharge } from '@/records/intake'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { assignClasses, type IntentForm } from './form'

/** One who isn't registered yet has no `enrollId`. */
export interface Student {
  enrollId?: Id
  stuName: string
  payUserName: string
}

async function addCharge(form: IntentForm, { enrollId, ...newStudent }: Student) {
  const { courseName, priceStandardId = '' } = form.course!
  // With an id the student goes by that alone; otherwise the name and the payer are handed on for
  // one still to be registered.
  const student = enrollId ? { enrollId } : { newStudent }
  const inputs = { ...student, payChargeName: `${courseName}费用`, payPricestandardId: priceStandardId }
  form.charge = (await ask('TU431newcharge', inputs)) ?? form.charge
}

async function cardsOf(enrollId: Id, courseId: Id) {
  const find = () => req('/charge/getchargenamebyenrollid', { enrollId, courseId })
  return (await whileLoading('正在查找卡中...', find)).result
}

/** Offers the student's charges for the course; where there are none, the form of a new one. */
export async function selectCard(form: IntentForm, student: Student) {
  const { enrollId } = student
  const { courseId, priceStandardId } = form.course!
  const charges = enrollId ? await cardsOf(enrollId, courseId) : []
  if (!charges?.length) return addCharge(form, student)

  // A charge that is only made on saving has no `chargeId`, so the sheet then gets no current
  // choice.
  const chargeId = form.charge && 'chargeId' in form.charge ? form.charge.chargeId : undefined
  const chosen = await showOver<IntentCharge | 'add'>(LinkedChargeSheet, { charges, chargeId, canAdd: true })
  if (chosen === 'add') return addCharge(form, student)
  if (!chosen) return
  form.charge = chosen
  // The charge is already in the form by now: a differing price standard is pointed out, not
  // refused.
  if (!isSame(chosen.priceStandard.priceStandardId, priceStandardId)) await showAlert('该缴费与课程标准不一致')
}

/** A one-to-one course has one class for the student, which can be made on the way. */
export async function selectClass(form: IntentForm, { enrollId, stuName }: Student) {
  const { courseId, courseName, courseType } = form.course!
  const isSingle = courseType === '一对一'
  // Asked for one-to-one courses only. A falsy reply skips the sheet and goes straight to
  // creating; a sheet closed without a choice makes neither branch below run.
  const oneToOneWay = async () =>
    (await req('/classes/otoClassIs', { courseId })) ? chooseOption('分配班级', ['创建班级', '选择班级']) : '创建班级'
  const way = isSingle ? await oneToOneWay() : '选择班级'
  if (way === '选择班级') {
    const chosen = await ask('TU44SelectClass', { enrollId, courseId, courseName, isSingle })
    if (chosen) assignClasses(form, chosen)
  } else if (way) {
    const made = await ask('addClass', { courseId, className: courseName + stuName, addSource: '交流记录' })
    if (made) assignClasses(form, [{ classId: made.id, className: made.name }])
  }
}
