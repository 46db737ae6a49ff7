import { comingBirthdays } from '../rules/birthdays'
import type { Action } from '../service'

/** Categories of messages in the order in which they are listed. */
const messageCategories = [
  '系统通知',
  '机构通知',
  '家长缴费',
  '考勤提醒',
  '家长请假',
  '费用预警',
  '线上预约',
  '课程通知',
  '课后作业',
  '营销活动',
  '费用提醒',
  '费用登记',
]

export default {
  tips({ orgId }, { store, now, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    return {
      newNotices: [
        // Nothing in this service raises messages yet, so none is unread.
        ...messageCategories.map((type) => ({ type, num: 0 })),
        { type: '生日提醒', num: comingBirthdays(store, own, now).length },
      ],
      orgIsNewNotices: false,
    }
  },
} satisfies Record<string, Action>
