import { onScopeDispose } from 'vue'
import { whileLoadingScreen } from '@/app/busy'

/**
 * The latest question wins: `await latest(req(…))` goes on only when no newer question was asked meanwhile and the
 * component still lives. The reply to an older one is dropped, and so is its error.
 */
export function useLatest() {
  let newest = 0
  onScopeDispose(() => newest++)

  return <Reply>(question: Promise<Reply>): Promise<Reply> => {
    const own = ++newest
    return new Promise((resolve, reject) => {
      whileLoadingScreen(question).then(
        (reply) => own === newest && resolve(reply),
        (error) => own === newest && reject(error),
      )
    })
  }
}
