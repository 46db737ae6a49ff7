/*
 * Holds the form of a transfer or an extra lesson and sends it. The mode that the screen is opened
 * with decides which rows are preset and locked, and the opener's data fills them. The pickers of
 * `useChoices` write into the same reactive form, and the confirm methods read it when they are
 * called. After a success the screen either closes or starts over with an empty form.
 */
import { computed, reactive } from 'vue'
import { ask, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { getLogin } from '@/service/remote/environment'
import { failsAs } from '@/service/remote/failsAs'
import { change } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { bothNames } from '@/service/text/textHelpers'
import { useChoices } from './TU149/choices'
import { canAttend, locksOf, newForm, type TransferForm, titles } from './TU149/form'

/** Moves one student from a class hour into another, or gives him an extra lesson. */
export function TU149Controller() {
  const { inputs, finish } = useScreen('TU149')
  const { type, classId, dateTransfer } = inputs
  const title = titles[type]
  const locks = locksOf(type)

  // Mode 4 offers both kinds as tabs and starts with 临时调课, as does each mode but 3.
  const form = reactive<TransferForm>({ kind: type === 3 ? '临时加课' : '临时调课', ...newForm(type, dateTransfer) })
  // `newForm` names each field except `kind`, some as undefined, so the assignment clears old
  // choices while the kind stays. `chosen` comes last and therefore wins.
  const resetInfo = (chosen?: Partial<TransferForm>) => Object.assign(form, newForm(type, dateTransfer), chosen)

  async function chooseStudent() {
    const picked = await ask('addStu', {
      type: 1,
      title,
      hascheckedlist: form.student ? [form.student.id] : [],
      delStuIdList: dateTransfer?.stuList,
    })
    if (!picked) return
    const [row] = picked.stuList
    // Another student voids the classes, hours and charge chosen for the former one. If the picker
    // answers with an empty list, `row` is undefined and the student is cleared too.
    resetInfo({ student: row && { id: row.stuId, name: bothNames([row.stuName, row.stuAliasname]) } })
  }

  /** A screen with nothing preset stays for the next student. */
  async function succeed(text: string) {
    await showAlert(text)
    // Modes 1, 2 and 3 have a locked half and close; 4 and 5 go on with an empty form.
    if (locks.upper || locks.lower) await finish()
    else resetInfo()
  }

  // The default parameter reads the form at the time of the call. The first thing missing is told
  // and nothing is sent.
  async function confirmAddClass({ student, charge, target, isAttend } = form) {
    if (!student) return showAlert('请选择学员')
    if (!charge) return showAlert('请选择要关联的计费')
    if (!target.hour) return showAlert('请选择加课课时')
    const lesson = {
      classId: target.class?.id ?? '',
      classhourId: target.hour.id,
      stuId: student.id,
      chargeId: charge.chargeId,
      userId: getLogin.id,
      orgTeacherId: getLogin.orgTeacherId,
      isAttend,
    }
    await failsAs('临时课程添加失败', change('/classhourstudent/tempaddclasshour', lesson))
    await succeed('临时课程添加成功')
  }

  async function confirmChangeClass({ student, source, target, isAttend, chargeEndDate } = form) {
    if (!student) return showAlert('请选择学员')
    if (!source.hour) return showAlert('请选择调出课时')
    if (!target.hour) return showAlert('请选择调入课时')
    if (isSame(source.hour.id, target.hour.id)) return showAlert('调出课时不能和调入课时相同')
    const sending = change('/classhourstudent/changestudentclasshour', {
      stuId: student.id,
      classHourIdBefore: source.hour.id,
      classHourIdAfter: target.hour.id,
      afterClassId: target.class?.id ?? '',
      orgTeacherId: getLogin.orgTeacherId,
      isAttend,
      isAbsent: dateTransfer?.notOn ?? '',
      chargeEndDate,
    })
    // A failure throws here, so `succeed` isn't reached and the form keeps its choices for another
    // try.
    await failsAs('临时课程调整失败', sending)
    await succeed('临时课程调整成功')
  }

  return {
    title,
    hasTabs: type === 4,
    locks,
    form,
    // Tapping the tab that is already open keeps what has been filled in.
    switchTo: (kind: TransferForm['kind']) => kind === form.kind || resetInfo({ kind }),
    chooseStudent,
    choose: useChoices(form, classId),
    isAttendShown: computed(() => canAttend(type, form)),
    // The kind is looked up at the tap, since the tabs can change it while the screen is open.
    confime: () => (form.kind === '临时加课' ? confirmAddClass() : confirmChangeClass()),
  }
}
