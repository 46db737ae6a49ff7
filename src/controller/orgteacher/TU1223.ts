/*
 * Edits what is stored about a teacher, one value at a time, and keeps the loaded record in step.
 * Most rows end in save, which reads the profile again, lays the change over it and sends the
 * complete record; the phone number has a request of its own. Both ways finish in keep, which
 * updates the shown record after the service has accepted the change. editAlbum stands apart from
 * this state and works from an id alone.
 */
import { askAndSave, useScreen } from '@/app/history'
import { useAskAgain } from '@/component/loading/useAskAgain'
import { useLoaded } from '@/component/loading/useLoaded'
import { pickPortrait } from '@/component/people/pickPortrait'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import type { Id } from '@/records/id'
import type { TeacherProfile } from '@/records/orgTeacher'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { change, req } from '@/service/remote/requests'
import { storePhoto } from '@/service/remote/storePhoto'
import { loadTeacherProfile } from '@/service/session/profile'
import { isSame } from '@/service/text/listHelpers'
import { dashed } from '@/service/values/days'
import { withEdits } from '@/service/values/withEdits'

/** Lets the user put a teacher's album together, and saves it. No row of the screen calls it. */
export async function editAlbum(orgTeacherId: Id) {
  async function askAlbum() {
    const reply = await req('/orgteachermedia/getteachermediabyorgteacherid', { orgTeacherId })
    return reply.orgTeacherMediaList.map(({ mediaLink }) => mediaLink)
  }
  const opened = await askAlbum()
  await askAndSave('photo', { imgs: opened }, async (edited) => {
    // The album is read a second time on saving, so the edits are applied to what is stored now
    // and not just to what was opened.
    const album = withEdits({ opened, edited, stored: await askAlbum() })
    const orgTeacherMediaList = album.map((url) => ({
      orgTeacherId,
      mediaType: 4 as const,
      mediaLink: url,
      mediaName: url,
    }))
    await change('/orgteacher/updateorgteacherphotoesinfo', { orgTeacherMediaList })
  })
}

/** Corrects a teacher's personal data; each change is saved at once. */
export function TU1223Ctrl() {
  const { teacherId, orgteacherId: orgTeacherId } = useScreen('TU123ChangeTeaInfo').inputs
  const { orgId } = getLogin

  const askAgain = useAskAgain()
  const askProfile = async () =>
    (await req('/orgteacher/getteacherdetailinfobyorgidandteacherid', { orgId, teacherId })).teacherDetailInfo

  const {
    value: teacher,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const profile = await askProfile()
    // Asked second because it needs the number from the profile. The answer lives in the shown
    // record alone and is not part of what askProfile returns.
    return { ...profile, isPhoneLocked: await req('/orgteacher/loginStatusAboutTeacher', { phone: profile.phone }) }
  })

  /** Shows what is stored by now, also where the own profile can't be loaded anew. */
  async function keep(changes: Partial<TeacherProfile>) {
    // Assigning into the record, rather than replacing it, preserves isPhoneLocked, which the
    // changes don't carry.
    Object.assign(teacher.value!, changes)
    // The change is already stored here, so a failed reloading is told but not thrown; otherwise
    // the editor would treat the change itself as failed.
    if (isSame(orgTeacherId, getLogin.orgTeacherId)) await loadTeacherProfile(orgId).catch(tellLoadError)
  }

  // The request carries the whole record, so the stored one is read first; sending the shown one
  // could undo what somebody else has changed since. If the reading gives nothing, nothing is
  // sent.
  async function save(changes: Partial<TeacherProfile>) {
    const stored = await askAgain(askProfile)
    if (!stored) return
    const wanted = { ...stored, ...changes }
    // Some fields are named differently in the request: aliasname goes out as aliasName and
    // briefIntro as briefInfo. Dates change from slashes to dashes, and an empty date is left
    // undefined.
    const orgTeacherInfo = {
      orgTeacherId,
      portraitLink: wanted.portraitLink,
      backgroundLink: wanted.backgroundLink,
      name: wanted.name,
      aliasName: wanted.aliasname,
      sex: wanted.sex,
      briefInfo: wanted.briefIntro,
      birthday: wanted.birthday ? dashed(wanted.birthday) : undefined,
      trait: wanted.trait,
      ostensibleTag: wanted.ostensibleTag,
      phone: wanted.phone,
      employmentDate: wanted.employmentDate ? dashed(wanted.employmentDate) : undefined,
      addressId: wanted.addressId,
      orgAddressId: '' as const,
      detailInfo: wanted.detailInfo,
      goodStudentExample: wanted.goodStudentExample,
    }
    await change('/orgteacher/updateorgteacherinfo', { orgTeacherInfo })
    await keep(wanted)
  }

  const editName = (field: 'name' | 'aliasname', title: string) =>
    editText({
      title,
      value: teacher.value![field],
      // A returned text is shown as the problem, and putBack restores the former name in the
      // field. The length is taken after trimming, so 20 characters with spaces around them pass.
      // An unchanged name ends without a request.
      async check(typed, putBack) {
        const text = typed.trim()
        if (!text || text.length > 20) {
          putBack()
          return text ? '字数请不要超过20字' : `请输入${title}`
        }
        if (text !== teacher.value![field]) await save({ [field]: text })
      },
    })

  const editPhone = () =>
    editText({
      title: '老师手机号码',
      kind: 'phone',
      value: teacher.value!.phone,
      async check(phone) {
        // Compared before the format is checked, so confirming the stored number is accepted
        // whatever it looks like.
        if (phone === teacher.value!.phone) return
        if (!/^1\d{10}$/.test(phone)) return '电话号码格式错误，请重新输入'
        const reply = await change('/orgteacher/updateTeacherPhone', { phone, orgTeacherId })
        // A number in use comes back as an ordinary reply, not as an error, so both flags have to
        // be read before the new number may be shown.
        if (reply.isExist) return '该手机号码已被占用，无法修改，请尝试找回密码。'
        if (!reply.isSuccess) return '操作失败，请稍后再试。'
        await keep({ phone })
      },
    })

  async function choosePortrait() {
    const portraitLink = await pickPortrait('老师')
    if (portraitLink) await storePhoto(() => save({ portraitLink }))
  }

  async function chooseSex() {
    const sex = await chooseOption('性别', ['男', '女'])
    // The check for a choice must come first: a dismissed sheet compared with 男 would give false
    // and be saved as 女.
    if (sex) await save({ sex: sex === '男' })
  }

  async function chooseDate(field: 'birthday' | 'employmentDate', title: string) {
    const value = teacher.value![field]
    // The latest day is worked out on each opening, so it is the current one even if the screen
    // has been open since yesterday.
    const day = await chooseOnWheel({ title, kind: 'date', value, min: '1930/01/01', max: new Date() })
    if (day) await save({ [field]: day })
  }

  /** The stored address can be the institution's too, so what is entered is a new one. */
  const chooseAddress = () =>
    askAndSave('GU23AddressEdit', { addressId: teacher.value!.addressId, isForeign: true }, (chosen) =>
      save({ addressId: chosen.addressId, addressInfo: chosen.addressName }),
    )

  return { teacher, hasFailed, load, editName, editPhone, choosePortrait, chooseSex, chooseDate, chooseAddress }
}
