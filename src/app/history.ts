import {
  type Component,
  computed,
  defineComponent,
  getCurrentInstance,
  h,
  type InjectionKey,
  inject,
  markRaw,
  onActivated,
  onBeforeUnmount,
  onDeactivated,
  provide,
  reactive,
  shallowReactive,
  shallowRef,
} from 'vue'
import { whileBusy } from './busy'
import type { Answer, Given, Guarded, Inputs, Route, StateName } from './screens'
import { findState, formAddress, hasNeeds, type State } from './states'

type Fields = Record<string, unknown>

/** A screen that the user can come back to: its view stays alive with form and scroll position. */
export interface OpenScreen {
  state: State
  inputs: Fields
  /** The inputs that came with the last entry, until the screen has taken them up. */
  arrived: Fields
  view: Component
  /** Wraps the view under a name of its own, by which it is kept alive; renewed to build the screen anew. */
  frame: Component
  /** What the screen does on a back press in place of going back in the history. */
  goBack?: () => unknown
  /** Runs before the screen is left by a back press. */
  clearData?: () => unknown
  /** Asked before another screen is opened from this one. */
  mayLeave?: () => Promise<boolean>
  /** The screen that waits for this one, and how it is told the answer. */
  asker?: { screen?: OpenScreen; resolve: (answer: unknown) => void }
}

const screenKey: InjectionKey<OpenScreen> = Symbol('screen')

/** From the first screen to the one that is shown. */
const history = shallowReactive<OpenScreen[]>([])
/** The tab screens that were entered since the sign-in; they stay alive beside the history. */
const tabs = shallowReactive(new Map<string, OpenScreen>())

export const openScreens: readonly OpenScreen[] = history
export const currentScreen = computed(() => history.at(-1))
export const previousScreen = computed(() => history.at(-2))

/** How the shown screen came: CSS slides it in accordingly. */
export const movement = reactive({ direction: 'none' as 'forward' | 'back' | 'none' })

/** A tab that is dropped just as the shell comes back over it would still be told that it is entered. */
function staySilentOnceDropped() {
  const instance = getCurrentInstance()!
  let isCovered = false
  onActivated(() => {
    isCovered = false
  })
  onDeactivated(() => {
    isCovered = true
  })
  onBeforeUnmount(() => {
    instance.isDeactivated ||= isCovered
  })
}

let frames = 0
function frameOf(screen: OpenScreen): Component {
  return markRaw(
    defineComponent({
      name: `screen${++frames}`,
      setup() {
        provide(screenKey, screen)
        if (screen.state.inShell) staySilentOnceDropped()
        return () => h(screen.view)
      },
    }),
  )
}

/** A screen that waits for an answer isn't left, so it lives on even if it isn't cached. */
const isAwaiting = (screen: OpenScreen) => history[history.indexOf(screen) + 1]?.asker !== undefined

/** The names of the frames to keep alive. */
export const livingScreens = computed(() => {
  const open = new Set([...history, ...tabs.values()])
  const names = [...open]
    .filter((screen) => screen.state.cached !== false || screen === currentScreen.value || isAwaiting(screen))
    .map((screen) => screen.frame.name!)
  return tabs.size ? ['shell', ...names] : names
})

/** The main-area shell, loaded with the first tab and kept until the sign-out. */
export const shellFrame = shallowRef<Component>()

async function loadShell() {
  const { default: view } = await import('../templates/mine/my.vue')
  shellFrame.value ??= markRaw(defineComponent({ name: 'shell', render: () => h(view) }))
}

/** The tab screen that the shell shows, also while another screen lies over it. */
export const shownTab = computed(() => (history[0]?.state.inShell ? history[0] : undefined))

/** Shows the current screen's address as the page's. */
export function showAddress(): void {
  const screen = currentScreen.value
  if (screen) window.history.replaceState(window.history.state, '', `#${formAddress(screen.state, screen.inputs)}`)
}

/** Shows what `change` leaves on top of the history. */
function move(direction: typeof movement.direction, change: () => void) {
  const left = currentScreen.value
  const before = [...history]
  const awaiting = before.filter(isAwaiting)
  change()
  const shown = currentScreen.value!
  movement.direction = direction
  const isReturnedTo = shown !== left && before.includes(shown) && !awaiting.includes(shown)
  if (isReturnedTo && shown.state.cached === false) shown.frame = frameOf(shown)
  // A screen that has left as well doesn't go on with what it was doing.
  const living = new Set([undefined, ...history, ...tabs.values()])
  for (const screen of before) {
    if (!living.has(screen) && screen.asker && living.has(screen.asker.screen)) screen.asker.resolve(undefined)
  }
  showAddress()
}

/** Drops every open screen, with what the last user left on them. */
export function forgetScreens() {
  tabs.clear()
  history.splice(0)
}

let moves = 0

interface Opening {
  asker?: OpenScreen['asker']
  /** Leaves the history, with all above it. */
  inPlaceOf?: OpenScreen
}

async function load(name: string) {
  const state = await findState(name)
  if (!state) throw new Error(`no state is called ${name}`)
  const [{ default: loaded }] = await Promise.all([state.load(), state.inShell && loadShell()])
  return { state, view: markRaw(loaded) }
}

/** Opens a state unchecked: for those that settle what comes from outside the app. Screens use `go`. */
export async function enter(name: string, given: object = {}, { asker, inPlaceOf }: Opening = {}): Promise<void> {
  const { mayLeave, state: shown } = currentScreen.value ?? {}
  const isStaying = shown?.inShell && shown.name === name && !Object.keys(given).length
  if (mayLeave && !isStaying && name !== 'login' && !(await mayLeave())) return asker?.resolve(undefined)
  const thisMove = ++moves
  // Behind the overlay, so that a second tap doesn't open it twice.
  const { state, view } = await whileBusy(load(name))
  if (thisMove !== moves) return asker?.resolve(undefined)

  const inputs = { ...given }
  const created = (): OpenScreen => {
    const screen = shallowReactive({ state, inputs, arrived: inputs, view, asker }) as OpenScreen
    screen.frame = frameOf(screen)
    return screen
  }
  if (state.inShell) {
    move('none', () => {
      const known = tabs.get(name)
      const isKept = known && (state.cached !== false || (known === currentScreen.value && !Object.keys(inputs).length))
      const tab = isKept ? Object.assign(known, { arrived: inputs }) : created()
      tabs.set(name, tab)
      history.splice(0, history.length, tab)
    })
  } else if (name === 'login' || name === 'main') {
    move('none', () => {
      forgetScreens()
      history.push(created())
    })
  } else {
    move('forward', () => {
      const position = inPlaceOf && !inPlaceOf.state.inShell ? history.indexOf(inPlaceOf) : -1
      if (position >= 0) {
        // Who waits for the flow goes on when its last screen has left.
        const waiting = inPlaceOf!.asker
        asker = waiting && { screen: waiting.screen, resolve: () => waiting.resolve(undefined) }
        inPlaceOf!.asker = undefined
        history.splice(position)
      }
      history.push(created())
    })
  }
}

/** Opens a state over the current screen. A tab and the login screen empty the history. */
export function go<Name extends StateName>(name: Name, ...[inputs]: Given<Name>): Promise<void> {
  return enter(name, inputs as object)
}

/** Opens a state and waits until it has left: resolves with what it answers, or with nothing. */
export function ask<Name extends StateName>(name: Name, ...[inputs]: Given<Name>): Promise<Answer<Name> | undefined> {
  return new Promise((resolve, reject) => {
    const asker = { screen: currentScreen.value, resolve: resolve as (answer: unknown) => void }
    enter(name, inputs as object, { asker }).catch(reject)
  })
}

/** A state with its inputs, as the input `returnTo` takes it. */
export const route = <Name extends StateName>(name: Name, ...[inputs]: Given<Name>) =>
  ({ name, inputs: inputs ?? {} }) as unknown as Route

/** The screen and all above it leave, unless nothing lies below. */
function close(screen: OpenScreen | undefined): void {
  const position = screen ? history.indexOf(screen) : -1
  if (position < 1) return
  moves++
  move('back', () => history.splice(position))
}

/** Back to the previous screen, which is as it was left. */
export function back(): void {
  close(currentScreen.value)
}

async function leaveFor(from: OpenScreen, name: string, given: object = {}): Promise<void> {
  const inputs = given as Fields
  const isMeant = ({ state, inputs: own }: OpenScreen) =>
    state.name === name && state.needs.every((field) => !(field in inputs) || `${inputs[field]}` === `${own[field]}`)
  const position = history.slice(0, history.indexOf(from)).findLastIndex(isMeant)
  if (position >= 0) {
    history[position].arrived = { ...inputs }
    return close(history[position + 1])
  }
  const state = await whileBusy(findState(name))
  if (state && !hasNeeds(state, inputs)) close(from)
  else await enter(name, inputs, { inPlaceOf: from })
}

/**
 * Back to the nearest open screen of a state, which keeps what it was opened with; required inputs that are given say
 * which one is meant. Where none is open, it is opened in place of the current screen; without the inputs for that,
 * this is `back`.
 */
export function backTo<Name extends StateName>(name: Name, inputs?: Partial<Inputs<Name>>): Promise<void> {
  return leaveFor(currentScreen.value!, name, inputs)
}

/** The open screen that the calling component belongs to, whatever its state. */
export const useOpenScreen = () => inject(screenKey)!

/** What the calling screen was opened with, and the ways in which it ends. It leaves with all that lies above it. */
export const useScreen = <Name extends StateName>(_name: Name extends Guarded<Name> ? Name : Guarded<Name>) =>
  controlsOf<Name>(useOpenScreen())

export function controlsOf<Name extends StateName>(screen: OpenScreen) {
  const isOpen = () => history.includes(screen)

  /** Ends the flow: at the state that is named (as `backTo`), else at the input `returnTo`, else at the opener. */
  async function finish<To extends StateName>(name?: To, inputs?: Partial<Inputs<To>>): Promise<void> {
    if (!isOpen()) return
    const to = typeof name === 'string' ? { name, inputs } : (screen.inputs.returnTo as Route | undefined)
    if (to) await leaveFor(screen, to.name, to.inputs)
    else close(screen)
  }

  return {
    inputs: screen.inputs as Readonly<Inputs<Name>>,
    finish,
    /** Ends the flow, and hands the value to the screen that asked for this one. */
    answer(value: Answer<Name>): Promise<void> {
      const { asker } = screen
      // The asker hears of it once this screen has left.
      if (asker) screen.asker = { ...asker, resolve: () => asker.resolve(value) }
      return finish()
    },
    /** Goes on with another state in this screen's place. */
    async replace<To extends StateName>(name: To, ...[inputs]: Given<To>): Promise<void> {
      if (isOpen()) await enter(name, inputs as object, { inPlaceOf: screen })
    },
    /** For a screen that is entered more than once, as a tab is: the inputs that came with this entry, once. */
    arrived(): Partial<Inputs<Name>> {
      const { arrived } = screen
      screen.arrived = {}
      return arrived as Partial<Inputs<Name>>
    },
  }
}

/** No other screen but the login opens from the calling one unless `mayLeave` agrees. */
export function useLeaveGuard(mayLeave: OpenScreen['mayLeave']) {
  Object.assign(useOpenScreen(), { mayLeave })
}

/** On a back press the calling screen runs `clearData`, then `goBack` in place of going back in the history. */
export function useGoBack(goBack: OpenScreen['goBack'], clearData?: OpenScreen['clearData']) {
  Object.assign(useOpenScreen(), { goBack, clearData })
}
