import { CityService } from '@/service/reference/CityService'
import { chooseOnWheel } from './chooseOnWheel'

/** Names of province, city and district. */
export type Region = [province: string, city: string, area: string]

const names = (divisions: { name: string }[] = []) => divisions.map(({ name }) => name)
const findProvince = (name: string) => CityService.find((province) => province.name === name)
const findCity = (province: string, name: string) => findProvince(province)?.sub.find((city) => city.name === name)

/** Lets the user choose a district on three wheels, set to the given one; resolves with nothing on "取消". */
export const chooseRegion = (region: Region) =>
  chooseOnWheel<Region>({
    title: '选择行政区域',
    value: region,
    columns: [
      { options: names(CityService) },
      { options: (province: string) => names(findProvince(province)?.sub) },
      { options: (province: string, city: string) => names(findCity(province, city)?.sub) },
    ],
  })

/** For a school's address in an application; while it has none, the wheels start in Wuhan. */
export const chooseSchoolRegion = (region: Region) => chooseRegion(region[0] ? region : ['湖北省', '武汉市', '洪山区'])
