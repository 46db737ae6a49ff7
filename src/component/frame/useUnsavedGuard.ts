import { leaveScreen } from '@/app/backButton'
import { useLeaveGuard } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { written } from '@/service/values/written'

/** Asks before the screen is left with changes. A "取消" of the screen's own calls `leaveScreen`. */
export const useChangesGuard = (isChanged: () => boolean) =>
  useLeaveGuard(() => !isChanged() || confirmAlert('信息尚未保存，确认返回吗？'))

/** The same for a form that has changed since this call, or since the last `remember`. */
export function useUnsavedGuard(form: () => unknown) {
  let remembered = written(form())
  const remember = () => {
    remembered = written(form())
  }
  const isChanged = () => written(form()) !== remembered

  useChangesGuard(isChanged)
  return { remember, isChanged, cancel: leaveScreen }
}
