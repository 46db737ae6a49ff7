import type { ReceivedOf } from '#contracts/index'
import { type Context, Refused } from '../../context'
import type { Class, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import type { Plan } from './schedule'
import { dropEntry } from './transfers'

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
    for (const entry of store.studentAttendance.where('classhourId', hour.id)) dropEntry(store, entry)
    for (const table of [store.teacherAttendance, store.classHourFiles, store.lessonPreviews]) {
      for (const mark of table.filter(({ classhourId }) => classhourId === hour.id)) table.remove(mark.id)
    }
    store.classHours.remove(hour.id)
  }
  for (const place of store.classStudents.where('classId', id)) store.classStudents.remove(place.id)
  store.classes.remove(id)
}

type SentFields = Omit<ReceivedOf<'/jiaowu/updateClass'>, 'classId' | 'checkClassroom'>

/** Refuses the first of a class's fields that can't be kept; those that weren't sent are not looked at. */
export function checkClass(store: Store, orgId: number, sent: SentFields): void {
  const { name, courseId, roomId, mainTeachId, pkTeachId, bxTeachId = [], fullClassNum } = sent
  const isForeign = (table: { get(id: number): { orgId: number } | undefined }, id?: number) =>
    id !== undefined && table.get(id)?.orgId !== orgId

  if (name !== undefined && (!name.trim() || name.length > 15)) throw new Refused('请输入班级名称，限制15字')
  if (isForeign(store.courses, courseId)) throw new Refused('请选择所属课程')
  if (isForeign(store.rooms, roomId)) throw new Refused('请选择上课场地')
  if ([mainTeachId, pkTeachId, ...bxTeachId].some((id) => isForeign(store.orgTeachers, id))) {
    throw new Refused('所选老师已不在该机构')
  }
  if (fullClassNum !== undefined && (fullClassNum < 1 || fullClassNum > 999)) {
    throw new Refused('满班人数应为1~999之间的整数')
  }
}

/** Refuses values of a plan that no schedule can be made of. */
export function checkPlan({ courseTimes, courseTotalNum = 0 }: Partial<Plan>): void {
  if (courseTotalNum > 999) throw new Refused('课时数量不能超过999次')
  if (courseTimes?.some(({ week, startTime, endTime }) => !week.length || startTime >= endTime)) {
    throw new Refused('上课时间有误，请重新设置')
  }
}
