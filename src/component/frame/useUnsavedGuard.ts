import { useLeaveGuard } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { written } from '@/service/values/written'

/** Asks before the screen is left with changes. A "取消" of the screen's own calls `leaveScreen`. */
export const useChangesGuard = (isChanged: () => boolean) =>
  useLeaveGuard(() => !isChanged() || confirmAlert('信息尚未保存，确认返回吗？'))

/** The same for a form that has changed since this call; gives the function that tells so. */
export function useUnsavedGuard(form: () => unknown) {
  const before = written(form())
  const isChanged = () => written(form()) !== before
  useChangesGuard(isChanged)
  return isChanged
}
