import { computed, onActivated, reactive, ref, watch } from 'vue'
import { backTo, go, useGoBack } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { pickPhoto } from '@/component/media/pickPhoto'
import type { PriceStandardRow } from '@/records/classPriceStand'
import type { CourseRow } from '@/records/course'
import type { Id } from '@/records/id'
import { pricestandard, subjects } from '@/service/handOver/bags'
import { pick, take } from '@/service/handOver/handOver'
import { data } from '@/service/handOver/scratchPad'
import { config } from '@/service/reference/config'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { attendanceLimit, newCourse } from './courseForm'

export const steps = ['基本信息', '收费标准', '考勤规则']

/** Creates a course in three steps. Whoever opened the wizard by `courseBR` gets the new course's id. */
export function addCourseCtrl() {
  const { jiaowu } = data
  const caller = take(jiaowu, 'courseBR')
  // A mark that an earlier visit left isn't meant for this one.
  take(jiaowu, 'addSpendId')

  const course = reactive(newCourse())
  const curIndex = ref(0)
  const completeStep = reactive([false, false, false])
  const pricestandards = ref<PriceStandardRow[]>()
  /** The logo was shot for this course, so it stays when the subject changes. */
  let isUploadCourseImg = false

  watch(
    () => attendanceLimit(course).options,
    (options) => {
      if (!options.some(({ value }) => value === course.courseExtendNum)) course.courseExtendNum = '不限次数'
    },
  )

  async function openStep(index: number) {
    if (index === 1 && !pricestandards.value) {
      const { orgId } = getLogin
      const reply = await req<{ classPriceStand: PriceStandardRow[] }>('/pricestandard/getbyorg', { orgId })
      pricestandards.value = reply.classPriceStand.filter(({ isEnable }) => isEnable)
    }
    curIndex.value = index
  }

  /** What is wrong with the basic information, if anything. */
  async function checkBasics(): Promise<string | undefined> {
    course.name = course.name.trim()
    if (!course.name) return '请输入课程名称'
    if (Number(course.courseTotalNum) > 200) return '课时总数不能大于200'
    const { hasSameName } = await req<{ hasSameName: boolean }>('/jiaowu/checkCourseName', {
      orgId: getLogin.orgId,
      courseName: course.name,
    })
    if (hasSameName) return '课程名称重复，请重新输入。'
  }

  /** The basic information is checked whenever it is left; the way back to it is always open. */
  async function leaveStep(next: number) {
    const problem = curIndex.value === 0 && (await checkBasics())
    if (problem) return showAlert(problem)
    completeStep[curIndex.value] ||= curIndex.value !== 1 || course.spendId !== ''
    await openStep(next)
  }

  const next = () => (curIndex.value < 2 ? leaveStep(curIndex.value + 1) : publish())

  function selectSpend(id: Id) {
    course.spendId = id
    return next()
  }

  async function publish() {
    const row = await req<CourseRow | null>('/jiaowu/createCourse', { ...course, orgId: getLogin.orgId })
    if (!row) return showAlert('课程未能发布，请稍后再试。')
    jiaowu.courseList?.push(row)
    jiaowu.isAdd = true
    await goBack(row.id)
  }

  async function chooseSubject() {
    const chosen = await pick('tabSubject', subjects)
    if (!chosen) return
    const levels = [chosen.lessonName_1, chosen.lessonName_2, chosen.lessonName_3].filter(Boolean)
    course.subject = levels.join(' - ')
    if (!isUploadCourseImg) course.courseImg = config.courseBgImg[levels.at(-1)!]!
  }

  async function chooseLogo() {
    const photo = await pickPhoto('课程标志')
    if (!photo) return
    course.courseImg = photo.url
    isUploadCourseImg = photo.isShot
  }

  function addSpend() {
    jiaowu.addSpendId = 'addSpend'
    pricestandard.editPriceId = ''
    return go('addPricestandard')
  }

  onActivated(() => {
    const added = take(jiaowu, 'addSpendId')
    if (!added || added === 'addSpend') return
    pricestandards.value = undefined
    return selectSpend(added)
  })

  async function goBack(courseId: Id = '') {
    if (caller) jiaowu.addCourseId = courseId
    await backTo(caller || 'my.jiaowuMain')
  }

  async function btnBack() {
    if ((await checkAlert('您新增的课程信息尚未保存，确定取消吗？')) === '确定') await goBack()
  }
  useGoBack(btnBack)

  return {
    course,
    curIndex,
    completeStep,
    pricestandards,
    isGuanLi: computed(() => getRole(['guanli_tag'])),
    next,
    jumpStep: leaveStep,
    selectSpend,
    addSpend,
    chooseSubject,
    chooseLogo,
    btnBack,
  }
}
