import type { Component } from 'vue'
import type { StateEntry } from './routeTable'

export interface State extends StateEntry {
  name: string
  /** The address, with ":name" where a parameter stands. */
  address: string
  needs: readonly string[]
  /** Shown inside the main-area shell, with side menu and tabs. */
  inShell?: boolean
  load: () => Promise<{ default: Component }>
}

/** The first script knows the login screen alone; the route table comes when another state is asked for. */
export const states = new Map<string, State>()

/** Adds a state that isn't taken from the route table. */
export function addState(name: string, load: State['load'], more: Partial<State> = {}): void {
  states.set(name, { name, address: `/${name}`, needs: [], load, ...more })
}

addState('login', () => import('../templates/user/login.vue'), { isPublic: true })

/** The state of that name, if there is one that can be entered. */
export async function findState(name: string): Promise<State | undefined> {
  if (!states.has(name)) await import('./routes')
  const state = states.get(name)
  return state?.abstract ? undefined : state
}

export const hasNeeds = ({ needs }: State, inputs: Record<string, unknown>) =>
  needs.every((field) => (inputs[field] ?? '') !== '')

export const parameter = /:(\w+)/g

/** The state's address with each parameter's place filled; one that is missing leaves its place empty. */
export function formAddress(state: State, inputs: Record<string, unknown>): string {
  const address = state.address.replace(parameter, (_, name) => encodeURIComponent(String(inputs[name] ?? '')))
  return address.startsWith('/') ? address : `/${address}`
}
