import { type Action, Refused } from '../service'

export default {
  login({ phone, pwd, orgId }, { service, store }) {
    const user = store.users.find((each) => each.phone === phone && each.pwd === pwd)
    if (!user) throw new Refused('手机号或密码错误')
    const teacher = store.teachers.find((each) => each.userId === user.id)
    const places = store.orgTeachers.filter((each) => each.teacherId === teacher?.id && !each.isDismissed)
    const place = places.find((each) => each.orgId === Number(orgId ?? user.currentOrgId)) ?? places[0]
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
  },

  autoLogin: ({ phone }, { store }) => store.users.find((user) => user.phone === String(phone)) !== undefined,

  checkVersion: () => ({ mustUpdate: false, hasUpdate: false }),

  logout: () => true,
} satisfies Record<string, Action>
