/*
 * Moves a student from one class to one or more others and ties the new places to a charge. It
 * finds the enrollment through the former class, checks his present place, the new classes and the
 * charge, and only then writes to the store.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../context'
import { editableClass } from '../rules/classes/classes'
import { leaveClass } from '../rules/classes/classStudents'
import { enterClass, placeOf, readClasses, usableCharge } from '../rules/fees/charges'
import { enrollmentIn } from '../rules/students/students'

export default {
  /** From today on; what the student has attended stays with the class that he leaves, and with its charge. */
  changeclasses(
    { stuId, changeBeforeClassId, changeBeforeChargeId, changeAfterclassIdList, changeAfterChargeId },
    context,
  ) {
    const { store, now } = context
    const today = dateToStr(now)
    const former = editableClass(context, changeBeforeClassId)
    const { id: enrollId } = enrollmentIn(store, former.orgId, stuId)
    const place = placeOf(store, enrollId, former.id, today)
    if (!place) throw new Refused('该学员已不在本班级')
    if (changeBeforeChargeId && store.charges.get(changeBeforeChargeId)?.enrollId !== enrollId) {
      throw new Refused('该费用不属于所选学员')
    }
    const classes = readClasses(store, former.orgId, changeAfterclassIdList)
    // One class he already attends refuses the whole move, so he never gets a second place in it.
    if (classes.some(({ id }) => placeOf(store, enrollId, id, today))) throw new Refused('该学员已在所选班级中')
    if (!changeAfterChargeId) throw new Refused('请选择关联费用')
    const charge = usableCharge({ store, now }, enrollId, changeAfterChargeId)

    // Leaving comes after every refusal, so a rejected request finds the student still in his
    // former class. The one charge serves all the new classes.
    leaveClass(store, place, former, today)
    for (const { id } of classes) enterClass({ store, now }, id, charge)
    return { result: true }
  },
} satisfies Actions<'chargeclasses'>
