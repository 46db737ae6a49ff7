import type { ChargeChoice } from '@/records/chargeInfo'
import type { Charge, Course } from '../records'
import { isPlaceOn } from '../rules/classStudents'
import { unitPriceOf } from '../rules/courses'
import { balanceOf, isExpired } from '../rules/ledger'
import type { Store } from '../store'

/** A student's charge where one is chosen for a course. */
export function chargeChoice(store: Store, charge: Charge, course: Course, today: string): ChargeChoice {
  const { id, name, type, endDate, unitPrice, isFrozen = false } = charge
  const { left, beyondCount, beyondEnd } = balanceOf(store, charge)
  const places = store.classStudents.where('chargeId', id).filter((place) => isPlaceOn(place, today))
  return {
    chargeId: id,
    name,
    type,
    classhourRemainNum: left,
    isFreeze: isFrozen,
    chaociNum: beyondCount,
    chaoqiNum: beyondEnd,
    vaildDate: endDate,
    isExpire: isExpired(charge, today),
    linkClass: places.map(({ classId }) => store.classes.get(classId)!.name),
    isUnitPriceSame: unitPrice !== unitPriceOf(store, course),
  }
}
