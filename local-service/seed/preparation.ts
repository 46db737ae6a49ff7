/*
 * Fills in lessons that are already in the store, class by class, with what a teacher prepares.
 * The position of a lesson in its class decides its theme and whether it gets material, so the
 * result is the same on each run with the same lessons.
 */
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import type { Store } from '../store'

const artThemes = ['海底世界', '秋天的树', '我的一家', '太空旅行', '雨中的小镇', '会跳舞的线条']
const otherThemes = ['基本功练习', '复习与巩固', '新内容入门', '小组合作', '难点突破', '阶段展示']

/** Themes up to the next days; of every other lesson also a handout, a file, a preview and, once it is over, notes. */
export function seedPreparation(store: Store, org: Org, today: string) {
  // Dates are compared as text, which works because year, month and day have fixed widths.
  const [lately, soon] = [addDays(today, -14), addDays(today, 4)]
  for (const ownClass of store.classes.where('orgId', org.id)) {
    const themes = store.courses.get(ownClass.courseId)!.subject.includes('美术') ? artThemes : otherThemes
    for (const [index, hour] of store.classHours.where('classId', ownClass.id).entries()) {
      if (hour.date > soon) continue
      // A theme that is already set stays. Lesson 6 starts again with the first of the six.
      hour.theme ||= themes[index % themes.length]
      // Older lessons and those at odd positions keep only their theme.
      if (hour.date < lately || index % 2) continue
      hour.handout = `1. 回顾上节课（10 分钟）\n2. 讲解并示范“${hour.theme}”\n3. 学员练习，逐个指导`
      if (hour.date < today) hour.notes = '整体完成得不错，下节课多留些时间练习。'
      const picture = { fileName: `${index}.png`, key: `works/${index}.png` }
      const { id: mediaId } = store.medias.add({ ...picture, orgId: org.id, mediaType: 1, isDisabled: false })
      store.classHourFiles.add({ classhourId: hour.id, mediaId })
      store.lessonPreviews.add({
        classhourId: hour.id,
        orgTeacherId: ownClass.mainTeachId,
        contents: [{ txt: `本节课的主题是“${hour.theme}”，请提前 10 分钟到教室，带好水杯。` }, { mediaId }],
        isPushed: hour.date <= today,
      })
    }
  }
}
