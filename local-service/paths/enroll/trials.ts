/*
 * Lists the students who could be added to one class hour for a trial. Those with an entry in the
 * hour are taken out first; the rest are grouped by state and given as short rows.
 */
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import { entriesOf } from '../../rules/fees/ledger'
import { ownHours } from '../../rules/recruitment/trialBookings'
import { ageOn } from '../../rules/students/birthdays'
import { sexText } from '../../rules/students/students'

export default {
  /** Those who aren't lost and aren't in the class hour: leads first, and the latest of them first. */
  getOrderTryCourseStu({ orgId, classhourId }, context) {
    const { store, now } = context
    context.staffOf(orgId)
    const [hour] = ownHours(context, orgId, [classhourId])
    const present = new Set(entriesOf(store, hour).map(({ enrollId }) => enrollId))
    const others = store.enrollments
      .where('orgId', orgId)
      .filter(({ id }) => !present.has(id))
      .reverse()
    // The order of this array sets the order of the list, and a state that isn't named here drops
    // out. With flatMap each group keeps the reversed order of others.
    const stuList = ['潜在', '在读']
      .flatMap((wanted) => others.filter(({ state }) => state === wanted))
      .map(({ id: enrollId, stuId }) => {
        const { name, aliasname, birthday, sex, portraitLink } = store.students.get(stuId)!
        const age = ageOn(birthday, dateToStr(now))
        return { enrollId, stuName: name, stuAliasname: aliasname, age, sex: sexText(sex), portraitLink }
      })
    return { stuList }
  },
} satisfies Actions<'enroll'>
