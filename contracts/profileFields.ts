/** The fields that the profiles of students and parents have in common. Only what has changed is sent. */

import * as v from 'valibot'
import { filled } from './feeFields'
import { count, day, flag, id, text } from './fields'

/** A phone that was typed anew is sent as a number; an action gets the text. */
export const newPhone = v.pipe(
  count,
  v.transform((given) => String(given)),
  v.regex(/^\d{11}$/),
)

const address = { addressName: text, addressId: id }

export const changed = <Fields extends v.ObjectEntries>(fields: Fields) => v.partial(v.strictObject(fields)).entries

export const childChanges = changed({
  stuName: filled,
  stuAliasname: filled,
  stuSex: flag,
  stuBirthday: day,
  stuPortraitLink: text,
  stuSchoolName: text,
  stuGradeName: text,
  stuClassName: text,
  ...address,
})

export const parentChanges = changed({ name: filled, phone: newPhone, birthday: day, portraitLink: text, ...address })
