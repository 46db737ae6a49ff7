import { config } from './config'

export interface Subject {
  id: string
  fatherId: string
  name: string
  detailInfo: string
  iconLink: string
  /** Such as "3.4.5". */
  code: string
  /** Such as "素质教育-美术-儿童画". */
  nameCode: string
}

export interface SubjectTableGroup {
  subjectId: string
  subjectName: string
  subject: Subject[]
}

/** The one first level. */
export const firstLevel = '素质教育'

/** The choice of a filter that takes every subject: both its name and what the service is asked with. */
export const allSubjects = '全部科目'

const names = `
  美术 4: 儿童画 5, 素描 6, 陶艺 7, 摄影 8, 其他美术 9, 成人美术 402, 速写 404, 国画 405, 版画 406, 油画 407, 雕塑 408,
    动漫 409, 艺术设计 410;
  书法 39: 硬笔书法 40, 软笔书法 41, 软硬混合 83;
  舞蹈 10: 舞蹈基础 11, 舞蹈混排 12, 民族舞 13, 古典舞 14, 芭蕾舞 15, 现代舞 16, 爵士舞 75, 肚皮舞 76, 踢踏舞 77, 拉丁舞 78,
    摩登舞 79, 街舞 80, 时尚舞蹈 81, 其他舞蹈 82;
  武术搏击 63: 武术 64, 跆拳道 65, 太极拳 66, 剑道 67, 其他搏击 68;
  综合素质 48: 主持演讲 49, 国学礼仪 50, 益智玩具 51, 机器人 84, 编程 485, 科学实验 486, 其他综合 487;
  民族乐器 17: 古筝古琴 18, 笛萧 19, 古筝 20, 葫芦丝 21, 二胡 22, 琵琶 23, 其他民乐 24;
  西洋乐器 25: 钢琴 26, 小提琴 27, 吉他 28, 尤克里里 29, 架子鼓 30, 萨克斯 31, 口琴 32, 手风琴 33, 其他洋乐 34;
  声乐 35: 试唱练耳 36, 声乐进阶 37, 合唱 38;
  球类 53: 羽毛球 54, 兵乓球 55, 篮球 56, 足球 57, 排球 58, 网球 59, 高尔夫球 60, 冰球 61, 其他球类 62;
  棋类 42: 围棋 43, 五子棋 44, 象棋 45, 国际象棋 46, 其他棋类 47;
  特色体育 69: 游泳 70, 滑轮 71, 健身瑜伽 72, 室内攀爬 73, 其他运动 74;
  其他文化 90: 文化1 901, 文化2 902, 文化3 903, 文化4 904, 文化5 905, 文化6 906, 文化7 907, 文化8 908, 文化9 909`

const nameAndId = (entry: string) => entry.trim().split(' ')

/** What an institution can teach, in two levels under the first. */
export const subjectTable: readonly SubjectTableGroup[] = names.split(';').map((line) => {
  const [group, subjects] = line.split(':')
  const [subjectName, subjectId] = nameAndId(group)
  return {
    subjectId,
    subjectName,
    subject: subjects.split(',').map((entry) => {
      const [name, id] = nameAndId(entry)
      return {
        id,
        fatherId: subjectId,
        name,
        detailInfo: '',
        iconLink: config.courseBgImg[name]!,
        code: `3.${subjectId}.${id}`,
        nameCode: `${firstLevel}-${subjectName}-${name}`,
      }
    }),
  }
})
