/*
 * Lists the reactions that concern a teacher page by page, and clears them. Both actions work on
 * the same set, the reactions saved no later than the time the caller sends, so that time also
 * serves as the mark of one visit.
 */
import type { Actions } from '../../context'
import type { OrgTeacher } from '../../records'
import { workRemark } from '../../rows/feed'
import { ownPlace, reactionsFor } from '../../rules/feed/feed'
import type { Store } from '../../store'

const reactionsUntil = (store: Store, member: OrgTeacher, time: Date) =>
  reactionsFor(store, member).filter(({ given }) => given.savedAt <= time.getTime())

export default {
  /** What is read by a visit stays new for the further pages of that visit. */
  getWorkRemarks({ orgTeacherId, time, isAll, page, num }, context) {
    const { store } = context
    const reactions = reactionsUntil(store, ownPlace(context, orgTeacherId), time)
    // Whoever has not read a reaction yet is entered as a reader here, and the reaction is stamped
    // with the visit's time. A request for page 2 with the same time finds it by that stamp,
    // although readBy already holds the reader.
    for (const { given } of reactions) {
      if (given.readBy.includes(orgTeacherId)) continue
      given.readBy.push(orgTeacherId)
      given.listedAt = time.getTime()
    }
    const listed = reactions.filter(({ given }) => isAll || given.listedAt === time.getTime())
    return {
      workRemarks: listed.slice((page - 1) * num, page * num).map((each) => workRemark(store, each)),
      totalNum: listed.length,
    }
  },

  delWorkRemarks({ orgTeacherId, time }, context) {
    for (const { given } of reactionsUntil(context.store, ownPlace(context, orgTeacherId), time)) given.isCleared = true
    return true
  },
} satisfies Actions<'homepage'>
