/*
 * Loads the rights, the count of new messages and the first-use guide for the home tab, and hands
 * them to the view together with the feed. Each entry of the tab and each new day starts the
 * loading again; an entry that only returns from a search picker is left out. The guide is kept in
 * shared state, while the feed looks after its own loading and search.
 */
import { computed, watch } from 'vue'
import { go } from '@/app/history'
import { useTab } from '@/component/frame/useTab'
import { useToday } from '@/component/frame/useToday'
import { useLatest } from '@/component/loading/useLatest'
import { useLoaded } from '@/component/loading/useLoaded'
import { offerShare } from '@/component/share/offerShare'
import { readFaq } from '@/service/reference/faq'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { guideSteps } from '@/service/session/guide'
import { getRole, getTips, loadGrant } from '@/service/session/permissions'
import { shell } from '@/service/session/shell'
import { useHomeFeed } from './homePage/feed'
import { tellWhatIsNew } from './homePage/updateNotice'

/** The tab shows what it knows while it asks again. */
const quiet = { quiet: true }

/** The home tab: the ways to tasks, messages, sharing and statistics, and below them the first steps or the feed. */
export function homePageCtrl() {
  const { value: rights, load: loadRights } = useLoaded(() => loadGrant(quiet), { isLater: true })
  const { value: newNum, load: loadTips } = useLoaded(() => getTips(quiet), { isLater: true })
  const latest = useLatest()
  const { hasFailed, load: loadGuide } = useLoaded(
    async () => {
      // Written to the shared guideSteps only once the reply is there, so a request that fails
      // leaves the former guide standing.
      guideSteps.guide = await latest(req('/my/getGuide', { orgId: getLogin.orgId }, quiet))
    },
    { isLater: true },
  )

  function load() {
    // The rights decide which messages count.
    loadRights().then(loadTips)
    // Doesn't wait for the rights, as the messages do.
    loadGuide()
  }

  const feed = useHomeFeed()

  useTab('shouye', feed.reset, () => {
    shell.sideMenuIsOpen = false
    // A picker is a screen of its own, so coming back from it enters the tab again. This call also
    // uses up the feed's flag, and the next entry loads as usual.
    if (feed.isBackFromPicker()) return
    load()
    readFaq()
    return tellWhatIsNew()
  })
  // Runs when the day changes, not at the start; the first load comes from entering the tab.
  watch(useToday(), load)

  const dynamicGrant = computed(() =>
    getRole(['jiaowu_all_tag', 'check_enroll', 'jiaoxue_tag', 'jiaowu_self_tag', 'zs_class_tag', 'zs_trace_tag']),
  )

  const share = () =>
    offerShare('选择分享类型', {
      制作H5: () => go('sendDynamic'),
      制作海报: () => go('poster', { wxShareType: 'menu', posterMedias: [] }),
      微官网: () => go('organizationinfo', { orgid: getLogin.orgId, state: 2 }),
    })

  return {
    grant: computed(() => getRole(['boss_tag', 'ceo_tag', 'guanli_tag'])),
    dynamicGrant,
    hasCommunity: computed(() => dynamicGrant.value && !rights.value?.dismissTag),
    /** The step of the first-use guide; -1 while it isn't known. */
    guide: computed(() => guideSteps.guide?.shouye ?? -1),
    newNum,
    feed,
    hasFailed,
    load,
    share,
  }
}
