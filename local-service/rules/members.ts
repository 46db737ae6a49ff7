import type { Id, OrgTeacher, Teacher } from '../records'
import { allTags } from '../seed/people'
import type { Store } from '../store'

/** Gives a teacher a place with every right in an institution. */
export function joinWithAllRights({ orgTeachers, users }: Store, orgId: Id, teacher: Teacher): OrgTeacher {
  const { id: teacherId, name, aliasname } = teacher
  return (
    orgTeachers.find((each) => each.orgId === orgId && each.teacherId === teacherId && !each.isDismissed) ??
    orgTeachers.add({
      orgId,
      teacherId,
      name,
      aliasname,
      phone: users.get(teacher.userId)!.phone,
      tags: allTags,
      isDismissed: false,
      isKaoJiAdmin: false,
    })
  )
}
