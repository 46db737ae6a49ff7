/*
 * Runs the enrolment wizard from choosing a student to booking the enrolment. A chosen student
 * leads to a course, the course loads its classes, confirmed classes load the student's charges,
 * and the picked or newly entered charge is sent with the classes in a single request. The picks
 * live in refs that later steps read, so changing an earlier pick clears what depended on it. With
 * a preset course, choosing the student walks through the course step, and through the class step
 * too if classes are preset. Two watchers reconcile the picks with each fresh reply.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { ask, back, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useSteps } from '@/component/wizard/useSteps'
import { loadStudents, useStudentStep } from '@/component/wizard/useStudentStep'
import { useWizardEnd } from '@/component/wizard/useWizardEnd'
import type { CourseChoice } from '@/records/course'
import type { ClassChoice } from '@/records/enrolment'
import type { Id } from '@/records/id'
import type { NewCharge, WizardInputs } from '@/screens/paymentWizards'
import type { EnrolmentClass } from '@/screens/students'
import { config, guidePictures } from '@/service/reference/config'
import { getLogin } from '@/service/remote/environment'
import { change, Refusal, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { seachName } from '@/service/text/searchRows'

type Course = Pick<CourseChoice, 'id'> & Partial<Pick<CourseChoice, 'name' | 'model' | 'priceStandardId'>>

async function loadUncharged() {
  // The list may arrive under either name; a reply with neither counts as no students.
  const { stuLst, stuList } = await req('/enroll/getNoChargeStudentList', { orgId: getLogin.orgId })
  return stuLst ?? stuList ?? []
}

/** The course and classes that the opener's class, or a parent's payment, has settled. */
function presetOf({ forClass, writeoffInfo }: WizardInputs & { forClass?: EnrolmentClass }) {
  // The opener's class wins over a payment and settles exactly one class.
  if (forClass) {
    const { courseId: id, courseName: name, courseType: model, priceStandardId, classId } = forClass
    return { course: { id, name, model, priceStandardId }, classList: [classId] }
  }
  // A payment that names no course presets nothing, so course and classes are picked by hand.
  if (!writeoffInfo?.courseId) return
  const { courseId: id, courseName: name, model, payPricestandardId: priceStandardId, classIdList } = writeoffInfo
  return { course: { id, name, model, priceStandardId }, classList: classIdList ?? [] }
}

/** Enrols a student on a course: student, course, classes, and the charge that pays for it. */
export function payEnrollCtrl() {
  const screen = useScreen('payEnroll')
  const { inputs } = screen
  const { writeoffInfo, forClass } = inputs
  const preset = presetOf(inputs)
  const course = ref<Course>()
  const classList = ref<Id[]>([])
  const seachClassText = ref('')
  const chargeId = ref<Id>('')
  /** What the editor has handed back; it stays until it is booked, or is for another student or course. */
  const newCharge = shallowRef<NewCharge>()

  // The array is indexed by step number: step 2, for example, gives false while the class list is
  // empty (length 0). The callback reads `student`, which is declared below, so it must not run
  // before that declaration has been reached.
  const steps = useSteps((step) => Boolean([student.enrollId, course.value, classList.value.length, true][step]))
  const { noStu } = config.guideTip.payEnroll
  const student = useStudentStep(inputs, {
    students: inputs.isUncharged || forClass ? loadUncharged : loadStudents,
    empty: { img: guidePictures + noStu.img, txt: `${noStu.txt}\n请先到“招生-学员登记”登记学员` },
    searchesPhone: true,
    canRegister: true,
    onChosen: selectStu,
  })
  const { writeoff, end } = useWizardEnd(screen, student)

  // Needs a chosen course, as the assertion skips the check; both loaders below test
  // `course.value` before they call it.
  const chosen = (): { enrollId: Id; courseId: Id } => ({ enrollId: student.enrollId, courseId: course.value!.id })
  const classes = useLoaded(
    async () => course.value && (await req('/newEnroll/getDistributionClassList', chosen())).classList,
    { isLater: true, shows: ['classes'] },
  )
  /** Once the enrolment is sent: the classes that the student has joined aren't offered any more, but stay chosen. */
  let mayHaveJoined = false
  const offered = shallowRef<ClassChoice[]>([])
  // Later replies are appended to `offered`, so searching from the end finds the newest row of a
  // class.
  const rowOf = (id: Id, rows = offered.value) => rows.findLast(({ classId }) => isSame(classId, id))
  const classNames = computed(() => classList.value.flatMap((id) => rowOf(id)?.className ?? []))
  // Where a chosen class is gone, the user chooses another, or none.
  watch(classes.value, (rows) => {
    // This must come before the check below. Rows are added to the older ones, so a class missing
    // from the newest reply can still be recognised and named; an emptied value clears them, and
    // then nothing counts as gone.
    offered.value = rows ? [...offered.value, ...rows] : []
    // Gone means offered before and absent now. With A and B offered and chosen, a reply of just A
    // drops B and returns to step 2. A preset class that was never offered is kept.
    const isGone = (id: Id) => rowOf(id) && !rowOf(id, rows)
    if (mayHaveJoined || !classList.value.some(isGone)) return
    classList.value = classList.value.filter((id) => !isGone(id))
    steps.jumpStep(2)
  })
  const charges = useLoaded(
    async () => course.value && req('/enroll/getStuCharge', { ...chosen(), orgId: getLogin.orgId }),
    { isLater: true },
  )
  watch(charges.value, (reply) => {
    // A picked charge survives a reload if the new reply still lists it; a cleared value drops it
    // as well.
    const isListed = reply?.getStuChargeList?.some((charge) => isSame(charge.chargeId, chargeId.value))
    if (!isListed) chargeId.value = ''
  })

  async function selectStu(_: Id, isOther: boolean): Promise<void> {
    // Course and new charge belong to the previous student. With the course unset, the next
    // `selectCourse` sees a different course and clears the classes too.
    if (isOther) {
      course.value = undefined
      newCharge.value = undefined
    }
    steps.next(0)
    if (!preset) return
    // This goes before the classes are filled in, because `selectCourse` empties the class list
    // when the course changes.
    selectCourse(preset.course)
    classList.value = [...preset.classList]
    if (classList.value.length) await confirmClasses()
  }

  function selectCourse(picked: Course) {
    // Picking the same course again keeps the chosen classes and the new charge. Clearing the
    // loaded value also makes the watcher empty `offered`, so no rows of the old course remain.
    if (!isSame(picked.id, course.value?.id)) {
      classList.value = []
      newCharge.value = undefined
      classes.value.value = undefined
    }
    course.value = picked
    steps.next(1)
    classes.load()
  }

  function selectClass(classId: Id) {
    // Toggles the class: if filtering shortened the list, it was chosen and is now removed. From
    // [3, 5], picking 5 gives [3], and picking 7 gives [3, 5, 7].
    const others = classList.value.filter((id) => !isSame(id, classId))
    classList.value = others.length < classList.value.length ? others : [...others, classId]
    steps.completeStep[2] = true
  }

  async function addClass() {
    const { id: courseId, name = '' } = course.value!
    const created = await ask('addClass', { courseId, className: name + student.name, addSource: '缴费报名' })
    if (created) selectClass(created.id)
  }

  async function confirmClasses() {
    chargeId.value = ''
    steps.next(2)
    // A write-off brings its own payment, so existing charges aren't loaded and the editor opens
    // at once.
    if (writeoffInfo) return addPay()
    // Cleared first, so that `hasNoCharge` can't judge by an older reply if this load brings none.
    charges.value.value = undefined
    if (await hasNoCharge()) await addPay()
  }

  async function hasNoCharge() {
    await charges.load()
    // Tells a reply without a list from no reply at all: the first opens the editor straight away,
    // the second doesn't. An empty array still counts as a list.
    return charges.value.value && !charges.value.value.getStuChargeList
  }

  async function addPay() {
    const { name: courseName, priceStandardId } = course.value!
    const draft = newCharge.value?.draft
    // An earlier draft is handed in again, so reopening the editor continues it. `classNames` is
    // passed as the computed itself, so names that load later can still reach the editor.
    const filled = await ask('REnewcharge', {
      ...chosen(),
      courseName,
      priceStandardId,
      classNames,
      writeoffInfo,
      draft,
      isForWizard: true,
    })
    if (filled) {
      newCharge.value = filled
      // The new charge replaces a picked one; a leftover id would take precedence in
      // `endPayEnroll`.
      chargeId.value = ''
      return endPayEnroll()
    }
    // A write-off returns to the first step that its payment leaves open.
    if (!student.writeoffInfo) return
    // Without a student it is step 0; with preset classes nothing is left to choose, so the screen
    // is left; with just a preset course it is step 2, otherwise step 1.
    if (!student.writeoffInfo.enrollId) steps.jumpStep(0)
    else if (preset?.classList.length) back()
    else steps.jumpStep(preset ? 2 : 1)
  }

  async function endPayEnroll() {
    // Either an existing charge's id or the request for a new one is sent, never both; the id
    // wins.
    const chargeInfo = chargeId.value ? undefined : newCharge.value?.request
    if (!chargeInfo && !chargeId.value) return showAlert('请您选择或新增一个费用！')
    const { enrollId, courseId } = chosen()
    const payApply = { courseId, classList: classList.value, chargeId: chargeId.value, chargeInfo }
    const enrolment = { type: 1, enrollId, payApply, ...writeoff } as const
    // Set before sending, because a request whose reply is lost may still have been booked. A
    // reload would then miss the joined classes, and the watcher would wrongly untick them.
    mayHaveJoined = true
    await change('/newEnroll/newEntryStu', enrolment).catch((error) => {
      // A refusal is an answer that nothing was booked, so vanished classes count as gone again.
      // Other errors leave it open, and the flag stays set.
      if (error instanceof Refusal) mayHaveJoined = false
      throw error
    })
    // Opened for a given student or class, the wizard ends at its opener, unless the inputs name
    // another place to return to.
    const endsAtOpener = (inputs.enrollId || forClass) && !inputs.returnTo
    await (endsAtOpener ? end() : end('操作成功', 'TU4newInReadStudent'))
  }

  return {
    isWriteoff: !!writeoffInfo,
    lockedSteps: writeoffInfo?.courseId ? [1, 2] : [],
    steps,
    student,
    course,
    classes,
    shownClasses: computed(
      () => classes.value.value && seachName(classes.value.value, 'className', seachClassText.value),
    ),
    seachClassText,
    classList,
    classNames,
    charges,
    chargeId,
    newCharge,
    selectCourse,
    selectClass,
    addClass,
    confirmClasses,
    addPay,
    endPayEnroll,
  }
}
