/*
 * Loads the students waiting for a write-off at the current institution, and offers them searched
 * by name and sorted. A successful write-off takes the student out of the loaded list without
 * asking again; otherwise the whole list is loaded anew.
 */
import { computed, ref } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { WaitingSelection } from '@/records/classSelection'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { seachName } from '@/service/text/searchRows'
import { useOrder, writeOffSelection } from './selection'

/**
 * Empty parts drop out together with their separator: 20 lessons, no validTime and a price of 500
 * give "20课时 | 500元".
 */
const feeLine = ({ classhourNum, validTime, price }: WaitingSelection) =>
  [classhourNum && `${classhourNum}课时`, validTime, `${price}元`].filter(Boolean).join(' | ')

/** The students of all classes whose selection is paid and waits for its write-off. */
export function noWriteoffStuListCtrl() {
  const {
    value: waiting,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/selClass/getNoWriteoffStuList', { orgId: getLogin.orgId })).stuList)
  const text = ref('')
  const { orders, sort, sorted } = useOrder<'time' | 'name'>()
  // Stays undefined until the list has been loaded, which differs from an empty list.
  const rows = computed(() => waiting.value && sorted(seachName(waiting.value, 'name', text.value)))

  async function writeOff(student: WaitingSelection) {
    // The student is found by identity and not by an id, so it has to be the very object taken
    // from the rows.
    if (await writeOffSelection(student, 'filled')) waiting.value = waiting.value?.filter((each) => each !== student)
    else await load()
  }

  return { rows, text, orders, sort, feeLine, writeOff, hasFailed, load }
}
