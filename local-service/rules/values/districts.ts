import { CityService } from '@/service/reference/CityService'

/** Every district, numbered in the order of the table of divisions. */
export const districts = CityService.flatMap((province) =>
  province.sub.flatMap((city) =>
    city.sub.map(({ name }) => ({ province: province.name, city: city.name, area: name })),
  ),
).map((district, index) => ({ districtId: index + 1, ...district }))
