import type { NumberKind } from './numberKinds'

/**
 * Selects the number in a field of one line that is entered, and puts the caret behind words. A tap would put it where it
 * lands, mostly before a value that stands at the right edge; a further tap in the field may.
 */
export function placeCarets(page: HTMLElement): void {
  let entered: EventTarget | null = null

  function place(field: EventTarget | null) {
    if (!(field instanceof HTMLInputElement) || field.selectionEnd === null) return
    const isNumber = ['decimal', 'numeric'].includes(field.inputMode)
    field.setSelectionRange(isNumber ? 0 : field.value.length, field.value.length)
  }

  const listen = (type: string, listener: (target: EventTarget | null) => void) =>
    page.addEventListener(type, ({ target }) => listener(target), { capture: true })
  listen('pointerdown', () => {
    entered = null
  })
  listen('focus', (field) => {
    entered = field
    place(field)
  })
  // The tap has placed the caret since.
  listen('click', (field) => {
    if (field === entered) place(field)
    entered = null
  })
}

/** Lets the field in an element hold only numbers of a kind: of what is typed or pasted, the rest is refused. */
export function holdNumbers(element: HTMLElement, kind: () => NumberKind): void {
  /** How much stands before and behind what is typed next. */
  let [before, behind] = [0, 0]

  function refuse(field: HTMLInputElement) {
    const { holds, drops, maxlength = Infinity } = kind()
    const fits = (text: string) => holds.test(text) && text.length <= Number(maxlength)
    const { value } = field
    const end = Math.max(value.length - behind, 0)
    let [start, typed, rest] = [value.slice(0, Math.min(before, end)), value.slice(before, end), value.slice(end)]
    // Where a stored text is none of the kind, all of it is looked through.
    if (typed && !fits(start + rest)) [start, typed, rest] = ['', value, '']
    // Keyboards for Chinese have digits and a point of their own.
    for (const character of typed.normalize('NFKC').replaceAll('。', '.')) {
      if (fits(start + character + rest)) start += character
    }
    const text = drops ? (start + rest).replace(drops, '') : start + rest
    if (text === value) return
    field.value = text
    field.setSelectionRange(text.length - rest.length, text.length - rest.length)
  }

  // While the events go down, so that the model already gets the text as it stays.
  const listen = (type: string, listener: (field: HTMLInputElement) => void) =>
    element.addEventListener(
      type,
      (event) => (event as InputEvent).isComposing || listener(event.target as HTMLInputElement),
      { capture: true },
    )
  listen('beforeinput', ({ value, selectionStart, selectionEnd }) => {
    before = selectionStart ?? 0
    behind = value.length - (selectionEnd ?? value.length)
  })
  listen('input', (field) => {
    refuse(field)
    before = behind = 0
  })
}
