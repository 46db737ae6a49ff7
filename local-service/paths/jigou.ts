import { type Actions, Refused } from '../context'
import { placesIn } from '../rules/classStudents'
import { expectedIn } from '../rules/ledger'
import { lessonNumbers, timetableOf } from '../rules/schedule'

export default {
  /** The class behind a class hour, in short. */
  getClass({ classhourId }, { store, memberOf }) {
    const hour = store.classHours.get(classhourId)
    if (!hour) throw new Refused('该课时已被删除')
    const ownClass = store.classes.get(hour.classId)!
    memberOf(ownClass.orgId)
    const timetable = timetableOf(store, ownClass)
    const number = lessonNumbers(timetable)[timetable.hours.findIndex(({ id }) => id === hour.id)]
    const entries = expectedIn(store, hour)
    return {
      name: ownClass.name,
      age: `${ownClass.age.join('-')}岁`,
      classNum: placesIn(store, ownClass.id, hour.date).length,
      mainTeachName: store.orgTeachers.get(ownClass.mainTeachId)?.aliasname ?? '',
      curCourseName: [number && `第${number}课时`, hour.theme].filter(Boolean).join(' '),
      courseNum: entries.length,
      orderNum: entries.filter(({ label }) => label === '预约试课').length,
    }
  },
} satisfies Actions<'jigou'>
