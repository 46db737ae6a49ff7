/*
 * Links accounts, teachers and institutions: a teacher has one row for each place, and dismissed
 * rows are passed over. Joining therefore returns the row of a working member unchanged, ignoring
 * the tags passed in, while someone who was dismissed gets a new row beside the old one.
 */
import type { Id, OrgTeacher, Teacher } from '../../records'
import { allTags } from '../../seed/people'
import type { Store } from '../../store'

export const newUser = (phone: string, pwd = '') => ({ phone, pwd, mail: '', posterText: '', isIosAuditAccount: false })

/** The institutions where a teacher works. */
export const placesOf = ({ orgTeachers }: Store, teacher?: Teacher): OrgTeacher[] =>
  teacher ? orgTeachers.where('teacherId', teacher.id).filter(({ isDismissed }) => !isDismissed) : []

/** Gives a teacher a place in an institution, unless they have one. */
export function join(store: Store, orgId: Id, teacher: Teacher, tags: string[]): OrgTeacher {
  // The names come from the record passed in, which lets admit substitute those of the invitation.
  // The phone is copied from the account, which must exist.
  const { id: teacherId, name, aliasname } = teacher
  return (
    placesOf(store, teacher).find((place) => place.orgId === orgId) ??
    store.orgTeachers.add({
      orgId,
      teacherId,
      name,
      aliasname,
      phone: store.users.get(teacher.userId)!.phone,
      tags,
      isDismissed: false,
      isKaoJiAdmin: false,
    })
  )
}

export const joinWithAllRights = (store: Store, orgId: Id, teacher: Teacher) => join(store, orgId, teacher, allTags)
