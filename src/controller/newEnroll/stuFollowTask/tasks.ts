import type { FollowTask } from '@/records/followTask'

export const isWaiting = ({ type, followState, followDate }: FollowTask) =>
  type === '日常记录' || followState === '未跟踪' || Boolean(followDate)

/** The days on which the next follow-up can be planned. A window can reach into the next year. */
export function limitFollowDate({ type, year, date }: Pick<FollowTask, 'type' | 'year' | 'date'>) {
  const [first, last] = date.split('-').map((day) =>
    day
      .trim()
      .replace(/\b\d\b/g, '0$&')
      .replace('.', '/'),
  )
  const min = `${year}/${first}`
  return type === '日常记录' || !last ? { min } : { min, max: `${Number(year) + Number(last < first)}/${last}` }
}

/** What is to be done next, as the screen shows it. */
export const planOf = ({ year, date, content, followDate, followContent }: FollowTask) => ({
  ...{ year, date, content },
  ...{ followDate, followContent },
})

/** What is being written for a task, under the names by which it is sent. */
export const newEntry = ({ state, mediaRecord = [] }: FollowTask) => ({
  state,
  content: '',
  media: mediaRecord,
  followDate: '',
  followContent: '',
})

export type Entry = ReturnType<typeof newEntry>
