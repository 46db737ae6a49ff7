import { initials } from '@/service/reference/tables/pinyinInitials'

export { getFullChars } from './pinyinSyllables'

/** Puts the capital first letter of its pinyin in place of each Chinese character: "Tom老师" gives "TomLS". */
export function getCamelChars(text: string): string {
  if (typeof text !== 'string') throw new Error('-1')
  let result = ''
  for (let index = 0; index < text.length; index++) {
    result += initials.charAt(text.charCodeAt(index) - 0x4e00) || text[index]
  }
  return result
}
