/** The one player of voice clips: at most one sounds at a time, and it stops when its screen is left. */

import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { currentScreen } from '@/app/history'
import { shortToast } from '@/app/prompts'
import type { MediaItem } from '@/records/mediaItem'

export type VoiceState = 'idle' | 'playing' | 'paused'

/** A clip is known by its address, so it plays on while its record is loaded anew. */
type Voice = Pick<MediaItem, 'mediaUrl'>

const current = shallowRef<{ address: string; sound: HTMLAudioElement; state: VoiceState }>()

const voiceState = ({ mediaUrl }: Voice): VoiceState =>
  current.value && current.value.address === mediaUrl ? current.value.state : 'idle'

export function stopVoice() {
  current.value?.sound.pause()
  current.value = undefined
}

/** How the clip that the calling component shows is playing. It falls silent when another one is shown, or none. */
export function useVoice(shown: () => Voice) {
  function silence(mediaUrl: Voice['mediaUrl']) {
    if (voiceState({ mediaUrl }) !== 'idle') stopVoice()
  }
  const address = () => shown().mediaUrl
  watch(address, (_, before) => silence(before))
  onScopeDispose(() => silence(address()))
  return computed(() => voiceState(shown()))
}

function fail(sound: HTMLAudioElement) {
  if (current.value?.sound !== sound) return
  stopVoice()
  shortToast('语音无法播放，请稍后再试')
}

function newSound(address: string) {
  const sound = new Audio(address)
  sound.addEventListener('error', () => fail(sound))
  // Also the phone pauses a sound, as for a call.
  sound.addEventListener('pause', () => {
    if (current.value?.sound === sound && sound.paused) current.value = { address, sound, state: 'paused' }
  })
  sound.addEventListener('ended', () => {
    if (current.value?.sound === sound) stopVoice()
  })
  return sound
}

/** Starts a clip in place of any other; pauses the one that plays, and resumes the one that is paused. */
export function toggleVoice(voice: Voice) {
  const address = voice.mediaUrl
  if (!address) return
  const state = voiceState(voice)
  if (state === 'idle') stopVoice()
  const sound = current.value?.sound ?? newSound(address)
  current.value = { address, sound, state: state === 'playing' ? 'paused' : 'playing' }
  if (state === 'playing') sound.pause()
  // A pause before the sound has begun aborts its start, which is no failure.
  else sound.play().catch((error) => error.name === 'AbortError' || fail(sound))
}

watch(currentScreen, stopVoice)
