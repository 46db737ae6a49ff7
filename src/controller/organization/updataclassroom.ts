/*
 * Loads one room and edits its name, person limit and notes one at a time. Each editor checks its
 * text and then goes through save, which reads the room afresh, lays the edited field over it and
 * sends the whole set. The shown room, shared by the editors, changes only after that request has
 * succeeded.
 */
import { useScreen } from '@/app/history'
import { useAskAgain } from '@/component/loading/useAskAgain'
import { useLoaded } from '@/component/loading/useLoaded'
import { editSharedText } from '@/component/sheets/editSharedText'
import { editText } from '@/component/sheets/editText'
import type { ClassroomInfo } from '@/records/classroomInfo'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

const longestNotes = 200

/** Shows a place where classes are held. Each field has an editor of its own, which stays open until it is saved. */
export function updataClassroomCtrl() {
  const { classroomId: id } = useScreen('updataclassroom').inputs
  const askAgain = useAskAgain()
  const ask = () => req('/classroom/get', { id })
  const { value: venue, hasFailed, load } = useLoaded(ask)

  // Reading first keeps changes made elsewhere to the other fields: a new name is sent with the
  // person limit stored now, not with the one on the screen. Without a fresh record nothing is
  // sent.
  async function save(edited: Partial<ClassroomInfo>) {
    const stored = await askAgain(ask)
    if (!stored) return
    const { name, personLimit, detailInfo } = { ...stored, ...edited }
    const fields = { id, orgId: getLogin.orgId, name, personLimit, detailInfo: detailInfo ?? '' }
    await change('/classroom/update', fields)
    Object.assign(venue.value!, stored, edited)
  }

  const editName = () =>
    editText({
      title: '场地名称',
      value: venue.value!.name,
      async check(name, putBack) {
        if (name.length > 20) {
          putBack()
          return '输入范围为20字,请重新输入'
        }
        if (!name) return '请输入场地名称'
        await save({ name })
      },
    })

  const editLimit = () =>
    editText({
      title: '可容纳人数',
      value: venue.value!.personLimit,
      kind: 'number',
      async check(typed, putBack) {
        const personLimit = Number(typed)
        // An empty text counts as 0 below, so with a stored limit of 20 it gets the range message
        // and 20 is put back; this message is for a room without a limit.
        if (!typed && !venue.value!.personLimit) return '请输入可容纳人数'
        if (personLimit < 0) {
          putBack()
          return '不允许输入负数,请重新输入'
        }
        if (personLimit >= 1000 || personLimit === 0) {
          putBack()
          return '输入范围为1~999,请重新输入'
        }
        // 999.5 passes the range test above and is caught here, with the typed text left for
        // mending.
        if (!Number.isInteger(personLimit)) return '请输入1~999之间的整数'
        await save({ personLimit })
      },
    })

  function editNotes() {
    const value = venue.value!.detailInfo ?? ''
    return editSharedText({
      title: '详细信息',
      buttons: ['取消', '确定'],
      value,
      max: longestNotes,
      ask: async () => (await ask()).detailInfo ?? '',
      check: (detailInfo) => (detailInfo.length > longestNotes ? '输入范围为200字,请重新输入' : undefined),
      save: (detailInfo) => save({ detailInfo }),
    })
  }

  return { venue, hasFailed, load, editName, editLimit, editNotes }
}
