/*
 * Shapes matches, their rounds and the entries made to them, for the public list as well as for
 * the organisation's own pages. An entry may belong to a known student or still rest on what the
 * applicant typed, and the rows hide that difference. Its states come from one rule function that
 * both the list row and the detail use, so they agree. Round numbers count from 1 and are lowered
 * by one to index the rounds.
 */
import type { EnrollDetail, EnrollRecord, MatchCategory, MatchRecord, MatchRoundInfo } from '@/records/match'
import type { MediaItem } from '@/records/mediaItem'
import { dateToStr, momentText } from '@/service/values/days'
import { mediaItem } from '../mediaItem'
import { objectPath } from '../objects'
import type { Id, Match, MatchEntry, MatchFee, OrgRound } from '../records'
import { entriesIn, linkOf, roundState, statesOfEntry, studentOfEntry } from '../rules/exams/matches'
import { ageOn } from '../rules/students/birthdays'
import { sexText } from '../rules/students/students'
import type { Store } from '../store'

/**
 * A missing id and an unknown one end alike in undefined, which the callers turn into an empty
 * string.
 */
export function pictureOf(store: Store, mediaId?: Id): MediaItem | undefined {
  const media = store.medias.get(mediaId)
  return media && mediaItem(media)
}

/** A picture's address, to which the app adds the size that it wants. */
export function bareAddress(store: Store, mediaId: Id): string {
  const media = store.medias.get(mediaId)
  return media ? objectPath + media.key : ''
}

export const matchCategory = ({ name, cents }: MatchFee): MatchCategory => ({ name, price: cents / 100 })

export function matchRecord(store: Store, match: Match, round: number, entries: readonly MatchEntry[]): MatchRecord {
  const { id: matchId, name, label, infos, coverId, rounds } = match
  const fees = rounds[round - 1].categories.map(({ cents }) => cents)
  // Fees of 5000 and 8000 cents give a price of 50 and a true flag for more than one price. Equal
  // fees collapse in the set, so the flag stays false. The round needs at least one category,
  // since the minimum of nothing is Infinity.
  const price = { price: Math.min(...fees) / 100, isMorePirce: new Set(fees).size > 1 }
  return { matchId, name, label, infos, cover: bareAddress(store, coverId), ...price, enrollNum: entries.length }
}

export function enrollRecord(store: Store, entry: MatchEntry, now: Date): EnrollRecord {
  const { id, enrollId = '', applicant, category, award = '', madeAt, paymentId = '', changes } = entry
  const student = studentOfEntry(store, entry)
  // A linked student's age is reckoned from the birthday as of now; otherwise the child as the
  // applicant gave it is used, so an entry without a student must have an applicant.
  const child = student ? { ...student, age: ageOn(student.birthday, dateToStr(now)) } : applicant!.child
  // The stored parent is preferred, with the applicant's details as fallback; with neither, phone
  // and role stay empty.
  const parent = store.parents.get(entry.parentId) ?? applicant?.parent
  const states = statesOfEntry(store, entry)
  // The next step is chosen in a fixed order: a charge still 未核销 comes first, then a missing
  // student, then changed details. An entry with all three shows 去核销. Money is shown just when a
  // payment id is present.
  return {
    ...states,
    id,
    enrollId,
    name: child.name,
    sex: sexText(child.sex),
    age: child.age,
    phone: parent?.phone ?? '',
    fmRole: parent?.role ?? '',
    enrollTime: madeAt,
    category,
    uploadHeadImgState: store.medias.get(entry.photoId) ? '已上传' : '未上传',
    award,
    works: pictureOf(store, entry.worksId)?.url ?? '',
    enrollState: states.chargeState === '未核销' ? '去核销' : !student ? '确认学员' : changes ? '确认资料' : '',
    writeoffId: paymentId,
    money: paymentId ? entry.cents / 100 : '',
  }
}

export function enrollDetail(store: Store, entry: MatchEntry): EnrollDetail {
  const { id, category: name, cents, guideTeacherId, payType, remark = '', worksName = '', worksInfo = '' } = entry
  return {
    ...matchCategory({ name, cents }),
    ...statesOfEntry(store, entry),
    id,
    teachId: guideTeacherId ?? '',
    teachName: store.orgTeachers.get(guideTeacherId)?.name ?? '',
    payType,
    remark,
    works: pictureOf(store, entry.worksId) ?? '',
    worksName,
    worksInfo,
    dateTime: momentText(entry.madeAt),
  }
}

export function matchRoundInfo(store: Store, match: Match, key: OrgRound, now: Date): MatchRoundInfo {
  const link = linkOf(store, key)
  const entries = entriesIn(store, key)
  // Awards are listed once each, leaving out empty ones and 无奖项. Without a link the round counts
  // as not entered and has 0 submissions.
  return {
    state: roundState(match, key.round, now),
    isEnrollEnter: !!link,
    types: match.rounds[key.round - 1].categories.map(({ name }) => name),
    submitNum: link?.submissions ?? 0,
    awards: [...new Set(entries.flatMap(({ award }) => (award && award !== '无奖项' ? award : [])))],
    isWorks: match.needsWorks,
    isHeadImg: match.mustInfo.includes('headImg'),
    enrollRecordList: entries.map((entry) => enrollRecord(store, entry, now)),
  }
}
