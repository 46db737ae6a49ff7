/** What the applications for a site and for a session have in common. */

import { ask } from '@/app/history'
import type { Contacts } from '@/records/exam'

export const submitted = '您的申请已提交，请敬候佳音'

export const contactsOf = (loaded: Partial<Contacts>): Contacts => ({
  firstContactsId: loaded.firstContactsId ?? '',
  firstContactsName: loaded.firstContactsName ?? '',
  firstContactsPhone: loaded.firstContactsPhone ?? '',
  secondContactsId: loaded.secondContactsId ?? '',
  secondContactsName: loaded.secondContactsName ?? '',
  secondContactsPhone: loaded.secondContactsPhone ?? '',
})

/** Each contact comes whole from one side, when a colleague has changed the application too. */
export const wholeContacts: (keyof Contacts)[][] = [
  ['firstContactsId', 'firstContactsName', 'firstContactsPhone'],
  ['secondContactsId', 'secondContactsName', 'secondContactsPhone'],
]

/** Lets the user choose one of the two contacts among the managers; the other one isn't offered. */
export async function selTeach(contacts: Contacts, which: 'first' | 'second') {
  const isFirst = which === 'first'
  const chosen = await ask('selectTeachCommon', {
    title: isFirst ? '选择第一负责人' : '选择第二负责人',
    hascheckedlist: [contacts[`${which}ContactsId`]].filter(Boolean),
    deleteTeacherIdList: [isFirst ? contacts.secondContactsId : contacts.firstContactsId].filter(Boolean),
    roleType: '管理老师',
    hideClear: true,
  })
  if (!chosen || (isFirst && !chosen.length)) return
  const teacher = chosen.at(0)
  contacts[`${which}ContactsId`] = teacher?.orgTeacherId ?? ''
  contacts[`${which}ContactsName`] = teacher?.aliasname ?? ''
  contacts[`${which}ContactsPhone`] = teacher?.teaPhone ?? ''
}
