/*
 * Shows where a course of the headquarters is taught and who may view it, and lets both lists be
 * changed. The display uses the loaded course, but each change reads the course again just before
 * saving, so that what colleagues stored meanwhile is merged rather than overwritten. The
 * selection screens therefore work with three lists: the one on opening, the one chosen and the
 * one now stored.
 */
import { computed } from 'vue'
import { askAndSave, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { CourseViewer } from '@/records/headquarters'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { withEdits } from '@/service/values/withEdits'

/**
 * These two fields are what goes back to the service for a viewer; `isAll` gives the right to all
 * lessons.
 */
type Viewer = Pick<CourseViewer, 'id' | 'isAll'>

const idsOf = (rows: { id: Id }[]) => rows.map(({ id }) => id)
/**
 * Leaves out the other fields of a viewer, so that lists can be compared and sent in the same
 * form.
 */
const rightsOf = (viewers: CourseViewer[]): Viewer[] => viewers.map(({ id, isAll }) => ({ id, isAll }))

/** Where a course of the headquarters is taught, and who views it. Only what the service holds is shown. */
export function headquartersCourseInfoCtrl() {
  const { courseItem } = useScreen('headquartersCourseInfo').inputs
  const { orgId } = getLogin
  const headquartersCourseId = courseItem.id
  // Serves the display and the fresh reading before each save; the latter does not replace what is
  // shown.
  const requestCourse = () => req('/headquarters/getHeadquartersCourseInfo', { orgId, courseId: headquartersCourseId })
  const { value: course, hasFailed, load } = useLoaded(requestCourse, { shows: ['courseware'] })
  const links = computed(() => course.value?.linkCourse ?? [])
  const viewers = computed(() => course.value?.grantTeacher ?? [])

  // Each caller passes one list, so a change of the courses does not carry an old copy of the
  // viewers along, or the other way round.
  async function save(list: { courseIds: Id[] } | { teacherIds: Viewer[] }) {
    await change('/headquarters/setHeadquartersCourseInfo', { orgId, headquartersCourseId, ...list })
  }

  function chooseCourses() {
    // The list is taken down before the selection opens, because the edits can be told only
    // against what the user saw.
    const opened = idsOf(links.value)
    const inputs = {
      dataSource: 2,
      funSource: 1,
      allowsNone: true,
      courseId: opened,
      courseName: links.value.map(({ name }) => name),
    } as const
    // `allowsNone` lets the user confirm an empty selection, which removes the last link.
    return askAndSave('TU411SelectPreCourse', inputs, async (chosen) => {
      const stored = idsOf((await requestCourse()).linkCourse)
      await save({ courseIds: withEdits({ opened, edited: chosen.map(({ courseId }) => courseId), stored }) })
    })
  }

  function chooseViewers() {
    const opened = rightsOf(viewers.value)
    const inputs = {
      teachType: '总部教学老师',
      title: '设置可查看的老师',
      hascheckedlist: idsOf(opened),
      headquartersCourseId,
      limitNum: course.value?.grantNum,
      coursePackGrantTeacher: course.value?.coursePackGrantTeacher,
    } as const
    return askAndSave('headquartersSelectTeach', inputs, async (chosen) => {
      // A teacher who stays ticked keeps the entry from the opening, so `isAll` does not look
      // edited. A new one starts with `isAll: false`. Without this, saving a selection would take
      // the right to all lessons from those who had it.
      const edited = idsOf(chosen).map((id) => opened.find((viewer) => isSame(viewer.id, id)) ?? { id, isAll: false })
      // If a colleague set `isAll` to false for someone meanwhile, that value is in `stored`;
      // since the user did not edit that entry, the stored one is kept.
      const stored = rightsOf((await requestCourse()).grantTeacher)
      await save({ teacherIds: withEdits({ opened, edited, stored }) })
    })
  }

  // Flips the value that the user saw, not the stored one: false on the screen becomes true even
  // if a colleague set it to true already. The others keep their stored rights, and a viewer who
  // has been removed meanwhile is not added again.
  async function switchAll({ id, isAll }: Viewer) {
    const stored = rightsOf((await requestCourse()).grantTeacher)
    await save({ teacherIds: stored.map((viewer) => (isSame(viewer.id, id) ? { id, isAll: !isAll } : viewer)) })
  }

  const courseNames = computed(() => links.value.map(({ name }) => name).join(' | '))

  return {
    title: courseItem.name,
    course,
    hasFailed,
    load,
    courseNames,
    viewers,
    chooseCourses,
    chooseViewers,
    switchAll,
  }
}
