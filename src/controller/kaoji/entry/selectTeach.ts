/*
 * Asks the service for teachers by name, so a change of the search text sends a new request
 * instead of filtering rows on the device. The groups in the reply are joined into one list
 * without the folded ones, and a chosen teacher goes back as the screen's answer.
 */
import { ref, watch } from 'vue'
import { ask, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/** Lets the user choose a candidate's guiding teacher. */
export function selectTeachCtrl() {
  const { inputs, answer } = useScreen('selectTeach')
  const search = ref('')
  const {
    value: teachers,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { teacherForSelectList } = await req(
        '/orgteacher/orgteacherforselect',
        {
          orgId: getLogin.orgId,
          type: '教学老师',
          name: search.value,
          teacherIdList: inputs.teachId ? [inputs.teachId] : [],
          deleteTeacherIdList: [],
        },
        { quiet: true },
      )
      // A reply without a list counts as having no groups, which gives an empty list and not an
      // error.
      return (teacherForSelectList ?? []).flatMap(({ fold, teacherBriefInfoList }) =>
        fold ? [] : teacherBriefInfoList,
      )
    },
    { onEveryEntry: true },
  )
  watch(search, load)

  return {
    search,
    teachers,
    hasFailed,
    load,
    isChosen: (teacherId: Id) => isSame(teacherId, inputs.teachId),
    choose: (teachId: Id, teacherName: string) => answer({ teachId, teacherName }),
    addTeacher: () => ask('TU121'),
  }
}
