/*
 * Draws birthday cards, their banner and activity posters as SVG. The motifs are built around the
 * origin, so that `sheet` and `banner` can move and scale them into place over a ground with
 * confetti. `drawGreeting` picks the picture by folder and number.
 */
import { box, circle, ellipse, group, line, picture, shape, text } from './svg'

const white = '#fff'
const colours = ['#ef6f8c', '#f8c64f', '#26b293', '#4f8fe0', '#8c78dd', '#ef7f5a']
const [pink, yellow, green, blue, violet, coral] = colours

/**
 * Place, size and colour follow from the index alone, so a picture comes out the same each time.
 * On a card of 600 by 800, index 4 lands at 732 % 600 = 132 and 1006 % 800 = 206.
 */
const confetti = (width: number, height: number, count: number) =>
  Array.from({ length: count }, (_, index) =>
    circle((index * 173 + 40) % width, (index * index * 61 + 30) % height, 4 + (index % 4) * 2, colours[index % 6], {
      opacity: 0.45,
    }),
  ).join('')

/** Each of these stands around the origin, some 360 wide. */
const candle = (x: number, colour: string) =>
  box(x - 7, -130, 14, 62, colour, { rx: 5 }) + shape(`M${x} -174q22 30 0 38q-22-8 0-38Z`, '#ffb43a')

/**
 * Painted from the plate up; the icing comes after the upper tier, and the candles last, in front
 * of both.
 */
const cake = () =>
  ellipse(0, 150, 200, 22, white) +
  box(-160, 30, 320, 120, '#f7a8bb', { rx: 22 }) +
  line('M-150 96q25 26 50 0t50 0t50 0t50 0t50 0t50 0', white, 9) +
  box(-110, -70, 220, 104, '#ffe3a3', { rx: 22 }) +
  shape('M-110-48q0-22 22-22H88q22 0 22 22v14q-22 40-44 0q-22 40-44 0q-22 40-44 0q-22 40-44 0q-22 40-44 0Z', pink) +
  candle(-54, blue) +
  candle(0, green) +
  candle(54, violet)

/**
 * The string starts at the balloon's lower edge, 80 below its centre, and ends at 0 190 whatever
 * `x` and `y` are, so a bunch meets in one knot.
 */
const balloon = (x: number, y: number, colour: string) =>
  line(`M${x} ${y + 80}Q${x / 2} 110 0 190`, '#9aa2a9', 3) +
  ellipse(x, y, 64, 80, colour) +
  ellipse(x - 24, y - 30, 10, 20, white, { opacity: 0.5 })

/**
 * The middle balloon comes last and so stands in front of the others.
 */
const balloons = () =>
  balloon(-60, -110, violet) +
  balloon(70, -110, green) +
  balloon(-125, -10, yellow) +
  balloon(125, -10, coral) +
  balloon(0, -20, pink)

const present = () =>
  box(-135, -20, 270, 190, green, { rx: 14 }) +
  box(-155, -70, 310, 64, '#45cdac', { rx: 14 }) +
  box(-24, -70, 48, 240, yellow) +
  line('M0-76C-150-90-90-220 0-76C90-220 150-90 0-76', yellow, 22)

/**
 * The second circle cuts the first into a crescent. It works only on a ground of the same colour,
 * #2f4172, which the last card has; change both together.
 */
const wish = () => circle(150, -170, 44, '#ffe9a8') + circle(132, -182, 38, '#2f4172') + cake()

function sheet(ground: string, ink: string, drawing: string, heading: string, words: string) {
  const writing = text(300, 160, 76, ink, heading, { 'font-weight': 700 }) + text(300, 724, 30, ink, words)
  return picture(
    600,
    800,
    box(0, 0, 600, 800, ground),
    confetti(600, 800, 36),
    group('translate(300 440) scale(1.1)', drawing),
    writing,
  )
}

/**
 * Functions, so that only the card asked for is drawn.
 */
const cards = [
  () => sheet('#fff0f3', '#d9486c', cake(), '生日快乐', '愿你的每一天都像蛋糕一样甜'),
  () => sheet('#e4f2fd', '#2f72c4', balloons(), '生日快乐', '又长大一岁，愿你飞得更高'),
  () => sheet('#fff6dd', '#d9700f', present(), '生日快乐', '你就是我们收到的最好的礼物'),
  () => sheet('#2f4172', '#ffe9a8', wish(), '生日快乐', '闭上眼睛许个愿，它一定会实现'),
]

const banner = () =>
  picture(
    750,
    240,
    box(0, 0, 750, 240, '#fff0f3'),
    confetti(750, 240, 24),
    group('translate(110 125) scale(0.48)', balloons()),
    group('translate(640 130) scale(0.48)', cake()),
    text(375, 118, 54, '#d9486c', '生日快乐', { 'font-weight': 700 }),
    text(375, 170, 26, '#d9486c', '给小寿星送一张贺卡吧'),
  )

/** Birthday cards, and the posters of activities. */
export function drawGreeting(path: string): string | undefined {
  if (path === 'birthday/banner.png') return banner()
  const [, folder, number] = /^(birthday|activityPoster)\/(\d+)\./.exec(path) ?? []
  // Cards count from 1. Number 0 or 5 finds no function, and `?.()` then gives undefined instead
  // of throwing. Posters accept any number: odd ones show the present, even ones the balloons.
  if (folder === 'birthday') return cards[Number(number) - 1]?.()
  if (folder)
    return sheet(
      '#e6f6f2',
      '#087a62',
      Number(number) % 2 ? present() : balloons(),
      '火热报名中',
      '名额有限，快约上小伙伴吧',
    )
}
