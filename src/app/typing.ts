import type { NumberKind } from './numberKinds'

/**
 * When a field of one line is entered, selects what is typed anew each time, such as an amount or a hidden password, and
 * puts the caret behind anything else. The tap itself would put the caret where it lands, mostly before a value at the
 * right edge; only a second tap in the field may do that.
 */
export function placeCarets(page: HTMLElement): void {
  let entered: EventTarget | null = null

  function place(field: EventTarget | null) {
    if (!(field instanceof HTMLInputElement) || field.selectionEnd === null) return
    const isRetyped = field.closest('[data-retyped], [autocomplete="one-time-code"], [type="password"]') !== null
    field.setSelectionRange(isRetyped ? 0 : field.value.length, field.value.length)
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
  // By now the tap has moved the caret, so it is placed once more.
  listen('click', (field) => {
    if (field === entered) place(field)
    entered = null
  })
}

/** Scrolls the line of the caret into view, unless it is there. */
export function showCaret(field: HTMLTextAreaElement): void {
  // A copy that ends at the caret tells where its line ends.
  const copy = field.cloneNode() as HTMLTextAreaElement
  copy.value = field.value.slice(0, field.selectionEnd)
  copy.style.cssText = `position: absolute; visibility: hidden; width: ${field.offsetWidth}px; height: 0; min-height: 0`
  field.after(copy)
  const end = copy.scrollHeight - field.scrollTop
  copy.remove()
  field.style.scrollMargin = `${-end}px 0 ${end - field.offsetHeight}px`
  field.scrollIntoView({ block: 'nearest' })
  field.style.scrollMargin = ''
}

/**
 * Keeps the line that is typed in view. A field that grows with its text folds up for a moment, to measure it, whenever it
 * is entered, typed in or left, and what scrolls around it would jump. The browser looks for the caret before it has grown.
 */
export function holdHeights(page: HTMLElement): void {
  function hold({ target }: Event) {
    if (!(target instanceof HTMLTextAreaElement)) return
    const row = target.parentElement!
    const { offsetHeight } = row
    row.style.minHeight = `${offsetHeight}px`
    requestAnimationFrame(() => {
      row.style.minHeight = ''
      if (row.offsetHeight > offsetHeight) showCaret(target)
    })
  }
  for (const type of ['focus', 'input', 'blur']) page.addEventListener(type, hold, { capture: true })
}

/** Lets the field in an element hold only numbers of a kind: of what is typed or pasted, the rest is refused. */
export function holdNumbers(element: HTMLElement, kind: () => NumberKind): void {
  element.toggleAttribute('data-retyped', Boolean(kind().tidy))
  /** How many characters stand before and behind the place where the next ones come in. */
  let [before, behind] = [0, 0]

  function refuse(field: HTMLInputElement) {
    const { holds, drops, maxlength = Infinity } = kind()
    const fits = (text: string) => holds.test(text) && text.length <= Number(maxlength)
    const { value } = field
    const end = Math.max(value.length - behind, 0)
    let [start, typed, rest] = [value.slice(0, Math.min(before, end)), value.slice(before, end), value.slice(end)]
    // A stored text may itself hold what the kind doesn't allow: then the whole text is gone through.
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

  // In the capture phase, so that the model already gets the text without what was refused.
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
