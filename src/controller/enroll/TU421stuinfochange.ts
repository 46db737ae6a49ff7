/*
 * Shows a student's profile and sends each edit on its own. Edits of the student and of a parent
 * both pass through stored.save and end in the same request, where a parent's changes travel as a
 * one-element parentsInfoList. Going back answers with the profile as it then stands. The separate
 * student record serves the change between lost and in-reading, where it is compared with a fresh
 * copy before the tag is sent.
 */
import type { ParamsOf } from '#contracts/index'
import { ask, useGoBack, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editSharedText } from '@/component/sheets/editSharedText'
import { editText } from '@/component/sheets/editText'
import { chooseOriginType, pickEnrollTeacher, pickReferrer } from '@/component/students/origin'
import { idTypes, type LinkedParent, type StudentFields } from '@/records/profile'
import { change, req } from '@/service/remote/requests'
import { askStudent } from '@/service/students/studentRecord'
import { isSame } from '@/service/text/listHelpers'
import type { ParentChange } from './profiles/editors'
import { useSections } from './profiles/sections'
import { idsOf, useStoredProfile } from './profiles/storedProfile'
import { refuseIfStateChanged } from './TU42stustatus/storedStudent'

/**
 * The id is left out because send adds it to every request.
 */
type Difference = Omit<ParamsOf<'/enroll/updatestudentinfoforchange'>['studentInfoForChange'], 'enrollId'>

/** Shows a student's profile with the parents; its fields are changed one by one. */
export function StuinfochangeCtrl() {
  const { inputs, answer, finish } = useScreen('TU421stuinfochange')
  const { enrollId, isForMatch, showleftstu } = inputs
  const askProfile = () => req('/enroll/getstudentinfoforchange', { enrollId })
  const stored = useStoredProfile(askProfile)
  const { profile: info, hasFailed, load } = stored
  /** Only for setting him lost. */
  const {
    value: student,
    hasFailed: hasStudentFailed,
    load: loadStudent,
  } = useLoaded(() => askStudent(enrollId), { isLater: !showleftstu })
  const parents = () => info.value?.parentsInfoList ?? []
  // Before the profile has loaded there is nothing to answer with, so the screen just closes.
  useGoBack(() => (info.value ? answer(info.value) : finish()))

  const send = (difference: Difference) =>
    change('/enroll/updatestudentinfoforchange', { studentInfoForChange: { ...difference, enrollId } })

  // Needs a loaded profile, as do the editors below that read info.value!.
  const update = (fields: Partial<StudentFields>) => stored.save(info.value!, fields, send)

  // The ids come last in the spread, so they win over the changes and the server can tell which
  // parent is meant.
  const updateParent = (parent: LinkedParent, fields: ParentChange & { relationship?: string }) =>
    stored.save(parent, fields, (changes) => send({ parentsInfoList: [{ ...changes, ...idsOf(parent) }] }))

  async function goRole(parent: LinkedParent) {
    const chosen = await ask('selectparrole')
    if (chosen) await updateParent(parent, { relationship: chosen.selectparrole })
  }

  async function chooseEnrollTeach() {
    const chosen = await pickEnrollTeacher(info.value!.enrollTeachId)
    if (chosen) await update(chosen)
  }

  async function chooseReferrer() {
    const chosen = await pickReferrer(info.value!.referrerId)
    if (!chosen) return
    // The three fields go in one update so that they cannot disagree. The referrer is name plus
    // role, as 王新 and 妈妈 give 王新妈妈.
    await update({ originType: '转介绍', referrerId: chosen.referrerId, referrer: chosen.name + chosen.fmRole })
  }

  /** A recommendation is saved only with the one who made it. */
  async function chooseSource() {
    const originType = await chooseOriginType(info.value!.originType ?? '')
    // Nothing is sent for 转介绍 until a referrer is picked; without one the old origin stays.
    if (originType === '转介绍') await chooseReferrer()
    else if (originType) await update({ originType })
  }

  async function chooseIdType() {
    const idType = await chooseOption('证件类型', idTypes)
    // A number belongs to its type, so a new type empties it, while picking the same type again
    // sends nothing.
    if (idType && idType !== info.value!.idType) await update({ idType, idNumber: '' })
  }

  const editIdNumber = () =>
    editText({
      title: '证件号码',
      value: info.value!.idNumber,
      check: (idNumber) => update({ idNumber }).then(() => undefined),
    })

  const editRemark = () =>
    editSharedText({
      title: '备注',
      placeholder: '请输入备注信息',
      max: 300,
      value: info.value!.remark ?? '',
      // Fetches the profile again, so the editor starts from the remark now stored and the page
      // shows the same one.
      async ask() {
        info.value = await askProfile()
        return info.value.remark ?? ''
      },
      save: (remark) => update({ remark }),
    })

  async function chooseleftTag() {
    const state = await chooseOption('学员状态', ['流失学员', '在读学员'])
    const leftTag = state === '流失学员'
    // A missing leftTag counts as in reading, so choosing 在读学员 then changes nothing.
    if (!state || leftTag === Boolean(info.value!.leftTag)) return
    // A failed load is tried once more. If it fails again the change is dropped, as there is no
    // record to compare.
    if (hasStudentFailed.value) await loadStudent()
    if (hasStudentFailed.value) return
    // Has to come before update, while the tag is still unsent.
    refuseIfStateChanged(student.value, await askStudent(enrollId))
    await update({ leftTag })
    // The record held here is outdated by the update, and the next change will be compared with
    // it.
    await loadStudent()
  }

  const isUsual = ({ enrollFmId }: LinkedParent) => isSame(enrollFmId, info.value!.firstEnrollFm)
  const chooseFMOffen = ({ enrollFmId, name }: LinkedParent) =>
    update({ firstEnrollFm: enrollFmId, firstEnrollFmName: name })

  return {
    ...{ enrollId, isForMatch, showleftstu, info, hasFailed, load, update, updateParent, isUsual },
    ...{ goRole, chooseEnrollTeach, chooseReferrer, chooseSource, chooseIdType, editIdNumber, editRemark },
    chooseleftTag,
    chooseFMOffen,
    opened: useSections(() => parents().map(({ enrollFmId }) => enrollFmId)),
  }
}
