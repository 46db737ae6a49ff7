import { prompt } from '@/app/prompts'
import type { Amount } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { PaySource, WriteoffInfo } from '@/records/onlinePayment'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** A parent's payment, as the wizards take it to write it off. */
export async function loadWriteoff(writeoffId: Id, type: PaySource, money: Amount): Promise<WriteoffInfo> {
  const data = await req('/receiveCode/getWriteoffInfo', { orgId: getLogin.orgId, writeoffId, type })
  return { ...data, writeoffId, type, money }
}

/** The payment with which a parent has renewed the charge already, if one has; the user is told to write it off. */
export async function waitingRenewal(chargeId: Id, enrollId: Id): Promise<WriteoffInfo | undefined> {
  const reply = await req('/charge/fmIsCharge', { chargeId, enrollId })
  if (!reply.fmRenew) return
  await prompt({ title: '提示', text: '家长已线上续费，请先核销', buttons: ['去核销'] })
  const { writeoffId, paySource, money } = reply.getOnlinePayInfoDetail
  return loadWriteoff(writeoffId, paySource, money)
}
