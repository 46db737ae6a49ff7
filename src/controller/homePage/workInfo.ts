import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { useWechat } from '@/component/share/useWechat'
import { useFeedChanges } from '@/service/feed/changes'

/** One item of the feed in full. */
export function workInfoCtrl() {
  const { inputs, finish } = useScreen('workInfo')
  useFeedChanges({ deleted: () => finish() })
  return { record: reactive({ ...inputs.workInfo }), isWx: useWechat() }
}
