/*
 * Lists an institution's enrolments of one round and starts what can be done with them: adding,
 * submitting, withdrawing, or opening the step an enrolment waits for. The loaded info feeds
 * useRecordSearch, and both the counts and the check before submission work on its filtered rows.
 * Requests name the round through ofRound, while screens get the plain key.
 */
import { computed } from 'vue'
import { ask, go, useScreen } from '@/app/history'
import { checkAlert2, shortToast, showAlert } from '@/app/prompts'
import { loadWriteoff } from '@/component/fees/startWriteoff'
import { useLoaded } from '@/component/loading/useLoaded'
import { type EnrollRecord, hindranceToSubmit, isUnsubmitted, roundClosed } from '@/records/match'
import { showAges } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { ofRound } from './rounds'
import { useRecordSearch } from './useRecordSearch'

/** The institution's enrolments of one round. */
export function matchEnrollRecordCtrl(toTop: () => unknown) {
  const { title, matchId, round } = useScreen('matchEnrollRecord').inputs
  const key = { matchId, round }
  const askRecords = () => req('/match/getMatchEnrollRecord', ofRound(key))
  const { value: info, hasFailed, load } = useLoaded(askRecords, { shows: ['matches', 'students'] })
  const search = useRecordSearch(info)

  // These follow the search: with a filter on 未缴费, 已报名 counts the unpaid rows and 已缴费 is 0.
  const counts = computed(() => ({
    已报名: search.rows.length,
    已缴费: search.rows.filter(({ chargeState }) => chargeState === '已缴费').length,
    已上传: search.rows.filter(({ uploadState }) => uploadState === '已上传').length,
    已提交: search.rows.filter((row) => !isUnsubmitted(row)).length,
  }))

  /** Search and filters choose what is checked. All that is ready goes, shown or not. */
  async function submitEnroll() {
    // The copy swaps in the filtered rows for the check, yet the request below names just the
    // round.
    const hindrance = hindranceToSubmit({ ...info.value!, enrollRecordList: search.rows })
    if (hindrance) return showAlert(hindrance)
    await change('/match/enrollSubmit', ofRound(key))
    shortToast('提交成功')
  }

  async function addEnrollRecord() {
    // The missing link is reported first, since a round without one can't take enrolments whatever
    // its state.
    if (!info.value!.isEnrollEnter) return showAlert('请首先创建本轮报名链接。')
    if (info.value!.state === '已截止') return showAlert(roundClosed)
    if (!(await ask('addEnrollRecord', key))) return
    // Clears filters and restores latest first, so that the new enrolment isn't hidden by an
    // earlier search; the list is then scrolled to its top.
    search.reset()
    toTop()
  }

  async function quitMatch(row: EnrollRecord) {
    // A submitted enrolment can't be withdrawn here; the call ends without a message.
    if (!isUnsubmitted(row)) return
    const { name, age, phone, category } = row
    const student = [name, showAges(age), phone].filter(Boolean)
    const question = '您确定要将该学员设为退赛吗？\n一旦退赛则删除报名信息。\n如已缴费，请线下处理。'
    if (!(await checkAlert2(`${student}\n${category}\n${question}`))) return
    // Read again after the question, as a parent may have paid while it was open. An enrolment
    // that has vanished gives undefined, which differs from the shown state too.
    const stored = (await askRecords()).enrollRecordList.find(({ id }) => isSame(id, row.id))
    refuseIfChanged(row.chargeState, stored?.chargeState, '缴费状态')
    await change('/match/quit', { orgId: getLogin.orgId, enrollRecordId: row.id })
    shortToast('退赛成功')
  }

  /** What the enrolment waits for, or else the enrolment itself. */
  async function openRecord(enrollRecord: EnrollRecord) {
    const { enrollState, writeoffId, money } = enrollRecord
    // The states are handled by exclusion: two have their own screens, 去核销 goes to the write-off,
    // and whatever remains opens for editing.
    if (enrollState === '确认学员') return go('matchConfirmEnroll', { enrollRecord })
    if (enrollState === '确认资料') return go('matchEnrollUpdate', { enrollRecord })
    if (enrollState !== '去核销') return go('updateEnrollRecord', { ...key, enrollRecord })
    // The write-off data is fetched before the move, because the next screen reads its amount at
    // once while setting up.
    return go('matchWriteoffCharge', {
      ...key,
      enrollRecord,
      writeoffInfo: await loadWriteoff(writeoffId, '比赛', money),
    })
  }

  return {
    title,
    round,
    info,
    hasFailed,
    load,
    search,
    counts,
    submitEnroll,
    addEnrollRecord,
    quitMatch,
    openRecord,
    enrollLink: () => go(info.value!.isEnrollEnter ? 'enrollEnterInfo' : 'editEnrollEnterInfo', key),
    openDetails: () => go('matchDetails', { matchId, title }),
  }
}
