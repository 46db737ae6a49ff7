/*
 * Enters a student for an exam session or changes a candidate who is entered already; kaoJiStuId
 * tells the two apart. Loading fills the form first and then asks for the choices, since the
 * levels offered for a change depend on the candidate's document number. The fee follows from the
 * chosen level and is used both for the check and for the request. Choosing a student, a name or a
 * number also updates the fields that depend on it.
 */
import { computed, shallowRef } from 'vue'
import { ask, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { chooseOption } from '@/component/sheets/chooseOption'
import { levelNumber, noLevel } from '@/service/exams/levels'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { birthdayIn, candidateForm, documents, findProblem, pinyinOf, withoutSlashes } from './candidateForm'

/** Enters a student for a session, or changes a candidate. */
export function entryStuCtrl() {
  const { inputs, finish } = useScreen('entryStu')
  const { geSceneApplyId: id, geOrgId, kaoJiStuId } = inputs
  const { orgId } = getLogin
  async function askChoices(idCard: string) {
    // The two requests don't need each other's answers and run side by side.
    const [{ chargeConf }, { zhuanYeList, jiBieList }] = await Promise.all([
      req('/kaoJi/getChargeConf', { geOrgId, id }),
      req('/kaoJi/getKaoJiZYJB', kaoJiStuId ? { id, type: '修改', idCard } : { id, type: '新增' }),
    ])
    // Only the old level may be none; the list for the level applied for has no such entry.
    const oldJiBieList = [{ text: '无', value: noLevel }, ...jiBieList]
    return { chargeConf, zhuanYeList, jiBieList, oldJiBieList, storedNumber: idCard }
  }
  const offered = shallowRef<Awaited<ReturnType<typeof askChoices>>>()

  async function askForm() {
    const candidate = candidateForm(kaoJiStuId ? await req('/kaoJi/getEnterStuInfo', { kaoJiStuId }) : undefined)
    // Asked once and kept on later loads, so storedNumber stays the number that was first loaded,
    // which findProblem exempts from the limit on length.
    offered.value ??= await askChoices(candidate.idCard)
    // A candidate with a teacher keeps him. Otherwise the head teacher is proposed, or empty texts
    // if there is none.
    if (candidate.teachId) return candidate
    const { orgTeacherId: teachId = '', aliasName: teacherName = '' } =
      (await req('/user/getHeadmaster', { orgId })) ?? {}
    return { ...candidate, teachId, teacherName }
  }
  const { form, hasFailed, load, isChanged, follow } = useRecordForm(askForm, {
    amounts: { realCharge: '实缴金额' },
    together: [
      ['enrollId', 'stuName', 'phone'],
      ['teachId', 'teacherName'],
      ['kaoJiStuName', 'pinyin'],
      ['idCardType', 'idCard', 'birthday'],
    ],
  })
  useChangesGuard(isChanged)

  // The list of fees starts at index 0, so level number 3 reads entry 2. Without a level the index
  // is -1, which gives undefined and so no fee.
  const shouldPaid = computed(() => offered.value?.chargeConf?.[(levelNumber(form.value!.jiBie) ?? 0) - 1])

  async function chooseStudent() {
    const [student] =
      (await ask('selectStuFm', { title: '选择考级学员', enrollId: form.value!.enrollId, geSceneApplyId: id })) ?? []
    // Choosing the same student again changes nothing, so edits made in the form survive.
    if (!student || isSame(student.enrollId, form.value!.enrollId)) return
    const { enrollId, stuName } = student
    const { kaoJiStuName, sex, idCard, birthday, phone } = (await req('/kaoJi/getStuKaoJiInfo', { enrollId })) ?? {}
    // The photo shows the student chosen before and must go. If no student was chosen yet, a photo
    // that is already there stays.
    if (form.value!.enrollId) form.value!.headImg = undefined
    // Missing details become empty texts, so that nothing of the previous student is left over.
    Object.assign(form.value!, { enrollId, stuName, sex: sex ?? '', idCard: idCard ?? '', phone: phone ?? '' })
    form.value!.birthday = withoutSlashes(birthday)
    // Goes through setName so that the spelling changes with the name.
    setName(kaoJiStuName ?? '')
  }

  async function chooseTeacher() {
    const [teacher] =
      (await ask('selectTeachCommon', {
        title: '录入学员',
        hascheckedlist: [form.value!.teachId].filter(Boolean),
        roleType: '教学老师',
        hideClear: true,
      })) ?? []
    if (teacher) Object.assign(form.value!, { teachId: teacher.orgTeacherId, teacherName: teacher.aliasname })
  }

  // Name and pinyin are set together; a pinyin corrected by hand is overwritten when the name
  // changes again.
  function setName(name: string) {
    Object.assign(form.value!, { kaoJiStuName: name, pinyin: pinyinOf(name) })
  }

  function setIdCard(idCard: string) {
    const candidate = form.value!
    candidate.idCard = idCard
    // While the number is incomplete, birthdayIn finds nothing and the birthday stays as it was.
    // Other documents hold no birthday to read.
    if (candidate.idCardType === '身份证') candidate.birthday = birthdayIn(idCard) ?? candidate.birthday
  }

  async function chooseSex() {
    form.value!.sex = (await chooseOption('性别', ['男', '女'])) ?? form.value!.sex
  }

  async function chooseDocument() {
    const idCardType = await chooseOption('证件类型', Object.keys(documents))
    // The old number can't belong to the new kind of document, so it gives way to the prefix, such
    // as "H" for 香港回乡证, or to nothing.
    if (idCardType) Object.assign(form.value!, { idCardType, idCard: documents[idCardType].start })
  }

  async function Submit() {
    const problem = findProblem(form.value!, shouldPaid.value, offered.value!.storedNumber)
    if (problem) return showAlert(problem)
    // Just a stored candidate can have changed elsewhere in the meantime; a new one is sent
    // straight away.
    if (kaoJiStuId && !(await follow())) return
    // Taken after follow, so that the request carries the form in its final state.
    const candidate = form.value!
    // The form holds levels as texts, the request wants numbers; spread after the candidate, they
    // replace the texts.
    const levels = { jiBie: levelNumber(candidate.jiBie), oldJiBie: levelNumber(candidate.oldJiBie) }
    await change('/kaoJi/updateEnterStu', {
      ...candidate,
      ...levels,
      headImg: candidate.headImg!,
      id: kaoJiStuId,
      orgId,
      geOrgSceneId: id,
      shouldPaid: shouldPaid.value,
    })
    shortToast('学员录入成功！')
    await finish()
  }

  return {
    title: kaoJiStuId ? '修改学员' : '录入学员',
    form,
    offered,
    hasFailed,
    load,
    shouldPaid,
    longestNumber: computed(() => documents[form.value!.idCardType]?.longest),
    chooseStudent,
    chooseTeacher,
    setName,
    setIdCard,
    chooseSex,
    chooseDocument,
    Submit,
  }
}
