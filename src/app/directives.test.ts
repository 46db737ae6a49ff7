/*
 * Mounts a small app whose label carries the directive under test and whose input is bound to a
 * model. The amount tests send the events a browser would send and compare field and model; the
 * focus test changes the directive's value and looks at the active element. Both reach the input
 * through the element around it.
 */
import { afterEach, expect, test } from 'vitest'
import { createApp, h, nextTick, ref, resolveDirective, vModelText, withDirectives } from 'vue'
import { addDirectives } from './directives'

const page = document.body.appendChild(document.createElement('div'))
let close = () => {}
// `showField` replaces `close`, so the shared `page` is free again before the next mount.
afterEach(() => close())

/** A text field inside a component's frame, with one directive on the frame. */
function showField(directive: string, value: () => unknown) {
  const text = ref('')
  const app = createApp({
    render: () =>
      withDirectives(
        h('label', [
          withDirectives(h('input', { 'onUpdate:modelValue': (typed: string) => (text.value = typed) }), [
            [vModelText, text.value],
          ]),
        ]),
        [[resolveDirective(directive)!, value()]],
      ),
  })
  // Has to come before the mount, since the render function looks the directive up by name.
  addDirectives(app)
  app.mount(page)
  close = () => app.unmount()
  return { text, field: page.querySelector('input')! }
}

// With a maximum of 100, 150 becomes min(150, 100) = 100. An empty field stays empty although
// `Number('')` is 0, which a minimum of 10 would otherwise raise to 10.
test.each([
  ['12a.5', {}, '12.5'],
  ['¥30', {}, '30'],
  ['1.2.345', {}, '1.23'],
  ['150', { max: 100 }, '100'],
  ['5', { min: 10 }, '10'],
  ['5', { min: 0 }, '5'],
  ['', { min: 10 }, ''],
  ['123456', { maxLength: 4 }, '1234'],
])('an amount typed as "%s" with %j is "%s" in the field and the model once that is left', (typed, limits, amount) => {
  const { text, field } = showField('numberic', () => limits)
  field.value = typed
  // `input` brings the typed text into the model, and `change` then applies the limits. Both must
  // bubble, as the directive listens on the label.
  field.dispatchEvent(new Event('input', { bubbles: true }))
  field.dispatchEvent(new Event('change', { bubbles: true }))
  expect([field.value, text.value]).toEqual([amount, amount])
})

test('a field takes the focus on true, loses it on false, and keeps it on anything else', async () => {
  const value = ref<unknown>()
  const { field } = showField('myfocus', () => value.value)
  const hasFocus = async (next: unknown) => {
    value.value = next
    // The first tick renders the new value and the second lets `moveFocus` finish, which waits for
    // a tick itself.
    await nextTick()
    await nextTick()
    return document.activeElement === field
  }
  expect(await hasFocus(true)).toBe(true)
  expect(await hasFocus('')).toBe(true)
  expect(await hasFocus(false)).toBe(false)
})
