/*
 * Derives the rows of the message centre from the shared tips, whose counts the list of messages
 * lowers as well. The rows are computed, so a changed count, role or account flag shows up without
 * another load.
 */
import { computed } from 'vue'
import { go } from '@/app/history'
import { settings } from '@/app/settings'
import { useLoaded } from '@/component/loading/useLoaded'
import { type NoticeCategory, senderTags } from '@/records/noticeCategory'
import { getLogin } from '@/service/remote/environment'
import { getRole, getTips, tips } from '@/service/session/permissions'

/**
 * A category that isn't named here gets no picture, as its src stays undefined.
 */
const pictured =
  '系统通知 家长缴费 机构通知 考勤提醒 家长请假 费用预警 线上预约 课程通知 课后作业 营销活动 费用提醒 费用登记 生日提醒 发件箱'.split(
    ' ',
  )

function infoOf({ type, num }: NoticeCategory): string {
  if (type === '发件箱') return '您可以在这里发布机构通知'
  // Reached with 0 as well as with no number; the outbox has to be answered before, because its
  // num is 0.
  if (!num) return '暂无最新消息'
  return type === '生日提醒' ? `您有${num}位学员可送上生日祝福` : `您有${num}条新消息，请注意查收`
}

/** The categories of messages with their unread counts, and for those who may send notices the outbox. */
export function newsMainCtrl() {
  // Only while no counts have come yet is the request not quiet.
  const { hasFailed, load } = useLoaded(() => getTips({ quiet: tips.newNotices !== null }), { onEveryEntry: true })
  const sendTongZhi = computed(() => getRole(senderTags))

  const rows = computed(() => {
    if (!tips.newNotices) return []
    return [...tips.newNotices, ...(sendTongZhi.value ? [{ type: '发件箱', num: 0 }] : [])]
      .filter(({ type }) => type !== '系统通知' || !getLogin.isIosAuditAccount)
      .map((entry) => ({
        ...entry,
        info: infoOf(entry),
        src: pictured.includes(entry.type)
          ? `${settings.staticPictures}notification_icon/${entry.type}APP.png`
          : undefined,
      }))
  })

  function goNewsList({ type }: NoticeCategory) {
    if (type === '发件箱') return go('outBox')
    return type === '生日提醒' ? go('birthdayRemind') : go('newsList', { noticeType: type })
  }

  return { rows, sendTongZhi, hasFailed, load, goNewsList }
}
