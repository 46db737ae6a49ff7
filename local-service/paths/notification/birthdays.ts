/*
 * Records birthday cards for chosen students of an institution. All checks run before the first
 * card is added, so one student without a coming birthday refuses the whole request.
 */
import { type Actions, Refused } from '../../context'
import { cardNames } from '../../rules/students/birthdayCards'
import { comingBirthdays } from '../../rules/students/birthdays'

export default {
  /** A student gets one card for a birthday; a second one is passed over. */
  sendBirthdayWishes({ orgId, stuList, cardNum }, { store, now, memberOf }) {
    memberOf(orgId)
    // Cards are numbered from 1: number 1 reads index 0, and number 0 reads index -1, which finds
    // nothing and is refused.
    if (!cardNames[cardNum - 1]) throw new Refused('该贺卡不存在')
    if (!stuList.length) throw new Refused('请选择学员')
    const chosen = comingBirthdays(store, orgId, now).filter(({ student }) => stuList.includes(student.id))
    // Repeated ids count once, so a list of 7 and 7 needs one match.
    if (chosen.length < new Set(stuList).size) throw new Refused('所选学员近期不过生日')
    for (const { enrollId, day, isGreeted } of chosen) {
      if (!isGreeted) store.birthdayCards.add({ enrollId, day, cardNum, isOpened: false })
    }
    return true
  },
} satisfies Actions<'notification'>
