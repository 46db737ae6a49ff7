import type { Id } from './id'

/** A place where classes are held. */
export interface ClassroomInfo {
  id: Id
  orgId: Id
  name: string
  personLimit: number
  detailInfo: string
}

/** A place in the list of venues. */
export interface ClassroomRow {
  orgClassroomId: Id
  classroomName: string
  personLimit: number
  isDelete: boolean
  simpleClassList: { className: string }[]
}
