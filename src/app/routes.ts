import type { Component } from 'vue'
import { routeTable, type StateEntry } from './routeTable'
import { parameter, type State, states } from './states'

/** The screens' own files; the components in the folders beside them come with their screens. */
const templates = import.meta.glob<{ default: Component }>([
  '../templates/*.vue',
  '../templates/*/*.vue',
  '../templates/homePage/onlineSelClass/*.vue',
  '../templates/kaoji/{list,entry}/*.vue',
])

for (const [area, entries] of Object.entries<Record<string, StateEntry>>(routeTable)) {
  for (const [name, entry] of Object.entries(entries)) {
    const { address = `/${name}`, template = area ? `${area}/${name}` : name } = entry
    const needs = entry.needs ?? [...address.matchAll(parameter)].map(([, param]) => param)
    const load = templates[`../templates/${template}.vue`]
    if (!states.has(name)) states.set(name, { ...entry, name, address, needs, load, inShell: name.startsWith('my.') })
  }
}

const fixedPart = (state: State) => state.address.replace(parameter, '').length

/** Patterns with more fixed text come first: "/FM211Charge:id" before "/FM211C:id". */
const makePatterns = () =>
  [...states.values()]
    .filter((state) => !state.abstract)
    .sort((a, b) => fixedPart(b) - fixedPart(a))
    .map((state) => ({
      state,
      pattern: new RegExp(`^/?${state.address.replace(/^\//, '').replace(parameter, '(?<$1>[^/]*)')}$`),
    }))

/** Made for the first link that is followed; most runs see none. */
let patterns: ReturnType<typeof makePatterns> | undefined

/** A number that went into an address comes out as one. */
function readParam(written: string): string | number {
  const text = decodeURIComponent(written)
  return /^(0|-?[1-9]\d{0,14})$/.test(text) ? Number(text) : text
}

/** The state that an address names, with the inputs read from it. Throws a `URIError` where they are malformed. */
export function matchAddress(address: string): { state: State; inputs: Record<string, unknown> } | undefined {
  patterns ??= makePatterns()
  for (const { state, pattern } of patterns) {
    const match = pattern.exec(address)
    if (!match) continue
    const given = Object.entries(match.groups ?? {}).filter(([, value]) => value)
    return { state, inputs: Object.fromEntries(given.map(([name, value]) => [name, readParam(value)])) }
  }
}
