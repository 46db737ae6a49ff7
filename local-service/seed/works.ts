import type { Org } from '../records'
import { addDays } from '../rules/days'
import type { Store } from '../store'
import { Random } from './random'

const comments = [
  '今天听得很专心，完成得又快又好。',
  '很有自己的想法，细节比上次丰富多了。',
  '遇到难点没有放弃，继续加油！',
  '主动帮助同学，课堂表现很棒。',
  '进步很明显，回家可以再练习一遍。',
]

/** What most students have made in the lessons of the last two weeks. */
export function seedWorks(store: Store, org: Org, today: string) {
  const random = new Random(org.id)
  const lately = addDays(today, -14)
  for (const ownClass of store.classes.where('orgId', org.id)) {
    for (const { id: classhourId, date, endTime } of store.classHours.where('classId', ownClass.id)) {
      if (date < lately || date >= today) continue
      for (const { enrollId, state } of store.studentAttendance.where('classhourId', classhourId)) {
        if (state !== '出勤' || random.next() > 0.85) continue
        const number = random.between(0, 4)
        const { id } = store.medias.add({
          orgId: org.id,
          mediaType: 1,
          fileName: `${number}.png`,
          key: `works/${number}.png`,
          isDisabled: false,
        })
        const saved = { orgTeacherId: ownClass.mainTeachId, savedAt: new Date(`${date} ${endTime}`).getTime() }
        store.works.add({ classhourId, enrollId, ...saved, text: comments[number], medias: [id], isDraft: false })
      }
    }
  }
}
