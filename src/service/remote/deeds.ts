/*
 * Names the deed behind a path, and so decides which writes count as the same one: paths belong
 * together when their texts are equal. The key type ties the table to the contracts, so a path
 * that AddingPath names needs its entry here. `ownDeeds` refers to deeds by their text and not by
 * path, so its words must match the values below to the letter; 个人经历 covers three paths there, 新机构
 * and 投诉建议 one each. Rewording a value therefore means rewording it in that list too.
 */
import type { AddingPath } from '#contracts/index'

/**
 * Shared by fourteen paths, so a top-up through createchargeunpaid and a refund through
 * updatechargerefundcard fall under one name, although they move money in opposite directions.
 */
export const studentMoney = '学员登记、缴费或退费'
/**
 * Covers both adding and updating, for either pair of paths.
 */
export const cashFlow = '收支流水'

/** These belong to the user, whichever institution he has chosen. */
export const ownDeeds = ['个人经历', '新机构', '投诉建议']

/**
 * What each write that counts twice does, in the words that the user is asked with. Paths that can do the same thing
 * have the same name, so that a second way to it is asked about too.
 */
export const deeds: Record<AddingPath, string> = {
  '/charge/createchargeunpaid': studentMoney,
  '/charge/createchargewithdifferentchargetype': studentMoney,
  '/charge/createfolcharge': studentMoney,
  '/charge/modifyCharge': studentMoney,
  '/charge/updatechargerefundcard': studentMoney,
  '/chargeTryClsh/addTryCourseCharge': studentMoney,
  '/enroll/entryStu': studentMoney,
  '/enrollaudition/newEnrollAudition': studentMoney,
  '/enrollaudition/orderTryCourseStus': studentMoney,
  '/enrollcoursetrace/createenrollcoursetracetradesuccess': studentMoney,
  '/enrollcoursetrace/enteringenrollcoursetracetrycharge': studentMoney,
  '/match/writeoffCharge': studentMoney,
  '/newEnroll/newEntryStu': studentMoney,
  '/newEnroll/stuPayOtherSpend': studentMoney,
  '/admin/addZhiChu': cashFlow,
  '/admin/updateZhiChu': cashFlow,
  '/paymentEnroll/addLiuShui': cashFlow,
  '/paymentEnroll/updateLiuShui': cashFlow,
  '/adjustClassHour/addClassHour': '课时调整',
  '/adjustClassHour/postponeClassHour': '课时调整',
  '/adjustClassHour/postponeClassHours': '课时调整',
  '/classhour/addClasshour': '课时调整',
  '/classhour/delayclassbyclasshourid': '课时调整',
  '/jiaowu/makeUpLessons': '课时调整',
  '/classhourstudent/changestudentclasshour': '临时调课或加课',
  '/classhourstudent/tempaddclasshour': '临时调课或加课',
  '/jiaowu/tempAddClasshour': '临时调课或加课',
  '/jiaowu/tempAdjustClasshour': '临时调课或加课',
  '/classhour/changeteachertype': '老师考勤调整',
  '/classes/createclassdetail': '新班级',
  '/jiaowu/createClass': '新班级',
  '/pricestandard/addNewOtherStand': '收费标准',
  '/pricestandard/addPricestandard': '收费标准',
  '/geOrgSceneApply/submit': '报名或申请',
  '/match/addEnrollRecord': '报名或申请',
  '/enrollcoursetrace/enteringenrollcoursetraceone': '跟进记录',
  '/newEnroll/updateEnrollFollowUpRecord': '跟进记录',
  '/revisitTask/addFollowTask': '跟进记录',
  '/charge/proactiveRenewalReminder': '通知或提醒',
  '/classhour/perClasshourNoticePush': '通知或提醒',
  '/notification/sendBirthdayWishes': '通知或提醒',
  '/notification/sendToTeacAndStu': '通知或提醒',
  '/homepage/addUserShare': '动态',
  '/homepage/addWork': '动态',
  '/classhourRemark/setEvaluation': '评论',
  '/classhourStuWorkRemark/setZuoyeEvaluation': '评论',
  '/classhourstudent/setEvaluation': '评论',
  '/homepage/setRemark': '评论',
  '/teacher/updateteachereducationexperienceinfo': '个人经历',
  '/teacher/updateteachertrainingexperienceinfo': '个人经历',
  '/teacher/updateteacherworkexperienceinfo': '个人经历',
  '/organization/create': '新机构',
  '/user/submitComplaint': '投诉建议',
}
