/*
 * Creates the caller's teacher record and reads the basic information shown for one organisation.
 * Both methods accept only the caller's own userId. Reading has a side effect: the organisation
 * asked for becomes the user's currentOrgId, provided the teacher has a place in it.
 */
import { type Actions, Refused } from '../context'
import { examProfile } from '../rules/exams/exams'
import { matchFlags } from '../rules/exams/matches'
import { placesOf } from '../rules/staff/members'
import { addressText, ownAddress } from '../rules/values/addresses'

export default {
  /** A user has one teacher record: sent again, it replaces what was entered before. */
  create({ userId, name, sex, portraitLink, addressId }, context) {
    const { store, teacher } = context
    context.requireSelf(userId)
    if (!name.trim()) throw new Refused('请输入姓名')
    if (!portraitLink) throw new Refused('请选择头像')
    // The aliasname starts out as the name, so sending the form again also resets a nickname
    // chosen later, and leaving out addressId clears the address.
    const entered = {
      name,
      aliasname: name,
      sex,
      portraitLink,
      addressId: addressId === undefined ? undefined : ownAddress(context, addressId),
    }
    // Assigning into the existing record keeps its id and the fields that aren't entered here.
    return { teacher: teacher ? Object.assign(teacher, entered) : store.teachers.add({ ...entered, userId }) }
  },

  getteacherbasicinfobyuseridandorgid({ userId, orgId }, { store, user, teacher, requireSelf, now }) {
    requireSelf(userId)
    if (!teacher) throw new Refused('您尚未填写个人信息')
    const place = placesOf(store, teacher).find((each) => each.orgId === orgId)
    const person = {
      teacherName: teacher.name,
      teacherAliasname: teacher.aliasname,
      phone: user.phone,
      portraitLink: teacher.portraitLink,
      teachIco: teacher.portraitLink,
      userAddressId: teacher.addressId,
      userAddressName: addressText(store.addresses.get(teacher.addressId)),
    }
    // Without a place in the organisation the reply has only the personal facts and -1 as
    // orgTeacherId. It returns before currentOrgId is set, which therefore keeps its value.
    if (!place) return { originTypeList: [], teacherBasicInfo: { ...person, orgTeacherId: -1 } }
    const org = store.orgs.get(place.orgId)!
    user.currentOrgId = org.id
    return {
      originTypeList: org.originTypeList,
      teacherBasicInfo: {
        ...person,
        orgTeacherId: place.id,
        orgTeacherName: place.name,
        orgTeacherAliasname: place.aliasname,
        orgName: org.name,
        logoLink: org.logoLink,
        orgAddressId: org.addressId,
        orgAddressName: addressText(store.addresses.get(org.addressId)),
        inviteCode: org.inviteCode,
        isOpenPay: org.isOpenPay,
        miniWebSite: org.miniWebSite,
        posterWebSite: org.posterWebSite,
        ...examProfile(store, org),
        ...matchFlags(store, place, now),
      },
    }
  },
} satisfies Actions<'teacher'>
