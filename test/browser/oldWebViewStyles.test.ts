import { readdirSync, readFileSync } from 'node:fs'
import { expect, inject, test } from 'vitest'

/**
 * What Chrome 88 or iOS 15 doesn't know, and would show wrongly. What only polishes may be missing there, and isn't
 * listed: `text-wrap`, `accent-color`, `scrollbar-width`, `overscroll-behavior`.
 */
const values = [
  /\b\d+(cq(w|h|i|b|min|max)|[dsl]v(w|h|i|b|min|max)|r?lh)(?![\w.-])/,
  /\b(color-mix|light-dark|oklch|oklab|hwb)\(/,
  /\b(rgb|hsl)\(from /,
]
const rules = [
  /:(has|focus-visible|modal|popover-open|user-invalid|dir)\b/,
  /:nth-(last-)?child\([^)]* of /,
  /@(container|layer|scope|property|starting-style)\b/,
  /@media[^{]*[<>]/,
  /[{;]\s*&/,
  /[{;](rotate|scale|translate|container[-\w]*|field-sizing|anchor-name|white-space-collapse):/,
  /[{;]overflow[-\w]*:[^;}]*\bclip\b/,
  /[{;]contain-intrinsic-[-\w]+:auto/,
  // In a flex box only `flex-start` and `flex-end` are known, and they serve a grid as well.
  /[{;](align|justify|place)-\w+:([\w-]+ )?(safe|start|end)\b/,
  /:subgrid\b/,
  /[:( ](round|mod|rem|abs|sin|cos|pow)\(/,
  // Before Chrome 123 it does nothing in a block.
  /\{(?![^}]*display:(inline-)?(flex|grid))[^}]*(align|place)-content:/,
]

/** The places in the built files, the libraries' among them, that match one of the patterns. */
async function find(ending: string, patterns: RegExp[]) {
  const read = (file: string) => fetch(inject('address') + file)
  const manifest: { file: string }[] = await (await read('chcp.manifest')).json()
  const files = manifest.map(({ file }) => file).filter((file) => file.endsWith(ending))
  expect(files).not.toEqual([])
  const found: string[] = []
  for (const file of files) {
    const text = await (await read(file)).text()
    for (const pattern of patterns) {
      const at = text.search(pattern)
      if (at >= 0) found.push(`${file}: ${text.slice(Math.max(0, at - 30), at + 50)}`)
    }
  }
  return found
}

test('the style sheets use nothing that the oldest phones lack', async () => {
  expect(await find('.css', [...values, ...rules])).toEqual([])
})

test('nor do the styles and attributes that templates set', async () => {
  expect(await find('.js', [...values, /[{,]inert:/])).toEqual([])
})

test('a button that covers something has a width: before Chrome 100 its edges give it none', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.vue'))
  const narrow = files.flatMap((file) => {
    const text = readFileSync(`src/${file}`, 'utf8')
    const buttons = [...text.matchAll(/<button(?:"[^"]*"|[^">])*? class="([^"]*)"/g)].flatMap(([, names]) =>
      names.split(' '),
    )
    return [...text.matchAll(/\.([\w-]+) \{([^}]* inset: 0;[^}]*)\}/g)]
      .filter(([, name, rule]) => buttons.includes(name) && !rule.includes(' width:'))
      .map(([, name]) => `${file}: .${name}`)
  })
  expect(narrow).toEqual([])
})
