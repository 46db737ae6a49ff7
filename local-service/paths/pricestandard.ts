import { type Action, type Context, Refused } from '../context'
import type { Id, PricePack, PriceStandard } from '../records'

type SentPack = Partial<PricePack> & { type?: '新增' | '修改' | '删除' }

function ownStandard({ store, memberOf }: Context, id: unknown): PriceStandard {
  const standard = store.priceStandards.get(id)
  if (!standard) throw new Refused('收费标准不存在或已被删除')
  memberOf(standard.orgId)
  return standard
}

/** One that the caller may change. */
function managedStandard(context: Context, id: unknown): PriceStandard {
  const standard = ownStandard(context, id)
  context.requireTag(standard.orgId, 'guanli_tag')
  return standard
}

const coursesWith = ({ store }: Context, { id }: PriceStandard) => store.courses.filter(({ spendId }) => spendId === id)

/** Carries out the marks that a changed list of packs comes with; a pack without a mark stays as it is stored. */
function changedPacks(stored: PricePack[], sent: SentPack[], newId: () => Id): PricePack[] {
  const packs = new Map(stored.map((pack) => [pack.id, pack]))
  for (const { type, id = newId(), ...fields } of sent) {
    if (type === '删除') packs.delete(id)
    else if (type === '新增' || (type === '修改' && packs.has(id))) packs.set(id, { ...fields, id })
  }
  return [...packs.values()]
}

/** What a standard holds after it was edited. */
function edited({ store }: Context, sent: Record<string, any>, stored?: PriceStandard) {
  const { name, isEnable, singleTryCoursePrice, unitPriceStandard, remarks } = sent
  if (!name) throw new Refused('请填写收费标准名称！')
  if (!(Number(unitPriceStandard) > 0)) throw new Refused('请填写单价标准！')
  const tryCoursePack = changedPacks(stored?.tryCoursePack ?? [], sent.tryCoursePack, store.newId)
  const pricePack = changedPacks(stored?.pricePack ?? [], sent.pricePack, store.newId)
  if (!pricePack.length) throw new Refused('请添加至少一个价格套餐！')
  return { name, isEnable, singleTryCoursePrice, unitPriceStandard, remarks, tryCoursePack, pricePack }
}

export default {
  getbyorg({ orgId }, context) {
    const { orgId: own } = context.memberOf(orgId)
    const standards = context.store.priceStandards.filter((standard) => standard.orgId === own)
    return {
      classPriceStand: standards.map((standard) => ({
        id: standard.id,
        name: standard.name,
        unitPrice: Number(standard.unitPriceStandard),
        isEnable: standard.isEnable,
        tryPacks: standard.tryCoursePack.map(({ name }) => name),
        pricePacks: standard.pricePack.map(({ name }) => name),
        courses: coursesWith(context, standard).map(({ name }) => name),
      })),
    }
  },

  getPricestandard({ priceStandardId }, context) {
    const standard = ownStandard(context, priceStandardId)
    return { ...standard, isOpenCourse: coursesWith(context, standard).some(({ isCourse }) => isCourse) }
  },

  addPricestandard(sent, context) {
    const { orgId } = context.requireTag(sent.orgId, 'guanli_tag')
    const { id } = context.store.priceStandards.add({ orgId, ...edited(context, sent) })
    return { id }
  },

  setPricestandard(sent, context) {
    const standard = managedStandard(context, sent.id)
    if (!sent.isEnable && coursesWith(context, standard).some(({ isCourse }) => isCourse)) {
      throw new Refused('该收费标准尚有开课中的课程，不可关闭！')
    }
    Object.assign(standard, edited(context, sent, standard))
    return { id: standard.id }
  },

  deleteStand({ idList }, context) {
    const standards = (idList as unknown[]).map((id) => managedStandard(context, id))
    const used = standards.find((standard) => coursesWith(context, standard).length)
    if (used) throw new Refused(`收费标准“${used.name}”已关联课程，不能删除`)
    for (const { id } of standards) context.store.priceStandards.remove(id)
    return true
  },

  /** A standard that has a pack of the same name already refuses the copy for all. */
  copyPricePack({ pricePackId, pricestandardIds }, context) {
    const { store } = context
    const source = store.priceStandards.find(({ pricePack }) => pricePack.some(({ id }) => id === Number(pricePackId)))
    const pack = source?.pricePack.find(({ id }) => id === Number(pricePackId))
    if (!source || !pack) throw new Refused('价格套餐不存在或已被删除')
    managedStandard(context, source.id)
    const targets = (pricestandardIds as unknown[]).map((id) => managedStandard(context, id))
    const taken = targets.find(({ pricePack }) => pricePack.some(({ name }) => name === pack.name))
    if (taken) throw new Refused(`收费标准“${taken.name}”已有同名的价格套餐`)
    for (const { pricePack } of targets) pricePack.push({ ...pack, id: store.newId() })
    return true
  },
} satisfies Record<string, Action>
