/*
 * Writes 24 posts for an institution, two days apart and going back from yesterday, and lets
 * colleagues like and remark on them. Authors are the main teachers of its classes, so the classes
 * must exist first. Even turns are the school's own news and odd ones go to the community, each
 * kind going round its own list of texts.
 */
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import type { Store } from '../store'
import { Random } from './random'

/** The text, and the number of pictures. */
const news: [string, number][] = [
  ['本月作品墙更新啦！每一幅都是孩子们自己构思、自己完成的，欢迎家长来校参观。', 7],
  ['教室添了新的画架和展示柜，孩子们今天一进门就发现了。', 1],
  [
    '公开课圆满结束，感谢各位家长的到来。\n孩子们第一次当着这么多人介绍自己的作品，有的紧张，有的兴奋，但每个人都讲完了。\n回家后请多听他们说一说创作的想法，少问“像不像”，多问“为什么”。\n下一次公开课的时间，我们会提前通知。',
    3,
  ],
  ['温馨提示：早晚温差大，请给孩子多带一件外套，水杯上记得写好名字。', 0],
  ['户外写生日，阳光正好。', 4],
]

const shares: [string, number][] = [
  ['这节课先让孩子们闭眼听故事再动笔，画面明显大胆了，推荐大家试试。', 3],
  ['整理了一组配色示范，低龄班可以直接用。', 8],
  ['同一个主题，每个孩子的答案都不一样。', 2],
  ['课前五分钟的小游戏，对收心很管用。', 1],
]

const praise = ['太棒了！', '学到了，下周我也试试。', '孩子们真有想法。']

/** Seven weeks of the teachers' dynamics and of their posts in the community, which colleagues have answered. */
export function seedFeed(store: Store, org: Org, today: string) {
  const random = new Random(org.id + 1)
  // The set keeps a teacher with several classes from appearing, and answering, more than once.
  const staff = [...new Set(store.classes.where('orgId', org.id).map(({ mainTeachId }) => mainTeachId))]
  const picture = (number: number) => {
    const fileName = `${number % 5}.png`
    return store.medias.add({ orgId: org.id, mediaType: 1, fileName, key: `works/${fileName}`, isDisabled: false }).id
  }
  for (let turn = 0; turn < 24; turn++) {
    const isInCommunity = turn % 2 === 1
    const texts = isInCommunity ? shares : news
    // Halving the turn moves both lists on by one every two turns: turns 6 and 7 take news[3] and
    // shares[3], and turn 10 is back at news[0]. The author is chosen by the same half, so a pair
    // of turns has one author.
    const [text, pictures] = texts[(turn >> 1) % texts.length]
    const orgTeacherId = staff[(turn >> 1) % staff.length]
    // Turn 0 is yesterday and turn 23 is 47 days ago.
    const savedAt = new Date(`${addDays(today, -1 - 2 * turn)} 21:${random.between(10, 29)}`).getTime()
    const medias = Array.from({ length: pictures }, (_, place) => picture(turn + place))
    const post = store.dynamics.add({ orgId: org.id, orgTeacherId, savedAt, title: '', text, medias, isInCommunity })
    // Authors never answer their own posts.
    for (const colleague of staff.filter((id) => id !== orgTeacherId && random.next() < 0.3)) {
      const given = { contentId: post.id, orgTeacherId: colleague, savedAt: savedAt + 20 * 60_000 }
      store.likes.add({ ...given, readBy: [...staff] })
      // Drawn only for those who liked the post, so about 9 in 100 colleagues leave a remark, and
      // none does so without a like.
      if (random.next() < 0.3) store.remarks.add({ ...given, say: random.pick(praise), readBy: [...staff] })
    }
  }
}
