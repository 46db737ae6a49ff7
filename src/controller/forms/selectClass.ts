/*
 * Loads the classes that fit a student, class type and course, and hands the pick back to the
 * screen that asked. The inputs of the screen become the question to the service, and the loading
 * state is returned together with `answer`. The formatter of lesson times stands apart, since it
 * needs no screen.
 */
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { TransferClass } from '@/records/transfer'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/**
 * Weekdays are added only in the weekly mode: "09:00-10:00" with "周一,周三" becomes "09:00-10:00
 * 周一、周三". Several entries are joined by " | ", and an empty list gives an empty text.
 */
export const timeLine = ({
  classModel,
  untimetableCodeList,
}: Pick<TransferClass, 'classModel' | 'untimetableCodeList'>) =>
  untimetableCodeList
    .map(({ startAndEnd, weekday }) =>
      classModel === '按周排课' ? `${startAndEnd} ${weekday.replaceAll(',', '、')}` : startAndEnd,
    )
    .join(' | ')

/** Lets the user choose the class that a student leaves or visits. */
export function selectClassController() {
  const { inputs, answer } = useScreen('selectClass')
  const { stuId, classType, courseId = '', classId = '' } = inputs
  const loaded = useLoaded(async () => {
    const question = { orgId: getLogin.orgId, stuId, classType, courseId, classId }
    return (await req('/classes/getclassesAACinfobystuIdandorgId', question)).classesForAACList
  })
  return { ...loaded, answer }
}
