/*
 * Shows a reactive copy of the item handed over, writes each reload into that same object so that
 * the screen follows it, and closes once the item is deleted.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { useReload } from '@/component/loading/useReload'
import { useWechat } from '@/component/share/useWechat'
import { itemKey, useFeedChanges } from '@/service/feed/changes'
import { readAgain } from './feed/itemActions'

/** One item of the feed in full. */
export function workInfoCtrl() {
  const { inputs, finish } = useScreen('workInfo')
  const record = reactive({ ...inputs.workInfo })
  useFeedChanges({ deleted: (item) => itemKey(item) === itemKey(record) && finish() })
  useReload(async () => Object.assign(record, await readAgain(record)))
  return { record, isWx: useWechat() }
}
