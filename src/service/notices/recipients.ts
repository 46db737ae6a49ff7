import type { Id } from '@/records/id'
import type { Recipients, StudentGroups, TeacherGroups } from '@/records/notice'
import { showAges } from '@/service/classes/ageRange'
import { withAlias } from '@/service/text/textHelpers'

/** A teacher, or a student whose parents are written to, under the letter `tag`. */
export interface Recipient {
  id: Id
  tag: string
  name: string
  alias: string
  portraitLink: string
  age?: number
  phone?: string
  hasSee?: boolean
}

/** Whom a notice is to reach, with the names by which the sender knows them. */
export type Chosen = Record<keyof Recipients, Pick<Recipient, 'id' | 'name' | 'alias'>[]>

export const recipientTabs = ['老师', '学生家长'] as const
export type RecipientTab = (typeof recipientTabs)[number]

export const teachersIn = (reply: TeacherGroups | null): Recipient[] =>
  (reply?.notificationGetTeachersAndTag ?? []).flatMap(({ tag, teacher }) =>
    teacher.map(({ orgTeacherId: id, aliasname: alias, ...row }) => ({ ...row, id, tag, alias })),
  )

export const studentsIn = (reply: StudentGroups | null): Recipient[] =>
  (reply?.notificationGetStudentsAndTag ?? []).flatMap(({ tag, student }) =>
    student.map(({ stuId: id, stuName: name, stuAliasname: alias, stuAge: age, ...row }) => ({
      ...row,
      id,
      tag,
      name,
      alias,
      age,
    })),
  )

export const nameOf = ({ name, alias }: Pick<Recipient, 'name' | 'alias'>) => withAlias(name, alias)

/** The line under the name. */
export const aboutRecipient = ({ age, phone }: Recipient) => [showAges(age), phone].filter(Boolean).join('　')
