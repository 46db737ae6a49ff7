import { checkAlert, confirmAlert, showAlert } from '@/app/prompts'
import { editText } from '@/component/editText'
import { myCache } from '@/service/bags'
import { getLogin } from '@/service/environment'
import { pick } from '@/service/handOver'
import { isSame } from '@/service/listHelpers'
import { req } from '@/service/requests'
import type { StoredClass } from './storedClass'

/** Name, course and openness of a class. */
export function useBasics({ json, save }: StoredClass) {
  async function acceptsName(name: string): Promise<boolean> {
    const { startDate, endDate } = json.value
    const { hasSameName } = await req<{ hasSameName: boolean }>('/jiaowu/checkClassName', {
      orgId: getLogin.orgId,
      className: name,
      startDate,
      endDate,
    })
    if (!hasSameName) return true
    const text = '在开班日期内存在同名的班级，请重新设置班级名称或开班日期。'
    return (await checkAlert(text, '忽略', '重新设置')) === '忽略'
  }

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
        if (!(await acceptsName(name))) return false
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
