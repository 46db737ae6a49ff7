import { Geolocation } from '@capacitor/geolocation'
import { isPhone } from './device'
import { playedPosition } from './positionInBrowser'

export interface Position {
  /** In degrees. */
  latitude: number
  longitude: number
}

/**
 * Where the phone is, or was at most `maximumAge` milliseconds ago: indoors it may find no new position. Fails with a code
 * and a message where that can't be told.
 */
export async function currentPosition(maximumAge = 0): Promise<Position> {
  const played = isPhone ? null : await playedPosition()
  if (played) return played
  const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 10_000, maximumAge })
  return { latitude: coords.latitude, longitude: coords.longitude }
}
