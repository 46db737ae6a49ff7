import { useLoaded } from '@/component/useLoaded'
import { subjects } from '@/service/bags'
import { answer } from '@/service/handOver'
import { req } from '@/service/requests'
import { firstLevel, type Subject, type SubjectTableGroup, subjectTable } from '@/service/subjectTable'

/** Lets the user choose what a course teaches: a subject, or a whole group of them. */
export function TabSubjectCtrl() {
  const { value, hasFailed, load } = useLoaded(async () => {
    const { selectSubject } = await req<{ selectSubject: { name: string }[] }>('/subject/getsubject')
    const isOffered = selectSubject.some(({ name }) => name === '艺术' || name === firstLevel)
    return isOffered ? subjectTable : []
  })

  function chooseClass({ subjectId, subjectName }: SubjectTableGroup, subject?: Subject) {
    Object.assign(subjects, {
      lessonName_1: firstLevel,
      lessonId_2: subjectId,
      lessonName_2: subjectName,
      lessonId_3: subject?.id ?? '',
      lessonName_3: subject?.name ?? '',
    })
    return answer()
  }

  return { groups: value, hasFailed, load, chooseClass }
}
