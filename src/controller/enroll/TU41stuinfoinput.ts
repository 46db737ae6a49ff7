/*
 * Takes down parent and student for a new intake and hands them to the next screen; nothing is
 * stored here. On next, the input is checked first, then the server is asked whether the family or
 * the name is known, and the user may have to confirm. Age and birthday describe the same thing
 * twice, so takeAge and takeBirthday must run after a change of one to bring the other into line.
 */
import { computed, reactive, ref, watch } from 'vue'
import { ask, go } from '@/app/history'
import { checkAlert, type PromptText, showAlert } from '@/app/prompts'
import { pickFramedPhoto } from '@/component/media/pickPhoto'
import { chooseOption } from '@/component/sheets/chooseOption'
import { onKnownParent } from '@/component/students/onKnownParent'
import { setHeadIco } from '@/component/wizard/newStudent'
import type { Id } from '@/records/id'
import { showAges } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { birthdayAt, completedYears } from '@/service/students/ages'
import { dashed, format } from '@/service/values/days'

const defaultAge = 6

/**
 * Any result other than 确定 counts as a no and keeps the user on this step.
 */
const goesOn = async (text: Exclude<PromptText, string>) =>
  (await checkAlert([...text, '\n您确定继续登记这个学员吗？'])) === '确定'

/** Tells whether the student is to be registered, whoever else is known by the phone or the name. */
async function isToRegister(stuName: string, phone: number) {
  // Types 1 and 2 leave the decision to the user, type 3 is refused. A reply without entryStu
  // falls through to the last line and gives true, since undefined is not 3.
  const entryStu = (await req('/enroll/checkEntryStu', { orgId: getLogin.orgId, stuName, phone }))?.entryStu
  if (entryStu?.type === 1) {
    return goesOn(['该家长已经在本机构注册\n其注册的学员有', { warning: entryStu.stus.join(',') }])
  }
  if (entryStu?.type === 2) {
    const lines = entryStu.sameStuNames.map((each) => `${each.stuSex} ${showAges(each.stuAge)} ${each.phone}`)
    const count = { warning: String(lines.length) }
    return goesOn(['已存在姓名为', { warning: stuName }, '的学员', count, '名\n', { warning: lines.join('\n') }])
  }
  if (entryStu?.type === 3) await showAlert('该家长和该学员都已经在本机构注册不能够重复登记。')
  return entryStu?.type !== 3
}

/** The first step of the older intake: parent and student, who are registered by the second. */
export function StuinfoinputCtrl() {
  const today = new Date()
  const parent = reactive({ relationship: '妈妈', userPhone: '', userName: '', address: '', addressId: '' as Id })
  const birthday = birthdayAt(defaultAge, format(today, 'yyyy/M/d'))
  const student = reactive({ name: '', aliseName: '', sex: '女', age: defaultAge, birthday })
  const photo = ref<string>()
  // Until a photo is picked, the picture follows sex and age.
  const headIco = computed(() => photo.value ?? setHeadIco(student.sex, student.age) ?? '')
  const stuBirthday = computed(() => dashed(student.birthday))

  // Each change of the name overwrites the alias, so an alias of its own has to be typed after the
  // name.
  watch(
    () => student.name,
    (name) => {
      student.aliseName = name
    },
  )
  onKnownParent(
    () => parent.userPhone,
    () => parent,
    (fields) => Object.assign(parent, fields),
  )

  async function next() {
    const { relationship, userName, addressId } = parent
    // Empty text becomes 0 and text with letters NaN, so the check for a missing phone catches
    // both.
    const userPhone = Number(parent.userPhone)
    const name = student.name.trim()
    if (!userPhone) return showAlert('请输入家长电话')
    if (!name) return showAlert('请输入学员姓名或昵称')
    if (!student.age) return showAlert('请设置学员年龄')
    if (!(await isToRegister(name, userPhone))) return
    const { orgId, teacherId: enrollTeacherId } = getLogin
    const baseData = {
      patriarchInfo: { orgId, enrollTeacherId, userName, userPhone, addressId, relationship },
      studentInfo: {
        name,
        aliseName: student.aliseName,
        sex: student.sex === '男',
        stuBirthday: stuBirthday.value,
        headIco: headIco.value,
      },
    }
    // The picture alone does not show its origin, so isUpload tells a picked photo from the preset
    // one.
    await go('TU422insertcomrecord', { entryStuData: { baseData, isUpload: photo.value !== undefined } })
  }

  return {
    parent,
    student,
    headIco,
    stuBirthday,
    birthdays: { min: new Date(today.getFullYear() - 18, today.getMonth(), today.getDate()), max: today },
    next,
    async goRole() {
      parent.relationship = (await ask('selectparrole'))?.selectparrole ?? parent.relationship
    },
    async chooseSex() {
      student.sex = (await chooseOption('学员性别', ['男', '女'])) ?? student.sex
    },
    takeAge() {
      student.birthday = birthdayAt(student.age, student.birthday)
    },
    takeBirthday() {
      // A child of five months has completed 0 years; the floor of 1 keeps next from refusing that
      // age as not set.
      student.age = Math.max(completedYears(student.birthday), 1)
    },
    async show() {
      const square = { cutType: 0, cutWidth: 1, cutHeigth: 1 } as const
      // Leaving the picker without a photo keeps the earlier one.
      photo.value = (await pickFramedPhoto('学员头像', square, { width: 800, height: 800 }))?.photo.url ?? photo.value
    },
    /** A sibling's address only serves as a start. */
    async gotoMap() {
      const chosen = await ask('GU23AddressEdit', { addressId: parent.addressId, isForeign: true })
      if (chosen) Object.assign(parent, { address: chosen.addressName, addressId: chosen.addressId })
    },
  }
}
