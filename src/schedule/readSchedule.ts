import type { ScheduleReply } from '@/records/classhour'
import { readMoment } from '@/service/values/days'

const inMilliseconds = ({ startTime, endTime }: Record<'startTime' | 'endTime', number | string>) => ({
  startTime: readMoment(startTime).getTime(),
  endTime: readMoment(endTime).getTime(),
})

/** A week as the grid takes it, from a reply whose times can be texts and whose lists can be left out. */
export const readSchedule = (reply: Partial<ScheduleReply<number | string>> | null): ScheduleReply => ({
  rooms: reply?.rooms ?? [],
  events: (reply?.events ?? []).map((event) => ({ ...event, ...inMilliseconds(event) })),
  duration: inMilliseconds(reply?.duration ?? { startTime: Number.NaN, endTime: Number.NaN }),
})
