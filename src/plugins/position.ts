import { Geolocation } from '@capacitor/geolocation'
import { isPhone } from './device'
import { playedPosition } from './positionInBrowser'

export interface Position {
  /** In degrees. */
  latitude: number
  longitude: number
}

/** Where the phone is; fails with a code and a message where that can't be told. */
export async function currentPosition(): Promise<Position> {
  const played = isPhone ? null : await playedPosition()
  if (played) return played
  const { coords } = await Geolocation.getCurrentPosition({ enableHighAccuracy: true, timeout: 10_000 })
  return { latitude: coords.latitude, longitude: coords.longitude }
}
