/*
 * Backs the one-page form that creates a course. The choosers open a screen or a sheet and write
 * the answer into the reactive form, and one that comes back empty leaves the form as it was. The
 * ages are the exception: they stay outside the form, in last. The computed values derive the
 * picture and the visible parts from the form, and save checks the required fields one by one,
 * sends everything in a single request and then leaves.
 */
import { computed, reactive } from 'vue'
import { ask, useGoBack, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { pickFramedPhoto } from '@/component/media/pickPhoto'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { PriceStandardRow } from '@/records/classPriceStand'
import type { AbsenceRule } from '@/records/olderClass'
import { leaveRuleOf, leaveRules } from '@/service/classes/leaveRules'
import { teachingModes } from '@/service/classes/teachingModes'
import { config } from '@/service/reference/config'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'
import { type Ages, chooseAges, subjectIdOf } from './olderFields'

const modes = [1, 2, 5] as const
/**
 * The leave rule that a new form starts with, and that a change of mode puts back.
 */
const postponing = 1

/** The ages of one course are offered for the next. */
const last = runState<{ ages: Ages }>(() => ({ ages: [3, 12] }))

/** Creates a course on one page. */
export function OpenSubjectCtrl() {
  const { inputs, finish } = useScreen('opensubject')
  const form = reactive({
    subjectName: '',
    subjects: inputs.subjects,
    uploaded: '',
    imgs: [] as string[],
    courseType: undefined as (typeof modes)[number] | undefined,
    classtimes: '',
    rate: '',
    rule: postponing as AbsenceRule,
    postponementTime: 0,
    makeUpTime: 1,
    teacherNum: '',
    studentNum: '',
    standard: undefined as PriceStandardRow | undefined,
    abstract: '',
  })

  useUnsavedGuard(() => form)
  // Going back and a finished save both end in the course management through this one function.
  const leave = () => finish('my.coursemanagement')
  useGoBack(leave)

  // Empty levels are dropped, so the last entry is the deepest level that was chosen.
  const levels = computed(() => {
    const { lessonName_1, lessonName_2, lessonName_3 } = form.subjects ?? {}
    return [lessonName_1, lessonName_2, lessonName_3].filter((name) => !!name)
  })
  // An uploaded picture wins, then the one configured for the deepest subject level, and 美术 stands
  // in when that lookup gives nothing.
  const picture = computed(
    () => form.uploaded || config.courseBgImg[levels.value.at(-1) ?? ''] || config.courseBgImg.美术!,
  )
  // An unchosen mode counts as 2, so the rules apply from the start and go away only with mode 1
  // or 5.
  const hasRules = computed(() => (form.courseType ?? 2) === 2)

  async function chooseSubject() {
    form.subjects = (await ask('tabSubject', { url: 'opensubject' })) ?? form.subjects
  }

  async function choosePicture() {
    const frame = { cutType: 1, cutWidth: 2, cutHeigth: 1 } as const
    const picked = await pickFramedPhoto('展示背景', frame, { width: 800, height: 800 })
    if (picked) form.uploaded = picked.photo.url
  }

  async function editAlbum() {
    // The album gets the present pictures and hands back the whole list, which replaces the old
    // one.
    form.imgs = (await ask('photo', { imgs: form.imgs })) ?? form.imgs
  }

  async function chooseMode() {
    const options = modes.map((id) => ({ id, text: teachingModes[id] }))
    const courseType = await chooseOption('上课模式', options)
    if (!courseType) return
    // Mode 1 fills in one teacher and one student. Modes 2 and 5 empty both numbers, so save
    // refuses the form until they are typed again.
    const count = courseType === 1 ? '1' : ''
    Object.assign(form, { courseType, teacherNum: count, studentNum: count, rule: postponing, postponementTime: 0 })
  }

  async function editAges() {
    // This is written at once and not with save, so the ages stay chosen even when the course is
    // given up.
    last.ages = (await chooseAges(last.ages)) ?? last.ages
  }

  async function chooseRule() {
    const options = ([1, 0, 3, 2] as const).map((id) => ({ id, text: leaveRules[id] }))
    // Rule 0 is a real choice, so only a missing answer may fall back to the old rule; with ||
    // instead of ?? it could never be chosen.
    form.rule = (await chooseOption('请假规则', options)) ?? form.rule
  }

  async function chooseStandard() {
    form.standard = (await ask('choosePricestandard', { id: form.standard?.id })) ?? form.standard
  }

  async function save() {
    // The checks below stop at the first gap, and they narrow these constants, so that the request
    // can use them as present.
    const { subjects, courseType, standard } = form
    const name = form.subjectName.trim()
    if (!name) return showAlert('请输入课程名称')
    if (!subjects?.lessonName_1) return showAlert('请选择所属科目')
    if (!courseType) return showAlert('请选择上课模式')
    if (!form.classtimes) return showAlert('请输入课程总次数')
    if (!form.rate) return showAlert('请输入上课频率')
    if (!form.teacherNum) return showAlert('请输入老师数量')
    if (!form.studentNum) return showAlert('请输入学生数量')
    if (!standard) return showAlert('请选择单价基准')
    const { auditionPrice, unitPrice, coursePrice, preferencePolicy } = standard
    await change('/course/createbyteacherwithpicturelist', {
      userId: getLogin.id,
      orgId: getLogin.orgId,
      name,
      courseType,
      subjectId: subjectIdOf(subjects),
      times: Number(form.classtimes),
      periodTimes: 1,
      duration: '1',
      frequence: Number(form.rate),
      teacherNumber: Number(form.teacherNum),
      studentLimit: Number(form.studentNum),
      content: form.abstract,
      enrollmentTag: true,
      pauseTag: false,
      priceStandardId: standard.id,
      auditionPrice,
      unitPrice,
      coursePrice,
      discount: '0',
      preferencePolicy,
      joinPolicyType: '',
      quitPolicyType: '',
      picture: picture.value,
      ageMin: last.ages[0],
      ageMax: last.ages[1],
      ...leaveRuleOf(form.rule, form.postponementTime, form.makeUpTime),
      absenceLimit: '',
      courseMediaList: form.imgs.map((link) => ({ mediaName: link, mediaLink: link, mediaType: 1, type: 4 }) as const),
    })
    // Reached only when the request went through: a rejected one skips the message and the
    // leaving, and the form keeps what was typed.
    shortToast('添加成功')
    await leave()
  }

  return {
    form,
    last,
    levels,
    picture,
    hasRules,
    chooseSubject,
    choosePicture,
    editAlbum,
    chooseMode,
    editAges,
    chooseRule,
    chooseStandard,
    save,
  }
}
