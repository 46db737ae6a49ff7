/*
 * Joins the detail of one session with the shared candidate list, and adds what can be done to
 * them: entering, opening, deleting, mailing tickets and submitting. Filters pass through
 * `paramsOf` on each load of the list. Most actions read `detail.value` or `list.value` with `!`,
 * so they may be called only once those have loaded.
 */
import { ask, go, useScreen } from '@/app/history'
import { confirmAlert, prompt, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import { useMailDialog } from '@/component/reports/useMailExport'
import type { CandidateRow } from '@/records/exam'
import { getLogin } from '@/service/remote/environment'
import { failsAs } from '@/service/remote/failsAs'
import { change } from '@/service/remote/requests'
import { type CandidateSearch, sentFilter, sentLevel } from './candidateSearch'
import { useCandidates, useSessionDetail } from './session'

const tell = (text: string) => prompt({ title: '提示', text, buttons: ['确定'] })

/**
 * Returns the first obstacle in list order, or undefined when there is none. Within one candidate
 * the fee is looked at before the photo, and the photo before the result. If the first row lacks a
 * photo and the second is unpaid, the photo is what is reported.
 */
function findObstacle(candidates: CandidateRow[]) {
  for (const { feeState, portraitMediaId, kaoJiResult } of candidates) {
    if (feeState === '未缴费') return '请先完成缴费登记！'
    if (!portraitMediaId) return '请先完成上传登记照！'
    if (kaoJiResult === '通过' || kaoJiResult === '未通过') return '考级已结束，无法提交！'
  }
  if (!candidates.length) return '暂无报名记录，请先录入学员！'
}

/** An approved session: its candidates are entered and submitted, and their tickets mailed. */
export function kaoJiXiangQing302Ctrl() {
  const { id } = useScreen('kaoJiXiangQing302').inputs
  const { orgId } = getLogin
  const paramsOf = (search: CandidateSearch) => ({
    orgId,
    id,
    searchText: search.searchText,
    chargeStatus: sentFilter(search.chargeStatus),
    ziLiao: sentFilter(search.ziLiao),
    buildState: sentFilter(search.buildState),
    specialty: sentFilter(search.specialty),
    level: sentLevel(search.level),
  })
  const detail = useSessionDetail(id)
  const candidates = useCandidates(paramsOf)
  const { search, list, startAfresh } = candidates
  // A function, because the detail has not been loaded yet when the controller is built.
  const session = () => ({ geSceneApplyId: id, geOrgId: detail.value.value!.geOrgId })

  const openEntrance = () =>
    startAfresh(ask(detail.value.value!.applyHome ? 'stuApplyEnterShow' : 'stuApplyEnter', { geSceneApplyId: id }))

  async function deleteStu(candidate: CandidateRow) {
    const { feeState, name, phone, specialty, level } = candidate
    // A candidate who has paid is left alone, without a message.
    if (feeState === '已缴费') return
    if (!(await confirmAlert(`${name},${phone}\n${specialty} ${level}\n确定删除吗？`))) return
    await change('/kaoJi/delGeStu', { orgId, id: candidate.id })
    await list.load()
  }

  const mailTickets = useMailDialog(({ mail }) => {
    // `paramsOf` does not send the result either, so the mail follows the same search fields as
    // the list.
    const { kaoJiResult, ...shown } = search.value
    return change('/kaoJi/examCardToEmail', { orgId, id, ...shown, mail })
  })

  const xiaZai = () =>
    detail.value.value!.shengChengState
      ? mailTickets()
      : tell(`请登录网页版-考级管理模块生成并下载准考证！（${settings.webVersion}）`)

  /** Search and filters choose who is checked. All who are ready go, shown or not. */
  async function submitDataToGe() {
    const obstacle = findObstacle(list.value.value!.rows)
    if (obstacle) return showAlert(obstacle)
    await failsAs('操作失败！', change('/kaoJi/submitDataToGe', { orgId, id }))
    // Written into the loaded list, so the new state shows without another load.
    list.value.value!.submitState = '已提交'
    await tell('操作成功！')
  }

  return {
    detail,
    candidates,
    openEntrance,
    addStu: () => startAfresh(ask('entryStu', session())),
    openStu: (candidate: CandidateRow) => go('kaoJiStuInfo', { ...session(), id: candidate.id }),
    deleteStu,
    xiaZai,
    submitDataToGe,
  }
}
