import { type Actions, Refused } from '../../context'
import { cardFor, cardNames, nextBirthday } from '../../rules/birthdayCards'
import { comingBirthdays } from '../../rules/birthdays'
import { dayOf } from '../../rules/days'
import { enrollmentIn } from '../../rules/students'

export default {
  /** A student gets one card for a birthday; a second one is passed over. */
  sendBirthdayWishes({ orgId, stuList, cardNum }, { store, now, memberOf }) {
    memberOf(orgId)
    if (!cardNames[cardNum - 1]) throw new Refused('该贺卡不存在')
    if (!stuList.length) throw new Refused('请选择学员')
    const chosen = comingBirthdays(store, orgId, now).filter(({ id }) => stuList.includes(id))
    if (chosen.length < new Set(stuList).size) throw new Refused('所选学员近期不过生日')
    for (const { id, birthday } of chosen) {
      const enrollId = enrollmentIn(store, orgId, id).id
      const day = nextBirthday(birthday, dayOf(now))
      if (!cardFor(store, enrollId, day)) store.birthdayCards.add({ enrollId, day, cardNum, isOpened: false })
    }
    return true
  },
} satisfies Actions<'notification'>
