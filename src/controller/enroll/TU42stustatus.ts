/*
 * Builds what the student screen shows: one stored student, found by enrollId, is handed to each
 * of the helpers, so the tabs read and change the same record. The fees helper also gets the
 * screen's inputs, and the tab number lives here because changing tabs must end a card selection.
 */
import { onActivated, ref } from 'vue'
import { go, useScreen } from '@/app/history'
import { useClasses } from './TU42stustatus/classes'
import { useFees } from './TU42stustatus/fees'
import { useFollowUps } from './TU42stustatus/followUps'
import { useLabels } from './TU42stustatus/labels'
import { useRunOff } from './TU42stustatus/runOff'
import { useStoredStudent } from './TU42stustatus/storedStudent'

const tabs = [
  { id: 1, text: '基本信息' },
  { id: 2, text: '跟进记录' },
  { id: 3, text: '班级信息' },
  { id: 4, text: '费用信息' },
] as const

/** Everything about one student. Each flow that starts here returns to the tab that it left. */
export function StuatatusCtrl() {
  const { inputs, arrived } = useScreen('TU42stustatus')
  const { enrollId } = inputs
  const student = useStoredStudent(enrollId)
  const fees = useFees(student, inputs)
  const tabindex = ref(inputs.tabindex ?? 1)

  function showTab(tab: typeof tabindex.value) {
    tabindex.value = tab
    fees.endSelection()
  }
  // A new arrival may name a tab; without one the tab last shown stays. Going through showTab also
  // drops a selection that was left open.
  onActivated(() => showTab(arrived().tabindex ?? tabindex.value))

  return {
    tabs,
    tabindex,
    showTab,
    student,
    labels: useLabels(student),
    runOff: useRunOff(student),
    followUps: useFollowUps(student),
    classes: useClasses(student),
    fees,
    bookTrial: () => go('orderTryCoursePack', { enrollId }),
  }
}
