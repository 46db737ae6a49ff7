/*
 * Loads a published class message and supplies the rules by which it is liked, commented on and
 * shared. The public page for sharing is registered in advance, when the screen opens, and `share`
 * builds its link from that page.
 */
import { useScreen } from '@/app/history'
import type { ReactionRules } from '@/component/reactions/reactionRules'
import { offerLink } from '@/component/share/offerShare'
import { publicShare, recordCard } from '@/component/works/shareRecord'
import type { RemarkDetail } from '@/records/homework'
import { change, req } from '@/service/remote/requests'

/** A published class message with its likes and comments. */
export function HomeworkinfoCtrl() {
  const { classhourId, stuId = '' } = useScreen('homeworkinfo').inputs
  const register = () => publicShare({ classhourId, isHomework: true })
  // A failure is told only when the teacher shares.
  const prepared = register().catch(() => undefined)

  const rules: ReactionRules = {
    showsButtons: true,
    keepsBlanks: true,
    love: (isLove) => change('/classhourRemark/setLove', { classhourId, stuId, isLove }),
    async send({ comment, remarkId: id }) {
      return (await change('/classhourRemark/setEvaluation', { classhourId, stuId, comment, id })).othersRemarks
    },
  }

  async function share({ medias, groupName: institution }: RemarkDetail) {
    // If the early registration failed, `prepared` holds undefined and a new one is tried on each
    // share; its failure then reaches the caller.
    const page = (await prepared) ?? (await register())
    await offerLink(recordCard(page, { kind: 'classMessage', medias, institution }))
  }

  return { getDetail: () => req('/classhour/getHomeworkDetail', { classhourId }), rules, share }
}
