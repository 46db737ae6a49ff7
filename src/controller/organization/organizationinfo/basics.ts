/*
 * Turns what is typed or picked into a change of one profile field and hands it to `save`, which
 * adds the rest of the profile. The text editors check inside `check`: a returned text is the
 * problem to show, and no return means the value was saved. The pickers do nothing when they give
 * no value.
 */
import { computed } from 'vue'
import { phoneNumber } from '@/app/numberKinds'
import { pickFramedPhoto } from '@/component/media/pickPhoto'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { editText } from '@/component/sheets/editText'
import { storePhoto } from '@/service/remote/storePhoto'
import { editOrgAddress } from '@/service/session/orgProfile'
import { dateToStr } from '@/service/values/days'
import type { StoredProfile } from './useOrgDetail'

/** The editors of the basic information. */
export function useBasics({ profile, save }: StoredProfile) {
  // Empty without a stored time; editFounding also uses it as the wheel's starting value.
  const foundedOn = computed(() => {
    const time = profile.value?.orgCreateTime
    return time ? dateToStr(new Date(time)) : ''
  })

  const editName = () =>
    editText({
      title: '机构名称',
      value: profile.value!.orgName,
      async check(typed, putBack) {
        const orgName = typed.trim()
        if (!orgName) {
          // Puts the stored name back into the field before the problem is told.
          putBack()
          return '输入值有错误,请重新输入'
        }
        await save({ orgName })
      },
    })

  const editPhone = () =>
    editText({
      title: '联系电话',
      value: profile.value!.orgPhone,
      async check(typed, putBack) {
        // A landline can have a dash; a number from the contacts also has blanks and the code of the country.
        const orgPhone = typed.length === 11 ? typed : typed.replace(/\D/g, '').replace(phoneNumber.drops!, '')
        if (orgPhone.length !== 11) {
          putBack()
          return '输入错误,请重新输入'
        }
        await save({ orgPhone })
      },
    })

  async function editFounding() {
    // The wheel ends at today, so no founding day in the future can be chosen.
    const day = await chooseOnWheel({ title: '机构成立时间', kind: 'date', value: foundedOn.value, max: new Date() })
    if (day) await save({ orgCreateTime: new Date(day).getTime() })
  }

  async function editLogo() {
    const round = { cutType: 0, cutWidth: 1, cutHeigth: 1 } as const
    const picked = await pickFramedPhoto('机构logo', round, { width: 800, height: 800 })
    // The save is passed as a function, so storePhoto decides when it runs.
    if (picked) await storePhoto(() => save({ orgLogo: picked.photo.url }))
  }

  return {
    foundedOn,
    editName,
    editPhone,
    editAddress: () => editOrgAddress(profile.value!, save),
    editFounding,
    editLogo,
  }
}
