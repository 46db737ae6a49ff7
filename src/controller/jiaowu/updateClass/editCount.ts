import { editText } from '@/component/sheets/editText'

/** Lets the user edit a number from 1 to 999. The editor stays open while `save` fails, or gives false. */
export const editCount = (title: string, value: number | '', save: (count: number) => Promise<unknown>) =>
  editText({
    title,
    value,
    kind: 'number',
    async check(text, putBack) {
      const count = Number(text)
      if (Number.isInteger(count) && count > 0 && count <= 999) return (await save(count)) === false ? false : undefined
      putBack()
      if (count > 999) return `${title}不能超过999次`
      return count > 0 ? `${title}必须是整数` : `${title}必须大于0`
    },
  })
