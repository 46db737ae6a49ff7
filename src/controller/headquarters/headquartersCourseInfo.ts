import { computed } from 'vue'
import { askAndSave, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { CourseViewer } from '@/records/headquarters'
import type { Id } from '@/records/id'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

type Viewer = Pick<CourseViewer, 'id' | 'isAll'>

/** Where a course of the headquarters is taught, and who views it. Only what the service holds is shown. */
export function headquartersCourseInfoCtrl() {
  const { courseItem } = useScreen('headquartersCourseInfo').inputs
  const { orgId } = getLogin
  const headquartersCourseId = courseItem.id
  const {
    value: course,
    hasFailed,
    load,
  } = useLoaded(() => req('/headquarters/getHeadquartersCourseInfo', { orgId, courseId: headquartersCourseId }), {
    shows: ['courseware'],
  })
  const links = computed(() => course.value?.linkCourse ?? [])
  const viewers = computed(() => course.value?.grantTeacher ?? [])

  async function save(list: { courseIds: Id[] } | { teacherIds: Viewer[] }) {
    await change(
      '/headquarters/setHeadquartersCourseInfo',
      { orgId, headquartersCourseId, ...list },
      { confirmedBy: 'anyReply' },
    )
    announce('courseware')
  }

  function chooseCourses() {
    const [courseId, courseName] = [links.value.map(({ id }) => id), links.value.map(({ name }) => name)]
    return askAndSave('TU411SelectPreCourse', { dataSource: 2, funSource: 1, courseId, courseName }, (chosen) =>
      save({ courseIds: chosen.map(({ courseId }) => courseId) }),
    )
  }

  function chooseViewers() {
    const inputs = {
      teachType: '总部教学老师',
      title: '设置可查看的老师',
      hascheckedlist: viewers.value.map(({ id }) => id),
      headquartersCourseId,
      limitNum: course.value?.grantNum,
      coursePackGrantTeacher: course.value?.coursePackGrantTeacher,
    } as const
    const seesAll = (id: Id) => viewers.value.some((viewer) => isSame(viewer.id, id) && viewer.isAll)
    return askAndSave('headquartersSelectTeach', inputs, (chosen) =>
      save({ teacherIds: chosen.map(({ id }) => ({ id, isAll: seesAll(id) })) }),
    )
  }

  const switchAll = (switched: Viewer) =>
    save({ teacherIds: viewers.value.map(({ id, isAll }) => ({ id, isAll: id === switched.id ? !isAll : isAll })) })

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
