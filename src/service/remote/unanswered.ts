/** The writes that count twice and got no answer. Only the user can find out what became of them. */

import type { AddingPath } from '#contracts/index'
import { ask, go } from '@/app/history'
import { checkAlert } from '@/app/prompts'
import type { Id } from '@/records/id'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { addMonths, currentDay, dayLength, format, monthOf } from '@/service/values/days'
import { announce } from './announcements'
import { cashFlow, deeds, ownDeeds, studentMoney } from './deeds'
import { getLogin } from './environment'
import { req } from './requests'

/** The user has chosen not to send a change: the flow ends, and nothing is left to tell. */
export class Withheld extends Error {
  override name = 'Withheld'
}

interface Note {
  id: number
  sender: string
  path: AddingPath
  at: number
  enrollId?: Id
}

const key = 'unansweredWrites'
/** The notes, while the phone's storage is full or blocked. */
let unstored: Note[] | undefined
/** The notes of requests that may still be answered. */
const underWay = new Set<number>()

const sender = (path: AddingPath) =>
  [getLogin.url, getLogin.id, ownDeeds.includes(deeds[path]) ? '' : getLogin.orgId].join()

function notes(): Note[] {
  try {
    const all: Note[] = unstored ?? JSON.parse(localStorage.getItem(key) ?? '[]')
    return all.filter((note) => Date.now() - note?.at < 7 * dayLength)
  } catch {
    return []
  }
}

function keep(all: Note[]) {
  try {
    localStorage.setItem(key, JSON.stringify(all))
    unstored = undefined
  } catch {
    unstored = all
  }
}

const remove = (...ids: number[]) => keep(notes().filter(({ id }) => !ids.includes(id)))

/** Notes a write that is about to be sent; what this returns is told how its exchange has ended. */
export function noteWrite(path: AddingPath, enrollId?: Id) {
  const id = Math.random()
  underWay.add(id)
  keep([...notes(), { id, sender: sender(path), path, at: Date.now(), enrollId }])
  return (isAnswered: boolean) => {
    underWay.delete(id)
    if (isAnswered) remove(id)
  }
}

/** Opens the screen that plainly shows whether the write was made, if there is one. With `ask` the form beneath stays alive. */
function openRecord({ path, enrollId }: Note) {
  // Signing in anew shows a founder whether his first institution exists.
  if (path === '/organization/create' && !getLogin.orgId) return go('login')
  // Money can be booked on a day of the month before.
  const months = { startDate: addMonths(monthOf(currentDay()), -1) }
  switch (path) {
    case '/paymentEnroll/addLiuShui':
    case '/paymentEnroll/updateLiuShui':
      if (getRole(['gl_finance_tag'])) return ask('liuShui', months)
      // Who doesn't keep the books has changed a fee on its student's page.
      break
    case '/admin/addZhiChu':
    case '/admin/updateZhiChu':
      return ask('zhiChu', months)
    case '/notification/sendToTeacAndStu':
      return ask('outBox')
    case '/homepage/addUserShare':
      return ask('ZophSQ')
    case '/pricestandard/addPricestandard':
      return ask('pricestandard')
  }
  if (!enrollId || (deeds[path] !== studentMoney && deeds[path] !== cashFlow)) return
  if (path === '/chargeTryClsh/addTryCourseCharge') return ask('tryCourseChargeList', { enrollId })
  const showsAsFollowUp = /^\/(enrollaudition|enrollcoursetrace)\//.test(path)
  const tab = showsAsFollowUp ? ({ tabindex: 2 } as const) : ({ tabindex: 4, showsOtherFees: true } as const)
  return ask('TU42stustatus', { enrollId, ...tab })
}

const nameOf = (enrollId: Id) =>
  req('/enroll/getstudentinfoforchange', { enrollId }).then(
    ({ stuName }) => stuName,
    () => '',
  )

async function putQuestion(standing: Note[]) {
  const last = standing.at(-1)!
  const when = format(last.at, 'M月d日 hh:mm')
  const name = last.enrollId && (await nameOf(last.enrollId))
  const text = [
    `${when} ${name ? `为${name}` : ''}提交的`,
    { warning: deeds[last.path] },
    '未收到处理结果，可能已经生效。请先核对，以免重复提交。',
  ]
  const answer = await checkAlert(text, '先去核对', '已核对，继续提交')
  if (answer === '已核对，继续提交') return remove(...standing.map(({ id }) => id))
  if (answer) {
    announce('anything')
    openRecord(last)
  }
  throw new Withheld()
}

/**
 * If an earlier write of the same deed got no answer, asks whether to go on, and throws `Withheld` if not. For a
 * student's money, writes for other students don't count. Once the user says that he has checked, he isn't asked about
 * those writes again. `change` calls this by itself. A form calls it earlier where it would be closed, or its flow half
 * done, by the time of `change`.
 */
export function askIfUnanswered(path: AddingPath, enrollId?: Id): Promise<void> | undefined {
  const isOfOther = (note: Note) => deeds[path] === studentMoney && note.enrollId && !isSame(note.enrollId, enrollId)
  const standing = notes().filter(
    (note) =>
      note.sender === sender(path) && deeds[note.path] === deeds[path] && !isOfOther(note) && !underWay.has(note.id),
  )
  return standing.length ? putQuestion(standing) : undefined
}
