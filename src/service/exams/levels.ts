const digits = [...'一二三四五六七八九']
const confJiBieTxt = [...digits, '十', ...digits.map((digit) => `十${digit}`), '二十']

/** What stands for the level of somebody who holds none. */
export const noLevel = '-1'

/** 三级 gives 三. */
export const levelNumeral = (level: string) => level.replace('级', '')

/** 三级 and 三 give 3; a text that names no level from 1 to 20 gives nothing. */
export const levelNumber = (level: string): number | undefined =>
  confJiBieTxt.indexOf(levelNumeral(level)) + 1 || undefined

export const levelText = (level: number) => `${confJiBieTxt[level - 1]}级`
