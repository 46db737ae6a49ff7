import type { Store } from '#service/store'
import type { MediaType } from '@/records/mediaItem'
import { aMark } from './builders'
import { aLesson } from './lesson'

/** Today's lesson of `aLesson`, to which 安安, 贝贝 (called 小贝) and 晨晨 have come. */
export function aHeldLesson(store: Store) {
  const lesson = aLesson(store)
  const classhourId = lesson.hour.id
  for (const { id } of lesson.students) aMark(store, { classhourId, enrollId: id })
  store.students.get(lesson.students[1].stuId)!.aliasname = '小贝'

  /** Stores files of these types, and gives their ids. */
  const files = (...types: MediaType[]) =>
    types.map((mediaType, index) => {
      const file = { mediaType, fileName: `${index}`, key: `lesson/${index}.png`, isDisabled: false }
      return store.medias.add({ ...file, orgId: lesson.teacher.orgId }).id
    })
  return { ...lesson, classhourId, files }
}
