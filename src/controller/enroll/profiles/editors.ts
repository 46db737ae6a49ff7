/** The ways to change a field of a profile. An editor of text stays open until the text is saved. */

import { askAndSave } from '@/app/history'
import { prompt } from '@/app/prompts'
import { pickPortrait } from '@/component/people/pickPortrait'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import type { Id } from '@/records/id'
import type { ChildFields, ParentFields } from '@/records/profile'
import { req } from '@/service/remote/requests'
import { storePhoto } from '@/service/remote/storePhoto'

export type Save<Value> = (value: Value) => Promise<void>
export type ChildChange = Partial<ChildFields>
export type ParentChange = Partial<Omit<ParentFields, 'phone'> & { phone: number }>

/** `missing` is what is said of an empty text. */
export const editLine = (
  title: string,
  value: string | undefined,
  save: Save<string>,
  { max = 99, missing = `请输入${title}` } = {},
) =>
  editText({
    title,
    value,
    max,
    async check(text) {
      if (!text.trim()) return missing
      await save(text.trim())
    },
  })

const wrongLength = '电话号码必须为11位'

/** The phone of a parent of the student `enrollId`. What is `stored` can change beneath the editor, by a lost reply. */
export const editPhone = (
  stored: () => string | number,
  enrollId: Id,
  save: Save<ParentChange>,
  missing = wrongLength,
) =>
  editText({
    title: '手机号码',
    value: stored(),
    kind: 'phone',
    async check(text, putBack) {
      const newPhone = Number(text)
      if (!text) return missing
      if (newPhone < 10_000_000_000) return wrongLength
      if (newPhone === Number(stored())) return
      if (!(await req('/enrollfm/enrollRelativeIsRepeated', { newPhone, enrollId }))) {
        await save({ phone: newPhone })
        return
      }
      const lines = '无法修改，该校区已有同名学员使用该号码\n同名同号码学员仅能录入一个'
      await prompt({ title: '友情提示', text: lines, buttons: ['我知道了'] })
      putBack()
      return false
    },
  })

export async function editPortrait(whose: '学员' | '家长', save: Save<string>) {
  const url = await pickPortrait(whose)
  if (url) await storePhoto(() => save(url))
}

export async function chooseSex(save: Save<ChildChange>) {
  const sex = await chooseOption('学员性别', ['男', '女'])
  if (sex) await save({ stuSex: sex === '男' })
}

/** The stored address can be the institution's or a sibling's too, so what is entered is a new one. */
export const gotoMap = (addressId: Id | undefined, save: Save<{ addressId: Id; addressName: string }>) =>
  askAndSave('GU23AddressEdit', { addressId, isForeign: true }, ({ addressId, addressName }) =>
    save({ addressId, addressName }),
  )
