import { Browser } from '@capacitor/browser'

/** Opens a web page over the app; anything but http and https is not opened. */
export async function openPage(address: string) {
  const { protocol, href } = new URL(address, window.location.href)
  if (protocol === 'http:' || protocol === 'https:') await Browser.open({ url: href })
}
