import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { req } from '@/service/remote/requests'

/** A student's works and the teachers' comments in one class. */
export function classResultsAndEvaluationCtrl() {
  const { classId, stuId } = useScreen('classResultsAndEvaluation').inputs
  return useLoaded(() => req('/classstudent/getClassResultsAndEvaluation', { classId, stuId }), { onEveryEntry: true })
}
