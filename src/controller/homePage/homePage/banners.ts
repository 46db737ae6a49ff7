import { computed } from 'vue'
import { go } from '@/app/history'
import { getRole } from '@/service/session/permissions'
import { runState } from '@/service/session/runState'

/** What the institution offers parents at present, as the feed's reply says. */
export const offers = runState(() => ({ hasActivity: false, hasSelClass: false }))

/** The banners that the teacher sees: those who recruit see one for each offer. */
export const useBanners = () =>
  computed(() => {
    if (!getRole(['zhaosheng_tag', 'check_enroll', 'zs_trace_tag', 'zs_class_tag'])) return []
    const activity = { kind: 'activity', title: '招生活动', note: '一键分享给家长', open: () => go('activity') }
    const selection = {
      kind: 'selection',
      title: '线上选班',
      note: '家长选班缴费',
      open: () => getRole(['check_enroll']) && go('onlineSelClassList'),
    }
    return [...(offers.hasActivity ? [activity] : []), ...(offers.hasSelClass ? [selection] : [])]
  })
