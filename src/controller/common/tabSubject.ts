import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { firstLevel, type Subject, type SubjectTableGroup, subjectTable } from '@/service/reference/subjectTable'
import { req } from '@/service/remote/requests'

/** Lets the user choose what a course teaches: a subject, or a whole group of them. */
export function TabSubjectCtrl() {
  const { answer } = useScreen('tabSubject')
  const { value, hasFailed, load } = useLoaded(async () => {
    const { selectSubject } = await req('/subject/getsubject', {})
    const isOffered = selectSubject.some(({ name }) => name === '艺术' || name === firstLevel)
    return isOffered ? subjectTable : []
  })

  function chooseClass({ subjectId, subjectName }: SubjectTableGroup, subject?: Subject) {
    return answer({
      lessonName_1: firstLevel,
      lessonId_2: subjectId,
      lessonName_2: subjectName,
      lessonId_3: subject?.id ?? '',
      lessonName_3: subject?.name ?? '',
    })
  }

  return { groups: value, hasFailed, load, chooseClass }
}
