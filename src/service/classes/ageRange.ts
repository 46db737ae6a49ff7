/** The ages that a range can begin and end with. */
export const ages: readonly number[] = [...Array(16).keys(), 18, 20, 30, 40, 50, 60, 99]

export const ageLabels = ['最小年龄', '最大年龄'] as const

/** What the second wheel offers: a range doesn't end below its beginning, and `isWide` not at it either. */
export const upperAges = (lowest: number, isWide = false) =>
  ages.map((age) => ({ text: String(age), value: age, disabled: isWide ? age <= lowest : age < lowest }))

/** Reads a range in any of its forms: [3, 12], ["3", "12"], "3-12" and "3-12岁". */
export function readAges(range: unknown): [number, number] {
  const [from, to] = Array.isArray(range) ? range : String(range).split('-')
  return [Number.parseFloat(from), Number.parseFloat(to)]
}

/** For one age too; a missing one isn't written. */
export function showAges(range: unknown) {
  const known = readAges(range).filter((age) => !Number.isNaN(age))
  return known.length ? `${known.join('-')}岁` : ''
}
