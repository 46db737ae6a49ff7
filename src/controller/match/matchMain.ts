/*
 * Runs the competition centre with its three tabs, each loading its own list into the shared
 * cards. For joined competitions the remaining seconds from the server become a deadline on the
 * phone's clock, which timeLeft compares with a value ticking each second. Changing the tab
 * empties the cards before loading.
 */
import { onActivated, onDeactivated, onScopeDispose, ref, watch } from 'vue'
import { go, useGoBack } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { JoinedMatch, OfferedMatch, PastMatch } from '@/records/match'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { teacherinfo } from '@/service/session/user'
import { twoDigits } from '@/service/values/days'

export type CentreTab = '赛事一览' | '我的赛事' | '参赛记录'

/** `deadline`: by this phone's clock, in milliseconds. */
export type RunningMatch = JoinedMatch & { deadline: number }

/**
 * One answer fills a single list, the one of the tab that was asked for.
 */
interface Cards {
  offered?: OfferedMatch[]
  joined?: RunningMatch[]
  past?: PastMatch[]
}

/** What is left until a card's deadline; nothing once its enrolment is closed. */
export function timeLeft({ state, deadline }: Pick<RunningMatch, 'state' | 'deadline'>, now: number) {
  // Rounded up, so a started second still counts. With 90,061 seconds left the result is day 1 and
  // hour, minute and second 1 each, the latter three passed through twoDigits.
  const seconds = Math.ceil((deadline - now) / 1000)
  if (state !== '进行中' || seconds < 0) return
  const [hour, minute, second] = [(seconds % 86_400) / 3600, (seconds % 3600) / 60, seconds % 60].map((part) =>
    twoDigits(Math.floor(part)),
  )
  return { day: Math.floor(seconds / 86_400), hour, minute, second }
}

/** The clock, read every second while the screen is shown. */
function useNow() {
  const now = ref(Date.now())
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  onActivated(() => {
    // Set at once, or the time from before the screen was hidden would stand for another second.
    now.value = Date.now()
    timer = setInterval(() => (now.value = Date.now()), 1000)
  })
  onDeactivated(stop)
  // Also stops the timer when the scope ends without a deactivation; clearing twice does no harm.
  onScopeDispose(stop)
  return now
}

/** The competitions on offer, those that the institution takes part in, and its past rounds. */
export function matchMainCtrl() {
  // An institution that has joined starts with its own competitions, another with those on offer.
  const tab = ref<CentreTab>(teacherinfo.isMatchJoin ? '我的赛事' : '赛事一览')
  const now = useNow()

  async function askForCards(): Promise<Cards> {
    const asker = { orgId: getLogin.orgId }
    if (tab.value === '赛事一览') return { offered: (await req('/match/getJoinMatchRecord', asker)).matchList }
    if (tab.value === '参赛记录') return { past: (await req('/match/getOverMatchRecord', asker)).matchList }
    const { matchList } = await req('/match/getMyMatchRecord', asker)
    // Refreshed after the answer, so the deadline starts from its arrival and not from the last
    // tick. A wrong phone clock doesn't matter, as the deadline and the ticks share it.
    now.value = Date.now()
    return { joined: (matchList ?? []).map((card) => ({ ...card, deadline: now.value + card.endTime * 1000 })) }
  }
  const { value: cards, hasFailed, load } = useLoaded(askForCards, { onEveryEntry: true })

  watch(tab, () => {
    // Without this the former tab's list would stay visible until the new one arrives.
    cards.value = undefined
    return load()
  })
  // The counts may have changed meanwhile: the list starts anew, at its top.
  onActivated(() => {
    if (tab.value === '我的赛事') cards.value = undefined
  })
  watch(
    () => cards.value?.offered?.some(({ state }) => state === '未查看'),
    (hasUnopened) => {
      // Undefined means that the offers aren't loaded, as on another tab, and leaves the flag
      // alone. An empty list gives false and clears it.
      if (hasUnopened !== undefined) teacherinfo.isMatchNotview = hasUnopened
    },
  )
  useGoBack(() => go('my.homePage'))

  const openRound = ({ matchId, round, name: title }: JoinedMatch | PastMatch) =>
    go('matchEnrollRecord', { matchId, round, title })

  return {
    tab,
    now,
    cards,
    hasFailed,
    load,
    openRound,
    openOffered: ({ matchId, name: title }: OfferedMatch) => go('matchDetails', { matchId, title }),
    // Without an enrolment link there are no records to show yet, so the link is created first.
    openJoined: (card: JoinedMatch) =>
      card.isEnrollEnter ? openRound(card) : go('editEnrollEnterInfo', { matchId: card.matchId, round: card.round }),
  }
}
