/*
 * Fills the form from the saved page or from the session's basic information, depending on
 * `isSaved`, and sends both cases to the same save request. Submitting keeps a fixed order: look
 * for gaps, pass `follow` if the page was saved before, save, tell the user, then move on to the
 * preview.
 */
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { findGap, newForm, pageOf, savedForm } from './entranceForm'

/** Creates or edits the page on which parents enter their children for a session. */
export function stuApplyEnterCtrl() {
  const { inputs, finish } = useScreen('stuApplyEnter')
  const { geSceneApplyId: sceneId, isSaved } = inputs
  const { orgId, currentGeOfficeId: officeId } = getLogin

  const { form, hasFailed, load, isChanged, follow } = useRecordForm(
    async () =>
      isSaved
        ? savedForm(await req('/geOrgSceneApply/getEntrance', { sceneId }))
        : newForm(await req('/geOrgSceneApply/getBasicInfo', { orgId, officeId, sceneId })),
    {
      together: [['bmStartTime', 'bmEndTime'], ['kaoJiTimes']],
      texts: ({ jieShao, anPai }) => ({ 考级介绍与安排: jieShao.txt, 培训安排: anPai.txt }),
    },
  )
  useChangesGuard(isChanged)

  async function Submit() {
    const gap = findGap(form.value!)
    if (gap) return showAlert(gap)
    // A falsy `follow` ends the submission before anything is sent; a new page skips this step.
    if (isSaved && !(await follow())) return
    await change('/geOrgSceneApply/setEntrance', { sceneId, ...pageOf(form.value!) })
    await showAlert('学员报名入口保存成功')
    await finish('stuApplyEnterShow', { geSceneApplyId: sceneId })
  }

  return { form, hasFailed, load, Submit }
}
