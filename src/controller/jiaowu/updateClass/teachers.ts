import type { ClassInfo } from '@/records/classInfo'
import { chooseteachers } from '@/service/handOver/bags'
import { pick } from '@/service/handOver/handOver'
import type { StoredClass } from './storedClass'

/** 1 the main teacher, 2 the assistant, 3 the alternates. */
export type TeacherKind = 1 | 2 | 3

const nobody = -1

export function useTeachers({ json, save }: StoredClass) {
  async function chooseteacher(type: TeacherKind) {
    const { mainTeachId, pkTeachId, bxTeachId } = json.value
    const current = { 1: [mainTeachId], 2: pkTeachId ? [pkTeachId] : [], 3: bxTeachId ?? [] }[type]
    const chosen = await pick('selectTeachCommon', chooseteachers, {
      type,
      title: '选择教学老师',
      roleType: '教学老师',
      openTag: '在职老师',
      hascheckedlist: [...current],
      deleteTeacherIdList: type === 1 ? [] : [mainTeachId],
      ...(type === 1 ? { hideClear: true, ismaintea: true } : {}),
    })
    if (!chosen) return
    const ids = chosen.teacherlist.map(({ orgTeacherId }) => orgTeacherId!)
    const change: Partial<ClassInfo> = {
      1: { mainTeachId: ids[0] },
      2: { pkTeachId: ids[0] ?? nobody },
      3: { bxTeachId: ids },
    }[type]
    if (type !== 1 || ids.length) await save(change)
  }
  return { chooseteacher }
}
