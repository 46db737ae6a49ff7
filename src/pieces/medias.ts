import type { MediaItem } from '@/records/mediaItem'
import { config } from '@/service/reference/config'

export const somePictures = config.stuHeadIco
  .slice(0, 4)
  .map((url, index): MediaItem => ({ mediaId: `picture${index}`, mediaType: 1, url, originUrl: url }))

/** A steady tone of some seconds, as a WAV file. */
export function tone(seconds: number): MediaItem {
  const rate = 8000
  const samples = Uint8Array.from({ length: rate * seconds }, (_, index) => 128 + 20 * Math.sin(index / seconds))
  const numbers = (...values: number[]) => Uint32Array.from(values)
  const format = numbers(16, 0x10001, rate, rate, 0x80001)
  const file = ['RIFF', numbers(36 + samples.length), 'WAVEfmt ', format, 'data', numbers(samples.length), samples]
  const mediaUrl = URL.createObjectURL(new Blob(file, { type: 'audio/wav' }))
  return { mediaId: `tone${seconds}`, mediaType: 2, url: '', mediaUrl }
}
