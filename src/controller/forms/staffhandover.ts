/*
 * Loads the teachers of the organisation whose work can be handed over, narrowed by a name. The
 * name is shared state: typing changes it, the watcher starts a load, and the request reads the
 * latest text.
 */
import { ref, watch } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'

/** The teachers whose work can be handed over, list by list. */
export function staffhandoverController() {
  const name = ref('')
  // The role is read once, when the controller is set up, and goes along with each request.
  const isHeadmaster = getRole(['boss_tag', 'ceo_tag'])
  const {
    value: teachers,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const params = { orgId: getLogin.orgId, name: name.value, isHeadmaster }
      return (await req('/orgteacher/getorgteacherjoininfobyorgidandname', params, { quiet: true }))
        .orgTeacherJoinInfoList
    },
    { onEveryEntry: true },
  )
  // Each change of the name asks again; there is no delay between typing and the request.
  watch(name, load)
  return { name, teachers, hasFailed, load }
}
