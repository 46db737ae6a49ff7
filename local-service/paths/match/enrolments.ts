/*
 * Runs a school's side of a match: shows the entries of a round, adds, changes and withdraws them,
 * and submits those that are ready. One entry stands for one student in one category, so a student
 * with three categories has three entries, while the parent and the photo are set across them by
 * setForStudent and read back from the first. Entries enter through addEnrollRecord, may be
 * changed or withdrawn while requireUnsubmitted lets them pass, and are then stamped with a
 * submission number by enrollSubmit. Each action settles the caller's access before it reads or
 * writes entries.
 */
import type { ReceivedOf } from '#contracts/index'
import { hindranceToSubmit } from '@/records/match'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Id, MatchEntry } from '../../records'
import { enrollDetail, matchCategory, matchRoundInfo, pictureOf } from '../../rows/matches'
import { wizardStudent } from '../../rows/wizards'
import {
  competitor,
  feeFor,
  feesOf,
  hasQualified,
  joinedMatch,
  ownEntry,
  requireLink,
  requireOpenRound,
  requireTeacher,
  requireUnsubmitted,
  setForStudent,
  statesOfEntry,
  studentEntries,
} from '../../rules/exams/matches'
import { storedMediaIds } from '../../rules/teaching/teaching'
import type { Store } from '../../store'

function requireParent(store: Store, enrollId: Id, parentId?: Id): void {
  // Without a parentId the check passes, as the parent is optional. An unknown id is refused like
  // another student's parent, because the lookup then yields undefined.
  if (parentId && store.parents.get(parentId)?.enrollId !== enrollId) throw new Refused('所选家长不是该学员的家长')
}

function recategorised(store: Store, entry: MatchEntry, category: string): Partial<MatchEntry> {
  const cents = feeFor(store, entry, category)
  // An equal fee returns before the payment check, so an entry paid online can still move between
  // categories of the same price.
  if (cents === entry.cents) return { category }
  if (entry.paymentId) throw new Refused('家长已线上缴费，不能改为收费不同的类别')
  // From 5000 cents to 0 the entry becomes 无需支付. From 0 to 5000 it becomes 未支付. From 5000 to 8000
  // it keeps its payment type.
  return { category, cents, payType: !cents ? '无需支付' : entry.cents ? entry.payType : '未支付' }
}

type Sent = ReceivedOf<'/match/updateEnrollRecord'>

/** What the one field that was sent changes in an entry. */
function changeOf(store: Store, entry: MatchEntry, { updatePros: [field], category = {} }: Sent): Partial<MatchEntry> {
  const { name, teachId, works, payType } = category
  // An empty name, teacher or payment type matches no branch and ends at the last throw, so these
  // can be replaced but not cleared.
  if (field === 'name' && name) return recategorised(store, entry, name)
  if (field === 'teachId' && teachId) {
    requireTeacher(store, entry.orgId, teachId)
    return { guideTeacherId: teachId }
  }
  // Tested by the field alone, since sending no work is how the stored one is removed.
  if (field === 'works') return { worksId: works ? storedMediaIds(store, entry.orgId, [works])[0] : undefined }
  if (field === 'payType' && payType) {
    if (entry.paymentId || !entry.cents) throw new Refused('该报名的支付方式不能修改')
    return { payType }
  }
  if (field === 'worksName' || field === 'worksInfo' || field === 'remark') return { [field]: category[field] }
  throw new Refused('缺少要修改的内容')
}

export default {
  getMatchEnrollRecord: (key, context) => matchRoundInfo(context.store, joinedMatch(context, key), key, context.now),

  /** What is ready goes. The rest waits for a later submission. */
  enrollSubmit(key, context) {
    const { store, now } = context
    const info = matchRoundInfo(store, joinedMatch(context, key), key, now)
    // Each row is judged as if it were the whole list, so one incomplete entry doesn't hold back
    // the others.
    const ready = info.enrollRecordList.filter((row) => !hindranceToSubmit({ ...info, enrollRecordList: [row] }))
    // Asks about the full list again, just to get the reason for the message.
    if (!ready.length) throw new Refused(hindranceToSubmit(info)!)
    // Rows without a student still wait for confirmation. Of three ready rows with one
    // unconfirmed, two are submitted and the third stays behind; the call fails only if no
    // confirmed row is left.
    const confirmed = ready.filter(({ enrollId }) => enrollId)
    if (!confirmed.length) throw new Refused('有家长报名尚未确认学员，请确认后再提交。')
    // Raised once per call and after the refusals, so entries sent together share one number and a
    // refused call uses none up.
    const submission = ++requireLink(store, key).submissions
    for (const { id } of confirmed) store.matchEntries.add({ ...store.matchEntries.get(id)!, submission })
    return { result: true }
  },

  quit(sent, context) {
    const entry = ownEntry(context, sent)
    requireUnsubmitted(entry)
    // Only its entry leads to the write-off of such a payment.
    if (statesOfEntry(context.store, entry).chargeState === '未核销')
      throw new Refused('家长已线上缴费，请先核销再退赛')
    return { result: context.store.matchEntries.remove(entry.id) }
  },

  getMatchCategorys(key, context) {
    joinedMatch(context, key)
    return { categorys: feesOf(context.store, key).map(matchCategory) }
  },

  getEnrollCategorys(sent, context) {
    const { store } = context
    const { mustInfo } = joinedMatch(context, sent)
    const entries = studentEntries(store, sent, sent.enrollId)
    const categorys = entries.map((entry) => {
      const { name, dateTime, payType, price } = enrollDetail(store, entry)
      return { name, dateTime, price, payType: payType === '未支付' ? '' : payType }
    })
    // A student may have no entry in this round yet, hence the optional access to the first one.
    return { mustInfo, categorys, headImg: pictureOf(store, entries[0]?.photoId) }
  },

  addEnrollRecord({ enrollId, enrollFmId: parentId, categorys, headImg, ...key }, context) {
    const { store, now } = context
    const match = joinedMatch(context, key)
    requireLink(store, key)
    requireOpenRound(match, key.round, now)
    competitor(store, key, enrollId)
    requireParent(store, enrollId, parentId)
    // The optional photo is wrapped in a list, and an empty list leaves photoId undefined. That is
    // refused only where the match demands a headImg.
    const [photoId] = storedMediaIds(store, key.orgId, headImg ? [headImg] : [])
    if (!photoId && match.mustInfo.includes('headImg')) throw new Refused('请上传参赛学员登记照')
    // All categories are checked before the first entry is added, so a refusal at the third one
    // doesn't leave two behind. The price the sender saw must equal the current fee: 5000 sent
    // against 6000 now is refused.
    for (const { name, price, teachId } of categorys) {
      if (price !== feeFor(store, key, name)) throw new Refused(`“${name}”的收费已变更，请重新报名`)
      requireTeacher(store, key.orgId, teachId)
    }

    for (const { name: category, price: cents, teachId: guideTeacherId, payType, remark } of categorys) {
      const entry = { ...key, enrollId, category, cents, guideTeacherId, remark, madeAt: now.getTime() }
      store.matchEntries.add({ ...entry, payType: cents ? payType : '无需支付' })
    }
    // The entries above are built without parent and photo, so this call has to follow the adds.
    setForStudent(store, key, enrollId, { parentId, photoId })
    return { result: true }
  },

  getEnrollRecord(sent, context) {
    const { store } = context
    joinedMatch(context, sent)
    const entries = studentEntries(store, sent, sent.enrollId)
    if (!entries.length) throw new Refused('该报名记录不存在')
    return {
      enrollId: sent.enrollId,
      enrollFmId: entries[0].parentId,
      headImg: pictureOf(store, entries[0].photoId),
      categorys: entries.map((entry) => enrollDetail(store, entry)),
    }
  },

  updateEnrollRecord(sent, context) {
    const { store } = context
    const { orgId, enrollId, enrollFmId: parentId, headImg } = sent
    const [field] = sent.updatePros
    const entry = ownEntry(context, sent)
    if (entry.enrollId !== enrollId) throw new Refused('该报名记录不存在')
    requireUnsubmitted(entry)
    // A parent or photo field with an empty value falls through to changeOf, which has no branch
    // for it and refuses.
    if (field === 'enrollFmId' && parentId) {
      requireParent(store, enrollId, parentId)
      setForStudent(store, entry, enrollId, { parentId })
    } else if (field === 'headImg' && headImg) {
      setForStudent(store, entry, enrollId, { photoId: storedMediaIds(store, orgId, [headImg])[0] })
    } else store.matchEntries.add({ ...entry, ...changeOf(store, entry, sent) })
    return { result: true }
  },

  getMatchPrevRoundSucStuList: ({ orgId, matchId, matchRound: round }, { store, staffOf, now }) => ({
    stuLst: store.enrollments
      .where('orgId', staffOf(orgId).orgId)
      .filter(({ id }) => hasQualified(store, { orgId, matchId, round }, id))
      .map((enrollment) => wizardStudent(store, enrollment, dateToStr(now))),
  }),
} satisfies Actions<'match'>
