import { useScreen } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { openWork } from '@/component/works/openWork'
import type { WorkRemark } from '@/records/feed'
import { unread, useFeedChanges } from '@/service/feed/changes'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

const typeOfKind: Partial<Record<string, number>> = { 作品: 1, 群发: 2, 动态: 3 }

/** The likes and comments that others have left on the teacher's items: the new ones, or all. */
export function workRemarksCtrl() {
  const { isAll = false } = useScreen('workRemarks').inputs
  const visit = { orgTeacherId: getLogin.orgTeacherId, time: new Date() }

  const list = usePagedList({
    path: '/homepage/getWorkRemarks',
    params: () => ({ ...visit, isAll }),
    rows: (reply) => reply.workRemarks,
    total: (reply) => reply.totalNum,
    key: (row) => JSON.stringify(row),
    loaded() {
      unread.remarkNum = 0
    },
  })

  /** Only the item that was opened can be deleted; one of another kind can have the same id. */
  let openedKind = ''
  useFeedChanges({
    deleted({ id }) {
      list.rows = list.rows.filter((row) => !isSame(row.id, id) || row.type !== openedKind)
    },
  })

  function open({ id, type }: WorkRemark) {
    openedKind = type
    return openWork({ id, type: typeOfKind[type] })
  }

  async function clear() {
    if (!(await confirmAlert('确认清空所有消息吗？'))) return
    await change('/homepage/delWorkRemarks', visit)
    Object.assign(list, { rows: [], status: 'end' })
  }

  return { isAll, list, clear, open }
}
