/*
 * Reports how full an organisation's space and video quotas are and whether an upload still fits.
 * Each method checks the membership, takes the figures from quotasOf and formats them as texts for
 * sizes and percentages.
 */
import type { Actions } from '../../context'
import { gigabyte, hasRoom, quotasOf, type Room, together } from '../../rules/mall/quotas'

const sizeText = (bytes: number) => (bytes / gigabyte).toLocaleString('en-US', { maximumFractionDigits: 2 })
/**
 * Without any quota, 0 / 0 is NaN and becomes 0%, while a use above 0 divided by 0 is infinite and
 * is capped at 100%.
 */
const percentText = (share: number) => `${Math.round(Math.min(1, share || 0) * 100)}%`

const whole = ({ total, used }: Room) => ({
  totalSpace: sizeText(total),
  totalUsed: sizeText(used),
  percent: percentText(used / total),
})

/**
 * A part that was never granted is an empty object, not a row of zeros.
 */
const part = ({ total, used }: Room) =>
  total > 0 ? { total: sizeText(total), used: sizeText(used), percent: percentText(used / total) } : {}

export default {
  isUpload({ orgId, type }, context) {
    context.memberOf(orgId)
    const { isFree, storage, video } = quotasOf(context, orgId)
    // Room in the video quota helps only uploads of another type than 空间流量; space can serve both.
    return { result: isFree || hasRoom(together(storage)) || (type !== '空间流量' && hasRoom(together(video))) }
  },

  getStorageInfo({ orgId }, context) {
    context.memberOf(orgId)
    const { periods, isFree, storage } = quotasOf(context, orgId)
    const periodRows = (areOver: boolean) =>
      periods
        .filter(({ isOver }) => isOver === areOver)
        .map(({ startDate, endDate, used }) => {
          // No size limits it, so its bar shows how much of the time has passed.
          const since = (moment: Date) => moment.getTime() - new Date(startDate).getTime()
          // Halfway through a period of 30 days this gives 50%. Once the period is over it stays
          // at 100%.
          const percent = percentText(since(context.now) / since(new Date(endDate)))
          return { startDate, endDate, used: sizeText(used), percent }
        })
    const wasOnlyFree = periods.length > 0 && storage.bought.total === 0
    // The order of the tests matters: a running free period gives 1 even when there is room. After
    // it, room gives 3, and a full quota gives 2 if there were only free periods and nothing was
    // bought, otherwise 4.
    return {
      ...whole(together(storage)),
      type: isFree ? 1 : hasRoom(together(storage)) ? 3 : wasOnlyFree ? 2 : 4,
      chargeSpace: part(storage.bought),
      freeSizeSpace: part(storage.gift),
      awardSpace: part(storage.awarded),
      freeSpace: periodRows(false),
      outDateSpace: periodRows(true),
    }
  },

  getVideoStorageInfo({ orgId }, context) {
    context.memberOf(orgId)
    const { video } = quotasOf(context, orgId)
    return { ...whole(together(video)), chargeSpace: part(video.bought), awardSpace: part(video.given) }
  },
} satisfies Actions<'storageOrg'>
