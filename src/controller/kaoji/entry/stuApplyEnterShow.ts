/*
 * Loads the preview of a session's sign-up page on every entry, so edits show after coming back,
 * and offers a link to that page for sharing. It also leads to the form and to the office's
 * micro-site.
 */
import { go, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { offerLink } from '@/component/share/offerShare'
import { signUpLink } from '@/component/signUp/signUpLink'
import { req } from '@/service/remote/requests'

/** A session's sign-up page as parents see it. */
export function stuApplyEnterShowCtrl() {
  const { geSceneApplyId: sceneId } = useScreen('stuApplyEnterShow').inputs
  const {
    value: page,
    hasFailed,
    load,
  } = useLoaded(() => req('/geOrgSceneApply/getPreView', { sceneId }), { onEveryEntry: true })

  // Needs a loaded page: before that `page.value` is undefined and reading `orgName` throws.
  const share = () =>
    offerLink({
      title: `${page.value!.orgName}考级报名正在进行中`,
      description: 'didura社会美术水平考级中心考级报名通道正式开启',
      thumb: page.value!.orgLogo,
      webpageUrl: signUpLink(
        'src/kaoJi/baoKao/baoKao',
        `kaoJiId=${sceneId}&recommend_source=KJHDandsceneId=${sceneId}`,
      ),
    })

  return {
    page,
    hasFailed,
    load,
    share,
    // `isSaved` makes the form load the saved page instead of the defaults.
    edit: () => go('stuApplyEnter', { geSceneApplyId: sceneId, isSaved: true }),
    openOffice: () => go('wgw', { kaoJiBanId: page.value!.kaoJiBanId }),
  }
}
