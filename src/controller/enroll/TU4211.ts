/*
 * Lets the user tick two students of a given list, has the server merge them and opens the profile
 * under the id that comes back.
 */
import { reactive } from 'vue'
import { go, useScreen } from '@/app/history'
import { Alert } from '@/app/prompts'
import { failsAs } from '@/service/remote/failsAs'
import { change } from '@/service/remote/requests'

/** Merges two of the given students, and shows the one who remains. */
export function TU4211Ctrl() {
  const { inputs } = useScreen('TU4211')
  // The ticks live on copies, so the caller's student objects stay without them.
  const students = reactive(inputs.stulist.map((student) => ({ ...student, isTicked: false })))
  const ticked = () => students.filter(({ isTicked }) => isTicked)

  function checkStu(student: (typeof students)[number]) {
    // Taking a tick off is possible at two as well; just a third is refused.
    if (!student.isTicked && ticked().length === 2) return Alert('一次最多只能合并两个')
    student.isTicked = !student.isTicked
  }

  async function merge() {
    const [one, two] = ticked()
    if (!two) return Alert('合并数目必须为2')
    const pair = { enrollIdOne: one.enrollId, enrollIdTwo: two.enrollId }
    const { result: enrollId } = await failsAs('合并失败', change('/enroll/combinestudent', pair))
    await go('TU421stuinfochange', { enrollId })
  }

  return { students, checkStu, merge }
}
