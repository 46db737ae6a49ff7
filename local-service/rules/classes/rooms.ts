import type { Id, Room } from '../../records'
import type { Store } from '../../store'

const unsorted = Number.MAX_SAFE_INTEGER

/** The institution's venues in its own order; those that were added since stand last. */
export const roomsOf = (store: Store, orgId: Id): Room[] =>
  [...store.rooms.where('orgId', orgId)].sort((a, b) => (a.order ?? unsorted) - (b.order ?? unsorted))

/** A venue stays while a class is held in it, or the week schedule has a lesson to show there. */
export const canDeleteRoom = (store: Store, { id }: Room) =>
  !store.classes.find(({ roomId }) => roomId === id) &&
  !store.classHours.find(({ roomId, state }) => roomId === id && state === '正常')
