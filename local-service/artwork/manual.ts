/*
 * Draws the manual's banner as SVG and reads its videos from disk. Both functions give undefined
 * for a path or key that isn't theirs.
 */
import { readFileSync } from 'node:fs'
import { box, circle, picture, shape, text } from './svg'

/** The banner of the beginner's manual. */
export function drawManual(path: string): string | undefined {
  if (!path.endsWith('manual/top.png')) return
  return picture(
    750,
    280,
    box(0, 0, 750, 280, '#e6f6f2'),
    circle(600, 150, 170, '#c8eee4'),
    box(490, 75, 200, 135, '#26b293', { rx: 18 }),
    shape('M570 112v62l54-31Z', '#fff'),
    text(60, 130, 50, '#087a62', '快速上手芸栩', { 'text-anchor': 'start', 'font-weight': 600 }),
    text(60, 188, 28, '#414b54', '跟着视频，从开课到上课', { 'text-anchor': 'start' }),
  )
}

/** The manual's videos lie beside this file. */
export function readManualVideo(key: string) {
  // The whole key must match, so nothing but 1.webm to 4.webm can become part of the file path
  // below.
  if (!/^manual\/[1-4]\.webm$/.test(key)) return
  // Reads the whole file at once and blocks meanwhile; a missing file throws.
  return { body: readFileSync(`${import.meta.dirname}/${key}`), type: 'video/webm' }
}
