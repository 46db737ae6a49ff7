/** The writes that count twice and got no answer. Only the user can find out what became of them. */

import type { AddingPath } from '#contracts/index'
import { ask, go } from '@/app/history'
import { checkAlert } from '@/app/prompts'
import type { Id } from '@/records/id'
import { dayLength, format } from '@/service/values/days'
import { announce } from './announcements'
import { deeds, ownDeeds, studentMoney } from './deeds'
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
/** Stands in for the phone's storage while that takes nothing. */
let unstored: Note[] | undefined
/** The notes whose requests this run still waits for. */
const underWay = new Set<number>()

const sender = (path: AddingPath) =>
  [getLogin.url, getLogin.id, ownDeeds.includes(deeds[path]) ? '' : getLogin.orgId].join()

function notes(): Note[] {
  try {
    const all: Note[] = unstored ?? JSON.parse(localStorage.getItem(key) ?? '[]')
    return all.filter((note) => Date.now() - note?.at < dayLength)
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

/** Opens where the write would show. `ask` keeps the form beneath alive, even one that isn't cached. */
function openRecord({ path, enrollId }: Note) {
  // The sign-in tells a founder of his first institution.
  if (path === '/organization/create' && !getLogin.orgId) return go('login')
  if (!enrollId || deeds[path] !== studentMoney) return
  if (path === '/chargeTryClsh/addTryCourseCharge') return ask('tryCourseChargeList', { enrollId })
  const showsAsFollowUp = /^\/(enrollaudition|enrollcoursetrace)\//.test(path)
  return ask('TU42stustatus', { enrollId, tabindex: showsAsFollowUp ? 2 : 4 })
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
 * Asks whether to go on, if a write of the path's deed got no answer, and throws `Withheld` if not. Of a student's money,
 * only what was sent for him, or for nobody known, matters. Once the user says that he has checked, he isn't asked about
 * that write again. `change` does this by itself; it is called earlier by a form that would be closed, or a flow that
 * would be half done, by then.
 */
export function askIfUnanswered(path: AddingPath, enrollId?: Id): Promise<void> | undefined {
  // `isSame` would bring the table of pinyin into the login screen's script.
  const isOfOther = (note: Note) =>
    deeds[path] === studentMoney && note.enrollId && String(note.enrollId) !== String(enrollId)
  const standing = notes().filter(
    (note) =>
      note.sender === sender(path) && deeds[note.path] === deeds[path] && !isOfOther(note) && !underWay.has(note.id),
  )
  return standing.length ? putQuestion(standing) : undefined
}
