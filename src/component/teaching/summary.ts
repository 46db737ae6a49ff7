/*
 * Builds the actions offered once the `after` data of a class hour is loaded: messaging the class,
 * commenting on all students, homework and the shared notes. They all work on the one `hour`
 * object that is passed in. Batch commenting and the notes ask `getAfterData` again before
 * anything is written, while the other actions use what `hour.after` holds at that moment.
 */
import { ask } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editSharedText } from '@/component/sheets/editSharedText'
import type { Lesson, SummaryStudent, TeachingPlace } from '@/records/teaching'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { getAfterData, renewRecords } from '@/service/teaching/lessonRecords'

const notesEditors = { 教学: { heading: '课后笔记修改', max: 200 }, 教务: { heading: '笔记', max: 255 } }

/**
 * Either flag is enough: a student with `isPush` set and `isComment` unset doesn't count as
 * lacking one.
 */
export const lacksComment = ({ isComment, isPush }: SummaryStudent) => !isComment && !isPush

/** What can be done after a class hour whose `after` is loaded. */
export function summaryOf(hour: Lesson, place: TeachingPlace) {
  const { classhourId, className, classDate, timeDuration } = hour
  // Read anew on each call, so an `after` that is replaced later is picked up. Calling it before
  // loading yields undefined, and `stuList` then throws.
  const after = () => hour.after!
  const stuList = () => after().stuList

  async function gotohomework() {
    if (stuList().length === 0) return showAlert('请先完成该课时的课中考勤，再使用班级群发功能!')
    await ask('homework', { classhourId, className, classDate, timeDuration })
  }

  /** The shown rows can be older than a comment, which the batch would overwrite. */
  async function batchComment() {
    // One student without a comment is enough to go on, and then the whole fresh list is handed
    // over, commented students included. Without such a student, or without a reply, nothing
    // opens.
    const students = (await getAfterData(hour))?.stuList
    if (students?.some(lacksComment)) await ask('batchComment', { classhourId, stuList: students })
  }

  async function pushZuoYe() {
    const { isZuoYePublished, zuoYeCompletion } = after()
    const ways = [
      { id: 'zuoye', text: '布置课后作业(已发布)' },
      { id: 'zuoyeInfo', text: `查看学员作业(已上传${zuoYeCompletion})` },
    ] as const
    // Unpublished homework goes straight to `zuoye` without a question. A dismissed choice is
    // falsy and opens nothing.
    const state = isZuoYePublished ? await chooseOption<'zuoye' | 'zuoyeInfo'>('课后作业', ways) : 'zuoye'
    if (state) await ask(state, { classhourId })
  }

  const editNotes = () =>
    editSharedText({
      ...notesEditors[place],
      title: '课后笔记',
      placeholder: '请输入课后笔记',
      ask: async () => (await getAfterData(hour))?.summaryComment ?? '',
      async save(summaryContent) {
        const params = { classhourId, teacherId: getLogin.orgTeacherId, summaryContent }
        await change('/classhour/updateclasshoursummarycontent', params)
        // Reached only when the request has succeeded, so a failed save leaves the loaded notes as
        // they were.
        after().summaryComment = summaryContent
        renewRecords(hour, place)
      },
    })

  return {
    stuList,
    isBatchComment: () => stuList().some(lacksComment),
    batchComment,
    tostuzuopin: ({ id, type }: SummaryStudent) => ask('GU611evateach', { classhourId, stuId: id, type }),
    gotohomework,
    pushZuoYe,
    editNotes,
  }
}
