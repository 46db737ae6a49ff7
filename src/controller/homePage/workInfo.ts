import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { useReload } from '@/component/loading/useReload'
import { useWechat } from '@/component/share/useWechat'
import { useFeedChanges } from '@/service/feed/changes'
import { readAgain } from './feed/itemActions'

/** One item of the feed in full. */
export function workInfoCtrl() {
  const { inputs, finish } = useScreen('workInfo')
  useFeedChanges({ deleted: () => finish() })
  const record = reactive({ ...inputs.workInfo })
  useReload(async () => Object.assign(record, await readAgain(record)))
  return { record, isWx: useWechat() }
}
