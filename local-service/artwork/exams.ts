/*
 * Draws the SVG pictures of the exam offices and the exam ticket. For the former, the path gives a
 * kind and a number; the number, wrapped round the palette, picks the colour and, for banners and
 * pages, the words too. The ticket is drawn from whatever facts the caller passes in.
 */
import { box, circle, line, picture, text } from './svg'

const white = '#fff'
const ink = '#262a2e'
/**
 * `slogans` and `pages` are read with an index wrapped by this list's length, so all three need
 * the same number of entries.
 */
const colours = ['#b5403a', '#2f6f9f', '#2b8a72', '#b9812b']

const slogans = ['社会美术水平考级', '以考促学 以美育人', '规范 公平 公正', '欢迎加入考点']

/** A heading and its lines. */
const pages = [
  ['中心简介', '面向青少年开展美术与书法水平考级', '统一大纲，统一评审，统一发证', '考点遍布各地，寒暑假集中开考'],
  [
    '考级流程',
    '一、机构申请成为考点',
    '二、提前30天申请考级安排',
    '三、录入学员，提交到考级办',
    '四、凭准考证参加考试',
  ],
  ['专业选择', '速写 · 素描 · 漫画', '水粉 · 水彩', '中国山水 · 中国花鸟 · 中国人物', '硬笔 · 软笔'],
  ['证书查询', '考试结束后由考级办登记成绩', '通过者获得相应级别的证书', '成绩可在“考级档案”中查看'],
]

const banner = (colour: string, slogan: string) =>
  picture(
    700,
    420,
    box(0, 0, 700, 420, colour),
    circle(620, 60, 170, white, { opacity: 0.1 }),
    circle(60, 400, 130, white, { opacity: 0.1 }),
    text(350, 220, 56, white, slogan, { 'font-weight': 600 }),
    line('M210 268q140 34 280-6', '#f8c64f', 8),
  )

const logo = (colour: string) =>
  picture(120, 120, box(0, 0, 120, 120, colour), text(60, 80, 56, white, '考', { 'font-weight': 600 }))

/**
 * The height grows with the lines, 430 for three and 500 for four, while the ground is fixed at
 * 600. Five lines (570) still fit on it; six (640) would not.
 */
const page = (colour: string, [heading, ...lines]: string[]) =>
  picture(
    750,
    220 + lines.length * 70,
    box(0, 0, 750, 600, '#fdf9f1'),
    text(375, 100, 44, colour, heading, { 'font-weight': 600 }),
    line('M335 130h80', colour, 5),
    ...lines.map((words, index) => text(375, 210 + index * 70, 30, ink, words)),
  )

/** The pictures of the exam offices. */
export function drawExamPicture(path: string): string | undefined {
  // Without a match `kind` is undefined and `index` NaN, so no branch is taken and the result is
  // undefined, which lets `drawArtwork` try the next drawer. With four colours, exam/page/6.png
  // gets index 2, the third page.
  const [, kind, number] = /^exam\/(banner|logo|badge|page)\/(\d+)\./.exec(path) ?? []
  const index = Number(number) % colours.length
  if (kind === 'banner') return banner(colours[index], slogans[index])
  if (kind === 'logo') return logo(colours[index])
  if (kind === 'badge') return picture(88, 88, circle(44, 44, 44, colours[index]))
  if (kind === 'page') return page(colours[index], pages[index])
}

/**
 * The ampersand goes first; the other way round, `<` would end up as `&amp;lt;`. Quotes stay as
 * they are, so the result suits element text, not an attribute.
 */
const escaped = (typed: string) => typed.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/**
 * Rows follow the order of the object's entries, 64 apart from 180 on. The fifth stands at 436; a
 * sixth would stand at 500, the bottom edge.
 */
export const drawTicket = (facts: Record<string, string>) =>
  picture(
    750,
    500,
    box(0, 0, 750, 500, white),
    box(0, 0, 750, 110, colours[0]),
    text(375, 72, 42, white, '社会美术水平考级准考证'),
    ...Object.entries(facts).map(([label, value], index) =>
      text(40, 180 + index * 64, 24, ink, escaped(`${label}：${value}`), { 'text-anchor': 'start' }),
    ),
  )
