import { readings, syllables } from '@/service/reference/tables/pinyinSyllables'

/** Spells each Chinese character in pinyin: "张三" gives "ZhangSan". */
export function getFullChars(text: string): string {
  const spellings = syllables.split(' ')
  return text.replace(/[\u4e00-\u9fa5]/g, (character) => {
    const syllable = spellings[readings.charCodeAt(character.charCodeAt(0) - 0x4e00) - 0x100]
    return syllable.charAt(0).toUpperCase() + syllable.slice(1)
  })
}
