import { settings } from '@/app/settings'

declare global {
  interface Window {
    /** Settings that the beacon's script reads once it has come. */
    beaconQueue?: [setting: string, value: unknown][]
  }
}

/** Loads the usage statistics of the web content, which has one page and so counts its screens by itself. */
export function loadBeacon() {
  window.beaconQueue = [
    ['appKey', settings.analyticsKey],
    ['pageViews', 'manual'],
    ['debug', true],
  ]
  const script = document.createElement('script')
  script.async = true
  script.src = settings.analyticsBeacon
  document.head.append(script)
}
