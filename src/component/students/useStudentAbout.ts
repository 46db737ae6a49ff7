import { ref, watch } from 'vue'
import { hasNetwork } from '@/plugins/network'
import type { WizardStudent } from '@/records/enrolment'
import type { Id } from '@/records/id'
import { showAges } from '@/service/classes/ageRange'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { bothNames } from '@/service/text/textHelpers'

type Named = Pick<WizardStudent, 'enrollId' | 'stuName' | 'age' | 'sex' | 'tel'>

async function askProfile(enrollId: Id, isNeeded: () => boolean): Promise<Named> {
  const ask = () => req('/enroll/getstudentinfoforchange', { enrollId }, { quiet: true })
  const profile = await ask().catch(async (error) => {
    // Who opens a screen without a network goes on in it once there is one.
    while (isNeeded() && !(await hasNetwork())) await new Promise((resolve) => setTimeout(resolve, 1000))
    if (!isNeeded()) throw error
    return ask()
  })
  const { stuName, stuAliasname, stuSex, age, parentsInfoList = [], firstEnrollFm } = profile
  const contact = parentsInfoList.find((parent) => isSame(parent.enrollFmId, firstEnrollFm)) ?? parentsInfoList[0]
  return {
    enrollId,
    stuName: bothNames([stuName, stuAliasname]),
    age,
    sex: stuSex ? '男' : '女',
    tel: String(contact?.phone ?? ''),
  }
}

/**
 * The `about` of a screen whose deed is for a student: his name, with what tells namesakes apart. It is empty until he is
 * known, from the `rows` at hand or quietly from the service.
 */
export function useStudentAbout(enrollId: () => Id | undefined, rows?: () => readonly Named[] | undefined) {
  const about = ref<string[]>([])

  async function find(id: Id, isNeeded: () => boolean) {
    const row = rows?.()?.find((each) => isSame(each.enrollId, id))
    const { stuName, age, sex, tel } = row ?? (await askProfile(id, isNeeded))
    return [bothNames(stuName.split(' | ')), `${showAges(age)} ${sex}`, tel].filter(Boolean)
  }

  watch(
    enrollId,
    async (id, _, onCleanup) => {
      let isNeeded = true
      onCleanup(() => {
        isNeeded = false
      })
      about.value = []
      // Without a name, the deed itself goes on.
      const lines = id ? await find(id, () => isNeeded).catch(() => []) : []
      if (isNeeded) about.value = lines
    },
    { immediate: true },
  )
  return about
}
