/*
 * Checks the table that CityService reads from its text: known districts are found under their
 * city, the provinces keep their order, and a municipality holds one city of its own name. A name
 * that isn't found makes the helpers throw, which fails the test as well.
 */
import { expect, test } from 'vitest'
import { CityService } from './CityService'

const cities = (province: string) => CityService.find(({ name }) => name === province)!.sub
const districts = (province: string, city: string) =>
  cities(province)
    .find(({ name }) => name === city)!
    .sub.map(({ name }) => name)

test.each([
  ['上海市', '上海市', '浦东新区'],
  ['湖北省', '武汉市', '洪山区'],
  ['河南省', '省直辖县级行政区划', '济源市'],
  ['河北省', '雄安新区', '雄安新区'],
  ['重庆市', '重庆市', '渝中区'],
  ['重庆市', '重庆市', '云阳县'],
  ['江苏省', '苏州市', '苏州工业园区'],
])('%s, %s, %s can be picked', (province, city, district) => {
  expect(districts(province, city)).toContain(district)
})

test('the provinces stand in code order, each with cities that have districts', () => {
  expect(CityService).toHaveLength(31)
  expect(CityService.slice(0, 3).map(({ name }) => name)).toEqual(['北京市', '天津市', '河北省'])
  expect(CityService.slice(0, 16).flatMap(({ sub }) => sub)).toHaveLength(168)
  // Collects the faulty cities instead of a yes or no, so that a failure names them.
  expect(
    CityService.flatMap(({ sub }) => sub).filter(({ sub }) => !sub.length || !sub.every(({ name }) => name)),
  ).toEqual([])
})

test('a municipality has one city entry of its own name', () => {
  for (const name of ['北京市', '天津市', '上海市', '重庆市'])
    expect(cities(name).map((city) => city.name)).toEqual([name])
})
