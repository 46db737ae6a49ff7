/*
 * Keeps an org's fee standards with their price packs, while trial packs live in a table of their
 * own and refer to a standard by id. Saving therefore has two halves: `readTrialPacks` runs first
 * and returns a function, which is called once the standard itself has been written. Price packs
 * arrive with marks and are merged by `changedPacks` into the stored list. Deleting and copying
 * check every record involved before they change one.
 */
import type { ReceivedOf } from '#contracts/index'
import { yuanText } from '@/service/fees/money'
import { type Actions, type Context, Refused } from '../../context'
import type { Id, PricePack, PriceStandard } from '../../records'
import { editedTrialPack } from '../../rows/trials'
import { managedIn, ownIn } from '../../rules/fees/priceStandards'
import { readTrialPacks, trialPacksOf } from '../../rules/recruitment/trialPacks'

type SentStandard = ReceivedOf<'/pricestandard/addPricestandard'>
type SentPricePack = SentStandard['pricePack'][number]

const managedStandard = (context: Context, id: Id) => managedIn(context, context.store.priceStandards, id)

/**
 * Goes by the `spendId` on the course, since a standard holds no list of its courses.
 */
const coursesWith = ({ store }: Context, { id }: PriceStandard) => store.courses.filter(({ spendId }) => spendId === id)

/**
 * The mark and `firstAdd` belong to the edit and not to the pack, so they are left out of what is
 * stored.
 */
function readPricePack({ type: _mark, firstAdd: _isNew, ...pack }: SentPricePack, id: Id): PricePack {
  const { name, price, originalPrice, validTime } = pack
  // Blank counts become 0, so the sums and comparisons that follow work on numbers.
  const [buyNum, giveNum] = [pack.buyNum || 0, pack.giveNum || 0]
  if (!name.trim() || !price || !originalPrice) throw new Refused('请填写价格套餐的名称和价格！')
  // Texts would compare by character, putting '1000' below '900', hence the conversion.
  if (Number(price) > Number(originalPrice)) throw new Refused('优惠后价格不可大于原价！')
  if (buyNum > 999 || giveNum > 999) throw new Refused('课时数量不能超过999次')
  // Either count, bought or given, is enough; with neither, the pack needs a time limit.
  if (!buyNum && !giveNum && validTime === '无期限') throw new Refused('请填写购买或赠送课时或选择有效时长！')
  return { ...pack, id, buyNum, giveNum }
}

/** Carries out the marks that a changed list of packs comes with; a pack without a mark stays as it is stored. */
function changedPacks({ store }: Context, stored: PricePack[], sent: SentPricePack[]): PricePack[] {
  // Edits a copy in which changed packs keep their place and new ones go to the end. Stored packs
  // that weren't sent at all remain too.
  const packs = new Map(stored.map((pack) => [pack.id, pack]))
  for (const pack of sent) {
    const { type, id } = pack
    if (type === '新增') {
      const added = readPricePack(pack, store.newId())
      packs.set(added.id, added)
    } else if (id !== undefined && packs.has(id)) {
      // Deleting skips `readPricePack`, so a half-filled pack can still be removed.
      if (type === '删除') packs.delete(id)
      if (type === '修改') packs.set(id, readPricePack(pack, id))
    }
  }
  return [...packs.values()]
}

/** What a standard holds after it was edited. */
function edited(context: Context, sent: SentStandard, stored?: PriceStandard) {
  const { name, isEnable, singleTryCoursePrice, unitPriceStandard, remarks } = sent
  if (!name.trim() || name.length > 15) throw new Refused('请填写收费标准名称！')
  if (Number(unitPriceStandard) === 0) throw new Refused('请填写单价标准！')
  // For a new standard there is nothing stored, so only packs marked 新增 have any effect.
  const pricePack = changedPacks(context, stored?.pricePack ?? [], sent.pricePack)
  // Checked on the merged list: an edit may delete packs as long as one is left or added.
  if (!pricePack.length) throw new Refused('请添加至少一个价格套餐！')
  return { name, isEnable, singleTryCoursePrice, unitPriceStandard, remarks, pricePack }
}

function deleteOtherPrices(context: Context, ids: Id[]) {
  const { otherPrices } = context.store
  // `map` finishes the whole list before the loop removes anything, so an id that fails its check
  // stops the deletion for all. Checking inside the loop would lose that.
  for (const { id } of ids.map((id) => managedIn(context, otherPrices, id))) otherPrices.remove(id)
  return true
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
        tryPacks: trialPacksOf(context.store, standard.id).map(({ name }) => name),
        pricePacks: standard.pricePack.map(({ name }) => name),
        courses: coursesWith(context, standard).map(({ name }) => name),
      })),
      otherPrice: context.store.otherPrices
        .where('orgId', own)
        .map(({ id, type, name, cents }) => ({ id, type, name, price: yuanText(cents) })),
    }
  },

  getPricestandardList: ({ orgId }, { store, memberOf }) => ({
    pricestandardList: store.priceStandards
      .where('orgId', memberOf(orgId).orgId)
      .map(({ id, name, unitPriceStandard }) => ({ id, name, unitPrice: Number(unitPriceStandard) })),
  }),

  getPricestandard({ priceStandardId }, context) {
    const standard = ownIn(context, context.store.priceStandards, priceStandardId)
    // Adds the trial packs from their own table, so the answer has them beside the standard's
    // stored fields.
    const tryCoursePack = trialPacksOf(context.store, standard.id).map((pack) => editedTrialPack(context.store, pack))
    return { ...standard, tryCoursePack, isOpenCourse: coursesWith(context, standard).some(({ isCourse }) => isCourse) }
  },

  addPricestandard(sent, context) {
    const { orgId } = context.requireTag(sent.orgId, 'guanli_tag')
    // Reads all fields before anything is stored, so a refusal here leaves neither a standard nor
    // trial packs behind.
    const fields = edited(context, sent)
    // The id is drawn ahead of the standard, because its trial packs need it to refer to.
    const id = context.store.newId()
    const keepTrialPacks = readTrialPacks(context.store, orgId, id, sent.tryCoursePack)
    context.store.priceStandards.add({ id, orgId, ...fields })
    keepTrialPacks()
    return { id }
  },

  setPricestandard(sent, context) {
    const standard = managedStandard(context, sent.id)
    if (!sent.isEnable && coursesWith(context, standard).some(({ isCourse }) => isCourse)) {
      throw new Refused('该收费标准尚有开课中的课程，不可关闭！')
    }
    // Only prepares the trial packs. If `edited` then refuses on the next line, the returned
    // function is never called and the standard keeps its old fields.
    const keepTrialPacks = readTrialPacks(context.store, standard.orgId, standard.id, sent.tryCoursePack)
    Object.assign(standard, edited(context, sent, standard))
    keepTrialPacks()
    return { id: standard.id }
  },

  deleteStand({ idList, type }, context) {
    if (type === '其他收费标准') return deleteOtherPrices(context, idList)
    const standards = idList.map((id) => managedStandard(context, id))
    const used = standards.find((standard) => coursesWith(context, standard).length)
    if (used) throw new Refused(`收费标准“${used.name}”已关联课程，不能删除`)
    for (const { id } of standards) {
      // Trial packs aren't part of the standard's record and would otherwise stay behind,
      // referring to a standard that is gone.
      for (const pack of trialPacksOf(context.store, id)) context.store.trialPacks.remove(pack.id)
      context.store.priceStandards.remove(id)
    }
    return true
  },

  /** The standards are kept in their order; those that aren't named come last. */
  setSortPricestandard({ orgId, ids }, { store, requireTag }) {
    const standards = store.priceStandards.where('orgId', requireTag(orgId, 'guanli_tag').orgId)
    // Ids that aren't named all share the place after the last named one, and the stable sort
    // leaves them in their present order. With 1, 2, 3 and 4 stored and 3, 1 sent, the result is
    // 3, 1, 2, 4.
    const placeOf = ({ id }: PriceStandard) => (ids.includes(id) ? ids.indexOf(id) : ids.length)
    // Taking each standard out and adding it again in turn is what records the new order. Every
    // one has to go through this, the unnamed too, and the loop runs over a sorted copy.
    for (const standard of [...standards].sort((a, b) => placeOf(a) - placeOf(b))) {
      store.priceStandards.remove(standard.id)
      store.priceStandards.add(standard)
    }
    return true
  },

  /** A standard that has a pack of the same name already refuses the copy for all. */
  copyPricePack({ pricePackId, pricestandardIds }, context) {
    const { store } = context
    const source = store.priceStandards.find(({ pricePack }) => pricePack.some(({ id }) => id === pricePackId))
    const pack = source?.pricePack.find(({ id }) => id === pricePackId)
    if (!source || !pack) throw new Refused('价格套餐不存在或已被删除')
    managedStandard(context, source.id)
    // A repeated id would pass the name check twice and receive two copies, so duplicates go
    // first. The source itself may be named, but is then refused for already having the name.
    const targets = [...new Set(pricestandardIds)].map((id) => managedStandard(context, id))
    const taken = targets.find(({ pricePack }) => pricePack.some(({ name }) => name === pack.name))
    if (taken) throw new Refused(`收费标准“${taken.name}”已有同名的价格套餐`)
    for (const { pricePack } of targets) pricePack.push({ ...pack, id: store.newId() })
    return true
  },

  /** As for a price pack; a combined pack isn't copied. */
  copyTryCoursePack({ tryCoursePackId, pricestandardIds }, context) {
    const { store } = context
    const pack = store.trialPacks.get(tryCoursePackId)
    // One comparison covers both cases: a pack that isn't found gives undefined, and a combined
    // one has more than one share.
    if (pack?.shares.length !== 1) throw new Refused('试课包不存在或已被删除')
    context.requireTag(pack.orgId, 'guanli_tag')
    const targets = [...new Set(pricestandardIds)].map((id) => managedStandard(context, id))
    const taken = targets.find(({ id }) => trialPacksOf(store, id).some(({ name }) => name === pack.name))
    if (taken) throw new Refused(`收费标准“${taken.name}”已有同名的试课包`)
    for (const { id: standardId, orgId } of targets) {
      // Clears the id so that the copy doesn't carry that of its source. The org comes from the
      // target standard, and a single new share ties the copy to it.
      store.trialPacks.add({ ...pack, id: undefined, orgId, shares: [{ id: store.newId(), standardId }] })
    }
    return true
  },
} satisfies Actions<'pricestandard'>
