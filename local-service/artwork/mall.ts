/*
 * Draws the mall's goods as SVG. Each item has a title, its selling points and a function that
 * draws it in a given colour on a common grid. `drawGoods` reads item and view from the path, then
 * moves and scales that drawing into a banner, a sheet of reasons or a single picture.
 */
import { box, circle, group, line, picture, shape, text } from './svg'

const ink = '#3b4550'
const colours = ['#26b293', '#f0a12e', '#ef6f8c']

/** Each is drawn on a grid of 200, in a colour. */
const goods: Record<string, { title: string; reasons: string[]; draw: (colour: string) => string[] }> = {
  apron: {
    title: '儿童防水绘画围裙',
    reasons: ['防水面料，颜料一擦就净', '系带可调，4至12岁都合身', '可印机构名称，统一又好看'],
    // The parts come as a list, back to front, and `at` spreads them into one group.
    draw: (colour) => [
      line('M76 58q0-44 24-44t24 44M54 104q-26 4-32 30M146 104q26 4 32 30', ink, 5),
      shape('M72 54h56q2 38 22 48v72q0 12-12 12H62q-12 0-12-12v-72q20-10 22-48Z', colour),
      box(72, 124, 56, 38, '#fff', { rx: 9, opacity: 0.85 }),
      circle(100, 86, 11, '#fff'),
    ],
  },
  bag: {
    title: '帆布画具手提袋',
    reasons: ['加厚帆布，结实耐洗', '装得下八开画纸', '开学礼、续费礼都合适'],
    draw: (colour) => [
      line('M72 76q0-56 28-56t28 56', ink, 6),
      shape('M44 68h112l10 104q0 12-12 12H46q-12 0-12-12Z', colour),
      circle(100, 126, 28, '#fff', { opacity: 0.85 }),
      line('M88 130q12 14 24 0', colour, 5),
    ],
  },
}

/** mall/GOODS/0.png shows the goods in a colour; "cover" is its banner, "reasons" says what speaks for it. */
export function drawGoods(path: string): string | undefined {
  // The pattern isn't tied to the start, so folders may precede `mall/`. It names the goods
  // itself, so a new entry in `goods` has to be added here too.
  const [, name, view] = /mall\/(apron|bag)\/(cover|reasons|[0-2])\.png$/.exec(path) ?? []
  if (!name) return
  const { title, reasons, draw } = goods[name]
  const at = (place: string, colour = colours[0]) => group(place, ...draw(colour))
  // At 1.3 the grid is 260 wide and runs from 460 to 720, centred on the pale circle at 590.
  if (view === 'cover') {
    return picture(
      750,
      340,
      box(0, 0, 750, 340, '#fff2de'),
      circle(590, 180, 150, '#ffe2b4'),
      at('translate(460 40) scale(1.3)'),
      text(240, 150, 46, ink, title, { 'font-weight': 700 }),
      box(110, 190, 260, 60, '#c92a32', { rx: 30 }),
      text(240, 231, 30, '#fff', '千人团 限时拼单'),
    )
  }
  // One item in each colour, 210 apart: they start at 65, 275 and 485, and the last ends at 685,
  // which leaves 65 on either side.
  if (view === 'reasons') {
    return picture(
      750,
      620,
      box(0, 0, 750, 620, '#e6f6f2'),
      ...colours.map((colour, index) => at(`translate(${65 + index * 210} 50)`, colour)),
      text(375, 340, 44, ink, title, { 'font-weight': 700 }),
      ...reasons.map((reason, index) => text(375, 420 + index * 62, 32, ink, reason)),
    )
  }
  // Only 0, 1 or 2 can arrive here, one for each colour; a fourth colour would need a wider range
  // in the pattern. At 2.1 the item is 420 wide and leaves 90 all round.
  const colour = colours[Number(view)]
  const ground = [box(0, 0, 600, 600, '#f7f4ee'), circle(300, 300, 250, colour, { opacity: 0.14 })]
  return picture(600, 600, ...ground, at('translate(90 90) scale(2.1)', colour))
}
