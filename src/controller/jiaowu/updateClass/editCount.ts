import { editText } from '@/component/sheets/editText'

/** Lets the user edit a number from 1 to 999; resolves with nothing on "取消". */
export async function editCount(title: string, value: number | ''): Promise<number | undefined> {
  const typed = await editText({
    title,
    value,
    kind: 'number',
    check(text, putBack) {
      const count = Number(text)
      if (Number.isInteger(count) && count > 0 && count <= 999) return
      putBack()
      if (count > 999) return `${title}不能超过999次`
      return count > 0 ? `${title}必须是整数` : `${title}必须大于0`
    },
  })
  return typed === undefined ? undefined : Number(typed)
}
