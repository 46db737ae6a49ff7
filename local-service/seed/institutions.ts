/*
 * Holds the plans of two sample institutions as plain data: staff, rooms, charging standards,
 * courses, classes and head counts. Rows refer to one another by name: a class names its course,
 * teacher and room, and a course names its standard, so a changed name has to be changed wherever
 * it is quoted. The tuples carry meaning by position, and two numbers side by side can be swapped
 * without a type error.
 */
import type { Sex } from './names'

/**
 * `tags` is one string with spaces between the tags, not an array.
 */
type Staff = [name: string, sex: Sex, tags: string]
/**
 * In both plans the class sizes stay within the `personLimit` of their rooms; `detailInfo` may be
 * empty.
 */
type Room = [name: string, personLimit: number, detailInfo: string]
/** Yuan for a class hour, and for a trial lesson. */
type Standard = [name: string, unitPrice: number, trialPrice: number]
/**
 * `ages` runs from the youngest to the oldest. `standard` has to equal a name among the standards
 * of the same plan, which is how the course gets its price. `stuNum` is 1 for one-to-one courses,
 * and no class in either plan has more students than its course's `stuNum`.
 */
type Course = [name: string, subject: string, ages: [number, number], standard: string, stuNum: number, info: string]

/** Its time is such as "二四 17:00-18:30"; a class on single dates has the hours alone. */
export type ClassPlan = [
  name: string,
  course: string,
  teacher: string,
  room: string,
  time: string,
  students: number,
  more?: {
    /**
     * Given by name, like the teacher, and left out when the class has none.
     */
    assistant?: string
    /** As the course's, unless the class has its own. */
    ages?: [number, number]
    /** Weeks from today in which it begins and ends; most run from three weeks ago to six weeks ahead. */
    weeks?: [number, number]
    /** Days from today, of a class on single dates. */
    days?: number[]
    /** Class hours that a lesson takes, of a theme activity. */
    minus?: number
    /**
     * The type admits only `false`, so a row mentions it only to depart from the usual case.
     */
    isOpen?: false
  },
]

/**
 * Lists that refer to each other belong to one plan: names are unique to a list at most, not
 * across institutions.
 */
export interface InstitutionPlan {
  seed: number
  staff: Staff[]
  rooms: Room[]
  standards: Standard[]
  courses: Course[]
  classes: ClassPlan[]
  /** In reading, in all; those without a place in a class have paid for one of the courses. */
  students: number
  /**
   * Course names, one entry for each place wanted, so repeats count: 创意美术 stands three times in
   * the first plan.
   */
  waitingFor: string[]
  leads: number
  lost: number
}

/**
 * The tags that the teachers share. Extra ones are appended after a space, which has to stay or
 * two tags would run together.
 */
const teaching = 'jiaoxue_tag attendance_tag change_classhour_tag check_stu jx_kexiao_tag kb_class_tag'

/**
 * No room and no teacher has two classes at the same time, which a new row should respect. The
 * single dates of 陶艺体验营 can fall on any weekday; its 11:15-12:45 fits because 综合教室 is taken at
 * weekends only until 11:00 and again from 14:00. The classes add up to 218 places for 200
 * students, so they can be filled only if some students attend more than one. 钢琴一对一 is the name of
 * two classes, so a class name doesn't identify a class.
 */
export const mainInstitution: InstitutionPlan = {
  seed: 20,
  staff: [
    ['苏婉', 0, `${teaching} jiaowu_self_tag`],
    ['何子航', 1, teaching],
    ['罗晨', 1, teaching],
    ['唐诗雨', 0, `${teaching} zs_class_tag`],
    ['方晓雯', 0, teaching],
    ['沈墨', 1, teaching],
    ['郭凯', 1, teaching],
    ['邓欣然', 0, teaching],
  ],
  rooms: [
    ['美术教室', 16, '二楼 201，有水池和展示墙'],
    ['书法教室', 14, '二楼 203，木质桌椅'],
    ['舞蹈教室', 20, '三楼 301，把杆与落地镜'],
    ['琴房', 3, '三楼 305，立式钢琴一台、古筝两台'],
    ['综合教室', 18, '二楼 205，投影和 12 台电脑'],
    ['体育馆', 30, '负一楼，木地板，更换室内鞋进入'],
  ],
  standards: [
    ['美术类收费标准', 120, 60],
    ['舞蹈类收费标准', 100, 50],
    ['体育类收费标准', 90, 45],
    ['书法棋类收费标准', 80, 40],
    ['综合素质类收费标准', 110, 55],
    ['器乐一对一收费标准', 240, 120],
  ],
  courses: [
    ['创意美术', '美术 - 儿童画', [4, 9], '美术类收费标准', 12, '从观察生活开始，用水彩、拼贴和黏土完成自己的作品。'],
    ['素描基础', '美术 - 素描', [9, 15], '美术类收费标准', 10, '结构、明暗与透视的系统训练，每期完成一幅静物作品。'],
    ['硬笔书法', '书法 - 硬笔书法', [6, 12], '书法棋类收费标准', 12, '坐姿、握笔、笔画到结构，与校内生字同步。'],
    ['少儿中国舞', '舞蹈 - 民族舞', [4, 10], '舞蹈类收费标准', 14, '软开度、身韵与剧目，每学期参加一次汇报演出。'],
    ['少儿拉丁舞', '舞蹈 - 拉丁舞', [6, 13], '舞蹈类收费标准', 14, '恰恰、伦巴基础步伐与节奏训练。'],
    ['少儿篮球', '球类 - 篮球', [6, 14], '体育类收费标准', 16, '运球、传接球与小场比赛，培养团队意识。'],
    ['跆拳道', '武术搏击 - 跆拳道', [5, 12], '体育类收费标准', 16, '礼仪、品势与体能，每季度组织一次考级。'],
    ['围棋', '棋类 - 围棋', [5, 11], '书法棋类收费标准', 12, '从吃子到布局，课后有线上对弈练习。'],
    ['小小主持人', '综合素质 - 主持演讲', [5, 11], '综合素质类收费标准', 10, '发音、表达与舞台表现，期末录制节目。'],
    ['图形化编程', '综合素质 - 编程', [7, 12], '综合素质类收费标准', 12, '用积木式编程做出自己的动画和小游戏。'],
    ['钢琴一对一', '西洋乐器 - 钢琴', [5, 15], '器乐一对一收费标准', 1, '按学员进度授课，可辅导考级。'],
    ['古筝一对一', '民族乐器 - 古筝', [6, 15], '器乐一对一收费标准', 1, '指法、乐理与曲目，可辅导考级。'],
  ],
  classes: [
    [
      '周六创意美术 1 班',
      '创意美术',
      '陈一鸣',
      '美术教室',
      '六 09:00-10:30',
      12,
      { assistant: '邓欣然', ages: [4, 6] },
    ],
    ['周六创意美术 2 班', '创意美术', '陈一鸣', '美术教室', '六 10:45-12:15', 11, { ages: [7, 9] }],
    ['周日创意美术班', '创意美术', '陈一鸣', '美术教室', '日 09:00-10:30', 10, { assistant: '邓欣然' }],
    ['周二四创意美术班', '创意美术', '陈一鸣', '美术教室', '二四 16:50-18:20', 9],
    ['周一素描基础班', '素描基础', '陈一鸣', '美术教室', '一 18:30-20:00', 8],
    ['周三五素描提高班', '素描基础', '陈一鸣', '美术教室', '三五 18:30-20:00', 7, { ages: [11, 15] }],
    ['周六硬笔书法 1 班', '硬笔书法', '唐诗雨', '书法教室', '六 09:00-10:30', 10],
    ['周日硬笔书法 2 班', '硬笔书法', '唐诗雨', '书法教室', '日 10:00-11:30', 9],
    ['周六中国舞启蒙班', '少儿中国舞', '苏婉', '舞蹈教室', '六 09:00-10:00', 12, { ages: [4, 6] }],
    ['周六中国舞二级班', '少儿中国舞', '苏婉', '舞蹈教室', '六 10:20-11:50', 10, { ages: [7, 10] }],
    ['周三五中国舞集训班', '少儿中国舞', '苏婉', '舞蹈教室', '三五 17:00-18:30', 8, { ages: [7, 10] }],
    ['周六拉丁舞初级班', '少儿拉丁舞', '邓欣然', '舞蹈教室', '六 14:00-15:30', 9, { ages: [6, 9] }],
    ['周日拉丁舞中级班', '少儿拉丁舞', '邓欣然', '舞蹈教室', '日 14:00-15:30', 8, { ages: [8, 13] }],
    ['周六篮球 U8 班', '少儿篮球', '何子航', '体育馆', '六 08:30-10:00', 12, { ages: [6, 8] }],
    ['周日篮球 U12 班', '少儿篮球', '何子航', '体育馆', '日 08:30-10:00', 11, { ages: [9, 12] }],
    ['周二四篮球基础班', '少儿篮球', '何子航', '体育馆', '二四 17:00-18:30', 10],
    ['周六跆拳道白带班', '跆拳道', '罗晨', '体育馆', '六 10:30-12:00', 11, { ages: [5, 8] }],
    ['周日跆拳道黄带班', '跆拳道', '罗晨', '体育馆', '日 10:30-12:00', 9, { ages: [7, 12] }],
    ['周六围棋启蒙班', '围棋', '郭凯', '综合教室', '六 09:30-11:00', 9, { ages: [5, 8] }],
    ['周日围棋提高班', '围棋', '郭凯', '综合教室', '日 09:30-11:00', 8, { ages: [8, 11], weeks: [1, 6] }],
    ['周六小主持人班', '小小主持人', '唐诗雨', '综合教室', '六 14:00-15:30', 8],
    ['周日编程挑战营', '图形化编程', '郭凯', '综合教室', '日 14:00-16:00', 8, { minus: 2 }],
    ['钢琴一对一', '钢琴一对一', '方晓雯', '琴房', '一四 17:00-17:45', 1],
    ['钢琴一对一', '钢琴一对一', '方晓雯', '琴房', '六 15:00-15:45', 1, { weeks: [-3, 0] }],
    ['古筝一对一', '古筝一对一', '沈墨', '琴房', '三 18:00-18:45', 1, { isOpen: false }],
    ['陶艺体验营', '创意美术', '邓欣然', '综合教室', '11:15-12:45', 6, { days: [-9, 5, 12, 19], minus: 2 }],
  ],
  students: 200,
  waitingFor: ['创意美术', '创意美术', '少儿篮球', '少儿中国舞', '硬笔书法', '创意美术', '钢琴一对一'],
  leads: 24,
  lost: 8,
}

/**
 * Names recur from the first plan with other values: 美术类收费标准 costs 120 yuan there and 130 here, so
 * a name has to be looked up within its own plan. 活动室 is a room that no class uses. The classes
 * have 30 places for 28 students, so here too some attend more than one.
 */
export const secondInstitution: InstitutionPlan = {
  seed: 7,
  staff: [
    ['梁佳音', 0, `${teaching} jiaowu_all_tag kb_all_tag`],
    ['石磊', 1, teaching],
  ],
  rooms: [
    ['一号教室', 14, ''],
    ['二号教室', 12, ''],
    ['活动室', 20, '尚未排课'],
  ],
  standards: [
    ['美术类收费标准', 130, 65],
    ['书法类收费标准', 90, 45],
  ],
  courses: [
    ['创意美术', '美术 - 儿童画', [4, 9], '美术类收费标准', 12, ''],
    ['软笔书法', '书法 - 软笔书法', [7, 15], '书法类收费标准', 10, ''],
  ],
  classes: [
    ['周六创意美术班', '创意美术', '梁佳音', '一号教室', '六 09:30-11:00', 9],
    ['周日创意美术班', '创意美术', '梁佳音', '一号教室', '日 09:30-11:00', 8],
    ['周三软笔书法班', '软笔书法', '石磊', '二号教室', '三 18:00-19:30', 6],
    ['周六软笔书法班', '软笔书法', '石磊', '二号教室', '六 09:30-11:00', 7],
  ],
  students: 28,
  waitingFor: ['创意美术'],
  leads: 5,
  lost: 1,
}
