import { computed, markRaw, reactive, ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { letterRows } from '@/component/lists/letterRows'
import { useLoaded } from '@/component/loading/useLoaded'
import type { StudentChoice } from '@/records/classStudent'
import type { Id } from '@/records/id'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame, seachName } from '@/service/text/listHelpers'

/** Lets the user choose one student or several. They are handed back, or come into the class that the caller names. */
export function addStuCtrl() {
  const { inputs, answer } = useScreen('addStu')
  const { type, title, url, classId = null, courseId = null, hascheckedlist = [], delStuIdList = [] } = inputs
  const isSingle = type === 1

  /** In the order of choosing, by `stuId` as a text. One that the list doesn't hold stays chosen. */
  const chosen = reactive(new Map<string, Id>())
  const add = (stuId: Id) => chosen.set(String(stuId), stuId)

  const {
    value: students,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { stus } = await req('/enroll/getStudentList', {
        orgId: getLogin.orgId,
        classId: title === '学员临时加课' ? null : classId,
        courseId,
        type: isSingle ? 0 : 1,
      })
      const rows = letterRows(stus, 'selectedStudent')
        .filter(({ stuId }) => !delStuIdList.some((id) => isSame(id, stuId)))
        .map((row) => ({ ...row, searchName: `${row.stuAliasname}${row.stuName}` }))
      for (const id of hascheckedlist) {
        const stuId = url === 'addShouRu' ? rows.find(({ enrollId }) => isSame(enrollId, id))?.stuId : id
        if (stuId) add(stuId)
      }
      return markRaw(rows)
    },
    { fillsForm: true },
  )

  const text = ref('')
  const ages = ref<[number, number]>([0, 99])
  const shown = computed(() => {
    const [youngest, oldest] = ages.value
    const rows = students.value?.filter(({ stuAge }) => youngest <= stuAge && stuAge <= oldest)
    return rows && text.value ? seachName(rows, 'searchName', text.value) : rows
  })

  const isChosen = ({ stuId }: StudentChoice) => chosen.has(String(stuId))
  const pickable = computed(
    () => new Map(students.value?.filter((row) => !row.hasChecked).map((row) => [String(row.stuId), row])),
  )
  const stuList = computed(() => [...chosen.keys()].flatMap((key) => pickable.value.get(key) ?? []))

  function toggle({ stuId }: StudentChoice) {
    if (chosen.delete(String(stuId))) return
    if (isSingle) chosen.clear()
    add(stuId)
  }

  const isAll = computed(() => !!shown.value?.length && shown.value.every((row) => row.hasChecked || isChosen(row)))
  function allCheck() {
    const wanted = !isAll.value
    for (const row of shown.value ?? []) if (!row.hasChecked && isChosen(row) !== wanted) toggle(row)
  }

  async function save() {
    if (!students.value) return
    const stuIdList = [...chosen.values()]
    if (!type) {
      if (!stuIdList.length) return showAlert('请选择至少1个学员！')
      await change(
        '/classstudent/addStudent',
        { classId: classId!, type: 1, stuIdList },
        { confirmedBy: 'truthyReply' },
      )
      announce('classes', 'students')
    }
    await answer({ hascheckedlist: stuIdList, stuList: stuList.value })
  }

  return { isSingle, text, ages, shown, hasFailed, load, isChosen, stuList, toggle, isAll, allCheck, save }
}
