import { type Action, Refused } from '../context'
import { addressText, ownAddress } from '../rules/addresses'
import { comingBirthdays } from '../rules/birthdays'
import { joinWithAllRights, placesOf } from '../rules/members'
import { teachersOf } from '../rules/teachers'

/** Categories of messages in the order in which they are listed. */
const messageCategories = [
  '系统通知',
  '机构通知',
  '家长缴费',
  '考勤提醒',
  '家长请假',
  '费用预警',
  '线上预约',
  '课程通知',
  '课后作业',
  '营销活动',
  '费用提醒',
  '费用登记',
]

/** Accepted in place of an institution's code: phones on which none is asked for, and the app stores' reviewers. */
const generalCodes = ['00000000', '46139852']

export default {
  /** Whoever creates an institution heads it, and is a member at once if there is a teacher record already. */
  create({ name, logoLink, addressId, number, invitationCode }, { store, user, teacher }) {
    const isInvited =
      generalCodes.includes(invitationCode) || store.orgs.find(({ inviteCode }) => inviteCode === invitationCode)
    if (!isInvited) throw new Refused('邀请码不正确，请核对后重新输入')
    if (!name) throw new Refused('请输入机构名称')
    const id = store.newId()
    store.orgs.add({
      id,
      name,
      logoLink,
      addressId: ownAddress(store, addressId),
      number,
      inviteCode: String(88_000_000 + id),
      headMasterId: user.id,
      isOpenPay: false,
      miniWebSite: `/weixin/site.html?org=${id}`,
      posterWebSite: '',
      originTypeList: [],
      isMatchJoin: false,
      isMatchNotview: false,
    })
    if (teacher) joinWithAllRights(store, id, teacher)
    return { id }
  },

  /** Classes (type 1) or teachers (type 2) with a part of their name. */
  getorgteacherandclassnamebyorgidandpartname({ orgId, partName = '', type, page, num }, { store, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    const found: { id: number; name: string }[] =
      Number(type) === 1
        ? store.classes.where('orgId', own).filter(({ name }) => name.includes(partName))
        : teachersOf(store, { orgId: own, status: '在职老师', text: partName })
    const rows = found.slice((page - 1) * num, page * num)
    return { teacherAndClassNameList: rows.map(({ id, name }) => ({ id, name })) }
  },

  /** The institutions where the caller works. */
  getorginfolistbyuserid(_, { store, user, teacher }) {
    const orgInfoList = placesOf(store, teacher).map(({ orgId }) => {
      const { name, logoLink, inviteCode, addressId } = store.orgs.get(orgId)!
      const address = store.addresses.get(addressId)
      return {
        orgId,
        orgName: name,
        logoLink,
        code: inviteCode,
        isSelected: orgId === user.currentOrgId,
        province: address?.province ?? '',
        orgAddressName: addressText(address),
      }
    })
    return { orgInfoList }
  },

  tips({ orgId }, { store, now, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    return {
      newNotices: [
        // Nothing in this service raises messages yet, so none is unread.
        ...messageCategories.map((type) => ({ type, num: 0 })),
        { type: '生日提醒', num: comingBirthdays(store, own, now).length },
      ],
      orgIsNewNotices: false,
    }
  },
} satisfies Record<string, Action>
