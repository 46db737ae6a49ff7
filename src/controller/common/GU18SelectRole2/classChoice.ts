/*
 * Holds the offered courses with their classes, and one set of ticked class ids shared by all of
 * them. `offer` fills the list and `courseId` picks the course that `course` and `toggleCourse`
 * work on. `toggle` and `toggleCourse` report to `onChange`, while `tickOnly` stays silent, so a
 * caller can put back an earlier choice without it counting as a tap. `classIds` is derived from
 * the offered courses, so a ticked id that none of them contains is left out.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import type { Id } from '@/records/id'
import type { CourseClasses } from '@/records/notice'
import { isSame } from '@/service/text/listHelpers'

type Course = Required<CourseClasses>

/** The classes that a filter panel offers, by course, and those that are ticked. `onChange` hears each tap on a box. */
export function useClassChoice(onChange = () => {}) {
  const courses = shallowRef<Course[]>([])
  /** The course whose classes are shown. */
  const courseId = ref<Id>()
  /** Their ids as texts. */
  const ticked = reactive(new Set<string>())
  const isTicked = (id: Id) => ticked.has(String(id))

  const idsOf = (course?: Course) => course?.notificationGetClass.map(({ classId }) => classId) ?? []
  const tickedOf = (course: Course) => idsOf(course).filter(isTicked)
  const course = computed(() => courses.value.find((each) => isSame(each.courseId, courseId.value)))
  // Also true when no course is shown, because `every` holds for an empty list.
  const isCourseTicked = computed(() => idsOf(course.value).every(isTicked))
  const allIds = computed(() => courses.value.flatMap(idsOf))
  const classIds = computed(() => courses.value.flatMap(tickedOf))

  function offer(all: CourseClasses[], { onlyWithStudents = false } = {}) {
    courses.value = all
      .map((each) => {
        const classes = each.notificationGetClass
        return { ...each, notificationGetClass: classes.filter(({ hasStudent }) => hasStudent || !onlyWithStudents) }
      })
      .filter((each) => each.notificationGetClass.length)
  }

  function showFirstCourse() {
    courseId.value = courses.value[0]?.courseId
  }

  function toggle(classId: Id) {
    // `delete` says whether the id was there, so it is added only if it was not.
    if (!ticked.delete(String(classId))) ticked.add(String(classId))
    onChange()
  }

  function tickOnly(ids: Id[]) {
    ticked.clear()
    for (const id of ids) ticked.add(String(id))
  }

  function toggleCourse() {
    // Decided once before the loop: with classes 1 and 2 ticked, deleting 1 already turns
    // `isCourseTicked` false.
    const action = isCourseTicked.value ? 'delete' : 'add'
    for (const id of idsOf(course.value)) ticked[action](String(id))
    onChange()
  }

  return reactive({
    courses,
    courseId,
    course,
    ticked,
    isTicked,
    tickedOf,
    isCourseTicked,
    allIds,
    classIds,
    offer,
    showFirstCourse,
    toggle,
    tickOnly,
    toggleCourse,
  })
}

export type ClassChoice = ReturnType<typeof useClassChoice>
