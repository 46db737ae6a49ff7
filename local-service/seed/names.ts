import type { Random } from './random'

const words = (text: string) => text.trim().split(/\s+/)

/** The first ones are the most frequent. */
const surnames = words(`
  王 李 张 刘 陈 杨 黄 赵 吴 周 王 李 张 刘 陈 徐 孙 马 朱 胡 郭 何 林 高 罗 郑 梁 谢 宋 唐 许 韩 冯 邓 曹 彭 曾 肖 田 董
  潘 袁 蔡 蒋 余 于 杜 叶 程 魏 苏 吕 丁 任 卢 姚 沈 钟 姜 崔 谭 陆 范 汪 廖 石 金 贾 夏 付 方 邹 熊 白 孟 秦 邱 侯 江 尹 欧阳`)

const children = [
  words(`
    梓涵 欣怡 诗涵 雨桐 一诺 若曦 可馨 思琪 佳怡 语嫣 梦琪 紫萱 子墨 欣妍 雅琪 芷晴 安然 书瑶 沐瑶 依诺 乐彤 悦心 语桐 婉清 雨萱
    艺涵 晨曦 静姝 念慈 舒窈 知夏 清欢 米多 朵朵 小满 思远 嘉宁 宛如 心怡 予安`),
  words(`
    子轩 浩宇 宇轩 梓睿 俊杰 一鸣 皓轩 子涵 博文 天佑 沐宸 奕辰 睿哲 明轩 嘉懿 煜城 鹏程 思源 伟宸 弘文 烨霖 泽洋 文博 致远 修杰
    越泽 奕铭 景行 君昊 承志 启航 乐天 星辰 家豪 若谷 知远 小宇 牧之 子昂 正阳`),
]

const parents = [
  words('敏 静 丽娜 艳红 婷婷 晓燕 雪梅 丹 慧 玉兰 海霞 莉莉 文娟 春花 晶晶 倩 秀英 佳 蓉 小青'),
  words('伟 磊 强 军 志刚 建国 鹏 勇 海涛 俊峰 斌 超 文杰 晓东 国庆 明 浩 辉 永强 宏伟'),
]

/** 0 female, 1 male. */
export type Sex = 0 | 1

export interface ChildName {
  surname: string
  given: string
}

export const childName = (random: Random, sex: Sex): ChildName => ({
  surname: random.pick(surnames),
  given: random.pick(children[sex]),
})

/** What the family calls a child: the last character doubled, or the given name. */
export const petName = ({ given }: ChildName, random: Random) =>
  random.next() < 0.5 ? given.slice(-1).repeat(2) : given

/** Children bear their father's surname. */
export const parentName = (random: Random, sex: Sex, { surname }: ChildName) =>
  (sex ? surname : random.pick(surnames)) + random.pick(parents[sex])
