/*
 * Finds a district's id by its exact area name and refuses a name that is not listed.
 */
import { type Actions, Refused } from '../context'
import { districts } from '../rules/values/districts'

export default {
  getbyname({ name }) {
    const district = districts.find(({ area }) => area === name)
    if (!district) throw new Refused('该行政区域不存在')
    return { areaAdmin: { id: district.districtId } }
  },
} satisfies Actions<'areaadmin'>
