/*
 * Renames the stored fields of a student and of a parent to those that a profile uses, and
 * resolves the address of either into text.
 */
import type { ChildFields, LinkedParent } from '@/records/profile'
import type { Id, Parent, Student } from '../records'
import { addressText } from '../rules/values/addresses'
import type { Store } from '../store'

/**
 * Spread into both records, so that the id and its text stay a pair.
 */
const addressFields = (store: Store, addressId?: Id) => ({
  addressId,
  addressName: addressText(store.addresses.get(addressId)),
})

/**
 * The stored sex is a number; 1 becomes true and anything else false.
 */
export const childFields = (store: Store, student: Student): ChildFields => ({
  stuName: student.name,
  stuAliasname: student.aliasname,
  stuSex: student.sex === 1,
  stuBirthday: student.birthday,
  stuPortraitLink: student.portraitLink,
  stuSchoolName: student.schoolName,
  stuGradeName: student.gradeName,
  stuClassName: student.className,
  ...addressFields(store, student.addressId),
})

/**
 * A recorded isMale wins, even when it is false; otherwise the role decides. 爸爸 gives true, while
 * 舅妈 gives false, which is why 舅舅 is matched as a whole word. An active parent counts as 已激活
 * whatever became of the invitation.
 */
export const linkedParent = (store: Store, parent: Parent): LinkedParent => ({
  enrollFmId: parent.id,
  name: parent.name,
  phone: parent.phone,
  sex: parent.isMale ?? /[爸爷公父叔哥弟]|舅舅/.test(parent.role),
  birthday: parent.birthday,
  portraitLink: parent.portraitLink,
  state: parent.isActive ? '已激活' : parent.invitation === 'declined' ? '已拒绝' : '未激活',
  ...addressFields(store, parent.addressId),
})
