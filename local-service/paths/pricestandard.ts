/*
 * Keeps an org's fee standards, each holding its price packs and trial packs in lists of its own,
 * along with the separate other prices. An edit arrives as packs with marks, which `edited` merges
 * with the stored lists into a full set of fields before a handler stores it. Deleting and copying
 * work on several records at once, and check all of them before changing the first. Reading asks
 * for membership of the org, changing for the guanli_tag.
 */
import type { ReceivedOf } from '#contracts/index'
import { yuanText } from '@/service/fees/money'
import { type Actions, type Context, Refused } from '../context'
import type { Id, PricePack, PriceStandard, TryCoursePack } from '../records'

type SentStandard = ReceivedOf<'/pricestandard/addPricestandard'>
type SentPricePack = SentStandard['pricePack'][number]
type SentTryPack = SentStandard['tryCoursePack'][number]

/**
 * The record has to be found first, because it alone tells which org the caller must belong to.
 */
function ownStandard({ store, memberOf }: Context, id: Id): PriceStandard {
  const standard = store.priceStandards.get(id)
  if (!standard) throw new Refused('收费标准不存在或已被删除')
  memberOf(standard.orgId)
  return standard
}

/** One that the caller may change. */
function managedStandard(context: Context, id: Id): PriceStandard {
  const standard = ownStandard(context, id)
  context.requireTag(standard.orgId, 'guanli_tag')
  return standard
}

/**
 * The link is kept on the course, as `spendId`, so the courses of a standard are looked up afresh
 * each time.
 */
const coursesWith = ({ store }: Context, { id }: PriceStandard) => store.courses.filter(({ spendId }) => spendId === id)

/**
 * Takes off the two fields that only describe the edit, so they don't end up in the stored pack.
 * The id passed in replaces the sent one.
 */
function readPricePack({ type: _mark, firstAdd: _isNew, ...pack }: SentPricePack, id: Id): PricePack {
  const { name, price, originalPrice, validTime } = pack
  // A blank or missing count becomes 0, which the checks below and later sums rely on.
  const [buyNum, giveNum] = [pack.buyNum || 0, pack.giveNum || 0]
  if (!name.trim() || !price || !originalPrice) throw new Refused('请填写价格套餐的名称和价格！')
  // Compared as numbers, since between texts '1000' > '900' is false.
  if (Number(price) > Number(originalPrice)) throw new Refused('优惠后价格不可大于原价！')
  // The limit holds for each count by itself, so 999 bought and 999 given still pass.
  if (buyNum > 999 || giveNum > 999) throw new Refused('课时数量不能超过999次')
  // A pack must grant something: class hours of either kind, or a limited time.
  if (!buyNum && !giveNum && validTime === '无期限') throw new Refused('请填写购买或赠送课时或选择有效时长！')
  return { ...pack, id, buyNum, giveNum }
}

function readTryPack({ name, price, classhourNum, validTime, remarks, combo }: SentTryPack, id: Id): TryCoursePack {
  if (!name.trim() || !price) throw new Refused('请填写试课包的名称和价格！')
  if (!classhourNum || classhourNum > 999) throw new Refused('请填写课时数量！')
  // Copies the named fields only, so anything else sent with an entry is dropped. Without a combo
  // the result stays undefined.
  const entries = combo?.map(({ id, name, unitPrice, classhourNum }) => ({ id, name, unitPrice, classhourNum }))
  return { id, name, price, classhourNum, validTime, remarks, combo: entries }
}

/** Carries out the marks that a changed list of packs comes with; a pack without a mark stays as it is stored. */
function changedPacks<Pack extends { id: Id }, Sent extends SentPricePack | SentTryPack>(
  { store }: Context,
  stored: Pack[],
  sent: Sent[],
  read: (pack: Sent, id: Id) => Pack,
): Pack[] {
  // A map keeps its keys in order of insertion: a changed pack stays in its place and a new one
  // goes last. With 1, 2 and 3 stored, deleting 1, changing 2 and adding one gives 2, 3 and the
  // new pack. The stored list itself isn't touched.
  const packs = new Map(stored.map((pack) => [pack.id, pack]))
  for (const pack of sent) {
    const { type, id } = pack
    if (type === '新增') {
      const added = read(pack, store.newId())
      packs.set(added.id, added)
    } else if (id !== undefined && packs.has(id)) {
      // A pack to be deleted is never read, so its fields may be unfinished. Ids that aren't
      // stored don't get this far and are passed over.
      if (type === '删除') packs.delete(id)
      if (type === '修改') packs.set(id, read(pack, id))
    }
  }
  return [...packs.values()]
}

/** What a standard holds after it was edited. */
function edited(context: Context, sent: SentStandard, stored?: PriceStandard) {
  const { name, isEnable, singleTryCoursePrice, unitPriceStandard, remarks } = sent
  if (!name.trim() || name.length > 15) throw new Refused('请填写收费标准名称！')
  // An empty text also turns into 0 here and is refused.
  if (Number(unitPriceStandard) === 0) throw new Refused('请填写单价标准！')
  const tryCoursePack = changedPacks(context, stored?.tryCoursePack ?? [], sent.tryCoursePack, readTryPack)
  const pricePack = changedPacks(context, stored?.pricePack ?? [], sent.pricePack, readPricePack)
  // Counts what is left after the marks were carried out, so deleting the last pack is refused
  // even though packs were sent.
  if (!pricePack.length) throw new Refused('请添加至少一个价格套餐！')
  return { name, isEnable, singleTryCoursePrice, unitPriceStandard, remarks, tryCoursePack, pricePack }
}

function deleteOtherPrices({ store, requireTag }: Context, ids: Id[]) {
  for (const id of ids) {
    const price = store.otherPrices.get(id)
    if (!price) throw new Refused('收费标准不存在或已被删除')
    requireTag(price.orgId, 'guanli_tag')
  }
  // Runs only once every id has been found and permitted; one bad id thus keeps all of them in
  // place.
  for (const id of ids) store.otherPrices.remove(id)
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
        tryPacks: standard.tryCoursePack.map(({ name }) => name),
        pricePacks: standard.pricePack.map(({ name }) => name),
        courses: coursesWith(context, standard).map(({ name }) => name),
      })),
      otherPrice: context.store.otherPrices
        .where('orgId', own)
        .map(({ id, type, name, cents }) => ({ id, type, name, price: yuanText(cents) })),
    }
  },

  getPricestandard({ priceStandardId }, context) {
    const standard = ownStandard(context, priceStandardId)
    // Worked out on each reading and not stored, so it follows the courses.
    return { ...standard, isOpenCourse: coursesWith(context, standard).some(({ isCourse }) => isCourse) }
  },

  addPricestandard(sent, context) {
    const { orgId } = context.requireTag(sent.orgId, 'guanli_tag')
    const { id } = context.store.priceStandards.add({ orgId, ...edited(context, sent) })
    return { id }
  },

  setPricestandard(sent, context) {
    const standard = managedStandard(context, sent.id)
    // Courses that merely refer to the standard don't block closing it; one with `isCourse` set
    // does.
    if (!sent.isEnable && coursesWith(context, standard).some(({ isCourse }) => isCourse)) {
      throw new Refused('该收费标准尚有开课中的课程，不可关闭！')
    }
    // `edited` finishes or throws before the assignment begins, so a refused edit leaves the
    // standard whole. The fields it returns include neither id nor org, and both stay as they
    // were.
    Object.assign(standard, edited(context, sent, standard))
    return { id: standard.id }
  },

  deleteStand({ idList, type }, context) {
    if (type === '其他收费标准') return deleteOtherPrices(context, idList)
    const standards = idList.map((id) => managedStandard(context, id))
    // Stricter than closing a standard: any linked course prevents the deletion, whatever its
    // `isCourse` says.
    const used = standards.find((standard) => coursesWith(context, standard).length)
    if (used) throw new Refused(`收费标准“${used.name}”已关联课程，不能删除`)
    for (const { id } of standards) context.store.priceStandards.remove(id)
    return true
  },

  /** A standard that has a pack of the same name already refuses the copy for all. */
  copyPricePack({ pricePackId, pricestandardIds }, context) {
    const { store } = context
    // Only the pack's id is sent, so the standard that holds it has to be searched for, and the
    // caller's right to that one is checked too.
    const source = store.priceStandards.find(({ pricePack }) => pricePack.some(({ id }) => id === pricePackId))
    const pack = source?.pricePack.find(({ id }) => id === pricePackId)
    if (!source || !pack) throw new Refused('价格套餐不存在或已被删除')
    managedStandard(context, source.id)
    // Without the set, an id named twice would get the pack twice, as the name check below runs
    // before any copy is made.
    const targets = [...new Set(pricestandardIds)].map((id) => managedStandard(context, id))
    const taken = targets.find(({ pricePack }) => pricePack.some(({ name }) => name === pack.name))
    if (taken) throw new Refused(`收费标准“${taken.name}”已有同名的价格套餐`)
    // Each copy needs its own id, because packs are found by id across all standards.
    for (const { pricePack } of targets) pricePack.push({ ...pack, id: store.newId() })
    return true
  },
} satisfies Actions<'pricestandard'>
