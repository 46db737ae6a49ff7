/*
 * Gives the course screen its actions. Most of them let the user choose something and hand the
 * changed fields to save from useStoredCourse, which sends them at once and then writes them into
 * the shared json. A change of mode or rule takes a longer way through saveRule, which adds the
 * fields that have to be reset with it. The editors for typed fields come from useTexts, which
 * works on the same stored course.
 */
import { ask, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { deleteCourse } from '@/component/classes/deleteCourse'
import { pickPhoto } from '@/component/media/pickPhoto'
import { chooseOption } from '@/component/sheets/chooseOption'
import { storePhoto } from '@/service/remote/storePhoto'
import { isSame } from '@/service/text/listHelpers'
import { askSubject, courseTypes, newRulesNote } from './courseForm'
import { type CourseChange, useStoredCourse } from './updateCourse/storedCourse'
import { useTexts } from './updateCourse/texts'

/** Another mode or leave rule counts absences differently, so the rules that depend on it begin anew. */
function resetsOf({ courseType, isReduceHour }: CourseChange): CourseChange {
  const noLimit = { courseExtendNum: '不限次数' }
  if (courseType === '班级教学') return { isReduceHour: true, isCollectMakeup: false, ...noLimit }
  // Compared with undefined because false is a choice too: { isReduceHour: false } resets the
  // limit. { courseExtendNum: '5' } gets {}, or the limit just chosen would be overwritten.
  return courseType || isReduceHour !== undefined ? noLimit : {}
}

/** Shows a course, whose fields are changed one by one. */
export function updateCourseCtrl() {
  const { inputs, finish } = useScreen('updateCourse')
  const stored = useStoredCourse(inputs.courseId)
  const { json, save } = stored

  async function selectSubject() {
    const chosen = await askSubject()
    if (chosen) await save({ subject: chosen.subject })
  }

  async function chooseLogo() {
    const photo = await pickPhoto('课程标志')
    if (photo) await storePhoto(() => save({ courseImg: photo.url }))
  }

  async function setOpen(isCourse: boolean) {
    // Closing a course is possible whatever its fee standard; the condition holds for opening
    // alone.
    if (isCourse && !json.value.isOpenPricestandard) await showAlert('请打开其关联的收费标准或修改为可用的收费标准。')
    else await save({ isCourse })
  }

  async function saveRule(rule: CourseChange) {
    // Rule and resets travel in one request, so they are stored or refused together. If save
    // throws, the note below is not shown.
    await save({ ...rule, ...resetsOf(rule) })
    await showAlert(newRulesNote)
  }

  async function chooseMode() {
    const courseType = await chooseOption('上课模式', courseTypes)
    if (courseType) await saveRule({ courseType })
  }

  const saveAges = ([youngest, oldest]: number[]) => save({ age: [String(youngest), String(oldest)] })

  async function selectSpend() {
    const { spendId, spendName } = json.value
    const chosen = await ask('choosePricestandard', { id: spendId, spendName })
    // Leaving without a choice, or choosing the present standard again, sends nothing.
    if (!chosen || isSame(chosen.id, spendId)) return
    await save({ spendId: chosen.id })
    const { name, unitPrice, isEnable } = chosen
    // save has written just spendId into json. What the screen shows of the standard is copied
    // here, and setOpen relies on isOpenPricestandard being up to date.
    Object.assign(json.value, { spendName: name, unitPrice, isOpenPricestandard: isEnable })
  }

  async function remove() {
    // The screen is left only if the deletion went through; otherwise the course stays open.
    if (await deleteCourse(json.value)) await finish()
  }

  return {
    ...stored,
    ...useTexts(stored),
    selectSubject,
    chooseLogo,
    setOpen,
    saveRule,
    chooseMode,
    saveAges,
    selectSpend,
    remove,
  }
}
