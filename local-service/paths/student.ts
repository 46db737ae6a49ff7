/*
 * Gathers what the page of one student shows: basic facts, family, present and past classes, and
 * charges. The enrollment found from organisation and student leads to the rest, and one value of
 * today is used for all of it.
 */
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../context'
import { chargeOverviews } from '../rows/chargeOverviews'
import { childInfo, familyOf } from '../rows/students'
import { studentTabs } from '../rows/studentTabs'
import { timeLinesOf } from '../rows/wizards'
import { enrollmentIn } from '../rules/students/students'

export default {
  getstudentinfobystudentidandorgid({ orgId, studentId }, { store, staffOf, now }) {
    const member = staffOf(orgId)
    const enrollment = enrollmentIn(store, orgId, studentId)
    // The defaults replace only undefined, so grade and classes are texts even for a student
    // without them.
    const { schoolName, gradeName: grade = '', className: classes = '' } = store.students.get(studentId)!
    const today = dateToStr(now)
    const { classBasicInfo, classHistoryBasicInfo } = studentTabs(store, enrollment.id, member, today)
    const leftTag = enrollment.state === '流失'
    // The time lines of a past class are joined into one text: two lines a and b become a|b. The
    // lookup expects the class record to still exist.
    return {
      stuBasicInfo: { ...childInfo(store, enrollment, today), leftTag, schoolName, grade, classes },
      fMemberInfoList: familyOf(store, enrollment),
      classBasicInfo,
      classHistoryBasicInfo: classHistoryBasicInfo.map(({ classesId, classname }) => ({
        classesId,
        classname,
        dateTime: timeLinesOf(store.classes.get(classesId)!).join('|'),
      })),
      cardList: chargeOverviews(store, enrollment.id, today),
    }
  },
} satisfies Actions<'student'>
