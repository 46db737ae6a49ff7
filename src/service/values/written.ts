/**
 * What a form's value is compared by. A text field turns an absent value into an empty text and a number into its
 * digits, which changes nothing.
 */
export const written = (value: unknown): string | undefined =>
  JSON.stringify(value, (_, part) => {
    if (part === null || part === '' || (Array.isArray(part) && !part.length)) return undefined
    return typeof part === 'number' ? String(part) : part
  })
