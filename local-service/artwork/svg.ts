/**
 * Builds SVG as plain strings. The helpers all write their element through `tag`, and because the
 * result is a string, elements are nested by passing them as children and set side by side with
 * `+`. Where a helper takes `more`, it is spread last and so overrides the helper's own
 * attributes.
 */
export type Attributes = Record<string, string | number | undefined>

/** One SVG element; numbers and texts come from this folder only, so nothing needs escaping. */
export function tag(name: string, attributes: Attributes, ...children: string[]): string {
  // Leaves out undefined values only; a 0 is written.
  const written = Object.entries(attributes)
    .filter(([, value]) => value !== undefined)
    .map(([attribute, value]) => ` ${attribute}="${value}"`)
  return `<${name}${written.join('')}>${children.join('')}</${name}>`
}

export const circle = (cx: number, cy: number, r: number, fill: string, more: Attributes = {}) =>
  tag('circle', { cx, cy, r, fill, ...more })

export const ellipse = (cx: number, cy: number, rx: number, ry: number, fill: string, more: Attributes = {}) =>
  tag('ellipse', { cx, cy, rx, ry, fill, ...more })

export const box = (x: number, y: number, width: number, height: number, fill: string, more: Attributes = {}) =>
  tag('rect', { x, y, width, height, fill, ...more })

export const shape = (d: string, fill: string, more: Attributes = {}) => tag('path', { d, fill, ...more })

/**
 * `d` is path data, not a pair of points, so one call can draw several separate strokes.
 */
export const line = (d: string, stroke: string, width: number, more: Attributes = {}) =>
  tag('path', {
    d,
    fill: 'none',
    stroke,
    'stroke-width': width,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
    ...more,
  })

/**
 * `y` is the baseline, and `x` the middle of the text unless `more` sets another anchor.
 */
export const text = (x: number, y: number, size: number, fill: string, content: string, more: Attributes = {}) =>
  tag(
    'text',
    {
      x,
      y,
      fill,
      'font-size': size,
      'text-anchor': 'middle',
      'font-family': 'PingFang SC, Noto Sans CJK SC, sans-serif',
      ...more,
    },
    content,
  )

export const group = (transform: string, ...children: string[]) => tag('g', { transform }, ...children)

/**
 * The view box equals the size, so one unit is one pixel at natural size.
 */
export const picture = (width: number, height: number, ...children: string[]) =>
  tag('svg', { xmlns: 'http://www.w3.org/2000/svg', width, height, viewBox: `0 0 ${width} ${height}` }, ...children)
