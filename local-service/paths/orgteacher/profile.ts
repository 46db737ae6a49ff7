/*
 * Reads and changes a teacher's data, including dismissal, return, phone number and album. The
 * data are split in two: the person's record holds portrait, birthday, album and the like for all
 * institutions, while the membership row holds name, alias, employment date and dismissal for one.
 * Requests mostly name the row, and personOf leads from there to the person. Changes to the person
 * therefore show wherever that teacher works.
 */
import { dateToStr, slashed } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Id } from '../../records'
import { personOf, teacherDetail, teacherProfile } from '../../rows/teachers'
import { requirePhone } from '../../rules/staff/codes'
import { colleague, dismiss, managedTeacher } from '../../rules/staff/grants'
import { placesOf } from '../../rules/staff/members'
import { tellOfMembership } from '../../rules/staff/membership'
import { checkTeacherNames } from '../../rules/staff/teachers'
import { ownAddress } from '../../rules/values/addresses'

/** A teacher's data are changed by themself and by those who manage the institution. */
function editableTeacher(context: Context, orgTeacherId: Id) {
  const member = colleague(context, orgTeacherId)
  // One's own row needs no further rights; for any other row managedTeacher decides.
  return member.teacherId === context.teacher?.id ? member : managedTeacher(context, orgTeacherId).teacher
}

export default {
  getteacherdetailinfobyorgteacherid: ({ orgTeacherId }, context) => ({
    newTeacherDetailInfo: teacherDetail(context.store, colleague(context, orgTeacherId), context.now),
  }),

  getteacherdetailinfobyorgidandteacherid({ orgId, teacherId }, { store, memberOf, now }) {
    memberOf(orgId)
    const places = store.orgTeachers.where('teacherId', teacherId).filter((place) => place.orgId === orgId)
    // A teacher can have several rows at one institution. The active one counts, and if all are
    // dismissed, the last.
    const member = places.find(({ isDismissed }) => !isDismissed) ?? places.at(-1)
    if (!member) throw new Refused('该老师不存在')
    return { teacherDetailInfo: teacherProfile(store, member, now) }
  },

  setorgteacherdismissornot({ orgTeacherId, dismissTag }, context) {
    const { store } = context
    const { teacher, manager } = managedTeacher(context, orgTeacherId)
    // A request for the state that already holds changes nothing, so a repeated dismissal sends no
    // second message.
    if (dismissTag === teacher.isDismissed) return true
    if (dismissTag) {
      dismiss(store, manager, teacher)
      tellOfMembership(store, teacher.orgId, personOf(store, teacher), 'dismissed')
      return true
    }
    // From here on a dismissed teacher returns, which needs a phone number on the row.
    if (!teacher.phone) throw new Refused('该老师的账号已注销')
    // The teacher may have come back through another row in the meantime; reviving this one too
    // would leave two active rows for one person.
    if (placesOf(store, personOf(store, teacher)).some(({ orgId }) => orgId === teacher.orgId)) {
      throw new Refused('该老师已重新加入本机构')
    }
    // The copy keeps the id and all other data of the row; only the dismissal is lifted.
    store.orgTeachers.add({ ...teacher, isDismissed: false })
    return true
  },

  updateorgteacherinfo({ orgTeacherInfo: sent }, context) {
    const member = editableTeacher(context, sent.orgTeacherId)
    const person = personOf(context.store, member)
    // Missing dates pass through untouched. The others get slashes, so that the birthday can be
    // compared with today as text: 2027/02/25 sorts before 2027/03/01.
    const [birthday, employmentDate] = [sent.birthday, sent.employmentDate].map((day) => day && slashed(day))
    checkTeacherNames(sent)
    if (birthday && birthday > dateToStr(context.now)) throw new Refused('生日不能晚于今天')
    const { addressId } = sent
    // This overwrites rather than merges: a field sent as null or left out becomes undefined, and
    // Object.assign copies that over the old value. The address is the exception, as a missing or
    // unchanged id keeps it. ownAddress runs while the object is being built, so if it refuses,
    // the person is still unchanged.
    Object.assign(person, {
      addressId: addressId && addressId !== person.addressId ? ownAddress(context, addressId) : person.addressId,
      portraitLink: sent.portraitLink,
      backgroundLink: sent.backgroundLink ?? undefined,
      sex: sent.sex ? 1 : 0,
      signature: sent.briefInfo ?? undefined,
      birthday,
      trait: sent.trait ?? undefined,
      isPublic: sent.ostensibleTag,
      selfIntroduction: sent.detailInfo ?? undefined,
      goodStudentExample: sent.goodStudentExample ?? undefined,
    })
    // These three belong to the membership, so the teacher can go by another name elsewhere.
    Object.assign(member, { name: sent.name, aliasname: sent.aliasName, employmentDate })
    return { result: true }
  },

  loginStatusAboutTeacher({ phone }, { store, teacher }) {
    if (!teacher) throw new Refused('您尚未填写个人信息')
    // An account that nobody has claimed yet doesn't count as one that can log in.
    return store.users.find((user) => user.phone === phone && !user.isUnclaimed) !== undefined
  },

  /** Only for mending a number that was mistyped: an account in use belongs to its owner. */
  updateTeacherPhone({ phone, orgTeacherId }, context) {
    const { store } = context
    const person = personOf(store, managedTeacher(context, orgTeacherId).teacher)
    const account = store.users.get(person.userId)!
    // An unclaimed account has no owner to change it, which is why a manager may.
    if (!account.isUnclaimed) throw new Refused('该老师已登录过，手机号码只能由本人修改')
    requirePhone(phone)
    // A number used by another account is reported in the answer, not refused. The teacher's own
    // account is left out, so sending the same number again succeeds.
    if (store.users.find((user) => user.phone === phone && user !== account)) return { isExist: true, isSuccess: false }
    store.users.add({ ...account, phone, pwd: '' })
    // Each membership row has its own copy of the number, which lists such as orgteacherforselect
    // show, so all rows must follow the account.
    for (const place of store.orgTeachers.where('teacherId', person.id)) place.phone = phone
    return { isExist: false, isSuccess: true }
  },

  updateorgteacherphotoesinfo({ orgTeacherMediaList: pictures }, context) {
    const owners = new Set(pictures.map(({ orgTeacherId }) => orgTeacherId))
    // No pictures give 0 owners and pictures of two teachers give 2; both are refused. After this
    // pictures[0] exists and its owner stands for all.
    if (owners.size !== 1) throw new Refused('相册中至少需要一张照片')
    const member = editableTeacher(context, pictures[0].orgTeacherId)
    // The sent pictures replace the whole album, so one that isn't sent is dropped.
    personOf(context.store, member).album = pictures.map(({ mediaLink }) => mediaLink)
    return { result: true }
  },
} satisfies Actions<'orgteacher'>
