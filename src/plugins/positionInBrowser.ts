import type { Position } from './position'

/** Where the page that plays the people outside the app has put the phone, if anywhere. */
export async function playedPosition(): Promise<Position | null> {
  try {
    const reply = await fetch('/outside/phonePosition/readPosition', { method: 'POST', body: '{}' })
    return (await reply.json()).result
  } catch {
    return null
  }
}
