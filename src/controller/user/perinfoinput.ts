/*
 * Collects a teacher's name, sex, portrait and address, creates the record, and leads on to the
 * welcome pictures or, without a place in an institution, to TU67myorg. An address handed over by
 * the screen before serves as the start. submitTeacher reads orgId from the shared getLogin and
 * writes teacherId there, so a new institution's id must be set before it runs.
 */
import { reactive } from 'vue'
import { ask, backTo, go, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { loadTeacherProfile } from '@/service/session/profile'
import { joinOwnInstitution } from '@/service/session/signIn'
import { isSame } from '@/service/text/listHelpers'

/**
 * The index is the sex, 0 for 女 and 1 for 男, so this order must match the ids in chooseSex.
 */
const portraits = [settings.femalePortrait, settings.malePortrait]

/**
 * A function, so that the start and the reset each get an object of their own.
 */
const emptyForm = () => ({
  name: '',
  sex: 0 as 0 | 1,
  portraitLink: portraits[0],
  addressId: undefined as Id | undefined,
  addressName: '',
})

/** Creates the user's teacher record: type 1 after the user's first institution, type 2 without one. */
export function PerinfoinputCtrl() {
  const { type, address: orgAddress } = useScreen('perinfoinput').inputs
  const teacher = reactive({ ...emptyForm(), ...orgAddress })

  async function chooseSex() {
    const sex = await chooseOption('性别', [
      { id: 0, text: '女' },
      { id: 1, text: '男' },
    ])
    // Compared with undefined because 女 has the id 0, which a plain truth test would drop.
    if (sex !== undefined) Object.assign(teacher, { sex, portraitLink: portraits[sex] })
  }

  async function chooseAddress() {
    const { addressId } = teacher
    // True while the form still holds the institution's address, which an edit for the teacher
    // must not change.
    const isForeign = isSame(addressId, orgAddress?.addressId)
    const chosen = await ask('GU23AddressEdit', { addressId, isForeign })
    if (chosen) Object.assign(teacher, { addressId: chosen.addressId, addressName: chosen.addressName })
  }

  async function submitTeacher() {
    if (!teacher.name) return showAlert('请输入姓名')
    if (!teacher.portraitLink) return showAlert('请选择头像')
    const { name, sex, portraitLink, addressId } = teacher
    const created = await change('/teacher/create', {
      userId: getLogin.id,
      portraitLink,
      name,
      sex,
      addressId: addressId || undefined,
    })
    const teacherId = created.teacher.id
    getLogin.teacherId = teacherId
    const { orgId } = getLogin
    const ownPlace = orgId ? await joinOwnInstitution(orgId, teacherId) : undefined
    const { orgTeacherId } = await loadTeacherProfile(orgId, ownPlace)
    // Comes after all the requests: if one of them fails, the error leaves the entries as they
    // were.
    Object.assign(teacher, emptyForm())
    if (isSame(orgTeacherId, -1)) return go('TU67myorg')
    const imgList = [{ url: settings.welcomePicture }, { url: 'img/Advertisement2.jpg' }]
    return go('advertisement', { imgList, countDown: 6, switchDown: 3 })
  }

  return { teacher, type, goback: () => backTo('setrole'), chooseAddress, chooseSex, submitTeacher }
}
