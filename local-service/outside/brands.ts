/*
 * Shows the applications to join a brand that are still undecided and lets the brand accept or
 * refuse them. Both buttons call the same deed, which sets the state and sends a message about it
 * to the organisation's holders; the changed state also takes the application off the list.
 */
import { Refused } from '../context'
import type { Id } from '../records'
import { holdersOf, sendMessage } from '../rules/notices/messages'
import { button, list, type People } from '../sections'
import type { Service } from '../service'

export function answerApplication({ store, now }: Service, { id, accepts }: { id: Id; accepts: boolean }) {
  const application = store.brandApplications.get(id)
  // An unknown id fails here too. A second click on an outdated page is refused, so the decision
  // and its message happen once.
  if (application?.state !== '已申请') throw new Refused('该申请已被处理')
  application.state = accepts ? '已加入' : '已拒绝'
  const text = `${store.brands.get(application.brandId)!.name}${accepts ? '已同意' : '拒绝了'}加入品牌的申请`
  sendMessage({ store, now: now() }, holdersOf(store, application.orgId, 'boss_tag', 'ceo_tag'), {
    category: '系统通知',
    title: '品牌审核结果',
    text,
    body: { type: '查看类', link: { state: 'league' } },
  })
  return text
}

export default {
  side: '合作方',
  title: '品牌',
  sections: ({ store }) => [
    list(
      '加入品牌的申请',
      store.brandApplications
        .filter(({ state }) => state === '已申请')
        .map(({ id, orgId, brandId }) => ({
          text: store.orgs.get(orgId)!.name,
          note: `申请加入${store.brands.get(brandId)!.name}`,
          buttons: [
            button('同意', answerApplication, { id, accepts: true }),
            button('拒绝', answerApplication, { id, accepts: false }),
          ],
        })),
      '暂无待审核的申请',
    ),
  ],
} satisfies People
