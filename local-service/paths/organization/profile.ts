/*
 * Loads, saves and previews the public presentation of an institution. Both readers take the
 * texts, size ranges and courses from publicityOf, while name, number, logo, address and photos
 * come from the institution's own record. Saving splits the sent form the same way, but leaves the
 * photos alone, which updateorgmedia replaces.
 */
import { studentRanges, teacherRanges } from '@/records/orgDetail'
import { type Actions, Refused } from '../../context'
import { publicityOf } from '../../rules/feed/publicity'
import { isManager, managerTags } from '../../rules/staff/rights'
import { teachersOf } from '../../rules/staff/teachers'
import { addressText, ownAddress } from '../../rules/values/addresses'

export default {
  getOrgDetail({ orgId }, { store, memberOf }) {
    const member = memberOf(orgId)
    const org = store.orgs.get(orgId)!
    const told = publicityOf(store, org)
    // Only teachers in service can be chosen, and the one named as enrolment teacher is marked.
    // The same array serves both teacher lists of the answer.
    const teachers = teachersOf(store, { orgId, status: '在职老师' }).map(({ id, name, aliasname }) => ({
      orgTeacherId: id,
      orgTeacherName: name,
      orgTeacherAliasName: aliasname,
      isSelect: id === told.enrollTeacherId,
    }))
    return {
      orgId,
      orgName: org.name,
      orgCode: org.inviteCode,
      orgPhone: org.number,
      orgAddressId: org.addressId,
      orgAddress: addressText(store.addresses.get(org.addressId)),
      orgCreateTime: told.foundedAt ?? null,
      orgLogo: org.logoLink,
      orgInfo: told.slogan,
      orgIntro: told.intro,
      isOrgOpen: told.isOpen,
      orgMediaList: (org.photos ?? []).map((url) => ({ url })),
      orgTeacherNum: told.teacherRange,
      orgStuNum: told.studentRange,
      excellentCourseList: told.courses.map(({ id }) => ({ courseId: id })),
      orgTeacherList: teachers,
      enrollTeacherList: teachers,
      orgHasGrant: isManager(member),
    }
  },

  // The checks, ownAddress included, all come before the first assignment, so a refusal leaves the
  // institution's record as it was. New checks belong above that point too.
  setOrgDetail(sent, context) {
    const { store, now } = context
    const { orgId, orgName, orgLogo, orgAddressId } = sent
    context.requireTag(orgId, ...managerTags)
    const org = store.orgs.get(orgId)!
    // Repeated courses are dropped and the order is kept: 4, 7, 4 becomes 4, 7. Without a sent
    // list the result is empty.
    const courseIds = [...new Set(sent.excellentCourseList)]
    // The form sends a list, but only its first teacher is kept.
    const enrollTeacherId = sent.enrollTeacherList?.[0]
    // The client uses null for an unknown date and the record undefined; getOrgDetail turns it
    // back.
    const foundedAt = sent.orgCreateTime ?? undefined
    if (!orgName.trim()) throw new Refused('请输入机构名称')
    if (!orgLogo) throw new Refused('请选择机构logo')
    if (foundedAt && foundedAt > now.getTime()) throw new Refused('成立时间不能晚于今天')
    // A course that doesn't exist has no orgId to compare, so it is refused like one of another
    // institution.
    if (courseIds.some((id) => store.courses.get(id)?.orgId !== orgId)) throw new Refused('该课程不存在')
    const head = store.orgTeachers.get(enrollTeacherId)
    // Naming nobody is allowed; a named teacher must have a row here that isn't dismissed.
    if (enrollTeacherId && (head?.orgId !== orgId || head.isDismissed)) throw new Refused('招生主管不是本机构的老师')
    // A missing, zero, negative or unchanged id keeps the present address.
    if (orgAddressId && orgAddressId > 0 && orgAddressId !== org.addressId)
      org.addressId = ownAddress(context, orgAddressId)

    Object.assign(org, { name: orgName, number: sent.orgPhone ?? '', logoLink: orgLogo })
    // The object is replaced as a whole, so what isn't sent falls back to its default and not to
    // the earlier value. A field added to publicity must be listed here, or the next save drops
    // it.
    org.publicity = {
      isOpen: sent.isOrgOpen,
      slogan: sent.orgInfo ?? '',
      intro: sent.orgIntro ?? '',
      foundedAt,
      teacherRange: sent.orgTeacherNum ?? 0,
      studentRange: sent.orgStuNum ?? 0,
      courseIds,
      enrollTeacherId,
    }
    return true
  },

  getPreView({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    const org = store.orgs.get(orgId)!
    const { slogan, intro, teacherRange, studentRange, courses } = publicityOf(store, org)
    // Range 0, stored when no size was sent, is falsy and is filtered out below. The dot thus
    // appears only between two sizes, and one size alone stands without it.
    const sizes = [
      teacherRange && `老师${teacherRanges[teacherRange]}`,
      studentRange && `学生${studentRanges[studentRange]}`,
    ]
    // shareDescribe uses || because the slogan is saved as an empty string when missing; with ??
    // the intro would never take its place.
    return {
      pageName: org.name,
      isFree: !org.siteSnapshot,
      snapshot: org.siteSnapshot ? { originUrl: org.siteSnapshot } : undefined,
      orgLogo: org.logoLink,
      orgName: org.name,
      orgTSInfo: sizes.filter(Boolean).join(' · '),
      orgInfo: slogan,
      orgMediaList: (org.photos ?? []).map((orgMediaLink) => ({ orgMediaLink })),
      orgAddress: addressText(store.addresses.get(org.addressId)),
      orgPhone: org.number,
      excellentCourseList: courses.map(({ courseImg, name, courseInfo }) => ({
        courseLogo: courseImg,
        courseName: name,
        courseInfo,
      })),
      watchNum: org.siteViews ?? 0,
      enrollNum: org.siteBookings ?? 0,
      shareDescribe: slogan || intro || undefined,
    }
  },
} satisfies Actions<'organization'>
