/*
 * Shows the birthdays of an institution's people: the coming ones as reminders, and a record of
 * all with the cards given. Students and teachers are first brought into the common form `Person`
 * with their cards, so that the later steps treat them alike. The record is then filtered, sorted,
 * cut into a page and grouped by day or by age, in this order.
 */
import type { BirthdayGroup, BirthdayRecord } from '@/records/birthday'
import { addDays, dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import type { BirthdayCard, Id, Student } from '../../records'
import { teachersOf } from '../../rules/staff/teachers'
import { ageOn, comingBirthdays } from '../../rules/students/birthdays'
import { sexText } from '../../rules/students/students'
import type { Store } from '../../store'

type Person = Pick<Student, 'name' | 'aliasname' | 'sex' | 'birthday' | 'portraitLink'> & {
  cards: readonly BirthdayCard[]
}

/**
 * Cuts by position, so the day needs two-digit months and days: 2015/03/08 gives 03月08日.
 */
const monthAndDay = (day: string) => `${day.slice(5, 7)}月${day.slice(8)}日`

const peopleOf = {
  学员: (store: Store, orgId: Id): Person[] =>
    store.enrollments
      .where('orgId', orgId)
      .filter(({ state }) => state !== '流失')
      .map(({ id, stuId }) => ({ ...store.students.get(stuId)!, cards: store.birthdayCards.where('enrollId', id) })),
  老师: (store: Store, orgId: Id): Person[] =>
    teachersOf(store, { orgId, status: '在职老师' }).flatMap(({ id, teacherId, name, aliasname }) => {
      // A teacher without a birthday is left out, as neither an age nor a day could be shown. The
      // names come from his entry at the institution and override those of the teacher record.
      const teacher = store.teachers.get(teacherId)
      if (!teacher?.birthday) return []
      return {
        ...teacher,
        name,
        aliasname,
        birthday: teacher.birthday,
        cards: store.birthdayCards.where('orgTeacherId', id),
      }
    }),
}

/** A card counts until a month before the next birthday. */
function recordOf({ name, aliasname, sex, birthday, portraitLink, cards }: Person, today: string): BirthdayRecord {
  // On 2024/12/01 this gives 2024/01/01: a card from that day still counts, one from 2023/12/31
  // doesn't.
  const since = addDays(today, -335)
  const card = cards.findLast(({ day }) => day >= since)
  // `receive` is 未查收 also for someone who was given no card, so filtering by it finds these people
  // too.
  return {
    portrait: portraitLink,
    stuName: name,
    aliasName: aliasname,
    sex: sexText(sex),
    age: ageOn(birthday, today),
    birthDay: birthday,
    status: card ? '已赠送' : '未赠送',
    receive: card?.isOpened ? '已查收' : '未查收',
  }
}

export default {
  birthdayRemind({ orgId }, { store, now, memberOf }) {
    memberOf(orgId)
    const respList = comingBirthdays(store, orgId, now).map(({ student, day, isGreeted }) => ({
      stuId: student.id,
      stuName: student.name,
      birthday: monthAndDay(day),
      headImg: student.portraitLink,
      hasSend: isGreeted,
    }))
    return { respList }
  },

  birthdayRecord({ orgId, type, month, filterType, search, page, num, status, receive }, { store, now, memberOf }) {
    memberOf(orgId)
    // `filterType` holds two choices: its beginning says whether to go by age, its end whether to
    // go downwards.
    const isByAge = filterType.startsWith('年龄')
    // A `status` or `receive` that wasn't sent is replaced by the row's own value and so lets
    // every row through. Equal ages are ordered by month and day.
    const found = peopleOf[type](store, orgId)
      .map((person) => recordOf(person, dateToStr(now)))
      .filter(
        (row) =>
          (month === '全部' || Number(row.birthDay.slice(5, 7)) === Number(month)) &&
          [row.stuName, row.aliasName].some((name) => name.includes(search)) &&
          row.status === (status ?? row.status) &&
          row.receive === (receive ?? row.receive),
      )
      .sort((a, b) => (isByAge && a.age - b.age) || a.birthDay.slice(5).localeCompare(b.birthDay.slice(5)))
    // Turns the whole list around, so the days within one age run backwards as well.
    if (filterType.endsWith('降序')) found.reverse()

    const workRecords: Required<BirthdayGroup>[] = []
    const by = isByAge ? 'age' : 'daySummary'
    // Grouping comes after the page is cut, so a group can continue on the next page, and
    // `wholeNum` counts people rather than groups.
    for (const row of found.slice((page - 1) * num, page * num)) {
      const head = { daySummary: monthAndDay(row.birthDay), age: row.age }
      const last = workRecords.at(-1)
      // Comparing with the last group is enough, because sorting has put equal rows side by side.
      // In a group by day, the `age` is that of its first person.
      if (last?.[by] === head[by]) last.personalWorkRecords.push(row)
      else workRecords.push({ ...head, personalWorkRecords: [row] })
    }
    return { wholeNum: found.length, workRecords }
  },
} satisfies Actions<'enroll'>
