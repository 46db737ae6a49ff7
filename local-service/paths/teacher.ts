import { type Action, Refused } from '../context'
import { addressText, ownAddress } from '../rules/addresses'
import { placesOf } from '../rules/members'

export default {
  /** A user has one teacher record: sent again, it replaces what was entered before. */
  create({ name, sex, portraitLink, addressId }, { store, user, teacher }) {
    if (!name) throw new Refused('请输入姓名')
    const entered = {
      name,
      aliasname: name,
      sex,
      portraitLink,
      addressId: addressId ? ownAddress(store, addressId) : undefined,
    }
    return { teacher: teacher ? Object.assign(teacher, entered) : store.teachers.add({ ...entered, userId: user.id }) }
  },

  getteacherbasicinfobyuseridandorgid({ orgId }, { store, user, teacher }) {
    if (!teacher) throw new Refused('您还没有老师资料')
    const place = placesOf(store, teacher).find((each) => each.orgId === Number(orgId))
    const person = {
      teacherName: teacher.name,
      teacherAliasname: teacher.aliasname,
      phone: user.phone,
      portraitLink: teacher.portraitLink,
      teachIco: teacher.portraitLink,
      userAddressId: teacher.addressId,
      userAddressName: addressText(store.addresses.get(teacher.addressId)),
    }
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
        currentGeOfficeId: org.currentGeOfficeId,
        officeId: org.officeId,
        geSceneApplyId: org.geSceneApplyId,
        isMatchJoin: org.isMatchJoin,
        isMatchNotview: org.isMatchNotview,
      },
    }
  },
} satisfies Record<string, Action>
