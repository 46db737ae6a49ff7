/*
 * Holds the search text and one sort order, and turns both into the parameters of a paged request.
 * A new search also marks the next reply as one whose total is to be told.
 */
import { computed, ref, watch } from 'vue'
import { shortToast } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { getLogin } from '@/service/remote/environment'
import type { SortOrder } from '@/service/text/searchRows'

export const sorts = [
  { field: 'browse', label: '浏览量' },
  { field: 'love', label: '点赞量' },
  { field: 'pushDate', label: '发布时间' },
] as const

type SortKey = (typeof sorts)[number]['field']

/** The art shows of the last month, which the service searches, sorts and pages. */
export function useArtShows() {
  const serachText = ref('')
  const sorting = ref<{ key: SortKey; order: SortOrder }>({ key: 'pushDate', order: '倒序' })
  // Gives each sort field its order for display. The computed key comes last and overwrites its
  // blank entry, so one field at a time has an order.
  const orders = computed(
    () => ({ browse: '', love: '', pushDate: '', [sorting.value.key]: sorting.value.order }) as const,
  )

  let tellsTotal = false
  // Runs in the same moment as the change, so the flag stands before a reply to the new text can
  // arrive. Clearing the text takes it back.
  watch(serachText, (text) => (tellsTotal = text !== ''), { flush: 'sync' })

  const list = usePagedList({
    path: '/miniWeb/getArtShowList',
    // Field and direction become one word: browse with 正序 gives browseUp, and pushDate with 倒序
    // gives pushDateDown.
    params: () => ({
      orgId: getLogin.orgId,
      serachText: serachText.value,
      sort: `${sorting.value.key}${sorting.value.order === '正序' ? 'Up' : 'Down'}` as const,
    }),
    by: 'index',
    num: 10,
    rows: (reply) => reply.artShowList,
    total: (reply) => reply.totalNum ?? 0,
    // The type belongs in the key, because shows of different types could share an id.
    key: ({ type, id }) => `${type}${id}`,
    loaded({ totalNum = 0 }) {
      if (tellsTotal) shortToast(`共筛选出${totalNum}条记录`)
      // Further pages of the same search then stay silent.
      tellsTotal = false
    },
  })

  function sort(key: SortKey, order: SortOrder) {
    sorting.value = { key, order }
  }

  return { serachText, orders, sort, list }
}
