import type { Store } from '../store'

const streets = ['卓刀泉路', '鲁磨路', '民族大道', '珞狮路', '虎泉街', '关山大道']

/** The branch has premises of its own, and every teacher a home, all in the district of the main school. */
export function seedAddresses(store: Store) {
  const [main, branch] = store.orgs
  const near = (lifeareaName: string) =>
    store.addresses.add({ ...store.addresses.get(main.addressId)!, id: undefined, lifeareaName }).id
  branch.addressId = near('光谷大道 62 号')
  for (const [index, teacher] of [...store.teachers].entries())
    teacher.addressId = near(`${streets[index % streets.length]} ${17 + index * 12} 号`)
}
