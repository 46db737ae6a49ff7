import { whileLoading } from '@/app/busy'
import { Alert } from '@/app/prompts'
import { currentPosition } from '@/plugins/position'
import { onReset, runState } from '@/service/session/runState'

/** Seconds for which the files of a headquarters lesson can be opened after the phone was found on the campus. */
const viewingTime = 5400
const earthRadius = 6378.137

/** The moment at which the viewing time is over; the campus, in degrees, and the radius around it in metres. */
export const viewing = runState(() => ({ endsAt: 0, latitude: 1, longitude: 1, secretRadius: 500 }))

/** Seconds of viewing time left. It follows the clock, as timers stand still while the phone sleeps. */
export const validTime = () => Math.max(0, Math.ceil((viewing.endsAt - Date.now()) / 1000))

/** The countdown of the viewing time; there is one at most. */
export let interval: ReturnType<typeof setInterval> | undefined

export const rad = (degrees: number) => (degrees * Math.PI) / 180

/** Metres between two points on the earth, to a tenth. */
export function getDistance(latitude1: number, longitude1: number, latitude2: number, longitude2: number): number {
  const a = rad(latitude1) - rad(latitude2)
  const b = rad(longitude1) - rad(longitude2)
  const haversine = Math.sin(a / 2) ** 2 + Math.cos(rad(latitude1)) * Math.cos(rad(latitude2)) * Math.sin(b / 2) ** 2
  return Math.round(2 * Math.asin(Math.sqrt(haversine)) * earthRadius * 10_000) / 10
}

export function stopHeadquartersValidTime() {
  clearInterval(interval)
  interval = undefined
}
onReset(stopHeadquartersValidTime)

function countDown() {
  if (validTime() > 0) return
  stopHeadquartersValidTime()
  startHeadquartersValidTime()
}

async function isOnCampus(): Promise<boolean> {
  try {
    const phone = await whileLoading('获取当前位置中。。。', currentPosition)
    const { latitude, longitude, secretRadius } = viewing
    return getDistance(phone.latitude, phone.longitude, latitude, longitude) < Math.abs(secretRadius)
  } catch (error) {
    const { code = '', message } = error as GeolocationPositionError
    Alert(`code: ${code}\nmessage: ${message}\n`)
    return false
  }
}

/**
 * Looks where the phone is. On the campus the viewing time begins anew, and this is done again when it is over;
 * elsewhere a time that has begun runs out.
 */
export async function startHeadquartersValidTime(): Promise<void> {
  if (!(await isOnCampus())) return
  viewing.endsAt = Date.now() + viewingTime * 1000
  stopHeadquartersValidTime()
  interval = setInterval(countDown, 1000)
}
