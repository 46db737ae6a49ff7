import {
  type Component,
  computed,
  defineComponent,
  h,
  type InjectionKey,
  inject,
  markRaw,
  onScopeDispose,
  provide,
  reactive,
  shallowReactive,
  shallowRef,
} from 'vue'
import { whileBusy } from './busy'
import { holdTaps, overlayKey } from './overlays'
import type { Answer, Given, Guarded, Inputs, Route, StateName } from './screens'
import { findState, formAddress, hasNeeds, type State } from './states'

type Fields = Record<string, unknown>

/** A screen that the user can come back to: its view stays alive with form and scroll position. */
export interface OpenScreen {
  state: State
  inputs: Fields
  /** The inputs that came with the last entry, until the screen has read them with `arrived`. */
  arrived: Fields
  view: Component
  /** Wraps the view under a name of its own, by which it is kept alive; renewed to build the screen anew. */
  frame: Component
  /** What the screen does on a back press in place of going back in the history. */
  goBack?: () => unknown
  /** Runs before the screen is left by a back press. */
  clearData?: () => unknown
  /** See `useLeaveGuard`. */
  mayLeave?: () => boolean | Promise<boolean>
  /** A push or a link has opened it, over screens that the user hadn't finished. */
  interrupts?: boolean
  /** The screen that waits for this one, how it stores the answer, and how it is told of it. */
  asker?: {
    screen?: OpenScreen
    save?: (answer: unknown) => Promise<unknown>
    resolve: (answer: unknown) => void
  }
}

const screenKey: InjectionKey<OpenScreen> = Symbol('screen')

/** From the first screen to the one that is shown. */
const history = shallowReactive<OpenScreen[]>([])
/** The tab screens that were entered since the sign-in; they stay alive beside the history. */
const tabs = shallowReactive(new Map<string, OpenScreen>())

/** Only tests read this. */
export const openScreens: readonly OpenScreen[] = history
export const currentScreen = computed(() => history.at(-1))
export const previousScreen = computed(() => history.at(-2))

/** How the shown screen came: CSS slides it in accordingly. */
export const movement = reactive({ direction: 'none' as 'forward' | 'back' | 'none' })

let frames = 0
function frameOf(screen: OpenScreen): Component {
  return markRaw(
    defineComponent({
      name: `screen${++frames}`,
      setup() {
        provide(screenKey, screen)
        return () => h(screen.view)
      },
    }),
  )
}

/** A screen that waits for an answer, or was interrupted, lives on even if it isn't cached. */
function isAwaiting(screen: OpenScreen): boolean {
  const next = history[history.indexOf(screen) + 1]
  return Boolean(next?.asker || (next?.interrupts && !screen.state.inShell))
}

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
  if (shown !== left) holdTaps()
  movement.direction = direction
  const isReturnedTo = shown !== left && before.includes(shown) && !awaiting.includes(shown)
  if (isReturnedTo && shown.state.cached === false) shown.frame = frameOf(shown)
  // A screen that waits for one that has just closed goes on without an answer, unless it has closed as well.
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

/**
 * For a screen on which the user has changed to another institution. What lies beneath still shows the former one, so
 * it closes, and the tabs are built anew.
 */
export function forgetScreensBeneath(screen: OpenScreen) {
  history.splice(1, history.indexOf(screen) - 1)
  for (const tab of tabs.values()) tab.frame = frameOf(tab)
}

/** Asks each screen, from the top down, whether its input may be dropped; gives the first that is to keep it. */
async function firstToStay(screens: OpenScreen[]): Promise<OpenScreen | undefined> {
  for (const screen of [...screens].reverse()) if (screen.mayLeave && !(await screen.mayLeave())) return screen
}

/** Whether all unsaved input may be dropped; to be awaited before the user changes to another institution. */
export const mayForgetScreens = async () => !(await firstToStay(history))

/**
 * The screens with unsaved input, from a position on, that a push or a link has covered. What it has opened, up to
 * `from`, isn't among them: that flow is done.
 */
function interruptedFrom(position: number, from = currentScreen.value): OpenScreen[] {
  const end = history.slice(0, history.indexOf(from!) + 1).findLastIndex(({ interrupts }) => interrupts)
  return history.slice(position, Math.max(end, 0)).filter(({ mayLeave }) => mayLeave)
}

/** Asks whether the input of covered screens may be dropped. If not, all that covers the screen in question closes. */
async function mayDiscardInterrupted(screens: OpenScreen[]): Promise<boolean> {
  const staying = await firstToStay(screens)
  if (staying && history.includes(staying))
    close(history.slice(history.indexOf(staying) + 1).find(({ interrupts }) => interrupts))
  return !staying
}

let moves = 0

export interface Opening extends Pick<OpenScreen, 'asker' | 'interrupts'> {
  /** The screen that the new one replaces. All above it closes too. */
  inPlaceOf?: OpenScreen
}

async function load(name: string) {
  const state = await findState(name)
  if (!state) throw new Error(`no state is called ${name}`)
  const [{ default: loaded }] = await Promise.all([state.load(), state.inShell && loadShell()])
  return { state, view: markRaw(loaded) }
}

/**
 * Asks the screens that the new one would close whether their input may be dropped, but not those of a flow that ends
 * with it.
 */
async function mayEnter(state: State, given: object, { interrupts, inPlaceOf }: Opening): Promise<boolean> {
  const shown = currentScreen.value
  if (!shown || state.name === 'login') return true
  if (shown.state.inShell) return (shown.state.name === state.name && !Object.keys(given).length) || mayForgetScreens()
  if (!state.inShell && !inPlaceOf) return true
  const position = state.inShell ? 0 : history.indexOf(inPlaceOf!)
  if (interrupts) return !(await firstToStay(history.slice(position)))
  return mayDiscardInterrupted(interruptedFrom(position, inPlaceOf))
}

/** Opens a state by a name and inputs that TypeScript can't check, as links and pushes give them. Screens use `go`. */
export async function enter(name: string, given: object = {}, opening: Opening = {}): Promise<void> {
  let { asker, interrupts, inPlaceOf } = opening
  const thisMove = ++moves
  // The loading overlay keeps a second tap from opening it twice.
  const { state, view } = await whileBusy(load(name))
  if (thisMove !== moves || !(await mayEnter(state, given, opening)) || thisMove !== moves)
    return asker?.resolve(undefined)

  const inputs = { ...given }
  const created = (): OpenScreen => {
    const screen = shallowReactive({ state, inputs, arrived: inputs, view, asker, interrupts }) as OpenScreen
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
        // The screen that has asked for the replaced one now waits until the new one closes.
        const waiting = inPlaceOf!.asker
        asker = waiting && { screen: waiting.screen, resolve: () => waiting.resolve(undefined) }
        inPlaceOf!.asker = undefined
        const left = history.splice(position)
        interrupts ||= left.some((screen) => screen.interrupts)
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
  return askAndSave(name, inputs as Inputs<Name>)
}

/**
 * The same for an answer that is stored at once: the state leaves when `save` has succeeded, and this resolves with what
 * that gives. If it fails or gives false, the state stays open with what was entered.
 */
export function askAndSave<Name extends StateName, Result = Answer<Name>>(
  name: Name,
  inputs: Inputs<Name>,
  save?: (answer: Answer<Name>) => Promise<Result | false>,
): Promise<Result | undefined> {
  return new Promise((resolve, reject) => {
    const asker = { screen: currentScreen.value, save, resolve } as OpenScreen['asker']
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
    const interrupted = interruptedFrom(position + 1, from)
    if (interrupted.length && !(await mayDiscardInterrupted(interrupted))) return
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
    /** Ends the flow, and hands the value to the screen that asked for this one, after its `save`. */
    async answer(value: Answer<Name>): Promise<void> {
      const { asker } = screen
      const result = asker?.save ? await asker.save(value) : value
      if (asker?.save && result === false) return
      // The asking screen goes on only when this one has closed.
      if (asker) screen.asker = { ...asker, resolve: () => asker.resolve(result) }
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

/**
 * For a screen, or a view of `showOver`, that can hold unsaved input: `mayLeave` asks the user whether to drop it. It
 * is called on a back press, and before anything closes the screen other than the end of its own flow; for a tab,
 * before any other screen opens. Even after a yes the screen may stay open.
 */
export function useLeaveGuard(mayLeave: OpenScreen['mayLeave']) {
  const holder = inject(overlayKey, undefined) ?? useOpenScreen()
  holder.mayLeave = mayLeave
  onScopeDispose(() => {
    if (holder.mayLeave === mayLeave) holder.mayLeave = undefined
  })
}

/** On a back press the calling screen runs `clearData`, then `goBack` in place of going back in the history. */
export function useGoBack(goBack: OpenScreen['goBack'], clearData?: OpenScreen['clearData']) {
  Object.assign(useOpenScreen(), { goBack, clearData })
}
