import { divisions } from '@/service/reference/tables/divisions'

export interface District {
  name: string
}

export interface City {
  name: string
  sub: District[]
}

export interface Province {
  name: string
  type: number
  sub: City[]
}

function readProvince(block: string): Province {
  const [name, ...cities] = block.split('\n ')
  return {
    name,
    type: 1,
    sub: cities.map((line) => {
      const [city, ...districts] = line.split(' ')
      return { name: city, sub: districts.map((district) => ({ name: district })) }
    }),
  }
}

/** The provinces with their cities and districts, in the order of the official division codes. */
export const CityService: Province[] = divisions
  .trim()
  .split(/\n(?! )/)
  .map(readProvince)
