/*
 * Lists the student's past classes and drives the menu of a current one: attendance, moving,
 * leaving and linking another charge. Linking takes two steps that share `link`: offerCharges
 * fills it and opens the sheet, and saveLink sends the charge id that it then holds. Everything
 * but attendance is limited to classes with isSelf.
 */
import { computed, onDeactivated, reactive, ref, watch } from 'vue'
import { go } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ChargeChoice } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { PastClass, StudyingClass } from '@/records/studentTabs'
import { getLogin } from '@/service/remote/environment'
import { failsAs } from '@/service/remote/failsAs'
import { change, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { studyingClass } from '@/service/students/studentRecord'
import { isSame } from '@/service/text/listHelpers'
import type { StoredStudent } from './storedStudent'

/**
 * "a|b" gives two lines; a missing dateTime gives none.
 */
export const timeLinesOf = ({ dateTime }: StudyingClass) => dateTime?.split('|') ?? []

/** The name stands between the first "-" and the next blank. */
export const linkedChargeOf = ({ chargeName }: StudyingClass) => /-([^ ]*)/.exec(chargeName)?.[1] ?? chargeName

/** The classes that the student is in and has been in. */
export function useClasses(student: StoredStudent) {
  const { enrollId } = student
  // Computed rather than read once, since the record may be replaced while the screen lives.
  const stuId = computed(() => student.trace.stuInfo.stuId)
  const showsPast = ref(false)
  const link = ref<{ ownClass: StudyingClass; charges: ChargeChoice[]; chargeId?: Id }>()
  const isLinking = ref(false)
  onDeactivated(() => {
    showsPast.value = false
  })

  // The sheet starts from what is linked.
  watch(
    () => student.record?.enrollStatusTrace.classBasicInfo?.map(({ chargeId }) => chargeId).join(),
    () => {
      // The watched ids are joined into one string, so a reloaded record with the same links
      // leaves the sheet open, and a changed link closes it.
      isLinking.value = false
    },
  )

  const openAttendance = ({ classesId, isSelf }: PastClass | StudyingClass) =>
    go('courseInfo', { enrollId, stuId: stuId.value, classId: classesId, notSelf: !isSelf })

  // The class being left travels along with its charge, so that the next screen knows what the
  // move starts from.
  const move = ({ classesId, classname, chargeId, chargeName }: StudyingClass) =>
    go('TU1311', {
      enrollId,
      stuId: stuId.value,
      isMultiSpend: student.record.isMultiSpend,
      classChange: { changeBeforeClassId: classesId, changeBeforeClassName: classname, chargeId, chargeName },
    })

  async function leave({ classesId: classId, classname }: StudyingClass) {
    if (!(await confirmAlert(`${classname}\n您确定要退出班级吗？`))) return
    await change('/classstudent/deletebyclassidandstuid', { classId, stuId: stuId.value })
  }

  /** The charge that is linked now stands first. */
  async function offerCharges(ownClass: StudyingClass) {
    const question = { orgId: getLogin.orgId, courseId: ownClass.courseId, enrollId }
    // A reply without a list counts as an empty one, which leaves no charge preselected below.
    const charges = (await req('/enroll/getStuCharge', question)).getStuChargeList ?? []
    const isLinked = ({ chargeId }: ChargeChoice) => Number(isSame(chargeId, ownClass.chargeId))
    // The flags are 1 or 0 and the sort is stable: with B linked, A, B, C becomes B, A, C, and the
    // others keep the server's order.
    charges.sort((a, b) => isLinked(b) - isLinked(a))
    // The first charge is preselected: the linked one if it was offered, otherwise the first that
    // the server sent.
    link.value = { ownClass, charges, chargeId: charges[0]?.chargeId }
    isLinking.value = true
  }

  async function saveLink() {
    const { ownClass, chargeId } = link.value!
    // Without any charge on offer there is nothing to save, and the sheet stays open.
    if (!chargeId) return
    // Looks the class up again by its id, because the link may have changed since the sheet was
    // filled. It must finish before the change is sent.
    await student.refuseIfChanged((record) => studyingClass(record, ownClass.classesId)?.chargeId, '班级关联费用')
    const linked = { classId: ownClass.classesId, chargeId, enrollId }
    // Closing comes after this line, so a failed change leaves the sheet and the choice in place.
    await failsAs('关班级联费用变更失败', change('/enroll/changeClassCharge', linked))
    isLinking.value = false
  }

  async function openMenu(ownClass: StudyingClass) {
    const { isSelf, classname } = ownClass
    // Switching the charge needs a second valid card to switch to. For a class without isSelf only
    // the attendance entry remains.
    const entries = [
      { id: openAttendance, text: '查看考勤记录' },
      isSelf && { id: move, text: '换班' },
      isSelf && { id: leave, text: '退出班级', danger: true },
      isSelf && student.validCards.length > 1 && { id: offerCharges, text: '切换关联费用' },
    ].filter((entry) => entry !== false)
    const action = await chooseOption<(ownClass: StudyingClass) => Promise<void>>(classname, entries)
    await action?.(ownClass)
  }

  return reactive({
    past: computed(() => student.trace.classHistoryBasicInfo ?? []),
    canEdit: computed(() => getRole(['jiaowu_all_tag'])),
    showsPast,
    link,
    isLinking,
    openMenu,
    openAttendance,
    saveLink,
  })
}

export type Classes = ReturnType<typeof useClasses>
