import { showAlert } from '@/app/prompts'
import type { Id } from '@/records/id'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { LostReply, req } from '@/service/remote/requests'

/** Asks the service for something that a booking changes. */
type Look = () => Promise<unknown>

/**
 * Books the money of one form, however often it is sent. When a reply is lost, a second `look` tells whether the
 * service has booked it: at once, and again before the next try. It resolves only when the money is booked.
 */
export function bookOnce() {
  let wasBooked: (() => Promise<boolean>) | undefined

  async function attempt(send: () => Promise<unknown>, look: Look) {
    const before = JSON.stringify(await look())
    try {
      await send()
    } catch (error) {
      if (!(error instanceof LostReply)) throw error
      wasBooked = async () => JSON.stringify(await look()) !== before
      if (!(await wasBooked().catch(() => false))) throw error
    }
  }

  return async function book(send: () => Promise<unknown>, look: Look) {
    if (await wasBooked?.()) await showAlert('上次提交已经生效，本次未重复登记。')
    else await attempt(send, look)
    announce('cashFlow', 'charges', 'students', 'classes')
  }
}

/** What a new charge or a renewal changes. */
export const chargesOf = (enrollId: Id) => async () =>
  (await req('/charge/getchargelistbyenrollid', { enrollId })).result?.map(({ chargeId }) => chargeId)

/** What a top-up changes. */
export const paidFor = (chargeId: Id) => async () =>
  (await req('/charge/getChargeInfo', { chargeId, type: 1 })).realChargeNum

export async function studentRecordOf(enrollId: Id) {
  const asker = { userId: getLogin.id, enrollTeacherId: getLogin.orgTeacherId }
  return (await req('/enroll/getenrollstatusinfo', { ...asker, enrollId })).enrollStatusTrace
}

/** What an other fee changes. */
export const otherFeesOf = (enrollId: Id) => async () =>
  (await studentRecordOf(enrollId)).card?.otherPriceList?.map(({ id }) => id)

/** What an entry of the cash flow changes. */
export const entriesOn = (day: Date) => async () => {
  const sought = { startDate: day, endDate: day, search: '', typeList: [] }
  return (await req('/admin/getLiuShuiInfo', { ...sought, orgId: getLogin.orgId, page: 1, num: 50 })).totalNum
}
