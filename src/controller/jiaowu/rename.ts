import { editText } from '@/component/sheets/editText'

/** Lets the user edit the name of a course or class. `save` gets a new one that fits, and answers as an editor's `check`. */
export const rename = (title: string, value: string, save: (name: string) => Promise<string | false | undefined>) =>
  editText({
    title,
    value,
    check(text, putBack) {
      const name = text.trim()
      if (name === value) return
      if (name.length <= 15) return name ? save(name) : `请输入${title}`
      putBack()
      return '输入范围为15字,请重新输入'
    },
  })
