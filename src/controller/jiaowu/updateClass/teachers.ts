/*
 * Lets the user pick the main teacher, the assistant or the alternates and saves the answer by
 * kind. One picker serves all three; alternates are merged with what is stored by then, and a new
 * main teacher is taken out of the other two posts.
 */
import { askAndSave } from '@/app/history'
import type { Id } from '@/records/id'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { withEdits } from '@/service/values/withEdits'
import type { StoredClass } from './storedClass'

/** 1 the main teacher, 2 the assistant, 3 the alternates. */
export type TeacherKind = 1 | 2 | 3

/**
 * Sent in place of an id to clear the assistant.
 */
const nobody = -1

export function useTeachers({ json, grant, save }: StoredClass) {
  function chooseteacher(type: TeacherKind) {
    const { mainTeachId, pkTeachId, bxTeachId } = json.value
    const current = { 1: [mainTeachId], 2: pkTeachId ? [pkTeachId] : [], 3: bxTeachId ?? [] }[type]
    const inputs = {
      type,
      title: '选择教学老师',
      roleType: '教学老师',
      hascheckedlist: current,
      deleteTeacherIdList: type === 1 ? [] : [mainTeachId],
      hideClear: type === 1,
    }
    return askAndSave('selectTeachCommon', inputs, async (chosen) => {
      const ids = chosen.map(({ orgTeacherId }) => orgTeacherId)
      if (type === 2) await save({ pkTeachId: ids[0] ?? nobody })
      else if (type === 3) await saveAlternates(current, ids)
      else if (ids.length) await promote(ids[0])
    })
  }

  async function saveAlternates(opened: Id[], edited: Id[]) {
    // Read anew, so that alternates whom a colleague has added since the picker opened survive the
    // save.
    const { bxTeachId: stored } = await req('/jiaowu/getClass', { classId: json.value.id })
    await save({ bxTeachId: withEdits({ opened, edited, stored: stored ?? [] }) })
  }

  /** Whoever becomes the main teacher is no longer the assistant or an alternate. */
  async function promote(mainTeachId: Id) {
    // Goes first, because `save` also renews `json` and `grant`, which the steps below rely on.
    await save({ mainTeachId })
    // Who has handed the class on may no longer change it.
    if (!grant.value) return
    const { pkTeachId, bxTeachId } = json.value
    if (isSame(pkTeachId, mainTeachId)) await save({ pkTeachId: nobody })
    const others = bxTeachId?.filter((id) => !isSame(id, mainTeachId))
    // The lengths differ only if he was among the alternates; otherwise no request is needed.
    if (others?.length !== bxTeachId?.length) await save({ bxTeachId: others })
  }

  return { chooseteacher }
}
