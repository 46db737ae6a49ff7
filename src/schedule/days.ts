import type { ScheduledClasshour, ScheduleReply } from '@/records/classhour'
import { addDays, startOfDay } from '@/service/values/days'

const hourLong = 3_600_000

/** A class hour as it lies over the rows of its day: hours from the top, and hours long. */
export interface Box {
  event: ScheduledClasshour
  top: number
  height: number
}

export interface Day {
  date: Date
  /** The number of rows above it. */
  top: number
  /** The hours that are shown, each a row. */
  hours: number[]
  /** The boxes by the id of their room. */
  boxes: Map<string, Box[]>
}

/** A row for every hour that a class hour touches, the one in which it ends included; at least two. */
function hoursOf(times: readonly { from: number; to: number }[]): number[] {
  const hours = new Set<number>()
  for (const { from, to } of times) {
    for (let hour = Math.floor(from); hour <= Math.max(from, to); hour++) hours.add(hour)
  }
  if (!hours.size) return [10, 11]
  if (hours.size === 1) hours.add([...hours][0] + 1)
  return [...hours].sort((a, b) => a - b)
}

/** Longer class hours come later, so that they lie on top. */
function byRoom(boxes: Box[]): Day['boxes'] {
  const rooms: Day['boxes'] = new Map()
  boxes.sort((a, b) => a.height - b.height || Math.floor(a.top) - Math.floor(b.top))
  for (const box of boxes) {
    const id = String(box.event.roomId)
    rooms.set(id, [...(rooms.get(id) ?? []), box])
  }
  return rooms
}

/** The days from the first to the last with their class hours. */
export function layOutDays({ startTime, endTime }: ScheduleReply['duration'], events: ScheduledClasshour[]): Day[] {
  const days: Day[] = []
  let next = startOfDay(startTime)
  for (let top = 0; next.getTime() <= endTime; top += days.at(-1)!.hours.length) {
    const date = next
    next = addDays(date, 1)
    const times = events
      .filter((event) => event.startTime >= date.getTime() && event.startTime < next.getTime())
      .map((event) => ({
        event,
        from: (event.startTime - date.getTime()) / hourLong,
        to: (event.endTime - date.getTime()) / hourLong,
      }))
    const hours = hoursOf(times)
    const boxes = times.map(({ event, from, to }) => {
      const hour = Math.floor(from)
      return { event, top: hours.indexOf(hour) + from - hour, height: to - from }
    })
    days.push({ date, top, hours, boxes: byRoom(boxes) })
  }
  return days
}
