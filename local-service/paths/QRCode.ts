/*
 * Draws a link as a QR code in SVG and returns it as a PNG data URL, for the caller to show
 * directly.
 */
import sharp from 'sharp'
import { renderSVG } from 'uqr'
import { type Actions, Refused } from '../context'

const mostBytes = 2000

export default {
  async create({ htmLink }) {
    // The limit counts UTF-8 bytes, in which a Chinese character usually takes three.
    if (!htmLink || Buffer.byteLength(htmLink) > mostBytes) throw new Refused('该链接无法生成二维码')
    const drawing = Buffer.from(renderSVG(htmLink, { ecc: 'M', border: 4 }))
    return `data:image/png;base64,${(await sharp(drawing).png().toBuffer()).toString('base64')}`
  },
} satisfies Actions<'QRCode'>
