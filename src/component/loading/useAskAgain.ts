import { controlsOf, useOpenScreen } from '@/app/history'
import { tellLoadError } from '@/service/remote/errors'
import { Refusal } from '@/service/remote/requests'

/**
 * Gives the function by which the calling screen reads its record again. A refusal means that the record is gone, or no
 * longer the user's: he is told, and the screen is left.
 */
export function useAskAgain() {
  const { finish } = controlsOf(useOpenScreen())
  return async function askAgain<Value>(ask: () => Promise<Value>): Promise<Value | undefined> {
    try {
      return await ask()
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      await tellLoadError(error)
      await finish()
    }
  }
}
