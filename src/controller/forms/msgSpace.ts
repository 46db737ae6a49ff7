/*
 * Asks for the message quota of the current organisation and works out how much is used, for a
 * screen that loads it on every entry.
 */
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

async function askForQuota() {
  const { totalNum, remainNum } = await req('/payment/getSmsInfo', { orgId: getLogin.orgId }, { quiet: true })
  const used = totalNum - remainNum
  // A total of 100 with 25 left gives 75 used and "75%"; a total of 0 leaves the share undefined
  // instead of dividing by zero.
  return { totalNum, remainNum, used, percent: totalNum > 0 ? `${(used / totalNum) * 100}%` : undefined }
}

export const msgSpaceController = () => useLoaded(askForQuota, { onEveryEntry: true })
