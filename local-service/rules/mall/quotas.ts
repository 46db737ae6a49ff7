/*
 * Measures how much of an institution's space is used, from the sizes of its stored objects on
 * each call, without a running counter. Uploads of free periods are set aside first, then videos
 * fill the video rooms, and what is left of them joins the other media in the storage rooms. The
 * order of these steps decides which room is charged.
 */
import type { PackType } from '@/records/mall'
import { dateToStr } from '@/service/values/days'
import type { Context } from '../../context'
import { objectStorage } from '../../objects'
import type { Id, Media } from '../../records'
import { purchasesOf } from './orders'
import { awardedGigabytes } from './referrals'

export const gigabyte = 1024 ** 3

/** In bytes. */
export interface Room {
  total: number
  used: number
}

const sum = (numbers: number[]) => numbers.reduce((all, each) => all + each, 0)
/**
 * A media record whose object isn't stored counts as zero bytes.
 */
const bytesOf = (medias: Media[]) => sum(medias.map(({ key }) => objectStorage.objects.get(key)?.body.length ?? 0))

export const together = (rooms: Record<string, Room>): Room => ({
  total: sum(Object.values(rooms).map(({ total }) => total)),
  used: sum(Object.values(rooms).map(({ used }) => used)),
})

/**
 * A full room has none left, but the size of the next upload isn't considered, so usage can pass
 * the total.
 */
export const hasRoom = ({ total, used }: Room) => used < total

/** In bytes. */
export const registrationGift = ({ store }: Context, orgId: Id) => store.orgs.get(orgId)!.storageSpace ?? 2 * gigabyte

export const giftsOf = ({ store }: Context, orgId: Id, kind: PackType) =>
  store.quotaGifts.where('orgId', orgId).filter((gift) => gift.kind === kind)

/** Gigabytes or messages, with what was given along with them. */
export const boughtOf = (context: Context, orgId: Id, kind: PackType) =>
  sum(purchasesOf(context, orgId).map(({ quota }) => (quota?.kind === kind ? quota.bought + quota.given : 0)))

export const givenOf = (context: Context, orgId: Id, kind: PackType) =>
  sum(giftsOf(context, orgId, kind).map(({ size }) => size))

/** Uploads use what was given before what was bought; videos use the video quota first, then the storage. */
export function quotasOf(context: Context, orgId: Id) {
  const { store, now } = context
  const today = dateToStr(now)
  let counted = store.medias.filter((media) => media.orgId === orgId)
  const periods = store.freePeriods
    .where('orgId', orgId)
    .filter(({ startDate }) => startDate <= today)
    .map(({ startDate, endDate }) => {
      // An object's key begins with the day of its upload.
      const isFree = ({ key }: Media) => key >= startDate && key.slice(0, endDate.length) <= endDate
      const used = bytesOf(counted.filter(isFree))
      // Taking these out keeps an upload that lies in two overlapping periods from being counted
      // twice.
      counted = counted.filter((media) => !isFree(media))
      // A period that ends today still runs.
      return { startDate, endDate, used, isOver: endDate < today }
    })

  let unplaced = bytesOf(counted.filter(({ mediaType }) => mediaType === 0))
  // Each call takes its share from unplaced, so calls must run in order of use. With 5 GB of
  // videos, rooms of 3 and 1 GB fill up and 1 GB is left for storage.
  function fill(total: number): Room {
    const used = Math.min(total, unplaced)
    unplaced -= used
    return { total, used }
  }
  const video = {
    given: fill(givenOf(context, orgId, '视频流量包') * gigabyte),
    bought: fill(boughtOf(context, orgId, '视频流量包') * gigabyte),
  }
  unplaced += bytesOf(counted.filter(({ mediaType }) => mediaType !== 0))
  const storage = {
    gift: fill(registrationGift(context, orgId)),
    awarded: fill(awardedGigabytes(store, orgId) * gigabyte),
    // The last upload that was let in may have been larger than what was left.
    bought: { total: boughtOf(context, orgId, '空间流量包') * gigabyte, used: unplaced },
  }
  // Periods yet to begin were filtered out above, so one that isn't over is running now.
  return { periods, isFree: periods.some(({ isOver }) => !isOver), video, storage }
}
