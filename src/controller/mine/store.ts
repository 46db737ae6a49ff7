/*
 * Lists the activities on sale, read again on each entry, and leads back to the home page.
 */
import { backTo, useGoBack } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { req } from '@/service/remote/requests'

export function StoreCtrl() {
  useGoBack(() => backTo('my.homePage'))
  return useLoaded(async () => (await req('/payment/getActivityList', {})).list, { onEveryEntry: true })
}
