/*
 * Shapes exam offices, sessions and entrance pages for display. A session is shown either as a
 * short row or in detail, and both count the candidates through submittedIn, so their numbers
 * match. The detail adds the approved site, the contacts and whether tickets exist.
 */
import type { Contacts, KaoJiBan, SessionDetail, SessionRow } from '@/records/exam'
import type { PageBlock } from '@/records/signUpPage'
import type { ExamApplication, ExamEntrance, ExamOffice, ExamSession } from '../records'
import { candidatesOf, submittedIn } from '../rules/exams/examCandidates'
import { approvedSite, sessionRef, siteRef } from '../rules/exams/exams'
import { mediaItemsOf } from '../rules/teaching/teaching'
import type { Store } from '../store'

export const officeRow = ({ id, name, logo, companyName, centerName }: ExamOffice): KaoJiBan => ({
  id,
  name,
  logo,
  companyName,
  geCenterName: centerName,
})

/**
 * Takes just the two contact ids, so anything that carries them will do. A contact that is unset
 * or gone yields three empty texts.
 */
export function contactsOf(store: Store, named: Pick<ExamApplication, 'firstContactId' | 'secondContactId'>): Contacts {
  const first = store.orgTeachers.get(named.firstContactId)
  const second = store.orgTeachers.get(named.secondContactId)
  return {
    firstContactsId: first?.id ?? '',
    firstContactsName: first?.aliasname ?? '',
    firstContactsPhone: first?.phone ?? '',
    secondContactsId: second?.id ?? '',
    secondContactsName: second?.aliasname ?? '',
    secondContactsPhone: second?.phone ?? '',
  }
}

/**
 * Until an exam day is set, the row shows the day of application in its place.
 */
export const sessionRow = (store: Store, session: ExamSession): SessionRow => ({
  id: session.id,
  scenceRef: sessionRef(store, session),
  status: session.state,
  applyDate: session.examDay ?? session.appliedOn,
  applyNum: submittedIn(store, session).length,
})

/**
 * Two counts stand side by side: applyNum is the number expected with the application, examNum the
 * candidates submitted so far. Without an exam day sceneDate falls back to the intended time,
 * unlike the row. One candidate with a ticket is enough to set shengChengState.
 */
export function sessionDetail(store: Store, session: ExamSession): SessionDetail {
  const site = approvedSite(store, session)
  const contacts = contactsOf(store, session)
  return {
    scenceRef: sessionRef(store, session),
    applyDate: session.appliedOn,
    schoolName: session.orgName,
    address: session.addressDetail,
    oneTeacher: contacts.firstContactsName,
    onePhone: contacts.firstContactsPhone,
    twoTeacher: contacts.secondContactsName,
    twoPhone: contacts.secondContactsPhone,
    cunAnRef: siteRef(store, site),
    applyNum: Number(session.expectNum),
    examNum: submittedIn(store, session).length,
    sceneDate: session.examDay ?? session.intentionTime,
    deadlineDate: session.deadline,
    applyHome: !!session.entrance,
    geOrgId: site.id,
    shengChengState: candidatesOf(store, session).some(({ hasTicket }) => hasTicket),
  }
}

/**
 * Prefers the original picture over the ordinary one and gives undefined only if there is no
 * picture or address.
 */
export const pictureAddress = (picture?: { url: string; originUrl?: string }) => picture?.originUrl ?? picture?.url

/**
 * The text comes first and is left out when empty, then the pictures follow in the order
 * mediaItemsOf returns them.
 */
export const blocksOf = (store: Store, { txt, mediaIds }: ExamEntrance['jieShao']): PageBlock[] => [
  ...(txt ? [{ type: 'txt', text: txt } as const] : []),
  ...mediaItemsOf(store, mediaIds).map((picture) => ({ type: 'img', url: pictureAddress(picture)! }) as const),
]
