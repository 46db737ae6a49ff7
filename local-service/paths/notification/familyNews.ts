/*
 * Reads and saves an institution's family news settings. Members get the saved settings, or the
 * standard ones until some are saved; saving asks for one of the manager tags.
 */
import type { FamilyNewsSetUp } from '@/records/familyNews'
import type { Actions } from '../../context'
import { managerTags } from '../../rules/staff/rights'

/**
 * One object shared by all institutions without settings of their own, so it must not be changed
 * in place.
 */
const standard: FamilyNewsSetUp = {
  xianShangJiaoFei: true,
  shiShiJIaoYI: true,
  showTimesInfo: true,
  showFinishTimes: true,
  showOtherFee: true,
  zhanShiFeiYongJinE: true,
  zhanShiLiShiFeiYong: true,
  xuFeiTixing: true,
  shengYuKeShi: 5,
  youXiaoQi: 14,
  keChengBianGeng: true,
  qianYiRi: '',
  dangRiShangKeQian: '2',
  daoXiao: true,
  chiDao: true,
  shengYuKeShiTiXing: false,
  qingJiaShiJianXianZhi1: '上课前一日',
  qingJiaShiJianXianZhi2: '23:00',
  qingJiaLiYouSheZhi: '家长填写理由',
  zuoPinShangChuan: true,
}

export default {
  getFamilyNewsSetUp: ({ orgId }, { store, memberOf }) => store.orgs.get(memberOf(orgId).orgId)!.familyNews ?? standard,

  setFamilyNewsSetUp({ orgId, ...familyNews }, { store, requireTag }) {
    requireTag(orgId, ...managerTags)
    // Replaces the settings as a whole, without merging in the earlier or standard ones.
    store.orgs.get(orgId)!.familyNews = familyNews
    return { result: true }
  },
} satisfies Actions<'notification'>
