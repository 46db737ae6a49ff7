/*
 * Founds institutions, searches the classes or teachers of one by name, and counts what waits for
 * a member's attention. Founding runs its checks first and writes afterwards, so a refused request
 * stores no institution. The search and the counts start from memberOf, which ties the asker to
 * the institution.
 */
import { type Actions, Refused } from '../context'
import { generalCodes, orgWithCode } from '../rules/mall/referrals'
import { inboxOf, messageCategories } from '../rules/notices/messages'
import { joinWithAllRights } from '../rules/staff/members'
import { teachersOf } from '../rules/staff/teachers'
import { comingBirthdays } from '../rules/students/birthdays'
import { ownAddress } from '../rules/values/addresses'

export default {
  /** Whoever creates an institution heads it, and is a member at once if there is a teacher record already. */
  create({ name, logoLink, addressId, number, invitationCode }, context) {
    const { store, user, teacher } = context
    const inviter = orgWithCode(store, invitationCode)
    // A code may belong to an institution or be a general one; when only the latter holds,
    // inviterOrgId stays undefined.
    if (!inviter && !generalCodes.includes(invitationCode)) throw new Refused('邀请码不正确，请核对后重新输入')
    // Blanks alone don't make a name, but the length is taken untrimmed, so 20 characters and a
    // trailing space are refused.
    if (!name.trim() || name.length > 20) throw new Refused('机构名称应为1~20字')
    if (!logoLink) throw new Refused('请选择机构logo')
    // The record keeps the id returned here, not the one that was sent.
    const ownAddressId = ownAddress(context, addressId)
    // The id is drawn before the record is added because the invite code and the site link are
    // built from it: id 12 gives the code 88000012.
    const id = store.newId()
    store.orgs.add({
      id,
      name,
      logoLink,
      addressId: ownAddressId,
      number,
      inviteCode: String(88_000_000 + id),
      inviterOrgId: inviter?.id,
      headMasterId: user.id,
      isOpenPay: false,
      miniWebSite: `/weixin/site.html?org=${id}`,
      posterWebSite: '',
      originTypeList: [],
      registeredAt: context.now.getTime(),
    })
    // A founder without a teacher record joins later through orgaddteacherbyorgidandteacherid,
    // which compares headMasterId with the user.
    if (teacher) joinWithAllRights(store, id, teacher)
    return { id }
  },

  getorgteacherandclassnamebyorgidandpartname({ orgId, partName, type }, { store, memberOf }) {
    memberOf(orgId)
    // Type 1 searches the classes; any other type searches the teachers in service.
    const found: { id: number; name: string }[] =
      type === 1
        ? store.classes.where('orgId', orgId).filter(({ name }) => name.includes(partName))
        : teachersOf(store, { orgId, status: '在职老师', text: partName })
    return { teacherAndClassNameList: found.map(({ id, name }) => ({ id, name })) }
  },

  tips({ orgId }, { store, now, teacher, memberOf }) {
    const member = memberOf(orgId)
    const unreadIn = (category: string) => inboxOf(store, member, category).filter(({ isRead }) => !isRead).length
    // The birthday entry comes last, after the categories in their own order. Waiting orgNotices
    // are only reported here; getorginfolistbyuserid is what empties them.
    return {
      newNotices: [
        ...messageCategories.map((type) => ({ type, num: unreadIn(type) })),
        {
          type: '生日提醒',
          num: comingBirthdays(store, member.orgId, now).filter(({ isGreeted }) => !isGreeted).length,
        },
      ],
      orgIsNewNotices: !!teacher?.orgNotices?.length,
    }
  },
} satisfies Actions<'organization'>
