/*
 * Loads one student's comment and ratings for a manager, and sends the manager's own rating.
 * `stuId` decides whom `askReview` fetches: a step or a save sets it and then calls `load`. Typed
 * text is guarded by `mayDrop` before a step and before leaving, and it has to be cleared once it
 * is saved or given up, or the next move would ask again.
 */
import { ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { useLeaveGuard, useScreen } from '@/app/history'
import { checkAlert, shortToast, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { viewPictures } from '@/component/media/viewers'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

const questions = {
  next: '您新修改的内容尚未保存，确定切换到下一个学员？',
  previous: '您新修改的内容尚未保存，确定切换到上一个学员吗？',
  leave: '您修改的内容尚未保存，确认离开吗？',
}

/** A manager reads what the teacher wrote on each student of a class hour, and rates it. */
export function evadetailCtrl() {
  const { inputs, finish } = useScreen('GU613evadetail')
  const { classhourId } = inputs
  // Undefined when the screen is opened without a student; `askReview` then takes the first of the
  // list.
  let { stuId } = inputs
  /** The stars stay from one student to the next. */
  const mark = ref<number>()
  const comment = ref('')

  async function askReview() {
    // Fixes the student for this request, so the checks after the wait use the same id even if
    // `stuId` has changed.
    const asked = { classhourId, stuId }
    const reply = await req('/classhour/getclasshourinfoandstulistbyclasshouridandstuid', asked)
    const { studentInfoList: students, ...heading } = reply.classhourInfoAndStuList
    const student = asked.stuId ? students.find((each) => isSame(each.stuId, asked.stuId)) : students.at(0)
    // A named student who is not listed ends the screen; falling back to another would rate the
    // wrong one. An empty list without a named student just gives null.
    if (!student && asked.stuId) {
      await showAlert('该学员本节课没有出勤')
      await finish()
    }
    if (!student) return null
    const { classhourStudentCommentAndRemarkList: review } = await req(
      '/classhourstudent/getclasshourstudentcommentandremarklistforteacher',
      { classhourId, stuId: student.stuId, userId: getLogin.id, page: 1, num: 15 },
    )
    return { ...heading, students, student, review, pictures: (review.mediaNum && review.mediaLinkList) || [] }
  }
  const { value: shown, hasFailed, load } = useLoaded(askReview)

  // Just typed text counts; chosen stars are kept anyway and need no question.
  const mayDrop = async (question: string) =>
    !comment.value || (await checkAlert(question, '否', '是', '确认提示')) === '是'

  async function step(by: 1 | -1) {
    if (!(await mayDrop(by > 0 ? questions.next : questions.previous))) return
    const { students, student } = shown.value!
    // `at` counts negative positions from the end. With three students, (2 + 1) % 3 = 0 leads from
    // the last to the first, and (0 - 1) % 3 = -1 from the first to the last.
    stuId = students.at((students.indexOf(student) + by) % students.length)!.stuId
    comment.value = ''
    await load()
  }

  async function save() {
    const rated = { userId: getLogin.id, classhourId, stuId: shown.value!.student.stuId }
    const rating = { mark: mark.value, comment: comment.value, isTeacher: true }
    await change('/classhoursturemark/createremarkinfo', { ...rated, ...rating })
    shortToast('评价成功！')
    // After the request, so a refused rating keeps its text.
    comment.value = ''
    // Makes the reload stay with the rated student, also when the screen was opened without naming
    // one.
    stuId = rated.stuId
    await load()
  }

  useLeaveGuard(() => mayDrop(questions.leave))

  function view(index: number) {
    // Puts `origin/` before the file name: `lesson/0.png` becomes `lesson/origin/0.png`.
    const originals = shown.value!.pictures.map((address) => ({ originUrl: address.replace(/[^/]*$/, 'origin/$&') }))
    return viewPictures(originals, index)
  }

  return { shown, hasFailed, load, mark, comment, step, save, leave: leaveScreen, view }
}
