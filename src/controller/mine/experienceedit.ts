/*
 * Edits copies of the entries of one kind of experience and writes them together. Adding, removing
 * and typing touch only entries, while removedIds remembers the stored rows that were taken out.
 * holdinfo checks the rows, deletes the removed ones at the service, sends the whole remaining
 * list and finishes the screen. textProblem guards a single edit, entryProblem the saving.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { takeOut } from '@/app/overlays'
import { shortToast, showAlert } from '@/app/prompts'
import { editText } from '@/component/sheets/editText'
import type { Id } from '@/records/id'
import { type Experience, experienceCodes } from '@/records/ownProfile'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { dateToStr } from '@/service/values/days'
import { dateOf } from './moments'

const kinds = {
  education: { title: '我的学习经历', labels: { orgName: '学校', position: '学历', detailInfo: '备注' } },
  work: { title: '我的工作经历', labels: { orgName: '公司/政府机构', position: '工作岗位/职位', detailInfo: '备注' } },
  training: { title: '我的培训经历', labels: { orgName: '培训机构', position: '培训资格/内容', detailInfo: '备注' } },
}

/**
 * The empty id marks a row that the service doesn't know yet. Both dates are the same moment, so
 * entryProblem refuses the row until one of them is changed.
 */
function blank(): Experience {
  const now = Date.now()
  return { id: '', startDate: now, endDate: now, orgName: '', position: '', detailInfo: '' }
}

const isNumber = (text: string) => !Number.isNaN(Number(text))

/** A number is replaced by a number and a text by a text; an empty row takes both, and any row can be emptied. */
export function textProblem(typed: string, stored: string): string | undefined {
  if (!typed) return
  // With "12" stored, "abc" is refused, and the other way round.
  if (stored && isNumber(stored) !== isNumber(typed)) return '输入值有错误,请重新输入'
  // An empty stored text counts as a number, since Number('') is 0. Typed over it, "-3" is
  // refused, while "abc" passes because NaN < 0 is false.
  if (isNumber(stored)) return Number(typed) < 0 ? '不允许输入负数,请重新输入' : undefined
  if (typed.length > 20) return '字数请不要超过20字'
}

/**
 * Cuts off the milliseconds but stays in that unit: 1700000000999 becomes 1700000000000. The date
 * must be set, which entryProblem has checked before the saving gets here.
 */
const wholeSeconds = (moment: Experience['startDate']) => Math.floor(dateOf(moment)!.getTime() / 1000) * 1000

function entryProblem({ startDate, endDate, orgName, position }: Experience): string | undefined {
  if (!dateOf(startDate) || !dateOf(endDate)) return '日期未设置'
  // The dates are compared as dateToStr writes them, so a start and an end with the same text are
  // refused too.
  if (dateToStr(dateOf(startDate)!) >= dateToStr(dateOf(endDate)!)) return '日期设置错误'
  if (!orgName || !position) return '信息输入不完整'
}

/** One of the three lists of the teacher's experience; nothing is written before "保存". */
export function experienceeditCtrl() {
  const { inputs, finish } = useScreen('experienceedit')
  const { type, experienceList } = inputs
  const { title, labels } = kinds[type]
  // The rows are copied, so leaving without saving doesn't alter the caller's list. An empty list
  // starts with one blank row.
  const entries = reactive(experienceList?.length ? experienceList.map((entry) => ({ ...entry })) : [blank()])
  const removedIds: Id[] = []

  function deleteClass(position: number) {
    const { id } = takeOut(entries, position)
    // A row without an id was never stored, so there is nothing to delete at the service.
    if (id !== '') removedIds.push(id)
  }

  async function onpenOnline(entry: Experience, field: keyof typeof labels) {
    const value = entry[field] ?? ''
    const typed = await editText({
      title: labels[field],
      value,
      check(text, putBack) {
        // An unchanged text isn't checked, so a stored one that breaks the rules, say with 25
        // characters, can be confirmed as it is.
        const problem = text === value ? undefined : textProblem(text.trim(), value)
        if (problem) putBack()
        return problem
      },
    })
    // Compared with undefined, because an empty text is a valid answer that clears the field.
    if (typed !== undefined) entry[field] = typed.trim()
  }

  async function holdinfo() {
    // Only the first problem, in the order of the rows, is told.
    const problem = entries.map(entryProblem).find(Boolean)
    if (problem) return showAlert(problem)
    const list = entries.map(({ id, startDate, endDate, orgName, position, detailInfo }) => ({
      id,
      teacherId: getLogin.teacherId,
      type: experienceCodes[type],
      startTime: wholeSeconds(startDate),
      endTime: wholeSeconds(endDate),
      schoolname: orgName ?? '',
      position: position ?? '',
      detailInfo: detailInfo ?? '',
    }))
    // Functions, so that only the request for the current kind is sent.
    const save = {
      education: () => change('/teacher/updateteachereducationexperienceinfo', { educationExperienceList: list }),
      work: () => change('/teacher/updateteacherworkexperienceinfo', { workExperienceList: list }),
      training: () => change('/teacher/updateteachertrainingexperienceinfo', { trainingExperienceList: list }),
    }
    await askIfUnanswered('/teacher/updateteacherworkexperienceinfo')
    // Deleting comes first. If either request throws, finish isn't reached and the entries stay on
    // the screen.
    await change('/teacherexperience/deleteteacherexperience', { teacherExperienceIdList: removedIds })
    await save[type]()
    shortToast('保存成功')
    await finish()
  }

  return { title, labels, entries, addClassTime: () => entries.push(blank()), deleteClass, onpenOnline, holdinfo }
}
