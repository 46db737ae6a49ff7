/*
 * Walks through the classes of an institution and their past lessons, and writes what followed
 * each: a message from the main teacher, answers from parents, homework and what was handed in.
 * Every step hangs on the one before by id, and a lesson drops out early when it has no
 * attendance, is too old or isn't due for homework. Attendance and parents must already be in the
 * store.
 */
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import type { Store } from '../store'
import { Random } from './random'

const messages = [
  '各位家长好！今天孩子们都很投入，新内容掌握得不错，回家请多多鼓励。',
  '今天我们复习了上节课的内容，并完成了小组练习。下节课请提前 10 分钟到教室。',
  '本节课有一定难度，孩子们坚持完成了，都很棒！课堂照片请查收。',
]
const tasks = ['把今天学的内容练习三遍，拍照或录一段视频上传。', '请孩子给家人讲一讲今天学了什么，并独立完成一次练习。']
const notes = ['孩子自己完成的，请老师指点。', '', '练了好几遍，比上次熟练多了。']

/**
 * A message to the class after nearly every past lesson; those of the last two weeks have pictures and answers, and
 * about every other one of these lessons has homework, which some have handed in.
 */
export function seedHomework(store: Store, org: Org, today: string) {
  const random = new Random(org.id + 1)
  // Makes new media records at each call, even where two show the same sample picture; 0 gives an
  // empty list.
  const pictures = (count: number) =>
    Array.from({ length: count }, () => {
      const fileName = `${random.between(0, 19)}.png`
      return store.medias.add({ orgId: org.id, mediaType: 1, fileName, key: `works/${fileName}`, isDisabled: false }).id
    })
  // Parents who aren't active can't have answered, so they are passed over.
  const parentOf = (enrollId: number) => store.parents.where('enrollId', enrollId).find(({ isActive }) => isActive)
  const lately = addDays(today, -14)

  for (const { id: classId, mainTeachId: orgTeacherId } of store.classes.where('orgId', org.id)) {
    for (const [index, { id: classhourId, date, endTime }] of store.classHours.where('classId', classId).entries()) {
      const present = store.studentAttendance.where('classhourId', classhourId).filter(({ state }) => state === '出勤')
      // Today's lessons are left out too, even those that have ended.
      if (date >= today || !present.length) continue
      const isRecent = date >= lately
      // About 15 in 100 recent lessons go without a message, and so without homework; older ones
      // always have theirs.
      if (isRecent && random.next() > 0.85) continue
      const savedAt = new Date(`${date} ${endTime}`).getTime()
      const post = { classhourId, orgTeacherId, savedAt }
      const message = store.classMessages.add({
        ...post,
        text: messages[index % 3],
        medias: pictures(isRecent ? 3 : 0),
      })
      if (!isRecent) continue

      // Up to three students, less those without an active parent, whom the empty list drops.
      const parentIds = present.slice(0, 3).flatMap(({ enrollId }) => parentOf(enrollId)?.id ?? [])
      // A function, so that each like or remark gets a readBy list of its own.
      const seen = () => ({ savedAt, readBy: [orgTeacherId] })
      for (const parentId of parentIds) store.likes.add({ contentId: message.id, parentId, ...seen() })
      // Holds only when all three students had an active parent.
      if (parentIds.length > 2) {
        store.remarks.add({ contentId: message.id, parentId: parentIds[0], say: '收到，老师辛苦了！', ...seen() })
      }
      // Lessons with an even index have homework.
      if (index % 2) continue

      // Yesterday's homework is open for 5 more days, while that of 14 days ago closed 8 days ago.
      const deadline = new Date(`${addDays(date, 6)} 23:55`).getTime()
      const { id: homeworkId } = store.homework.add({
        ...post,
        text: tasks[classId % 2],
        medias: pictures(1),
        deadline,
      })
      for (const [place, { enrollId }] of present.slice(0, 3).entries()) {
        // The three come in 30, 60 and 90 minutes after the lesson, with 1, 2 and 3 pictures.
        const handedIn = { savedAt: savedAt + (place + 1) * 1_800_000, text: notes[place], medias: pictures(place + 1) }
        const { id: contentId } = store.handIns.add({ homeworkId, enrollId, ...handedIn })
        // The teacher has answered the first student only, and the others still wait.
        if (place > 0) continue
        const reviewed = { contentId, orgTeacherId, savedAt: handedIn.savedAt }
        // Nobody has read the teacher's answer yet, unlike the parents' answers above.
        store.likes.add({ ...reviewed, readBy: [] })
        store.remarks.add({ ...reviewed, say: '完成得很认真，继续保持！', readBy: [] })
      }
    }
  }
}
