import { confirmAlert, showAlert } from '@/app/prompts'
import { editText } from '@/component/sheets/editText'
import { acceptsName } from '@/service/classes/classSchedule'
import { myCache } from '@/service/handOver/bags'
import { pick } from '@/service/handOver/handOver'
import { isSame } from '@/service/text/listHelpers'
import type { StoredClass } from './storedClass'

/** Name, course and openness of a class. */
export function useBasics({ json, save }: StoredClass) {
  const editName = () =>
    editText({
      title: '班级名称',
      value: json.value.name,
      async check(text, putBack) {
        const name = text.trim()
        if (name === json.value.name) return
        if (name.length > 15) {
          putBack()
          return '输入范围为15字,请重新输入'
        }
        if (!name) return '请输入班级名称'
        if (!(await acceptsName({ ...json.value, name }))) return false
        await save({ name })
      },
    })

  async function selectCourse() {
    const { courseId } = json.value
    const inputs = { dataSource: 2, funSource: 3, toURL: 'updateClass', courseId } as const
    const chosen = await pick('TU411SelectPreCourse', myCache, inputs)
    if (!chosen || isSame(chosen.courseId, courseId)) return
    await save({ courseId: chosen.courseId as typeof courseId })
    await showAlert('修改此项后，将按照新规则进行考勤，但不影响已生成的考勤记录。')
  }

  async function isOpenChange(isOpen: boolean) {
    const question = '关闭后，老师将无法在教学模块查看打考勤，家长无法收到该班级的消息提醒，确认关闭吗？'
    if (isOpen || (await confirmAlert(question))) await save({ isOpen })
  }

  return { editName, selectCourse, isOpenChange }
}
