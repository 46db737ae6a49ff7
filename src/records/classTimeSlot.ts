/** One weekly slot of a class. */
export interface ClassTimeSlot {
  /** One-character names, "一" to "日". */
  week: string[]
  /** HH:mm */
  startTime: string
  endTime: string
}

/** A slot as the weekly timetable editor takes it and hands it back. */
export interface SlotSummary {
  /** "每天", or the days' names run together, such as "周一周三". */
  weeks: string
  beginTime: string
  endTime: string
}

/** One day of a slot. */
export interface SlotDay {
  /** Such as "周一". */
  weekday: string
  beginTime: string
  endTime: string
}
