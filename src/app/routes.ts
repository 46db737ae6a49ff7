import type { Component } from 'vue'
import { routeTable } from './routeTable'

export type Params = Record<string, string | undefined>

export interface State {
  name: string
  /** The address, with ":name" where a parameter stands. */
  address: string
  cached: boolean
  abstract: boolean
  /** Shown inside the main-area shell, with side menu and tabs. */
  inShell: boolean
  /** Absent while the screen isn't built. */
  load?: () => Promise<{ default: Component }>
}

const templates = import.meta.glob<{ default: Component }>('../templates/**/*.vue')

export const states = new Map<string, State>()
for (const [area, entries] of Object.entries(routeTable)) {
  for (const [name, { address = `/${name}`, template, cached = true, abstract = false }] of Object.entries(entries)) {
    const file = template ?? (area ? `${area}/${name}` : name)
    const load = templates[`../templates/${file}.vue`]
    states.set(name, { name, address, cached, abstract, inShell: name.startsWith('my.'), load })
  }
}

const parameter = /:(\w+)/g

/** The state's address with each parameter's place filled; one that is missing leaves its place empty. */
export function formAddress(state: State, params: Record<string, unknown>): string {
  const address = state.address.replace(parameter, (_, name) => encodeURIComponent(String(params[name] ?? '')))
  return address.startsWith('/') ? address : `/${address}`
}

/** The parameters that the state's address names, as texts. */
export function ownParams(state: State, params: Record<string, unknown>): Params {
  const names = [...state.address.matchAll(parameter)].map(([, name]) => name)
  return Object.fromEntries(names.filter((name) => params[name] != null).map((name) => [name, String(params[name])]))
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

/** The state that an address names, with the parameters read from it. */
export function matchAddress(address: string): { state: State; params: Params } | undefined {
  patterns ??= makePatterns()
  for (const { state, pattern } of patterns) {
    const match = pattern.exec(address)
    if (!match) continue
    const values = Object.entries(match.groups ?? {}).map(([name, value]) => [name, decodeURIComponent(value)])
    return { state, params: Object.fromEntries(values) }
  }
}
