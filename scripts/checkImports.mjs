/*
 * Reads the sources of the app, tests excepted, and reports imports that cross the borders between
 * its folders. Each imported name is resolved to a path from the root of the project, and
 * `brokenRule` judges it by the paths of both files. One breach is enough to make the script fail,
 * after it has listed them all.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { posix } from 'node:path'
import ts from 'typescript'

const aliases = { '@/': 'src/', '#contracts/': 'contracts/', '#service/': 'local-service/' }
/**
 * "src/controller/course/list.ts" is in the area "course"; a file directly in "controller/" has
 * none.
 */
const areaOf = (file) => /^src\/(?:controller|templates)\/([^/]+)\//.exec(file)?.[1]

/** The rule that an import of the app breaks, if any. */
function brokenRule(file, target, isTypeOnly) {
  if (/^(local-service|test)\//.test(target)) return 'the app knows nothing of the local service and the tests'
  if (target.startsWith('contracts/') && !isTypeOnly) return 'the app takes only types from the contracts: import type'
  if (file.startsWith('src/app/') && /^src\/(service|component|schedule)\//.test(target)) {
    return 'service/ and component/ build on app/, which knows nothing of them'
  }
  if (file.startsWith('src/service/') && /^src\/(component|schedule)\//.test(target)) {
    return 'component/ builds on service/, which knows nothing of it'
  }
  const area = areaOf(target)
  // The app's own files may import screens, as .vue files, from any area, but nothing else of it.
  const isScreenOfApp = /^src\/(app\/|main\.ts)/.test(file) && target.endsWith('.vue')
  if (area && area !== areaOf(file) && !isScreenOfApp) {
    return `only the area ${area} uses its files; what others need moves to component/, service/ or records/`
  }
}

function resolved(file, name) {
  const alias = Object.keys(aliases).find((each) => name.startsWith(each))
  if (alias) return posix.normalize(name.replace(alias, aliases[alias]))
  // A package gives an empty path, which no rule matches.
  return name.startsWith('.') ? posix.join(posix.dirname(file), name) : ''
}

const files = readdirSync('src', { recursive: true })
  .map((file) => `src/${file.replaceAll('\\', '/')}`)
  .filter((file) => /\.(ts|vue)$/.test(file) && !file.endsWith('.test.ts'))

for (const file of files) {
  const text = readFileSync(file, 'utf8')
  // This finds the imports from the text alone, without building a program or resolving modules.
  for (const { fileName, pos } of ts.preProcessFile(text).importedFiles) {
    const before = text.slice(0, pos)
    // Looks back from the imported name to its own `import type` or `export type`. No quote may
    // lie between, or a type import further up would count for this one.
    const isTypeOnly = /\b(import|export) type [^'"]*$/.test(before)
    const rule = brokenRule(file, resolved(file, fileName), isTypeOnly)
    if (!rule) continue
    console.error(`${file}:${before.split('\n').length} imports ${fileName}: ${rule}`)
    // Setting the code, rather than exiting, lets the loop go on to further breaches.
    process.exitCode = 1
  }
}
