/*
 * Lists teachers by name, status and permission, and hands back one, several or up to ten of them.
 * Ticks hold ids, while `known` gathers a row for each teacher listed under any filter; together
 * they give `chosen`, which therefore outlasts a change of the list. Each load fills `known`
 * before its rows are shown, and the first multiple-choice load also looks up ticked teachers whom
 * the filter hides.
 */
import { computed, reactive, ref, shallowReactive, watch } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { back, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import { isPhone } from '@/plugins/device'
import type { ChosenTeacher } from '@/screens/pickers'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { postsOf } from '@/service/session/keyPosts'

export const statuses: Filter['openTag'][] = ['不限', '在职老师', '离职老师']
export const permissions: Filter['roleType'][] = ['不限', '管理权限', '教务权限', '教学权限', '招生权限']

const mostInFeed = 10

/**
 * Taken from the request's own parameters, so the options above can't hold a value that it doesn't
 * accept.
 */
type Filter = Pick<ParamsOf<'/orgteacher/getteacherbyorgidandteachername'>, 'name' | 'openTag' | 'roleType'>

/**
 * Lets the user choose one teacher, several, or up to ten to search the feed by. Those chosen are kept apart from the
 * list, so that a filter or search that hides them changes nothing.
 */
export function selectTeachCommonCtrl() {
  const { inputs, answer } = useScreen('selectTeachCommon')
  const { type, title = '选择老师', hascheckedlist = [], deleteTeacherIdList = [], selNameList, hideClear } = inputs
  // The title decides: with this one the feed's rules apply, whatever `type` says.
  const isFeedSearch = title === '选择老师搜索动态'
  const isMultiple = !isFeedSearch && (type === 3 || type === 'All')

  // An opener may pass a role such as 教学老师, which becomes 教学权限; a value that isn't among the
  // options falls back to the default.
  const filter = reactive<Filter>({
    name: '',
    openTag: statuses.find((status) => status === inputs.openTag) ?? '在职老师',
    roleType: permissions.find((area) => area === inputs.roleType?.replace('老师', '权限')) ?? '不限',
  })

  /** Ids are compared as texts. */
  const excluded = new Set(deleteTeacherIdList.map(String))
  // An excluded teacher is never listed, so a tick left on one couldn't be taken away.
  const atFirst = hascheckedlist.filter((id) => !excluded.has(String(id)))
  // `value` is declared further down, so this function must not be called before `useLoaded` has
  // run.
  const ticks = useTicks((): ChosenTeacher[] | undefined => value.value, 'orgTeacherId', atFirst)
  /** Every teacher that was listed, in that order. */
  const known = shallowReactive(new Map<string, ChosenTeacher>())
  // Names and ids pair up by index. A Map keeps a key's place when its value is replaced, so these
  // stay in front even after the full row has come.
  selNameList?.forEach((aliasname, index) => {
    known.set(String(hascheckedlist[index]), { orgTeacherId: hascheckedlist[index], aliasname })
  })
  const chosen = computed(() => [...known.values()].filter(ticks.has))
  // Ticked ids for which no row has been seen yet.
  const unknown = () => ticks.ids.filter((id) => !known.has(String(id))).map((orgTeacherId) => ({ orgTeacherId }))

  const ask = (filter: Filter) =>
    req('/orgteacher/getteacherbyorgidandteachername', { orgId: getLogin.orgId, ...filter }, { quiet: true })

  const { value, hasFailed, isLoading, load } = useLoaded(async () => {
    const reply = await ask(filter)
    const rows = reply.teacherInfoList.filter(({ orgTeacherId }) => !excluded.has(String(orgTeacherId)))
    // This comes before the check for unknown ids, which would otherwise count teachers who are in
    // this very reply.
    for (const row of rows) known.set(String(row.orgTeacherId), row)
    if (isMultiple && unknown().length) await findHidden()
    return rows.map((row) => ({ ...row, posts: postsOf(reply, row.orgTeacherId) }))
  })

  /** Chosen earlier, and hidden by the filter that the list opens with: they stay chosen. */
  async function findHidden() {
    const { teacherInfoList } = await ask({ name: '', openTag: '不限', roleType: '不限' })
    for (const row of teacherInfoList) if (ticks.has(row)) known.set(String(row.orgTeacherId), row)
    // Whoever is missing even without filters is unticked, so that the ticks and `chosen` agree.
    ticks.set(unknown(), false)
  }

  watch(() => [filter.openTag, filter.roleType], load)
  watch(
    () => filter.name,
    async () => {
      await load()
      // After a failed load there may be no list to count.
      if (isPhone && !hasFailed.value) shortToast(`共筛选出${value.value!.length}位老师！`)
    },
  )

  function selTeach(teacher: ChosenTeacher) {
    // A single choice is answered at once, with the row as the server sent it, without the added
    // `posts`.
    if (!isFeedSearch && !isMultiple) return answer([known.get(String(teacher.orgTeacherId))!])
    const isFull = isFeedSearch && ticks.ids.length >= mostInFeed
    // With ten ticked, a new teacher is refused, but a ticked one can still be taken out.
    if (isFull && !ticks.has(teacher)) return showAlert(`最多同时搜索${mostInFeed}个老师`)
    ticks.toggle(teacher)
  }

  const isLooking = ref(false)
  // Unticking the last teacher also closes the view of those chosen.
  watch(
    () => chosen.value.length,
    (count) => {
      if (count === 0) isLooking.value = false
    },
  )

  function ok() {
    // A multiple choice may be empty; a feed search may not.
    if (isFeedSearch && !chosen.value.length) return showAlert('请至少选择1个老师进行搜索')
    return answer(chosen.value)
  }

  return {
    title,
    isFeedSearch,
    isMultiple,
    canClear: !isFeedSearch && !isMultiple && hascheckedlist.length > 0 && !hideClear,
    filter,
    teachers: value,
    hasFailed,
    isLoading,
    load,
    ticks,
    selTeach,
    allCheck: ticks.toggleAll,
    chosen,
    isLooking,
    clearClick: ticks.clear,
    ok,
    goBack: back,
    /** Hands back nobody. */
    clear: () => answer([]),
  }
}
