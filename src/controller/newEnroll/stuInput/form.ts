/*
 * Keeps the answers for enrolling a child in two reactive groups, required and optional, and
 * returns them with the handlers that fill them. The handlers await a picker or a text sheet and
 * keep the present value when nothing comes back. Where the form holds an id, its readable
 * counterpart lives in `names`, and the handlers write both together after a choice. Two watchers
 * also write to the optional group: one follows the name, the other is fed by the phone number.
 */
import { computed, reactive, ref, watch } from 'vue'
import { ask } from '@/app/history'
import { pickPortrait } from '@/component/people/pickPortrait'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editText } from '@/component/sheets/editText'
import { onKnownParent } from '@/component/students/onKnownParent'
import { chooseOriginType, pickEnrollTeacher, pickReferrer } from '@/component/students/origin'
import { setHeadIco } from '@/component/wizard/newStudent'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { ageFrom, birthdayAt } from '@/service/students/ages'

const lineNames = { stuSchoolName: '学校名称', stuClassName: '班级名称', nationality: '国籍', nation: '民族' }
const defaultAge = 6

/** A new student with one parent, and the ways to fill them in. A picker that is left changes nothing. */
export function useIntakeForm() {
  // The age starts at 6, the same `defaultAge` that the first birthday below is computed from, so
  // the two agree at the start.
  const required = reactive({ relationship: '妈妈', userPhone: '', name: '', sex: '女', age: defaultAge })
  const optional = reactive({
    userName: '',
    aliasName: '',
    stuBirthday: birthdayAt(defaultAge, ''),
    addressId: getLogin.orgAddressId,
    enrollTeachId: '' as Id,
    originType: '到访',
    referrerId: '' as Id,
    idType: '身份证',
    idNumber: '',
    stuSchoolName: '',
    stuGradeName: '',
    stuClassName: '',
    nationality: '',
    nation: '',
    remark: '',
  })
  /** What the ids of the form stand for. */
  const names = reactive({ address: getLogin.orgName, enrollTeach: '', referrer: '' })
  // Undefined until a portrait is picked; until then the head icon follows sex and age.
  const chosenPortrait = ref<string>()

  watch(
    () => required.name,
    (name) => {
      // Runs on each change of the name, so an alias that should differ has to be entered after
      // it.
      optional.aliasName = name
    },
  )

  onKnownParent(
    () => required.userPhone,
    () => ({ ...optional, address: names.address }),
    ({ address = names.address, ...fields }) => {
      // `address` was split off because it belongs in `names`; the other fields go into the
      // optional group by their keys. A result without an address keeps the one shown.
      Object.assign(optional, fields)
      names.address = address
    },
  )

  async function chooseReferrer() {
    const chosen = await pickReferrer(optional.referrerId)
    if (!chosen) return
    // Origin and referrer change together, and no sooner than a referrer is picked.
    Object.assign(optional, { originType: '转介绍', referrerId: chosen.referrerId })
    names.referrer = chosen.name + chosen.fmRole
  }

  return reactive({
    required,
    optional,
    names,
    headIco: computed(() => chosenPortrait.value ?? setHeadIco(required.sex, required.age)),
    chooseReferrer,

    async goRole() {
      required.relationship = (await ask('selectparrole'))?.selectparrole ?? required.relationship
    },
    async chooseSex() {
      required.sex = (await chooseOption('学员性别', ['男', '女'])) ?? required.sex
    },
    getbirthday1() {
      // Age and birthday aren't bound by a watcher: this derives the birthday from the age and
      // `changeage` does the reverse, so whoever changes one has to call the matching method.
      optional.stuBirthday = birthdayAt(required.age, optional.stuBirthday)
    },
    changeage() {
      required.age = ageFrom(optional.stuBirthday)
    },
    async choosePortrait() {
      chosenPortrait.value = (await pickPortrait('学员')) ?? chosenPortrait.value
    },
    /** The address at the start is the institution's or a sibling's, and stays as it is. */
    async gotoMap() {
      const chosen = await ask('GU23AddressEdit', { addressId: optional.addressId, isForeign: true })
      if (!chosen) return
      optional.addressId = chosen.addressId
      names.address = chosen.addressName
    },
    async chooseEnrollTeach() {
      const chosen = await pickEnrollTeacher(optional.enrollTeachId)
      if (!chosen) return
      optional.enrollTeachId = chosen.enrollTeachId
      names.enrollTeach = chosen.enrollTeach
    },
    async chooseSource() {
      const originType = await chooseOriginType(optional.originType)
      // 转介绍 isn't stored here: `chooseReferrer` sets it once somebody is picked, so leaving that
      // picker keeps the former origin.
      if (originType === '转介绍') await chooseReferrer()
      else if (originType) optional.originType = originType
    },
    async chooseIdType() {
      const kinds = ['身份证', '港澳通行证', '台湾通行证', '护照']
      optional.idType = (await chooseOption('证件类型', kinds)) ?? optional.idType
    },
    async getline(field: keyof typeof lineNames) {
      const title = lineNames[field]
      const isNeeded = field === 'stuSchoolName' || field === 'stuClassName'
      // For school and class, blanks count as empty and give e.g. 请输入学校名称. Nationality and nation
      // may be cleared, since an empty string passes the `??` below.
      const check = (text: string) => (isNeeded && !text.trim() ? `请输入${title}` : undefined)
      optional[field] = (await editText({ title, value: optional[field], check })) ?? optional[field]
    },
    async editRemark() {
      const remark = await editText({
        title: '备注',
        placeholder: '请输入备注信息',
        buttons: ['取消', '保存'],
        kind: 'textarea',
        max: 300,
        value: optional.remark,
      })
      optional.remark = remark ?? optional.remark
    },
  })
}

export type IntakeForm = ReturnType<typeof useIntakeForm>
