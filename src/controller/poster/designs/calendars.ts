/** The templates that are leaves of a calendar. */

import { weekdays } from '@/service/values/days'
import {
  bold,
  captionedCode,
  centred,
  code,
  type Design,
  label,
  logo,
  ornament,
  outline,
  picture,
  plate,
  raised,
  right,
  rounded,
  runOn,
  serif,
  shade,
  turned,
  upright,
  white,
  whole,
  withCode,
  words,
} from './layers'

const ink = '#2b2f36'
const grey = '#7d838c'
const vermilion = '#c2452f'
const pine = '#2f6b58'
const navy = '#27466e'
const rose = '#b5505f'

/** The days from Monday on, with a marker on today. */
const weekStrip = (today: string, top: number) =>
  weekdays.map((day, index) => {
    // The marker is the last of the label's styles, so its white replaces the grey on today's
    // label. Today is found by comparing texts: `today` has to be spelt as in weekdays, and
    // without a match no day is marked.
    const marker = day === today ? { background: navy, color: white } : {}
    // The boxes are 60 wide and start 90 apart, so index 0 lies at 50 and index 6 at 590, ending
    // at 650. A radius of half the side makes the marker a circle.
    return label(day, [50 + index * 90, top, 60, 60], 26, grey, centred, rounded(30), marker)
  })

/**
 * Boxes within `layers` are in units of the 700 by 1110 sheet, whereas `box` only describes the
 * crop. A later layer covers an earlier one, so a plate has to come before the text on it.
 */
export const calendars: Record<number, Design> = {
  1: {
    box: [64, 64],
    picture: 'tpl1Img.png',
    ground: white,
    // The crop is square like the picture's place here. The slanted plate parts the large day from
    // the weekday and month. captionedCode returns two layers, hence the spread; its code ends at
    // 506 + 150 = 656, in line with the text above.
    layers: (poster) => [
      picture(poster.img, [30, 30, 640, 640]),
      words(poster.showtext, [44, 702, 612, 165], 34, ink, serif, runOn),
      plate([44, 876, 612, 1], '#dfe2e6'),
      label('D A T E', [48, 904, 200, 34], 22, grey),
      label(poster.day, [42, 936, 150, 130], 112, ink, serif),
      plate([200, 952, 2, 104], vermilion, turned(22)),
      label(`星期${poster.week}`, [236, 962, 200, 44], 30, ink),
      label(`${poster.year}.${poster.month}`, [236, 1006, 200, 40], 28, grey),
      ...captionedCode(506, 900, 150, grey),
    ],
  },
  2: {
    box: [55, 74],
    ratio: [3, 4],
    picture: 'tpl2Img.png',
    ground: '#faf5ea',
    // The column right of the picture is centred on 640 in all three parts. Its upright texts use
    // words, since label would shrink them to fit the width: 农历十一月初八 has seven letters, and 56 / 7
    // would give a size of 8 instead of 35.
    layers: (poster) => [
      picture(poster.img, [30, 30, 550, 740]),
      words(`农历${poster.lunarDay}`, [612, 40, 56, 340], 35, ink, serif, upright),
      plate([639, 380, 2, 220], '#d9cdb4'),
      words(poster.lunarYear, [614, 630, 52, 140], 32, white, serif, upright, centred, rounded(8), {
        background: vermilion,
      }),
      label(`${poster.year}.${poster.month}.${poster.day}`, [34, 796, 400, 50], 32, ink, serif, {
        letterSpacing: '4px',
      }),
      label(poster.day, [34, 880, 124, 124], 62, white, serif, centred, rounded(62), { background: vermilion }),
      label(`星期${poster.week}`, [34, 1012, 124, 44], 26, ink, centred),
      words(poster.showtext, [190, 878, 320, 184], 28, ink, serif, runOn),
      code(530, 892, 140),
    ],
  },
  3: {
    box: [70, 110],
    ratio: [3, 4],
    picture: 'tpl3Img.png',
    ground: ink,
    // The picture fills the sheet and so comes first. The gradient above and the shade below,
    // which ends at 660 + 450 = 1110, darken it for the white texts that follow. The outline keeps
    // 26 from every edge.
    layers: (poster) => [
      picture(poster.img, whole),
      plate([0, 0, 700, 300], 'linear-gradient(rgb(12 20 40 / 45%), transparent)'),
      shade([0, 660, 700, 450]),
      outline([26, 26, 648, 1058], white),
      label(poster.weekE, [60, 52, 400, 130], 100, white, serif),
      label(`周${poster.week}`, [440, 84, 196, 70], 40, white, serif, right),
      label(`${poster.month}月${poster.day}日`, [62, 812, 400, 64], 46, white, serif),
      words(poster.showtext, [62, 892, 410, 184], 28, white, runOn),
      code(496, 904, 146),
    ],
  },
  4: {
    box: [62, 62],
    picture: 'tpl4Img.png',
    ground: '#eaf3ea',
    // Both sprigs follow the picture, so they lie over its frame where they meet it. Their boxes
    // reach past the sheet on purpose of the layout: one ends at 720, the other starts at -30.
    layers: (poster) => [
      label(`${poster.year}-${poster.month}-${poster.day}`, [44, 46, 340, 80], 50, pine, serif),
      label(poster.lunarDay, [400, 48, 256, 40], 27, pine, right),
      label(`星期${poster.week}`, [400, 86, 256, 40], 27, pine, right),
      picture(poster.img, [40, 156, 620, 620], raised, { border: `16px solid ${white}` }),
      ornament('sprig', [520, 590, 200, 280], turned(-18)),
      ornament('sprig', [-30, 110, 140, 200], turned(150)),
      words(poster.showtext, [48, 860, 420, 205], 31, pine, serif, runOn),
      code(506, 900, 150),
    ],
  },
  5: {
    box: [75, 51],
    picture: 'tpl5Img.jpg',
    ground: 'linear-gradient(#fff 55%, #e6f0fa)',
    // The picture's height keeps the shape of `box`: 700 * 51 / 75 is 476. The week strip fills
    // 502 to 562, between the picture and the line at 584, so moving one of them means moving the
    // others.
    layers: (poster) => [
      picture(poster.img, [0, 0, 700, 477]),
      ...weekStrip(poster.week, 502),
      plate([50, 584, 600, 1], '#d5dde8'),
      label(poster.day, [46, 600, 190, 170], 140, navy, serif),
      label(poster.monthEn, [240, 634, 280, 56], 42, navy, serif),
      label(`星期${poster.week} · ${poster.lunarYear}`, [240, 694, 280, 44], 27, grey),
      logo(poster.orgLogo, 546, 634, 104),
      words(poster.showtext, [50, 800, 420, 200], 31, ink, serif, runOn),
      plate([50, 1037, 40, 2], navy),
      label(poster.orgName, [104, 1016, 380, 44], 26, navy),
      code(500, 906, 150),
    ],
  },
  6: {
    box: [54, 41],
    picture: 'tpl6Img.jpg',
    ground: 'linear-gradient(#fbe3e1, #fff8f1)',
    // Mount, outline and picture are nested: the outline lies 12 inside the mount and the picture
    // 26, on each side. They have to be moved together. The blossom comes after them to overlap
    // the upper right corner.
    layers: (poster) => [
      plate([73, 114, 554, 433], white, raised),
      outline([85, 126, 530, 409], '#d9b382'),
      picture(poster.img, [99, 140, 502, 381]),
      ornament('blossom', [370, -10, 340, 238]),
      label(poster.day, [72, 584, 180, 160], 130, rose, serif),
      label(poster.monthEnS, [250, 616, 200, 56], 44, rose, serif),
      label(`星期${poster.week}`, [250, 674, 200, 44], 28, grey),
      logo(poster.orgLogo, 523, 614, 104),
      words(poster.showtext, [76, 780, 390, 200], 30, ink, serif, runOn),
      plate([76, 1023, 40, 2], rose),
      label(poster.orgName, [128, 1002, 345, 44], 25, rose),
      code(482, 896, 146),
    ],
  },
  10: {
    box: [525, 364],
    picture: '10img.png',
    text: '前面穿着条纹衣，觅食寻草可独居。',
    ground: white,
    // The first label is centred on 485, where the picture ends, so half of it lies on the
    // picture. The captions stand beside the code rather than below it, so each needs its own
    // withCode to disappear along with the code.
    layers: (poster) => [
      picture(poster.img, [0, 0, 700, 485]),
      label('每 / 日 / 一 / 签', [150, 452, 400, 66], 30, white, serif, centred, {
        background: ink,
        wordSpacing: '8px',
      }),
      plate([190, 565, 50, 2], vermilion),
      label(poster.lunarDay, [240, 544, 220, 44], 29, vermilion, serif, centred),
      plate([460, 565, 50, 2], vermilion),
      label(`${poster.month} - ${poster.day}`, [0, 584, 700, 116], 92, ink, serif, centred),
      plate([60, 723, 230, 1], '#cfd3d8'),
      label(`周${poster.week}`, [290, 702, 120, 44], 27, grey, centred),
      plate([410, 723, 230, 1], '#cfd3d8'),
      words(poster.showtext, [70, 768, 560, 154], 32, ink, serif, centred),
      plate([0, 930, 700, 180], '#f7f3ec'),
      logo(poster.orgLogo, 56, 968, 104),
      withCode(label('长按识别二维码', [230, 980, 250, 44], 28, ink, bold, right)),
      withCode(label('每天进步一点点', [230, 1022, 250, 38], 23, grey, right)),
      code(502, 950, 140),
    ],
  },
  11: {
    box: [75, 63],
    picture: '11img.jpg',
    text: '业精于勤荒于嬉，行成于思毁于随。',
    ground: '#f3f8f4',
    // The wave spans 500 to 590 and hides the picture's lower edge at 588, so it has to follow the
    // picture. Likewise the logo and name come after the pine plate, which would otherwise cover
    // them.
    layers: (poster) => [
      picture(poster.img, [0, 0, 700, 588]),
      ornament('wave', [0, 500, 700, 90]),
      label(poster.dateText, [56, 626, 260, 58], 30, white, centred, rounded(29), { background: pine }),
      words(poster.showtext, [58, 730, 390, 180], 28, ink, serif),
      ...captionedCode(490, 720, 156, grey),
      plate([0, 980, 700, 130], pine),
      logo(poster.orgLogo, 56, 1005, 80),
      label(poster.orgName, [156, 1015, 500, 60], 31, white, bold),
    ],
  },
}
