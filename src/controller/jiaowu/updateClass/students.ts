/*
 * Leads the user to the screen on which a student joins the class, handing over the class's
 * details. The choice of way depends on the user's role.
 */
import { go } from '@/app/history'
import { chooseOption } from '@/component/sheets/chooseOption'
import { getRole } from '@/service/session/permissions'
import type { StoredClass } from './storedClass'

const ways = ['新学员登记/缴费报名', '已登记学员缴费报新课', '老学员直接分班（用已有费用）'] as const

/** Asks how a student comes into the class, and leads that way. */
export async function chooseStu({ json }: Pick<StoredClass, 'json'>) {
  // Without the roles there is no question: the user goes straight to assigning an existing
  // student.
  const way = getRole(['check_enroll', 'zs_trace_tag']) ? await chooseOption('添加学员', ways) : ways[2]
  const { id: classId, name: className, courseId, courseName, courseType, priceStandardId } = json.value
  const forClass = { classId, courseId, courseName, courseType, priceStandardId }
  // A dismissed question matches none of the ways, so nothing opens.
  if (way === ways[0]) await go('stuInput', { forClass })
  else if (way === ways[1]) await go('payEnroll', { forClass })
  else if (way === ways[2])
    await go('newaddStu', { classId, className, courseId, courseType: courseType === '一对一' ? 1 : null })
}
