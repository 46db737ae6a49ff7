/** Parents select classes online: with a payment that waits for its write-off, or on a charge that the child has. */

import { dateToStr, timeOf } from '@/service/values/days'
import { Refused } from '../../context'
import type { Charge, Class, Id } from '../../records'
import type { Store } from '../../store'
import { placeOf, requireValid } from '../fees/charges'
import { payerOf } from '../fees/onlinePayments'
import type { Desk } from '../finance/cashFlow'
import { holdersOf, sendMessage } from '../notices/messages'
import { childText, parentText } from '../notices/moneyMessages'

/**
 * The source alone decides, so payments are returned whatever has become of them since.
 */
export const paidSelections = (store: Store, orgId: Id) =>
  store.onlinePayments.where('orgId', orgId).filter(({ paySource }) => paySource === '线下课程')

/**
 * The last day still counts: a class that ends on 2026/09/26 can be selected on the 26th, not on
 * the 27th.
 */
export const isSelectable = ({ isOpen, endDate }: Class, today: string) => isOpen && endDate >= today

/** The child is in the class at once, as nothing is to be written off. */
export function selectOnCharge(desk: Desk, charge: Charge, chosen: Class): void {
  const { store, now } = desk
  const { id: chargeId, orgId, enrollId } = charge
  const joinDate = dateToStr(now)
  // The refusals come before the place is stored, so a refused selection leaves no place behind.
  requireValid(desk, charge)
  if (!isSelectable(chosen, joinDate)) throw new Refused('该班级未开放选班')
  // The place keeps this charge for the lessons to consume, so it has to be one for the class's
  // course.
  if (chosen.courseId !== charge.courseId) throw new Refused('该费用不属于所选班级的课程')
  // Unlike joinClass, which passes over a student who is already present, this tells the parent.
  if (placeOf(store, enrollId, chosen.id, joinDate)) throw new Refused('学员已在该班级')
  const { child, parent } = payerOf(store, enrollId, now)
  store.classStudents.add({ classId: chosen.id, enrollId, chargeId, joinDate, selectedAt: now.getTime() })
  // Course and charge go in by name for reading; the class and the enrolment follow as ids in the
  // message body.
  const infoList = {
    学员信息: childText(child),
    家长信息: parentText(parent),
    所选课程: store.courses.get(chosen.courseId)!.name,
    使用费用: charge.name,
    选班时间: `${joinDate} ${timeOf(now)}`,
  }
  sendMessage(desk, [chosen.mainTeachId, ...holdersOf(store, orgId, 'check_enroll', 'jiaowu_all_tag')], {
    category: '课程通知',
    title: '在线选班',
    text: `${child.name}的家长选择了${chosen.name}`,
    body: { type: '选班预约缴费类', infoList, enrollId, classIds: [chosen.id] },
  })
}
