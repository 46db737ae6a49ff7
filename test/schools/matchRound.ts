import type { Store } from '#service/store'
import { openApp } from '../app/openApp'

/** The latest round of a sample competition, with the institution's link for it. */
export function sampleRound(store: Store, name = '少儿书画大赛') {
  const match = store.matches.find((each) => each.name === name)!
  const key = { matchId: match.id, round: match.rounds.length }
  const link = store.matchLinks.find(({ matchId, round }) => matchId === key.matchId && round === key.round)!
  const entries = () => store.matchEntries.where('matchId', match.id).filter(({ round }) => round === key.round)
  return { match, key, link, entries }
}

/** Opens the enrolments of that round; `isEmptied`: without the sample ones. */
export async function openRound({ name, isEmptied }: { name?: string; isEmptied?: boolean } = {}) {
  const app = await openApp('blank', { as: 'headmaster', files: { '.jpg': '' } })
  const { store } = app.service
  const round = sampleRound(store, name)
  if (isEmptied) for (const { id } of round.entries()) store.matchEntries.remove(id)
  await app.go('matchEnrollRecord', round.key)
  /** Shows what people outside have done. */
  async function reopen() {
    await app.back()
    await app.go('matchEnrollRecord', round.key)
  }
  return { ...app, ...round, store, reopen }
}
