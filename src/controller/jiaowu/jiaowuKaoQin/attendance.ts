import type { ClasshourAttendance, WorkspaceClasshour } from '@/records/attendance'
import { req } from '@/service/remote/requests'

/** The newest question for each class hour's attendance: several can be under way while students are marked. */
const questions = new WeakMap<WorkspaceClasshour, Promise<ClasshourAttendance>>()

/** Loads who teaches and who attends a class hour. What is shown meanwhile stays. */
export async function getMidData(hour: WorkspaceClasshour, options?: { quiet: boolean }) {
  const { classhourId } = hour
  const question = req('/jiaowu/getClasshourAttendance', { classhourId }, options)
  questions.set(hour, question)
  const reply = await question
  if (questions.get(hour) === question) hour.mid = reply
}
