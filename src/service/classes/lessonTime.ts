import { getMyDay } from '@/service/values/days'

/** When a class hour is held, short enough to stand beside its class: "12/16 周三 10:00-11:00". */
export const lessonTime = (day: string, span: string) => `${day.slice(5)} ${getMyDay(day)} ${span}`
