import type { WorkspaceClasshour } from '@/records/attendance'
import { req } from '@/service/remote/requests'
import { type Loading, loadInto } from '@/service/teaching/lessonRecords'

/** Loads who teaches and who attends a class hour. */
export const getMidData = (hour: WorkspaceClasshour, loading?: Loading) =>
  loadInto(hour, 'mid', req('/jiaowu/getClasshourAttendance', { classhourId: hour.classhourId }, loading))
