/*
 * Loads the class hours that a trial lesson can use and answers with the one chosen.
 */
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** Lets the user choose the class hour of a trial lesson. */
export function TU4221SelectAuditionCtrl() {
  const { inputs, answer } = useScreen('TU4221SelectAudition')
  const { id: courseId, type, classId } = inputs

  const {
    value: rows,
    hasFailed,
    load,
  } = useLoaded(async () => {
    // Made inside the loader, so a later reload asks with the date of that moment. A single page
    // of 100 is requested.
    const ofCourse = { classDate: new Date(), orgId: getLogin.orgId, courseId, page: '1', num: '100', type } as const
    // A given class takes precedence over the course; both replies carry the same list field.
    const reply = classId
      ? await req('/classhour/getclasshourafterdatebyclassid', { classId })
      : await req('/classhour/getauditionclasshourbyorgidcourseidclassdateandname', ofCourse)
    return reply.auditionClasshourList
  })
  return { rows, hasFailed, load, goto: answer }
}
