/*
 * Loads a single enrolment by the id with which the screen was opened, within the institution of
 * the sign-in; hasFailed tells when that didn't work.
 */
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** One online enrolment for an activity, with its payment. */
export function activityDetailCtrl() {
  const { id } = useScreen('activityDetail').inputs
  const {
    value: record,
    hasFailed,
    load,
  } = useLoaded(() => req('/miniWeb/getActivityMemberDetail', { orgId: getLogin.orgId, id }, { quiet: true }))
  return { record, hasFailed, load }
}
