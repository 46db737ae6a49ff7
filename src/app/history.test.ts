/*
 * Drives the screen history with small screens made by `add`, registered once for all tests. Each
 * notes its life in `events` and shows a counter, so a test can tell a kept view, whose count
 * survives, from one built anew, which starts at 0. The tests move with `go`, `ask`, `back` and
 * `backTo`, or with the controls of a screen picked by its position. Then they compare the
 * history, the text shown and the notes.
 */
import { beforeEach, expect, test } from 'vitest'
import { defineComponent, h, onActivated, onDeactivated, onUnmounted, ref } from 'vue'
import { openApp } from '../../test/app/openApp'
import { ask, back, backTo, controlsOf, go, openScreens, route, useGoBack, useOpenScreen, useScreen } from './history'
import { checkAlert, showAlert } from './prompts'
import { addState, type State } from './states'

declare module './screens' {
  interface UnlistedStates extends Record<'list' | 'detail' | 'wizard' | 'picker' | 'fresh' | 'own', object> {
    'my.tab': object
    'my.freshTab': object
  }
  interface Screens {
    detail: { inputs: { id: number; tab?: number } }
    wizard: { inputs: { returnTo?: Route }; answer: string }
    picker: { inputs: { id: number }; answer: string }
    fresh: { inputs: { id?: number } }
    'my.tab': { inputs: { id?: number } }
  }
}

let events: string[] = []

/** Adds a screen that notes when it is made, entered, left and dropped, and holds a counter. */
function add(name: string, more: Partial<State> = {}, goBack?: () => void) {
  // The inputs are read once, in `setup`, so the id in the notes and on the button is the one this
  // view was built with.
  const view = defineComponent({
    setup() {
      const { id = '' } = useOpenScreen().inputs
      const note = (event: string) => events.push(`${name}${id} ${event}`)
      const count = ref(0)
      if (goBack) useGoBack(goBack, () => note('cleared'))
      note('made')
      onActivated(() => note('entered'))
      onDeactivated(() => note('left'))
      onUnmounted(() => note('dropped'))
      return () => h('button', { onClick: () => count.value++ }, `${name}${id} counts ${count.value}`)
    },
  })
  addState(name, async () => ({ default: view }), more)
}
// The options pick the branches of `enter` and `move`: `needs` tells open screens of one state
// apart, `cached: false` has a view rebuilt on return, and `inShell` makes a tab.
for (const name of ['list', 'wizard', 'picker']) add(name)
add('detail', { needs: ['id'] })
add('fresh', { cached: false })
add('my.tab', { inShell: true })
add('my.freshTab', { inShell: true, cached: false })
add('own', {}, () => events.push('own way back'))

beforeEach(() => {
  events = []
})

/** What `useScreen` gives the open screen at a position of the history. */
const screenAt = (position: number) => controlsOf<'wizard'>(openScreens.at(position)!)

test('a screen that is returned to is as it was left; the one that is left by going back is dropped', async () => {
  const app = await openApp('list')
  await app.tap('list counts 0')
  await go('detail', { id: 1 })
  await app.settle()
  // The new view is made before the old one is left, and entered after it.
  expect(events).toEqual(['list made', 'list entered', 'detail1 made', 'list left', 'detail1 entered'])
  back()
  await app.settle()
  expect(app.text()).toContain('list counts 1')
  // Sorted because the order among these three is not part of the rule. The slice skips the five
  // notes checked above.
  expect(events.slice(5).sort()).toEqual(['detail1 dropped', 'detail1 left', 'list entered'])
})

test('a state that is open already opens once more, and each screen keeps its inputs', async () => {
  const app = await openApp('detail', { inputs: { id: 1 } })
  await app.tap('detail1 counts 0')
  await app.go('list')
  await app.go('detail', { id: 2 })
  expect(app.text()).toContain('detail2 counts 0')
  await app.go('detail', { id: 1 })
  expect(app.text()).toContain('detail1 counts 0')
  // The search starts below the current screen, so it skips the topmost `detail1`, passes
  // `detail2` because its id differs, and ends at the first one, whose count is still 1.
  await backTo('detail', { id: 1 })
  await app.settle()
  expect([app.text(), app.history()]).toEqual(['detail1 counts 1', ['detail']])
})

// Each row starts from detail 7, list, wizard, fresh, and all but the last end the wizard at
// position 2 while fresh lies above it. With id 8 no open detail matches, so a new one takes the
// wizard's place and detail 7 and list remain. The last row calls `backTo` from fresh itself.
test.each<[string, (wizard: ReturnType<typeof screenAt>) => Promise<void>, string[], string]>([
  ['at its opener', ({ finish }) => finish(), ['detail', 'list'], 'list'],
  ['further down', ({ finish }) => finish('detail'), ['detail'], 'detail7'],
  ['further down, named by its inputs', ({ finish }) => finish('detail', { id: 7 }), ['detail'], 'detail7'],
  [
    'at a screen that is not open',
    ({ finish }) => finish('detail', { id: 8 }),
    ['detail', 'list', 'detail'],
    'detail8',
  ],
  ['with another in its place', ({ replace }) => replace('list'), ['detail', 'list', 'list'], 'list'],
  ['at a tab', ({ finish }) => finish('my.tab'), ['my.tab'], 'my.tab'],
  ['from its editor, further down', () => backTo('detail'), ['detail'], 'detail7'],
])('a flow that ends %s has left with all above it', async (_, end, history, shown) => {
  const app = await openApp('detail', { inputs: { id: 7 } })
  for (const state of ['list', 'wizard', 'fresh'] as const) await app.go(state)
  await end(screenAt(2))
  await app.settle()
  expect(app.history()).toEqual(history)
  expect(app.text()).toContain(`${shown} counts`)
  expect(events).toContain('wizard dropped')
})

test('a return to a screen that is not open replaces the current one, or goes back where inputs are missing', async () => {
  const app = await openApp('list')
  await app.go('wizard')
  // No `fresh` is open and it needs no inputs, so it takes the wizard's place. `detail` needs an
  // `id` that is not given here, so the next call only closes the current screen.
  await backTo('fresh')
  expect(app.history()).toEqual(['list', 'fresh'])
  await backTo('detail')
  expect(app.history()).toEqual(['list'])
})

test('a flow ends where its opener says, which hears the answer once that screen has left too', async () => {
  const app = await openApp('list')
  const asked = await app.ask('wizard', { returnTo: route('detail', { id: 3 }) })
  await app.answer('wizard', 'paid')
  // The detail screen has taken over the wizard's asker, so the answer is held until that screen
  // closes as well.
  expect([app.history(), app.inputs(), asked.hasLeft]).toEqual([['list', 'detail'], { id: 3 }, false])
  await app.back()
  expect(asked).toEqual({ hasLeft: true, answer: 'paid' })
})

test('a picker inside the same picker has its own inputs and its own asker', async () => {
  const app = await openApp('list')
  const outer = await app.ask('picker', { id: 1 })
  await app.go('wizard')
  const inner = await app.ask('picker', { id: 2 })
  await app.answer('picker', 'referrer')
  expect([inner.answer, outer.hasLeft]).toEqual(['referrer', false])

  // This wizard was opened with `go` and has no asker. Its value is dropped, and the picker
  // beneath must not take it for its own answer.
  await app.answer('wizard', 'asked for by nobody')
  expect([app.text(), outer.hasLeft]).toEqual(['picker1 counts 0', false])
  await app.answer('picker', 'student')
  expect([outer.answer, app.history()]).toEqual(['student', ['list']])
})

test('a screen that has left neither goes on after its question nor closes another', async () => {
  const app = await openApp('list')
  await app.go('wizard')
  const wizard = screenAt(1)
  const asked = await app.ask('picker', { id: 1 })
  // Closes the picker together with the wizard that asked for it. As the asker is gone too, its
  // promise is left pending and not resolved with nothing.
  await backTo('list')
  await app.go('fresh')
  // The wizard is no longer in the history, so `finish` does nothing; `fresh`, opened since, must
  // stay.
  await wizard.finish()
  await app.settle()
  expect([asked.hasLeft, app.history()]).toEqual([false, ['list', 'fresh']])
})

test('a screen that is not cached is built anew with its inputs, unless it only waits for an answer', async () => {
  const app = await openApp('fresh', { inputs: { id: 5 } })
  await app.tap('fresh5 counts 0')
  // `ask` leaves `fresh` waiting, which keeps its view alive, so the count is 1 on return. After
  // the plain `go` further down its frame is renewed: the count is 0, but the id is still 5.
  const left = ask('list')
  await app.settle()
  await app.back()
  expect(await left).toBeUndefined()
  expect(app.text()).toContain('fresh5 counts 1')

  await app.go('list')
  await app.back()
  expect(app.text()).toContain('fresh5 counts 0')
})

test('what a later entry brings reaches a living screen once', async () => {
  const app = await openApp('my.tab')
  await app.go('my.freshTab')
  await app.go('my.tab', { id: 4 })
  // The second read is empty because `arrived` hands the inputs over once and clears them.
  expect([screenAt(0).arrived(), screenAt(0).arrived()]).toEqual([{ id: 4 }, {}])
  await app.go('detail', { id: 1, tab: 1 })
  await app.go('wizard')
  // Only the required `id` decides which detail is meant, so the different `tab` still finds the
  // open one. The new values arrive there while its own inputs keep `tab: 1`.
  await screenAt(2).finish('detail', { id: 1, tab: 4 })
  expect([screenAt(1).arrived(), app.inputs()]).toEqual([
    { id: 1, tab: 4 },
    { id: 1, tab: 1 },
  ])
})

test('tabs empty the history and live on beside each other until the sign-out', async () => {
  const app = await openApp('my.tab')
  await app.tap('my.tab counts 0')
  await go('detail', { id: 1 })
  await go('my.freshTab')
  await app.settle()
  await app.tap('my.freshTab counts 0')
  expect(events).toContain('detail1 dropped')
  await go('my.tab')
  await app.settle()
  // `my.tab` was left for another tab and kept its count. `my.freshTab` isn't cached, so it starts
  // at 0 when entered again.
  expect(app.text()).toContain('my.tab counts 1')
  await go('my.freshTab')
  await app.settle()
  expect(app.text()).toContain('my.freshTab counts 0')
  // Login clears the kept tabs, so even the cached one is built anew afterwards.
  await go('login')
  await go('my.tab')
  await app.settle()
  expect(app.text()).toContain('my.tab counts 0')
})

test('of the tabs beneath a screen only the one that is gone to is entered, and once', async () => {
  const app = await openApp('my.tab')
  // The first two rounds go from one tab to the other with a list in between; the third returns to
  // the tab that lies right beneath the list.
  for (const tab of ['my.freshTab', 'my.tab', 'my.tab'] as const) {
    await app.go('list')
    // Cleared after the list has opened, so that only the notes of the move to the tab are
    // compared.
    events = []
    await app.go(tab)
    expect(events.filter((event) => event.endsWith('entered'))).toEqual([`${tab} entered`])
  }
})

test('a question closes unanswered with its screen; a message stays', async () => {
  const app = await openApp('list')
  const answer = checkAlert('发送吗？')
  showAlert('已保存')
  await app.go('wizard')
  // The question resolves with nothing once its screen is covered, so code waiting for it doesn't
  // hang.
  expect(await answer).toBeUndefined()
  expect([app.text().includes('发送吗'), app.text().includes('已保存')]).toEqual([false, true])
})

test("a back press runs the screen's own way back; on a first screen it asks to be pressed again", async () => {
  const app = await openApp('list')
  await go('own')
  await app.back()
  // The clearing comes first, then the screen's own way back, which replaces the step in the
  // history: `own` is still shown.
  expect(events.slice(-2)).toEqual(['own cleared', 'own way back'])
  expect(app.screen()).toBe('own')
  // A tab empties the history, so nothing lies below it and the press shows the hint.
  await go('my.tab')
  await app.back()
  expect(app.text()).toContain('再按一次退出系统')
  expect(app.screen()).toBe('my.tab')
})

/** Never called: the type check fails where one of these compiles. */
void (() => [
  // @ts-expect-error no such state
  go('my.teach'),
  // @ts-expect-error a state that only frames others
  go('my'),
  // @ts-expect-error a required input is missing
  go('updateClass'),
  // @ts-expect-error a parameter of the address is missing
  go('jiaowuKaoQin', { id: 1 }),
  // @ts-expect-error no such input
  ask('updateClass', { classId: 1, courseId: 2 }),
  // @ts-expect-error the state takes nothing
  go('list', { id: 1 }),
  // @ts-expect-error links would open it without its `id`
  useScreen('picker'),
])
