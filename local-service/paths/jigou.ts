/*
 * Serves two requests at the level of the institution: adding a teacher and showing a short card
 * of a class. Adding goes from phone number to account to teacher record, reusing what exists, and
 * ends either in an invitation or in a new member. The card starts from a class hour and works out
 * its figures for that lesson's day.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../context'
import { placesIn } from '../rules/classes/classStudents'
import { lessonNumbers, timetableOf } from '../rules/classes/schedule'
import { expectedIn } from '../rules/fees/ledger'
import { requirePhone } from '../rules/staff/codes'
import { join, newUser } from '../rules/staff/members'
import { invite } from '../rules/staff/membership'
import { managerTags } from '../rules/staff/rights'
import { checkTeacherNames } from '../rules/staff/teachers'

export default {
  /** Who is a teacher already is invited. Anybody else is added, and sets the password of a new account by a code. */
  addTeach({ orgId, name, phone, aliasName: aliasname }, { store, requireTag, now }) {
    requireTag(orgId, ...managerTags, 'jiaowu_tag')
    requirePhone(phone)
    checkTeacherNames({ name, aliasName: aliasname })
    const account = store.users.find((user) => user.phone === phone)
    const known = store.teachers.find(({ userId }) => userId === account?.id)
    // A known teacher gets no id in the answer, since they are only invited here and no member is
    // made by this code.
    if (known) {
      invite(store, orgId, known, { name, aliasname })
      return {}
    }
    // An account can exist without a teacher record. It is then reused as it is, and only a new
    // one is marked isUnclaimed.
    const { id: userId } = account ?? store.users.add({ ...newUser(phone), isUnclaimed: true })
    const portraitLink = '/storage/app/headIco/teacher/female.png'
    const member = join(store, orgId, store.teachers.add({ userId, name, aliasname, sex: 0, portraitLink }), [])
    member.employmentDate = dateToStr(now)
    return { id: member.id }
  },

  /** The class behind a class hour, in short. */
  getClass({ classhourId }, { store, memberOf }) {
    const hour = store.classHours.get(classhourId)
    if (!hour) throw new Refused('该课时已被删除')
    const ownClass = store.classes.get(hour.classId)!
    // The institution is known only through the class, so membership can't be checked before the
    // class hour has been found.
    memberOf(ownClass.orgId)
    const timetable = timetableOf(store, ownClass)
    // The numbers run parallel to timetable.hours, so the position of the hour picks its number.
    const number = lessonNumbers(timetable)[timetable.hours.findIndex(({ id }) => id === hour.id)]
    const entries = expectedIn(store, hour)
    // Ages [4, 6] read '4-6岁'. Number 3 with the theme 素描 reads '第3课时 素描', and a missing part
    // drops out together with its space. orderNum is a part of courseNum, not an addition to it.
    return {
      name: ownClass.name,
      age: `${ownClass.age.join('-')}岁`,
      classNum: placesIn(store, ownClass.id, hour.date).length,
      mainTeachName: store.orgTeachers.get(ownClass.mainTeachId)?.aliasname ?? '',
      curCourseName: [number && `第${number}课时`, hour.theme].filter(Boolean).join(' '),
      courseNum: entries.length,
      orderNum: entries.filter(({ label }) => label === '预约试课').length,
    }
  },
} satisfies Actions<'jigou'>
