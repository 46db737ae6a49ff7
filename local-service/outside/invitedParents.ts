/*
 * Plays parents who were invited to link to a child. Open invitations are listed with two buttons,
 * which call one handler with opposite values of `accepts`.
 */
import { Refused } from '../context'
import type { Id } from '../records'
import { childOf } from '../rules/students/families'
import { button, list, type People } from '../sections'
import type { Service } from '../service'

/** A parent confirms the link to the child, or declines it. */
export function answerInvitation({ store }: Service, { id, accepts }: { id: Id; accepts: boolean }) {
  const parent = store.parents.get(id)
  if (parent?.invitation !== 'open') throw new Refused('该邀请已失效')
  // The spread carries the id and the other fields over. Accepting clears `invitation` and
  // declining sets it to 'declined'; neither is 'open', so a second answer is refused.
  store.parents.add({ ...parent, isActive: accepts, invitation: accepts ? undefined : 'declined' })
  return `${parent.name}${accepts ? '已激活' : '已拒绝'}`
}

export default {
  side: '家长',
  title: '受邀家长',
  sections: ({ store }) => [
    list(
      '激活邀请',
      store.parents
        .filter(({ invitation }) => invitation === 'open')
        .map(({ id, name, phone, role, enrollId }) => ({
          text: `${name}（${childOf(store, enrollId).name}的${role}）`,
          note: phone,
          buttons: [
            button('确认', answerInvitation, { id, accepts: true }),
            button('拒绝', answerInvitation, { id, accepts: false }),
          ],
        })),
      '暂无待确认的邀请',
    ),
  ],
} satisfies People
