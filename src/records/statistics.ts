import type { Count } from './count'

/** How many students a day had in some state. */
export interface DayCount {
  /** yyyy/MM/dd */
  date: string
  count: Count
}

/** What the academic-affairs tab shows of the last days. */
export interface JiaowuStatistics {
  attendStatisticalData: {
    /** 出勤, 请假, 旷课 and 未处理. */
    chuqin: DayCount[]
    qingjia: DayCount[]
    kuangke: DayCount[]
    weichuli: DayCount[]
    /** Such as "96%". */
    attendRate: string
  }
  workStatisticalData: {
    /** Students whose works were uploaded, and those whose works are missing. */
    yishangchuan: DayCount[]
    weishangchuan: DayCount[]
    workRate: string
  }
}
