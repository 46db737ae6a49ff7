import { readAges } from '@/service/classes/ageRange'
import { type Context, Refused } from '../context'
import type { Class, OrgTeacher } from '../records'
import type { Store } from '../store'

export const isTaughtBy = ({ mainTeachId, pkTeachId, bxTeachId }: Class, { id }: OrgTeacher) =>
  [mainTeachId, pkTeachId, ...bxTeachId].includes(id)

/** Some of the academic staff look after the classes that they teach only. */
export const looksAfter = (member: OrgTeacher, ownClass: Class) =>
  !member.tags.includes('jiaowu_self_tag') || member.tags.includes('jiaowu_all_tag') || isTaughtBy(ownClass, member)

/** Refuses a caller who holds none of the tags, or works only on classes that he teaches and doesn't teach this one. */
export function requireClass({ requireTag }: Context, ownClass: Class, ...tags: string[]): OrgTeacher {
  const member = requireTag(ownClass.orgId, ...tags)
  if (!member.tags.includes('jiaowu_all_tag') && !isTaughtBy(ownClass, member)) {
    throw new Refused('您只能管理自己任课的班级')
  }
  return member
}

/** The class, for a caller who may change it. */
export function editableClass(context: Context, id: unknown): Class {
  const found = context.store.classes.get(id)
  if (!found) throw new Refused('该班级已被删除')
  requireClass(context, found, 'jiaowu_tag')
  return found
}

/** A class goes only while no student has an attendance record in it. */
export const canDeleteClass = (store: Store, { id }: Class) =>
  store.classHours
    .where('classId', id)
    .every((hour) => store.studentAttendance.where('classhourId', hour.id).every(({ state }) => state === '未处理'))

/** A class goes with its class hours, its students' places and what was prepared for them. */
export function removeClass(store: Store, id: number): void {
  for (const hour of store.classHours.where('classId', id)) {
    for (const table of [store.studentAttendance, store.teacherAttendance]) {
      for (const mark of table.filter(({ classhourId }) => classhourId === hour.id)) table.remove(mark.id)
    }
    store.classHours.remove(hour.id)
  }
  for (const place of store.classStudents.where('classId', id)) store.classStudents.remove(place.id)
  store.classes.remove(id)
}

/** How the fields of a class are kept, and what is refused. Only those that were sent are read. */
export function readClass(store: Store, orgId: number, sent: Record<string, any>): Partial<Class> {
  const fields: Partial<Class> = {}
  const own = <Row extends { id: number; orgId: number }>(row: Row | undefined, problem: string) => {
    if (row?.orgId !== orgId) throw new Refused(problem)
    return row.id
  }
  const teacher = (id: unknown) => own(store.orgTeachers.get(id), '所选老师已不在该机构')

  if ('name' in sent) {
    fields.name = String(sent.name).trim()
    if (!fields.name || fields.name.length > 15) throw new Refused('请输入班级名称，限制15字')
  }
  if ('courseId' in sent) fields.courseId = own(store.courses.get(sent.courseId), '请选择所属课程')
  if ('roomId' in sent) fields.roomId = own(store.rooms.get(sent.roomId), '请选择上课场地')
  if ('mainTeachId' in sent) fields.mainTeachId = teacher(sent.mainTeachId)
  // -1 stands for nobody.
  if ('pkTeachId' in sent) fields.pkTeachId = Number(sent.pkTeachId) > 0 ? teacher(sent.pkTeachId) : undefined
  if ('bxTeachId' in sent) fields.bxTeachId = (sent.bxTeachId ?? []).map(teacher)
  if ('age' in sent) fields.age = readAges(sent.age)
  if ('fullClassNum' in sent) {
    fields.fullClassNum = Number(sent.fullClassNum)
    if (!Number.isInteger(fields.fullClassNum) || fields.fullClassNum < 1 || fields.fullClassNum > 999) {
      throw new Refused('满班人数应为1~999之间的整数')
    }
  }
  if ('isOpen' in sent) fields.isOpen = Boolean(sent.isOpen)
  if ('makeupTimes' in sent) fields.makeupTimes = sent.makeupTimes ?? undefined
  return fields
}
