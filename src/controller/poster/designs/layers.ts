/** What posters are made of. Every poster is drawn on a sheet of the same size, and only scaled for the screen. */

import type { CSSProperties as Style } from 'vue'
import type { PosterContent } from '../posterContent'

export const sheet = { width: 700, height: 1110 }
/** The sheet's own font size, which those of its layers are parts of. */
export const baseFont = 100

type Box = [left: number, top: number, width: number, height: number]
type Sides = [width: number, height: number]

export interface Layer {
  kind: 'image' | 'block' | 'code'
  /** An image's address, or a block's text. */
  content: string
  style: Style
  /** It is left out where the institution has no QR code. */
  needsCode?: boolean
}

export interface Design {
  /** The box of the automatic crop, in hundredths of the page's width. */
  box: Sides
  /** The shape of the teacher's own crop, where it isn't the box's. */
  ratio?: Sides
  /** The file of the picture that it starts with. */
  picture: string
  /** The text that it starts with; otherwise the teacher's stored one. */
  text?: string
  ground: string
  /** From the bottom up. */
  layers(poster: PosterContent): Layer[]
}

function layer(kind: Layer['kind'], content: string, [left, top, width, height]: Box, style: Style = {}): Layer {
  const place = { left: `${left}px`, top: `${top}px`, width: `${width}px`, height: `${height}px` }
  return { kind, content, style: { ...place, ...style } }
}

export const whole: Box = [0, 0, sheet.width, sheet.height]
export const white = '#fff'

export const serif: Style = { fontFamily: '"Songti SC", "Noto Serif CJK SC", Georgia, serif', fontWeight: 600 }
export const bold: Style = { fontWeight: 700 }
export const centred: Style = { textAlign: 'center' }
export const right: Style = { textAlign: 'right' }
export const upright: Style = { writingMode: 'vertical-rl', letterSpacing: '0.15em' }
export const raised: Style = { boxShadow: '0 14px 36px rgb(0 0 0 / 18%)' }
/** Line breaks and runs of blanks are dropped. */
export const runOn: Style = { whiteSpace: 'normal' }
export const rounded = (radius: number): Style => ({ borderRadius: `${radius}px` })
export const turned = (degrees: number): Style => ({ transform: `rotate(${degrees}deg)` })

const merged = (styles: Style[]): Style => Object.assign({}, ...styles)

export const picture = (address: string, box: Box, ...styles: Style[]) => layer('image', address, box, merged(styles))

export const ornament = (name: string, box: Box, ...styles: Style[]) =>
  picture(`/img/haiBao/${name}.svg`, box, { objectFit: 'contain' }, ...styles)

export const logo = (address: string, left: number, top: number, side: number) =>
  picture(address, [left, top, side, side], rounded(side), { border: `3px solid ${white}`, background: white })

export const plate = (box: Box, background: string, ...styles: Style[]) =>
  layer('block', '', box, merged([{ background }, ...styles]))

export const outline = (box: Box, colour: string, width = 2, ...styles: Style[]) =>
  plate(box, 'none', { border: `${width}px solid ${colour}` }, ...styles)

/** Darkens the foot of a picture, so that white words read on any. */
export const shade = (box: Box) => plate(box, 'linear-gradient(transparent, rgb(12 20 40 / 78%))')

/** Running text; what doesn't fit is hidden. */
export const words = (text: string, box: Box, size: number, color: string, ...styles: Style[]) =>
  layer('block', text, box, merged([{ fontSize: `${size / baseFont}em`, color }, ...styles]))

/** About as wide as the text at a size of 1. */
const widthOf = (text: string) => [...text].reduce((width, letter) => width + (letter < '\u2000' ? 0.65 : 1), 0)

/** One line, in the middle of its box's height. A long one is smaller. */
export function label(text: string, box: Box, size: number, color: string, ...styles: Style[]) {
  const fitting = Math.min(size, box[2] / widthOf(text))
  return words(text, box, fitting, color, { lineHeight: box[3] / fitting, whiteSpace: 'pre' }, ...styles)
}

export const withCode = (shown: Layer): Layer => ({ ...shown, needsCode: true })

export const code = (left: number, top: number, side: number) =>
  withCode(layer('code', '', [left, top, side, side], rounded(8)))

export const captionedCode = (left: number, top: number, side: number, colour: string) => [
  code(left, top, side),
  withCode(label('长按识别二维码', [left - 20, top + side + 2, side + 40, 30], 19, colour, centred)),
]
