import { computed, markRaw, reactive, ref, watch } from 'vue'
import { back } from '@/app/history'
import { useOverlay } from '@/app/overlays'
import { showAlert } from '@/app/prompts'
import { chooseCharge } from '@/component/fees/chooseCharge'
import { letterRows } from '@/component/lists/letterRows'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ChargeChoice } from '@/records/chargeInfo'
import type { StudentCharge } from '@/records/classInfo'
import type { Id } from '@/records/id'
import { choosestu } from '@/service/handOver/bags'
import { answer } from '@/service/handOver/handOver'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { loadGrant } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'

interface StudentRow {
  stuId: Id
  enrollId: Id
  stuName: string
  stuAliasname: string
  stuAge: number
  phone: string
  portraitLink: string
  classNames: string[]
  /** Is in the class already. */
  hasChecked: boolean
  spendList?: ChargeChoice[]
}

interface StudentGroup {
  tag: string
  selectedStudent: StudentRow[]
}

/** Of a charge that was chosen on an earlier visit only the id is known at first. */
type Chosen = Pick<ChargeChoice, 'chargeId'> & Partial<ChargeChoice>

const details = ({ stuAge, classNames }: StudentRow) => [`${stuAge}岁`, ...classNames.slice(0, 2)].join('　')
const searchText = ({ stuAliasname, stuName, phone }: StudentRow) => `${stuAliasname}${stuName}${phone}`

/**
 * Lets the user choose students, each with the charge that a class takes its lessons from. They come into the class
 * that the caller names; without one they are handed back.
 */
export function newaddStuCtrl() {
  const { type, courseId, courseType, hascheckedlist } = choosestu
  const classId = type === 1 || type === 4 ? null : choosestu.classId

  /** By student, as texts. */
  const chosen = reactive(new Map<string, Chosen>())
  const keyOf = ({ stuId }: { stuId: Id }) => String(stuId)

  const {
    value: students,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const [{ stus }] = await Promise.all([
      req<{ stus: StudentGroup[] }>('/enroll/getStudentList', { orgId: getLogin.orgId, classId, courseId }),
      classId && loadGrant(),
    ])
    return markRaw(letterRows(stus, 'selectedStudent'))
  })
  for (const entry of hascheckedlist) {
    if (typeof entry === 'object') chosen.set(keyOf(entry), { chargeId: entry.chargeId })
  }

  const text = ref('')
  const shown = computed(() =>
    text.value ? students.value?.filter((row) => searchText(row).includes(text.value)) : students.value,
  )
  const chosenRows = computed(() => students.value?.filter((row) => !row.hasChecked && chosen.has(keyOf(row))) ?? [])

  const charges = new Map<string, ChargeChoice[]>()
  async function chargesOf(row: StudentRow): Promise<ChargeChoice[]> {
    const known = row.spendList ?? charges.get(keyOf(row))
    if (known) return known
    const { getStuChargeList } = await req<{ getStuChargeList: ChargeChoice[] }>('/enroll/getStuCharge', {
      orgId: getLogin.orgId,
      courseId,
      enrollId: row.enrollId,
    })
    charges.set(keyOf(row), getStuChargeList)
    return getStuChargeList
  }

  async function selectCharge(row: StudentRow): Promise<ChargeChoice | undefined> {
    const offered = await chargesOf(row)
    if (offered.length === 1 && !offered[0].isUnitPriceSame) return offered[0]
    const charge = await chooseCharge(offered)
    if (!charge?.isUnitPriceSame) return charge
    const question = '此缴费记录与本课程单价基准不同，是否继续？'
    return (await chooseOption(question, ['是', '否'])) === '是' ? charge : undefined
  }

  async function clickStu(row: StudentRow) {
    if (chosen.delete(keyOf(row))) return
    const charge = await selectCharge(row)
    if (!charge) return
    if (courseType === 1) chosen.clear()
    chosen.set(keyOf(row), charge)
  }

  const isLooking = ref(false)
  useOverlay(isLooking)
  watch(
    () => chosenRows.value.length,
    (count) => {
      if (count === 0) isLooking.value = false
    },
  )

  /** The charges are shown to be checked, also those that were chosen on an earlier visit. */
  async function showlistmodal() {
    const unnamed = chosenRows.value.filter((row) => !chosen.get(keyOf(row))!.name)
    await Promise.all(
      unnamed.map(async (row) => {
        const before = chosen.get(keyOf(row))!
        const charge = (await chargesOf(row)).find(({ chargeId }) => isSame(chargeId, before.chargeId))
        if (charge) chosen.set(keyOf(row), charge)
      }),
    )
    isLooking.value = chosenRows.value.length > 0
  }

  async function save() {
    const stuChargeList = chosenRows.value.map((row): StudentCharge => {
      return { stuId: row.stuId, chargeId: chosen.get(keyOf(row))!.chargeId }
    })
    if (!stuChargeList.length) return showAlert('请选择至少1个学员！')
    if (!classId) choosestu.hascheckedlist = stuChargeList
    else await change('/classstudent/addStudent', { classId, stuChargeList })
    return answer()
  }

  return {
    text,
    shown,
    hasFailed,
    load,
    details,
    chargeOf: (row: StudentRow) => chosen.get(keyOf(row)),
    clickStu,
    chosenRows,
    isLooking,
    showlistmodal,
    clearclick: () => chosen.clear(),
    save,
    goBack: back,
  }
}
