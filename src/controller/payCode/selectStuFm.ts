/*
 * Loads the students once and filters them on the phone by text, age and status. In the usual mode
 * a tap answers at once with one student; in the feed search taps collect ids in `ticked`, and
 * `ok` answers with their rows. The title passed by the caller decides between the two modes.
 * Adding a student reloads the list and then selects the new row as a tap would.
 */
import { computed, markRaw, reactive } from 'vue'
import { ask, back, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { WizardStudent } from '@/records/enrolment'
import type { ChosenStudent } from '@/screens/studentPickers'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { seachName } from '@/service/text/searchRows'
import { firstStatus, hasStatus } from './stuStatus'

const mostInFeed = 10

/**
 * `stuName` can carry a second name: "方二 | 圆圆" gives stuName "方二" and name "圆圆". Without the
 * separator, name is empty.
 */
function toChosen({ enrollId, stuName: names, age, sex, tel, fmRole }: WizardStudent): ChosenStudent {
  const [stuName, name = ''] = names.split(' | ')
  return { enrollId, stuName, name, age, sex, tel, fmRole }
}

/** Lets the user choose a student with their parent, or up to ten students to search the feed by. */
export function selectStuFmCtrl() {
  const { inputs, answer } = useScreen('selectStuFm')
  const { title = '选择缴费学员', isHideAddStuBtn, matchId, matchRound = 1, geSceneApplyId } = inputs
  const isFeedSearch = title === '选择学员搜索动态'

  /** Ids are compared as texts. */
  const ticked = reactive(new Set([inputs.enrollId ?? []].flat().map(String)))
  const isTicked = ({ enrollId }: WizardStudent) => ticked.has(String(enrollId))

  function getStuData() {
    const { orgId } = getLogin
    // From the second round on, the candidates come from the round before. Round 1, also the
    // default, takes the ordinary list.
    if (matchId && matchRound > 1) return req('/match/getMatchPrevRoundSucStuList', { orgId, matchId, matchRound })
    return req('/newEnroll/getStuInfoFirstStepList', { orgId, searchType: isFeedSearch ? '搜索学员' : undefined })
  }

  const {
    value: students,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const { stuLst } = await getStuData()
    // The current choice is moved to the top in the usual mode. The feed search can pass an array
    // of ids, so it keeps the order of the list.
    const current = !isFeedSearch && inputs.enrollId && stuLst.find((row) => isSame(row.enrollId, inputs.enrollId))
    // There may be thousands, and none of them changes.
    return markRaw(current ? [current, ...stuLst.filter((row) => row !== current)] : stuLst)
  })

  const filter = reactive({ text: '', age: [0, 99] as [number, number], status: firstStatus })
  const shown = computed(() => {
    const { text, status } = filter
    const [youngest, oldest] = filter.age
    const found = seachName(students.value ?? [], ({ stuName, tel }) => `${stuName} | ${tel}`, text)
    // Stays undefined until the students are loaded, which keeps "not loaded" apart from "none
    // found". A missing age counts as 0 and so passes only while the lower bound is 0.
    return (
      students.value &&
      found.filter(({ age = 0, state }) => youngest <= age && age <= oldest && hasStatus(state, status))
    )
  })

  /** What the status panel shows; it counts once it is confirmed. */
  const statusPanel = reactive({ isOpen: false, status: firstStatus })
  // Starts from the status in force, which discards a choice left unconfirmed earlier.
  const setStateFilter = () => Object.assign(statusPanel, { isOpen: true, status: filter.status })
  function filterOk() {
    filter.status = statusPanel.status
  }
  function filterReset() {
    statusPanel.status = firstStatus
    filterOk()
  }

  /** In the order in which they were ticked, whatever the filters hide. */
  const chosen = computed(() => {
    const byId = new Map(students.value?.map((row) => [String(row.enrollId), row]))
    // Ticked ids without a row in the list drop out here, so they neither count towards the limit
    // nor reach the answer.
    return [...ticked].flatMap((id) => byId.get(id) ?? [])
  })

  function selectStu(row: WizardStudent) {
    if (!isFeedSearch) return answer([toChosen(row)])
    const id = String(row.enrollId)
    // `delete` tells whether the id was ticked. Unticking comes before the limit check, so it
    // works with ten chosen too.
    if (ticked.delete(id)) return
    if (chosen.value.length >= mostInFeed) return showAlert(`最多同时搜索${mostInFeed}个学员`)
    ticked.add(id)
  }

  function ok() {
    if (!chosen.value.length) return showAlert('请至少选择1个学员进行搜索')
    return answer(chosen.value.map(toChosen))
  }

  async function addStudent() {
    const newEnrollId = await ask('stuInput', { matchId, geSceneApplyId })
    if (newEnrollId === undefined) return
    // The filters go back to their defaults, so that an old search doesn't hide the new student.
    Object.assign(filter, { text: '', age: [0, 99], status: firstStatus })
    await load()
    // The picker needs the complete row, so the new id is looked up in the reloaded list; if it
    // isn't there, nothing is selected.
    const added = students.value?.find(({ enrollId }) => isSame(enrollId, newEnrollId))
    if (added) await selectStu(added)
  }

  return {
    title,
    isFeedSearch,
    canAdd: !isHideAddStuBtn,
    filter,
    statusPanel,
    setStateFilter,
    filterOk,
    filterReset,
    shown,
    hasFailed,
    load,
    isTicked,
    selectStu,
    ok,
    addStudent,
    goback: back,
  }
}
