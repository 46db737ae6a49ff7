/*
 * Shows the fixed version text, followed by the release in brackets once it has loaded, as in
 * v4.2.9(12).
 */
import { computed } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { readRelease } from '@/service/session/release'

export function AboutMeCtrl() {
  const { value: release } = useLoaded(readRelease)
  return { version: computed(() => (release.value ? `v4.2.9(${release.value})` : 'v4.2.9')) }
}
