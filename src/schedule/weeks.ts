/*
 * Captions a week by its Monday and Sunday.
 */
import { addDays, dateToStr, mondayOf } from '@/service/values/days'

export const thisWeek = '本周'

/** As 2019/03/04——2019/03/10; the current week has a name. */
export function weekCaption(moment: Date | number): string {
  const monday = mondayOf(moment)
  // Distinct Date objects are never equal by ===, so their times are compared.
  if (monday.getTime() === mondayOf(Date.now()).getTime()) return thisWeek
  return [monday, addDays(monday, 6)].map(dateToStr).join('——')
}
