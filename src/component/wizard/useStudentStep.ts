import { computed, onMounted, reactive, ref } from 'vue'
import { ask } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { WizardStudent } from '@/records/enrolment'
import type { Id } from '@/records/id'
import type { WriteoffInfo } from '@/records/onlinePayment'
import type { WizardInputs } from '@/screens/paymentWizards'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { seachName, seachPro } from '@/service/text/searchRows'
import { confirmNewStudent, registerFromPayment } from './newStudent'

/** For a renewal or a top-up only those who have charges. */
export async function loadStudents(type?: '续费' | '补缴'): Promise<WizardStudent[]> {
  const { stuLst } = await req('/newEnroll/getStuInfoFirstStepList', { orgId: getLogin.orgId, type })
  return (stuLst ?? []).filter(({ isSpend }) => isSpend || !type)
}

/** Namesakes first, then those with the parent's phone; each once. */
export function similarStudents<Row extends WizardStudent>(all: readonly Row[], name: string, phone: string): Row[] {
  return [...new Set([...(name ? seachName(all, 'stuName', name) : []), ...(phone ? seachPro(all, 'tel', phone) : [])])]
}

async function registerChild(payment: WriteoffInfo) {
  if (await confirmNewStudent(payment.stuName, payment.fmPhone)) return registerFromPayment(payment)
}

interface Options {
  students: () => Promise<WizardStudent[]>
  /** What a list without rows says. */
  empty?: { txt: string; img?: string }
  searchesPhone?: boolean
  /** The child of a paying parent can be made a new student. */
  canRegister?: boolean
  /** How that is done, if not in the usual way; it resolves with nothing when the user declines. */
  register?: (payment: WriteoffInfo) => Promise<Id | undefined>
  /** Goes on to the next step. What was entered for a student stays when he is chosen again. */
  onChosen: (enrollId: Id, isOther: boolean) => unknown
}

/**
 * The first step of a wizard: the student is picked from a list, or, for a parent's payment, confirmed. It is passed
 * over where the opener or the payment names the student.
 */
export function useStudentStep(
  inputs: WizardInputs,
  { students, onChosen, register = registerChild, ...options }: Options,
) {
  const writeoffInfo = ref(inputs.writeoffInfo && { ...inputs.writeoffInfo })
  const enrollId = ref<Id>('')
  /** Known only of one who was picked from the list. */
  const name = ref('')
  const search = ref('')
  const { value, hasFailed, load } = useLoaded(students)
  const about = useStudentAbout(
    () => enrollId.value,
    () => value.value,
  )
  const searched = ({ stuName, tel }: WizardStudent) => (options.searchesPhone ? `${stuName} / ${tel}` : stuName)

  const rows = computed(() => {
    const [all, payment] = [value.value, writeoffInfo.value]
    if (!all) return
    if (!payment) return seachName(all, searched, search.value)
    return similarStudents(all, payment.stuName, payment.fmPhone)
  })

  function choose(id: Id, stuName = '', newName?: string) {
    const isOther = !isSame(id, enrollId.value)
    enrollId.value = id
    name.value = stuName.split(' | ')[0]
    if (writeoffInfo.value) writeoffInfo.value.newName = newName
    return onChosen(id, isOther)
  }

  async function selectOtherStu() {
    const [picked] = (await ask('selectStuFm', { enrollId: enrollId.value, isHideAddStuBtn: true })) ?? []
    if (picked) await choose(picked.enrollId, picked.stuName, picked.name)
  }

  async function addWriteoffStu() {
    const payment = writeoffInfo.value!
    payment.enrollId = await register(payment)
    if (payment.enrollId) await choose(payment.enrollId, payment.stuName)
  }

  const given = inputs.writeoffInfo?.enrollId || inputs.enrollId
  if (given) onMounted(() => choose(given))

  return reactive({
    ...options,
    writeoffInfo,
    enrollId,
    name,
    about,
    search,
    rows,
    hasFailed,
    load,
    choose,
    selectOtherStu,
    addWriteoffStu,
  })
}

export type StudentChoice = ReturnType<typeof useStudentStep>
