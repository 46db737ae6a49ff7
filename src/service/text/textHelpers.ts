const fieldLabels = new Map([
  ['stuName', '学员姓名'],
  ['stuAliasname', '学员昵称'],
  ['stuSchoolName', '学校名称'],
  ['stuClassName', '班级名称'],
  ['name', '家长姓名'],
  ['phone', '手机号码'],
  ['nationality', '国籍'],
  ['nation', '民族'],
])

/** The label of a student's field. Nothing calls it at present. */
export const getProName = (field: string): string => fieldLabels.get(field) ?? ''

/** A name with what tells namesakes apart, where that is known. */
export const withAlias = (name: string, alias?: string) => (alias && alias !== name ? `${name}（${alias}）` : name)

/** A name and a nickname; one of them where they are equal, or the other is unknown. */
export const bothNames = (names: readonly (string | undefined)[], between = ' | ') =>
  [...new Set(names)].filter(Boolean).join(between)

/** A stored leave limit as it is shown. */
export function changeLabel<T>(code: T): T | string {
  if (code === '-1') return '不限次数'
  return code === '0' ? '不可请假' : code
}

/** Tells whether a text holds a link; `isWebAddress` tells whether it can be opened as one. */
export const isURL = (text: string): boolean => /https?:\/\/([a-z\d_-]+\.)+[a-z\d_-]+/i.test(text)

export const isWebAddress = (text: string): boolean => /^https?:\/\//i.test(text)

export const isMail = (text: string): boolean => /^[\w.-]+@[\w-]+(\.[\w-]+)+$/.test(text)

/** Keeps the digits of a field, and a minus sign in front. Nothing calls it at present. */
export function limitInput<Field extends string>(record: Record<Field, string>, field: Field): void {
  const text = record[field]
  record[field] = (text.startsWith('-') ? '-' : '') + text.replace(/\D/g, '')
}
