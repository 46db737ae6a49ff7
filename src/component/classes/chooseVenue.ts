import { ask } from '@/app/history'
import { showOver } from '@/app/overlays'
import type { ClassroomInfo } from '@/records/classroomInfo'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import VenueSheet from './VenueSheet.vue'

export type Venue = Pick<ClassroomInfo, 'id' | 'name' | 'personLimit'>

export interface VenueQuestion {
  /** The one that comes marked. */
  roomId: Id
  /** A venue can be added; the list then opens again. */
  canAdd?: boolean
  /** Takes the venue that was tapped; with false the list stays open. */
  accept: (venue: Venue) => unknown
}

/** Lets the user choose where a class is held. */
export async function chooseVenue(question: VenueQuestion): Promise<void> {
  const { orgClassroomList } = await req('/classroom/getbyorgid', { orgId: getLogin.orgId, page: 1, num: 10000 })
  if (!(await showOver<'add'>(VenueSheet, { ...question, venues: orgClassroomList ?? [] }))) return
  await ask('addnewclassroom')
  await chooseVenue(question)
}
