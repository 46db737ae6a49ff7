/*
 * Holds one category's messages as a paged list, with the tick stored on each row. isAllSel is
 * what the checkbox shows, while isWhole decides whether a request also covers messages beyond the
 * loaded ones. An action on ticked rows asks first, checks for new arrivals if isWhole is set,
 * sends, and only then changes rows and unread count. Deleting a single row skips the question.
 */
import { ref } from 'vue'
import { go, useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { detailStates, type MessageRow } from '@/records/message'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { tips } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'

type Row = MessageRow & { isSel?: boolean }
type Path = '/notification/setTongZhiNewsRead' | '/notification/deleteTongzhiNews'

const num = 50

/** The messages of one category: they are opened, marked as read, and deleted. */
export function newsListCtrl() {
  const { noticeType } = useScreen('newsList').inputs
  const isAllSel = ref(false)
  /** "全选" itself was tapped, which also means the messages that aren't loaded. */
  let isWhole = false

  const list = usePagedList({
    path: '/notification/getNoticesList',
    params: () => ({ orgId: getLogin.orgId, noticeType }),
    rows: ({ notices }): Row[] | undefined => notices,
    total: ({ totalNum }) => totalNum,
    key: 'id',
    num,
    loaded(_, isFirst) {
      if (isWhole && !isFirst) for (const row of list.rows) row.isSel = true
      isAllSel.value = isWhole = false
    },
  })

  function selectAll(isSel: boolean) {
    isAllSel.value = isWhole = isSel
    for (const row of list.rows) row.isSel = isSel
  }

  function selNotices(row: Row) {
    row.isSel = !row.isSel
    // A tap on one row ends the wider meaning even when it ticks the last open row: the box fills,
    // but only the loaded ids count.
    isWhole = false
    isAllSel.value = list.rows.every(({ isSel }) => isSel)
  }

  /** Lowers the category's count with the rows. */
  function markRead(rows: Row[], isAll = false) {
    const category = tips.newNotices?.find(({ type }) => type === noticeType)
    // With 5 unread and three rows given, one of them already at status 1, this leaves 5 − 2 = 3.
    // It has to come before the loop below, which would make every row look read.
    if (category?.num) category.num = isAll ? 0 : category.num - rows.filter(({ status }) => status !== 1).length
    for (const row of rows) row.status = 1
  }

  async function send(path: Path, rows: Row[], isAll: boolean) {
    const ids = rows.map(({ id }) => id)
    await change(path, { ids, isAll, orgId: getLogin.orgId, noticeType })
    // Runs after deletions too, as unread messages that are gone must leave the count.
    markRead(rows, isAll)
  }

  /** A message that has come since then isn't meant by "全选". */
  async function refuseIfArrived() {
    // With 2 rows loaded only the first 2 are asked for; a newcomer on top appears among them as
    // an unknown id.
    const first = { page: 1, num: Math.min(num, list.rows.length) }
    const { notices } = await req('/notification/getNoticesList', { orgId: getLogin.orgId, noticeType, ...first })
    const isListed = ({ id }: MessageRow) => list.rows.some((row) => isSame(row.id, id))
    refuseIfChanged(true, (notices ?? []).every(isListed), '消息')
  }

  /** Asks, and sends the ticked rows; resolves with what was sent. */
  async function sendTicked(path: Path, question: string) {
    // Rows and flag are fixed before the question, so later taps don't alter what is sent.
    const rows = list.rows.filter(({ isSel }) => isSel)
    const isAll = isWhole
    if (!rows.length) return void (await showAlert('请选择需要处理的消息！'))
    if ((await checkAlert(question)) !== '确定') return
    if (isAll) await refuseIfArrived()
    await send(path, rows, isAll)
    // This clears isWhole, which is why callers get the sent value of isAll back.
    selectAll(false)
    return { rows, isAll }
  }

  const setReadNews = () => sendTicked('/notification/setTongZhiNewsRead', '确认将选中的消息设为已读？')

  async function delNews() {
    const deleted = await sendTicked('/notification/deleteTongzhiNews', '确认删除所选中的消息？')
    if (!deleted) return
    list.rows = list.rows.filter((row) => !deleted.isAll && !deleted.rows.includes(row))
    // Nothing is left after isAll. Otherwise 50 rows less 3 deleted leaves 47, and the list starts
    // again to fill up.
    if (deleted.isAll) list.status = 'end'
    else if (list.rows.length < num) await list.restart()
  }

  async function deleteThis(row: Row) {
    await send('/notification/deleteTongzhiNews', [row], false)
    list.rows = list.rows.filter((each) => each !== row)
  }

  async function goToFM211(row: Row) {
    markRead([row])
    // A type without a detail screen is just marked; hasOwn keeps inherited names such as toString
    // from matching.
    if (Object.hasOwn(detailStates, row.type)) await go(detailStates[row.type], { id: row.id })
  }

  const allBtn = () => selectAll(!isAllSel.value)

  return { noticeType, list, isAllSel, allBtn, selNotices, goToFM211, setReadNews, delNews, deleteThis }
}
