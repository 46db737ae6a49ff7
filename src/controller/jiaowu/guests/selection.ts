import { computed, ref, shallowReactive, watch } from 'vue'
import type { Guest } from '@/records/transfer'

/**
 * The students who are chosen, whichever list is shown, each with one of the things that he offers: a missed class
 * hour, or a charge. The user is asked unless there is exactly one.
 */
export function useSelection<Row extends Guest, Choice>(
  loadOffers: (row: Row) => Promise<Choice[]>,
  chooseAmong: (offers: Choice[]) => Promise<Choice | undefined>,
) {
  const byEnrollment = shallowReactive(new Map<string, { student: Row; choice: Choice }>())
  const keyOf = ({ enrollId }: Row) => String(enrollId)
  const chosen = computed(() => [...byEnrollment.values()])
  const known = new WeakMap<Row, Choice[]>()

  async function pick(student: Row) {
    const offers = known.get(student) ?? (await loadOffers(student))
    known.set(student, offers)
    const choice = offers.length === 1 ? offers[0] : await chooseAmong(offers)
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
    /** Asks again for what each one offers; takes those out, and gives them, whose choice is gone. */
    async renew(isSameChoice: (one: Choice, other: Choice) => boolean): Promise<Row[]> {
      const offers = await Promise.all(chosen.value.map(({ student }) => loadOffers(student)))
      const gone = chosen.value.filter(({ choice }, index) => !offers[index].some((each) => isSameChoice(each, choice)))
      for (const { student } of gone) byEnrollment.delete(keyOf(student))
      return gone.map(({ student }) => student)
    },
    /** Leaves only students who are among the rows. */
    keep(rows: Row[]) {
      for (const key of byEnrollment.keys()) if (!rows.some((row) => keyOf(row) === key)) byEnrollment.delete(key)
    },
  }
}

export type Selection<Row extends Guest, Choice> = ReturnType<typeof useSelection<Row, Choice>>
