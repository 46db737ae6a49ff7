/*
 * Changes the password or the phone of the signed-in user. Both requests first require that the
 * given user id is the user's own, and store the new value only after their other checks have
 * passed.
 */
import { type Actions, Refused } from '../../context'
import { requirePhone, takeCode } from '../../rules/staff/codes'

export default {
  updatepassword({ userId, oldPassword, newPassword }, { user, requireSelf }) {
    requireSelf(userId)
    if (oldPassword !== user.pwd) throw new Refused('旧密码不正确')
    user.pwd = newPassword
    return {}
  },

  /** The teacher's institutions get the new number too. */
  modifybindingphone({ userId, phone, vercode }, { service, store, user, teacher, requireSelf }) {
    requireSelf(userId)
    requirePhone(phone)
    // The user's present number counts as taken too.
    if (store.users.find((each) => each.phone === phone)) throw new Refused('该手机号已被注册')
    takeCode(service, phone, { phone, code: vercode })
    store.users.add({ ...user, phone })
    for (const place of teacher ? store.orgTeachers.where('teacherId', teacher.id) : []) {
      store.orgTeachers.add({ ...place, phone })
    }
    return {}
  },
} satisfies Actions<'user'>
