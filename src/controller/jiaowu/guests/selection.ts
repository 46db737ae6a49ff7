import { computed, ref, shallowReactive, watch } from 'vue'
import type { Id } from '@/records/id'
import type { Guest } from '@/records/transfer'
import { sendChosen } from '@/service/students/refuseGone'
import { isSame } from '@/service/text/listHelpers'

/**
 * The students who are chosen, whichever list is shown, each with one of the things that he offers: a missed class
 * hour, or a charge. The user is asked unless there is exactly one.
 */
export function useSelection<Row extends Guest, Choice>(
  loadOffers: (row: Row) => Promise<Choice[]>,
  chooseAmong: (offers: Choice[], student: Row) => Promise<Choice | undefined>,
  { what, idOf }: { what: '费用' | '调出课时'; idOf: (choice: Choice) => Id },
) {
  const byEnrollment = shallowReactive(new Map<string, { student: Row; choice: Choice }>())
  const keyOf = ({ enrollId }: Row) => String(enrollId)
  const chosen = computed(() => [...byEnrollment.values()])
  const known = new WeakMap<Row, Choice[]>()

  async function pick(student: Row) {
    const offers = known.get(student) ?? (await loadOffers(student))
    known.set(student, offers)
    const choice = offers.length === 1 ? offers[0] : await chooseAmong(offers, student)
    if (choice) byEnrollment.set(keyOf(student), { student, choice })
    else byEnrollment.delete(keyOf(student))
  }

  const isLooking = ref(false)
  watch(chosen, ({ length }) => {
    if (!length) isLooking.value = false
  })

  return {
    chosen,
    isLooking,
    choiceOf: (student: Row) => byEnrollment.get(keyOf(student))?.choice,
    pick,
    toggle: (student: Row) => byEnrollment.delete(keyOf(student)) || pick(student),
    clear: () => byEnrollment.clear(),
    /** Where the deed is refused, those whose choice is gone by now are named and taken out. */
    send: (deed: Promise<unknown>) =>
      sendChosen(deed, {
        what,
        students: chosen.value.map(({ student }) => student),
        async isOffered(student) {
          const { choice } = byEnrollment.get(keyOf(student))!
          return (await loadOffers(student)).some((each) => isSame(idOf(each), idOf(choice)))
        },
        takeOut: (student) => byEnrollment.delete(keyOf(student)),
      }),
    /** Leaves only students who are among the rows. */
    keep(rows: Row[]) {
      for (const key of byEnrollment.keys()) if (!rows.some((row) => keyOf(row) === key)) byEnrollment.delete(key)
    },
  }
}

export type Selection<Row extends Guest, Choice> = ReturnType<typeof useSelection<Row, Choice>>
