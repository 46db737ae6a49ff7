/*
 * Draws portraits as SVG from small records of hair, clothes and features. `person` layers the
 * shapes of one record, and `draw` puts them on a coloured ground, while `figure` hands them out
 * without it. `drawPortrait` finds the record for a path, first among the numbered teachers, then
 * by file name. Further names are added to the table of faces once, while the module loads.
 */
import { box, circle, ellipse, line, picture, shape } from './svg'

/**
 * SVG paints in document order, so hair comes in two parts: `behind` is painted before clothes and
 * head, `front` after the head.
 */
interface Hair {
  behind?: string
  front: string
}

/**
 * These outlines share the head's coordinates. The three front ones start and end just outside its
 * sides, at 57 and 143 or 56 and 144, level with the ears, so no skin shows beside the hair.
 */
const fringe = 'M57 98C50 52 74 36 100 36s50 16 43 62c-3-14-8-22-14-28-20 8-42 8-58 0-6 6-11 14-14 28Z'
const parted = 'M57 98C50 52 74 36 100 36s50 16 43 62c-3-16-10-26-18-32-14 4-36 2-50-8-8 10-15 24-18 40Z'
const bowl = 'M56 100C48 50 74 34 100 34s52 16 44 66l-5-20c-26 8-52 8-78 0Z'
const flowing = 'M52 96C46 46 72 30 100 30s54 16 48 66c-2 24 2 40 6 54H46c4-14 8-30 6-54Z'

/**
 * `satisfies` checks each entry yet keeps the literal keys, so `Face.hair` accepts only the styles
 * listed here. A plain `Record<string, …>` annotation would let any string through.
 */
const hairs = {
  short: (colour: string): Hair => ({ front: shape(fringe, colour) }),
  parted: (colour: string): Hair => ({ front: shape(parted, colour) }),
  bowl: (colour: string): Hair => ({ front: shape(bowl, colour) }),
  spiky: (colour: string): Hair => ({
    front: shape(
      'M57 98C54 76 56 62 62 52l-4-12 14 4 6-14 12 8 12-12 8 12 14-6 4 14 14-2-4 14c5 10 7 24 4 40-3-14-8-22-14-28-20 8-42 8-58 0-6 6-10 12-13 28Z',
      colour,
    ),
  }),
  long: (colour: string): Hair => ({ behind: shape(flowing, colour), front: shape(parted, colour) }),
  bob: (colour: string): Hair => ({
    behind: shape('M50 96C46 46 72 30 100 30s54 16 50 66c0 14 2 24 2 32-12 8-92 8-104 0 0-8 2-18 2-32Z', colour),
    front: shape(bowl, colour),
  }),
  // The tails lie at 42 and 158, mirrored about the middle at 100, and each tie sits 9 further in,
  // at 51 and 149.
  pigtails: (colour: string): Hair => ({
    behind: [42, 158]
      .map((x) => ellipse(x, 104, 15, 26, colour) + circle(x === 42 ? 51 : 149, 82, 6, '#ef6f6c'))
      .join(''),
    front: shape(fringe, colour),
  }),
  // The tail is turned about its own centre, 148 62, so the rotation tilts it without moving it.
  // Change both pairs of numbers together.
  ponytail: (colour: string): Hair => ({
    behind: ellipse(148, 62, 16, 30, colour, { transform: 'rotate(-28 148 62)' }) + circle(137, 47, 7, '#f2b33d'),
    front: shape(parted, colour),
  }),
  bun: (colour: string): Hair => ({ behind: circle(100, 30, 17, colour), front: shape(fringe, colour) }),
  // Circles round the crown, painted behind the head, so that only their outer parts stand out as
  // curls.
  curly: (colour: string): Hair => ({
    behind: [
      [58, 66],
      [66, 48],
      [82, 37],
      [100, 33],
      [118, 37],
      [134, 48],
      [142, 66],
      [145, 84],
      [55, 84],
    ]
      .map(([x, y]) => circle(x, y, 15, colour))
      .join(''),
    front: shape(fringe, colour),
  }),
  // Two tufts that leave the crown bare. Closing the first returns the pen to 56 96, so the
  // relative move by 88 starts the second at 144 96, its mirror image.
  thin: (colour: string): Hair => ({
    front: shape('M56 96c-5-18 0-34 10-42-2 12-4 26-10 42Zm88 0c5-18 0-34-10-42 2 12 4 26 10 42Z', colour),
  }),
} satisfies Record<string, (colour: string) => Hair>

interface Face {
  /**
   * Used by `draw` only; `figure` leaves it out.
   */
  backdrop: string
  clothes: string
  hair: keyof typeof hairs
  /**
   * Colours the brows and the moustache as well as the hair; without it they are black.
   */
  colour?: string
  /** Children have rounder cheeks and larger eyes. */
  child?: boolean
  glasses?: boolean
  moustache?: boolean
  /**
   * Filled lips take the place of the drawn smile, so a face has one or the other.
   */
  lips?: boolean
}

const black = '#3a3230'
const brown = '#6b4632'
const grey = '#b9bcc2'
const skin = '#fbd9bd'

/** Head and shoulders, 200 by 200. */
function person({ clothes, hair, colour = black, child, glasses, moustache, lips }: Face): string {
  // The list below runs from back to front: rear hair, clothes, neck, ears, head, front hair, then
  // the features. Moving the head after `front` would cover the fringe, and the glasses come last
  // so that their rims lie over eyes and cheeks.
  const { behind = '', front } = hairs[hair](colour)
  // A child's eyes have a radius of 5 instead of 4; the head is also 3 shorter in its vertical
  // radius, which makes it rounder, and the brows are shorter.
  const eye = child ? 5 : 4
  return [
    behind,
    shape('M28 200c2-36 30-50 56-52h32c26 2 54 16 56 52Z', clothes),
    shape('M84 126h32v22c0 14-32 14-32 0Z', '#f0c3a2'),
    circle(58, 98, 9, skin) + circle(142, 98, 9, skin),
    ellipse(100, 94, 42, child ? 43 : 46, skin),
    front,
    circle(84, 98, eye, black) + circle(116, 98, eye, black),
    line(child ? 'M78 87q5-3 10 0M112 87q5-3 10 0' : 'M76 86q8-4 15 0M109 86q7-4 15 0', colour, 2.5),
    ellipse(73, 111, 7, 5, '#f6b4a0', { opacity: 0.7 }) + ellipse(127, 111, 7, 5, '#f6b4a0', { opacity: 0.7 }),
    lips ? shape('M90 118q10 3 20 0-3 9-10 9t-10-9Z', '#d9596a') : line('M90 118q10 9 20 0', '#b5604c', 3.5),
    moustache ? shape('M84 115q16-10 32 0-8 3-16 0-8 3-16 0Z', colour) : '',
    glasses
      ? circle(84, 98, 12, 'none', { stroke: '#55606b', 'stroke-width': 3 }) +
        circle(116, 98, 12, 'none', { stroke: '#55606b', 'stroke-width': 3 }) +
        line('M96 97q4-3 8 0', '#55606b', 3)
      : '',
  ].join('')
}

const draw = (face: Face) => picture(200, 200, box(0, 0, 200, 200, face.backdrop), person(face))

const mint = '#cdeee5'
const sky = '#cfe5fb'
const peach = '#fde0cf'
const lemon = '#fdeebb'
const lilac = '#e3dcf8'
const rose = '#fbd7de'

/** Portraits by the name of their file, in whatever folder it lies. */
const faces: Record<string, Face> = {
  boy01: { backdrop: sky, clothes: '#f2b33d', hair: 'bowl', child: true },
  boy02: { backdrop: mint, clothes: '#4f8fe0', hair: 'short', colour: brown, child: true },
  boy03: { backdrop: lemon, clothes: '#26b293', hair: 'spiky', child: true },
  boy04: { backdrop: lilac, clothes: '#ef7f5a', hair: 'parted', child: true, glasses: true },
  girl01: { backdrop: rose, clothes: '#f2b33d', hair: 'pigtails', colour: brown, child: true },
  girl02: { backdrop: lemon, clothes: '#ef6f8c', hair: 'bob', child: true },
  girl03: { backdrop: sky, clothes: '#8c78dd', hair: 'ponytail', colour: brown, child: true },
  girl04: { backdrop: mint, clothes: '#ef7f5a', hair: 'long', child: true },
  man01: { backdrop: sky, clothes: '#4a6a8f', hair: 'short' },
  man02: { backdrop: mint, clothes: '#3f7f73', hair: 'parted', glasses: true },
  woman02: { backdrop: rose, clothes: '#d9596a', hair: 'long', colour: brown, lips: true },
  woman04: { backdrop: lemon, clothes: '#8c78dd', hair: 'bob', lips: true },
  grandpa01: { backdrop: sky, clothes: '#7b8794', hair: 'thin', colour: grey, moustache: true },
  grandpa02: { backdrop: lemon, clothes: '#5d7a63', hair: 'short', colour: grey, glasses: true },
  grandma01: { backdrop: lilac, clothes: '#b9707f', hair: 'bun', colour: grey },
  grandma02: { backdrop: peach, clothes: '#7d6aa8', hair: 'curly', colour: grey, glasses: true },
  aunt: { backdrop: peach, clothes: '#3f9fb5', hair: 'ponytail', lips: true },
  uncle: { backdrop: lemon, clothes: '#4f8fe0', hair: 'spiky' },
}
/**
 * More file names for portraits that exist already. Each value must be a key of `faces`: the loop
 * below would store undefined for an unknown one, and drawing that name would throw.
 */
const sameFaces = {
  female: 'woman04',
  male: 'man01',
  father: 'man02',
  mother: 'woman02',
  grandfather: 'grandpa01',
  grandfather2: 'grandpa02',
  grandmother: 'grandma01',
  grandmother2: 'grandma02',
  gege: 'boy03',
  didi: 'boy01',
  jiejie: 'girl03',
  meimei: 'girl01',
}
// Runs once at load, before any lookup. Both names then hold the same record, so a change to one
// would show under the other.
for (const [name, other] of Object.entries(sameFaces)) faces[name] = faces[other]

/** The person of a portrait without its backdrop, for scenes. */
export const figure = (name: string) => person(faces[name] ?? teachers[0])

/**
 * The first entry also serves `figure` for a name that it doesn't know. `figure` stands above this
 * constant and reads it only when called, so it can't be called before the module has finished
 * loading.
 */
const teachers: Face[] = [
  { backdrop: mint, clothes: '#2f4858', hair: 'bob', colour: brown, lips: true },
  { backdrop: sky, clothes: '#ef7f5a', hair: 'long', glasses: true, lips: true },
  { backdrop: lemon, clothes: '#26b293', hair: 'parted' },
  { backdrop: rose, clothes: '#8c78dd', hair: 'ponytail', colour: brown, lips: true },
  { backdrop: lilac, clothes: '#4f8fe0', hair: 'short', glasses: true },
  { backdrop: peach, clothes: '#3f7f73', hair: 'bun', lips: true },
  { backdrop: sky, clothes: '#4a4a55', hair: 'spiky', colour: brown },
  { backdrop: mint, clothes: '#d9596a', hair: 'long', colour: brown, lips: true },
]

/**
 * Gives undefined for a path that names no portrait, so that `drawArtwork` goes on to the next
 * drawer.
 */
export function drawPortrait(path: string): string | undefined {
  const teacher = /^headIco\/teacher\/(\d+)\./.exec(path)
  // Numbers start at 1 and wrap round. With eight teachers, 1 gives (1 + 7) % 8 = 0, the first; 8
  // gives 7, the last; 9 gives 0 again. Adding the length before taking 1 off keeps the index from
  // going negative, so 0 gives the last one.
  if (teacher) return draw(teachers[(Number(teacher[1]) + teachers.length - 1) % teachers.length])
  const name = /([^/]+)\.\w+$/.exec(path)?.[1] ?? ''
  // `hasOwn` keeps a file called constructor.png from finding what every object inherits. Only the
  // part after the last slash and before the ending counts, so any folder with boy01.png leads to
  // the same child.
  return Object.hasOwn(faces, name) ? draw(faces[name]) : undefined
}
