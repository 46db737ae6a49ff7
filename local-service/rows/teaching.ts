/*
 * Adapts class hours, their students and lesson previews to the shapes that teaching needs. The
 * first two functions take a row made for attendance and rename or drop fields, so changes to
 * those rows reach this code too. The other two read the student's work and the media from the
 * store.
 */
import type { PreviewItem, SummaryStudent, TeachingClasshour, TeachingStudent } from '@/records/teaching'
import { dateToStr, getMyDay } from '@/service/values/days'
import type { Class, ClassHour, LessonPreview } from '../records'
import type { Entry } from '../rules/fees/ledger'
import { mediaItemsOf, workKind, workOf } from '../rules/teaching/teaching'
import type { Store } from '../store'
import { classhourStudent, stripRow } from './attendance'

/** A class hour in the strip of its teacher. */
export function teachingRow(hour: ClassHour, { id: classId, name }: Class, now: Date): TeachingClasshour {
  // The row's own type moves to types, because type in the result tells whether the hour is today.
  const { type: types, ...row } = stripRow(hour, name, now)
  return { ...row, classId, types, week: getMyDay(hour.date), type: hour.date === dateToStr(now) }
}

/**
 * The id means different things: for 预约试课 it goes out as enrollAuditionId, otherwise as stuId.
 */
export function teachingStudent(store: Store, entry: Entry): TeachingStudent {
  // aliasName and spendType are taken out just to keep them from the spread. signinStatusUser may
  // be true, false or unset: false alone means leaveAdvance, and null becomes undefined.
  const { id, state, signinStatusUser, aliasName: _, spendType: __, ...row } = classhourStudent(store, entry)
  return {
    ...row,
    ...(row.label === '预约试课' ? { enrollAuditionId: id } : { stuId: id }),
    type: state,
    temporaryInto: row.label === '临时调入',
    temporaryAddclass: row.label === '临时加课',
    signinStatusUser: signinStatusUser ?? undefined,
    leaveAdvance: signinStatusUser === false,
  }
}

/**
 * The enrolment and its student must exist; the work need not.
 */
export function summaryStudent(store: Store, hour: ClassHour, entry: Entry): SummaryStudent {
  const { enrollId } = entry
  const { id, name, portraitLink } = store.students.get(store.enrollments.get(enrollId)!.stuId)!
  // With no work, isPush and isDraft are both false, so comparing with true and false keeps that
  // case apart from a finished work. Text of blanks alone is no comment, but an audio is.
  const work = workOf(store, hour, enrollId)
  return {
    id,
    stuId: id,
    enrollId,
    name,
    img: portraitLink,
    isActive: store.parents.where('enrollId', enrollId).some(({ isActive }) => isActive),
    type: workKind(entry),
    isComment: Boolean(work?.text.trim() || work?.audioId),
    isPush: work?.isDraft === false,
    isDraft: work?.isDraft === true,
    worksNum: mediaItemsOf(store, work?.medias ?? []).length,
  }
}

/**
 * The position is the mediaType: 0 is 视频, 1 is 图片 and 2 is 音频, so the order must stay.
 */
const itemTypes = ['视频', '图片', '音频'] as const

/**
 * A text gives one item; a media id gives as many as mediaItemsOf finds.
 */
export const previewItems = (store: Store, { contents }: LessonPreview) =>
  contents.flatMap((item): PreviewItem[] =>
    'txt' in item
      ? [{ type: '文本', txt: item.txt }]
      : mediaItemsOf(store, [item.mediaId]).map((media) => ({ type: itemTypes[media.mediaType], media })),
  )
