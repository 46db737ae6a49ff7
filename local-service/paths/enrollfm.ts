/*
 * Keeps the links between students and their parents: reading, changing, inviting, deleting and
 * adding them. A parent record belongs to one enrolment, so a parent of several children has a
 * record for each, and linksOf finds them by phone within the institution. Changes to a family are
 * collected as steps and run once all of them have been read.
 */
import { type Actions, type Context, Refused } from '../context'
import type { Id } from '../records'
import { childFields, linkedParent } from '../rows/profiles'
import {
  changeChild,
  changeParent,
  changeRelation,
  childOf,
  hasNamesake,
  hasParentWith,
  knownParentText,
  linksOf,
  namesakeText,
  parentOf,
  readAddress,
} from '../rules/students/families'
import { editableStudent, parentsOf } from '../rules/students/followUp'
import { ownEnrollment } from '../rules/students/students'

const noParent = '该家长不存在或已被删除'

/**
 * Asks for the right to the student before it looks for the parent, and ties the parent to that
 * enrolment through parentOf.
 */
function editableLink(context: Context, { enrollId, enrollFmId }: { enrollId: Id; enrollFmId: Id }) {
  const { enrollment } = editableStudent(context, enrollId)
  return { enrollment, parent: parentOf(context.store, enrollId, enrollFmId) }
}

export default {
  getparentsinfoforchange({ phone, enrollId }, context) {
    const { store } = context
    const enrollment = ownEnrollment(context, enrollId)
    const links = linksOf(store, enrollment.orgId, phone)
    // The phone may lead to several children: the link of the asked enrolment gives the parent's
    // own data, and all links together make up childrenInfoList.
    const parent = links.find((link) => link.enrollId === enrollId)
    if (!parent) throw new Refused(noParent)
    return {
      parentsInfoForChange: {
        ...linkedParent(store, parent),
        isFirstEnrollFm: parentsOf(store, enrollment)[0].id === parent.id,
        childrenInfoList: links.map(({ id, enrollId, role }) => ({
          ...childFields(store, childOf(store, enrollId)),
          ...{ enrollId, enrollFmId: id },
          relationship: role,
        })),
      },
    }
  },

  /** A sibling is changed only by those who may work on that student too. */
  updateparentsinfoforchange({ parentsInfoForChange: sent }, context) {
    const { store } = context
    // The parent is found by the record's id alone, so the student whose editing right is checked
    // comes from the record's enrollId.
    const parent = store.parents.get(sent.enrollFmId)
    if (!parent) throw new Refused(noParent)
    // The links are found by the phone now stored, before a step can change the parent.
    const links = linksOf(store, editableStudent(context, parent.enrollId).enrollment.orgId, parent.phone)
    // A child without a link to this parent stops the whole update here, before the first step has
    // run.
    const steps = [
      changeParent(context, parent, sent),
      ...(sent.childrenInfoList ?? []).flatMap((child) => {
        const link = links.find(({ enrollId }) => enrollId === child.enrollId)
        if (!link) throw new Refused('该学员不是家长的孩子')
        const { enrollment } = editableStudent(context, child.enrollId)
        return [changeChild(context, enrollment, child), changeRelation(store, link, child.relationship, child.sex)]
      }),
    ]
    for (const step of steps) step()
    return { status: true }
  },

  enrollRelativeIsRepeated: ({ newPhone, enrollId }, context) =>
    hasNamesake(context.store, ownEnrollment(context, enrollId), newPhone),

  deleteFm(sent, context) {
    const { store } = context
    const { enrollment, parent } = editableLink(context, sent)
    // The first of parentsOf is the regular contact: with parents A and B only B can be deleted,
    // and a sole parent can't be.
    if (parentsOf(store, enrollment)[0].id === parent.id) throw new Refused('家长为学员常联系人，不可直接删除')
    // The parent's likes go first, so that none is left pointing to a removed record.
    for (const { id } of store.likes.where('parentId', parent.id)) store.likes.remove(id)
    return store.parents.remove(parent.id)
  },

  inviteFmActive(sent, context) {
    const { parent } = editableLink(context, sent)
    if (parent.isActive) throw new Refused('该家长已激活')
    // Sets the invitation on the stored record itself; isActive stays false.
    parent.invitation = 'open'
    return true
  },

  checkCreateenrollrelative({ enrollId, phone }, context) {
    const { store } = context
    const others = linksOf(store, ownEnrollment(context, enrollId).orgId, phone).filter(
      (link) => link.enrollId !== enrollId,
    )
    // Other children with this phone are merely named; what blocks saving is a parent of this same
    // student with that phone.
    return {
      canSave: !hasParentWith(store, enrollId, phone),
      nameList: others.map((link) => childOf(store, link.enrollId).name),
    }
  },

  createenrollrelative({ enrollId, phone, name, portraitLink, relationship: role, sex: isMale, ...sent }, context) {
    const { store } = context
    const { enrollment } = editableStudent(context, enrollId)
    // The check above is a separate request that a caller may skip, so the phone is tested again
    // here. A new parent starts with isActive false and can thus be invited.
    if (hasParentWith(store, enrollId, phone)) throw new Refused(knownParentText)
    if (hasNamesake(store, enrollment, phone)) throw new Refused(namesakeText)
    const addressId = readAddress(context, sent.addressId)
    const { id } = store.parents.add({ enrollId, phone, name, portraitLink, role, isMale, addressId, isActive: false })
    return { enrollRelative: { id } }
  },
} satisfies Actions<'enrollfm'>
