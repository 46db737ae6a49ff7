/*
 * Asks for consent, then has the service make a student from the enrolment record and returns the
 * new id. Declining sends nothing and returns undefined.
 */
import { checkAlert2 } from '@/app/prompts'
import type { Id } from '@/records/id'
import type { EnrollRecord } from '@/records/match'
import { showAges } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'

/** Makes a student of what the parent entered, once the user agrees. */
export async function confirmWithNewStudent({ id, name, sex, age, phone }: EnrollRecord): Promise<Id | undefined> {
  // Empty fields are dropped first, so the joining commas leave no gaps.
  if (!(await checkAlert2(`您确定新增一个学员吗？\n${[name, sex, showAges(age), phone].filter(Boolean)}`))) return
  const sent = { orgId: getLogin.orgId, enrollRecordId: id }
  const { enrollId } = await change('/match/confirmEnroll', sent)
  return enrollId
}
