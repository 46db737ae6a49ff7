import { reactive } from 'vue'
import { ask, back, useGoBack, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { wrongAmount } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'

/** The amount and the other details of a new pay code. */
export function payCodeInfoCtrl() {
  const { inputs, answer, finish } = useScreen('payCodeInfo')
  const form = reactive({ ...inputs.codeData })
  // Without an amount, a poster that needs one would open this form again at once.
  useGoBack(inputs.codeData.money ? back : cancel)

  async function selectSalesman() {
    const asked = { title: '选择销售人', roleType: '招生老师', hascheckedlist: [form.teachId] }
    const [teacher] = (await ask('selectTeachCommon', asked)) ?? []
    if (!teacher) return
    form.teachId = teacher.orgTeacherId
    form.teachName = teacher.aliasname
    form.teachIco = teacher.portraitLink
  }

  /** Picking the form's own student takes him out. */
  async function selectStudent() {
    const [student] = (await ask('selectStuFm', { enrollId: form.enrollId })) ?? []
    if (!student) return
    const { enrollId, stuName } = isSame(student.enrollId, form.enrollId) ? { enrollId: '', stuName: '' } : student
    Object.assign(form, { enrollId, stuName })
  }

  async function createCode() {
    if (!form.money) return showAlert('请填写此次收款金额')
    if (Number(form.money) === 0) return showAlert('金额不能设置为0')
    const problem = wrongAmount('收款金额', form.money)
    await (problem ? showAlert(problem) : answer({ ...form }))
  }

  async function cancel() {
    // Where the service doesn't answer, the poster asks again.
    const rules = await req('/receiveCode/getPayCodeSwitch', { orgId: getLogin.orgId }).catch(() => undefined)
    await finish(rules && !rules.result ? 'my.enrollHome' : undefined)
  }

  return {
    form,
    isManager: getRole(['salesleader_tag', 'traceleader_tag', 'guanli_tag']),
    selectSalesman,
    selectStudent,
    createCode,
    cancel,
  }
}
