/*
 * Declares how the family notification settings of an institution are read and stored. The read
 * needs the institution's id only, while the write checks the whole set of fields, with switches,
 * day counts and times each held to their own form.
 */
import * as v from 'valibot'
import { type FamilyNewsSetUp, leaveDeadlines, leaveReasonRules } from '@/records/familyNews'
import { reads, sets } from '../contract'
import { count, flag, id, orEmpty, text, time } from '../fields'

/**
 * Adds only undefined to what `flag` takes, so a switch may be left out.
 */
const toggle = v.optional(flag)
/**
 * Both ends are included: 1 and 30 pass, 0 and 31 fail.
 */
const threshold = v.pipe(count, v.minValue(1), v.maxValue(30))
/**
 * One digit as text, so "6" passes, but "7", "06" and the number 6 fail.
 */
const hours = v.pipe(text, v.regex(/^[0-6]$/))

export default {
  '/notification/getFamilyNewsSetUp': reads<FamilyNewsSetUp>()({ orgId: id }),
  /** Takes all settings at once, with whatever else came with them. */
  '/notification/setFamilyNewsSetUp': sets<unknown, 'anyReply'>()(
    v.object({
      orgId: id,
      xianShangJiaoFei: toggle,
      shiShiJIaoYI: toggle,
      showTimesInfo: toggle,
      showFinishTimes: toggle,
      showOtherFee: toggle,
      zhanShiFeiYongJinE: toggle,
      zhanShiLiShiFeiYong: toggle,
      xuFeiTixing: toggle,
      shengYuKeShi: threshold,
      youXiaoQi: threshold,
      keChengBianGeng: toggle,
      qianYiRi: orEmpty(time),
      dangRiShangKeQian: orEmpty(hours),
      daoXiao: toggle,
      chiDao: toggle,
      shengYuKeShiTiXing: toggle,
      keShiXiaoHao: toggle,
      qingJiaShiJianXianZhi1: v.picklist(leaveDeadlines),
      qingJiaShiJianXianZhi2: orEmpty(v.union([time, hours])),
      qingJiaLiYouSheZhi: v.picklist(leaveReasonRules),
      zuoPinShangChuan: toggle,
    }),
  ),
}
