/*
 * Gives a screen what it needs to load one student's works for a class hour, to like and answer
 * them, and to share them. The class hour and the student come from the screen's inputs and form
 * one key, which goes along with each request here. Sharing first asks what to include, then
 * publishes a page and offers a card that links to it.
 */
import { useScreen } from '@/app/history'
import type { ReactionRules } from '@/component/reactions/reactionRules'
import { offerLink } from '@/component/share/offerShare'
import { chooseOption } from '@/component/sheets/chooseOption'
import { publicShare, recordCard } from '@/component/works/shareRecord'
import type { RemarkDetail } from '@/records/homework'
import { change, req } from '@/service/remote/requests'

/** A student's published works and comment with their likes and comments. */
export function evaluationInfoCtrl() {
  const { classhourId, stuId } = useScreen('evaluationInfo').inputs
  const key = { classhourId, stuId }

  const rules: ReactionRules = {
    showsButtons: true,
    love: (isLove) => change('/classhourstudent/setLove', { ...key, isLove }),
    // Renames remarkId to the id the request expects and hands back the list of remarks from its
    // answer.
    async send({ comment, remarkId: id }) {
      return (await change('/classhourstudent/setEvaluation', { ...key, comment, id })).othersRemarks
    },
  }

  async function share({ medias, stuName: name, groupName: institution }: RemarkDetail) {
    const shareType = await chooseOption<'1-1-1-1' | '0-1-1-1'>('分享内容', [
      { id: '1-1-1-1', text: '分享老师评语和孩子作品' },
      { id: '0-1-1-1', text: '只分享孩子作品，不分享老师评语' },
    ])
    // Closing the sheet without a choice ends here, before a page is published.
    if (!shareType) return
    const page = await publicShare({ ...key, isHomework: false }, shareType)
    await offerLink(recordCard(page, { kind: 'works', medias, name, institution }))
  }

  return { getDetail: () => req('/classhourstudent/getEvaluationInfo', key), rules, share }
}
