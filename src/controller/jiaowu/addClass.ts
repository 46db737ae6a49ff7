/*
 * Holds one reactive form that five steps fill in: course, name, venue, main teacher and schedule.
 * Choosing something completes its step and opens the next, while the header can jump between
 * steps. The lesson times and dates are worked out by the class plan, which shares the same form.
 * Publishing first settles that plan, then checks the form, and hands the created class to the
 * screen that asked for it.
 */
import { onMounted, reactive, ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { whileLoadingScreen } from '@/app/busy'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { checkAlert, confirmAlert, showAlert } from '@/app/prompts'
import { tooLong } from '@/app/values'
import type { Course } from '@/records/course'
import type { Id } from '@/records/id'
import { readAges } from '@/service/classes/ageRange'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { isFilled, isForStudent, newClass } from './classForm'
import { chooseStudents, chooseTeachers, setMainTeacher } from './classMembers'
import { useClassPlan } from './classPlan'
import { publishClass } from './publishClass'

/** Creates a class in five steps. Its opener chooses its kind, and can preset some values. */
export function addClassCtrl() {
  const { inputs: preset, answer } = useScreen('addClass')
  const isOneToOne = isForStudent(preset)

  const form = reactive(newClass(preset))
  const course = ref<Course>()
  const curIndex = ref(0)
  const completeStep = reactive([false, false, false, false, false])
  // These two are held back for the steps below; the rest of the plan goes to the view as it is.
  const { reconcile, settle, ...plan } = useClassPlan(form)

  async function getCourseInfoData(): Promise<Course> {
    const { courseId } = form
    // Asks again only when another course is wanted. A failed request leaves the former course in
    // place, so the ids still differ and the next call tries once more.
    if (!isSame(course.value?.id, courseId)) course.value = await req('/jiaowu/getCourse', { courseId })
    return course.value!
  }

  /** The schedule opens once the course has come, which says how many lessons there usually are. */
  async function openStep(index: number) {
    // A count above 0 is kept, so coming back doesn't undo a typed number. A 0 is replaced by the
    // course's total, or by 1 if it has none. The request comes before the step changes: if it
    // fails, the user stays where they are.
    if (index === 4) form.courseTotalNum ||= (await getCourseInfoData()).courseTotalNum || 1
    curIndex.value = index
    if (index === 4) await reconcile('courseTotalNum')
  }

  function complete(index: number) {
    completeStep[index] = true
    return openStep(index + 1)
  }

  function jumpStep(index: number) {
    // A step left through the header counts as done if it is filled in; one that was done before
    // stays done.
    completeStep[curIndex.value] ||= isFilled(form, curIndex.value)
    return openStep(index)
  }

  /** Another course has lessons, ages and charges of its own. */
  async function selectCourse(id: Id, age?: string) {
    const isOther = !isSame(id, form.courseId)
    // Asks before anything is changed, so declining leaves course, students and step alone.
    // Without chosen students there is nothing to lose and no question.
    if (isOther && form.stuIds.length && !(await confirmAlert('更换课程后，需要重新选择班级学员，确定更换吗？'))) return
    if (isOther) Object.assign(form, { courseId: id, courseTotalNum: 0, stuIds: [] })
    // The step opens before the ages are known, as they may have to be fetched with the course.
    await complete(0)
    if (isOther) form.age = readAges(age ?? (await getCourseInfoData()).age)
  }

  async function nameSet() {
    form.name = form.name.trim()
    const problem = form.name ? tooLong(15, { 班级名称: form.name }) : '请输入班级名称'
    if (problem) return showAlert(problem)
    // A venue from the preset answers its step the first time through. Once that step is done,
    // confirming the name opens it as usual, so the venue can still be changed.
    const isRoomGiven = form.roomId !== '' && !completeStep[2]
    await complete(1)
    if (isRoomGiven) await complete(2)
  }

  function selectRoom(id: Id) {
    form.roomId = id
    return complete(2)
  }

  function selectMainTeach(id: Id) {
    setMainTeacher(form, id)
    return complete(3)
  }

  onMounted(() => preset.courseId && whileLoadingScreen(selectCourse(preset.courseId)))

  async function addCourse() {
    const created = await ask('addCourse')
    if (created) await selectCourse(created.id)
  }

  async function addRoom() {
    const roomId = await ask('addnewclassroom')
    if (roomId) await selectRoom(roomId)
  }

  async function addTeach() {
    const teacherId = await ask('TU121')
    if (teacherId) await selectMainTeach(teacherId)
  }

  async function publish() {
    if (!form.courseTimes.length) return showAlert('请您选择班级上课时间！')
    // Lesson times or dates may still have to be fitted. If settling reports something, this
    // attempt ends here, and the user publishes again after seeing the new dates.
    if (await settle()) return
    if (!form.endDate) return showAlert('请您选择班级结束日期')
    if (!isFilled(form, 1)) return showAlert('请输入班级名称')
    const created = await publishClass(form)
    // Without a created class, as after a cancelled question, the wizard stays open with its
    // input.
    if (created) await answer(created)
  }

  useLeaveGuard(async () => (await checkAlert('您新增的班级信息尚未保存，确定取消吗？')) === '确定')

  return {
    form,
    course,
    curIndex,
    completeStep,
    isOneToOne,
    canAdd: getRole(['jiaowu_all_tag']),
    jumpStep,
    selectCourse,
    nameSet,
    selectRoom,
    selectMainTeach,
    addCourse,
    addRoom,
    addTeach,
    ...plan,
    chooseteacher: (type: 2 | 3) => chooseTeachers(form, type),
    // The course type is undefined as long as the course hasn't been loaded.
    chooseStu: () => chooseStudents(form, course.value?.courseType),
    publish,
    btnBack: leaveScreen,
  }
}
