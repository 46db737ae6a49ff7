import { computed, ref } from 'vue'
import { ask, go } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import { change } from '@/service/remote/requests'
import { getRole, type Tag } from '@/service/session/permissions'
import type { StoredClass } from './storedClass'

interface ClassStudent {
  id: Id
  enrollId: Id
  stuName: string
  portraitLink: string
  /** Counts as the signed-in teacher's own. */
  isSelf?: boolean
}

const ways = ['新学员登记/缴费报名', '已登记学员缴费报新课', '老学员直接分班（用已有费用）'] as const

/** The students of a class: who is in it, how others come in, and how they leave. */
export function useStudents({ json, refresh }: StoredClass) {
  const studentInfoList = computed(() =>
    json.value.stuIds.map((id, index): ClassStudent => {
      const { enrollIds, stuNames, stuImgs, stuIsSelfEntry } = json.value
      return {
        id,
        enrollId: enrollIds[index],
        stuName: stuNames[index],
        portraitLink: stuImgs[index],
        isSelf: stuIsSelfEntry?.[index],
      }
    }),
  )
  /** A tap on a student takes him out. */
  const stuTag = ref(false)

  async function chooseStu() {
    const way = getRole(['check_enroll', 'zs_trace_tag']) ? await chooseOption('添加学员', ways) : ways[2]
    const { id: classId, courseId, courseName, courseType, priceStandardId } = json.value
    const forClass = { classId, courseId, courseName, courseType, priceStandardId }
    if (way === ways[0]) await go('stuInput', { forClass })
    else if (way === ways[1]) await go('payEnroll', { forClass })
    else if (way === ways[2]) {
      const added = await ask('newaddStu', { classId, courseId, courseType: courseType === '一对一' ? 1 : null })
      if (added) await refresh()
    }
  }

  async function deleteStu({ id, stuName }: ClassStudent) {
    if (await confirmAlert(`确认将${stuName}小朋友从本班级中删除?`)) {
      await change(
        '/classstudent/deletebyclassidandstuid',
        { classId: json.value.id, stuId: id },
        { confirmedBy: 'anyReply' },
      )
      await refresh()
    }
    stuTag.value = false
  }

  async function deleteAllStu() {
    if (!(await confirmAlert('确认将所有学员从本班级中删除吗?'))) return
    await change('/jiaowu/deleteClassAllStu', { classId: json.value.id }, { confirmedBy: 'anyReply' })
    stuTag.value = false
    await refresh()
  }

  /** The first right that the teacher holds decides which students he may look at. */
  function canOpen({ isSelf }: ClassStudent): boolean {
    const isOwn = Boolean(isSelf)
    const cases: [Tag[], boolean][] = [
      [['jiaowu_all_tag', 'check_enroll'], true],
      [['jiaoxue_tag'], isOwn && json.value.isCheckStuInfo],
      [['zs_trace_tag', 'zs_class_tag'], isOwn],
    ]
    return cases.find(([tags]) => getRole(tags))?.[1] ?? false
  }

  async function goToStuInfo(student: ClassStudent) {
    if (canOpen(student)) await go('TU42stustatus', { enrollId: student.enrollId, tabindex: 3 })
  }

  return { studentInfoList, stuTag, chooseStu, deleteStu, deleteAllStu, canOpen, goToStuInfo }
}
