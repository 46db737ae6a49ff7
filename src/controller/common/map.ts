/*
 * Geocodes a stored address and builds from the coordinates the URL of a static map picture, which
 * stays undefined until there is a place.
 */
import { computed } from 'vue'
import { settings } from '@/app/settings'
import { useLoaded } from '@/component/loading/useLoaded'
import { Failure, reqGet } from '@/service/remote/requests'

interface Search {
  result?: { location?: { lat: number; lng: number } }
}

async function findPlace() {
  // A missing entry counts as an empty text, so that "null" never gets into the address.
  const address = ['area', 'address'].map((entry) => localStorage.getItem(entry) ?? '').join('')
  const query = new URLSearchParams({ address, key: settings.mapKey })
  const reply = await reqGet<Search>(`${settings.mapHost}/ws/geocoder/v1/?${query}`)
  if (!reply) throw new Failure()
  // A reply without a result gives undefined and thus no picture; a missing reply throws.
  return reply.data.result?.location
}

/** A demonstration: the map around the place that the local storage names. */
export function mapCtrl() {
  const { value: place } = useLoaded(findPlace)
  const picture = computed(() => {
    const centre = place.value
    if (!centre) return undefined
    const query = new URLSearchParams({
      center: `${centre.lat},${centre.lng}`,
      zoom: '18',
      size: '600*600',
      key: settings.mapKey,
    })
    return `${settings.mapHost}/ws/staticmap/v2/?${query}`
  })
  return { picture, save: () => console.info(place.value) }
}
