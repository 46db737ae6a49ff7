/*
 * Asks for the organisation's video storage in GB and turns the reply into the texts and figures
 * that a caller can show, repeating the request on every entry.
 */
import { useLoaded } from '@/component/loading/useLoaded'
import { figuresOf, gigabytes, remainder } from '@/service/mall/quota'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

async function askForQuota() {
  const reply = await req('/storageOrg/getVideoStorageInfo', { orgId: getLogin.orgId, sizeType: 'GB' })
  const { totalSpace, totalUsed, percent, chargeSpace, awardSpace } = reply
  // Without an awarded total above zero, `given` stays undefined.
  return {
    last: remainder(totalSpace, totalUsed),
    whole: { used: `${gigabytes(totalUsed)}GB`, total: `${gigabytes(totalSpace)}GB`, percent },
    bought: figuresOf(chargeSpace),
    given: gigabytes(awardSpace?.total) > 0 ? figuresOf(awardSpace) : undefined,
  }
}

export const storageVideoSpaceCtrl = () => useLoaded(askForQuota, { onEveryEntry: true })
