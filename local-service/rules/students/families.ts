/** Changes to children and their parents. Each is checked at once, and stored by the function that it returns. */

import type { ReceivedOf } from '#contracts/index'
import { type Context, Refused } from '../../context'
import type { Enrollment, Id, Parent } from '../../records'
import type { Store } from '../../store'
import { addressFor } from '../values/addresses'

type SentParent = ReceivedOf<'/enrollfm/updateparentsinfoforchange'>['parentsInfoForChange']
type SentChild = Omit<NonNullable<SentParent['childrenInfoList']>[number], 'enrollId'>

/** Without the fields that have no value. */
export const given = <Fields extends object>(fields: Fields) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Partial<Fields>

/**
 * The enrollment and its student must exist. Two enrollments with the same stuId share one child
 * record.
 */
export const childOf = (store: Store, enrollId: Id) => store.students.get(store.enrollments.get(enrollId)!.stuId)!

/** A parent's links to the students of an institution. */
export const linksOf = (store: Store, orgId: Id, phone: string) =>
  store.parents.where('phone', phone).filter(({ enrollId }) => store.enrollments.get(enrollId)?.orgId === orgId)

/**
 * A parent row belongs to one enrollment, so a parent of two students has two rows. An unknown id
 * is refused in the same way as a row of another student.
 */
export function parentOf(store: Store, enrollId: Id, parentId: Id): Parent {
  const parent = store.parents.get(parentId)
  if (parent?.enrollId !== enrollId) throw new Refused('该家长不是学员的家长')
  return parent
}

export const hasParentWith = (store: Store, enrollId: Id, phone: string) =>
  store.parents.where('enrollId', enrollId).some((parent) => parent.phone === phone)

/** Another student of the name has a parent with the phone. */
export const hasNamesake = (store: Store, { id, orgId }: Enrollment, phone: string, name = childOf(store, id).name) =>
  linksOf(store, orgId, phone).some(({ enrollId }) => enrollId !== id && childOf(store, enrollId).name === name)

export const namesakeText = '该校区已有同名学员使用该号码'
export const knownParentText = '该手机号码已经注册为学员的家长，请勿重复添加'

export const readAddress = (context: Context, id?: Id) =>
  id === undefined ? undefined : addressFor('reading', context, id).id

/**
 * Throws before anything is stored; the caller has to run the returned function for the change to
 * take effect.
 */
export function changeChild(context: Context, enrollment: Enrollment, sent: SentChild) {
  const { store } = context
  const { stuName: name, stuSex } = sent
  const parents = store.parents.where('enrollId', enrollment.id)
  // A new name is checked against every parent's phone, because a namesake under any of them is a
  // conflict. Without a name in the request nothing is compared.
  if (name && parents.some(({ phone }) => hasNamesake(store, enrollment, phone, name))) throw new Refused(namesakeText)
  // Fields that weren't sent are removed, or their undefined would overwrite stored values in the
  // spread below. For the same reason sex tells undefined from false: false becomes 0 and is
  // stored.
  const changes = given({
    name,
    aliasname: sent.stuAliasname,
    sex: stuSex === undefined ? undefined : stuSex ? (1 as const) : (0 as const),
    birthday: sent.stuBirthday,
    portraitLink: sent.stuPortraitLink,
    schoolName: sent.stuSchoolName,
    gradeName: sent.stuGradeName,
    className: sent.stuClassName,
    addressId: readAddress(context, sent.addressId),
  })
  // Reads the child again at this point, so that changes stored since the check are kept.
  return () => store.students.add({ ...childOf(store, enrollment.id), ...changes })
}

/** What is said of the person holds for all the parent's children. A new phone has to be activated anew. */
export function changeParent(context: Context, parent: Parent, sent: Omit<SentParent, 'enrollId'>) {
  const { store } = context
  const { name, phone, birthday, portraitLink } = sent
  // Found by the old phone, and before it changes. For a parent with two children in the
  // institution these are two rows, and both are updated.
  const links = linksOf(store, store.enrollments.get(parent.enrollId)!.orgId, parent.phone)
  const isNewPhone = phone !== undefined && phone !== parent.phone
  // The new phone must be free of conflicts for each of the children, not just the one whose
  // parent was opened.
  for (const { enrollId } of isNewPhone ? links : []) {
    if (hasParentWith(store, enrollId, phone!)) throw new Refused(knownParentText)
    if (hasNamesake(store, store.enrollments.get(enrollId)!, phone!)) throw new Refused(namesakeText)
  }
  // The invitation is cleared outside given, which would drop the undefined and leave the old
  // invitation in place.
  const changes = {
    ...given({ name, birthday, portraitLink, addressId: readAddress(context, sent.addressId) }),
    ...(isNewPhone && { phone, isActive: false, invitation: undefined }),
  }
  return () => {
    // Goes by row id, which still finds the rows once the phone has changed, and rereads each one
    // so that a relation stored in between isn't lost.
    for (const { id } of links) store.parents.add({ ...store.parents.get(id)!, ...changes })
  }
}

/** The relation holds for one child only. */
export const changeRelation =
  (store: Store, { id }: Parent, role?: string, isMale?: boolean) =>
  () =>
    store.parents.add({ ...store.parents.get(id)!, ...given({ role, isMale }) })
