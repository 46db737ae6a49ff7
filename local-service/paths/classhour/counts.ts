/*
 * Reports the lessons of each teacher over a period and the students' consumed lessons by month.
 * The production rules supply lessons and counts, while the code here checks the tags, narrows the
 * rows and adds up.
 */
import type { ClasshourCount } from '@/records/reports'
import type { Actions } from '../../context'
import { type Counts, consumersOf, countLessons, countsBy, lessonsIn } from '../../rules/finance/production'
import { isManager, managerTags } from '../../rules/staff/rights'
import { daysOf, monthSums, periodOf } from '../../rules/values/months'

/**
 * Puts the ending on each key, so { a: 3 } with Sum becomes { aSum: 3 }. The cast restores the key
 * names, which Object.fromEntries loses.
 */
const named = <Ending extends 'Num' | 'Sum'>(counts: Counts, ending: Ending) =>
  Object.fromEntries(Object.entries(counts).map(([name, count]) => [name + ending, count])) as Record<
    `${ClasshourCount}${Ending}`,
    number
  >

/**
 * Keyed by countType; 请假 is in none of the lists, so a leave is not counted.
 */
const countedStates = { 1: ['出勤', '旷课'], 2: ['出勤'], 3: ['旷课'] }

export default {
  /** Who is no manager gets his own row only. */
  teacherClshCount(sent, { store, requireTag }) {
    const member = requireTag(sent.orgId, ...managerTags, 'jx_kexiao_tag')
    return {
      clshCountList: countLessons(store, sent.orgId, periodOf(sent), sent.searchName, sent.isContainsAudi)
        .filter(({ teacher }) => isManager(member) || teacher.id === member.id)
        .map(({ teacher, classes }) => {
          // Adds each count over the teacher's classes: 2 in one and 3 in another give 5.
          const sums = countsBy((name) => classes.reduce((sum, { counts }) => sum + counts[name], 0))
          return {
            orgTeacherId: teacher.id,
            teacherAlisaName: teacher.aliasname,
            ...named(sums, 'Sum'),
            classNameAndCountList: classes.map(({ name, counts }) => ({ className: name, ...named(counts, 'Num') })),
          }
        }),
    }
  },

  xiaoKeCount(sent, { store, requireTag }) {
    requireTag(sent.orgId, ...managerTags, 'jiaowu_all_tag')
    // Counts students and not lessons: two lessons with 5 and 4 matching students give 9.
    const counted = (lessons: ReturnType<typeof lessonsIn>) =>
      lessons
        .flatMap((hour) => consumersOf(store, hour))
        .filter(({ state }) => countedStates[sent.countType].includes(state)).length
    return { xiaoKeCountList: monthSums(sent, lessonsIn(store, sent.orgId, daysOf(sent)), counted) }
  },
} satisfies Actions<'classhour'>
