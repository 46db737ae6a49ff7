/*
 * Decides from a card's state which actions a tapped charge offers, and runs the chosen one.
 * Actions are gathered as functions that serve as the option ids, so the choice itself is what
 * gets called. The two destructive ones ask for confirmation first and then read the server's
 * state again before they send their change.
 */
import { go } from '@/app/history'
import { confirmAlert, shortToast } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import type { FeeCard } from '@/records/chargeInfo'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import type { StoredStudent } from './storedStudent'

/** Offers what can be done with a charge; where it can only be looked at, its detail opens at once. */
export async function openCardMenu(student: StoredStudent, card: FeeCard) {
  const { chargeId, chargeName, chargeStatus, isInvalid, isRenew, canDeleted, finishTimes } = card
  const { stuId, aliasName, orgName } = student.trace.stuInfo
  const cancelText = isRenew ? '取消续费' : '取消该费用'

  const openDetail = () => go('TU43Upgrade', { chargeId, enrollId: student.enrollId, stuId, historygrant: !isInvalid })

  async function remind() {
    const sent = await editText({
      title: '续费提醒',
      heading: '续费提醒',
      kind: 'textarea',
      max: 300,
      buttons: ['返回', '发送'],
      value: `亲爱的${aliasName}家长，${aliasName}在${orgName}的费用余额不足，有空来续费吧！`,
      // Blank content returns a message before any request. The reminder is sent inside the check,
      // so the success toast below is reached only once the request has gone through.
      async check(content) {
        if (!content.trim()) return '请填写提醒内容'
        await change('/charge/proactiveRenewalReminder', { chargeId, content })
      },
    })
    if (sent === undefined) return
    shortToast('续费提醒信息发送成功')
  }

  async function invalidate() {
    const question = [`${chargeName}\n失效后的费用将`, { warning: '不能还原' }, '，确认将该费用设置为失效吗？']
    if (!(await confirmAlert(question))) return
    // Awaited before the change, so a rejection here keeps the request from being sent. The value
    // read is the status of this one charge, or undefined if its card is gone.
    await student.refuseIfChanged(
      ({ enrollStatusTrace }) =>
        enrollStatusTrace.card?.cardList.find((each) => isSame(each.chargeId, chargeId))?.chargeStatus,
      '费用状态',
    )
    await change('/charge/invalidCharge', { chargeId })
  }

  const askPaid = async () => (await req('/charge/newEnrollGetChargeDetailInfo', { chargeId })).chargeInfo.realChargeNum

  async function cancel() {
    const paid = await askPaid()
    const question = `${chargeName}\n该费用已缴${paid || 0}元。\n${cancelText}后不可还原，确认取消吗？`
    if (!(await confirmAlert(question))) return
    // The paid amount is asked for twice, before and after the confirmation, because the user
    // agreed on the strength of the figure in the question.
    refuseIfChanged(paid, await askPaid(), '已缴金额')
    await change('/charge/removeCharge', { chargeId, orgId: getLogin.orgId })
  }

  const isOver = chargeStatus === '已经结束' || chargeStatus === '已经欠费'
  // Number turns a textual '0' into 0. With two valid cards and finishTimes '0', cancelling is
  // offered even where canDeleted is false; with a single valid card only canDeleted counts.
  const isUnused = student.validCards.length > 1 && Number(finishTimes) === 0
  // A charge that is 即将到期 gets the reminder but not the invalidation, which needs isOver. Entries
  // whose condition fails become empty arrays and vanish in flatMap.
  const further = [
    (isOver || chargeStatus === '即将到期') && { id: remind, text: '提醒家长续费' },
    isOver && { id: invalidate, text: '将费用设置为失效', danger: true },
    (canDeleted || isUnused) && { id: cancel, text: cancelText, danger: true },
  ].flatMap((entry) => entry || [])
  if (isInvalid || !further.length) return openDetail()
  const action = await chooseOption(chargeName, [{ id: openDetail, text: '查看费用详细信息' }, ...further])
  await action?.()
}
