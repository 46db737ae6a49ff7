/*
 * Adds four institutions around the first one in the store and puts its headmaster into a
 * different relation with each: invited, applicant, former member, and former member who has
 * blocked it. It then adds the brands, some with an application from the first institution. The
 * first institution, its address and its headmaster's teacher record must exist beforehand.
 */
import type { BrandApplication, Org } from '../records'
import { join } from '../rules/staff/members'
import { applyTo } from '../rules/staff/membership'
import type { Store } from '../store'
import { addTeacher, addUser, allTags } from './people'

/**
 * The order decides the relation, because `seedNeighbours` takes them apart by position.
 */
const neighbours = [
  ['青禾书院', '顾青禾'],
  ['小海豚游泳馆', '江海'],
  ['蒲公英少儿英语', '白露'],
  ['乐动音乐教室', '钟乐'],
]

/**
 * A brand without a state has had no application.
 */
const brands: [name: string, state?: BrandApplication['state']][] = [
  ['童画森林', '已加入'],
  ['小舞星', '已申请'],
  ['墨香少年', '已拒绝'],
  ['跃动体能'],
]

/**
 * Makes an institution with its own user, address and headmaster, borrowing logo and address from
 * `like`.
 */
function addNeighbour(store: Store, like: Org, [name, headmaster]: string[], index: number): Org {
  // The index supplies the last digit, which keeps the number at eleven digits for up to nine
  // neighbours.
  const phone = `1370000800${index + 1}`
  const userId = addUser(store, phone).id
  const lifeareaName = `雄楚大道 ${120 + index * 35} 号`
  // The copied address has its id cleared, so that it becomes a record of its own and not the one
  // it was copied from.
  const org = store.orgs.add({
    name,
    logoLink: like.logoLink,
    addressId: store.addresses.add({ ...store.addresses.get(like.addressId)!, id: undefined, lifeareaName, userId }).id,
    number: phone,
    inviteCode: `8800001${index + 1}`,
    headMasterId: userId,
    isOpenPay: false,
    miniWebSite: '',
    posterWebSite: '',
    originTypeList: [],
  })
  // The alias is the first character of the name with 校长, so 江海 gives 江校长.
  addTeacher(store, userId, { phone, name: headmaster, aliasname: `${headmaster[0]}校长`, sex: 0, tags: allTags }, [
    org,
  ])
  return org
}

/** Other institutions, one for each way in which the main school's headmaster can stand to one, and the brands. */
export function seedNeighbours(store: Store, today: string) {
  const [main] = store.orgs
  const teacher = store.teachers.find(({ userId }) => userId === main.headMasterId)!
  const [inviting, appliedTo, left, blocked] = neighbours.map((each, index) => addNeighbour(store, main, each, index))
  store.invitations.add({ orgId: inviting.id, teacherId: teacher.id, name: teacher.name, aliasname: '林老师' })
  applyTo({ store, now: new Date(today) }, appliedTo, teacher)
  // Joined first and then dismissed, so a membership remains on record for both.
  for (const { id } of [left, blocked]) join(store, id, teacher, []).isDismissed = true
  teacher.blockedOrgIds = [blocked.id]
  inviting.inviterOrgId = main.id

  brands.forEach(([name, state], index) => {
    const brand = store.brands.add({ name, img: `/storage/app/promotion/brand${index}.png` })
    if (state) store.brandApplications.add({ orgId: main.id, brandId: brand.id, state })
  })
}
