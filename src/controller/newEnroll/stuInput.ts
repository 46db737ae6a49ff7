/*
 * Checks the intake form, registers the student and then runs the step that the caller has chosen
 * with the new id. All buttons share register and differ only in that step, which mostly replaces
 * the form so that back can't reach it once it is saved. The inputs given by the opener decide
 * which step end takes.
 */
import { ask, back, go, route, useGoBack, useOpenScreen, useScreen } from '@/app/history'
import { checkAlert, type PromptText, showAlert } from '@/app/prompts'
import { confirmNewStudent } from '@/component/wizard/newStudent'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { useIntakeForm } from './stuInput/form'

/** Offers the list that a student who is registered already stands in; back from there leads here. */
async function offerList(text: PromptText, enrollState: string) {
  // Closing the message any other way stays on the form.
  if ((await checkAlert(text, '好的', '前往查看')) !== '前往查看') return
  if (enrollState === '在读') await ask('TU4newInReadStudent')
  else await ask(enrollState === '流失' ? 'runOffStuList' : 'potentialStuList')
}

/** Registers a prospective student with one parent, and goes on with him. */
export function stuInputCtrl() {
  const { inputs, answer, replace } = useScreen('stuInput')
  const { forClass, goesOnToPay, matchId, geSceneApplyId, returnTo } = inputs
  const form = useIntakeForm()
  const goBack = () => (inputs.customergo ? go('my.enrollHome') : back())
  useGoBack(goBack)

  // A match takes precedence if both ids are given; with neither, nothing is added to the request.
  function recommendation() {
    if (matchId) return { recommend_source: '比赛', matchId } as const
    if (geSceneApplyId) return { recommend_source: '考级', geSceneApplyId } as const
  }

  async function register(goOn: (enrollId: Id) => Promise<void>) {
    const { required, optional, headIco } = form
    const name = required.name.trim()
    const userPhone = Number(required.userPhone)
    // Text that isn't a number becomes NaN and is stopped here like a missing phone.
    if (!userPhone) return showAlert('请输入家长电话')
    if (!name) return showAlert('请输入学员姓名')
    // Without this consent nothing is sent and the form stays as it is. offerList is called from
    // within the check if the student is found.
    if (!(await confirmNewStudent(name, userPhone, offerList))) return

    // The cleaned values stand after the spread so that they win: '王二毛 ' is sent as '王二毛', and 男
    // as true.
    const stuInfo = {
      orgId: getLogin.orgId,
      enrollTeacherId: getLogin.teacherId,
      mustFillIn: { ...required, name, userPhone, sex: required.sex === '男' },
      chooseFillIn: { ...optional, aliasName: optional.aliasName.trim(), headIco },
    }
    const params = { stuInfo, ...recommendation() }
    const { enrollId } = await change('/newEnroll/newEntryStu', params)
    // Reached only once the server has returned an id; a failed request leaves the user on the
    // form.
    await goOn(enrollId)
  }

  const payEnroll = () =>
    register((enrollId) => replace('payEnroll', { enrollId, returnTo: route('TU4newInReadStudent') }))

  // A class comes before payment, and without either the id goes back as the answer to the opener.
  function end() {
    if (forClass) return register((enrollId) => replace('REnewcharge', { enrollId, ...forClass, returnTo }))
    return goesOnToPay ? payEnroll() : register(answer)
  }

  return {
    form,
    /** The opener has settled how it goes on. */
    isEnd: Boolean(forClass || goesOnToPay || returnTo || useOpenScreen().asker),
    isUpdateClass: Boolean(forClass),
    save: () => register(() => replace('potentialStuList')),
    orderCourse: () =>
      register((enrollId) => replace('orderTryCoursePack', { enrollId, returnTo: route('potentialStuList') })),
    payEnroll,
    end,
    goBack,
  }
}
