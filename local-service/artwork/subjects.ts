/*
 * Draws a subject's icon, 300 by 300, as an SVG string on a gradient that its whole group shares.
 * `drawSubject` takes the subject's name from the path and finds the group by the first two
 * characters, which must be a key of `backdrops`; otherwise it gives undefined. Over the gradient
 * it lays the subject's own entry in `icons`, or the group's if there is none. Entries return
 * fragments without an `svg` element, laid out for that 300 square, and run only when their icon
 * is asked for. Larger motifs are functions declared below the table.
 */
import { box, circle, ellipse, group, line, picture, shape, text } from './svg'

const white = '#fff'
const cream = '#fff4df'
const ink = '#3d4450'
const wood = '#c98b53'
const darkWood = '#9c6436'
const red = '#ef6f5e'
const yellow = '#f8c64f'
const green = '#39b58f'
const blue = '#4f8fe0'

/**
 * Counts to the right from `x`, so the caller has to centre the strings: five with a gap of 12
 * span 48, and a start at 126 puts them evenly around 150.
 */
const strings = (x: number, top: number, bottom: number, count: number, gap: number, colour = cream) =>
  Array.from({ length: count }, (_, index) => line(`M${x + index * gap} ${top}V${bottom}`, colour, 2)).join('')

/**
 * The seams are finished fragments laid over the disc. Nothing clips them, so their paths must
 * themselves keep within 78 of the centre, 150 150.
 */
const ball = (fill: string, ...seams: string[]) => circle(150, 150, 78, fill) + seams.join('')

/**
 * The lines cross at 90, 120, 150, 180 and 210 in both directions. Stones are given by
 * coordinates, not by row and column, so they sit on a crossing only if both numbers are among
 * these. A radius of 13 leaves 4 between neighbours.
 */
const board = (stones: [number, number, string][]) =>
  box(68, 68, 164, 164, '#e9bd7d', { rx: 12 }) +
  [90, 120, 150, 180, 210].map((at) => line(`M${at} 90V210M90 ${at}H210`, darkWood, 2)).join('') +
  stones.map(([x, y, colour]) => circle(x, y, 13, colour)).join('')

/**
 * `x` and `y` are the centre of the note's head. The stem and flag reach 46 above it and 26 to its
 * right, which is the room a caller must leave.
 */
const notes = (x: number, y: number, colour = white) =>
  ellipse(x, y, 11, 8, colour, { transform: `rotate(-20 ${x} ${y})` }) + line(`M${x + 10} ${y - 4}v-42l16 8`, colour, 5)

/** By the name of a subject's picture, or by its first two letters for a whole group. */
const icons: Record<string, () => string> = {
  // An entry named by two letters also serves each name of its group that has no drawing of its
  // own. Every key of `backdrops` therefore needs such an entry; the record's type wouldn't show
  // that one is missing, and drawing would fail on the call.
  ym: () =>
    shape(
      'M150 66c52 0 92 34 92 78 0 30-24 44-50 40-18-2-28 8-22 22 8 18-4 32-24 32-48 0-88-38-88-86s40-86 92-86Z',
      cream,
    ) +
    circle(106, 122, 14, red) +
    circle(146, 98, 14, yellow) +
    circle(190, 112, 14, green) +
    circle(98, 166, 14, blue) +
    circle(136, 200, 12, '#8c78dd'),
  'ym-sketch': () =>
    box(84, 62, 132, 176, white, { rx: 8 }) +
    circle(150, 138, 36, '#d7dbe1') +
    shape('M150 102a36 36 0 0 1 0 72c18-14 22-54 0-72Z', '#9ba3ae') +
    line('M106 196h88', '#c3c9d1', 6) +
    group('rotate(38 214 180)', box(206, 110, 18, 96, yellow), shape('M206 206h18l-9 24Z', ink)),
  'ym-children': () =>
    box(70, 78, 160, 144, white, { rx: 10 }) +
    circle(196, 112, 16, yellow) +
    shape('M70 190q40-46 82-8 36-30 78 2v28a10 10 0 0 1-10 10H80a10 10 0 0 1-10-10Z', green) +
    box(104, 146, 42, 36, red) +
    shape('M96 150l29-28 29 28Z', ink),
  'ym-clay': () =>
    shape('M112 92h76c-4 22 26 36 26 72 0 34-28 56-64 56s-64-22-64-56c0-36 30-50 26-72Z', '#d98a5f') +
    ellipse(150, 92, 38, 10, '#a65f3b') +
    line('M92 148q58 20 116 0M88 172q62 20 124 0', cream, 5),
  'ym-photo': () =>
    box(66, 100, 168, 116, ink, { rx: 16 }) +
    box(120, 80, 60, 28, ink, { rx: 8 }) +
    circle(150, 158, 42, white) +
    circle(150, 158, 30, blue) +
    circle(140, 148, 8, white) +
    circle(212, 122, 7, yellow),
  // The brush is drawn upright and then turned around a point on its own handle, so it leans
  // without drifting away. Its tip swings left from about 217 212 to about 183 203, over the
  // sheet, which is why the group comes after the sheet.
  ws: () =>
    box(86, 70, 128, 160, cream, { rx: 6 }) +
    line('M118 118h64M150 102v92q-2 10-16 6M148 146q-16 30-34 40M152 140q14 32 34 46', ink, 11) +
    group(
      'rotate(28 218 140)',
      box(211, 60, 13, 112, wood, { rx: 6 }),
      shape('M208 172h19q2 24-10 40-11-16-9-40Z', ink),
    ),
  // Clothes come before arms and legs, so the limbs are painted over them, and the shoes over the
  // ends of the legs.
  yw: () =>
    circle(158, 82, 18, '#fbd9bd') +
    circle(158, 62, 9, ink) +
    shape('M148 102h22l6 44-34 2Z', white) +
    shape('M140 144h38l36 34q-54 20-108-2Z', '#ffe1ea') +
    line('M150 108q-34-8-48-44M168 108q30 2 50-26', '#fbd9bd', 9) +
    line('M150 180l-6 56M170 180l38 34', '#fbd9bd', 10) +
    line('M144 226l-3 16M204 210l14 12', red, 10),
  'yw-street': () =>
    shape('M80 176c0-30 10-62 14-78h44c2 30 20 40 50 48 28 8 36 18 36 42v14H80Z', white) +
    box(80, 200, 144, 20, red, { rx: 8 }) +
    line('M142 124l24-10M152 138l24-12M166 150l22-14', blue, 6) +
    line('M96 176h40', yellow, 8),
  tw: () =>
    shape('M100 82l50 26 50-26 24 30-26 30v88H102v-88l-26-30Z', white) +
    line('M104 88l62 70M196 88l-60 70', '#cfd6de', 6) +
    box(100, 164, 100, 18, ink, { rx: 4 }) +
    line('M146 178l-20 38M154 178l20 38', ink, 13),
  wt: () =>
    shape('M150 62a58 58 0 0 1 34 105c-8 6-10 14-10 23h-48c0-9-2-17-10-23a58 58 0 0 1 34-105Z', yellow) +
    box(126, 196, 48, 12, white, { rx: 6 }) +
    box(130, 212, 40, 12, white, { rx: 6 }) +
    line('M134 186v-40l16 12 16-12v40', white, 6) +
    line('M62 120H46M238 120h16M82 62L70 50M218 62l12-12', white, 7),
  'wt-robot': () =>
    line('M150 62v30', white, 7) +
    circle(150, 60, 10, red) +
    box(86, 90, 128, 96, white, { rx: 22 }) +
    box(104, 112, 92, 44, ink, { rx: 20 }) +
    circle(130, 134, 9, '#6fe3c8') +
    circle(170, 134, 9, '#6fe3c8') +
    box(110, 194, 80, 42, white, { rx: 12 }) +
    line('M80 128v20M220 128v20', yellow, 12),
  'wt-coding': () =>
    box(64, 78, 172, 118, ink, { rx: 12 }) +
    line('M118 114l-22 22 22 22M182 114l22 22-22 22M160 108l-20 56', '#6fe3c8', 9) +
    shape('M48 204h204l-12 20H60Z', white),
  'wt-speech': () => microphone(cream),
  // The instrument is laid out upright, and the group turns it as a whole, so its parts can be
  // moved as if it stood straight. What shouldn't turn goes outside the group, like the notes
  // beside the flute in the next entry.
  yz: () =>
    group(
      'rotate(-18 150 150)',
      box(108, 56, 84, 190, wood, { rx: 34 }),
      box(118, 72, 64, 158, '#e2ac72', { rx: 26 }),
      strings(126, 80, 222, 5, 12),
      line('M120 120h60M120 170h60', darkWood, 5),
    ),
  'yz-flute': () =>
    group(
      'rotate(-32 150 150)',
      box(52, 138, 200, 24, '#d9b566', { rx: 12 }),
      [96, 132, 152, 172, 192, 212].map((x) => circle(x, 150, 5, darkWood)).join(''),
      line('M72 140v20M116 140v20M232 140v20', red, 5),
    ) + notes(196, 208),
  'yz-2hu': () =>
    line('M164 62l-18 140', darkWood, 9) +
    line('M154 82l26 6M152 98l26 6', darkWood, 7) +
    shape('M112 188l60 6-6 42-56-6Z', wood) +
    line('M170 92l-6 102', cream, 2) +
    line('M212 84q-4 70-66 112', yellow, 5),
  'yz-pipa': () =>
    group(
      'rotate(22 150 150)',
      box(141, 48, 18, 80, darkWood, { rx: 6 }),
      shape('M150 96c20 34 50 54 50 92 0 34-22 52-50 52s-50-18-50-52c0-38 30-58 50-92Z', '#e2ac72'),
      strings(141, 60, 210, 4, 6),
      line('M130 212h40', darkWood, 7),
      line('M134 56h-14M166 56h14M134 70h-14M166 70h14', darkWood, 6),
    ),
  // `piano` and the other motifs can be named here before they appear, because function
  // declarations are hoisted. `guitar` takes its colours from the caller, so two instruments share
  // one outline.
  yx: () => piano(),
  'yx-violin': () => bowed(),
  'yx-guitar': () => guitar(wood, '#e2ac72'),
  'yx-ukulele': () => guitar('#3f9fb5', '#7fd0dd'),
  'yx-drumset': () =>
    circle(150, 166, 58, white) +
    circle(150, 166, 58, 'none', { stroke: red, 'stroke-width': 12 }) +
    ellipse(88, 122, 32, 10, yellow) +
    ellipse(212, 122, 32, 10, yellow) +
    line('M88 126l-8 100M212 126l8 100', white, 5) +
    line('M112 70l36 46M188 70l-36 46', wood, 8),
  'yx-saxophone': () =>
    line('M120 76l26 6v92q2 40 34 38 26-4 24-42', yellow, 24) +
    shape('M184 156h44l-8 22h-28Z', '#e5a92f') +
    [112, 134, 156, 178].map((y) => circle(146, y, 6, white)).join('') +
    notes(214, 112),
  ys: () => microphone(white) + notes(212, 130),
  // Each stone is on a crossing of `board`, and no crossing is taken twice; a second stone would
  // hide the first.
  wq: () =>
    board([
      [120, 120, ink],
      [150, 150, white],
      [180, 120, ink],
      [120, 180, white],
      [150, 120, white],
      [180, 180, ink],
    ]),
  'wq-chinesechess': () => chessman(120, 128, red, '帅') + chessman(182, 174, ink, '将'),
  'wq-chess': () =>
    shape(
      'M110 218h88l-8-24H118ZM122 190c0-36 22-40 22-64l-30 14-12-16 40-48 8-16 12 14c26 10 34 40 30 76 0 16-4 28-8 40Z',
      white,
    ) + circle(150, 98, 5, ink),
  // The straight seams run from 72 to 228, the full diameter. The curved ones start 56 and 54 away
  // from the centre, which is about 77.8 in a straight line and so just inside the rim of 78.
  tq: () => ball('#f0924a', line('M150 72v156M72 150h156M94 96q42 54 0 108M206 96q-42 54 0 108', ink, 5)),
  'tq-football': () =>
    ball(
      white,
      shape('M150 116l32 24-12 38h-40l-12-38Z', ink),
      line('M150 116V74M182 140l40-14M170 178l24 36M130 178l-24 36M118 140l-40-14', ink, 5),
    ),
  'tq-volleybal': () =>
    ball(
      white,
      line(
        'M150 150q0-50 44-64M150 150q-46-18-74 22M150 150q28 40-4 78M170 78q-50 6-54 66M222 172q-42 30-86 8M98 208q-6-40 34-66',
        blue,
        5,
      ),
    ),
  'tq-tennis': () => ball('#cfe04f', line('M92 98q48 52 0 104M208 98q-48 52 0 104', white, 7)),
  'tq-badminton': () =>
    group(
      'rotate(30 150 150)',
      shape('M104 66h92l-24 96h-44Z', white),
      line('M128 70l10 88M150 68v90M172 70l-10 88M112 98h76', '#cfd6de', 4),
      shape('M124 162h52v14a26 26 0 0 1-52 0Z', red),
    ),
  'tq-pingpong': () =>
    group(
      'rotate(-38 140 150)',
      circle(140, 128, 56, red),
      box(128, 178, 24, 64, wood, { rx: 8 }),
      line('M92 158q48 24 96 0', wood, 10),
    ) + circle(216, 104, 17, white),
  // The waves follow the swimmer, so they wash over whatever they meet. In their path each pair
  // after `t` mirrors the curve before it, which makes crests and troughs alternate without
  // further control points. The steps add up to 184, from 58 to 242.
  tt: () =>
    circle(178, 108, 20, '#fbd9bd') +
    shape('M158 102a20 20 0 0 1 40 0Z', red) +
    line('M82 148l50-32 44 36', '#fbd9bd', 17) +
    [172, 198, 224].map((y) => line(`M58 ${y}q16-16 32 0t32 0 32 0 32 0 32 0 24 0`, white, 9)).join(''),
  'tt-yoga': () =>
    circle(150, 88, 20, '#fbd9bd') +
    shape('M132 114h36l6 58h-48Z', white) +
    line('M134 122q-52 24-36 56M166 122q52 24 36 56', '#fbd9bd', 11) +
    shape('M72 206c20-38 56-38 78-22 22-16 58-16 78 22q-78 26-156 0Z', blue),
  // The pages mirror each other around 150, from 58 to 242, and so do their lines of writing: a
  // change on one side needs its counterpart on the other. The red bookmark comes last, to lie
  // over the right page.
  ww: () =>
    shape('M150 96q-40-24-92-14v122q52-10 92 14 40-24 92-14V82q-52-10-92 14Z', white) +
    line('M150 96v122', '#cfd6de', 5) +
    line(
      'M82 112q24-2 44 6M82 138q24-2 44 6M82 164q24-2 44 6M218 112q-24-2-44 6M218 138q-24-2-44 6M218 164q-24-2-44 6',
      '#c3c9d1',
      6,
    ) +
    shape('M186 78h22v54l-11-10-11 10Z', red),
}

/**
 * `x` and `y` are the centre of the piece. Text stands on its baseline, so the name is set 16
 * lower to look centred. The two pieces of `wq-chinesechess` are about 77 apart, less than the 92
 * of a diameter, so the one drawn later overlaps the other.
 */
function chessman(x: number, y: number, colour: string, name: string): string {
  return (
    circle(x, y, 46, '#f0cf9b') +
    circle(x, y, 37, 'none', { stroke: colour, 'stroke-width': 4 }) +
    text(x, y + 16, 44, colour, name, { 'font-weight': 600 })
  )
}

/**
 * `colour` reaches only the capsule; the grille and the stand keep theirs. The bow hangs down to
 * 190, and the stem goes on from 192 to the foot.
 */
function microphone(colour: string): string {
  return (
    box(122, 62, 56, 100, colour, { rx: 28 }) +
    line('M134 96h32M134 116h32', '#c3c9d1', 5) +
    line('M100 132q0 58 50 58t50-58M150 192v32M120 228h60', yellow, 9)
  )
}

function piano(): string {
  // Keys 22 wide at steps of 24 leave gaps of 2. Seven of them run from 67 to 233, which keeps 11
  // free on both sides of the case.
  const keys = [0, 1, 2, 3, 4, 5, 6].map((key) => box(67 + key * 24, 128, 22, 92, white, { rx: 3 }))
  // 2 and 6 are left out, as a piano has no black key after the third and seventh white key of an
  // octave. The first spans 82 to 96 and so straddles the gap at 89 to 91. These keys are joined
  // in after the white ones, or they would be hidden.
  const blackKeys = [0, 1, 3, 4, 5].map((key) => box(82 + key * 24, 128, 14, 54, ink, { rx: 2 }))
  return (
    box(56, 82, 188, 146, '#2f3540', { rx: 12 }) + line('M72 108h156', yellow, 4) + keys.join('') + blackKeys.join('')
  )
}

/**
 * The bow is a line outside the group: it keeps its own slant instead of turning with the violin,
 * and it lies across the strings because it is added last.
 */
function bowed(): string {
  return (
    group(
      'rotate(28 150 150)',
      box(142, 44, 16, 90, ink, { rx: 5 }),
      shape(
        'M150 108c26 0 38 16 34 34-4 14-4 20 4 32 14 26-4 56-38 56s-52-30-38-56c8-12 8-18 4-32-4-18 8-34 34-34Z',
        '#c8693a',
      ),
      strings(144, 60, 204, 3, 6),
      line('M134 204h32M128 156q-8 12 0 26M172 156q8 12 0 26', ink, 5),
    ) + line('M84 84l124 132', cream, 5)
  )
}

/**
 * `top` is a slightly smaller outline over `body`, so a rim of the body's colour stays visible.
 * The hole precedes the strings, which cross it at 143, 150 and 157 and end at 212, on the dark
 * bar of the bridge.
 */
function guitar(body: string, top: string): string {
  return group(
    'rotate(32 150 150)',
    box(140, 38, 20, 110, darkWood, { rx: 4 }),
    shape(
      'M150 118c26 0 36 16 32 32-4 14 0 20 8 30 14 28-4 58-40 58s-54-30-40-58c8-10 12-16 8-30-4-16 6-32 32-32Z',
      body,
    ),
    shape(
      'M150 128c18 0 25 10 22 22-4 16 2 24 8 34 10 22-4 44-30 44s-40-22-30-44c6-10 12-18 8-34-3-12 4-22 22-22Z',
      top,
    ),
    circle(150, 168, 15, ink),
    strings(143, 46, 212, 3, 7),
    line('M134 212h32', ink, 6),
  )
}

/**
 * Decides which groups exist: without a pair here, a name isn't drawn even if `icons` has an entry
 * for it. The first colour is the start of the gradient at the top left, the second its end at the
 * bottom.
 */
const backdrops: Record<string, [string, string]> = {
  ym: ['#ffb48f', '#f58a7b'],
  ws: ['#8fb9a8', '#5f9384'],
  yw: ['#f6a5c0', '#dd7ba6'],
  tw: ['#7fa7dc', '#5a7fc2'],
  wt: ['#6cc9d6', '#4a9fc4'],
  yz: ['#8ccf9f', '#54a884'],
  yx: ['#a99be8', '#7f78d2'],
  ys: ['#f9a184', '#e8728a'],
  wq: ['#b5c78b', '#87a565'],
  tq: ['#7bd0b4', '#3fa996'],
  tt: ['#74c2f0', '#4a94dc'],
  ww: ['#f5c46e', '#e89c56'],
}

/** A subject's own drawing, or its group's: some subjects differ from their group by the picture alone. */
export function drawSubject(path: string): string | undefined {
  // For a file called `yx-violin.png`, `name` is `yx-violin` and `folder`, despite its name, is
  // `yx`, the first two characters. The directory in between may be any single word and has no
  // effect on the drawing. Without a match both are undefined.
  const [, name, folder] = /^subject_icon\/\w+\/((\w\w)[^./]*)\./.exec(path) ?? []
  // Past this check `folder` is sure to have a pair of colours, on which the next line relies.
  if (!Object.hasOwn(backdrops, folder ?? '')) return
  const [light, dark] = backdrops[folder]
  // The order is that of painting: gradient, two faint circles, then the drawing. A name without
  // an entry, say `yx-cello`, would get the piano of `yx` on the same backdrop.
  return picture(
    300,
    300,
    `<linearGradient id="wash" x2="0.6" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>`,
    box(0, 0, 300, 300, 'url(#wash)'),
    circle(246, 44, 70, white, { opacity: 0.1 }) + circle(40, 270, 90, white, { opacity: 0.1 }),
    (Object.hasOwn(icons, name) ? icons[name] : icons[folder])(),
  )
}
