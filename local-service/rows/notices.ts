/*
 * Prepares notices for the sender's side: whom they can go to, grouped by letter, and how many
 * recipients have opened them. The seen flag is optional on the incoming people and is passed
 * through, so one grouping serves both choosing recipients and showing who has read. Read counts
 * are derived from the individual copies each time and not stored on the notice.
 */
import type { SentNotice, SentNoticeRow, StudentGroups, TeacherGroups } from '@/records/notice'
import type { Enrollment, Notice, OrgTeacher } from '../records'
import { familiesOf, teacherCopiesOf, titleOf } from '../rules/notices/notices'
import { ageOn } from '../rules/students/birthdays'
import { parentsOf } from '../rules/students/followUp'
import { mediaItemsOf } from '../rules/teaching/teaching'
import { byLetter } from '../rules/values/letters'
import type { Store } from '../store'
import { asMarkup, messageHead } from './messages'

/**
 * Adds an optional mark to a record; left undefined, it says that reading is not being tracked in
 * that list.
 */
type Seen<Row> = Row & { hasSee?: boolean }

export function teacherGroups(store: Store, members: Seen<OrgTeacher>[]): TeacherGroups {
  const rows = members.map(({ id, teacherId, name, aliasname, phone, hasSee }) => {
    const portraitLink = store.teachers.get(teacherId)?.portraitLink ?? ''
    return { orgTeacherId: id, name, aliasname, phone, portraitLink, hasSee }
  })
  // Grouping yields pairs of a letter and its rows, which are renamed here into the tag and list
  // that are sent.
  return {
    notificationGetTeachersAndTag: byLetter(rows, ({ name }) => name).map(([tag, teacher]) => ({ tag, teacher })),
  }
}

export function studentGroups(store: Store, enrollments: Seen<Enrollment>[], today: string): StudentGroups {
  const rows = enrollments.map((enrollment) => {
    const {
      id: stuId,
      name: stuName,
      aliasname: stuAliasname,
      birthday,
      portraitLink,
    } = store.students.get(enrollment.stuId)!
    // The first parent's phone stands for the family; with no parents it is undefined.
    const phone = parentsOf(store, enrollment)[0]?.phone
    return {
      stuId,
      stuName,
      stuAliasname,
      stuAge: ageOn(birthday, today),
      phone,
      portraitLink,
      hasSee: enrollment.hasSee,
    }
  })
  return {
    notificationGetStudentsAndTag: byLetter(rows, ({ stuName }) => stuName).map(([tag, student]) => ({ tag, student })),
  }
}

export function sentNotice(store: Store, notice: Notice): SentNotice {
  const { subject: title, article: content, links, mediaIds } = notice
  // Teachers' and families' copies are counted together: 3 teachers and 20 families make a
  // wholeNum of 23.
  const copies = [...teacherCopiesOf(store, notice), ...familiesOf(store, notice)]
  const hasSeeNum = copies.filter(({ isRead }) => isRead).length
  return { title, content, links, medias: mediaItemsOf(store, mediaIds), wholeNum: copies.length, hasSeeNum }
}

/** It has its dot until somebody has opened it. */
export function sentNoticeRow(store: Store, notice: Notice): SentNoticeRow {
  const { id, article, sentAt } = notice
  // The head is borrowed from ordinary messages with a fixed category, which also settles the
  // icon. Its time is renamed so that it does not stay in the row twice.
  const { time: datetime, ...head } = messageHead({ category: '机构通知', title: titleOf(notice), sentAt })
  // One opened copy is enough for status 1. The count comes from sentNotice, so row and detail
  // cannot disagree about it.
  return { ...head, id, datetime, content: asMarkup(article), status: sentNotice(store, notice).hasSeeNum ? 1 : 0 }
}
