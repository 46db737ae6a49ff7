import type { ParamsOf } from '#contracts/index'
import type { AttendanceState } from '@/records/classhour'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

type Mark = Omit<ParamsOf<'/jiaowu/updateKaoQin'>, 'teacherId'>
type Place = Pick<Mark, 'classhourId' | 'enrollId' | 'label'>
type Loading = { quiet: boolean }

/** A student's entry in a class hour as it is stored by now; two where he is there with two charges. */
export async function askEntries({ classhourId, enrollId, label }: Place, loading?: Loading) {
  const { stuList } = await req('/jiaowu/getClasshourAttendance', { classhourId }, loading)
  const isTrial = (each?: string) => each === '预约试课'
  return stuList.filter((each) => isSame(each.enrollId, enrollId) && isTrial(each.label) === isTrial(label))
}

/** Refuses a deed if there are students on whom colleagues have decided, and tells how these attend by now. */
export function refuseIfAnyDecided(students: { name: string; state?: string }[]) {
  const names = students.map(({ name, state }) => `${name}（${state ? `现为${state}` : '已不在本节课'}）`)
  refuseIfChanged([], students, `${names.join('、')}的考勤`)
}

/**
 * Refuses a deed if a colleague has decided on the student's attendance since it was `shown`, unless that is the state
 * which the deed would store.
 */
export async function refuseIfDecided(
  deed: Place & Partial<Pick<Mark, 'state'>>,
  shown: AttendanceState | undefined,
  loading?: Loading,
) {
  const stored = await askEntries(deed, loading)
  if (stored.some(({ state }) => state === shown || state === deed.state)) return
  refuseIfAnyDecided(stored)
}

/** Stores how a student attends a class hour, unless a colleague has decided otherwise since it was `shown`. */
export async function markStudent(mark: Mark, shown: AttendanceState | undefined, loading?: Loading) {
  await refuseIfDecided(mark, shown, loading)
  await change('/jiaowu/updateKaoQin', { ...mark, teacherId: getLogin.orgTeacherId }, loading)
}
