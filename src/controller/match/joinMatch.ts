/*
 * Fills in and submits an institution's application for a competition. The starting form is put
 * together from the channels, the headmaster and the stored address; the choosers then change it
 * in place, and Submit checks it before sending. The handlers read the loaded page without a
 * check, so they must not run before loading has succeeded.
 */
import { ask, route, useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { tooLong } from '@/app/values'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { chooseOption } from '@/component/sheets/chooseOption'
import { chooseSchoolRegion } from '@/component/sheets/chooseRegion'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { teacherinfo } from '@/service/session/user'

/** The application to take part; it goes on with the first round's enrolment link. */
export function joinMatchCtrl() {
  const { inputs, replace } = useScreen('joinMatch')
  const { matchId } = inputs
  const { orgId, orgName, orgAddressId, orgAddressName } = getLogin

  async function startValues() {
    // The three requests don't depend on each other and run together; if one fails, the whole
    // start fails. Without an orgAddressId no address is requested.
    const [{ channels, notice }, headmaster, address] = await Promise.all([
      req('/match/getMatchNoticeAndChannel', { matchId }),
      req('/user/getHeadmaster', { orgId }),
      orgAddressId ? req('/address/getdetail', { id: orgAddressId }) : undefined,
    ])
    const { orgTeacherId: teachId = '', name: teachName = '', phone = '' } = headmaster ?? {}
    const { province = '', city = '', area = '' } = address?.addressDetail ?? {}
    // With two or more channels the field starts empty, so Submit insists on a choice; with none
    // or one a fixed channel is filled in.
    const form = {
      channel: channels.length > 1 ? '' : '芸栩',
      schoolName: orgName,
      schoolProvince: province,
      schoolCity: city,
      schoolArea: area,
      schoolStreetInfo: orgAddressName ?? '',
      teachId,
      teachName,
      phone,
    }
    return { channels, notice, form }
  }
  const { form: page, hasFailed, load, isChanged } = useRecordForm(startValues)
  useChangesGuard(isChanged)

  async function selChannel() {
    const { channels, form } = page.value!
    // Closing the sheet without a choice keeps the earlier channel.
    form.channel = (await chooseOption('报名渠道', channels)) ?? form.channel
  }

  async function showAddress() {
    const { form } = page.value!
    const region = await chooseSchoolRegion([form.schoolProvince, form.schoolCity, form.schoolArea])
    // Province, city and area are replaced together, so a cancelled choice can't leave a mixed
    // region.
    if (region) [form.schoolProvince, form.schoolCity, form.schoolArea] = region
  }

  async function selTeach() {
    const { form } = page.value!
    const wanted = { title: '选择比赛负责人', roleType: '管理老师', hascheckedlist: [form.teachId], hideClear: true }
    const [teacher] = (await ask('selectTeachCommon', wanted)) ?? []
    if (!teacher) return
    const { orgTeacherId: teachId, name: teachName = '', teaPhone: phone = '' } = teacher
    // The phone goes with the teacher: when the new one has none it becomes empty, and the former
    // person's number doesn't remain.
    Object.assign(form, { teachId, teachName, phone })
  }

  async function Submit() {
    const { form } = page.value!
    if (!form.channel) return showAlert('请选择报名渠道')
    if (!form.schoolName.trim()) return showAlert('请填写学校全称')
    if (!form.schoolStreetInfo.trim()) return showAlert('请填写学校详细地址')
    // Both texts are limited to 20; what tooLong returns is shown as the message and stops the
    // submission.
    const excess = tooLong(20, { 学校全称: form.schoolName, 详细地址: form.schoolStreetInfo })
    if (excess) return showAlert(excess)
    await change('/match/joinMatch', { ...form, orgId, matchId })
    // Set once the request has succeeded; matchMain reads it to decide which tab opens first.
    teacherinfo.isMatchJoin = true
    shortToast('申请成功')
    // Replaces this screen, so that going back doesn't lead to a form already sent.
    await replace('editEnrollEnterInfo', { matchId, round: 1, returnTo: route('matchMain') })
  }

  return { page, hasFailed, load, selChannel, showAddress, selTeach, Submit }
}
