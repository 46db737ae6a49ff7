/*
 * Runs an institution's side of competitions: the offer, joining, the rounds under way and past,
 * and the enrollment page of each round. Joining stores an application, and the lists of rounds
 * start from those applications. A round's page is a link, kept under institution, competition and
 * round; it is set up through the edit requests and then shown by getEnrollEnterInfo. Rounds count
 * from 1 in requests and keys, but from 0 in match.rounds.
 */
import type { MediaItem } from '@/records/mediaItem'
import { format, momentText } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Id } from '../../records'
import { bareAddress, matchCategory, matchRecord, pictureOf } from '../../rows/matches'
import {
  entriesIn,
  hasJoined,
  isSubmitted,
  joinedMatch,
  linkOf,
  matchManager,
  matchOf,
  offerState,
  requireLink,
  requireOpenRound,
  requireTeacher,
  roundState,
  statesOfEntry,
} from '../../rules/exams/matches'
import { mediaItemsOf, storedMediaIds } from '../../rules/teaching/teaching'

/** Every round of the competitions that the caller's institution has joined, the latest first. */
function joinedRounds(context: Context, orgId: Id) {
  const { store } = context
  matchManager(context, orgId)
  const rounds = store.matchApplications.where('orgId', orgId).flatMap(({ matchId }) => {
    const match = matchOf(store, matchId)
    // Of three rounds, 1 and 2 are past and 3 is current, until isOver makes it past as well. Each
    // round thus falls into exactly one of the two lists built from this.
    return match.rounds.map(({ endsAt }, index) => {
      const key = { orgId, matchId, round: index + 1 }
      const entries = entriesIn(store, key)
      const card = { ...matchRecord(store, match, key.round, entries), round: key.round }
      return { match, key, endsAt, entries, card, isPast: match.isOver || key.round < match.rounds.length }
    })
  })
  return rounds.sort((a, b) => b.endsAt - a.endsAt)
}

export default {
  getJoinMatchRecord({ orgId }, context) {
    const { store, now } = context
    const member = matchManager(context, orgId)
    // reverse works in place, so it gets a copy to keep the store's list in order.
    const matchList = [...store.matches].reverse().map(
      (match) =>
        ({
          ...matchRecord(store, match, 1, store.matchEntries.where('matchId', match.id)),
          state: offerState(store, match, member, now),
        }) as const,
    )
    return { matchList }
  },

  getMyMatchRecord({ orgId }, context) {
    const { store, now } = context
    const matchList = joinedRounds(context, orgId)
      .filter(({ isPast }) => !isPast)
      .map(({ match, key, endsAt, entries, card }) => {
        const states = entries.map((entry) => statesOfEntry(store, entry))
        // endTime is the time left in whole seconds: 90,500 ms give 90, and a round that has ended
        // gives 0 rather than a negative number. The three counts are of entries, not of students.
        return {
          ...card,
          state: roundState(match, key.round, now),
          isEnrollEnter: !!linkOf(store, key),
          endTime: Math.max(0, Math.floor((endsAt - now.getTime()) / 1000)),
          noPayNum: states.filter(({ chargeState }) => chargeState !== '已缴费').length,
          noUploadNum: states.filter(({ uploadState }) => uploadState === '未上传').length,
          noSubmitNum: entries.filter((entry) => !isSubmitted(entry)).length,
        }
      })
    return { matchList }
  },

  // submitNum counts entries but passNum counts students, so one who advanced with two entries
  // adds 1.
  getOverMatchRecord: ({ orgId }, context) => ({
    matchList: joinedRounds(context, orgId)
      .filter(({ isPast }) => isPast)
      .map(({ entries, card }) => ({
        ...card,
        submitNum: entries.filter(isSubmitted).length,
        passNum: new Set(entries.filter(({ hasAdvanced }) => hasAdvanced).map(({ enrollId }) => enrollId)).size,
      })),
  }),

  getMatchDetails({ matchId, orgId, orgTeacherId }, context) {
    const { store } = context
    context.requireOwnPlace(orgTeacherId)
    const member = matchManager(context, orgId)
    const match = matchOf(store, matchId)
    // Looking at the details also records that this member has seen the competition, once at most.
    if (!match.seenBy.includes(member.id)) match.seenBy.push(member.id)
    // currentRound is the number of the last round. isEnrollEnter is true if the institution has a
    // link for any round, unlike in getMyMatchRecord, where it concerns one round.
    return {
      medias: mediaItemsOf(store, match.mediaIds),
      isJoin: hasJoined(store, orgId, matchId),
      isEnd: match.isOver,
      currentRound: match.rounds.length,
      isEnrollEnter: store.matchLinks.where('matchId', matchId).some((link) => link.orgId === orgId),
    }
  },

  getMatchNoticeAndChannel({ matchId }, { store }) {
    const { channels, notice } = matchOf(store, matchId)
    return { channels, notice }
  },

  joinMatch(sent, context) {
    const { store, now } = context
    const { orgId, matchId, channel, schoolName, teachId: orgTeacherId } = sent
    matchManager(context, orgId)
    const match = matchOf(store, matchId)
    // A second application would list each round twice in joinedRounds.
    if (hasJoined(store, orgId, matchId)) throw new Refused('本机构已加入该赛事')
    // Joining depends on the first round, whichever rounds follow.
    requireOpenRound(match, 1, now)
    // A choice of channel is demanded only where there is more than one.
    if (match.channels.length > 1 && !match.channels.includes(channel)) throw new Refused('请选择报名渠道')
    requireTeacher(store, orgId, orgTeacherId)
    const address = sent.schoolProvince + sent.schoolCity + sent.schoolArea + sent.schoolStreetInfo
    store.matchApplications.add({ orgId, matchId, channel, schoolName, address, orgTeacherId })
    return { result: true }
  },

  getEnrollEnterInfo(key, context) {
    const { store } = context
    const { name } = joinedMatch(context, key)
    const { coverId, endsAt, introductionIds, training } = requireLink(store, key)
    const org = store.orgs.get(key.orgId)!
    // The phone shown is that of the teacher named when joining, not of the link's guide teacher.
    const { orgTeacherId } = store.matchApplications.find(
      (each) => each.orgId === org.id && each.matchId === key.matchId,
    )!
    return {
      corver: bareAddress(store, coverId),
      name,
      endTime: momentText(endsAt),
      orgName: org.name,
      orgLogo: org.logoLink,
      phone: store.orgTeachers.get(orgTeacherId)?.phone ?? '',
      matchInfo: mediaItemsOf(store, introductionIds),
      trainInfo: { txt: training.text, medias: mediaItemsOf(store, training.mediaIds) },
    }
  },

  /** A new link starts with the organiser's pictures. */
  getEnrollEnterInfoEdit(key, context) {
    const { store } = context
    const match = joinedMatch(context, key)
    const { startsAt, endsAt } = match.rounds[key.round - 1]
    const link = linkOf(store, key)
    // Without a link the last spread adds nothing, so the fields for fees, teacher and training
    // are absent rather than empty.
    return {
      corver: pictureOf(store, (link ?? match).coverId),
      matchStartTime: format(startsAt, 'yyyy.MM.dd hh:mm'),
      matchEndTime: format(endsAt, 'yyyy.MM.dd hh:mm'),
      isOpenOnlinePay: store.orgs.get(key.orgId)!.isOpenPay,
      matchInfo: mediaItemsOf(store, link?.introductionIds ?? match.mediaIds).filter(
        ({ mediaType }) => mediaType === 1,
      ),
      ...(link && {
        endTime: momentText(link.endsAt),
        categorys: link.fees.map(matchCategory),
        guideTeachId: link.guideTeacherId,
        guideTeachName: store.orgTeachers.get(link.guideTeacherId)?.name,
        isOnlinePay: link.isOnlinePay,
        trainInfo: { txt: link.training.text, medias: mediaItemsOf(store, link.training.mediaIds) },
      }),
    }
  },

  setEnrollEnterInfo(sent, context) {
    const { store } = context
    const { orgId, matchId, round, corver, endTime, categorys, guideTeachId, isOnlinePay, trainInfo } = sent
    const match = joinedMatch(context, sent)
    const { startsAt, endsAt, categories } = match.rounds[round - 1]
    // Both limits are allowed: the page may close exactly when the round does, but not later.
    if (endTime < startsAt || endTime > endsAt) throw new Refused('报名截止时间须在赛事时间之内')
    // Names must match in number and order. Prices are stored with the names sent, so a list that
    // differs from the round's categories is refused.
    if (categorys.length !== categories.length || categorys.some(({ name }, index) => name !== categories[index].name))
      throw new Refused('参赛类别已变更，请重新编辑')
    if (isOnlinePay && !store.orgs.get(orgId)!.isOpenPay) throw new Refused('该机构尚未开通在线收款')
    requireTeacher(store, orgId, guideTeachId)
    const organisers = [match.coverId, ...match.mediaIds]
    // An organiser's picture keeps its own id. Only other media go through storedMediaIds for the
    // institution.
    const idOf = (media: MediaItem) =>
      organisers.find((id) => id === Number(media.mediaId)) ?? storedMediaIds(store, orgId, [media])[0]
    // The order of the spreads matters: submissions starts at 0, an existing link overrides that
    // with its own count, and the values sent override the rest. Editing a link with 12
    // submissions keeps the 12.
    store.matchLinks.add({
      submissions: 0,
      ...linkOf(store, sent),
      orgId,
      matchId,
      round,
      coverId: corver ? idOf(corver) : match.coverId,
      endsAt: endTime,
      fees: categorys.map(({ name, price }) => ({ name, cents: price })),
      guideTeacherId: guideTeachId,
      isOnlinePay,
      introductionIds: sent.matchInfo.map(idOf),
      training: { text: trainInfo.txt, mediaIds: trainInfo.medias.map(idOf) },
    })
    return { result: true }
  },
} satisfies Actions<'match'>
