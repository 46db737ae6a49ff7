import { button, list, type People } from '../sections'
import type { Service } from '../service'

/** Where a browser is made to believe that it is; at none of them it tells its own position. */
const places = {
  校区内: { latitude: 30.511, longitude: 114.401 },
  远离校区: { latitude: 30.58, longitude: 114.29 },
  浏览器的真实位置: null,
}
type Place = keyof typeof places

const chosen = new WeakMap<Service, Place>()
const placeOf = (service: Service) => chosen.get(service) ?? '浏览器的真实位置'

export function movePhone(service: Service, { place }: { place: Place }) {
  chosen.set(service, place)
  return `手机位置：${place}`
}

/** The app asks this while it runs in a browser. */
export const readPosition = (service: Service) => places[placeOf(service)]

export default {
  side: '手机',
  title: '手机位置',
  sections: (service) => [
    list(
      '手机在哪里',
      (Object.keys(places) as Place[]).map((place) =>
        place === placeOf(service)
          ? { text: place, value: '当前' }
          : { text: place, buttons: [button('设为当前位置', movePhone, { place })] },
      ),
      '',
    ),
  ],
} satisfies People
