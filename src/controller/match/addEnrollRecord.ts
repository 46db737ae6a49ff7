/*
 * Collects one student and a list of entries, checks them, and sends them as a single enrolment.
 * Choosing a student loads the profile together with the categories already enrolled in, and then
 * has the profile completed to what the competition requires. Whatever depends on the student
 * lives in one object, so that another student replaces all of it at once. `ok` answers the
 * calling screen only after the service has accepted.
 */
import { reactive, ref } from 'vue'
import { ask, useScreen } from '@/app/history'
import { takeOut } from '@/app/overlays'
import { shortToast, showAlert } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import { type MatchCategory, matchPayTypes, type StaffPayType } from '@/records/match'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { checkMust, chooseCategory, chooseParent, editProfile, loadProfile, parentText } from './competitor'
import { chooseGuideTeacher } from './guideTeacher'
import { ofRound } from './rounds'

interface Entry extends MatchCategory {
  teachId: Id
  teachName: string
  payType: StaffPayType | ''
  remark: string
}

const emptyEntry = (): Entry => ({ name: '', teachId: '', teachName: '', price: '', payType: '', remark: '' })

const notes = [
  '操作说明：',
  '1、参赛学员须选择机构登记的学员，或在学员选择页面新增学员；',
  '2、修改学员信息，将同步修改机构登记学员的详细信息；',
  '3、家长信息如需添加，请到学员信息中添加；',
  '4、一个学员在一轮比赛中，可以报名多个类别，同一类别也可以多次参赛；',
  '5、每个参赛类别的应缴金额在报名入口中设置，此处不可修改；',
  '6、不登记定金的情况，可在备注中说明；',
]

/** Enrols one student in one or more categories of a round. */
export function addEnrollRecordCtrl() {
  const { inputs, answer } = useScreen('addEnrollRecord')
  const { matchId, round } = inputs
  const { value: offer, hasFailed, load } = useLoaded(() => req('/match/getMatchCategorys', ofRound(inputs)))
  // The form starts with one empty entry, the first that `ok` will ask to have filled.
  const entries = reactive([emptyEntry()])
  /** All that belongs to the chosen student, and goes with them. */
  const student = ref<Awaited<ReturnType<typeof loadStudent>>>()
  useUnsavedGuard(() => [student.value, entries])

  async function loadStudent(enrollId: Id) {
    const [profile, { mustInfo, categorys, headImg }] = await Promise.all([
      loadProfile(enrollId),
      req('/match/getEnrollCategorys', { ...ofRound(inputs), enrollId }),
    ])
    const enrollFmId = profile.parentsInfoList?.[0]?.enrollFmId
    return { enrollId, profile, enrollFmId, mustInfo: mustInfo ?? [], enrolled: categorys ?? [], headImg }
  }

  // Only the enrolled categories are taken from the fresh load. The parent and photo chosen on
  // this screen stay as they are.
  useReload(async () => {
    const chosen = student.value
    if (chosen) chosen.enrolled = (await loadStudent(chosen.enrollId)).enrolled
  })

  // Needs a chosen student. Giving up on a required profile drops the student altogether. If an
  // edit removed the chosen parent, the first parent in the profile takes their place.
  async function checkStudent() {
    const chosen = student.value!
    if (!(await checkMust(chosen, chosen.mustInfo))) student.value = undefined
    if (!parentText(chosen.profile, chosen.enrollFmId))
      chosen.enrollFmId = chosen.profile.parentsInfoList?.[0]?.enrollFmId
  }

  async function selEnrollStu() {
    // New students can be added only in the first round; the picker hides that button in later
    // ones.
    const wanted = { title: '选择学员', enrollId: student.value?.enrollId, isHideAddStuBtn: round !== 1 }
    const [picked] = (await ask('selectStuFm', { ...wanted, matchId, matchRound: round })) ?? []
    // Picking nobody, or the same student again, must not load afresh, as that would discard the
    // chosen parent and photo.
    if (!picked || isSame(picked.enrollId, student.value?.enrollId)) return
    student.value = await loadStudent(picked.enrollId)
    await checkStudent()
  }

  async function goTU421stuinfochange() {
    const chosen = student.value!
    chosen.profile = await editProfile(chosen.enrollId)
    await checkStudent()
  }

  async function selFm() {
    const chosen = student.value!
    chosen.enrollFmId = (await chooseParent(chosen.profile)) ?? chosen.enrollFmId
  }

  async function ok() {
    if (!student.value) return showAlert('请选择参赛学员')
    const categorys = []
    // `payType` is taken out so that, once checked, it goes back in without the empty string in
    // its type. The message counts from one: index 1 is reported as 第2条.
    for (const [index, { payType, ...entry }] of entries.entries()) {
      const which = `（第${index + 1}条报名及缴费记录）`
      if (!entry.name) return showAlert(`请选择参赛类别${which}`)
      if (!entry.teachId) return showAlert(`请选择指导老师${which}`)
      if (!payType) return showAlert(`请选择支付方式${which}`)
      categorys.push({ ...entry, payType })
    }
    const { enrollId, enrollFmId = '', mustInfo, headImg } = student.value
    // The photo is checked here because `checkMust` lets `headImg` pass: it is held beside the
    // profile, not in it.
    if (!headImg && mustInfo.includes('headImg')) return showAlert('请上传参赛学员登记照')
    const sent = { ...ofRound(inputs), enrollId, enrollFmId, categorys, headImg: headImg || ('' as const) }
    await change('/match/addEnrollRecord', sent)
    shortToast('报名成功')
    await answer(true)
  }

  return {
    hasFailed,
    load,
    student,
    entries,
    selEnrollStu,
    goTU421stuinfochange,
    selFm,
    ok,
    tip: () => showAlert(notes.join('\n')),
    addCategory: () => entries.push(emptyEntry()),
    minusCategory: (index: number) => takeOut(entries, index),
    // Name and price are replaced together. When nothing is chosen there is nothing to copy, and
    // the entry keeps what it had.
    selCategory: async (entry: Entry) => Object.assign(entry, await chooseCategory(offer.value?.categorys)),
    selTeach: async (entry: Entry) => Object.assign(entry, await chooseGuideTeacher(entry.teachId)),
    async selPayType(entry: Entry) {
      entry.payType = (await chooseOption('支付方式', matchPayTypes)) ?? entry.payType
    },
  }
}
