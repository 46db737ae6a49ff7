/*
 * Builds one form from the saved link and the organiser's categories, and sends it back as the
 * round's link. The two are loaded together, because fees belong to the link while standard prices
 * come from the categories. Saving checks fees and deadline before anything is sent.
 */
import { useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { moneyShowTxt, wrongAmount } from '@/service/fees/money'
import { change, req } from '@/service/remote/requests'
import { chooseGuideTeacher } from './guideTeacher'
import { ofRound } from './rounds'

/**
 * Turns 2030.05.01 into 2030/05/01, the form that `submit` hands to `new Date`.
 */
export const withSlashes = (moment: string) => moment.replaceAll('.', '/')

/** Makes or changes the link by which parents enrol for a round. */
export function editEnrollEnterInfoCtrl() {
  const { inputs, finish } = useScreen('editEnrollEnterInfo')
  const { matchId, round, returnTo } = inputs

  async function buildForm() {
    const [link, { categorys }] = await Promise.all([
      req('/match/getEnrollEnterInfoEdit', ofRound(inputs)),
      req('/match/getMatchCategorys', ofRound(inputs)),
    ])
    const standards = categorys ?? []
    // Saved fees count only if there are as many as categories now; with two saved and three
    // listed, all start from the standard price. Otherwise they are matched by name, since the
    // order may differ.
    const fees = link.categorys?.length === standards.length ? link.categorys : []
    return {
      ...link,
      endTime: withSlashes(link.endTime ?? ''),
      categorys: standards.map((standard) => ({
        ...(fees.find(({ name }) => name === standard.name) ?? standard),
        standardPrice: moneyShowTxt(standard.price),
      })),
      isOnlinePay: link.isOnlinePay ?? false,
      isOpenOnlinePay: link.isOpenOnlinePay ?? false,
      matchInfo: link.matchInfo,
      trainInfo: { txt: link.trainInfo?.txt ?? '', medias: link.trainInfo?.medias ?? [] },
    }
  }
  const { form, hasFailed, load, isChanged, follow } = useRecordForm(buildForm, {
    together: [['guideTeachId', 'guideTeachName']],
    texts: ({ trainInfo }) => ({ 培训安排: trainInfo.txt }),
  })
  useChangesGuard(isChanged)

  async function selTeach() {
    const teacher = await chooseGuideTeacher(form.value!.guideTeachId)
    if (teacher) Object.assign(form.value!, { guideTeachId: teacher.teachId, guideTeachName: teacher.teachName })
  }

  async function setOnlinePay(isOn: boolean) {
    const link = form.value!
    // Stays off unless the institution has opened online payment, whatever was asked for.
    link.isOnlinePay = isOn && link.isOpenOnlinePay
    if (!link.isOpenOnlinePay) await showAlert('请到网页版开通线上支付功能，家长才可线上缴费。')
  }

  async function submit() {
    const link = form.value!
    // Compared with the empty string, not tested for truth, because a fee of 0 is allowed.
    if (link.categorys.some(({ price }) => (price ?? '') === '')) return showAlert('请填写参赛类别及收费')
    const problem = link.categorys.map(({ price }) => wrongAmount('收费', price)).find(Boolean)
    if (problem) return showAlert(problem)
    if (!link.endTime) return showAlert('请选择家长报名截止时间')
    if (!(await follow())) return
    // The round's own keys come after the link's and win. The deadline is sent in milliseconds.
    const sent = { ...link, ...ofRound(inputs), endTime: new Date(link.endTime).getTime() }
    await change('/match/setEnrollEnterInfo', sent)
    shortToast('创建学员报名入口成功')
    // Without a screen to return to, the finished link is shown.
    await (returnTo ? finish() : finish('enrollEnterInfo', { matchId, round }))
  }

  return { round, form, hasFailed, load, selTeach, setOnlinePay, submit }
}
