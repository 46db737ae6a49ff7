/*
 * Presents posts of the feed and the reactions to them. The fields a post carries decide its kind:
 * an enrollId marks a student's work, a classhourId alone a message to a class, and neither a
 * dynamic. Each post starts from its teacher's card, gets the fields of its kind laid over that,
 * then files and responses.
 */
import type { WorkRemark } from '@/records/feed'
import type { WorkRecord } from '@/records/work'
import { momentText } from '@/service/values/days'
import type { Author, ClassMessage, Dynamic, OrgTeacher, Work } from '../records'
import { lessonText } from '../rules/classes/schedule'
import { classOf, mayDelete, type Post, type Reaction, sharedWork } from '../rules/feed/feed'
import { mediaItemsOf } from '../rules/teaching/teaching'
import { kindOfWork, staffCard, studentOf } from '../rules/teaching/works'
import type { Store } from '../store'
import { nameOf, responses } from './responses'
import { filesOf } from './works'

const momentOf = ({ savedAt }: { savedAt: number }) => momentText(savedAt)

function aboutDynamic(store: Store, post: Dynamic) {
  // A post outside the community has its own title to share; one inside it points to a work
  // instead.
  if (!post.isInCommunity) return { type: 3, shareTitle: post.title }
  // The shared work may no longer be found, in which case className stays undefined.
  const work = sharedWork(store, post)
  return { type: 4, className: work && classOf(store, work)?.name }
}

function aboutLesson(store: Store, post: Work | ClassMessage) {
  // The class hour and its class must both exist, as they are read without a check.
  const hour = store.classHours.get(post.classhourId)!
  const { name: className } = store.classes.get(hour.classId)!
  const classhourName = `${className} ${lessonText(hour)}`
  const lesson = { theme: hour.theme, classhourId: hour.id, classhourName, className }
  // A message to a class shows the class name in place of the teacher's, but sets no headImg, so
  // the teacher's picture stays.
  if (!('enrollId' in post)) return { ...lesson, type: 2, name: className }
  // A work goes under its student: this name and picture replace the teacher's in workRecord,
  // which spreads them later.
  const { id: stuId, name, portraitLink: headImg } = studentOf(store, post)
  return { ...lesson, type: kindOfWork(store, post), name, headImg, stuId, enrollId: post.enrollId }
}

/** An item of the feed or the community, as a member of the staff sees it. */
export function workRecord(store: Store, post: Post, viewer: OrgTeacher): WorkRecord {
  // Name and picture serve as defaults here, while teacherName keeps the teacher even where name
  // is replaced.
  const teacher = staffCard(store, post.orgTeacherId)
  return {
    id: post.id,
    name: teacher.name,
    headImg: teacher.img,
    ...('classhourId' in post ? aboutLesson(store, post) : aboutDynamic(store, post)),
    time: momentOf(post),
    isDelete: mayDelete(viewer, post),
    teacherName: teacher.name,
    teacherSay: post.text,
    ...filesOf(store, post),
    ...responses(store, post.id, viewer),
  }
}

/**
 * A parent's portrait goes first; the staff card is used when there is no parent or the parent has
 * no portrait.
 */
export const portraitOf = (store: Store, { orgTeacherId, parentId }: Author) =>
  store.parents.get(parentId)?.portraitLink ?? staffCard(store, orgTeacherId).img

function kindOf(post: Post) {
  // Has to be tested before classhourId, since a work carries that field too and would otherwise
  // count as 群发.
  if ('enrollId' in post) return '作品'
  return 'classhourId' in post ? '群发' : '动态'
}

/**
 * A reaction with a say field is a comment, any other a like. The picture is the first media item
 * whose mediaType isn't 2, or undefined if there is none.
 */
export const workRemark = (store: Store, { post, given }: Reaction): WorkRemark => ({
  id: post.id,
  type: kindOf(post),
  headImg: portraitOf(store, given),
  name: nameOf(store, given),
  ...('say' in given ? { remarkType: '评论', comment: given.say } : { remarkType: '点赞' }),
  time: momentOf(given),
  mediaUrl: mediaItemsOf(store, post.medias).find(({ mediaType }) => mediaType !== 2)?.url,
  content: post.text,
})
