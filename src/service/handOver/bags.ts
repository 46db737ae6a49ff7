import { reactive } from 'vue'
import type { StudentCharge } from '@/records/classInfo'
import type { SlotDay, SlotSummary } from '@/records/classTimeSlot'
import type { Id } from '@/records/id'
import type { Slide } from '@/service/session/signIn'
import { bag, lastingBag } from './handOver'

/** A record of another area, whose screens know its fields. */
type Handed = object | null

interface TeacherInfo {
  orgName: string
  phone: string
  portraitLink: string
  teacherName: string
  teacherAliasname: string
  orgTeacherAliasname: string
  orgTeacherName?: string
  teachIco?: string
  /** There is news of competitions that the teacher hasn't seen. */
  isMatchNotview?: boolean
  /** The institution takes part in competitions. */
  isMatchJoin?: boolean
  userAddressId?: Id
  userAddressName?: string
}

/** The signed-in teacher's profile in the current institution: no hand-over, so it stays when those are reset. */
export const teacherinfo = reactive<TeacherInfo>({
  orgName: '',
  phone: '',
  portraitLink: '',
  teacherName: '',
  teacherAliasname: '',
  orgTeacherAliasname: '',
})

interface Notice {
  orgId: Id
  classhourId: Id
  stuId: Id
  notificationId: Id
  /** The state to open. */
  state: string
  /** 1 opened from a push notification, 2 from the message centre; taken by the screen that is opened. */
  type: 1 | 2 | ''
  /** 1 before class, 2 during class, 3 after class. */
  courseType?: Id
  orgNoticesType?: Id
  notificationType?: string
  /** The students of a birthday reminder. */
  birthdayList?: object[] | null
}

/** The notification being opened. One that was tapped while nobody was signed in is opened after the sign-in. */
export const noticesRemindsService = lastingBag<Notice>(() => ({
  orgId: '',
  classhourId: '',
  stuId: '',
  notificationId: '',
  state: '',
  type: '',
}))

/** As the teacher pickers hand them back: `selectTeachCommon` the first three fields, `GU18SelectRole` the others. */
export interface ChosenTeacher {
  orgTeacherId?: Id
  aliasname?: string
  portraitLink?: string
  id?: Id
  /** The name in the institution. */
  name?: string
  /** The person's own name. */
  nameT?: string
  phone?: string
  img?: string
}

interface ChooseTeachers {
  /** "All" in `selectTeachCommon` and 3 in `GU18SelectRole` allow several teachers. */
  type: 'All' | 1 | 2 | 3 | null
  url: string | null
  hascheckedlist: Id[]
  teacherlist: ChosenTeacher[]
  deleteTeacherIdList: Id[]
  title?: string
  roleType?: string
  openTag?: string
  teachType?: string
  hideClear?: boolean | null
  /** At least one teacher is needed. */
  ismaintea?: boolean
  /** The chosen teacher can't be unchecked. */
  isRemove?: boolean
  limitNum?: number
  coursePackGrantTeacher?: Id[]
  selNameList?: string[]
  curY?: number
  top?: number
  addTeacher?: unknown
  isGU18SelectRole?: boolean
}

export const chooseteachers = bag<ChooseTeachers>(() => ({
  type: null,
  url: null,
  hascheckedlist: [],
  teacherlist: [],
  deleteTeacherIdList: [],
}))

interface ChooseStudents {
  /** 1 and 2 one student, 3 and 4 several; with 3 those chosen earlier can't be chosen again. */
  type: 1 | 2 | 3 | 4 | null
  url: string | null
  classId: Id | null
  courseType: Id | null
  courseId: Id | null
  /** With the charges that a class takes its lessons from, where the picker asks for them. */
  hascheckedlist: (Id | StudentCharge)[]
  stuList: { stuId: Id; enrollId?: Id; name?: string; portraitLink?: string }[]
  deleteStuIdList: Id[]
  title?: string
  delStuIdList?: Id[]
  tojiaowu?: unknown
  beforeId?: Id
}

export const choosestu = bag<ChooseStudents>(() => ({
  type: null,
  url: null,
  classId: null,
  courseType: null,
  courseId: null,
  hascheckedlist: [],
  stuList: [],
  deleteStuIdList: [],
}))

interface CourseAndRelation {
  /**
   * Which courses the picker offers: 1 those of the classes that the teacher teaches, 2 and 7 all, 3 all but
   * one-to-one, 4 those published that the student has no part in yet, 5 those like the current one.
   */
  dataSource: 1 | 2 | 3 | 4 | 5 | 7 | null
  /** 1 several courses, 2 one or "全部课程", 3 one. */
  funSource: 1 | 2 | 3 | null
  selectparrole: string | null
  parroleSex: string | null
  fromURL: string | null
  toURL: string | null
  /** Lists when several courses were chosen, as the two that follow. */
  courseId: Id | Id[] | null
  courseName: string | string[] | null
  courseType: string | string[] | null
  chargeType: string | null
  subjectName: string | null
  /** The class that the class editor hands to the class-hour adjustment. */
  id: Id | null
  unitPrice?: Id
  priceStandardId?: Id
  title?: string
  isjumppage?: boolean
  hasChange?: boolean
  fromOpenClass?: boolean
  oldCourseId?: Id
  stuName?: string
  tabs?: unknown
  isCourseEsc?: boolean
  isCourseAll?: boolean
  isNewClass?: boolean
  isEdit?: boolean
  isTU411SelectPreCourse?: boolean
}

export const myCache = bag<CourseAndRelation>(() => ({
  dataSource: null,
  funSource: null,
  selectparrole: null,
  parroleSex: null,
  fromURL: null,
  toURL: null,
  courseId: null,
  courseName: null,
  courseType: null,
  chargeType: null,
  subjectName: null,
  id: null,
}))

interface StudentEntry {
  /** The tab of the student's detail screen. */
  tabindex?: 1 | 2 | 3 | 4
  infobackurl?: string
  notificationId?: Id
  classId?: Id | null
  classhourId?: Id
  curClasshourId?: Id
  type?: Id
  curTab?: unknown
  selectedtype?: string | null
  needscrolltotop?: boolean | null
  nofreash?: boolean | null
  potentialrecord?: Handed
  runoffrecord?: Handed
  changetea?: boolean
  notSelf?: boolean
  historygrant?: unknown
  isMultiSpend?: boolean
  huanclassId?: Id
  userPhone?: string
  showleftstu?: boolean | null
  showlongnav?: boolean
  showclassnav?: boolean
  isaddclass?: boolean
}

/** How the student's detail screen is entered, and what the student lists keep for their return. */
export const zhaoshenchengkimg = bag<StudentEntry>(() => ({}))

interface AddressHandOver {
  /** `isForeign`: the address belongs to something else and only serves as a start; what is saved is a new one. */
  address: { addressId?: Id; addressName?: string; isForeign?: boolean }
  /** The form that opened the address editor. */
  type?: Id
  id?: Id
  fromURL?: string | null
  toURL?: string | null
}

export const mapdata = bag<AddressHandOver>(() => ({ address: {} }))

interface Evaluation {
  classhourId: Id
  childId?: Id
  editteachername?: string | null
  pagestatus?: boolean
  index?: number
  lastitemlist?: object[]
  scrollList?: object[]
  toUrl?: string
  overhandUrl?: string
  student?: { stuId: Id; stuName: string; isRemark: boolean }[]
  name?: string
}

export const evaService = bag<Evaluation>(() => ({ classhourId: '' }))

interface PriceStandard {
  id: Id | null
  name: string | null
  unitPrice: Id | null
  /** The number of lessons. */
  times: Id | null
  coursePrice: Id | null
  auditionPrice: Id | null
  editPriceId?: Id
  canDel?: boolean
  preferencePolicy?: string
}

export const pricestandard = bag<PriceStandard>(() => ({
  id: null,
  name: null,
  unitPrice: null,
  times: null,
  coursePrice: null,
  auditionPrice: null,
}))

interface Album {
  /** Addresses of the pictures. */
  imgs: string[]
  subImgs: string[]
  addImgs: string[]
  url: string | null
  id: Id | null
}

export const photoFactory = bag<Album>(() => ({ imgs: [], subImgs: [], addImgs: [], url: null, id: null }))

interface Timetable {
  url: string | null
  /** True: a slot can stand for several days. */
  type: boolean | null
  /** One entry for each day of each slot. */
  timetable: SlotDay[]
  /** One row for each slot. */
  timetables: SlotSummary[]
  /** The editor's own rows. */
  classTimeList: SlotSummary[]
  id?: Id | null
  weekday?: string
}

export const timetable = bag<Timetable>(() => ({
  url: null,
  type: null,
  timetable: [],
  timetables: [],
  classTimeList: [],
}))

interface ChosenClass {
  classId: Id
  className: string
  courseId?: Id
}

interface ChooseClasses {
  preClassList: ChosenClass[]
  classList: ChosenClass[]
  toURL: string | null
  fromURL?: string | null
  stuAllClassList?: ChosenClass[]
  /** One class only. */
  otoSelectClassIs?: boolean
  isTU44SelectClass?: boolean
}

export const classdata = bag<ChooseClasses>(() => ({ preClassList: [], classList: [], toURL: null }))

interface TransferClass {
  classId?: Id
  className?: string
  /** How the student pays in the class, as 按时间缴费. */
  chargeTpye?: string
  coursePrice?: Id
  courseName?: string
  courseType?: string
}

interface TransferClassHour {
  classhourId?: Id
  classhourInfo?: string
  classhourDate?: string
  chargeclassEndDate?: string
  isOver?: boolean
}

interface Transfer {
  dateTransfer: {
    stuList: object[]
    courseName: string | null
    courseId: Id | null
    coursePrice: Id | null
    className: string | null
    /** Date, week day and times, as 2016/05/08 周日 10:00-11:00. */
    classhourInfo: string | null
    classhourId: Id | null
    studentId: Id | null
    /** Name and nickname, joined by " | ". */
    stuName: string | null
    /** The student was absent. */
    notOn: boolean | null
  }
  stuId: Id | null
  /** What the class and class-hour pickers ask for. */
  classData: { classType?: 1 | 2 | 3; [field: string]: unknown }
  classhourData: { classhourType?: 1 | 2; classId?: Id; classhourIdBefore?: Id }
  preClassData: TransferClass
  preClasshourData: TransferClassHour
  laterClassData: TransferClass
  laterClasshourData: TransferClassHour
  /** 1 transfer in, 2 transfer out, 3 extra lesson, 4 transfer with extra lesson, 5 a transfer with nothing preset. */
  type: 1 | 2 | 3 | 4 | 5 | null
}

/** Transfer, extra lesson and adjustment of one student's class hour. */
export const AACClasshour = bag<Transfer>(() => ({
  dateTransfer: {
    stuList: [],
    courseName: null,
    courseId: null,
    coursePrice: null,
    className: null,
    classhourInfo: null,
    classhourId: null,
    studentId: null,
    stuName: null,
    notOn: null,
  },
  stuId: null,
  classData: {},
  classhourData: {},
  preClassData: {},
  preClasshourData: {},
  laterClassData: {},
  laterClasshourData: {},
  type: null,
}))

interface SubjectPath {
  lessonName_1: string
  /** -1 when all subjects were chosen; the names are empty then. */
  lessonId_2: Id
  lessonName_2: string
  lessonId_3: Id
  lessonName_3: string
  courseType: string
  chargeType: string
  period?: unknown
}

export const subjects = bag<SubjectPath>(() => ({
  lessonName_1: '',
  lessonId_2: '',
  lessonName_2: '',
  lessonId_3: '',
  lessonName_3: '',
  courseType: '1',
  chargeType: '1',
}))

interface ClassMessage {
  classinfolist?: { classhourId: Id; className: string; classDate: string; timeDuration: string }
  isClassPublished?: boolean
  isgotohomework?: boolean
  haslooked?: boolean
}

export const teachtoclass = bag<ClassMessage>(() => ({}))

/** The posts that the signed-in teacher holds. */
export const roleType = bag<{ isHeadMaster: boolean; isOrgTeacher: boolean; isOfficeTeacher?: boolean }>(() => ({
  isHeadMaster: false,
  isOrgTeacher: false,
}))

/** Where the institution's page returns to, and its tab: 1 basic information, 2 micro-site. */
export const organizationinfostate = bag<{ pageUrl?: string; state?: 1 | 2 }>(() => ({}))

export const getindexfromteaching = bag(() => ({ index: 2, goto: '' }))

interface NewCharge {
  /** The form that a charge editor hands back unsaved. */
  postdata?: Handed
  newcourseId?: Id
  newcourseName?: string
  studentId?: Id
}

export const newcharge = bag<NewCharge>(() => ({}))

/** Labels joined by ",". */
export const habitData = bag<{ habits: string | null; fromURL?: string; toURL?: string }>(() => ({ habits: null }))

/** The slides shown after the sign-in. */
export const advertisementimg = bag<{ imgList: Slide[]; countDown?: number; switchDown?: number }>(() => ({
  imgList: [],
}))

interface ReadingList {
  courseId: Id | null
  courseName: string | null
  /** Filters and position of the list that is returned to. */
  info: {
    isRecord?: boolean
    originType?: string
    chargeStatus?: string
    orderType?: string
    searchName?: string
    page?: number
    curY?: number
  }
  stuLabel?: unknown
}

export const TU4Record = bag<ReadingList>(() => ({ courseId: null, courseName: null, info: {} }))

interface ClassChange {
  courseId: Id | null
  changeBeforeClassName: string | null
  changeBeforeClassId: Id | null
  chargeId: Id | null
  chargeName: string | null
}

export const classChange = bag<ClassChange>(() => ({
  courseId: null,
  changeBeforeClassName: null,
  changeBeforeClassId: null,
  chargeId: null,
  chargeName: null,
}))

/** "addnewclassroom" when a classroom was just created. */
export const geturl = bag(() => ({ thisUrl: null as string | null }))

interface NoticeDraft {
  teacherList: object[]
  stuList: object[]
  theme: string
  content: string
  stuallchecked?: boolean
  teaallchecked?: boolean
}

export const sendtongzhi = bag<NoticeDraft>(() => ({ teacherList: [], stuList: [], theme: '', content: '' }))

interface ShownTeacher {
  teacherId: Id | null
  orgteacherId: Id | null
  roleListlength?: number
  cancleEnrollTeaRole?: boolean
}

export const teacherData = bag<ShownTeacher>(() => ({ teacherId: null, orgteacherId: null }))

export const orgTeacher = bag(() => ({ orgTeacherId: null as Id | null }))

/** The album to show: 1 the institution's, 2 a teacher's. */
export const photoData = bag<{ type: 1 | 2 | null; orgId?: Id; orgTeacherId?: Id }>(() => ({ type: null }))

export const experienceedit = bag(() => ({
  experienceList: [] as object[],
  type: '' as 'education' | 'work' | 'training' | '',
}))

/** The space pack to buy, in yuan and GB. */
export const spaceFee = bag<{ money?: number; space?: number }>(() => ({}))

export const admindata = bag(() => ({ norefresh: null as boolean | null }))

interface AttendanceEntry {
  time: string
  courseName?: string
  coursePrice?: Id
  courseId?: Id
  courseType?: string
  classId?: Id
  className?: string
}

export const kaoqingtime = bag<AttendanceEntry>(() => ({ time: '' }))

export const fillAttendance = bag(() => ({ list: [] as object[] }))

export const attendance = bag(() => ({
  index: null as number | null,
  Index: null as number | null,
  top: null as number | null,
}))

/** 1 教务监察, 2 课程管理, 3 班级管理. */
export const getcoursetabs = bag(() => ({ index: 1 }))

export const coursemanagementtype = bag(() => ({
  classIndex: 0,
  statusIndex: 2,
  subjectIndex: null as number | null,
  subjectName: '全部科目',
  classIndex_class: 0,
  statusIndex_class: 2,
  subjectIndex_class: null as number | null,
  subjectName_class: '全部科目',
}))

interface ListScroll {
  courseScroll: number
  classScroll: number
  subjectName?: string
  subjectIndex?: number | null
}

export const coursemanagementScroll = bag<ListScroll>(() => ({ courseScroll: 0, classScroll: 0 }))

interface OpenClass {
  toURL: string | null
  fromURL: string | null
  data: { stuId?: Id; stuName?: string; classId?: Id; className?: string }
  postdata?: Handed
  courseId?: Id
  courseName?: string
}

export const openclass = bag<OpenClass>(() => ({ toURL: null, fromURL: null, data: {} }))

export const auditiondata = bag<{ auditon: object; toURL: string | null; fromURL?: string | null }>(() => ({
  auditon: {},
  toURL: null,
}))

export const studentinfoindex = bag(() => ({ index: '' as number | '' }))

export const tu43pre = bag(() => ({ url: null as string | null }))
