/*
 * Keeps the trial packs that are sold under fee standards, and checks the changes sent along with
 * a standard. A pack's shares link it to its standards, each with its own limit of hours or none.
 * readTrialPacks goes through the packs by their marks, has combinedShares work out the links of a
 * combined pack, and gives back a function that does the storing. Until that is called nothing is
 * written, so one faulty pack stops them all.
 */
import type { ReceivedOf } from '#contracts/index'
import type { HourLimit } from '@/records/trial'
import { faultOfLimits, unlimited } from '@/service/fees/trialTerms'
import { Refused } from '../../context'
import type { Id, StandardShare, TrialPack } from '../../records'
import type { Store } from '../../store'

type SentPack = ReceivedOf<'/pricestandard/addPricestandard'>['tryCoursePack'][number]

/**
 * A combined pack turns up under each standard that it names, so a change made from one of them
 * shows under the others.
 */
export const trialPacksOf = (store: Store, standardId: Id) =>
  store.trialPacks.filter(({ shares }) => shares.some((share) => share.standardId === standardId))

/**
 * Stored, "no limit" is a missing value; readLimit and shownLimit translate in opposite
 * directions.
 */
export const readLimit = (limit: HourLimit) => (limit === unlimited ? undefined : Number(limit))
export const shownLimit = ({ limit }: StandardShare) => limit ?? unlimited

export function checkShares(shares: StandardShare[], hours: number): void {
  // Missing hours arrive as 0 and are refused here; 999 is the highest number that passes.
  if (!hours || hours > 999) throw new Refused('请填写课时数量！')
  if (faultOfLimits(shares.map(shownLimit), hours))
    throw new Refused('各收费标准的课时数须全部不限，或相加等于总课时数')
}

/** The standards of a combined pack after its entries' marks, its removed links and its hiding are carried out. */
function combinedShares(store: Store, orgId: Id, standardId: Id, sent: SentPack, stored?: TrialPack) {
  const { combo = [], delCombo = [], isHide } = sent
  // delCombo holds the ids of the links, not of the standards.
  const kept = stored?.shares.filter(({ id }) => !delCombo.includes(id)) ?? []
  // Keyed by standard, so a standard can't be linked twice.
  const shares = new Map(kept.map((share) => [share.standardId, share]))
  for (const { id, comboId, type, classhourNum } of combo) {
    if (store.priceStandards.get(id)?.orgId !== orgId) throw new Refused('收费标准不存在或已被删除')
    // An entry with a comboId is an existing link and changes only if marked "修改"; one without is
    // added whatever its mark.
    if (comboId && type !== '修改') continue
    // A link that exists keeps its id, and only its limit is replaced.
    shares.set(id, { id: shares.get(id)?.id ?? store.newId(), standardId: id, limit: readLimit(classhourNum) })
  }
  // Hiding takes out just the standard being saved. From a pack of two that leaves one, which the
  // next check refuses.
  if (isHide) shares.delete(standardId)
  if (shares.size < 2) throw new Refused('请至少给组合试课包添加二个适用的收费标准！')
  return [...shares.values()]
}

/** Checks the marked trial packs that a standard is saved with; gives the function that stores them. */
export function readTrialPacks(store: Store, orgId: Id, standardId: Id, sent: SentPack[]): () => void {
  const removed: Id[] = []
  const changed: TrialPack[] = []
  for (const pack of sent) {
    const { type, name, price, validTime, remarks } = pack
    // Looked up among this standard's packs, so the id of a pack elsewhere finds nothing and is
    // passed over below.
    const stored = type === '新增' ? undefined : trialPacksOf(store, standardId).find(({ id }) => id === pack.id)
    if (stored && type === '删除') removed.push(stored.id)
    // Goes on only with new packs and with stored ones marked "修改". Deletions are noted already
    // and end here.
    if (type !== '新增' && !(stored && type === '修改')) continue

    if (!name.trim() || !price) throw new Refused('请填写试课包的名称和价格！')
    const classhourNum = pack.classhourNum || 0
    // A plain pack keeps its shares; a new one gets a single share without a limit.
    const shares = pack.combo
      ? combinedShares(store, orgId, standardId, pack, stored)
      : (stored?.shares ?? [{ id: store.newId(), standardId }])
    checkShares(shares, classhourNum)
    changed.push({ id: stored?.id ?? store.newId(), orgId, name, price, classhourNum, validTime, remarks, shares })
  }
  return () => {
    for (const id of removed) store.trialPacks.remove(id)
    for (const pack of changed) store.trialPacks.add(pack)
  }
}
