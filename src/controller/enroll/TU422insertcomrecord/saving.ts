/*
 * Turns a filled form into requests, in one of two ways. A student who is being registered goes
 * out in a single request together with the record of the status; for one who is registered, the
 * intent, the charge and the class are made one after another, and the trace that needs their ids
 * comes last. Both ways take their bodies from `partsOf`, which reads the course without a check,
 * so the form must have one.
 */
import type { IntakeBase } from '#contracts/intakeFields'
import { countOrEmpty } from '@/app/values'
import type { Id } from '@/records/id'
import { change, Refusal, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { assignClasses, type IntentForm, isTrial, recordText } from './form'

/** The parts of the requests of a form that has passed its checks. */
function partsOf(form: IntentForm, payer: string) {
  const { classhourId = '', teachingTeacherId, date: trailClassDate } = form.trial
  const entry = { courseId: form.course!.courseId, stateInstruction: recordText(form, payer), stateImgs: form.photos }
  const trial = { ...entry, classhourId, teachingTeacherId, trailClassDate }
  return {
    entry,
    booked: { ...trial, enrollStatus: '已预约' },
    taken: { ...trial, enrollStatus: '已试课', payment: countOrEmpty(form.payment), payer },
    deal: { ...entry, enrollStatus: '已入学' },
  } as const
}

/** Registers a student with the record of the chosen status, and with nothing that was filled in for another. */
export async function saveIntake(form: IntentForm, payer: string, intake: { baseData: IntakeBase; isUpload: boolean }) {
  const { entry, booked, taken, deal } = partsOf(form, payer)
  const classIdList = form.classes.map(({ classId }) => classId)
  function statusRecord() {
    if (form.status === '已预约') return { haveOrderData: booked }
    if (form.status === '已试课') return { haveTryClassData: taken }
    if (form.status !== '已缴费') return { interestedData: { ...entry, enrollStatus: '有意向' } as const }
    // Only a charge with an `amount` is sent to be made; otherwise the field is null.
    const spendData = form.charge && 'amount' in form.charge ? form.charge : null
    return { dealDoneData: classIdList.length ? { ...deal, classIdList } : deal, spendData, classData: form.classData }
  }
  // Spread after `intake`, so these nulls replace fields of the same names there.
  const workingCopy = { age: null, birthday: null, patriarchInfo: null, studentInfo: null }
  await change('/enroll/entryStu', { ...intake, ...workingCopy, ...statusRecord() })
}

/** Saves in steps; what one of them has made stays in the form, so that another try goes on from there. */
export function useEntrySaving(form: IntentForm) {
  /** The courses whose intent may have been made without an answer; a second one would be refused. */
  const unanswered = new Set<string>()

  // Creates the intent at once, except where an earlier attempt got no answer: then the service is
  // first asked whether it exists after all, and only a missing id leads to another creation.
  async function getEcId(enrollId: Id) {
    const intent = { enrollId, courseId: form.course!.courseId }
    if (unanswered.has(String(intent.courseId))) {
      const known = await req('/enrollcourse/getenrollcourseidbyenrollidandcourseid', intent)
      if (known?.enrollCourseId) return known.enrollCourseId
    }
    try {
      const path = '/enrollcourse/createenrollcourseidbyenrollidandcourseid'
      return (await change(path, intent)).enrollCourseId
    } catch (error) {
      // A refusal is a definite answer, so the course is cleared and has to be chosen again. With
      // other errors the outcome is open, and the course is remembered for the lookup above.
      if (error instanceof Refusal) form.course = undefined
      else unanswered.add(String(intent.courseId))
      throw error
    }
  }

  async function chargeIdFor(enrollId: Id) {
    const charge = form.charge!
    if ('chargeId' in charge) return charge.chargeId
    const path = '/charge/createchargewithdifferentchargetype'
    const { chargeId } = (await change(path, charge, { enrollId })).chargeBasicInfo
    // Replaces the form of the charge by its id, so that a retry after a later failure returns
    // early and doesn't charge twice.
    form.charge = { chargeId, chargeName: charge.chargeName }
    return chargeId
  }

  async function classIdsOf() {
    if (form.classData) {
      const made = await change('/jiaowu/createClass', form.classData)
      // `assignClasses` also drops `classData`, which keeps a retry from making the class again.
      // Without an id in the reply `classData` stays.
      if (made && 'id' in made) assignClasses(form, [{ classId: made.id, className: made.name }])
    }
    return form.classes.map(({ classId }) => classId)
  }

  /** Before the first step, so that who goes to check leaves nothing half done. */
  async function askAboutSteps(enrollId: Id) {
    const isDeal = form.status === '已缴费'
    if (isDeal && form.classData) await askIfUnanswered('/jiaowu/createClass')
    const path = '/enrollcoursetrace/enteringenrollcoursetracetrycharge'
    if (isDeal || isTrial(form.status)) await askIfUnanswered(path, enrollId)
    else await askIfUnanswered('/enrollcoursetrace/enteringenrollcoursetraceone')
  }

  return async function saveEntry(enrollId: Id, payer: string) {
    await askAboutSteps(enrollId)
    // The right side runs only while the id is missing; a stored intent or a retry skips it.
    form.enrollCourseId ??= await getEcId(enrollId)
    const intent = { enrollId, enrollCourseId: form.enrollCourseId }
    // Built before the class is made, so the record text takes the class name from `classData`
    // where there is one.
    const { entry, booked, taken, deal } = partsOf(form, payer)
    if (form.status === '已预约' || form.status === '已试课') {
      const trial = form.status === '已试课' ? taken : { ...booked, payment: '', payer: '' }
      await change('/enrollcoursetrace/enteringenrollcoursetracetrycharge', { ...intent, ...trial })
    } else if (form.status === '已缴费') {
      // The charge and the class must come before the last request, which links both by their ids.
      const chargeId = await chargeIdFor(enrollId)
      const classIdList = await classIdsOf()
      await change('/enrollcoursetrace/createenrollcoursetracetradesuccess', {
        ...intent,
        ...deal,
        chargeId,
        classIdList,
      })
    } else {
      // Sends the shown word, not the status: a stored intent can carry a word outside the known
      // statuses, and it's kept that way.
      await change('/enrollcoursetrace/enteringenrollcoursetraceone', {
        ...intent,
        ...entry,
        enrollStatus: form.statusText,
      })
    }
  }
}
