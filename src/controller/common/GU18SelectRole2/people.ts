import { computed, reactive, ref, shallowRef } from 'vue'
import type { Id } from '@/records/id'
import type { Recipient } from '@/service/notices/recipients'

/** A text with a Chinese character is looked for in alias and name, any other in the phone number. */
export const isMatch = ({ alias, name, phone }: Pick<Recipient, 'alias' | 'name' | 'phone'>, text: string) =>
  (/[\u4e00-\u9fff]/.test(text) ? (alias ?? '') + name : (phone ?? '')).includes(text)

/** The people of one tab, and who of them is chosen. */
export function usePeople(chosenBefore: Id[] = []) {
  let everybody: Recipient[] = []
  /** What the filter has left. */
  const rows = shallowRef<Recipient[]>()
  const typed = ref('')
  /** What narrows the rows: a list that a filter has just brought is shown whole. */
  const searched = ref('')
  const ticked = reactive(new Set<string>())
  const isAllTicked = ref(false)

  const isChosen = ({ id }: Recipient) => ticked.has(String(id))
  const shown = computed(() => rows.value?.filter((row) => isMatch(row, searched.value)))
  const chosen = computed(() => rows.value?.filter(isChosen) ?? [])

  function search(text = typed.value) {
    typed.value = text
    searched.value = text
    matchAllMark()
  }

  function matchAllMark() {
    isAllTicked.value = chosen.value.length > 0 && rows.value!.every((row) => isChosen(row) || !row.phone)
  }

  function choose(ids: Id[]) {
    ticked.clear()
    for (const id of ids) ticked.add(String(id))
    matchAllMark()
  }

  function show(list: Recipient[], ids: Id[] = []) {
    rows.value = list
    searched.value = ''
    choose(ids)
  }

  /** Everybody again, with the choices that the picker was opened with. */
  const reset = () => show(everybody, chosenBefore)

  function start(all: Recipient[]) {
    everybody = all
    reset()
  }

  /** Leaves only those of the list, and whoever is chosen. */
  function narrow(list: Recipient[]) {
    const listed = new Set(list.map(({ id }) => String(id)))
    const isEverybodyListed = chosen.value.every(({ id }) => listed.has(String(id)))
    rows.value = isEverybodyListed ? list : everybody.filter((row) => listed.has(String(row.id)) || isChosen(row))
    matchAllMark()
  }

  function toggle({ id }: Recipient) {
    if (!ticked.delete(String(id))) ticked.add(String(id))
    matchAllMark()
  }

  function tickShown(isTicked: boolean) {
    isAllTicked.value = isTicked
    for (const { id, phone } of shown.value ?? []) {
      if (isTicked && phone) ticked.add(String(id))
      else ticked.delete(String(id))
    }
  }

  return reactive({
    typed,
    shown,
    chosen,
    isAllTicked,
    isChosen,
    search,
    start,
    show,
    narrow,
    reset,
    choose,
    toggle,
    tickShown,
  })
}

export type People = ReturnType<typeof usePeople>
