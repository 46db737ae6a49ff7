import { previousScreen, useOpenScreen, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { SubjectPath } from '@/screens/pickers'
import { firstLevel, type Subject, type SubjectTableGroup, subjectTable } from '@/service/reference/subjectTable'
import { req } from '@/service/remote/requests'
import { openNamed } from '@/service/session/links'

/** Lets the user choose what a course teaches: a subject, or a whole group of them. */
export function TabSubjectCtrl() {
  const { inputs, answer, finish } = useScreen('tabSubject')
  const screen = useOpenScreen()
  const { value, hasFailed, load } = useLoaded(async () => {
    const { selectSubject } = await req('/subject/getsubject', {})
    const isOffered = selectSubject.some(({ name }) => name === '艺术' || name === firstLevel)
    return isOffered ? subjectTable : []
  })

  /** Goes on to the state that `url` names, with `id` and the choice as its inputs, unless that state is the opener. */
  async function leave(subjects?: SubjectPath) {
    const { url, id } = inputs
    const isElsewhere = url && url !== previousScreen.value?.state.name
    const given = { ...(id ? { id } : {}), ...(subjects && { subjects }) }
    if (isElsewhere && (await openNamed(url, given, { inPlaceOf: screen }))) return
    await (subjects ? answer(subjects) : finish())
  }

  function chooseClass({ subjectId, subjectName }: SubjectTableGroup, subject?: Subject) {
    return leave({
      lessonName_1: firstLevel,
      lessonId_2: subjectId,
      lessonName_2: subjectName,
      lessonId_3: subject?.id ?? '',
      lessonName_3: subject?.name ?? '',
    })
  }

  /** Chooses every subject. No control of the screen calls it. */
  const getall = () => leave({ lessonName_1: '', lessonId_2: -1, lessonName_2: '', lessonId_3: -1, lessonName_3: '' })

  return { groups: value, hasFailed, load, chooseClass, getall, goback: () => leave() }
}
