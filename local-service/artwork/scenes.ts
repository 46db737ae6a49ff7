/*
 * Turns a path into an SVG scene: slides, children's paintings, a logo, share pictures, a video
 * cover and signs for expired files. `drawScene` at the end tries the numbered folders first, then
 * expired files by their kind, then a few exact paths, and gives undefined when none fits. The
 * scenes are put together from small helpers that return strings, and what stands later in a
 * picture is painted over what stands earlier. Numbers in paths wrap round by remainder, so a
 * number past the end of a list starts it again.
 */
import { figure } from './faces'
import { box, circle, ellipse, group, line, picture, shape, text } from './svg'

const white = '#fff'
const accent = '#26b293'
const yellow = '#f8c64f'
const coral = '#ef7f5a'
const sky = '#cfe5fb'
const pale = '#b9c1c9'

/**
 * The outline is drawn around the origin and is 98 units wide, so `size` is roughly the width in
 * the picture: 84 scales it by 0.84. Since the translation stands before the scale, `x` and `y`
 * stay in the picture's own units and mark the centre. The stroke in the fill's colour rounds the
 * points.
 */
const star = (x: number, y: number, size: number, fill: string) =>
  group(
    `translate(${x} ${y}) scale(${size / 100})`,
    shape('M0-50l15 31 34 5-25 24 6 34L0 28l-30 16 6-34-25-24 34-5Z', fill, {
      'stroke-linejoin': 'round',
      stroke: fill,
      'stroke-width': 8,
    }),
  )

/**
 * Only defines the gradient; nothing shows until a shape is filled with `url(#wash)`. The id is
 * fixed, so a picture can hold one wash.
 */
const wash = (light: string, dark: string) =>
  `<linearGradient id="wash" x2="0.3" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>`

const logo = () =>
  picture(
    200,
    200,
    wash('#3fc7a8', '#1c9a86'),
    box(0, 0, 200, 200, 'url(#wash)'),
    line('M40 138q60 40 120-8', white, 10, { opacity: 0.9 }),
    line('M58 160q46 22 90-6', white, 7, { opacity: 0.6 }),
    star(100, 84, 84, '#ffe08a'),
    star(152, 48, 24, white),
    star(46, 60, 18, white),
  )

/** A teacher who shows what to do next. */
const guide = () =>
  picture(
    480,
    360,
    ellipse(240, 200, 214, 140, '#e6f6f2'),
    ellipse(240, 336, 180, 12, '#d5ebe5'),
    box(220, 60, 190, 132, white, { rx: 16, stroke: '#bfe5db', 'stroke-width': 5 }),
    shape('M232 180l-34 34 62-20Z', white),
    [92, 126, 160]
      .map(
        (y, index) =>
          circle(252, y, 9, [accent, yellow, coral][index]) + line(`M276 ${y}h${[104, 78, 92][index]}`, '#d5dde3', 9),
      )
      .join(''),
    group('translate(60 136) scale(1)', figure('teacher')),
    shape('M352 336l-10-52h76l-10 52Z', coral),
    line('M380 284v-50', '#5aa982', 7),
    ellipse(360, 244, 22, 11, '#6cc79a', { transform: 'rotate(28 360 244)' }),
    ellipse(402, 232, 24, 12, accent, { transform: 'rotate(-30 402 232)' }),
    star(86, 92, 30, yellow),
    star(440, 216, 20, yellow),
  )

/**
 * Lines of text stand 56 apart from 390, so the second is at 446. The places of the figures are
 * lists of three, so a fourth name in `people` would get `undefined` in its transform. The white
 * ellipse must come last: it covers whatever of the figures reaches below its edge, which is at
 * 1090 in the middle.
 */
const slide = (light: string, dark: string, title: string, lines: string[], people: string[]) =>
  picture(
    750,
    1334,
    wash(light, dark),
    box(0, 0, 750, 1334, 'url(#wash)'),
    circle(640, 200, 220, white, { opacity: 0.12 }) + circle(80, 760, 260, white, { opacity: 0.1 }),
    text(375, 300, 92, white, title, { 'font-weight': 700 }),
    lines.map((content, index) => text(375, 390 + index * 56, 38, white, content)).join(''),
    star(120, 210, 54, '#ffe08a') + star(646, 420, 40, '#ffe08a') + star(110, 560, 30, white),
    people
      .map((name, index) =>
        group(`translate(${[-20, 195, 410][index]} ${[790, 752, 790][index]}) scale(1.8)`, figure(name)),
      )
      .join(''),
    ellipse(375, 1330, 640, 240, white),
  )

/**
 * The order counts, because `drawScene` picks a slide by its place in this list.
 */
const advertisements = [
  () =>
    slide(
      '#5fd0b4',
      '#1c9a86',
      '新学期报名',
      ['美术 · 舞蹈 · 音乐 · 书法', '老学员续费送课时'],
      ['girl02', 'teacher', 'boy02'],
    ),
  () =>
    slide(
      '#ffb48f',
      '#ef6f7c',
      '校园艺术节',
      ['把孩子的作品搬上舞台', '欢迎各班踊跃报名'],
      ['boy04', 'girl03', 'boy01'],
    ),
]

/**
 * Finished strings, made once on loading. They keep to the upper part of the 220 square, above the
 * caption that `expired` adds. A new kind needs a key here and a place in the pattern of
 * `drawScene`.
 */
const expiredIcons = {
  video: box(66, 62, 88, 64, pale, { rx: 10 }) + shape('M100 78l26 16-26 16Z', white),
  pic:
    box(66, 58, 88, 70, pale, { rx: 10 }) + circle(90, 80, 8, white) + shape('M74 118l24-24 16 14 16-20 18 30Z', white),
  audio: box(96, 50, 28, 50, pale, { rx: 14 }) + line('M82 84q0 30 28 30t28-30M110 114v16M94 130h32', pale, 7),
}

const expired = (kind: keyof typeof expiredIcons) =>
  picture(220, 220, box(0, 0, 220, 220, '#eef0f2'), expiredIcons[kind], text(110, 172, 24, '#8b949c', '文件已过期'))

/** Stands for the first picture of a video. */
const videoCover = () =>
  picture(
    640,
    360,
    wash('#5b7a86', '#31414a'),
    box(0, 0, 640, 360, 'url(#wash)'),
    circle(540, 40, 150, white, { opacity: 0.07 }) + circle(90, 330, 170, white, { opacity: 0.07 }),
    [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]
      .map(
        (at) =>
          box(12 + at * 64, 16, 40, 24, white, { rx: 6, opacity: 0.18 }) +
          box(12 + at * 64, 320, 40, 24, white, { rx: 6, opacity: 0.18 }),
      )
      .join(''),
  )

/**
 * Both bands reach down to 600, the lower edge of a painting, so no gap shows beneath them. The
 * dark one is painted second and lies in front.
 */
const hills = (colour: string, dark: string) =>
  shape('M0 430Q180 300 360 420T800 380V600H0Z', colour) + shape('M0 500Q240 400 460 500T800 470V600H0Z', dark)
/**
 * `y` is the top of the trunk, not of the tree: the crown's centre is 20 higher and its radius 52,
 * so the tree reaches up to `y` - 72.
 */
const tree = (x: number, y: number, colour: string) => box(x - 9, y, 18, 80, '#9c6436') + circle(x, y - 20, 52, colour)
/**
 * Stems end at the fixed point 400 430, which the vase of the second painting covers, so the vase
 * has to be painted after the flowers. The petals are one ellipse turned in steps of 72 degrees
 * around the flower's centre; they come after the stem and hide its upper end.
 */
const flower = (x: number, y: number, colour: string) =>
  line(`M${x} ${y}Q${x + 10} ${y + 90} 400 430`, '#4f9d6e', 8) +
  [0, 72, 144, 216, 288]
    .map((turn) => ellipse(x, y - 34, 20, 30, colour, { transform: `rotate(${turn} ${x} ${y})` }))
    .join('') +
  circle(x, y, 18, yellow)
/**
 * Looks to the left: the eye is at -48 and the tail reaches out to 130 on the right. The body
 * follows the tail so that it covers the join, and `size` scales all of it around the body's
 * centre.
 */
const fish = (x: number, y: number, size: number, colour: string) =>
  group(
    `translate(${x} ${y}) scale(${size})`,
    shape('M70 0l60-44v88Z', colour),
    ellipse(0, 0, 90, 54, colour),
    line('M10-44q30 44 0 88', white, 8, { opacity: 0.6 }),
    circle(-48, -12, 12, white) + circle(-50, -12, 6, '#333'),
  )

/** What children paint in class. */
const paintings = [
  (colour: string) =>
    box(0, 0, 800, 600, sky) +
    circle(660, 120, 62, yellow) +
    hills('#8fd3a4', '#5fb787') +
    box(300, 330, 170, 130, white) +
    shape('M276 334l109-92 109 92Z', colour) +
    box(362, 388, 46, 72, '#9c6436') +
    tree(150, 400, accent) +
    tree(600, 390, '#6cc79a'),
  (colour: string) =>
    box(0, 0, 800, 600, '#fdeebb') +
    box(0, 470, 800, 130, '#e2ac72') +
    flower(280, 190, colour) +
    flower(400, 130, '#ef6f8c') +
    flower(520, 200, '#8c78dd') +
    shape('M320 400h160l-26 150H346Z', '#4f8fe0'),
  (colour: string) =>
    box(0, 0, 800, 600, '#9ad5ee') +
    shape('M0 540Q200 490 400 540T800 530V600H0Z', '#f5d58f') +
    [90, 700].map((x) => line(`M${x} 560q-30-70 0-130t0-120`, '#4fa87d', 16)).join('') +
    fish(300, 220, 1.1, colour) +
    fish(560, 370, 0.8, yellow) +
    [440, 470, 452].map((x, index) => circle(x, 120 - index * 34, 12 - index * 2, white, { opacity: 0.8 })).join(''),
  (colour: string) =>
    box(0, 0, 800, 600, '#2f4172') +
    circle(620, 140, 70, '#ffe9a8') +
    circle(594, 122, 62, '#2f4172') +
    [
      [120, 100],
      [260, 180],
      [420, 90],
      [720, 300],
    ]
      .map(([x, y]) => star(x, y, 34, '#ffe9a8'))
      .join('') +
    hills('#4a6aa8', '#35508a') +
    shape('M360 460l-30-210q50-110 100 0l-30 210Z', white) +
    circle(380, 290, 24, '#8fd0f0') +
    shape('M336 380l-46 80h56ZM424 380l46 80h-56ZM352 460h56l-28 80Z', colour),
]
/**
 * Five colours against four paintings: the two lengths share no factor, so a pair of painting and
 * colour comes back only after 20 numbers.
 */
const paints = [coral, '#4f8fe0', '#d9596a', accent, '#8c78dd']

const shareBanner = () =>
  picture(
    750,
    260,
    wash('#dff6ee', '#a9e4d3'),
    box(0, 0, 750, 260, 'url(#wash)'),
    star(670, 70, 70, yellow),
    star(600, 200, 36, white),
  )

/**
 * Has no background of its own, so the picture stays transparent around the white card.
 */
const shareCard = () =>
  picture(
    750,
    220,
    box(30, 10, 690, 200, white, { rx: 20 }),
    star(140, 110, 100, yellow),
    text(440, 100, 40, accent, '陪伴孩子的每一点进步'),
    text(440, 156, 28, coral, '欢迎预约免费试听'),
  )

export function drawScene(path: string): string | undefined {
  // A path that doesn't match falls back to an empty array, which leaves `folder` undefined and
  // lets the later tests have their turn. The digits must be followed by a dot, but the extension
  // itself isn't looked at.
  const [, folder, number] = /^(advertisement|works)\/(\d+)\./.exec(path) ?? []
  // With two slides, number 1 gives (1 + 1) % 2 = 0, the first slide, and number 2 gives the
  // second. A third slide would change which number shows which.
  if (folder === 'advertisement') return advertisements[(Number(number) + 1) % advertisements.length]()
  // Only `works` is left here. Number 7 takes painting 7 % 4 = 3, the night sky, in colour 7 % 5 =
  // 2.
  if (folder)
    return picture(800, 600, paintings[Number(number) % paintings.length](paints[Number(number) % paints.length]))
  const [, kind] = /^Info\/FileExpired_(video|pic|audio)\./.exec(path) ?? []
  // The cast holds as long as the pattern above lets through nothing but keys of `expiredIcons`.
  if (kind) return expired(kind as keyof typeof expiredIcons)
  if (path === 'cover/video.png') return videoCover()
  if (path === 'share/banner.png') return shareBanner()
  if (path === 'share/card.png') return shareCard()
  if (path === 'logo/org.png') return logo()
  if (path === 'img_app/guide/1.png') return guide()
}
