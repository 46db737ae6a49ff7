import type { IncomingMessage, ServerResponse } from 'node:http'
import { box, line, picture } from './artwork/svg'

/** Latitude, longitude, and what the map service says of the place. */
const places: [number, number, province: string, city: string, district: string, street: string][] = [
  [30.51, 114.4, '湖北省', '武汉市', '洪山区', '珞喻路 88 号'],
  [30.58, 114.29, '湖北省', '武汉市', '江汉区', '中山大道 700 号'],
  [39.96, 116.3, '北京市', '北京市', '海淀区', '中关村大街 59 号'],
  [31.23, 121.47, '上海市', '上海市', '黄浦区', '人民大道 100 号'],
  [23.02, 113.75, '广东省', '东莞市', '', '鸿福路 99 号'],
  [22.54, 114.06, '广东省', '深圳市', '福田区', '福中路 16 号'],
  [30.66, 104.06, '四川省', '成都市', '青羊区', '人民中路一段 16 号'],
]

function nearestTo(location: string) {
  const [latitude, longitude] = location.split(',').map(Number)
  const distance = ([north, east]: (typeof places)[number]) => Math.hypot(north - latitude, east - longitude)
  const [, , province, city, district, street_number] = places.reduce((a, b) => (distance(b) < distance(a) ? b : a))
  return { address_component: { province, city, district, street_number } }
}

/** The known place in the city that the address names, else the first. */
function positionOf(address: string) {
  const [lat, lng] = places.find(([, , , city]) => address.includes(city)) ?? places[0]
  return { location: { lat, lng } }
}

/** Every place looks alike from above. */
const streets = picture(
  600,
  600,
  box(0, 0, 600, 600, '#eeebe4'),
  box(350, 130, 170, 190, '#cfe8c4'),
  line('M0 520Q300 440 600 560', '#b5d8f2', 44),
  line('M0 120H600M0 330H600M170 0V600M340 0V600M530 0V600', '#fff', 18),
)

/** Plays the public map service: the known place nearest to a position, the position of an address, and a map. */
export function serveMap(request: IncomingMessage, response: ServerResponse, next: () => void) {
  const { pathname, searchParams } = new URL(request.url!, 'http://local')
  if (pathname === '/ws/staticmap/v2/') return response.writeHead(200, { 'content-type': 'image/svg+xml' }).end(streets)
  if (pathname !== '/ws/geocoder/v1/') return next()
  const address = searchParams.get('address')
  const result = address === null ? nearestTo(searchParams.get('location') ?? '') : positionOf(address)
  response.writeHead(200, { 'content-type': 'application/json; charset=utf-8' })
  response.end(JSON.stringify({ status: 0, result }))
}
