/*
 * Holds the form for a new course and moves the user through its three steps. Moves by next and
 * jumpStep both go through leaveStep, which checks the first step when it is left, notes whether
 * the current step is complete and then opens the wanted one. On the last step next publishes
 * instead. A chosen or newly added price standard stores its id in the course and then goes on by
 * next. Publishing sends the form, adds the returned row to the kept course list and hands it to
 * the caller.
 */
import { computed, reactive, ref, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useLeaveGuard, useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { countOrEmpty } from '@/app/values'
import { pickPhoto } from '@/component/media/pickPhoto'
import type { PriceStandardRow } from '@/records/classPriceStand'
import type { Id } from '@/records/id'
import { keptLists } from '@/service/classes/keptLists'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { change, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { askSubject, attendanceLimit, findNameClash, newCourse } from './courseForm'

export const steps = ['基本信息', '收费标准', '考勤规则']

/** Creates a course in three steps. */
export function addCourseCtrl() {
  const { answer } = useScreen('addCourse')
  const course = reactive(newCourse())
  const curIndex = ref(0)
  const completeStep = reactive([false, false, false])
  const pricestandards = ref<PriceStandardRow[]>()
  /** The logo was shot for this course, so it stays when the subject changes. */
  let isUploadCourseImg = false

  // A change of course type or of isReduceHour can swap the list of limits. A limit that the new
  // list lacks falls back to 不限次数, while one that it holds stays.
  watch(
    () => attendanceLimit(course).options,
    (options) => {
      if (!options.some(({ value }) => value === course.courseExtendNum)) course.courseExtendNum = '不限次数'
    },
  )

  async function loadStandards() {
    const { classPriceStand } = await req('/pricestandard/getbyorg', { orgId: getLogin.orgId })
    pricestandards.value = classPriceStand.filter(({ isEnable }) => isEnable)
  }

  async function openStep(index: number) {
    // Waiting before curIndex moves keeps the user on the old step if loading fails, and the next
    // try loads again. An empty list counts as loaded.
    if (index === 1 && !pricestandards.value) await loadStandards()
    curIndex.value = index
  }

  /** What is wrong with the basic information, if anything. */
  async function checkBasics(): Promise<string | undefined> {
    course.name = course.name.trim()
    if (!course.name) return '请输入课程名称'
    if (Number(course.courseTotalNum) > 200) return '课时总数不能大于200'
    return findNameClash(course.name)
  }

  /** The basic information is checked whenever it is left; the way back to it is always open. */
  async function leaveStep(next: number) {
    const problem = curIndex.value === 0 && (await checkBasics())
    if (problem) return showAlert(problem)
    // A mark is never taken back. Leaving step 1 without a price standard leaves its mark false,
    // but doesn't hold the user there.
    completeStep[curIndex.value] ||= curIndex.value !== 1 || course.spendId !== ''
    await openStep(next)
  }

  const next = () => (curIndex.value < 2 ? leaveStep(curIndex.value + 1) : publish())

  function selectSpend(id: Id) {
    course.spendId = id
    return next()
  }

  async function publish() {
    // The converted counts stand after the spread so that they replace the typed strings.
    const fields = {
      ...course,
      orgId: getLogin.orgId,
      stuNum: countOrEmpty(course.stuNum),
      courseTotalNum: countOrEmpty(course.courseTotalNum),
      weekNum: countOrEmpty(course.weekNum),
    }
    const row = await change('/jiaowu/createCourse', fields)
    keptLists.courseList?.push(row)
    await answer(row)
  }

  async function chooseSubject() {
    const chosen = await askSubject()
    if (!chosen) return
    course.subject = chosen.subject
    if (!isUploadCourseImg) course.courseImg = chosen.courseImg
  }

  async function chooseLogo() {
    const photo = await pickPhoto('课程标志')
    if (!photo) return
    course.courseImg = photo.url
    // Each pick sets this anew: after a picture that wasn't shot, the next subject brings its own
    // logo again.
    isUploadCourseImg = photo.isShot
  }

  async function addSpend() {
    const id = await ask('addPricestandard')
    // One that got no answer can be there too.
    await loadStandards().catch(tellLoadError)
    if (id) await selectSpend(id)
  }

  useLeaveGuard(async () => (await checkAlert('您新增的课程信息尚未保存，确定取消吗？')) === '确定')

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
    btnBack: leaveScreen,
  }
}
