import { reactive } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { back, useGoBack, useLeaveGuard } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { useUploads } from '@/component/works/useUploads'
import type { MediaItem } from '@/records/mediaItem'

/** The text and the files of a post that is being written. The files that it starts with belong to another record. */
export function usePost(given: readonly MediaItem[] = []) {
  const post = reactive({ text: '', medias: [...given] })
  const uploads = useUploads()
  const isEmpty = () => !post.text && post.medias.length === 0

  useLeaveGuard(() => isEmpty() || confirmAlert('您修改的信息未发布，确定离开吗？'))
  useGoBack(() => {
    uploads.settle([])
    back()
  })

  /** Resolves with what `send` gives, or with nothing when there is nothing to publish. */
  async function store<Reply>(send: () => Promise<Reply>): Promise<Reply | undefined> {
    if (isEmpty()) {
      await showAlert('请填写内容或上传多媒体后再点击发布!')
      return
    }
    const request = send()
    await uploads.save(request, post.medias)
    return request
  }

  return { post, noteUploads: uploads.add, cancel: leaveScreen, store }
}
