import { reactive } from 'vue'
import { settings } from '@/app/settings'
import { loadPicture } from '@/service/media/cut'
import { getLogin } from '@/service/remote/environment'
import { weekdayOf } from '@/service/values/days'
import type { Design } from './designs/layers'
import { lunarCalendar } from './lunarCalendar'

function today() {
  const date = new Date()
  const { gregorianYear, gregorianMonth, gregorianDay, lunarYearCn, lunarMonthCn, lunarDayCn } = lunarCalendar(date)
  const monthEn = date.toLocaleDateString('en-US', { month: 'long' })
  return {
    year: gregorianYear,
    month: gregorianMonth,
    day: gregorianDay,
    dateText: `${gregorianYear}/${gregorianMonth}/${gregorianDay}`,
    week: weekdayOf(date),
    weekE: ['Sun.', 'Mon.', 'Tues.', 'Wed.', 'Thurs.', 'Fri.', 'Sat.'][date.getDay()],
    monthEn,
    monthEnS: monthEn.slice(0, 3),
    lunarYear: `${lunarYearCn}年`,
    lunarDay: lunarMonthCn + lunarDayCn,
  }
}

/** What a template shows before the teacher changes anything. */
export const posterContent = (design: Design) => ({
  ...today(),
  img: `${settings.staticPictures}poster/${design.picture}`,
  showtext: design.text ?? getLogin.posterText,
  orgName: getLogin.orgName,
  orgLogo: getLogin.logoLink || settings.defaultLogo,
})

export type PosterContent = ReturnType<typeof posterContent>

export interface PosterCode {
  address: string
  /** The address is a finished picture of a code; otherwise it is a page, and the code is drawn here. */
  isPicture: boolean
}

/** The institution's QR code; `isKnown` resolves once it is clear which kind it is. */
export function usePosterCode() {
  const site = getLogin.posterWebSite
  const qrcode = reactive<PosterCode>({
    address: site.startsWith('/') ? location.origin + site : site,
    isPicture: false,
  })
  const isKnown = loadPicture(site).then(
    () => Object.assign(qrcode, { isPicture: true }),
    () => qrcode,
  )
  return { qrcode, isKnown }
}
