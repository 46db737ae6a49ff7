/*
 * Collects a course intent, its status and what that status needs, such as a charge, classes or a
 * trial, then saves it. All of it lives in one reactive form that the helpers for deals, trials
 * and photos work on in place. An intake goes out through saveIntake together with the data of the
 * first step; for a stored student saveEntry does the work. Opening runs init, which loads the
 * payers and then checks whether the course is already an intent.
 */
import { computed, onActivated, reactive, ref } from 'vue'
import { whileLoadingScreen } from '@/app/busy'
import { ask, back, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { PayerChoice } from '@/records/intake'
import { tellLoadError } from '@/service/remote/errors'
import { req } from '@/service/remote/requests'
import { lastOpened } from '@/service/students/lastOpened'
import { isSame } from '@/service/text/listHelpers'
import { selectCard, selectClass } from './TU422insertcomrecord/deal'
import {
  assignClasses,
  formOfIntent,
  isTrial,
  newForm,
  noTrial,
  problemOf,
  sentenceOf,
  statuses,
} from './TU422insertcomrecord/form'
import { usePhotos } from './TU422insertcomrecord/photos'
import { saveIntake, useEntrySaving } from './TU422insertcomrecord/saving'
import { chooseClasshour, chooseTeacher, initClasshourInfo } from './TU422insertcomrecord/trial'

/** Records a course intent with its status: of a student who is being taken in, of a known one, or anew of a stored one. */
export function InsertcomrecordCtrl() {
  const { inputs, finish, arrived } = useScreen('TU422insertcomrecord')
  const { courseRecord } = inputs
  // A stored intent takes precedence: with courseRecord, neither the class nor the intake data is
  // used.
  const forClass = courseRecord ? undefined : inputs.forClass
  const intake = courseRecord ? undefined : inputs.entryStuData
  // Without an id in the inputs, the student opened last is meant.
  const known = inputs.enrollId ? inputs : lastOpened
  const enrollId = intake ? undefined : known.enrollId
  const stuName = intake?.baseData.studentInfo.name ?? known.stuName ?? ''
  const parent = intake?.baseData.patriarchInfo
  // An intake has no payer on the server yet, so a missing parent name is made up of student and
  // relationship, as in 测新芽妈妈.
  const student = { enrollId, stuName, payUserName: parent ? parent.userName || stuName + parent.relationship : '' }

  const form = reactive(courseRecord ? formOfIntent(courseRecord) : newForm(forClass, forClass && '已缴费'))
  if (forClass) form.classes = [forClass]
  /** A refusal takes the course away, but not what was filled in for it. */
  let filledFor = form.course?.courseId
  const payer = reactive({ payerName: student.payUserName })
  const payers = ref<PayerChoice[]>([])
  const saveEntry = useEntrySaving(form)

  async function getPayers() {
    // A student still being taken in has no id to ask with, so the payer set above stays.
    if (!enrollId) return
    const { result } = await req('/charge/getstuidandenrollfmid', { enrollId })
    const { chargeUserId: enrollFmId, chargeUserName: chargeUser, chargeEnrollFmList } = result
    // The usual payer is put first and filtered out of the rest, so that nobody is listed twice.
    payer.payerName = chargeUser
    payers.value = [
      { enrollFmId, chargeUser },
      ...chargeEnrollFmList.filter((each) => !isSame(each.enrollFmId, enrollFmId)),
    ]
  }

  async function validateTheCourse() {
    // A form with an enrollCourseId already belongs to an intent, which the check would report as
    // its own duplicate.
    if (!enrollId || !form.course || form.enrollCourseId) return
    const intent = { enrollId, courseId: form.course.courseId }
    if (!(await req('/enrollcourse/getenrollcourseidbyenrollidandcourseid', intent))?.enrollCourseId) return
    // Forgetting filledFor as well means that the next course starts with a new form.
    Object.assign(form, newForm())
    filledFor = undefined
    await showAlert('该课程已经是意向课程')
  }

  /** Who paid for a stored trial comes before the usual payer. */
  async function init() {
    await getPayers()
    await validateTheCourse()
    if (!form.enrollCourseId || !isTrial(form.status)) return
    payer.payerName = (await initClasshourInfo(form, form.enrollCourseId, form.status)) || payer.payerName
  }
  whileLoadingScreen(init()).catch(tellLoadError)

  // Results of screens that were opened without ask arrive when this one is shown again. The form
  // of a class still to be made replaces the chosen classes, while a finished class is added to
  // them.
  onActivated(() => {
    const { classData, addedClass } = arrived() ?? {}
    if (classData) Object.assign(form, { classData, classes: [] })
    if (addedClass) assignClasses(form, [...form.classes, addedClass])
  })

  async function chooseCourse() {
    const courseId = form.course?.courseId
    const [course] = (await ask('TU411SelectPreCourse', { dataSource: 4, funSource: 3, courseId, enrollId })) ?? []
    if (!course || isSame(course.courseId, courseId)) return
    // If course 7 was refused and is chosen again, charge and text stay; course 8 starts afresh
    // with 有意向.
    Object.assign(form, isSame(course.courseId, filledFor) ? { course } : newForm(course, '有意向'))
    filledFor = course.courseId
    await validateTheCourse()
  }

  async function chooseStatus() {
    if (!form.course) return showAlert('请选择预选课程')
    const status = await chooseOption('招生状态', courseRecord ? statuses : statuses.slice(0, 4))
    if (!status) return
    // Picking the same trial status again keeps the trial's data; changing to one clears them.
    if (isTrial(status) && status !== form.status) form.trial = noTrial()
    Object.assign(form, { status, statusText: status })
    // Puts the usual payer back, since the name may have come from elsewhere.
    if (status === '已试课') await getPayers()
  }

  const leave = () => (enrollId ? finish('TU42stustatus', { enrollId }) : back())

  async function save() {
    const problem = form.course ? problemOf(form) : '请选择预选课程'
    if (problem) return showAlert(problem)
    // A save that fails throws here, so the screen stays open with the form as it was.
    if (intake) await saveIntake(form, payer.payerName, intake)
    else await saveEntry(enrollId!, payer.payerName)
    // For a stored student the way out is the same as without saving; the steps below concern an
    // intake.
    if (!intake) return leave()
    shortToast('录入成功')
    await (forClass
      ? finish('updateClass', { classId: forClass.classId })
      : finish('TU4newInReadStudent', { hasNewStudent: true }))
  }

  const today = new Date()
  return {
    hasStudent: Boolean(intake || enrollId),
    isIntake: Boolean(intake),
    isCourseFixed: Boolean(courseRecord || forClass),
    isForClass: Boolean(forClass),
    form,
    payer,
    payers,
    photos: usePhotos(form),
    placeholder: computed(() => sentenceOf(form) ?? (intake ? '请填写跟进记录。' : '')),
    trialDays: { min: today, max: new Date(today.getFullYear() + 10, today.getMonth() + 3, today.getDate()) },
    chooseCourse,
    chooseStatus,
    chooseClasshour: () => chooseClasshour(form),
    chooseTeacher: () => chooseTeacher(form),
    selectCard: () => selectCard(form, student),
    selectClass: () => selectClass(form, student),
    leave,
    save,
  }
}
