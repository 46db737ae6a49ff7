/*
 * Loads the students of a course and keeps in `chosen`, by student, the charge picked for each.
 * `clickStu` adds or removes an entry, and `chosenRows` joins the map with the loaded list for
 * showing and sending. Choices from an earlier visit arrive as bare ids and are checked against
 * the service before the chosen are listed or saved. `save` stores the choice if there is a class,
 * and answers with it in either case.
 */
import { computed, markRaw, reactive, ref, watch } from 'vue'
import { back, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseCharge } from '@/component/fees/chooseCharge'
import { letterRows } from '@/component/lists/letterRows'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ChargeChoice } from '@/records/chargeInfo'
import type { StudentCharge } from '@/records/classInfo'
import type { StudentChoice } from '@/records/classStudent'
import type { Id } from '@/records/id'
import { showAges } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { loadGrant } from '@/service/session/permissions'
import { refuseGone, sendChosen } from '@/service/students/refuseGone'
import { isSame } from '@/service/text/listHelpers'

/** Of a charge that was chosen on an earlier visit only the id is known at first. */
type Chosen = Pick<ChargeChoice, 'chargeId'> & Partial<ChargeChoice>

/**
 * Shows at most two class names after the age; empty parts are dropped, so no separator is left
 * over.
 */
const details = ({ stuAge, classNames }: StudentChoice) =>
  [showAges(stuAge), ...classNames.slice(0, 2)].filter(Boolean).join('　')
const searchText = ({ stuAliasname, stuName, phone }: StudentChoice) => `${stuAliasname}${stuName}${phone}`

/**
 * Lets the user choose students, each with the charge that a class takes its lessons from. They come into the class
 * that the caller names; without one they are handed back.
 */
export function newaddStuCtrl() {
  const { inputs, answer } = useScreen('newaddStu')
  const { courseId, classId = null, className, courseType, hascheckedlist = [] } = inputs

  /** By student, as texts. */
  const chosen = reactive(new Map<string, Chosen>())
  // As text, the ids 12 and '12' are the same key.
  const keyOf = ({ stuId }: { stuId: Id }) => String(stuId)

  const {
    value: students,
    hasFailed,
    load,
  } = useLoaded(async () => {
    // Without a class the second entry is just null, which `Promise.all` passes through. Only the
    // first result is used.
    const [{ stus }] = await Promise.all([
      req('/enroll/getStudentList', { orgId: getLogin.orgId, classId, courseId }),
      classId && loadGrant(),
    ])
    // Vue leaves the marked list unwrapped, so the rows are plain objects, and changing one of
    // their fields would not update the page. What is chosen therefore lives in the reactive map.
    return markRaw(letterRows(stus, 'selectedStudent'))
  })
  for (const entry of hascheckedlist) chosen.set(keyOf(entry), { chargeId: entry.chargeId })

  const text = ref('')
  const shown = computed(() =>
    text.value ? students.value?.filter((row) => searchText(row).includes(text.value)) : students.value,
  )
  // Built from the whole list, so a search hides no chosen student, and the order is that of the
  // list. Students already in the class are left out.
  const chosenRows = computed(() => students.value?.filter((row) => !row.hasChecked && chosen.has(keyOf(row))) ?? [])

  async function askCharges({ enrollId }: StudentChoice): Promise<ChargeChoice[]> {
    const { getStuChargeList = [] } = await req('/enroll/getStuCharge', { orgId: getLogin.orgId, courseId, enrollId })
    return getStuChargeList
  }

  const known = new WeakMap<StudentChoice, ChargeChoice[]>()
  async function selectCharge(row: StudentChoice): Promise<ChargeChoice | undefined> {
    const offered = row.spendList ?? known.get(row) ?? (await askCharges(row))
    known.set(row, offered)
    // Despite its name, the flag is set when the price differs from that of the course: a charge
    // with it leads to the question below. A single charge without it is taken at once.
    if (offered.length === 1 && !offered[0].isUnitPriceSame) return offered[0]
    const charge = await chooseCharge(offered, row)
    if (!charge?.isUnitPriceSame) return charge
    const question = '此缴费记录与本课程单价基准不同，是否继续？'
    return (await chooseOption(question, ['是', '否'])) === '是' ? charge : undefined
  }

  async function clickStu(row: StudentChoice) {
    // `delete` answers true if the student was chosen, so a second tap only takes the choice back.
    if (chosen.delete(keyOf(row))) return
    const charge = await selectCharge(row)
    if (!charge) return
    // Clearing waits until a charge is settled, so whoever declines one keeps the student chosen
    // before.
    if (courseType === 1) chosen.clear()
    chosen.set(keyOf(row), charge)
  }

  const isLooking = ref(false)
  watch(
    () => chosenRows.value.length,
    (count) => {
      // Closes the list of the chosen when its last student is removed.
      if (count === 0) isLooking.value = false
    },
  )

  const choicesOf = (students: StudentChoice[]) => ({
    what: '费用',
    students,
    async isOffered(row: StudentChoice) {
      const { chargeId } = chosen.get(keyOf(row))!
      const charge = (await askCharges(row)).find((each) => isSame(each.chargeId, chargeId))
      // The full charge replaces the bare id. It brings the name, by which `checkEarlier` knows
      // that it needn't ask about this student again.
      if (charge) chosen.set(keyOf(row), charge)
      return charge !== undefined
    },
    takeOut: (row: StudentChoice) => chosen.delete(keyOf(row)),
  })
  /** A charge that was chosen on an earlier visit can be gone. */
  const checkEarlier = () => refuseGone(choicesOf(chosenRows.value.filter((row) => !chosen.get(keyOf(row))!.name)))

  /** The charges are shown to be checked. */
  async function showlistmodal() {
    await checkEarlier()
    // Read after the check, which can take out the last chosen student.
    isLooking.value = chosenRows.value.length > 0
  }

  async function save() {
    await checkEarlier()
    const stuChargeList = chosenRows.value.map((row): StudentCharge => {
      return { stuId: row.stuId, chargeId: chosen.get(keyOf(row))!.chargeId }
    })
    if (!stuChargeList.length) return showAlert('请选择至少1个学员！')
    if (classId) {
      // If this fails, `answer` below isn't reached and the picker stays open with the choice.
      // `choicesOf` lets the students whose charge is gone be found and taken out.
      await sendChosen(change('/classstudent/addStudent', { classId, stuChargeList }), choicesOf(chosenRows.value))
    }
    return answer(stuChargeList)
  }

  return {
    about: className ? [className] : undefined,
    text,
    shown,
    hasFailed,
    load,
    details,
    // Undefined for a student who isn't chosen.
    chargeOf: (row: StudentChoice) => chosen.get(keyOf(row)),
    clickStu,
    chosenRows,
    isLooking,
    showlistmodal,
    clearclick: () => chosen.clear(),
    save,
    goBack: back,
  }
}
