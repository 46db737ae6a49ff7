import type { Org } from '../records'
import { addDays } from '../rules/days'
import type { Store } from '../store'
import { Random } from './random'

/** What most students have made in the lessons of the last two weeks. */
export function seedWorks(store: Store, org: Org, today: string) {
  const random = new Random(org.id)
  const lately = addDays(today, -14)
  for (const ownClass of store.classes.where('orgId', org.id)) {
    for (const { id: classhourId, date } of store.classHours.where('classId', ownClass.id)) {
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
        store.works.add({ classhourId, enrollId, medias: [id] })
      }
    }
  }
}
