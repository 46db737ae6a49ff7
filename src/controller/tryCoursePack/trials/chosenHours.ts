import type { ParamsOf } from '#contracts/index'
import type { Id } from '@/records/id'
import type { NamedClasshour } from '@/records/teaching'
import type { ChosenHour } from '@/records/trial'
import { lessonTime } from '@/service/classes/lessonTime'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { isSame } from '@/service/text/listHelpers'
import { addDays, dateToStr, dayLength, mondayOf } from '@/service/values/days'
import { written } from '@/service/values/written'

type Wanted = Omit<ParamsOf<'/newEnroll/getAppointCourseList'>, 'orgId' | 'enrollId'>

export const filterOf = (pricestandardIdList: Id[] = []) => ({
  pricestandardIdList,
  courseIdList: [] as Id[],
  classIdList: [] as Id[],
})

/** Monday and Sunday of the week so many after this one; both empty for this one. */
export function weekBounds(week: number) {
  const day = (offset: number) => (week ? dateToStr(addDays(mondayOf(new Date()), week * 7 + offset)) : '')
  return { minTime: day(0), maxTime: day(6) }
}

const weekOf = (day: string) => Math.round((mondayOf(day).getTime() - mondayOf(new Date()).getTime()) / dayLength / 7)

/** The class hours that are offered to the student, day by day, each with its own date. */
export async function offeredDays(enrollId: Id, wanted: Wanted) {
  const { result } = await req('/newEnroll/getAppointCourseList', { orgId: getLogin.orgId, enrollId, ...wanted })
  return result.map(({ datatime, classhourList = [] }) => {
    const classDate = datatime.split(' ')[1]
    return { datatime, classhourList: classhourList.map((row) => ({ ...row, classDate, timeDuration: row.time })) }
  })
}

export const idsOf = (hours: readonly NamedClasshour[]) => hours.map(({ classhourId }) => classhourId)

export const hourText = ({ className, classDate, timeDuration }: NamedClasshour) =>
  `${lessonTime(classDate, timeDuration)} ${className}`

/**
 * Refuses to book trial lessons in class hours of which a colleague has moved one, or taken it out. `follow` first hears
 * of those that are left, as they are by now, so that the next tap counts.
 */
export async function refuseIfMoved(
  enrollId: Id,
  shown: readonly NamedClasshour[],
  follow: (stored: ChosenHour[]) => void,
) {
  await askIfUnanswered('/enrollaudition/newEnrollAudition', enrollId)
  const weeks = [...new Set(shown.map(({ classDate }) => weekOf(classDate)))]
  const days = await Promise.all(
    weeks.map((week) => offeredDays(enrollId, { seachValue: '', ...weekBounds(week), ...filterOf() })),
  )
  const offered = days.flat().flatMap(({ classhourList }) => classhourList)
  const stored = shown.map((hour) => offered.find(({ classhourId }) => isSame(classhourId, hour.classhourId)))
  const [before, now] = [shown, stored].map((hours) => hours.map((hour) => hour && hourText(hour)))
  if (written(before) !== written(now)) follow(stored.filter((hour) => !!hour))
  for (const [index, text] of now.entries()) {
    refuseIfChanged(before[index], text, text ? `该课时（现为${text}）` : before[index]!)
  }
}
