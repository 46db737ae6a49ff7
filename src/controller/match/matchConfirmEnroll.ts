/*
 * Ties an enrolment made by a parent to a student, in one of three ways: a similar student from
 * the list, another one picked on the selection screen, or a newly registered one. The first two
 * meet in selectStu, which asks before it sends; the third goes through confirmWithNewStudent. The
 * screen finishes only after success, so a refused request leaves it open for another choice.
 */
import { reactive } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { checkAlert, checkAlert2 } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { loadStudents, similarStudents } from '@/component/wizard/useStudentStep'
import type { WizardStudent } from '@/records/enrolment'
import type { Id } from '@/records/id'
import { showAges } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { bothNames } from '@/service/text/textHelpers'
import { confirmWithNewStudent } from './confirmEnroll'

/** Ties a parent's enrolment to a student of the institution. */
export function matchConfirmEnrollCtrl() {
  const { inputs, finish } = useScreen('matchConfirmEnroll')
  const { id, name, sex, age, phone, fmRole } = inputs.enrollRecord
  const { value: rows, hasFailed, load } = useLoaded(async () => similarStudents(await loadStudents(), name, phone))

  async function selectStu({
    enrollId,
    stuName,
    age,
    tel,
  }: Pick<WizardStudent, 'enrollId' | 'stuName' | 'age' | 'tel'>) {
    // In the message the array is joined by commas; filter(Boolean) drops an empty age or phone,
    // which would otherwise leave a bare comma.
    const student = [bothNames(stuName.split(' | '), '|'), showAges(age), tel].filter(Boolean)
    if (!(await checkAlert2(`请确认报名学员信息，一旦确定，不可修改：\n${student}`))) return
    const sent = { orgId: getLogin.orgId, enrollRecordId: id, enrollId }
    // The request runs after the question, because the tie can't be changed later. If it fails,
    // finish is not reached.
    await change('/match/confirmEnroll', sent, { confirmedBy: 'anyReply' })
    await finish()
  }

  async function selectOtherStu() {
    const [picked] = (await ask('selectStuFm', { isHideAddStuBtn: true })) ?? []
    // Joins both names with " | ", the form that selectStu splits again.
    if (picked) await selectStu({ ...picked, stuName: `${picked.stuName} | ${picked.name}` })
  }

  async function addWriteoffStu() {
    // A falsy result means that no student was tied, and the screen stays.
    if (await confirmWithNewStudent(inputs.enrollRecord)) await finish()
  }

  useLeaveGuard(async () => (await checkAlert('您尚未确认学员，确定取消吗？')) === '确定')

  const student = reactive({
    writeoffInfo: { stuName: name, stuSex: sex, age, fmRole, fmPhone: phone },
    rows,
    hasFailed,
    load,
    // The id must come from the loaded rows; find is trusted to hit.
    choose: (enrollId: Id) => selectStu(rows.value!.find((row) => row.enrollId === enrollId)!),
  })
  return { student, selectOtherStu, addWriteoffStu, btnBack: leaveScreen }
}
