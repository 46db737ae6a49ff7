import type { ClasshourList } from '@/records/attendance'
import type { AttendanceState } from '@/records/classhour'
import type { ClassRow } from '@/records/classInfo'
import type { PricePack, PriceStandardRow, TryCoursePack } from '@/records/classPriceStand'
import type { CourseRow } from '@/records/course'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import type { NoticeCategory } from '@/records/noticeCategory'
import { getLogin } from '@/service/remote/environment'
import { bag, resetBags } from './handOver'

/** A record of another area, whose screens know its fields. */
type Handed = object | null

/** The name of the state that a flow returns to; empty: the flow's own way back. */
type ReturnRoute = string

/** What the student picker is opened with, and what it hands back: in a multiple choice ids and joined names. */
export interface StudentChoice {
  title?: string
  newEnrollId?: Id
  isHideAddStuBtn?: boolean
  matchId?: Id
  matchRound?: number
  geSceneApplyId?: Id
  enrollId?: Id | Id[]
  name?: string
  stuName?: string | string[]
  age?: Id
  sex?: string
  tel?: string
  fmRole?: string
}

/** Several chosen at once, in the search of the home page. */
interface Choice {
  title?: string
  id?: Id | Id[]
  [field: string]: unknown
}

interface ScratchPad {
  my: { path: string }
  stuFollowTask: {
    isOneStu?: boolean
    enrollId?: Id
    taskId?: Id
    type?: string
    /** What the task list restores; "未修改" when nothing was changed. */
    recordPageData?: { searchTxt?: string; scrollY?: number } | '未修改' | null
  }
  /** `isUpdate` false: the community feed keeps its list on its next entry. */
  ZOQ: { data: { id: Id; medias: MediaItem[] } | null; isUpdate: boolean }
  videoSpace: { isBuyVideoSpace: boolean }
  orgActivity: {
    id: Id
    /** The institution and the teacher that receive the goods. */
    receiptOrgId: Id
    teachId: Id
    address?: string
    orgName?: string
    orgAddressName?: string
    province?: string
    teacherName?: string
    teachPhone?: string
    updateAddress?: string
  }
  batchComment: { stuList: object[] | null }
  match: {
    title: string
    id: Id
    round: number
    enrollRecord: Handed
    matchEnrollRecord_recordData: unknown
    matchEnrollRecord_noUpdate: boolean
    setEnrollEnterInfo_suc: boolean
    goToUrl?: string
    stuInfo?: Handed
    editEnrollEnterInfo_CB?: string
  }
  /** The home page's feed and counters as they were left. */
  workRecords: {
    remarkNum: number | null
    imgRemark: string | null
    hasActivity: boolean | null
    hasSelClass: boolean | null
    workNum: number | null
    workRecords: object[]
  }
  /** A media list to sort, and the sorted one; "esc" when the sorting was cancelled. */
  sortMedias: MediaItem[] | 'esc' | null
  /** By screen: puts its view back to the beginning at a reset. */
  clearFuns: Record<string, () => void>
  onlineSelClass: {
    onlineSelClassNoUpdate: boolean
    classInfo: Handed
    jumpCb: ReturnRoute | null
    clearDataProcess: (() => void) | null
  }
  payCode: {
    codeData: Handed
    stuData: StudentChoice | null
    isCreateCode: boolean
    payCodeRecordNoUpdate: boolean
    isAddStu?: boolean
    /** The payment being written off, and its row in the list. */
    writeoffInfo?: Handed
    writeoffItem?: { writeoffState?: '手动核销' | '标记核销'; processStatus?: unknown; [field: string]: unknown } | null
  }
  tryCourseInfo: {
    priceStandList: PriceStandardRow[] | null
    /** A copy of the pack that is edited, or a new one. */
    tryCoursePack: TryCoursePack | null
    pricePack: PricePack | null
    /** Names that the pack may not take. */
    noRepeatName: string[]
    /** The standard that the pack belongs to has changes that aren't saved. */
    isStandardChanged?: boolean
    addTryCharge_selTryCoursePack: Handed
    addTryCharge_tryChargeListObj: Handed
    tryCourseChargeId: Id | null
    classhourId: Id | null
    unitPriceStandard?: Id
    firstAdd?: unknown
    addTryCharge?: unknown
    moreStuOrderTryCourse?: {
      enrollId: Id
      tryCourseChargeId: Id
      pricestandardId: Id[]
      hasCombo: boolean
      orderCourseNum: Id
      pageType: string
    } | null
  }
  headquarters: {
    /** Seconds of viewing time left. */
    validTime: number
    /** The campus, in degrees, and the radius around it in metres. */
    latitude: number
    longitude: number
    secretRadius: number
    courseItem: { id: Id; name: string; [field: string]: unknown } | ''
    lessonItem: { id: Id; courseId?: Id; [field: string]: unknown } | ''
    classhourId: Id
    coursePackId: Id
    refreshFront: boolean
  }
  keqianyugao: { classhourId: Id; courseName: string; courseIco: string; date: string; theme: string }
  kaoJi: {
    centerBoHui: boolean
    kaoJiBoHui: boolean
    kaoJiId: Id
    geSceneApplyId: Id
    stuId: Id
    teachId: Id
    kaoJiDate: Date
    kaoJiStuId: Id
    /** The fees in yuan, by level from 1. */
    chargeConf: Id[] | null
    xiangQing302Data: { name: string; params: object; top: number } | null
    kaoJiBanId?: Id
    kaoJiBanName?: string
    geOrgId?: Id
    stuName?: string
    teacherName?: string
  }
  ACH: {
    selClassUrl: '' | 'ACHClassHour' | 'jiaowuMain'
    classItem: { classId: Id; className?: string; classAge?: string; classTeacher?: string; classLogo?: string } | ''
    type: '' | '删除' | '顺延' | '调整'
  }
  homePage: {
    guideAddClass: boolean
    guideAddCourse: boolean
    workRemarkUrl: string
    workInfo: Handed
    newNotices: NoticeCategory[] | null
    newNoticeslistType: string
    classData: Choice | null
    themeData: Choice | null
    workRemarks?: string
    workRemarkTimeStamp?: Date | number | ''
  }
  news: { outboxUpdate: boolean; buySpaceRecord_tab: number | ''; newListUpdate?: boolean }
  entryStuData: Handed
  enrollStudentClassData: {
    classList: Id[] | null
    classNameList: string[] | null
    courseId: Id | null
    enrollId: Id | null
    chargeId: Id | null
    fromURL?: string
  }
  /** The charge that a fee editor starts from. */
  chargeDefaultInfo: Handed
  idServices: { classId: Id | null }
  jiaowu: {
    /** The lists of the academic-affairs tab; null until loaded. */
    courseList: CourseRow[] | null
    classList: ClassRow[] | null
    isAdd: boolean
    updateTableList: boolean
    /** Hold "addSpend" and the like while a record is to be created on the way, then its id. */
    addSpendId: Id
    addCourseId: Id
    addRoomId: Id
    addTeachId: Id
    courseId: Id
    classId: Id
    courseBR: ReturnRoute
    classBR: ReturnRoute
    newClassType: '' | '常规班级' | '主题活动'
    tempAddAdjustClasshour: { routerUrl: string; classhourId: Id; classId: Id; courseId: Id } | ''
    newClass: {
      addSource: '' | '大课表' | '交流记录' | '缴费报名' | '课程列表' | '筛选课程' | '集中补课'
      courseId: Id
      className: string
      roomId: Id
      week: string
      age: string
      isCourseListAddClass?: boolean
    }
    spendName?: string
    tabBR?: string
    totab?: number | ''
  }
  /** The class-hour workspace as it was left; its list is kept for the class that it belongs to. */
  jiaowuKaoQin: {
    data: {
      list: (ClasshourList & { classId: Id; revision: number }) | ''
      tab: 'front' | 'mid' | 'after' | ''
      classId: Id
      classhourId: Id
    }
  }
  jiaoxue: { classhourId: Id }
  zhaosheng: {
    stuBR: ReturnRoute
    orderBR: ReturnRoute
    payBR: ReturnRoute
    newPayBR: ReturnRoute
    renewPayBR: ReturnRoute
    payOtherSpendProcessBR: ReturnRoute
    enrollId: Id
    classId: Id
    courseId: Id
    payChargeName: string
    payPricestandardId: Id
    newStuInfoStatisticsUpdate: boolean
    enrollStatisticsUpdate: boolean
    tu43Upgrade_tab: number | ''
    customergo?: boolean
    courseName?: string
    courseType?: string
    priceStandardId?: Id
    startDate?: string
    endDate?: string
  }
  admin: {
    startDate: string
    endDate: string
    zhiChuDetailsNoUpdate: boolean
    shouRuDetailsNoUpdate: boolean
    addZhiChu: boolean
    addShouRu: boolean
    teachId: Id
    jobHandoverBR: ReturnRoute
    addShouRuData?: Handed
    liushuiType?: '流入' | '流出'
    /** The attendance state to show, or of the works 1 those uploaded and 2 those missing; null: all. */
    seltag?: AttendanceState | 1 | 2 | null
    zuopinDetailsNoUpdate?: boolean
  }
  photoSelect: {
    formUrl: string
    outImgs: { imgUrl: string; imgOriginUrl: string }[] | null
    limitNum: number
    isClip: boolean | null
    toUrl?: string
    tuimgid?: number
  }
  courseInfo: { spendId: Id }
  /** The bottom tab that was entered last. */
  NaviSwitch: 'shouye' | 'jiaowu' | 'jigou' | 'jiaoxue' | 'zhaosheng' | 'shouye_Child' | false
  /** The steps of the beginner's guide. */
  guide: { shouye?: unknown; jigou?: unknown } | null

  customerservicelist?: string
  birthdayDate?: Id[]
  isBack?: boolean
  isEntryStufirst?: boolean
}

/** What screens hand to each other across the areas, a record for each feature. */
export const data = bag<ScratchPad>(() => ({
  my: { path: '' },
  stuFollowTask: {},
  ZOQ: { data: null, isUpdate: true },
  videoSpace: { isBuyVideoSpace: false },
  orgActivity: { id: '', receiptOrgId: '', teachId: '' },
  batchComment: { stuList: null },
  match: {
    title: '',
    id: '',
    round: 0,
    enrollRecord: null,
    matchEnrollRecord_recordData: null,
    matchEnrollRecord_noUpdate: false,
    setEnrollEnterInfo_suc: false,
  },
  workRecords: {
    remarkNum: null,
    imgRemark: null,
    hasActivity: null,
    hasSelClass: null,
    workNum: null,
    workRecords: [],
  },
  sortMedias: null,
  clearFuns: {},
  onlineSelClass: { onlineSelClassNoUpdate: false, classInfo: null, jumpCb: null, clearDataProcess: null },
  payCode: { codeData: null, stuData: null, isCreateCode: true, payCodeRecordNoUpdate: false },
  tryCourseInfo: {
    priceStandList: null,
    tryCoursePack: null,
    pricePack: null,
    noRepeatName: [],
    addTryCharge_selTryCoursePack: null,
    addTryCharge_tryChargeListObj: null,
    tryCourseChargeId: null,
    classhourId: null,
  },
  headquarters: {
    validTime: 0,
    latitude: 1,
    longitude: 1,
    secretRadius: 500,
    courseItem: '',
    lessonItem: '',
    classhourId: '',
    coursePackId: '',
    refreshFront: false,
  },
  keqianyugao: { classhourId: '', courseName: '', courseIco: '', date: '', theme: '' },
  kaoJi: {
    centerBoHui: false,
    kaoJiBoHui: false,
    kaoJiId: '',
    geSceneApplyId: '',
    stuId: '',
    teachId: '',
    kaoJiDate: new Date(),
    kaoJiStuId: '',
    chargeConf: null,
    xiangQing302Data: null,
  },
  ACH: { selClassUrl: '', classItem: '', type: '' },
  homePage: {
    guideAddClass: false,
    guideAddCourse: false,
    workRemarkUrl: '',
    workInfo: null,
    newNotices: null,
    newNoticeslistType: '',
    classData: null,
    themeData: null,
  },
  news: { outboxUpdate: false, buySpaceRecord_tab: '' },
  entryStuData: null,
  enrollStudentClassData: { classList: null, classNameList: null, courseId: null, enrollId: null, chargeId: null },
  chargeDefaultInfo: null,
  idServices: { classId: null },
  jiaowu: {
    courseList: null,
    classList: null,
    isAdd: false,
    updateTableList: true,
    addSpendId: '',
    addCourseId: '',
    addRoomId: '',
    addTeachId: '',
    courseId: '',
    classId: '',
    courseBR: '',
    classBR: '',
    newClassType: '',
    tempAddAdjustClasshour: '',
    newClass: { addSource: '', courseId: '', className: '', roomId: '', week: '', age: '' },
  },
  jiaowuKaoQin: { data: { list: '', tab: '', classId: '', classhourId: '' } },
  jiaoxue: { classhourId: '' },
  zhaosheng: {
    stuBR: '',
    orderBR: '',
    payBR: '',
    newPayBR: '',
    renewPayBR: '',
    payOtherSpendProcessBR: '',
    enrollId: '',
    classId: '',
    courseId: '',
    payChargeName: '',
    payPricestandardId: '',
    newStuInfoStatisticsUpdate: false,
    enrollStatisticsUpdate: false,
    tu43Upgrade_tab: '',
  },
  admin: {
    startDate: '',
    endDate: '',
    zhiChuDetailsNoUpdate: false,
    shouRuDetailsNoUpdate: false,
    addZhiChu: false,
    addShouRu: false,
    teachId: '',
    jobHandoverBR: '',
  },
  photoSelect: { formUrl: '', outImgs: null, limitNum: 1, isClip: null },
  courseInfo: { spendId: '' },
  NaviSwitch: false,
  guide: null,
}))

const beforeReset: (() => void)[] = []

/** Has something stopped whenever another user or institution takes over. */
export function onReset(stop: () => void) {
  beforeReset.push(stop)
}

/**
 * A new start for another user or institution: every registered screen clears its view, no right is held until the
 * grant is loaded again, and nothing is left of what screens handed to each other.
 */
export function initData(): void {
  for (const stop of beforeReset) stop()
  for (const clear of Object.values(data.clearFuns)) clear()
  getLogin.roleList = ''
  resetBags()
}
