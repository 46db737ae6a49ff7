import { leaveScreen } from '@/app/backButton'
import { useLeaveGuard } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { written } from '@/service/values/written'

/**
 * The usual `useLeaveGuard`: asks before a changed form is left. The form is remembered as it is now;
 * `remember` does so again, once its record has come or is saved. A "取消" of the screen's own calls `cancel`.
 */
export function useUnsavedGuard(form: () => unknown) {
  let remembered = written(form())
  const remember = () => {
    remembered = written(form())
  }
  const isChanged = () => written(form()) !== remembered

  useLeaveGuard(() => !isChanged() || confirmAlert('信息尚未保存，确认返回吗？'))
  return { remember, isChanged, cancel: leaveScreen }
}
