/*
 * Searches for lesson themes as the text changes and answers with the ids and names of those
 * chosen. The choice is kept apart from the results, so it lasts from one search to the next and
 * is listed while there is no search.
 */
import { computed, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { LessonTheme } from '@/records/feed'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { useFeedChoice } from './feedChoice'

/** Lets the user find and choose the lesson themes to search the feed by. */
export function selectThemeCommonCtrl() {
  const { inputs, answer } = useScreen('selectThemeCommon')
  const { chosen, isChosen, toggle } = useFeedChoice('主题', ({ theme }: LessonTheme) => theme)
  const searchTxt = ref('')

  async function find(): Promise<LessonTheme[]> {
    if (!searchTxt.value) return []
    const question = { orgId: getLogin.orgId, searchTxt: searchTxt.value }
    return (await req('/homepage/searchThemeList', question)).themeList
  }
  const { value: found, hasFailed, load } = useLoaded(find)
  // An emptied text starts no load here; `clear` loads by itself, and `find` then empties the
  // results without a request.
  watch(searchTxt, (text) => text && load())

  function clear() {
    searchTxt.value = ''
    return load()
  }

  /** Without a search, those chosen so far are shown. */
  const themes = computed(() => (searchTxt.value || found.value?.length ? (found.value ?? []) : chosen))

  function ok() {
    // A theme can stand for several ids: two themes with [1, 2] and [3] give three ids but two
    // names, so the lists don't match by index.
    const id = chosen.flatMap(({ idList }) => idList)
    if (!id.length) return showAlert('请至少选择1个主题进行搜索')
    return answer({ id, theme: chosen.map(({ theme }) => theme) })
  }

  return { title: inputs.title ?? '选择主题', searchTxt, clear, themes, hasFailed, load, isChosen, toggle, ok }
}
