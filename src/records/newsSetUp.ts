/** Which notifications pop up on a teacher's phone. */
export interface NewsSetUp {
  absenceNotification: boolean
  parentLeave: boolean
  stuSpendWarn: boolean
  orderCourseRemind: boolean
  parentFeedback: boolean
  taskTimeout: boolean
}

/** The categories of messages that can be switched off, with their switches. */
export const newsSwitches = {
  考勤提醒: 'absenceNotification',
  家长请假: 'parentLeave',
  费用预警: 'stuSpendWarn',
  线上预约: 'orderCourseRemind',
} as const
