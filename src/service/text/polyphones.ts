import { polyphones } from '@/service/reference/tables/pinyinPolyphones'
import { getCamelChars } from './pinyin'

const candidates = new Map(polyphones.split(' ').map(([character, ...letters]) => [character, letters]))

/** The initials in every reading: "曾三" gives "ZS" and "CS". Nothing calls it, so no search loads its table. */
export function checkPolyphone(text: string): string[] {
  return [...text].reduce(
    (readings, character) =>
      (candidates.get(character) ?? [getCamelChars(character)]).flatMap((letter) =>
        readings.map((reading) => reading + letter),
      ),
    [''],
  )
}
