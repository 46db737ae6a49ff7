/*
 * Opens the pickers behind the rows of the transfer form and writes their answers into it. Each
 * row first checks what it depends on: a class needs a student, an hour needs a class, a charge
 * needs a course. The answer is stored before the notices are shown, one after the other. The same
 * rows serve both kinds of form, and only the wording and some parameters follow the kind.
 */
import { ask } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { chooseLinkedCharge } from '@/component/fees/chooseLinkedCharge'
import type { Id } from '@/records/id'
import { teachingModes } from '@/service/classes/teachingModes'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { dashed } from '@/service/values/days'
import { dateOf, type TransferForm } from './form'

/**
 * Anything but 是 counts as no.
 */
const agrees = async (question: string) => (await checkAlert(question, '否', '是', '确认提示')) === '是'

/**
 * The rows below the student. A choice empties what depended on the former one and tells what is unusual about it; a
 * picker that is left changes nothing. `classId` is the class that the transfer was begun in.
 */
export function useChoices(form: TransferForm, classId?: Id) {
  const isExtra = () => form.kind === '临时加课'
  const visit = () => (isExtra() ? '加课' : '调入')

  // An agreed extension fits one pair of hours, so a change on either side withdraws it. Called
  // without an hour, this empties the row.
  function setHour(side: 'source' | 'target', hour?: { id: Id; info: string }) {
    form[side].hour = hour
    form.chargeEndDate = ''
  }

  async function comparePrices() {
    // Prices are compared as numbers, so '120' and 120 are equal. A price that is missing becomes
    // NaN and, like zero, stops the comparison; an extra lesson has no source course and so gets
    // no notice.
    const prices = [form.source, form.target].map(({ course }) => Number(course?.price))
    if (prices.every(Boolean) && prices[0] !== prices[1]) {
      await showAlert('请注意：您选择的调出课程与调入课程收费标准不同。')
    }
  }

  /** Only a transfer can extend a charge. */
  async function offerExtension(chargeclassEndDate: string) {
    const date = dateOf(form.target)
    // Days are compared as text, which works while both are written alike, year first and with
    // leading zeros. An end of '2026/12/18' is before '2026/12/20', so the question is asked; an
    // end on the very day needs no extension.
    if (isExtra() || !chargeclassEndDate || !date || chargeclassEndDate >= date) return
    if (await agrees('是否延长该学员费用日期至调入课时日期?')) form.chargeEndDate = dashed(date)
  }

  async function sourceClass() {
    if (!form.student) return showAlert('请选择学员')
    const row = await ask('selectClass', { stuId: form.student.id, classType: 2 })
    if (!row) return
    form.source.course = { name: row.courseName, price: row.coursePrice }
    form.source.class = { id: row.classId, name: row.className }
    // The hour belonged to the former class and has to be chosen again.
    setHour('source')
    if (teachingModes[row.courseType] === '一对一') await showAlert('请注意：您选择的调出课程是一对一课程。')
    if (row.chargeTpye === '按时间缴费') await showAlert('请注意：您选择的学员在该班级是按时间缴费。')
    await comparePrices()
  }

  async function sourceHour() {
    if (!form.student) return showAlert('请选择学员')
    if (!form.source.class?.id) return showAlert('请选择调出班级')
    const row = await ask('selectClassHour', {
      stuId: form.student.id,
      classId: form.source.class.id,
      classhourType: 2,
    })
    if (!row) return
    setHour('source', { id: row.classhourId, info: row.classhourInfo })
    // The target hour may have been chosen first, so the extension is offered from this side too.
    // Without a target hour there is no date and nothing is asked.
    await offerExtension(row.chargeclassEndDate)
  }

  async function course() {
    if (!form.student) return showAlert('请选择学员')
    // Leaving the picker gives no list; the empty one in its place makes `row` undefined, and the
    // form stays as it was.
    const [row] =
      (await ask('TU411SelectPreCourse', { dataSource: 7, funSource: 3, courseId: form.target.course?.id })) ?? []
    if (!row) return
    // Replacing the whole side drops the class of the former course along with its hour.
    form.target = { course: { id: row.courseId, name: row.courseName, price: row.unitPrice } }
    setHour('target')
    if (row.courseType === '一对一') await showAlert(`请注意：您选择的${visit()}课程是一对一课程。`)
    await comparePrices()
  }

  async function targetClass() {
    const { student, target } = form
    if (!student) return showAlert('请选择学员')
    if (!target.course) return showAlert(`请选择${visit()}课程`)
    const { id: courseId, name: courseName } = target.course
    // The chosen course is handed to the picker, and `classType` depends on whether the lesson is
    // extra.
    const row = await ask('selectClass', {
      stuId: student.id,
      classType: isExtra() ? 1 : 3,
      courseId,
      courseName,
      classId,
    })
    if (!row) return
    target.class = { id: row.classId, name: row.className }
    setHour('target')
  }

  async function targetHour() {
    const { student, source, target } = form
    if (!student || !target.class?.id) return showAlert(`请选择${visit()}班级`)
    const row = await ask('selectClassHour', {
      stuId: student.id,
      classId: target.class.id,
      classhourType: 1,
      classhourIdBefore: source.hour?.id,
    })
    if (!row) return
    // This must come before the extension is offered: it sets the date that is compared and clears
    // the former extension.
    setHour('target', { id: row.classhourId, info: row.classhourInfo })
    // An hour that isn't over sets false without a question, which also undoes a yes given for an
    // hour chosen earlier.
    form.isAttend = row.isOver && (await agrees(`${visit()}课时已结束，是否需要将该学员调入后设置为出勤？`))
    await offerExtension(row.chargeclassEndDate)
  }

  async function charge() {
    const { student, target } = form
    if (!student) return showAlert('请先选择学员')
    if (!target.course?.id) return showAlert('请先选择课程')
    const question = { stuId: student.id, orgId: getLogin.orgId, courseId: target.course.id }
    const { chargeList } = await req('/charge/getchargenamebystuidandorgid', question)
    // The present charge is handed over with the list, and it stays if the picker gives none.
    form.charge = (await chooseLinkedCharge(chargeList, form.charge?.chargeId)) ?? form.charge
  }

  return { sourceClass, sourceHour, course, targetClass, targetHour, charge }
}
