/*
 * Translates between a teacher's stored grant and a set of five roles, and sends the set back as a
 * list of codes. askRoles fills held on loading and again before a change is worked out; flip and
 * passHeadship then build a new set from it, and send turns that into codes. What the user may do
 * depends on the user's own grant, which askRoles loads together with the teacher's. A request
 * replaces the whole list, so a role left out of it is taken away.
 */
import { useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { failsAs } from '@/service/remote/failsAs'
import { change, req } from '@/service/remote/requests'
import { getRole, loadGrant } from '@/service/session/permissions'

/** Each role with its code, and the tags that it is read from. */
const roles = [
  ['校长', '1', ['boss_tag', 'ceo_tag']],
  ['管理老师', '2', ['guanli_tag']],
  ['教务老师', '3', ['jiaowu_tag']],
  ['教学老师', '4', ['jiaoxue_tag']],
  ['招生老师', '5', ['zs_trace_tag']],
] as const

export type Role = (typeof roles)[number][0]

/** Sets a teacher's rights as five roles. The switches show what is stored, so a refused one springs back. */
export function TU120Controller() {
  const { inputs, finish } = useScreen('TU120')
  const orgTeacherId = inputs.orgteacherId
  const isHeadMaster = () => getRole(['boss_tag', 'ceo_tag'])
  const isOnlyManager = () => !isHeadMaster() && getRole(['guanli_tag'])

  async function askRoles() {
    // The own grant is loaded in the same step because isHeadMaster and isOnlyManager judge by it.
    // If either request fails, no roles are returned.
    const [{ grant }] = await Promise.all([req('/grant/getbyorgteacherid', { orgTeacherId }), loadGrant()])
    // One tag is enough: a grant with just ceo_tag set reads as 校长. No grant at all gives an empty
    // set.
    return new Set(roles.filter(([, , tags]) => tags.some((tag) => grant?.[tag])).map(([role]) => role))
  }
  const { value: held, hasFailed, load } = useLoaded(askRoles, { shows: ['teachers'], onEveryEntry: true })

  // Changes the set it is given, so callers pass a copy and held stays as it was read. The
  // deletion comes second and wins: whoever is not headmaster never sends code 2.
  async function send(wanted: Set<Role>) {
    if (held.value!.has('校长')) wanted.add('管理老师')
    if (!isHeadMaster()) wanted.delete('管理老师')
    // Filtering the table rather than the set keeps the codes in table order: 教学老师 and 管理老师 give
    // ['2', '4'] whichever was added first.
    const grantList = roles.filter(([role]) => wanted.has(role)).map(([, code]) => code)
    const params = { userId: getLogin.id, orgId: getLogin.orgId, orgTeacherId, grantList }
    await change('/grant/updatebyorgidanduseridfororgteacher', params, { confirmedBy: 'anyReply' })
  }

  async function passHeadship() {
    if (!isHeadMaster()) return showAlert('您不能设置校长权限')
    if (held.value!.has('校长')) return
    if ((await checkAlert('您确定要将校长权限转交给该老师吗？', '否', '是', '确认提示')) !== '是') return
    // The question may have stood open for a while, so the roles are read again before the
    // headship is added to them.
    held.value = await askRoles()
    await send(new Set(held.value).add('校长'))
    await finish()
    // By now the headship is stored and the screen left, so a failure here concerns the user's own
    // rights alone and gets its own message.
    await failsAs('校长权限已转交，但您的权限未能更新', loadGrant())
  }

  async function flip(role: Role, isOn: boolean) {
    if (role === '校长') return passHeadship()
    // All roles are sent together, so those that a colleague has given meanwhile are read first.
    held.value = await askRoles()
    const wanted = new Set(held.value)
    if (isOnlyManager() && (wanted.has('校长') || wanted.has('管理老师'))) {
      return showAlert('您不能为管理老师或者校长设置权限')
    }
    wanted[isOn ? 'add' : 'delete'](role)
    // Enrolment is added just at the moment when management is switched on. Switching it off later
    // doesn't pass here, so it stays off.
    if (role === '管理老师' && isOn && isHeadMaster()) wanted.add('招生老师')
    await send(wanted)
  }

  return { held, hasFailed, load, flip }
}
