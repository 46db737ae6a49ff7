import { type App, nextTick, type ObjectDirective } from 'vue'
import { numCheck } from './values'

type Field = HTMLInputElement | HTMLTextAreaElement

/** A directive can stand on the field itself or on a component around it. */
const fieldIn = (element: HTMLElement) =>
  element.matches('input, textarea') ? (element as Field) : element.querySelector<Field>('input, textarea')

async function moveFocus(element: HTMLElement, value: unknown) {
  await nextTick()
  if (value === true) fieldIn(element)?.focus()
  if (value === false) fieldIn(element)?.blur()
}

/** Gives the field the focus when the value becomes true, and takes it when it becomes false. */
const myfocus: ObjectDirective<HTMLElement, unknown> = {
  mounted: (element, { value }) => void moveFocus(element, value),
  updated(element, { value, oldValue }) {
    if (value !== oldValue) moveFocus(element, value)
  },
}

/** Gives the field the focus as soon as it is shown; a tap selects its content. */
const focusMe: ObjectDirective<HTMLElement> = {
  mounted(element) {
    element.addEventListener('click', () => fieldIn(element)?.select())
    moveFocus(element, true)
  },
}

interface Limits {
  max?: number
  min?: number
  /** In characters. */
  maxLength?: number
}

function cleanAmount(text: string, { max, min, maxLength }: Limits = {}): string {
  const amount = { value: text }
  numCheck(amount)
  if (maxLength) amount.value = amount.value.slice(0, maxLength)
  if (max && Number(amount.value) > max) return String(max)
  // An emptied field stays empty, or nobody could type another amount.
  if (min && amount.value && Number(amount.value) < min) return String(min)
  return amount.value
}

const limits = new WeakMap<HTMLElement, Limits | undefined>()

/** Lets only an amount be typed into a field, within the limits given. */
const numberic: ObjectDirective<HTMLElement, Limits | undefined> = {
  beforeMount(element, { value }) {
    limits.set(element, value)
    // While the event goes down, so that the model already gets the cleaned text.
    element.addEventListener(
      'input',
      ({ target }) => {
        const field = target as Field
        const cleaned = cleanAmount(field.value, limits.get(element))
        if (cleaned !== field.value) field.value = cleaned
      },
      { capture: true },
    )
  },
  updated(element, { value }) {
    limits.set(element, value)
  },
}

export function addDirectives(app: App): void {
  app.directive('myfocus', myfocus)
  app.directive('focusMe', focusMe)
  app.directive('numberic', numberic)
}
