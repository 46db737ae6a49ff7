/*
 * Splits the comma-joined labels of the opener into a list, lets the screen add and remove
 * entries, and joins what is left when the user goes back.
 */
import { reactive, ref } from 'vue'
import { useGoBack, useScreen } from '@/app/history'
import { takeOut } from '@/app/overlays'
import { showAlert } from '@/app/prompts'

/** Up to four personal labels; going back hands them to the opener. */
export function habitCtrl() {
  const { inputs, answer } = useScreen('habit')
  const habits = reactive(inputs.habits?.split(',') ?? [])
  const typed = ref('')
  // Evaluated on leaving, so it sees the latest list. An empty list is answered with null rather
  // than an empty string.
  useGoBack(() => answer(habits.length ? habits.join(',') : null))

  async function addHabit() {
    if (!typed.value) return
    // The refused text stays in the field, as it is cleared only after a label was added.
    if (habits.length >= 4) return showAlert('最多4个个人标签噢')
    habits.push(typed.value)
    typed.value = ''
  }

  return { habits, typed, addHabit, subHabit: (position: number) => takeOut(habits, position) }
}
