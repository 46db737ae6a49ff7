/** Makes the text of a field an amount with at most two decimals. */
export function numCheck(field: { value: string }): void {
  const [whole, ...rest] = field.value.replace(/[^\d.]/g, '').split('.')
  const decimals = rest.join('').slice(0, 2)
  if (!whole && !decimals) {
    field.value = ''
    return
  }
  const amount = whole.replace(/^0+(?=\d)/, '') || '0'
  field.value = rest.length ? `${amount}.${decimals.replace(/([1-9])0$/, '$1')}` : amount
}

/** Tells of the first text that has more characters than the most: `tooLong(20, { 详细地址: address })`. */
export function tooLong(most: number, texts: Record<string, string>): string | undefined {
  const name = Object.keys(texts).find((each) => [...texts[each]].length > most)
  return name && `${name}过长，请不要超过${most}个字符`
}

/** A count as the service takes it: a number, or empty where none was typed. */
export const countOrEmpty = (typed: string | number | null): number | '' => (isNull(typed) ? '' : Number(typed))

/** True for an absent value, an empty text and NaN; 0 and false are values. */
export function isNull(value: unknown): boolean {
  return value === undefined || value === null || value === '' || Number.isNaN(value)
}

// Nothing calls the helpers from here on at present.

/** Replaces every match. A pattern given as text is read as a regular expression; a compiled one keeps its own flags. */
export function replaceAll(text: string, pattern: string | RegExp, replacement: string, ignoreCase = false): string {
  return text.replace(typeof pattern === 'string' ? new RegExp(pattern, ignoreCase ? 'gi' : 'g') : pattern, replacement)
}

export const trim = (text: string) => text.trim()
export const ltrim = (text: string) => text.trimStart()
export const rtrim = (text: string) => text.trimEnd()

const entities: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  ' ': '&nbsp;',
  "'": '&#39;',
  '"': '&quot;',
  '\n': '<br>',
}

export function htmlEncode(text: string): string {
  return text.replace(/[&<> '"\n]/g, (character) => entities[character])
}

export function delHtmlTag(text: string): string {
  return text.replace(/<[^>]+>/g, '')
}

export function preventDefault(event: Event | undefined = window.event): void {
  if (!event) return
  event.preventDefault?.()
  event.returnValue = false
}
