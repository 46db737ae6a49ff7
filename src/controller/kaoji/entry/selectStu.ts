/*
 * Loads the school's students on every entry and narrows them on the device as the search text
 * changes. A choice is handed back as the screen's answer.
 */
import { computed, ref } from 'vue'
import { ask, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { WizardStudent } from '@/records/enrolment'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { seachName } from '@/service/text/searchRows'

/** Lets the user choose a student for an exam. */
export function selectStuCtrl() {
  const { inputs, answer } = useScreen('selectStu')
  const search = ref('')
  const { value, hasFailed, load } = useLoaded(
    async () => (await req('/newEnroll/getStuInfoFirstStepList', { orgId: getLogin.orgId })).stuLst,
    { onEveryEntry: true },
  )
  return {
    search,
    students: computed(() => value.value && seachName(value.value, 'stuName', search.value)),
    hasFailed,
    load,
    isChosen: ({ enrollId }: WizardStudent) => isSame(enrollId, inputs.stuId),
    // The row's `enrollId` goes out as `stuId`, the name under which `isChosen` reads it from the
    // inputs, so an answer passed in again marks the same student.
    choose: ({ enrollId, stuName }: WizardStudent) => answer({ stuId: enrollId, stuName }),
    addStudent: () => ask('stuInput'),
  }
}
