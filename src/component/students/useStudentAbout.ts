import { ref, watch } from 'vue'
import { untilOnline } from '@/plugins/network'
import type { WizardStudent } from '@/records/enrolment'
import type { Id } from '@/records/id'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

type Named = Pick<WizardStudent, 'enrollId' | 'stuName' | 'age' | 'sex' | 'tel'>

async function askProfile(enrollId: Id): Promise<Named> {
  const ask = () => req('/enroll/getstudentinfoforchange', { enrollId }, { quiet: true })
  // Who opens a screen without a network goes on in it once there is one.
  const profile = await ask().catch(() => untilOnline().then(ask))
  const { stuName, stuAliasname, stuSex, age, parentsInfoList = [], firstEnrollFm } = profile
  const contact = parentsInfoList.find((parent) => isSame(parent.enrollFmId, firstEnrollFm)) ?? parentsInfoList[0]
  return {
    enrollId,
    stuName: [stuName, stuAliasname].filter(Boolean).join(' | '),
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

  async function find(id: Id) {
    const row = rows?.()?.find((each) => isSame(each.enrollId, id))
    const { stuName, age, sex, tel } = row ?? (await askProfile(id))
    return [stuName, `${age}岁 ${sex}`, tel].filter(Boolean)
  }

  async function follow(id?: Id) {
    about.value = []
    const found = id ? await find(id) : []
    if (id === enrollId()) about.value = found
  }
  // Without a name, the deed itself goes on.
  watch(enrollId, (id) => follow(id).catch(() => {}), { immediate: true })
  return about
}
