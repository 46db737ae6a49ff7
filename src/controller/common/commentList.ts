/*
 * Loads the comments of one fixed lesson when the page is mounted, and shows an alert if that
 * fails.
 */
import { onMounted, ref } from 'vue'
import { Alert } from '@/app/prompts'
import { settings } from '@/app/settings'

const classhourId = '75'

/** A demonstration that asks a server of the developers, under a ticket of its own. */
export function commentListCtrl() {
  const commentList = ref<{ comment: string }[]>([])
  onMounted(async () => {
    try {
      const response = await fetch(`${settings.commentDemoHost}/jserver/classhoursturemark/getallbyclasshourid`, {
        method: 'POST',
        headers: { 'content-type': 'application/json', ticket: settings.commentDemoTicket },
        body: JSON.stringify({ classhourId }),
      })
      const reply = await response.json()
      // `fetch` does not reject on an error status, and an error may also arrive as valid JSON, so
      // both are checked before the list is replaced.
      if (!response.ok || !Array.isArray(reply)) throw new Error('no list of comments')
      commentList.value = reply
    } catch {
      // Network errors, unreadable JSON and the error thrown above all end here, with the list
      // still empty.
      await Alert('123')
    }
  })
  return { commentList }
}
