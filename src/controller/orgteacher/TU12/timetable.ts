import type { ScheduledClasshour, ScheduleReply } from '@/records/classhour'
import { showAges } from '@/service/classes/ageRange'
import { isSame } from '@/service/text/listHelpers'
import { addDays, format, startOfDay, timeOf, weekdayNames } from '@/service/values/days'

/** What a picture says of a class hour beside class, time and room. With the students, each room has a picture. */
export interface TimetableContent {
  tableCreateAge: boolean
  tableCreateTeach: boolean
  tableCreateStu: boolean
}

export interface TimetablePicture {
  title: string
  time: { weekDay: string; date: string }[]
  /** Each with the class hours of the seven days. */
  room: { name: string; classHours: ReturnType<typeof entryOf>[][] }[]
}

const inPairs = (names: string[]) =>
  names.flatMap((name, index) => (index % 2 ? [] : `${name} ${names[index + 1] ?? ''}`))

function entryOf(hour: ScheduledClasshour, { tableCreateAge, tableCreateTeach, tableCreateStu }: TimetableContent) {
  const teachName = tableCreateTeach ? hour.teacherName : ''
  const ages = tableCreateAge ? showAges([hour.ageMin, hour.ageMax]) : ''
  return {
    time: [hour.startTime, hour.endTime].map(timeOf).join('-'),
    name: hour.className,
    details: tableCreateTeach || tableCreateAge ? `${teachName}  ${ages}` : '',
    stuNames: tableCreateStu ? inPairs(hour.stuNames) : [],
  }
}

/** The pictures of a week; none where no room has a name. A class hour that runs past midnight is on no day. */
export function createTimeTable(
  orgName: string,
  { rooms, duration, events }: ScheduleReply,
  content: TimetableContent,
): TimetablePicture[] {
  const monday = startOfDay(duration.startTime)
  const startOf = (day: number) => addDays(monday, day).getTime()
  const time = weekdayNames.map((weekDay, day) => ({ weekDay, date: format(addDays(monday, day), 'M/d') }))
  const title = `${orgName}课表(${time[0].date}-${time[6].date})`

  const inOrder = [...events].sort((a, b) => a.startTime - b.startTime)
  const room = rooms
    .filter(({ name }) => name)
    .map(({ id, name }) => ({
      name,
      classHours: time.map((_, day) =>
        inOrder
          .filter(
            (hour) => isSame(hour.roomId, id) && hour.startTime >= startOf(day) && hour.endTime <= startOf(day + 1),
          )
          .map((hour) => entryOf(hour, content)),
      ),
    }))

  if (content.tableCreateStu) return room.map((each) => ({ title, time, room: [each] }))
  return room.length ? [{ title, time, room }] : []
}
