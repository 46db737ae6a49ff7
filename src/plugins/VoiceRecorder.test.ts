import { afterEach, expect, test, vi } from 'vitest'
import { showOver } from '@/app/overlays'
import { openApp } from '../../test/app/openApp'
import VoiceRecorder from './VoiceRecorder.vue'

afterEach(() => vi.unstubAllGlobals())

test('a microphone that is granted after the recorder was closed is let go', async () => {
  const app = await openApp('blank')
  const track = { stop: vi.fn() }
  let grant = (_sound: object) => {}
  const getUserMedia = () =>
    new Promise<object>((resolve) => {
      grant = resolve
    })
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  const recorded = showOver(VoiceRecorder, { longest: 60 })
  await app.settle()
  await app.back()
  expect(await recorded).toBeUndefined()
  grant({ getTracks: () => [track] })
  await app.settle()
  expect(track.stop).toHaveBeenCalledOnce()
})
