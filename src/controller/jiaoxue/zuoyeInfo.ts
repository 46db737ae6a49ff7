/*
 * Shows a class hour's homework together with what was handed in for it. Loading gives each
 * hand-in its own reactions and rules, the latter bound to its id, so likes, answers and deletions
 * need no further lookup. Sharing works on a single hand-in and offers a chat or moments as the
 * target.
 */
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ReactionRules } from '@/component/reactions/reactionRules'
import { offerShare } from '@/component/share/offerShare'
import { useWechat } from '@/component/share/useWechat'
import { shareRecord } from '@/component/works/shareRecord'
import type { ZuoyeSubmission } from '@/records/homework'
import { change, req } from '@/service/remote/requests'

const handInType = 8

const rulesOf = ({ id }: ZuoyeSubmission): ReactionRules => ({
  max: 600,
  takesVoice: true,
  showsBins: true,
  love: (isLove) => change('/classhourStuWorkRemark/setZuoyeLove', { id, isLove }),
  async send({ comment, ...rest }) {
    // An empty comment becomes undefined, so that an answer by voice carries no text; the rest,
    // such as the remark answered, passes through unchanged.
    const params = { id, comment: comment || undefined, ...rest }
    return (await change('/classhourStuWorkRemark/setZuoyeEvaluation', params)).otherRemarks
  },
  // Goes by the id of the remark, whereas liking and answering go by the id of the hand-in.
  remove: (remark) => change('/classhourStuWorkRemark/delete', { id: remark.id }),
})

function share({ id: contentId, shareTitle, medias }: ZuoyeSubmission) {
  const key = { contentId, type: handInType, shareTitle: shareTitle ?? '' }
  return offerShare('分享', {
    发送给微信好友: () => shareRecord('chat', key, { kind: 'handIn', medias }),
    分享到微信朋友圈: () => shareRecord('moments', key, { kind: 'handIn', medias }),
  })
}

/** A published homework, and what was handed in for it. */
export function zuoyeInfoCtrl() {
  const { classhourId } = useScreen('zuoyeInfo').inputs

  async function getHomework() {
    // Takes the list and the name out, so that what remains is the homework itself.
    const { zuoyeList, myName, ...homework } = await req('/classhour/getZuoyeList', { classhourId })
    const handIns = zuoyeList.map((handIn) => ({
      ...handIn,
      reactions: { myName, isLove: handIn.isLove, loves: handIn.love, othersRemarks: handIn.otherRemarks },
      rules: rulesOf(handIn),
    }))
    return { ...homework, handIns }
  }
  // Asks again at each entry, as likes and answers may have changed since the last visit.
  const { value: homework, hasFailed, load } = useLoaded(getHomework, { onEveryEntry: true })

  return { homework, hasFailed, load, isWx: useWechat(), share }
}
