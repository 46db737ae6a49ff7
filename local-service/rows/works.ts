/*
 * Shows the works that sum up class hours: who is to be written about, how far a work has come,
 * the finished result, and the classes with the hours held. Files and response counts are gathered
 * in the same way for a work in progress and for a result. The viewer matters just for telling
 * whether there are unread comments.
 */
import type { ClasshourStudents, ClassResult, REInfo, REStudent, ReviewedClass } from '@/records/work'
import { dateToStr } from '@/service/values/days'
import type { Class, ClassHour, OrgTeacher, Work } from '../records'
import { lessonsOf, lessonText } from '../rules/classes/schedule'
import { hasBegun, mediaItemsOf, summedUpIn, workKind } from '../rules/teaching/teaching'
import { kindOfWork, staffCard, studentOf } from '../rules/teaching/works'
import type { Store } from '../store'
import { responseCounts } from './responses'

/**
 * The single audio is looked up as a list of one; with no audio, or none found, the result is
 * null.
 */
export const filesOf = (store: Store, { medias, audioId }: Pick<Work, 'medias' | 'audioId'>) => ({
  medias: mediaItemsOf(store, medias),
  audio: mediaItemsOf(store, audioId ? [audioId] : []).at(0) ?? null,
})

/**
 * The class must exist; the students are those that summedUpIn gives for the hour.
 */
export const classhourStudents = (store: Store, hour: ClassHour): Required<ClasshourStudents<REStudent>> => ({
  className: store.classes.get(hour.classId)!.name,
  classhourDatetime: lessonText(hour),
  studentInfoList: summedUpIn(store, hour).map((entry) => {
    const { id, name, aliasname, portraitLink } = studentOf(store, entry)
    // An empty alias is replaced by the name too, which ?? would not do.
    return { stuId: id, type: workKind(entry), stuName: name, aliasname: aliasname || name, stuImg: portraitLink }
  }),
})

/**
 * Also answers for a work that hasn't been started, so the caller needs no case of its own.
 */
export function reInfo(store: Store, work: Work | undefined, type: number, viewer: OrgTeacher): REInfo {
  // A missing work is neither pushed nor a draft, hence the strict comparisons.
  const state = { type, isPush: work?.isDraft === false, isDraft: work?.isDraft === true, isTranscodingFail: false }
  // Ends here because the files and counts below need a work; empty lists and zeros keep the shape
  // the same.
  if (!work) return { ...state, medias: [], audio: null, giveNum: 0, newNum: 0, isNew: false }
  const content = { id: work.id, contentId: work.id, courseRemark: work.text, ...filesOf(store, work) }
  return { ...state, ...content, ...responseCounts(store, work.id, viewer) }
}

/**
 * The class hour must exist. The name and picture are those of the work's author, not of the
 * viewer.
 */
export function classResult(store: Store, work: Work, viewer: OrgTeacher): ClassResult {
  const { theme, date } = store.classHours.get(work.classhourId)!
  const { name: teachName, img: imgUrl } = staffCard(store, work.orgTeacherId)
  // isNew is separated from the counts because the result calls it new.
  const { isNew, ...counts } = responseCounts(store, work.id, viewer)
  const content = { theme, teacherSay: work.text, ...filesOf(store, work) }
  return {
    id: work.id,
    type: kindOfWork(store, work),
    imgUrl,
    teachName,
    classDate: date,
    ...content,
    ...counts,
    new: isNew,
  }
}

/**
 * Pages count from 1: page 2 with a num of 10 covers positions 10 to 19 of the matches. A page
 * past the end is empty.
 */
interface ClassSearch {
  searchName: string
  isFinished: boolean
  page: number
  num: number
}

/** A page of the classes that are searched for, each with the class hours that have begun, the latest first. */
export function reviewedClasses(
  store: Store,
  among: readonly Class[],
  search: ClassSearch,
  now: Date,
): ReviewedClass[] {
  // An empty searchName matches every name. A class counts as finished from the day after its
  // endDate, so one that ends today is still found under unfinished. Filtering comes before the
  // slice, so pages are full up to the last.
  const { searchName, isFinished, page, num } = search
  return among
    .filter(({ name, endDate }) => name.includes(searchName) && endDate < dateToStr(now) === isFinished)
    .slice((page - 1) * num, page * num)
    .map((ownClass) => {
      // filter makes a new list, so the reverse below, which works in place, leaves the result of
      // lessonsOf as it was. That result has to run from the earliest hour for the latest to end
      // up first.
      const held = lessonsOf(store, ownClass).filter((hour) => hasBegun(hour, now))
      return {
        className: ownClass.name,
        teacherAliasname: staffCard(store, ownClass.mainTeachId).name,
        finshedTimes: held.length,
        classhourInfoList: held.reverse().map((hour) => ({ classhourId: hour.id, datetime: lessonText(hour) })),
      }
    })
}
