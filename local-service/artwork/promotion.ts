/*
 * Draws the promotional pictures as SVG strings, each one only when its path is asked for. A path
 * such as `promotion/site.png` yields the word between the slash and the first dot, the map at the
 * end turns that word into a drawing function, and the call builds the picture. A word that the
 * map lacks, or a path of another form, gives undefined.
 */
import { gigabytesForReferral } from '../rules/mall/referrals'
import { box, circle, picture, shape, text } from './svg'

const [accent, pale, coral, yellow, white, ink] = ['#26b293', '#e6f6f2', '#ff7f66', '#ffd25e', '#fff', '#414b54']
const bold = { 'font-weight': 600 }

/**
 * Returns a function, so that a brand can stand in the map beside the posters and be drawn on
 * demand.
 */
const brand = (colour: string, sign: string) => () =>
  picture(300, 300, box(0, 0, 300, 300, colour), circle(150, 150, 84, white), text(150, 182, 92, colour, sign, bold))

const steps = (top: number, lines: string[]) =>
  lines.flatMap((words, index) => {
    // Rows are 106 high and 130 apart, which leaves 24 between them. Four rows from 190 start at
    // 190, 320, 450 and 580 and end at 686, within the 760 of `rewardRules`.
    const y = top + index * 130
    return [
      box(40, y, 670, 106, white, { rx: 20 }),
      circle(100, y + 53, 28, accent),
      text(100, y + 64, 32, white, String(index + 1), bold),
      text(150, y + 64, 30, ink, words, { 'text-anchor': 'start' }),
    ]
  })

const referral = () =>
  picture(
    750,
    1000,
    box(0, 0, 750, 1000, pale),
    shape('M0 0H750V470Q375 610 0 470Z', accent),
    text(375, 110, 60, white, '邀请好友 赢空间', bold),
    text(375, 170, 30, white, `每邀请一家机构，奖励 ${gigabytesForReferral}GB 存储空间`),
    shape('M375 290Q270 190 290 280ZM375 290Q480 190 460 280Z', yellow),
    box(275, 335, 200, 140, coral, { rx: 12 }),
    box(255, 285, 240, 60, '#ff9a85', { rx: 12 }),
    box(357, 285, 36, 190, yellow),
    ...steps(590, ['把邀请链接发给好友', '好友创建机构，提交您的邀请码', '奖励空间立即到账']),
  )

const rewardRules = () =>
  picture(
    750,
    760,
    box(0, 0, 750, 760, pale),
    text(375, 120, 52, accent, '推荐有奖', bold),
    ...steps(190, [
      '好友在“谁邀请的我”中提交您的邀请码',
      `每邀请一家机构，奖励 ${gigabytesForReferral}GB 存储空间`,
      '每家机构只能提交一次，提交后不可更改',
      '邀请的机构数量不限',
    ]),
  )

const site = () =>
  picture(
    750,
    1240,
    box(0, 0, 750, 1240, pale),
    box(0, 0, 750, 520, coral),
    circle(620, 110, 70, yellow),
    text(375, 280, 76, white, '新校区 新学期', bold),
    text(375, 360, 36, white, '美术 · 书法 小班招生中'),
    ...steps(600, ['在线预约', '到校免费试听', '选择合适的班级']),
    box(125, 1060, 500, 100, accent, { rx: 50 }),
    text(375, 1124, 40, white, '立即预约', bold),
  )

const appLogo = brand(accent, '芸')

/**
 * The keys are the words looked for in the paths. A Map has no inherited keys, so a word like
 * `constructor` finds nothing.
 */
const pictures = new Map(
  Object.entries({
    referral,
    rewardRules,
    site,
    appLogo,
    brand0: brand(accent, '画'),
    brand1: brand(coral, '舞'),
    brand2: brand(ink, '墨'),
    brand3: brand('#1e97d3', '跃'),
  }),
)

/** The pictures by which the app, brands and institutions present themselves. */
export const drawPromotion = (path: string) => pictures.get(/^promotion\/(\w+)\./.exec(path)?.[1] ?? '')?.()
