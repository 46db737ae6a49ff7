import { type App, nextTick, type ObjectDirective } from 'vue'
import { amount } from './numberKinds'
import { holdNumbers } from './typing'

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

/** Lets only an amount be typed into a field. Its limits hold once it is left: half a number can lie beyond them. */
const numberic: ObjectDirective<HTMLElement, Limits | undefined> = {
  beforeMount(element, { value: { max, min, maxLength } = {} }) {
    holdNumbers(element, () => ({ ...amount, maxlength: maxLength }))
    element.addEventListener('change', ({ target }) => {
      const field = target as Field
      if (!field.value) return
      const limited = Math.min(Math.max(Number(field.value), min || -Infinity), max || Infinity)
      if (limited === Number(field.value)) return
      field.value = String(limited)
      field.dispatchEvent(new Event('input', { bubbles: true }))
    })
  },
}

/** No template uses one of them at present. */
export function addDirectives(app: App): void {
  app.directive('myfocus', myfocus)
  app.directive('focusMe', focusMe)
  app.directive('numberic', numberic)
}
