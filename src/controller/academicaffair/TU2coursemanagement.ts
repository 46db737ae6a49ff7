/*
 * One reactive `filter` decides what the tab shows. A watcher on the filter, on the `visits`
 * counter and on the day calls `load`, and the loader passes the filter to `contentOf`, which
 * requests the content of the current tab. The functions handed to the view change the filter or
 * open another screen; they don't request the content themselves. Coming back from another screen
 * runs `onActivated`, which applies what that screen brought along and counts a new visit, so the
 * content is loaded again.
 */
import { onActivated, reactive, ref, watch } from 'vue'
import { ask, go, useScreen } from '@/app/history'
import { useToday } from '@/component/frame/useToday'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ScheduledClasshour } from '@/records/classhour'
import type { ChosenCourse, SubjectPath } from '@/screens/pickers'
import { allSubjects } from '@/service/reference/subjectTable'
import { getTeacherRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { chooseAges, subjectIdOf } from './olderFields'
import {
  allCourses,
  contentOf,
  type Filter,
  type ListedClass,
  type ListedCourse,
  noSubject,
  type Supervised,
  type Tab,
} from './TU2coursemanagement/contents'

const chosenCourse = ({ id, name, courseType }: ListedCourse) => ({ courseId: id, courseName: name, courseType })

/** The older tab of the academic staff: the week's class hours, the courses and the classes. */
export function CourseManagementCtrl() {
  const { arrived } = useScreen('my.coursemanagement')
  const filter = reactive<Filter>({
    tab: '教务监察',
    search: '',
    subject: noSubject,
    mode: '全部模式',
    status: '全部状态',
    courseOrder: 'time',
    course: allCourses,
    ages: [0, 18],
    classOrder: 'time',
  })

  /** Entries and switches of the tab; the rights are asked for once for each. */
  const visits = ref(0)
  // The visit for which `grant` was last answered. It starts level with `visits`, so it takes an
  // entry or a switch of the tab to make the loader ask.
  let checkedVisit = 0
  const grant = ref(true)

  const {
    value: content,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      // Read before the wait: if the tab is switched meanwhile, the older number is noted below
      // and the next load asks for the right again. A refused request notes nothing, with the same
      // effect.
      const visit = visits.value
      if (checkedVisit !== visit) grant.value = await getTeacherRole.get([3])
      checkedVisit = visit
      return grant.value ? contentOf(filter) : undefined
    },
    { isLater: true, shows: ['courses', 'classes'] },
  )
  watch([filter, visits, useToday()], load)

  function changeTab(tab: Tab) {
    // `Object.assign` skips a `false`, so a switch to '班级管理' keeps the chosen course, while the
    // other tabs go back to all courses. Mode, status, ages and orders stay.
    Object.assign(filter, { tab, search: '', subject: noSubject }, tab !== '班级管理' && { course: allCourses })
    visits.value++
  }

  function showClasses(course: ChosenCourse) {
    changeTab('班级管理')
    filter.course = course
  }

  function takeSubject(subjects?: SubjectPath) {
    if (!subjects) return
    const id = subjectIdOf(subjects)
    const name = subjects.lessonName_3 || subjects.lessonName_2
    // An id of -1 isn't sent on: it is replaced together with its name, which becomes
    // `allSubjects`.
    filter.subject = isSame(id, -1) ? { id: '', name: allSubjects } : { id, name }
  }

  /** A screen that was opened from here leaves the classes filtered as they were. */
  let isAway = false
  // The flag stays up until the next `onActivated`, which reads it before lowering it.
  function away<Answer>(asked: Promise<Answer>) {
    isAway = true
    return asked
  }
  /** The course that the form of a new class was opened with. */
  let offered: ChosenCourse = allCourses

  onActivated(() => {
    const { subjects, createdFor } = arrived()
    Object.assign(filter, { search: '', supervised: undefined }, !isAway && { course: allCourses })
    takeSubject(subjects)
    // `offered` still has the name of the course, so it is used when the new class belongs to it.
    // Otherwise the list shows the classes of all courses. This has to run before `offered` is
    // reset below.
    if (createdFor) showClasses(isSame(createdFor.courseId, offered.courseId) ? offered : allCourses)
    isAway = false
    offered = allCourses
    visits.value++
  })

  function addClass(course: ChosenCourse) {
    offered = course
    return away(go('openclass', { course }))
  }

  async function chooseCourse() {
    const { courseId, courseName } = filter.course
    const chosen = await away(ask('TU411SelectPreCourse', { dataSource: 1, funSource: 2, courseId, courseName }))
    if (chosen) showClasses(chosen[0])
  }

  async function editAges() {
    filter.ages = (await chooseAges(filter.ages)) ?? filter.ages
  }

  return {
    filter,
    grant,
    content,
    hasFailed,
    load,
    changeTab,
    chooseCourse,
    editAges,
    add: () => (filter.tab === '课程管理' ? go('opensubject') : addClass(filter.course)),
    chooseSubject: async () => takeSubject(await away(ask('tabSubject', { url: 'my.coursemanagement', id: '' }))),
    supervise: (supervised?: Supervised) => Object.assign(filter, { supervised, subject: noSubject }),
    // A course without classes leads straight to the form for its first one.
    openClasses: (course: ListedCourse) => (course.hasClass ? showClasses : addClass)(chosenCourse(course)),
    editClass: ({ id }: ListedClass) => away(go('classinfoedit', { id })),
    checkclass: ({ classId, classhourId }: ScheduledClasshour) =>
      go('jiaowuKaoQin', { id: classId, classhourid: classhourId }),
  }
}
