import type { Id, OrgTeacher, Teacher } from '../records'
import { allTags } from '../seed/people'
import type { Store } from '../store'

/** The institutions where a teacher works. */
export const placesOf = ({ orgTeachers }: Store, teacher?: Teacher): OrgTeacher[] =>
  teacher ? orgTeachers.where('teacherId', teacher.id).filter(({ isDismissed }) => !isDismissed) : []

/** Gives a teacher a place with every right in an institution. */
export function joinWithAllRights(store: Store, orgId: Id, teacher: Teacher): OrgTeacher {
  const { id: teacherId, name, aliasname } = teacher
  return (
    placesOf(store, teacher).find((place) => place.orgId === orgId) ??
    store.orgTeachers.add({
      orgId,
      teacherId,
      name,
      aliasname,
      phone: store.users.get(teacher.userId)!.phone,
      tags: allTags,
      isDismissed: false,
      isKaoJiAdmin: false,
    })
  )
}
