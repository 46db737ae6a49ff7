/*
 * Holds the page on which a class is put together: choosing a course fills the form with its usual
 * values, the edit functions change single parts, and `holdinfo` sends the result. The form is one
 * reactive object that is shared with `useSchedule`, which adjusts lessons and dates whenever one
 * of them changes. With a student in the inputs, the checked request is returned to the calling
 * screen instead of being sent.
 */
import { onActivated, onMounted, reactive } from 'vue'
import { whileLoadingScreen } from '@/app/busy'
import { ask, useGoBack, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import type { ChosenCourse } from '@/screens/pickers'
import { teachingModes } from '@/service/classes/teachingModes'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { currentDay } from '@/service/values/days'
import { written } from '@/service/values/written'
import { candidatesFor, chooseAges, classroomModalshow, type Role } from './olderFields'
import { emptyForm, noCourse, requestOf } from './openclass/form'
import { useSchedule } from './openclass/schedule'

/** The course picker says "班级教学" for all that isn't one-to-one; such a class is held in "课堂模式". */
const modeNamed = (name?: string) => ([1, 2, 3, 4, 5] as const).find((mode) => teachingModes[mode] === name) ?? 2

/** Creates a class on one page; that of a student who is being taken in is only handed on. */
export function OpenClassCtrl() {
  const { inputs, finish } = useScreen('openclass')
  const { student } = inputs
  const form = reactive(emptyForm())
  const { getenddate, ...schedule } = useSchedule(form)

  async function setCourse(course: ChosenCourse) {
    const usual = await req('/course/getcourseandmedia', { courseId: course.courseId })
    // Must run before the new course is stored, as it compares with the old one. Students were
    // picked for a course and don't fit another.
    if (!isSame(course.courseId, form.course?.courseId)) form.stuIdList = undefined
    form.course = course
    form.mode = modeNamed(course.courseType)
    form.times = usual.times || ''
    form.ages = [usual.ageMin, usual.ageMax]
    form.rule = usual.absenceRule
    // A missing limit and -1 both become 0, which the form uses for no limit.
    form.postponements = Math.max(usual.extensionLimit ?? 0, 0)
    // Make-up times that were already entered outweigh the number the course suggests.
    form.makeupCount = form.makeups.length || (usual.remediationLimit ?? 0)
    form.startDate ||= currentDay()
    if (form.mode === 1) Object.assign(form.teachers, { 2: [], 3: [] })
    if (student) {
      form.name = student.stuName + course.courseName
      form.endDate ||= form.startDate
    }
    // Runs last, since it needs the course, the lessons and the start date that were set above.
    await getenddate()
  }

  // Compared with the current form to decide whether leaving needs a question.
  let untouched = written(form)
  useChangesGuard(() => written(form) !== untouched)
  useGoBack(() => finish(student ? 'TU422insertcomrecord' : 'my.coursemanagement'))

  onMounted(async () => {
    if (!inputs.course?.courseId) return
    await whileLoadingScreen(setCourse(inputs.course))
    // Taken again after the given course has filled the form, so that these values don't count as
    // the user's changes.
    untouched = written(form)
  })
  // Slots may have changed on the page the user returns from, so an old clash must not go on
  // blocking `holdinfo`.
  onActivated(() => {
    form.hasClash = false
  })

  async function chooseCourse() {
    const current = form.course?.courseId
    const [course] = (await ask('TU411SelectPreCourse', { dataSource: 1, funSource: 3, courseId: current })) ?? []
    if (course) await setCourse(course)
  }

  /** A course that was given, and could not be loaded, is tried again. */
  function withCourse(edit: () => unknown) {
    if (form.course) return edit()
    return inputs.course?.courseId ? setCourse(inputs.course) : showAlert(noCourse)
  }

  const chooseVenue = () => classroomModalshow(form.venue?.id ?? '', (venue) => Object.assign(form, { venue }))

  async function editAges() {
    form.ages = (await chooseAges(form.ages)) ?? form.ages
  }

  // A cancelled picker gives nothing and keeps the teachers, while an empty list does clear the
  // role.
  async function chooseteacher(role: Role) {
    form.teachers[role] = (await ask('GU18SelectRole', candidatesFor(role, form.teachers))) ?? form.teachers[role]
  }

  async function chooseStu() {
    const chosen = await ask('addStu', { type: 4, courseId: form.course?.courseId, hascheckedlist: form.stuIdList })
    if (chosen) form.stuIdList = chosen.hascheckedlist
  }

  // If the service refuses, `change` throws and `finish` isn't reached, so the form stays open for
  // another attempt.
  async function holdinfo() {
    const request = requestOf(form)
    if (typeof request === 'string') return showAlert(request)
    if (student) return finish('TU422insertcomrecord', { classData: request })
    await change('/classes/createclassdetail', request)
    await finish('my.coursemanagement', { createdFor: form.course })
  }

  return {
    form,
    student,
    withCourse,
    holdinfo,
    edit: { ...schedule, chooseCourse, chooseVenue, editAges, chooseteacher, chooseStu },
  }
}
