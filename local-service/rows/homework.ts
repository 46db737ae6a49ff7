/*
 * Shapes homework, the works handed in for it and teachers' messages into what parents and
 * teachers read. A homework page nests one submission per hand-in, and each submission and each
 * message draws its loves and remarks from the same responses lookup, keyed by its own id and seen
 * from the viewer's side. Times are turned into text here, so the results hold display strings in
 * place of timestamps.
 */
import type { RemarkDetail, ZuoyeList, ZuoyeSubmission } from '@/records/homework'
import { dateToStr, getMyDay, momentText, timeOf } from '@/service/values/days'
import type { ClassMessage, HandIn, Homework, OrgTeacher } from '../records'
import { setFor } from '../rules/teaching/homework'
import { mediaItemsOf } from '../rules/teaching/teaching'
import { staffCard, studentOf } from '../rules/teaching/works'
import type { Store } from '../store'
import { responses } from './responses'

/** Such as "2026/12/22 周二 23:55"; empty for none. */
export const withWeekday = (moment?: number) =>
  moment === undefined ? '' : `${dateToStr(moment)} ${getMyDay(moment)} ${timeOf(moment)}`

/** A class message or a student's works as parents see it; a spoken comment is the last of its files. */
export function remarkDetail(store: Store, post: ClassMessage, viewer: OrgTeacher): RemarkDetail {
  // The class is reached through the class hour, and both must exist; course and organisation are
  // then asserted from that class.
  const ownClass = store.classes.get(store.classHours.get(post.classhourId)!.classId)!
  const { name: teacherName, img: imgUrl } = staffCard(store, post.orgTeacherId)
  return {
    imgUrl,
    teacherName,
    courseType: store.courses.get(ownClass.courseId)!.courseType,
    teacherSay: post.text,
    medias: mediaItemsOf(store, post.medias.concat(post.audioId ?? [])),
    groupName: store.orgs.get(ownClass.orgId)!.name,
    className: ownClass.name,
    teacherRemarkDateTime: momentText(post.savedAt),
    ...responses(store, post.id, viewer),
  }
}

function submission(store: Store, handIn: HandIn, viewer: OrgTeacher): ZuoyeSubmission {
  const { name: stuName, portraitLink: stuHeadImg } = studentOf(store, handIn)
  // Only these three values are picked and renamed, so whatever else responses returns stays out
  // of the submission.
  const { isLove, loves: love, othersRemarks: otherRemarks } = responses(store, handIn.id, viewer)
  const content = { zuoye: handIn.text, medias: mediaItemsOf(store, handIn.medias) }
  return {
    id: handIn.id,
    stuName,
    stuHeadImg,
    uploadTime: momentText(handIn.savedAt),
    ...content,
    isLove,
    love,
    otherRemarks,
  }
}

/** The latest that was handed in stands first. */
export function zuoyeList(store: Store, homework: Homework, viewer: OrgTeacher): ZuoyeList {
  // Both ends of the review period must be set, or its text stays empty.
  const { reviewStart, reviewEnd } = homework
  const hour = store.classHours.get(homework.classhourId)!
  // The sort makes a new array, so the one the store handed over keeps its order.
  const handIns = store.handIns.where('homeworkId', homework.id).toSorted((a, b) => b.savedAt - a.savedAt)
  const { name: aliasname, img: headImg } = staffCard(store, homework.orgTeacherId)
  // The two numbers come from different sources: uploadNum counts the hand-ins found, totalNum
  // those for whom the homework is set. With 3 hand-ins and 10 students this reads 3 of 10.
  return {
    headImg,
    aliasname,
    publishDatetime: momentText(homework.savedAt),
    uploadNum: handIns.length,
    totalNum: setFor(store, hour).length,
    zuoye: homework.text,
    medias: mediaItemsOf(store, homework.medias),
    deadline: withWeekday(homework.deadline),
    reviewDate: reviewStart && reviewEnd ? `${momentText(reviewStart)} 至 ${momentText(reviewEnd)}` : '',
    className: store.classes.get(hour.classId)!.name,
    myName: staffCard(store, viewer.id).name,
    zuoyeList: handIns.map((handIn) => submission(store, handIn, viewer)),
  }
}
