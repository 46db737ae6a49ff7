import type { Context } from '../../context'
import { isTaughtBy } from '../classes/classes'
import { placesOf } from './members'

/** What the caller has to hand over before the account can be cancelled, in whichever institution. */
export function cancellationObstacle({ store, user, teacher }: Context): string | undefined {
  const headed = store.orgs.find(({ headMasterId }) => headMasterId === user.id)
  if (headed) return `您是“${headed.name}”的校长，请先转移校长权限`
  for (const place of placesOf(store, teacher)) {
    const { name } = store.orgs.get(place.orgId)!
    const taught = store.classes.find((each) => each.isOpen && isTaughtBy(each, place))
    if (taught) return `您是“${name}”班级“${taught.name}”的老师，请先移交给其他教学老师`
    const students = store.enrollments.filter(({ followTeacherId }) => followTeacherId === place.id)
    if (students.length) return `您是“${name}”${students.length}名学员的招生老师，请先将学员移交给其他招生老师`
  }
}

/** Nobody can sign in to the account any more, and its number is free. Past records keep the teacher's name. */
export function cancelAccount({ service, store, user, teacher }: Context): void {
  for (const place of teacher ? store.orgTeachers.where('teacherId', teacher.id) : []) {
    store.orgTeachers.add({ ...place, phone: '', isDismissed: true })
  }
  store.users.add({ id: user.id, phone: '', pwd: '', mail: '', posterText: '', isIosAuditAccount: false })
  for (const [ticket, userId] of service.tickets) if (userId === user.id) service.tickets.delete(ticket)
}
