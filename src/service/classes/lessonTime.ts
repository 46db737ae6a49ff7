import { getMyDay } from '@/service/values/days'

/**
 * When a class hour is held, as the service writes it too: "2026/12/16 周三 10:00-11:00". One that is planned by date
 * alone has no times: "2026/12/16 周三".
 */
export const fullLessonTime = (day: string, span: string) => `${day} ${getMyDay(day)} ${span}`.trimEnd()

/** The same without its year, short enough to stand beside its class. */
export const lessonTime = (day: string, span: string) => fullLessonTime(day, span).slice(5)
