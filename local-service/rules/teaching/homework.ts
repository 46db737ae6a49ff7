import { type Context, Refused } from '../../context'
import type { ClassHour, Id } from '../../records'
import type { Store } from '../../store'
import { expectedIn } from '../fees/ledger'
import { attendedHour, followedHour } from './attendance'
import { workOf } from './teaching'
import { summedUpEntry } from './works'

export const classMessageOf = (store: Store, { id }: ClassHour) => store.classMessages.where('classhourId', id).at(0)
export const homeworkOf = (store: Store, { id }: ClassHour) => store.homework.where('classhourId', id).at(0)

/** The enrolments of those who are to hand a class hour's homework in, and of any others who have done so. */
export function setFor(store: Store, hour: ClassHour): Id[] {
  const homework = homeworkOf(store, hour)
  const handIns = homework ? store.handIns.where('homeworkId', homework.id) : []
  return [...new Set([...expectedIn(store, hour), ...handIns].map(({ enrollId }) => enrollId))]
}

/** The message of a class hour that the caller follows, and the caller's place in the institution. */
export function publishedMessage(context: Context, classhourId: Id) {
  const [hour, member] = followedHour(context, classhourId)
  const post = classMessageOf(context.store, hour)
  if (!post) throw new Refused('该课时尚未发布班级群发')
  return { post, member }
}

/** The same for a student's works. */
export function publishedWork(context: Context, classhourId: Id, stuId: Id) {
  const [hour, member] = followedHour(context, classhourId)
  const post = workOf(context.store, hour, summedUpEntry(context.store, hour, stuId).enrollId)
  if (!post || post.isDraft) throw new Refused('该学员的作品与评价尚未发布')
  return { post, member }
}

/** The caller's place in the institution, if they may review what was handed in. */
export function reviewerOf(context: Context, handInId: unknown) {
  const homework = context.store.homework.get(context.store.handIns.get(handInId)?.homeworkId)
  if (!homework) throw new Refused('该作业已被删除')
  return attendedHour(context, homework.classhourId)[1]
}
