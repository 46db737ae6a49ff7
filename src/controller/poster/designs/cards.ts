/** The templates that are cards in the institution's name. */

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
const gold = '#f8dc9a'
const orange = '#ee7b3c'
const umber = '#5b4632'
const ocean = '#1f5f8b'

/**
 * The source goes on a line of its own, pushed right by blanks. Both the break and the blanks are
 * lost in a layer with runOn, so the templates that use this leave that style out.
 */
const quote = (text: string, indent: number, source: string) => `${text}\n${' '.repeat(indent)}——${source}`
/**
 * Each line has 16 letters, which at size 28 take about 448 of the 456 that templates 15 and 16
 * both allow. A larger size or a narrower box would break the lines elsewhere.
 */
const verse = quote('少年易老学难成，一寸光阴不可轻。\n未觉池塘春草梦，阶前梧叶已秋声。', 42, '朱熹')
/**
 * Tips the upper edge away from the viewer. Merging styles keeps just the last `transform`, so
 * this can't be combined with turned on one layer.
 */
const leaning = { transform: 'perspective(1400px) rotateX(15deg)' }

/**
 * The numbers must differ from those in calendars: designs spreads the cards last, so a repeated
 * number would silently replace the calendar.
 */
export const cards: Record<number, Design> = {
  7: {
    box: [488, 647],
    picture: '7img.png',
    text: '岁酒一杯除寒尽，佳肴美馔迎春来！',
    ground: 'radial-gradient(circle at 50% 40%, #d8402f, #9c1c1c)',
    // The upper corners' radius of 230 is half the picture's width of 460, which gives it a round
    // arch. The clouds follow the picture to lie over its edges.
    layers: (poster) => [
      outline([20, 20, 660, 1070], gold),
      ornament('lantern', [36, 20, 110, 250]),
      ornament('lantern', [554, 20, 110, 250]),
      logo(poster.orgLogo, 306, 50, 88),
      label(poster.orgName, [140, 144, 420, 50], 28, gold, serif, centred),
      picture(poster.img, [120, 216, 460, 560], raised, {
        border: `6px solid ${gold}`,
        borderRadius: '230px 230px 16px 16px',
      }),
      ornament('cloud', [44, 700, 190, 90]),
      ornament('cloud', [490, 610, 170, 80]),
      words(poster.showtext, [56, 806, 588, 110], 29, gold, serif, centred),
      code(280, 922, 140),
    ],
  },
  8: {
    box: [440, 553],
    ratio: [750, 922],
    picture: '8img.png',
    ground: white,
    // The place of 700 by 860 has the shape of `ratio`, as 700 * 922 / 750 is about 860. The
    // automatic crop follows `box` instead, which is a little taller at the same width.
    layers: (poster) => [
      picture(poster.img, [0, 0, 700, 860]),
      logo(poster.orgLogo, 40, 800, 116),
      words(poster.showtext, [44, 932, 440, 135], 28, ink, serif),
      ...captionedCode(514, 896, 146, grey),
    ],
  },
  9: {
    box: [466, 570],
    picture: '9img.jpg',
    text: '你未来的样子，藏在你现在的努力里。',
    ground: ink,
    // The same picture is used twice. The blurred one is enlarged so that its soft edges fall
    // outside the sheet. The coloured strip, from 880 to 890, covers the seam at 886 and so
    // follows both parts.
    layers: (poster) => [
      picture(poster.img, whole, { filter: 'blur(18px) brightness(0.7)', transform: 'scale(1.1)' }),
      logo(poster.orgLogo, 39, 28, 72),
      label(poster.orgName, [128, 36, 530, 56], 30, white, bold),
      picture(poster.img, [39, 124, 622, 762], raised, { borderTopLeftRadius: '150px' }),
      plate([39, 886, 622, 190], white, { borderBottomRightRadius: '40px' }),
      plate([39, 880, 622, 10], `linear-gradient(90deg, ${orange}, ${gold})`),
      words(poster.showtext, [68, 914, 400, 140], 28, ink, serif),
      code(492, 910, 142),
    ],
  },
  12: {
    box: [75, 119],
    picture: '12img.jpg',
    text: '盛年不重来，一日难再晨，及时当勉励，岁月不待人。',
    ground: ink,
    // The heading needs words, as label is for one line: two lines of 112 * 1.2 take about 269 of
    // the 290. The pale plate only backs the code, so it is marked to go with it.
    layers: (poster) => [
      picture(poster.img, whole),
      words('不负\n时光', [56, 56, 260, 290], 112, white, serif, {
        lineHeight: 1.2,
        textShadow: '0 4px 18px rgb(0 0 0 / 40%)',
      }),
      withCode(plate([478, 62, 182, 206], 'rgb(255 255 255 / 75%)', rounded(14))),
      ...captionedCode(496, 78, 146, ink),
      plate([0, 760, 700, 200], 'rgb(16 30 52 / 58%)'),
      words(poster.showtext, [60, 786, 580, 160], 33, white, serif),
      plate([0, 992, 610, 92], 'rgb(255 255 255 / 92%)', { borderRadius: '0 46px 46px 0' }),
      plate([0, 992, 150, 92], orange, { borderRadius: '0 46px 46px 0' }),
      logo(poster.orgLogo, 66, 1000, 76),
      label(poster.orgName, [172, 1008, 410, 60], 30, ink, bold),
    ],
  },
  13: {
    box: [428, 640],
    picture: '13img.jpg',
    text: quote('不积跬步，无以至千里；不积小流，无以成江海。', 35, '《劝学》'),
    ground: '#f4ecdc',
    // The picture lies 24 inside the mount's box on every side, so the two have to be resized
    // together. The hills come first because the text and the code stand on them.
    layers: (poster) => [
      ornament('hills', [0, 810, 700, 300]),
      logo(poster.orgLogo, 48, 40, 72),
      label(poster.orgName, [136, 48, 520, 56], 30, umber, serif),
      plate([123, 146, 454, 622], '#fffdf7', raised, { border: `8px solid ${umber}` }),
      picture(poster.img, [147, 170, 406, 574]),
      ornament('blossom', [440, 90, 270, 189]),
      words(poster.showtext, [52, 850, 420, 180], 28, umber, serif),
      code(504, 856, 146),
    ],
  },
  14: {
    box: [750, 985],
    picture: '14img.jpg',
    text: '博学之，审问之，慎思之，明辨之，笃行之',
    ground: '#ffe9cf',
    // The white panel, the button and the code all depend on the code, so none is left behind
    // without the others. The panel comes first of the three, or it would cover them.
    layers: (poster) => [
      picture(poster.img, [0, 0, 700, 952]),
      plate([0, 742, 700, 210], 'rgb(16 40 36 / 66%)'),
      plate([250, 44, 450, 84], 'rgb(255 255 255 / 92%)', { borderRadius: '42px 0 0 42px' }),
      logo(poster.orgLogo, 258, 52, 68),
      label(poster.orgName, [340, 58, 345, 56], 27, ink, bold),
      words(poster.showtext, [40, 772, 620, 104], 30, white, serif, centred),
      withCode(plate([32, 896, 636, 184], white, raised, rounded(24))),
      withCode(
        label('扫码预约试听', [72, 946, 340, 84], 40, white, bold, centred, rounded(42), { background: orange }),
      ),
      code(490, 913, 150),
    ],
  },
  15: {
    box: [516, 363],
    picture: 'tpl15img.png',
    text: verse,
    ground: 'linear-gradient(#e3f3f7 76%, #e9c9a0 76%, #dcb382)',
    // The legs of the easel are turned in opposite directions to spread downwards, and come before
    // the picture, which hides their upper parts. The ledge at 808 follows it to cover the lower
    // edge at 810.
    layers: (poster) => [
      words(poster.showtext, [44, 80, 456, 180], 28, ocean, serif),
      code(520, 78, 140),
      ornament('confetti', [0, 250, 700, 150]),
      plate([196, 380, 20, 580], '#b98550', turned(9), rounded(10)),
      plate([484, 380, 20, 580], '#b98550', turned(-9), rounded(10)),
      picture(poster.img, [86, 430, 528, 380], raised, leaning, { border: `14px solid ${white}` }),
      plate([60, 808, 580, 26], '#9c6a3a', rounded(8)),
      ornament('sprig', [570, 700, 150, 230], turned(10)),
      label(poster.orgName, [40, 1000, 620, 60], 33, umber, serif, centred),
    ],
  },
  16: {
    box: [397, 536],
    picture: 'tpl16Img.jpg',
    text: verse,
    ground: 'linear-gradient(160deg, #fff3d1, #ffe0c2)',
    // Card and photo share the turn of 5 degrees; changing one alone would set the photo askew. It
    // leaves 24 above and 76 below on the card. The strip comes later, to lie across the card's
    // upper edge.
    layers: (poster) => [
      ornament('confetti', [0, 10, 700, 150]),
      plate([140, 140, 420, 590], '#9fd3c7', turned(-6)),
      plate([141, 126, 418, 600], white, raised, turned(5)),
      picture(poster.img, [167, 150, 370, 500], turned(5)),
      plate([290, 100, 170, 50], 'rgb(238 123 60 / 70%)', turned(-3)),
      ornament('sprig', [40, 500, 190, 280], turned(-20)),
      words(poster.showtext, [44, 826, 456, 180], 28, umber, serif),
      code(520, 826, 140),
      plate([0, 1026, 700, 84], orange),
      label(poster.orgName, [40, 1026, 620, 84], 30, white, bold, centred),
    ],
  },
  17: {
    box: [75, 119],
    picture: 'tpl17Img.jpg',
    text: '星光不负赶路人，时光不负有心人。',
    ground: '#101a38',
    // The `@` counts towards the label's width: at 26, up to 15 full-width letters fit, while 16
    // need 16.65 widths and shrink to 430 / 16.65, about 25.8.
    layers: (poster) => [
      picture(poster.img, whole),
      shade([0, 560, 700, 550]),
      plate([52, 800, 64, 4], gold),
      words(poster.showtext, [52, 828, 440, 170], 31, white, serif),
      label(`@${poster.orgName}`, [52, 1010, 430, 48], 26, gold),
      code(504, 910, 146),
    ],
  },
  18: {
    box: [636, 441],
    picture: 'tpl18Img.jpg',
    text: '读书不觉已春深，\n一寸光阴一寸金。\n不是道人来引笑，\n周情孔思正追寻',
    ground: '#f6f3ea',
    // Upright lines run from right to left, so the line height sets the distance between columns:
    // 30 * 1.8 is 54, and the four lines of the starting text take 216 of the 380.
    layers: (poster) => [
      ornament('hills', [0, 810, 700, 300]),
      outline([41, 44, 618, 436], '#b9a98a'),
      picture(poster.img, [53, 56, 594, 412]),
      words(poster.showtext, [266, 540, 380, 350], 30, ink, serif, upright, { lineHeight: 1.8 }),
      ornament('blossom', [-10, 560, 290, 203], { transform: 'scaleX(-1)' }),
      code(54, 906, 146),
      label(`@${poster.orgName}`, [216, 1008, 430, 48], 27, ink, serif, right),
    ],
  },
}
