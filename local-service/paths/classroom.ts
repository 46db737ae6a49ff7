/*
 * Keeps the venues of an institution: they are created, changed, deleted, put in order and listed.
 * Reading goes by membership, changes by one of the `managers` tags. `ownRoom` finds a venue by
 * its id, and `fields` applies the same rules to a new venue and a changed one.
 */
import { type Actions, type Context, Refused } from '../context'
import type { Id, Room } from '../records'
import { canDeleteRoom, roomsOf } from '../rules/classes/rooms'

/** Whoever plans classes needs places for them, beside those who manage the institution. */
const managers = ['guanli_tag', 'jiaowu_all_tag']

function ownRoom({ store, memberOf }: Context, id: Id): Room {
  const room = store.rooms.get(id)
  if (!room) throw new Refused('场地不存在或已被删除')
  memberOf(room.orgId)
  return room
}

/**
 * `own` is the venue being changed; it is left out of the search for duplicates, so it can keep
 * its name. Only the three checked fields are returned, so nothing else that was sent reaches the
 * record.
 */
function fields({ store }: Context, orgId: Id, sent: Omit<Room, 'id'>, own?: Room) {
  const { personLimit, detailInfo } = sent
  // Spaces at the ends are cut off before the length and the duplicates are checked.
  const name = sent.name.trim()
  if (!name || name.length > 20) throw new Refused('场地名称应为1~20字')
  if (personLimit < 1 || personLimit > 999) {
    throw new Refused('可容纳人数应为1~999之间的整数')
  }
  if (store.rooms.find((room) => room.orgId === orgId && room.name === name && room !== own)) {
    throw new Refused(`场地“${name}”已存在`)
  }
  return { name, personLimit, detailInfo }
}

export default {
  create(sent, context) {
    const { orgId } = context.requireTag(sent.orgId, ...managers)
    const { id } = context.store.rooms.add({ orgId, ...fields(context, orgId, sent) })
    return { id }
  },

  get: ({ id }, context) => ownRoom(context, id),

  update(sent, context) {
    const room = ownRoom(context, sent.id)
    context.requireTag(room.orgId, ...managers)
    // `fields` runs before anything is assigned, so a refusal leaves the venue unchanged. Its
    // order stays too.
    Object.assign(room, fields(context, room.orgId, sent, room))
    return { id: room.id }
  },

  delete({ id }, context) {
    // All venues are found and checked before the first is removed. If venues 3 and 5 are sent and
    // 5 is in use, 3 stays as well.
    const rooms = id.map((each) => ownRoom(context, each))
    for (const room of rooms) {
      context.requireTag(room.orgId, ...managers)
      if (!canDeleteRoom(context.store, room)) throw new Refused(`场地“${room.name}”已有班级使用，不能删除`)
    }
    for (const room of rooms) context.store.rooms.remove(room.id)
    return { result: true }
  },

  sortClassrommList({ orgId, list }, { store, requireTag }) {
    for (const room of roomsOf(store, requireTag(orgId, ...managers).orgId)) {
      // The position counts from 0: the list [7, 4] gives venue 7 the order 0 and venue 4 the
      // order 1. A venue that isn't listed loses its order, and ids of other institutions have no
      // effect, because the loop runs over the institution's own venues.
      room.order = list.includes(room.id) ? list.indexOf(room.id) : undefined
    }
    return { result: true }
  },

  /** What a class's venue is chosen from. */
  getbyorgid({ orgId }, { store, memberOf }) {
    const rooms = roomsOf(store, memberOf(orgId).orgId)
    return { orgClassroomList: rooms.map(({ id, name, personLimit }) => ({ id, name, personLimit })) }
  },

  /** Every venue with the classes that are held there. */
  getappointdateorgclassroomwithclasses({ orgId }, { store, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    const classroomWithClassesList = roomsOf(store, own).map((room) => {
      const { id, name, personLimit } = room
      const simpleClassList = store.classes
        .filter(({ roomId }) => roomId === id)
        .map((each) => ({ className: each.name }))
      return {
        orgClassroomId: id,
        classroomName: name,
        personLimit,
        isDelete: canDeleteRoom(store, room),
        simpleClassList,
      }
    })
    return { classroomWithClassesList }
  },
} satisfies Actions<'classroom'>
