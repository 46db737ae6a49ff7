import { beforeAll, beforeEach, expect, test } from 'vitest'
import { defineComponent, h, onActivated, onDeactivated, onUnmounted, ref } from 'vue'
import { openApp } from '../../test/openApp'
import { answerWith, ask, back, currentScreen, go, useGoBack, useParams } from './history'
import { type State, states } from './routes'

let events: string[] = []

/** A screen that notes when it is made, entered, left and dropped, and holds a counter. */
const noting = (name: string, goBack?: () => void) =>
  defineComponent({
    setup() {
      const { id = '' } = useParams()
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

beforeAll(() => {
  const add = (name: string, more: Partial<State> = {}, goBack?: () => void) =>
    states.set(name, {
      name,
      address: `/${name}/:id`,
      cached: true,
      abstract: false,
      inShell: false,
      load: async () => ({ default: noting(name, goBack) }),
      ...more,
    })
  add('list')
  add('detail')
  add('fresh', { cached: false })
  add('my.tab', { inShell: true })
  add('my.freshTab', { inShell: true, cached: false })
  add('own', {}, () => events.push('own way back'))
})
beforeEach(() => {
  events = []
})

test('a screen that is returned to is as it was left; the one that is left by going back is dropped', async () => {
  const app = await openApp('list')
  await app.tap('list counts 0')
  await go('detail', { id: 1 })
  await app.settle()
  expect(events).toEqual(['list made', 'list entered', 'detail1 made', 'list left', 'detail1 entered'])
  back()
  await app.settle()
  expect(app.text()).toContain('list counts 1')
  expect(events.slice(5).sort()).toEqual(['detail1 dropped', 'detail1 left', 'list entered'])
})

test('opening a screen that is open returns to it, with other parameters it is another one', async () => {
  const app = await openApp('detail', { params: { id: 1 } })
  await app.tap('detail1 counts 0')
  await go('detail', { id: 2 })
  await go('list')
  await app.settle()
  expect(app.text()).toContain('list counts 0')
  await go('detail', { id: 1 })
  await app.settle()
  expect(app.text()).toContain('detail1 counts 1')
  expect(events).toContain('list dropped')
  expect(events).toContain('detail2 dropped')
})

test('a screen that is not cached is built anew at each entry, unless it only waits for a picker', async () => {
  const app = await openApp('fresh')
  await app.tap('fresh counts 0')
  const answer = ask('list')
  await app.settle()
  answerWith('chosen')
  await app.settle()
  expect(await answer).toBe('chosen')
  expect(app.text()).toContain('fresh counts 1')

  const left = ask('list')
  await app.settle()
  back()
  expect(await left).toBeUndefined()

  await go('list')
  await app.settle()
  back()
  await app.settle()
  expect(app.text()).toContain('fresh counts 0')
})

test('tabs empty the history and live on beside each other until the sign-out', async () => {
  const app = await openApp('my.tab')
  await app.tap('my.tab counts 0')
  await go('detail')
  await go('my.freshTab')
  await app.settle()
  await app.tap('my.freshTab counts 0')
  expect(events).toContain('detail dropped')
  await go('my.tab')
  await app.settle()
  expect(app.text()).toContain('my.tab counts 1')
  await go('my.freshTab')
  await app.settle()
  expect(app.text()).toContain('my.freshTab counts 0')
  await go('login')
  await go('my.tab')
  await app.settle()
  expect(app.text()).toContain('my.tab counts 0')
})

test("a back press runs the screen's own way back; on a first screen it asks to be pressed again", async () => {
  const app = await openApp('list')
  await go('own')
  await app.back()
  expect(events.slice(-2)).toEqual(['own cleared', 'own way back'])
  expect(app.screen()).toBe('own')
  await go('my.tab')
  await app.back()
  expect(app.text()).toContain('再按一次退出系统')
  expect(app.screen()).toBe('my.tab')
})

test('a name that no state has changes nothing', async () => {
  await openApp('list')
  await go('my.teach')
  expect(currentScreen.value!.state.name).toBe('list')
})
