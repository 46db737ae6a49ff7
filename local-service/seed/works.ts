/*
 * Walks through the recent lessons of each class and, for students who attended, adds a work with
 * pictures and perhaps an answer from the parent. It needs lessons, attendance and parents in the
 * store. One draw per student decides whether there is a work, whether it is a draft and how the
 * parent reacts.
 */
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import type { Store } from '../store'
import { Random } from './random'

const comments = [
  '今天听得很专心，完成得又快又好。',
  '很有自己的想法，细节比上次丰富多了。',
  '遇到难点没有放弃，继续加油！',
  '主动帮助同学，课堂表现很棒。',
  '进步很明显，回家可以再练习一遍。',
]

const parentRemarks = ['孩子回家一直在说今天的课，谢谢老师！', '看得到进步，希望多一些练习。', '老师很有耐心。']

/** What most students have made in the lessons of the last two weeks; a few are drafts, parents have answered some. */
export function seedWorks(store: Store, org: Org, today: string) {
  // Started from the institution's id, so that each school has its own sequence and repeats it.
  const random = new Random(org.id)
  // Adds a new media record on each call, even where the picture file is the same.
  const picture = (number: number) =>
    store.medias.add({
      orgId: org.id,
      mediaType: 1,
      fileName: `${number}.png`,
      key: `works/${number}.png`,
      isDisabled: false,
    })
  const lately = addDays(today, -14)
  for (const ownClass of store.classes.where('orgId', org.id)) {
    for (const { id: classhourId, date, endTime } of store.classHours.where('classId', ownClass.id)) {
      if (date < lately || date >= today) continue
      // Yesterday's are still being written.
      const published = date === addDays(today, -1) ? 0.4 : 0.85
      for (const { enrollId, state } of store.studentAttendance.where('classhourId', classhourId)) {
        if (state !== '出勤') continue
        const luck = random.next()
        // With 0.85, a draw up to 0.85 is published, up to 0.92 a draft, and above that there is
        // no work.
        if (luck > published + 0.07) continue
        const number = random.between(0, 4)
        // Consecutive pictures that wrap after the fifth: number 3 with a length of 3 gives 3, 4,
        // 0.
        const medias = Array.from({ length: random.between(1, 4) }, (_, place) => picture((number + place) % 5).id)
        const savedAt = new Date(`${date} ${endTime}`).getTime()
        const saved = { orgTeacherId: ownClass.mainTeachId, savedAt, isDraft: luck > published }
        const { id: contentId } = store.works.add({ classhourId, enrollId, ...saved, text: comments[number], medias })
        const [parent] = store.parents.where('enrollId', enrollId)
        // The limit is no higher than the lowest `published`, so parents never answer a draft.
        // Raising it above 0.4 would break that for yesterday's works.
        if (luck > 0.4 || !parent?.isActive) continue
        const said = { parentId: parent.id, savedAt }
        const say = parentRemarks[number % 3]
        store.likes.add({ contentId, ...said, readBy: [] })
        // Below 0.15 the parent writes a remark, otherwise a rating of 5 for even numbers or 4 for
        // odd ones; both come with a like.
        if (luck < 0.15) store.remarks.add({ contentId, ...said, say, readBy: [] })
        else store.studentRatings.add({ classhourId, enrollId, ...said, mark: 5 - (number % 2), comment: say })
      }
    }
  }
}
