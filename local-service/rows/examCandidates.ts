/*
 * Lists exam candidates, filters them and prepares the texts of admission tickets. Filtering runs
 * in two stages: level and ticket are tested on the stored candidate, then the rest on the
 * finished row, whose texts are the very ones the filters name. Ticket and row take the session
 * reference from the same rule, so they agree.
 */
import type { CandidateRow } from '@/records/exam'
import { levelNumber, levelText } from '@/service/exams/levels'
import type { ExamCandidate, ExamOffice } from '../records'
import { hasPaid } from '../rules/exams/examCandidates'
import { sessionAt, sessionRef } from '../rules/exams/exams'
import { mediaItemsOf } from '../rules/teaching/teaching'
import type { Store } from '../store'

/**
 * Without a photoId, or when no media item is found, the result is undefined, and candidateRow
 * then reports 资料不齐全.
 */
export const photoOf = (store: Store, { photoId }: ExamCandidate) => mediaItemsOf(store, photoId ? [photoId] : []).at(0)

export function candidateRow(store: Store, candidate: ExamCandidate): CandidateRow {
  const { id, name, phone, specialty } = candidate
  const photo = photoOf(store, candidate)
  return {
    id,
    name,
    phone,
    specialty,
    level: levelText(candidate.level),
    headImg: photo?.url ?? '',
    portraitMediaId: photo?.id,
    applyDate: candidate.enteredOn,
    scenceRef: sessionRef(store, sessionAt(store, candidate.sessionId)),
    feeState: hasPaid(candidate) ? '已缴费' : '未缴费',
    ziLiao: photo ? '资料齐全' : '资料不齐全',
    kaoJiResult: candidate.result ?? '未登记',
  }
}

/**
 * A field that is left out, empty or 不限 doesn't restrict anything; the search text must be given
 * but may be empty.
 */
interface Filters {
  searchText: string
  specialty: string
  /** 3, 三 or 三级. */
  level?: number | string
  chargeStatus?: string
  ziLiao?: string
  /**
   * Compared with 已生成 or 未生成, depending on whether the candidate has a ticket.
   */
  buildState?: string
  kaoJiResult?: string
}

const isOpen = (filter?: string | number) => !filter || filter === '不限'
const fits = (filter: string | undefined, value: string) => isOpen(filter) || filter === value

/** The rows of those who pass the filters; the search looks into the `searched` fields. */
export function candidateRows(
  store: Store,
  candidates: readonly ExamCandidate[],
  filters: Filters,
  searched: ('name' | 'phone' | 'scenceRef')[] = ['name', 'phone'],
): CandidateRow[] {
  // A text is turned into a number once, before the loop, because candidates store their level as
  // a number.
  const level = typeof filters.level === 'string' ? levelNumber(filters.level) : filters.level
  // The row holds the level as text and has no ticket flag, so these two tests must come before
  // the mapping. The search ignores case and needs a match in just one searched field; an empty
  // text matches every row, but an empty searched list lets none through.
  return candidates
    .filter((each) => isOpen(filters.level) || each.level === level)
    .filter(({ hasTicket }) => fits(filters.buildState, hasTicket ? '已生成' : '未生成'))
    .map((each) => candidateRow(store, each))
    .filter(
      (row) =>
        searched.some((field) => row[field].toLowerCase().includes(filters.searchText.toLowerCase())) &&
        fits(filters.specialty, row.specialty) &&
        fits(filters.chargeStatus, row.feeState) &&
        fits(filters.ziLiao, row.ziLiao) &&
        fits(filters.kaoJiResult, row.kaoJiResult),
    )
}

/**
 * Levels follow from the position of their fee: three fees offer levels 1 to 3, so the order of
 * feeCents matters.
 */
export const offeredBy = ({ specialties, feeCents }: ExamOffice) => ({
  zhuanYeList: specialties,
  jiBieList: feeCents.map((_, index) => levelText(index + 1)),
})

/** What an admission ticket says. */
export function ticketOf(store: Store, candidate: ExamCandidate): Record<string, string> {
  // The ticket number is the session reference, a hyphen and the candidate's id. The address of
  // the entrance goes before that of the session, and an exam day not yet set leaves the time
  // empty.
  const session = sessionAt(store, candidate.sessionId)
  return {
    姓名: candidate.name,
    准考证号: `${sessionRef(store, session)}-${candidate.id}`,
    专业级别: `${candidate.specialty} ${levelText(candidate.level)}`,
    考级时间: session.examDay ?? '',
    考级地点: session.entrance?.address ?? session.addressDetail,
  }
}
