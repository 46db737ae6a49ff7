import { computed, ref } from 'vue'
import { go } from '@/app/history'
import { Alert, confirmAlert } from '@/app/prompts'
import type { ClassInfo } from '@/records/classInfo'
import type { Id } from '@/records/id'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { getRole, type Tag } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'

interface ClassStudent {
  id: Id
  enrollId: Id
  stuName: string
  portraitLink: string
  /** Counts as the signed-in teacher's own. */
  isSelf?: boolean
}

export interface Roster {
  classInfo: ClassInfo
  /** The rights by which a teacher may look at the students whom he has recruited. */
  recruiterTags: Tag[]
}

export const tellOfAddedStudents = () =>
  Alert(
    ['添加成功，学员自今日起加入班级', '如需补考勤，请点击学员头像', '前往在读班级查看考勤记录'].join('\n'),
    '我知道了',
  )

/** Refuses what would reach students who have joined the class since its roster was read. */
export async function refuseIfJoined(classId: Id, known: Id[]) {
  const { stuIds, stuNames } = await req('/jiaowu/getClass', { classId })
  const joined = stuNames.filter((_, index) => !known.some((id) => isSame(id, stuIds[index])))
  refuseIfChanged([], joined, `班级学员（新增${joined.join('、')}）`)
}

/** Takes a student out of a class, if the user agrees. */
export async function removeFromClass(classId: Id, stuId: Id, stuName: string): Promise<void> {
  if (!(await confirmAlert(`确认将${stuName}小朋友从本班级中删除?`))) return
  await change('/classstudent/deletebyclassidandstuid', { classId, stuId })
}

/** The students of a class: who is in it, who may look at them, and how they leave. */
export function useRoster(roster: Roster) {
  const studentInfoList = computed(() =>
    roster.classInfo.stuIds.map((id, index): ClassStudent => {
      const { enrollIds, stuNames, stuImgs, stuIsSelfEntry } = roster.classInfo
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

  async function deleteStu({ id, stuName }: ClassStudent) {
    await removeFromClass(roster.classInfo.id, id, stuName)
    stuTag.value = false
  }

  async function deleteAllStu() {
    if (!(await confirmAlert('确认将所有学员从本班级中删除吗?'))) return
    const { id: classId, stuIds } = roster.classInfo
    await refuseIfJoined(classId, stuIds)
    await change('/jiaowu/deleteClassAllStu', { classId })
    stuTag.value = false
  }

  /** The first right that the teacher holds decides which students he may look at. */
  function canOpen({ isSelf }: ClassStudent): boolean {
    const isOwn = Boolean(isSelf)
    const cases: [Tag[], boolean][] = [
      [['jiaowu_all_tag', 'check_enroll'], true],
      [['jiaoxue_tag'], isOwn && roster.classInfo.isCheckStuInfo],
      [roster.recruiterTags, isOwn],
    ]
    return cases.find(([tags]) => getRole(tags))?.[1] ?? false
  }

  async function goToStuInfo(student: ClassStudent) {
    if (canOpen(student)) await go('TU42stustatus', { enrollId: student.enrollId, tabindex: 3 })
  }

  return { studentInfoList, stuTag, deleteStu, deleteAllStu, canOpen, goToStuInfo }
}
