/*
 * Loads the space that the institution has been awarded and offers a link by which others can
 * register. The award is read again on each entry, as other institutions can add to it while the
 * app is open. The link carries the institution's own invitation code.
 */
import { computed } from 'vue'
import { backTo, useGoBack } from '@/app/history'
import { settings } from '@/app/settings'
import { useLoaded } from '@/component/loading/useLoaded'
import { offerLink } from '@/component/share/offerShare'
import { conf, getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'

/** Invites other institutions to the app, and shows the space that this has earned. */
export function recommendedPrizeCtrl() {
  const { value: award, hasFailed } = useLoaded(() => req('/storageOrg/getAwardNum', { orgId: getLogin.orgId }), {
    onEveryEntry: true,
  })
  // Going back leads to the home page, whichever screen was open before.
  useGoBack(() => backTo('my.homePage'))

  const invite = () =>
    offerLink({
      title: '芸栩——助力机构快速成长，百万空间免费赠送',
      description: '我一直使用“芸栩”管理自己的机构，简单、智能、免费，想邀你一起体验！',
      thumb: settings.appLogo,
      webpageUrl: `${conf.shareLink}src/my/registerOrgAndTeacher.html?inviteCode=${getLogin.inviteCode}&isShare=true&from=singlemessage`,
    })

  // A loaded number is shown even if a later load has failed. Without one, a failure shows a dash,
  // and 0 stands there while the first reply is awaited.
  return {
    gigabytes: computed(() => award.value?.num ?? (hasFailed.value ? '–' : 0)),
    isManager: computed(() => getRole(['boss_tag', 'ceo_tag', 'guanli_tag'])),
    invite,
  }
}
