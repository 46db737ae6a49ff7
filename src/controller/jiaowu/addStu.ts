/*
 * Loads the students that can be chosen, narrows them by name and age, and keeps the ticks apart
 * from what is shown. Ticks are held by stuId, so they outlast a search. For the kinds with a
 * charge, a tap first asks which charge is to pay and then ticks that one student. Saving hands
 * the ticked ids back if the caller gave a type; otherwise it first adds the students to the
 * class.
 */
import { computed, markRaw, ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { letterRows } from '@/component/lists/letterRows'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { StudentChoice } from '@/records/classStudent'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { loadGrant } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { seachName } from '@/service/text/searchRows'

/** Who is listed. Those who don't want the course come one at a time, with the charge that is to pay for it. */
const kinds = {
  '意向课程（多选）': 1,
  '非意向课程-相同单价基准（单选）': 2,
  '非意向课程-不同单价基准（单选）': 3,
} as const

/** Lets the user choose one student or several. They are handed back, or come into the class that the caller names. */
export function addStuCtrl() {
  const { inputs, answer } = useScreen('addStu')
  const { type, title, url, classId = null, courseId = null, hascheckedlist = [], delStuIdList = [] } = inputs
  const kind = kinds[inputs.kind ?? '意向课程（多选）']
  const isSingle = type === 1 || kind !== 1
  let spendId: Id

  const {
    value: students,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const asked = req('/enroll/getStudentList', {
      orgId: getLogin.orgId,
      classId: title === '学员临时加课' ? null : classId,
      courseId,
      type: type === 1 ? 0 : kind,
    })
    const [{ stus }] = await Promise.all([asked, !type && loadGrant()])
    const rows = letterRows(stus, 'selectedStudent').filter(
      ({ stuId }) => !delStuIdList.some((id) => isSame(id, stuId)),
    )
    // Earlier choices are ticked on the first load alone; a reload would otherwise bring back
    // ticks that the user has removed. ticks is declared further down, which works because this
    // runs after an await.
    for (const id of kind === 1 && !students.value ? hascheckedlist : []) {
      // For addShouRu the given ids are enrollIds and are translated by way of the rows; one
      // without a row is dropped. Other ids are ticked even if no row has them.
      const stuId = url === 'addShouRu' ? rows.find(({ enrollId }) => isSame(enrollId, id))?.stuId : id
      if (stuId) ticks.set([{ stuId }], true)
    }
    return markRaw(rows)
  })

  const text = ref('')
  const ages = ref<[number, number]>([0, 99])
  const shown = computed(() => {
    const [youngest, oldest] = ages.value
    // Both ends count, and a student without an age is taken as 0, so a lowest age of 1 hides him.
    const rows = students.value?.filter(({ stuAge = 0 }) => youngest <= stuAge && stuAge <= oldest)
    return rows && seachName(rows, ({ stuAliasname, stuName }) => `${stuAliasname}${stuName}`, text.value)
  })

  /** One that the list doesn't hold stays chosen, to be handed back. */
  const ticks = useTicks(() => shown.value?.filter((row) => !row.hasChecked), 'stuId')
  const isAll = computed(() => !!shown.value?.length && shown.value.every((row) => row.hasChecked || ticks.has(row)))
  const pickable = computed(
    () => new Map(students.value?.filter((row) => !row.hasChecked).map((row) => [String(row.stuId), row])),
  )
  // Looks in the whole list, not in what is shown, so a search loses nobody. Ticked ids without a
  // pickable row fall out.
  const stuList = computed(() => ticks.ids.flatMap((id) => pickable.value.get(String(id)) ?? []))

  async function pickWithCharge({ stuId, spendList = [] }: StudentChoice) {
    const options = spendList.map(({ id, name }) => ({ id, text: name }))
    const picked = await chooseOption('请选择费用', options)
    if (!picked) return
    // Set after the cancel check, so cancelling keeps the earlier student together with his
    // charge.
    spendId = picked
    ticks.clear()
    ticks.toggle({ stuId })
  }

  function toggle(row: StudentChoice) {
    if (kind !== 1) return pickWithCharge(row)
    if (isSingle && !ticks.has(row)) ticks.clear()
    ticks.toggle(row)
  }

  async function save() {
    if (!students.value) return
    // With ticks 7, 1 and 3, where 7 isn't in the list, a caller with a type gets all three, while
    // the class gets 1 and 3.
    const stuIdList = type ? ticks.ids : stuList.value.map(({ stuId }) => stuId)
    if (!type) {
      if (!stuIdList.length) return showAlert('请选择至少1个学员！')
      const joining = kind === 1 ? { type: kind, stuIdList } : { type: kind, stuId: stuIdList[0], spendId }
      await change('/classstudent/addStudent', { classId: classId!, ...joining })
    }
    await answer({ hascheckedlist: stuIdList, stuList: stuList.value })
  }

  return {
    isSingle,
    text,
    ages,
    shown,
    hasFailed,
    load,
    ticks,
    stuList,
    toggle,
    isAll,
    allCheck: ticks.toggleAll,
    save,
  }
}
