/*
 * Plays parents after a lesson: they hand in homework, and like or comment on what the teacher or
 * child has published. Each form offers choices whose value is a place, built by one helper and
 * split again by the handlers, which look everything up afresh. Handing in and commenting also
 * message the teacher who made the post. Hand-ins carry no class hour of their own, so they are
 * traced through their homework.
 */
import { addDays, dateToStr } from '@/service/values/days'
import { Refused } from '../context'
import type { ClassMessage, Id } from '../records'
import { addRemark, setLike } from '../rules/feed/responses'
import { studentLesson } from '../rules/notices/lessonMessages'
import { sendMessage } from '../rules/notices/messages'
import { setFor } from '../rules/teaching/homework'
import { summedUpIn } from '../rules/teaching/teaching'
import { studentOf } from '../rules/teaching/works'
import { form, list, type People } from '../sections'
import type { Service } from '../service'
import type { Store } from '../store'

/** `place` is the id of what was published and that of the child's enrolment, joined by "/". */
interface Place {
  place: string
}

/**
 * "17/42" becomes [17, 42]. The order matters: content first, enrolment second, as `choice` writes
 * them.
 */
const idsOf = (place: string) => place.split('/').map(Number)
/**
 * A missing result means that the class hour or its class is gone; callers use it to test for
 * that.
 */
const classOf = (store: Store, classhourId: Id) => store.classes.get(store.classHours.get(classhourId)?.classId)

/** Sends the teacher who published something a message that leads to the state which shows it. */
function tellTeacher(
  { store, now }: Service,
  post: ClassMessage,
  enrollId: Id,
  state: string,
  deed: '提交了作业' | '发表了评论',
) {
  const { classhourId, orgTeacherId } = post
  const { id: stuId, name } = studentOf(store, { enrollId })
  // The class hour is taken to exist here, so callers must have checked it before telling the
  // teacher.
  const lesson = studentLesson(store, store.classHours.get(classhourId)!, enrollId)
  sendMessage({ store, now: now() }, [orgTeacherId], {
    category: state === 'zuoyeInfo' ? '课后作业' : '课程通知',
    title: deed === '提交了作业' ? '学员作业' : '家长评论',
    text: `${name}的家长${deed}`,
    body: { type: '查看类', link: { state, classhourId, stuId }, lesson },
  })
}

/** Handing in again replaces what was handed in. */
export function handIn(service: Service, { place, text, pictures }: Place & { text: string; pictures: number }) {
  const { store, now } = service
  const [homeworkId, enrollId] = idsOf(place)
  const homework = store.homework.get(homeworkId)
  const hour = store.classHours.get(homework?.classhourId)
  // The child has to be among those the homework was set for, as the place alone doesn't prove it.
  if (!homework || !hour || !setFor(store, hour).includes(enrollId)) throw new Refused('该学员没有这份作业')
  if (homework.deadline < now().getTime()) throw new Refused('已过截止时间')
  // Either text or pictures will do; only a hand-in with neither is refused.
  if (!text.trim() && !pictures) throw new Refused('请填写内容或上传图片')
  const { orgId } = classOf(store, hour.id)!
  // At most nine pictures are added, so a count of 12 gives nine records.
  const medias = Array.from({ length: Math.min(pictures, 9) }, (_, index) => {
    // Names count up from the enrolment id: for enrolment 42, three pictures are 42.png, 43.png
    // and 44.png.
    const fileName = `${enrollId + index}.png`
    return store.medias.add({ orgId, mediaType: 1, fileName, key: `works/${fileName}`, isDisabled: false }).id
  })
  // The earlier hand-in's id is reused so that the new one takes its place; without it a second
  // record would stand beside the first.
  const before = store.handIns.where('homeworkId', homeworkId).find((each) => each.enrollId === enrollId)
  store.handIns.add({ id: before?.id, homeworkId, enrollId, savedAt: now().getTime(), text, medias })
  tellTeacher(service, homework, enrollId, 'zuoyeInfo', '提交了作业')
  return '作业已提交'
}

/** What a parent reacts to, with the teacher's post that it belongs to and the screen that shows it. */
function reactionAt(store: Store, place: string) {
  const [contentId, enrollId] = idsOf(place)
  // The same id is tried in three tables, and the key of the first hit is the screen to link to. A
  // hand-in resolves to its homework, because that is the post a teacher made.
  const shown = Object.entries({
    homeworkinfo: store.classMessages.get(contentId),
    evaluationInfo: store.works.get(contentId),
    zuoyeInfo: store.homework.get(store.handIns.get(contentId)?.homeworkId),
  })
  // The defaults let the destructuring succeed when nothing was found; `post` is then undefined
  // and refused below.
  const [state = '', post] = shown.find(([, each]) => each) ?? []
  // The first parent stored for the enrolment acts as the author.
  const [parent] = store.parents.where('enrollId', enrollId)
  if (!post || !classOf(store, post.classhourId)) throw new Refused('该内容已被删除')
  if (!parent) throw new Refused('该学员暂无家长')
  return { contentId, enrollId, state, post, author: { parentId: parent.id } }
}

/**
 * A like is stored without a message to the teacher, unlike a comment.
 */
export function like({ store, now }: Service, { place }: Place) {
  const { contentId, author } = reactionAt(store, place)
  setLike(store, contentId, author, true, now())
  return '已点赞'
}

export function comment(service: Service, { place, say, answers }: Place & { say: string; answers: boolean }) {
  const { store, now } = service
  const { contentId, enrollId, state, post, author } = reactionAt(store, place)
  // Takes the last stored remark that a teacher wrote on this content, passing over those by
  // parents. If there is none, the comment stands on its own.
  const answered = answers
    ? store.remarks.where('contentId', contentId).findLast((each) => each.orgTeacherId)
    : undefined
  addRemark(store, contentId, author, { say, remarkId: answered?.id }, now())
  tellTeacher(service, post, enrollId, state, '发表了评论')
  return '已评论'
}

/**
 * Expects the class hour and its class to exist, so callers filter first.
 */
function choice(store: Store, kind: string, id: Id, classhourId: Id, enrollId: Id) {
  const lesson = `${store.classHours.get(classhourId)!.date} ${classOf(store, classhourId)!.name}`
  return { value: `${id}/${enrollId}`, label: `${lesson} ${studentOf(store, { enrollId }).name} ${kind}` }
}

/** What was saved in the last week for class hours that still exist, the latest first. */
const lately = <Post extends { savedAt: number; classhourId: Id }>({ store, now }: Service, posts: Iterable<Post>) =>
  [...posts]
    .filter(
      ({ savedAt, classhourId }) => dateToStr(savedAt) >= addDays(dateToStr(now()), -7) && classOf(store, classhourId),
    )
    .sort((a, b) => b.savedAt - a.savedAt)

function published(service: Service) {
  const { store } = service
  // The hand-in is spread over its homework, so `id` and `savedAt` are the hand-in's own while
  // `classhourId` comes from the homework. For hand-in 31 to homework 8, the id is 31.
  const handIns = [...store.handIns].map((each) => ({ ...store.homework.get(each.homeworkId)!, ...each, kind: '作业' }))
  const works = store.works.filter(({ isDraft }) => !isDraft).map((work) => ({ ...work, kind: '作品' }))
  // Messages are filtered before they are fanned out, since looking up the children needs an
  // existing class hour. One message to a lesson with three children gives three choices.
  const messages = lately(service, store.classMessages).flatMap((message) =>
    summedUpIn(store, store.classHours.get(message.classhourId)!).map(({ enrollId }) => ({
      ...message,
      enrollId,
      kind: '群发',
    })),
  )
  // The second pass drops old hand-ins and works and sorts all three kinds together. On the 10th,
  // something saved on the 3rd still shows and something from the 2nd doesn't.
  return lately(service, [...handIns, ...works, ...messages]).map(({ kind, id, classhourId, enrollId }) =>
    choice(store, kind, id, classhourId, enrollId),
  )
}

export default {
  side: '家长',
  title: '家长：课后',
  sections(service) {
    const { store, now } = service
    // The class check is what allows the lookups below to go without one.
    const open = store.homework
      .filter(({ deadline, classhourId }) => deadline >= now().getTime() && classOf(store, classhourId) !== undefined)
      .sort((a, b) => b.savedAt - a.savedAt)
    const pupils = open.flatMap(({ id, classhourId }) =>
      setFor(store, store.classHours.get(classhourId)!).map((enrollId) => choice(store, '', id, classhourId, enrollId)),
    )
    // One field serves both the like and the comment form, so they offer the same content.
    const place = { label: '内容和学员', choices: published(service) }
    return [
      form(
        '交作业',
        {
          place: { label: '作业和学员', choices: pupils },
          text: { label: '留言', type: 'lines', optional: true },
          pictures: { label: '图片张数', type: 'number', initial: 2 },
        },
        { 提交: handIn },
      ),
      form('点赞', { place }, { 点赞: like }),
      form(
        '评论',
        { place, say: { label: '评论' }, answers: { label: '回复老师最近的评论', type: 'switch', initial: false } },
        { 发送: comment },
      ),
      list(
        '尚未截止的作业',
        open.map(({ classhourId, text }) => ({ text: classOf(store, classhourId)!.name, note: text })),
        '暂无作业',
      ),
    ]
  },
} satisfies People
