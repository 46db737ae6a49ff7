import { numCheck } from './values'

/** What a field for a number can hold while it is typed in, and what then becomes of it. */
export interface NumberKind {
  /** The keys that the phone offers; letters unless given. */
  inputmode?: 'decimal' | 'numeric' | 'tel'
  /** Matches every text that can stand in the field, also halfway to a number. */
  holds: RegExp
  /** In characters. */
  maxlength?: number | string
  /** Falls away as soon as the rest is complete. */
  drops?: RegExp
  /**
   * What the form is given from the first key on; the field shows it once it is left. A number that is a name, such as an
   * account's, has none: a tap leaves it to be amended, where it selects any other.
   */
  tidy?: (typed: string) => string
}

function tidyAmount(typed: string): string {
  const field = { value: typed }
  numCheck(field)
  return field.value.replace(/\.$/, '')
}

export const amount: NumberKind = {
  inputmode: 'decimal',
  holds: /^\d*\.?\d{0,2}$/,
  tidy: (typed) => typed.replace(/[\d.]+/, tidyAmount),
}
/** With letters, since an iPhone's number keys have no minus. */
export const signedAmount: NumberKind = { ...amount, inputmode: undefined, holds: /^-?\d*\.?\d{0,2}$/ }

/** A count of at most so many digits. One below the least is none, one above the most is the most. */
export const wholeNumber = (digits: number, { least = 0, most = Infinity } = {}): NumberKind => ({
  inputmode: 'numeric',
  // Without the point, 1.5 would become 15.
  holds: new RegExp(`^0*\\d{0,${digits}}(\\.\\d*)?$`),
  tidy(typed) {
    const count = typed.replace(/\..*/, '').replace(/^0+(?=\d)/, '')
    if (Number(count) > most) return String(most)
    return Number(count) < least ? '' : count
  },
})

/** A number that is a name. */
export const digits = (most: number): NumberKind => ({
  inputmode: 'numeric',
  holds: new RegExp(`^\\d{0,${most}}$`),
})

/** One that is copied from the contacts can begin with +86 or 0086. */
export const phoneNumber: NumberKind = {
  inputmode: 'tel',
  holds: /^((00)?86)?\d{0,11}$/,
  drops: /^(00)?86(?=1\d{10}$)/,
}
