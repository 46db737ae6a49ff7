import type { ScheduleReply } from '@/records/classhour'

const inMilliseconds = ({ startTime, endTime }: Record<'startTime' | 'endTime', number | string>) => ({
  startTime: new Date(startTime).getTime(),
  endTime: new Date(endTime).getTime(),
})

/** A week as the grid takes it, from a reply whose times can be texts and whose lists can be left out. */
export const readSchedule = (reply: Partial<ScheduleReply<number | string>> | null): ScheduleReply => ({
  rooms: reply?.rooms ?? [],
  events: (reply?.events ?? []).map((event) => ({ ...event, ...inMilliseconds(event) })),
  duration: inMilliseconds(reply?.duration ?? { startTime: Number.NaN, endTime: Number.NaN }),
})
