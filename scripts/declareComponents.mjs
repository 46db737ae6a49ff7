import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename } from 'node:path'

// Tells the type checker of the components that templates use without an import: the shared ones, and Vant's.
const lines = readdirSync('src/component', { recursive: true })
  .filter((file) => file.endsWith('.vue'))
  .map((file) => file.replaceAll('\\', '/'))
  .sort()
  .map((file) => {
    const name = basename(file, '.vue').replace(/^./, (first) => first.toUpperCase())
    return `    ${name}: typeof import('./component/${file}')['default']`
  })

const declared = `// Written by scripts/declareComponents.mjs
import 'vant'

declare module 'vue' {
  interface GlobalComponents {
${lines.join('\n')}
  }
}
`
const target = 'src/components.d.ts'
if (!existsSync(target) || readFileSync(target, 'utf8') !== declared) writeFileSync(target, declared)
