export const leaveDeadlines = ['上课前一日', '上课当日', '不限'] as const
export const leaveReasonRules = ['不需要', '家长填写理由', '家长选择理由'] as const

export type FamilySwitch =
  | 'xianShangJiaoFei'
  | 'shiShiJIaoYI'
  | 'showTimesInfo'
  | 'showFinishTimes'
  | 'showOtherFee'
  | 'zhanShiFeiYongJinE'
  | 'zhanShiLiShiFeiYong'
  | 'xuFeiTixing'
  | 'keChengBianGeng'
  | 'daoXiao'
  | 'chiDao'
  | 'shengYuKeShiTiXing'
  | 'keShiXiaoHao'
  | 'zuoPinShangChuan'

/** What the parents' side shows, and when parents are told. A switch that is left out is off. */
export interface FamilyNewsSetUp extends Partial<Record<FamilySwitch, boolean>> {
  /** Parents are reminded to renew at so many class hours left, and so many days before the last. */
  shengYuKeShi: number
  youXiaoQi: number
  /** The reminder on the day before a lesson, as HH:mm; empty when off. */
  qianYiRi: string
  /** The reminder so many hours before a lesson, in digits; empty when off. */
  dangRiShangKeQian: string
  /** Until when parents can ask for a leave. */
  qingJiaShiJianXianZhi1: (typeof leaveDeadlines)[number]
  /** HH:mm on the day before, hours before the lesson on its own day, empty without a limit. */
  qingJiaShiJianXianZhi2: string
  qingJiaLiYouSheZhi: (typeof leaveReasonRules)[number]
}
