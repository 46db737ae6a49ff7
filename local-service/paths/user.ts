/*
 * Answers the requests about an account: signing in and out, registering, a new password, trying
 * the app out and cancelling. Both login and experience end in signIn, which settles the
 * institution, notes it on the user and hands out the ticket that logout later deletes. Where a
 * check fails, Refused is thrown before the user's record is changed.
 */
import { type Actions, Refused } from '../context'
import type { User } from '../records'
import { cancelAccount, cancellationObstacle } from '../rules/staff/cancellation'
import { requirePhone, takeCode } from '../rules/staff/codes'
import { joinWithAllRights, newUser, placesOf } from '../rules/staff/members'
import type { Service } from '../service'

/** Signs the user in, to the given institution or the last one. */
function signIn(service: Service, user: User, orgId = user.currentOrgId) {
  const { store } = service
  const teacher = store.teachers.find((each) => each.userId === user.id)
  const places = placesOf(store, teacher)
  // An institution that isn't among the user's places falls back to the first place: asked for 7
  // with places in 3 and 5, the user lands in 3. Without any place the stored institution stays as
  // it was, and the answer carries 0 and no tags.
  const place = places.find((each) => each.orgId === orgId) ?? places[0]
  if (place) user.currentOrgId = place.orgId
  const headedOrg = store.orgs.find((org) => org.headMasterId === user.id)
  return {
    ticket: service.signIn(user),
    id: user.id,
    mail: user.mail,
    posterText: user.posterText,
    isIosAuditAccount: user.isIosAuditAccount,
    phone: user.phone,
    isTeacher: teacher !== undefined,
    isHeadMaster: headedOrg !== undefined,
    headMasterOrgId: headedOrg?.id,
    teacherId: teacher?.id,
    orgTeacherId: place?.id,
    currentOrgId: place?.orgId ?? 0,
    tags: place ? [`org${place.orgId}`] : [],
    alias: `user${user.id}`,
  }
}

export default {
  getHeadmaster({ orgId }, { store, memberOf }) {
    const { headMasterId } = store.orgs.get(memberOf(orgId).orgId)!
    // The institution names its head by user id, not by teacher id, so the way to the name leads
    // from the user to the teacher and on to the place in this institution.
    const teacher = store.teachers.find(({ userId }) => userId === headMasterId)
    const place = placesOf(store, teacher).find((each) => each.orgId === orgId)
    if (!teacher || !place) throw new Refused('该机构暂无校长')
    const { id: orgTeacherId, name, aliasname: aliasName, phone } = place
    return { orgTeacherId, name, aliasName, phone, portraitLink: teacher.portraitLink }
  },

  login({ phone, pwd, orgId }, { service, store }) {
    const user = store.users.find((each) => each.phone === phone && each.pwd === pwd)
    if (!user) throw new Refused('手机号或密码错误')
    return signIn(service, user, orgId)
  },

  'register/check'({ phone }, { store }) {
    requirePhone(phone)
    return { exist: store.users.find((user) => user.phone === phone) !== undefined }
  },

  register({ phone, pwd, verCode }, { service, store }) {
    requirePhone(phone)
    // Checked here as well, since nothing obliges a client to call register/check first.
    if (store.users.find((user) => user.phone === phone)) throw new Refused('该账号已经注册！', 'USER_IS_EXIST_ERROR')
    takeCode(service, phone, verCode)
    return { phone: store.users.add(newUser(phone, pwd)).phone }
  },

  resetpassword({ phone, newPwd, verCode }, { service, store }) {
    const user = store.users.find((each) => each.phone === phone)
    if (!user) throw new Refused('该手机号尚未注册')
    takeCode(service, phone, verCode)
    user.pwd = newPwd
    return { phone }
  },

  /** Anyone with a phone may try everything in the first institution. */
  experience({ phone, verCode }, { service, store }) {
    takeCode(service, phone, verCode)
    const known = store.users.find((user) => user.phone === phone)
    // A phone that is already registered keeps its user and places; only a new one goes on to get
    // a guest teacher and a membership.
    if (known) return signIn(service, known)
    const user = store.users.add(newUser(phone))
    const portraitLink = '/storage/app/headIco/teacher/female.png'
    const teacher = store.teachers.add({ userId: user.id, name: '游客', aliasname: '游客', sex: 0, portraitLink })
    const [org] = store.orgs
    joinWithAllRights(store, org.id, teacher)
    return signIn(service, user)
  },

  autoLogin: ({ phone }, { store }) => store.users.find((user) => user.phone === phone) !== undefined,

  checkVersion: () => ({ mustUpdate: false, hasUpdate: false }),

  logout(_, { service, ticket }) {
    service.tickets.delete(ticket)
    return true
  },

  logOffCheck: (_, context) => ({ msg: cancellationObstacle(context) }),

  logoff({ pwd }, context) {
    if (pwd !== context.user.pwd) throw new Refused('登录密码错误')
    // Worked out again at the moment of cancelling, because the answer of logOffCheck may be out
    // of date by then.
    const obstacle = cancellationObstacle(context)
    if (obstacle) throw new Refused(obstacle)
    cancelAccount(context)
    return true
  },
} satisfies Actions<'user'>
