/*
 * Ties one stored class to the editors of its page. The editors share `stored`: they ask the user
 * for a new value and pass the changed fields to `holdinfo`, which does the saving. They read
 * `info` when they are called, not during set-up, because it has no class until the first load is
 * done.
 */
import { computed } from 'vue'
import { go, useScreen } from '@/app/history'
import { editText } from '@/component/sheets/editText'
import { getRole } from '@/service/session/permissions'
import { useStudents, useTeachers } from './classinfoedit/people'
import { useSchedule } from './classinfoedit/schedule'
import { useStoredClass } from './classinfoedit/storedClass'
import { chooseAges, classroomModalshow } from './olderFields'

/** Shows a class on one page. The academic staff change its rows one by one, managers only its students. */
export function ClassInfoEditCtrl() {
  const { inputs } = useScreen('classinfoedit')
  const stored = useStoredClass(inputs.id)
  const { info, holdinfo } = stored

  const editName = () =>
    editText({
      title: '班级名称',
      value: info.value.className,
      // Returns a message when the name isn't taken, and nothing once it is saved. The length
      // counts without outer spaces: 20 characters pass, 21 are put back.
      async check(text, putBack) {
        const className = text.trim()
        if (className.length > 20) {
          putBack()
          return '输入范围为20字,请重新输入'
        }
        if (!className) return '请输入班级名称'
        await holdinfo({ className })
      },
    })

  async function editAges() {
    const ages = await chooseAges([info.value.ageMin, info.value.ageMax])
    if (ages) await holdinfo({ ageMin: ages[0], ageMax: ages[1] })
  }

  // The id is what gets saved; the name goes along so that the page can show the new room without
  // loading the class again.
  const chooseVenue = () =>
    classroomModalshow(info.value.classroomId, ({ id, name }) => holdinfo({ classroomId: id, classRoom: name }))

  return {
    stored,
    readonly: computed(() => getRole(['guanli_tag']) || !getRole(['jiaowu_tag'])),
    hasRosterRight: computed(() => getRole(['guanli_tag', 'jiaowu_tag'])),
    students: useStudents(stored),
    edit: { editName, editAges, chooseVenue, ...useTeachers(stored), ...useSchedule(stored) },
    adjustHours: () => go('adjustclasshour', { classid: inputs.id, className: info.value.className }),
  }
}
