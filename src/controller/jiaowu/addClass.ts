import { onActivated, reactive, ref } from 'vue'
import { backTo, go, useGoBack } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import type { Course } from '@/records/course'
import type { Id } from '@/records/id'
import { readAges } from '@/service/classes/ageRange'
import { take } from '@/service/handOver/handOver'
import { data } from '@/service/handOver/scratchPad'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { isFilled, isForStudent, newClass } from './classForm'
import { chooseStudents, chooseTeachers } from './classMembers'
import { useClassPlan } from './classPlan'
import { publishClass } from './publishClass'

/** Creates a class in five steps. Callers choose its kind, and can preset some values by `newClass`. */
export function addClassCtrl() {
  const { jiaowu, zhaosheng } = data
  const caller = take(jiaowu, 'classBR') || 'my.jiaowuMain'
  const preset = take(jiaowu, 'newClass')
  const isOneToOne = isForStudent(preset)
  const isFromCourse = preset.addSource === '课程列表' || preset.addSource === '筛选课程'

  const form = reactive(newClass(take(jiaowu, 'newClassType') || '常规班级', preset))
  const course = ref<Course>()
  const curIndex = ref(0)
  const completeStep = reactive([false, false, false, false, false])
  const { reconcile, settle, ...plan } = useClassPlan(form)

  async function getCourseInfoData(): Promise<Course> {
    const { courseId } = form
    if (!isSame(course.value?.id, courseId)) course.value = await req<Course>('/jiaowu/getCourse', { courseId })
    return course.value!
  }

  /** The schedule opens once the course has come, which says how many lessons there usually are. */
  async function openStep(index: number) {
    if (index === 4) form.courseTotalNum ||= (await getCourseInfoData()).courseTotalNum || 1
    curIndex.value = index
    if (index === 4) await reconcile('courseTotalNum')
  }

  function complete(index: number) {
    completeStep[index] = true
    return openStep(index + 1)
  }

  function jumpStep(index: number) {
    completeStep[curIndex.value] ||= isFilled(form, curIndex.value)
    return openStep(index)
  }

  /** Another course has lessons, ages and charges of its own. */
  async function selectCourse(id: Id, age?: string) {
    const isOther = !isSame(id, form.courseId)
    if (isOther) Object.assign(form, { courseId: id, courseTotalNum: '', stuIds: [] })
    await complete(0)
    if (isOther) form.age = readAges(age ?? (await getCourseInfoData()).age)
  }

  async function nameSet() {
    form.name = form.name.trim()
    if (!form.name) return showAlert('请输入班级名称')
    const isRoomGiven = form.roomId !== '' && !completeStep[2]
    await complete(1)
    if (isRoomGiven) await complete(2)
  }

  function selectRoom(id: Id) {
    form.roomId = id
    return complete(2)
  }

  function selectMainTeach(id: Id) {
    form.mainTeachId = id
    return complete(3)
  }

  // What was created for somebody else isn't meant for this class.
  for (const mark of ['addCourseId', 'addRoomId', 'addTeachId'] as const) take(jiaowu, mark)
  if (isOneToOne || isFromCourse) jiaowu.addCourseId = preset.courseId

  onActivated(() => {
    const [courseId, roomId, teacherId] = [
      take(jiaowu, 'addCourseId'),
      take(jiaowu, 'addRoomId'),
      take(jiaowu, 'addTeachId'),
    ]
    if (courseId) return selectCourse(courseId)
    if (roomId && roomId !== 'addRoom') return selectRoom(roomId)
    if (teacherId && teacherId !== 'addTeach') return selectMainTeach(teacherId)
  })

  function addCourse() {
    jiaowu.courseBR = 'addClass'
    return go('addCourse')
  }

  function addRoom() {
    jiaowu.addRoomId = 'addRoom'
    return go('addnewclassroom')
  }

  function addTeach() {
    jiaowu.addTeachId = 'addTeach'
    return go('TU121')
  }

  async function publish() {
    if (!form.courseTimes.length) return showAlert('请您选择班级上课时间！')
    if (await settle()) return
    if (!form.endDate) return showAlert('请您选择班级结束日期')
    if (!isFilled(form, 1)) return showAlert('请输入班级名称')
    const created = await publishClass(form)
    if (!created) return
    if (isOneToOne) zhaosheng.classId = created.id
    if (isFromCourse) jiaowu.newClass.isCourseListAddClass = true
    await backTo(caller)
  }

  async function btnBack() {
    if ((await checkAlert('您新增的班级信息尚未保存，确定取消吗？')) === '确定') await backTo(caller)
  }
  useGoBack(btnBack)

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
    chooseStu: () => chooseStudents(form, course.value?.courseType),
    publish,
    btnBack,
  }
}
