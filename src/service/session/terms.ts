import { isIos } from '@/plugins/device'
import { productionShareLink } from '@/service/remote/environment'

const open = async (page: string) => {
  if (isIos) return
  const { openPage } = await import('@/plugins/browser')
  // The number keeps an old copy from being shown.
  await openPage(`${productionShareLink}${page}.html?t=${Math.random()}`)
}

export const openUserServices = () => open('userServices')
export const openPrivacyProtocols = () => open('privacyProtocols')
