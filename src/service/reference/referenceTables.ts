export { config, guidePictures } from './config'

type Options = readonly Readonly<{ text: string; value: string }>[]

const options = (...texts: string[]): Options => texts.map((text) => ({ text, value: text }))
const upTo30 = Array.from({ length: 30 }, (_, index) => String(index + 1))

/** By "c" and the code of a course mode; the other codes have no label. */
const courseType: Readonly<Partial<Record<string, string>>> = { c1: '一对一', c2: '课堂模式', c5: '训练模式' }

/** Pick lists, and the labels of codes. */
export const conf = {
  numTxt: ['零', '一', '二', '三', '四', '五', '六', '七', '八', '九'],
  courseType,
  weeks: ['日', '一', '二', '三', '四', '五', '六'],
  classhourType: { 出勤: 0, 请假: 2, 旷课: 3, 未处理: 6 },
  courseSelect: [{ text: '班级教学' }, { text: '一对一' }],
  numTime: options('不限次数', '不可顺延', ...upTo30),
  numTimeNoSY: options('不限次数', ...upTo30),
  numLeaveTime: options('不限次数', '不可请假', ...upTo30),
} as const
