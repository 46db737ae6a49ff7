/** The pictures that the poster templates start with: squares whose middle bears a tall crop as well as a wide one. */

import { box, circle, ellipse, group, line, picture, shape, tag } from './svg'

const white = '#fff'
/**
 * Calls `draw` with 0 to `count` - 1 and joins the pieces, so later ones lie on top.
 */
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, at) => draw(at)).join('')
/** Looks like chance, and is the same every time. */
const scatter = (seed: number, range: number) =>
  Math.round(Math.abs((Math.sin(seed * 12.9898) * 43758.5453) % 1) * range)

/**
 * Stops stand at index / length: three colours get 0.00, 0.33 and 0.67, and the last then fills
 * the rest down to the bottom. The gradient's id is fixed, so a picture can hold one sky only. It
 * also paints the whole 600 square, so it has to come first in a scene.
 */
const sky = (...colours: string[]) =>
  tag(
    'linearGradient',
    { id: 'sky', x2: 0, y2: 1 },
    ...colours.map((colour, at) => tag('stop', { offset: (at / colours.length).toFixed(2), 'stop-color': colour })),
  ) + box(0, 0, 600, 600, 'url(#sky)')

/**
 * Two faint rings, at 2 and 1.45 times the radius, make the glow; the full disc is painted over
 * them.
 */
const sun = (x: number, y: number, r: number, colour: string) =>
  circle(x, y, r * 2, colour, { opacity: 0.12 }) +
  circle(x, y, r * 1.45, colour, { opacity: 0.2 }) +
  circle(x, y, r, colour)

/**
 * The origin is on the flat underside, so `y` is where the cloud's base lies and `size` makes it
 * grow upwards.
 */
const cloud = (x: number, y: number, size: number) =>
  group(
    `translate(${x} ${y}) scale(${size})`,
    shape('M-50 0a16 16 0 0 1 8-30a26 26 0 0 1 48-10a20 20 0 0 1 32 12a14 14 0 0 1 6 28Z', white, { opacity: 0.85 }),
  )

const birds = (x: number, y: number, colour: string) =>
  times(3, (at) => line(`M${x + at * 26} ${y + [0, -16, 6][at]}q6-7 11 0q5-7 11 0`, colour, 1.6))

/** Ridges one before the other, from the farthest on. */
const ridges = (top: number, height: number, colours: string[]) =>
  times(colours.length, (row) => {
    // The weights 0.7 and 0.3 keep the result between -1 and 1, so a crest strays at most `height`
    // from its level. The row changes wavelength and phase, so that neighbouring ridges don't run
    // parallel.
    const level = (x: number) => Math.sin(x / (58 + row * 14) + row * 2.2) * 0.7 + Math.sin(x / 31 + row * 4) * 0.3
    // Points at 0, 4, 8 up to 150 * 4 = 600 reach both edges. Each row lies 52 lower than the one
    // before: in `dawn` they are at 330, 382, 434 and 486. Every ridge is filled to the bottom,
    // and the next one covers its lower part.
    const crest = times(151, (at) => `L${at * 4} ${(top + row * 52 + level(at * 4) * height).toFixed(1)}`)
    return shape(`M0 600${crest}V600Z`, colours[row])
  })

/**
 * Trees stand 29 apart, each pushed right by up to 14 and scaled between 0.6 and 1.3. The size
 * uses seeds from 40 on, so that it doesn't follow the shift. Their feet are at 610, just below
 * the edge, so no gap shows under them.
 */
const pines = (colour: string) =>
  times(22, (at) =>
    group(
      `translate(${at * 29 + scatter(at, 14)} 610) scale(${0.6 + scatter(at + 40, 70) / 100})`,
      shape('M0-100l14 32h-7l16 30h-9l18 38h-64l18-38h-9l16-30h-7Z', colour),
    ),
  )

const dawn = () =>
  sky('#f6a58e', '#fcd3a1', '#fff1cf') +
  sun(320, 270, 52, '#fffaf0') +
  birds(190, 200, '#9a5560') +
  ridges(330, 32, ['#f0b09a', '#d98c8c', '#a86a85', '#6e4f78']) +
  pines('#3f3560')

const lake = () =>
  sky('#8fd0d8', '#d9f1e6', '#fdf7dc') +
  sun(370, 210, 38, '#fffbe8') +
  cloud(170, 190, 0.9) +
  birds(240, 240, '#3f7d78') +
  ridges(320, 36, ['#a9d8c8', '#7cbfae', '#4f9f92', '#327c76']) +
  pines('#1f5554')

const inkHills = () =>
  sky('#efe8d6', '#f8f4e8') +
  circle(370, 215, 40, '#d2543c') +
  birds(200, 220, '#4a5456') +
  ridges(300, 50, ['#d5dad3', '#b1bdb8', '#859896', '#566c6e', '#364a4e'])

/**
 * The first ridge is the far water, behind the boat. The last four are painted after the hull,
 * whose bottom at 422 dips into waves that swing about 418.
 */
const sea = () =>
  sky('#62b6ea', '#bfe6f8', '#fff4d9') +
  sun(400, 200, 34, '#fffbe0') +
  cloud(160, 210, 1.1) +
  cloud(500, 290, 0.8) +
  birds(190, 270, '#2c6690') +
  ridges(380, 4, ['#6cc3e0']) +
  shape('M300 230v150h-78Z', white) +
  shape('M308 256q52 56 58 124h-58Z', '#ff8a65') +
  shape('M216 388h160l-26 34H246Z', '#27466e') +
  ridges(418, 9, ['#45a8d4', '#2f8cc2', '#2372aa', '#1b5a8e'])

/**
 * The same envelope is painted three times, narrowed to 1, 0.63 and 0.26 of its width, which
 * leaves vertical stripes. The scaling works about x = 0, so the shape must stay centred there.
 */
const balloon = (x: number, y: number, size: number, colour: string) =>
  group(
    `translate(${x} ${y}) scale(${size})`,
    line('M-14 62l5 22M14 62l-5 22', '#7a5a44', 1.5),
    box(-11, 82, 22, 16, '#a9744a', { rx: 4 }),
    ...[colour, '#fff8ec', colour].map((fill, at) =>
      shape('M-15 64C-90-10-50-62 0-62S90-10 15 64Z', fill, { transform: `scale(${1 - at * 0.37} 1)` }),
    ),
  )

const balloons = () =>
  sky('#7cc4f0', '#cdeafa', '#fff3dc') +
  cloud(130, 300, 1.2) +
  cloud(470, 180, 1) +
  cloud(400, 400, 0.7) +
  ridges(460, 18, ['#bfe3b4', '#8fd09a', '#5fb683']) +
  balloon(290, 270, 1.15, '#f2705b') +
  balloon(430, 300, 0.55, '#f6bb42') +
  balloon(175, 185, 0.45, '#4aa5a0')

/**
 * Stars take x, y and radius from separate runs of seeds; with a shared seed they would line up.
 * They reach down to 380 at most, and the ridges are painted over the lowest.
 */
const night = () =>
  sky('#101a45', '#33418a', '#9a78b0') +
  times(130, (at) =>
    circle(scatter(at + 1, 600), scatter(at + 300, 380), 0.5 + scatter(at + 700, 12) / 10, '#fff6d8'),
  ) +
  sun(360, 170, 36, '#fff2c4') +
  line('M170 130l70-44', white, 1.4, { opacity: 0.7 }) +
  ridges(390, 28, ['#56508f', '#383a76', '#232a5a']) +
  pines('#111838')

/**
 * Fourteen petals, some 25.7 degrees apart, turn about the flower's centre. Each reaches from 10
 * to 50 away from it, and the heart, of radius 17, is painted last to hide the inner ends.
 */
const flower = (x: number, y: number, size: number, petals: string, heart: string) =>
  group(
    `translate(${x} ${y}) scale(${size})`,
    times(14, (at) => ellipse(0, -30, 8, 20, petals, { transform: `rotate(${(at * 360) / 14})` })),
    circle(0, 0, 17, heart),
  )

/**
 * Returns a function, so that a meadow can stand in `scenes` like the others and is drawn only
 * when asked for. Stems run 400 down from the flower, so even the highest, at 250, passes the
 * lower edge at 600. Stem and leaf come before their own flower and lie under it.
 */
const meadow =
  (petals: string, heart: string, ...colours: string[]) =>
  () =>
    sky(...colours) +
    cloud(150, 170, 1) +
    cloud(470, 150, 0.8) +
    ridges(430, 16, ['#c4e3a8', '#98cf8c', '#6db878']) +
    [
      [60, 380, 0.8],
      [540, 370, 0.85],
      [185, 320, 1],
      [420, 330, 1.05],
      [300, 250, 1.4],
      [240, 450, 0.75],
      [370, 460, 0.8],
    ]
      .map(
        ([x, y, size]) =>
          line(`M${x} ${y}q14 150 0 400`, '#4b9662', 6 * size) +
          shape(`M${x + 5} ${y + 130}q6-52 56-54q-4 48-56 54Z`, '#57a86d') +
          flower(x, y, size, petals, heart),
      )
      .join('')

/**
 * Rays are 15 degrees apart, so 24 close the circle. Even ones run from 16 to 48 with a spark at
 * 58, odd ones from 28 to 66 with a spark at 76. The two ray colours alternate by burst. The roofs
 * come last, in front of the sky, every second one 34 lower.
 */
const fireworks = () =>
  sky('#3a1442', '#8a2447', '#ef8a54') +
  [
    [300, 210, 1.5],
    [170, 330, 0.8],
    [440, 320, 0.9],
    [420, 100, 0.5],
  ]
    .map(([x, y, size], burst) =>
      group(
        `translate(${x} ${y}) scale(${size})`,
        times(24, (at) =>
          group(
            `rotate(${at * 15})`,
            line(`M0 ${16 + (at % 2) * 12}v${32 + (at % 2) * 6}`, ['#ffe29a', '#ffb3a7'][burst % 2], 1.8),
            circle(0, 58 + (at % 2) * 18, 2, white),
          ),
        ),
      ),
    )
    .join('') +
  times(7, (at) =>
    group(
      `translate(${at * 100} ${470 + (at % 2) * 34})`,
      box(-42, 20, 84, 130, '#4a1630'),
      shape('M-64 22q36-6 46-34h36q10 28 46 34Z', '#2e0f24'),
      box(-24, 42, 16, 24, '#ffd27a'),
      box(8, 42, 16, 24, '#ffd27a'),
    ),
  )

/**
 * The first two arguments colour petals and heart; the rest go to `sky`, from the top down.
 */
const sunflowers = meadow('#ffc93c', '#8a5a2b', '#8fd3f0', '#e9f8f5')
const daisies = meadow(white, '#f6bb42', '#f7b8c0', '#fde6d8')

/** In the order of the templates. */
const scenes = [
  dawn,
  inkHills,
  sea,
  sunflowers,
  sea,
  daisies,
  fireworks,
  balloons,
  dawn,
  lake,
  balloons,
  dawn,
  inkHills,
  sunflowers,
  balloons,
  sea,
  night,
  lake,
]

export function drawPosterPicture(path: string): string | undefined {
  // Takes both poster/3img. and poster/tpl3img., in upper or lower case.
  const [, number] = /^poster\/(?:tpl)?(\d+)img\./i.exec(path) ?? []
  // Numbers start at 1. Without a match the index is NaN, and 0 or a number above 18 lies outside
  // the list; each way `scene` is undefined, and so is the result.
  const scene = scenes[Number(number) - 1]
  // Scenes are laid out on 600 by 600; the scale of 3 fills the 1800 square, so both numbers must
  // change together.
  return scene && picture(1800, 1800, group('scale(3)', scene()))
}
