/*
 * Lists the brands with the state of an organisation's application to each, and files such
 * applications. Both actions look up the application by organisation and brand.
 */
import { type Actions, Refused } from '../../context'
import type { Id } from '../../records'
import type { Store } from '../../store'

const applicationOf = (store: Store, orgId: Id, brandId: Id) =>
  store.brandApplications.where('orgId', orgId).find((application) => application.brandId === brandId)

export default {
  getBrandList({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    return {
      brandList: [...store.brands].map((brand) => ({
        ...brand,
        state: applicationOf(store, orgId, brand.id)?.state ?? '',
      })),
    }
  },

  /** Who was refused may apply again. */
  joinBrand({ orgId, brandId }, { store, requireTag }) {
    requireTag(orgId, 'boss_tag', 'ceo_tag')
    if (!store.brands.get(brandId)) throw new Refused('该品牌不存在')
    const earlier = applicationOf(store, orgId, brandId)
    // The state becomes part of the message, such as 本机构已申请该品牌.
    if (earlier && earlier.state !== '已拒绝') throw new Refused(`本机构${earlier.state}该品牌`)
    // The refused application's id is used again, so it is replaced and applicationOf doesn't find
    // the old refusal first.
    store.brandApplications.add({ id: earlier?.id, orgId, brandId, state: '已申请' })
    return { result: true }
  },
} satisfies Actions<'headquarters'>
