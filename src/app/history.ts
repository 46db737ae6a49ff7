import {
  type Component,
  computed,
  defineComponent,
  h,
  type InjectionKey,
  inject,
  markRaw,
  provide,
  reactive,
  shallowReactive,
  shallowRef,
} from 'vue'
import { whileBusy } from './busy'
import { formAddress, matchAddress, ownParams, type Params, type State, states } from './routes'

/** A screen that the user can come back to: its view stays alive with form and scroll position. */
export interface OpenScreen {
  state: State
  params: Params
  address: string
  view: Component
  /** Wraps the view under a name of its own, by which it is kept alive; renewed to build the screen anew. */
  frame: Component
  /** What the screen does on a back press in place of going back in the history. */
  goBack?: () => unknown
  /** Runs before the screen is left by a back press. */
  clearData?: () => unknown
  /** Set while the screen is a picker: hands the answer to the one that asked. */
  answer?: (value: unknown) => void
}

const screenKey: InjectionKey<OpenScreen> = Symbol('screen')

/** From the first screen to the one that is shown. */
const history = shallowReactive<OpenScreen[]>([])
/** The tab screens that were entered since the sign-in; they stay alive beside the history. */
const tabs = shallowReactive(new Map<string, OpenScreen>())

export const currentScreen = computed(() => history.at(-1))
export const previousScreen = computed(() => history.at(-2))

/** How the shown screen came: CSS slides it in accordingly. */
export const movement = reactive({ direction: 'none' as 'forward' | 'back' | 'none' })

/** The state that was left by the last completed change of screen. */
export const previousState = reactive({ previousState_name: '', previousState_params: {} as Params })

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

/** A screen that waits for a picker isn't left, so it lives on even if it isn't cached. */
const isAwaiting = (screen: OpenScreen) => history[history.indexOf(screen) + 1]?.answer !== undefined

/** The names of the frames to keep alive. */
export const livingScreens = computed(() => {
  const open = new Set([...history, ...tabs.values()])
  const names = [...open]
    .filter((screen) => screen.state.cached || screen === currentScreen.value || isAwaiting(screen))
    .map((screen) => screen.frame.name!)
  return tabs.size ? ['shell', ...names] : names
})

/** The main-area shell, loaded with the first tab and kept until the sign-out. */
export const shellFrame = shallowRef<Component>()

async function loadShell() {
  const { default: view } = await states.get('my')!.load!()
  shellFrame.value ??= markRaw(defineComponent({ name: 'shell', render: () => h(view) }))
}

/** The tab screen that the shell shows, also while another screen lies over it. */
export const shownTab = computed(() => (history[0]?.state.inShell ? history[0] : undefined))

/** Shows the current screen's address as the page's. */
export function showAddress(): void {
  if (currentScreen.value) window.history.replaceState(window.history.state, '', `#${currentScreen.value.address}`)
}

/** Shows what `change` leaves on top of the history. */
function move(direction: typeof movement.direction, change: () => void) {
  const left = currentScreen.value
  const before = [...history]
  const awaiting = before.filter(isAwaiting)
  change()
  const shown = currentScreen.value!
  movement.direction = direction
  if (shown !== left) {
    if (!shown.state.cached && before.includes(shown) && !awaiting.includes(shown)) shown.frame = frameOf(shown)
    previousState.previousState_name = left?.state.name ?? ''
    previousState.previousState_params = left?.params ?? {}
  }
  for (const screen of before) if (!history.includes(screen)) screen.answer?.(undefined)
  showAddress()
}

/** Drops every open screen, with what the last user left on them. */
export function forgetScreens() {
  tabs.clear()
  history.splice(0)
}

let moves = 0

async function enter(state: State, given: Record<string, unknown>, answer?: OpenScreen['answer']): Promise<void> {
  const thisMove = ++moves
  const params = ownParams(state, given)
  const address = formAddress(state, params)
  const load = state.load ?? (() => import('./UnbuiltScreen.vue'))
  // Behind the overlay, so that a second tap doesn't open it twice.
  const [{ default: screenView }] = await whileBusy(Promise.all([load(), state.inShell && loadShell()]))
  const view = markRaw(screenView)
  if (thisMove !== moves) return answer?.(undefined)

  const created = (): OpenScreen => {
    const screen = shallowReactive({ state, params, address, view, answer }) as OpenScreen
    screen.frame = frameOf(screen)
    return screen
  }
  if (state.inShell) {
    move('none', () => {
      const tab = tabs.get(address) ?? created()
      if (!state.cached && tab !== currentScreen.value) tab.frame = frameOf(tab)
      tabs.set(address, tab)
      history.splice(0, history.length, tab)
    })
  } else if (state.name === 'login') {
    move('none', () => {
      forgetScreens()
      history.push(created())
    })
  } else {
    const position = answer ? -1 : history.findIndex((screen) => screen.state === state && screen.address === address)
    if (position >= 0) move('back', () => history.splice(position + 1))
    else move('forward', () => history.push(created()))
  }
}

/**
 * Opens a state by its name. One that is open already is returned to, and what lay above it leaves;
 * a tab and the login screen empty the history. A name that no state has does nothing.
 */
export async function go(name: string, params: Record<string, unknown> = {}): Promise<void> {
  const state = states.get(name)
  if (state && !state.abstract) await enter(state, params)
}

/** Opens the state that an address names; the login screen when none matches. */
export async function goToAddress(address: string): Promise<void> {
  const match = matchAddress(address)
  if (match) await enter(match.state, match.params)
  else await go('login')
}

/** Back to the previous screen, which is as it was left. */
export function back(): void {
  moves++
  if (previousScreen.value) move('back', () => history.pop())
}

/** Back to the screen that opened this one, whatever its parameters; where it isn't the previous one, it is opened. */
export async function backTo(name: string): Promise<void> {
  if (previousScreen.value?.state.name === name) back()
  else await go(name)
}

/** Opens a picker over the current screen; resolves with what it answers, or with nothing when it is left. */
export function ask<Answer>(name: string, params: Record<string, unknown> = {}): Promise<Answer | undefined> {
  return new Promise((resolve, reject) => {
    enter(states.get(name)!, params, resolve as OpenScreen['answer']).catch(reject)
  })
}

/** Closes the picker that is open, with all that lies over it, and hands the value to the one that asked. */
export function answerWith(value: unknown): void {
  const position = history.findLastIndex((screen) => screen.answer)
  if (position < 1) {
    back()
    return
  }
  history[position].answer!(value)
  move('back', () => history.splice(position))
}

/** The screen that the calling component belongs to. */
export const useScreen = () => inject(screenKey)!

/** The parameters of the address of the calling screen. */
export const useParams = () => useScreen().params

/** On a back press the calling screen runs `clearData`, then `goBack` in place of going back in the history. */
export function useGoBack(goBack: OpenScreen['goBack'], clearData?: OpenScreen['clearData']) {
  Object.assign(useScreen(), { goBack, clearData })
}
