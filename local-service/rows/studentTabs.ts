/*
 * Collects what two tabs show of an enrolment: its classes, split into current and past, and its
 * fees. One test on today's date sorts the places in classes, and both halves pass through the
 * same row builder, which the past ones then partly overwrite. Charges and other fees are listed
 * in the reverse of the order in which they are read.
 */
import type { StudentTabs } from '@/records/studentTabs'
import { yuanText } from '@/service/fees/money'
import { timeOf } from '@/service/values/days'
import type { Charge, ClassStudent, Id, OrgTeacher } from '../records'
import { isTaughtBy } from '../rules/classes/classes'
import { isPlaceOn } from '../rules/classes/classStudents'
import { otherFeesOf } from '../rules/finance/cashFlow'
import { heldTags } from '../rules/staff/rights'
import type { Store } from '../store'
import { feeCard } from './charges'
import { timeLinesOf } from './wizards'

/** The screens take the name from between "-" and the next blank, so it has neither. */
export const prefixedName = ({ type, name }: Charge) => `${type}-${name.replaceAll('-', '–').replaceAll(' ', '\u00a0')}`

/** The part of a student's record that the tabs of classes and of fees show to a member of the institution. */
export function studentTabs(store: Store, enrollId: Id, member: OrgTeacher, today: string): StudentTabs {
  // Read once here, as placeRow tests the tags again for every place.
  const tags = heldTags(member)

  // The class must exist, but the charge may be missing, which leaves its id and name empty.
  // isSelf holds for any class with jiaowu_all_tag, and with jiaowu_tag just for those that the
  // member teaches.
  function placeRow({ classId, chargeId }: ClassStudent) {
    const ownClass = store.classes.get(classId)!
    const charge = store.charges.get(chargeId)
    return {
      classesId: classId,
      classname: ownClass.name,
      courseId: ownClass.courseId,
      dateTime: timeLinesOf(ownClass).join('|'),
      chargeId: charge?.id ?? '',
      chargeName: charge ? `${prefixedName(charge)} ${store.courses.get(ownClass.courseId)!.courseType}` : '',
      isSelf: tags.includes('jiaowu_all_tag') || (tags.includes('jiaowu_tag') && isTaughtBy(ownClass, member)),
      mainTeachId: ownClass.mainTeachId,
    }
  }

  // Each place ends up in exactly one of the two lists, since the second filter negates the first.
  // In the history, chargeName stands after the spread so that the plain name replaces the
  // prefixed one.
  const places = store.classStudents.where('enrollId', enrollId)
  // The student's own leave date goes before the end of the class.
  const lastDayOf = ({ classId, leaveDate }: ClassStudent) => leaveDate ?? store.classes.get(classId)!.endDate
  // The last day itself still counts: a place whose last day is today is current, and tomorrow it
  // moves to the history. Days are compared as text, so they need a format that sorts by time.
  const isStudying = (place: ClassStudent) => isPlaceOn(place, today) && lastDayOf(place) >= today
  return {
    classBasicInfo: places.filter(isStudying).map(placeRow),
    classHistoryBasicInfo: places
      .filter((place) => !isStudying(place))
      .map((place) => ({
        ...placeRow(place),
        chargeName: store.charges.get(place.chargeId)?.name ?? '',
        timeInterval: `${place.joinDate}-${lastDayOf(place)}`,
      })),
    card: {
      cardList: store.charges
        .where('enrollId', enrollId)
        .map((charge) => feeCard(store, charge, today))
        .reverse(),
      otherPriceList: otherFeesOf(store, enrollId)
        .map(({ id, type, cents, date, madeAt, remarks }) => ({
          id,
          type,
          price: yuanText(cents),
          date,
          time: timeOf(madeAt),
          remarks,
        }))
        .reverse(),
    },
  }
}
