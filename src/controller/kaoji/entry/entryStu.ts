import { computed, reactive } from 'vue'
import { ask, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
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
  const form = reactive(candidateForm())

  const {
    value: offered,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { chargeConf } = await req('/kaoJi/getChargeConf', { geOrgId, id })
      if (kaoJiStuId) Object.assign(form, candidateForm(await req('/kaoJi/getEnterStuInfo', { kaoJiStuId })))
      const [{ zhuanYeList, jiBieList }] = await Promise.all([
        req('/kaoJi/getKaoJiZYJB', kaoJiStuId ? { id, type: '修改', idCard: form.idCard } : { id, type: '新增' }),
        form.teachId || proposeHeadmaster(),
      ])
      const oldJiBieList = [{ text: '无', value: noLevel }, ...jiBieList]
      return { chargeConf, zhuanYeList, jiBieList, oldJiBieList, storedNumber: form.idCard }
    },
    { fillsForm: true },
  )

  async function proposeHeadmaster() {
    const { orgTeacherId, aliasName } = await req('/user/getHeadmaster', { orgId })
    Object.assign(form, { teachId: orgTeacherId, teacherName: aliasName })
  }

  const shouldPaid = computed(() => offered.value?.chargeConf?.[(levelNumber(form.jiBie) ?? 0) - 1])

  async function chooseStudent() {
    const [student] =
      (await ask('selectStuFm', { title: '选择考级学员', enrollId: form.enrollId, geSceneApplyId: id })) ?? []
    if (!student) return
    const { enrollId, stuName } = student
    const { kaoJiStuName, sex, idCard, birthday, phone } = await req('/kaoJi/getStuKaoJiInfo', { enrollId })
    if (form.enrollId && !isSame(form.enrollId, enrollId)) form.headImg = undefined
    Object.assign(form, { enrollId, stuName, sex: sex ?? '', idCard: idCard ?? '', phone: phone ?? '' })
    form.birthday = withoutSlashes(birthday)
    setName(kaoJiStuName ?? '')
  }

  async function chooseTeacher() {
    const [teacher] =
      (await ask('selectTeachCommon', {
        title: '录入学员',
        hascheckedlist: form.teachId ? [form.teachId] : [],
        roleType: '教学老师',
        hideClear: true,
      })) ?? []
    if (teacher) Object.assign(form, { teachId: teacher.orgTeacherId, teacherName: teacher.aliasname })
  }

  function setName(name: string) {
    form.kaoJiStuName = name
    form.pinyin = pinyinOf(name)
  }

  function setIdCard(idCard: string) {
    form.idCard = idCard
    if (form.idCardType === '身份证') form.birthday = birthdayIn(idCard) ?? form.birthday
  }

  async function chooseSex() {
    form.sex = (await chooseOption('性别', ['男', '女'])) ?? form.sex
  }

  async function chooseDocument() {
    const idCardType = await chooseOption('证件类型', Object.keys(documents))
    if (idCardType) Object.assign(form, { idCardType, idCard: documents[idCardType].start })
  }

  async function Submit() {
    const problem = findProblem(form, shouldPaid.value, offered.value!.storedNumber)
    if (problem) return showAlert(problem)
    const levels = { jiBie: levelNumber(form.jiBie), oldJiBie: levelNumber(form.oldJiBie) }
    await change(
      '/kaoJi/updateEnterStu',
      {
        ...form,
        ...levels,
        headImg: form.headImg!,
        id: kaoJiStuId,
        orgId,
        geOrgSceneId: id,
        shouldPaid: shouldPaid.value,
      },
      { confirmedBy: 'truthyReply' },
    )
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
    longestNumber: computed(() => documents[form.idCardType]?.longest),
    chooseStudent,
    chooseTeacher,
    setName,
    setIdCard,
    chooseSex,
    chooseDocument,
    Submit,
  }
}
