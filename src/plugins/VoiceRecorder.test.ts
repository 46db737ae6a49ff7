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

test('a recording is dropped only after a question', async () => {
  const app = await openApp('blank')
  const recorded = showOver(VoiceRecorder, { longest: 60, earlier: new File(['voice'], '录音.webm') })
  await app.settle()
  for (const leave of [app.back, () => app.tap('关闭')]) {
    await leave()
    expect(app.text()).toContain('录音尚未保存，确定放弃吗？')
    await app.tap('取消')
  }
  await app.tap('完成')
  expect(await recorded).toMatchObject({ name: '录音.webm' })
})
