/*
 * Dates the staff of an institution and, where the art teacher works, completes his public profile
 * and adds two more people. It needs the members to be there already, and the pictures too, since
 * the album is taken from the media in the store. New people go through `addUser` and then
 * `addTeacher`, like the sample accounts.
 */
import { addDays } from '@/service/values/days'
import { mediaItem } from '../mediaItem'
import type { Experience, Org } from '../records'
import type { Store } from '../store'
import { addTeacher, addUser } from './people'

/** Has just come: no rights yet, and never signed in. The password is that of all samples. */
export const newTeacher = { phone: '13800000006', name: '高远', aliasname: '高老师' }

const experiences: [Experience['type'], from: string, to: string, orgName: string, position: string, detail: string][] =
  [
    [1, '2012/09/01', '2016/06/30', '江城美术学院', '本科', '油画专业'],
    [2, '2016/08/01', '2021/07/31', '小画家工作室', '主课老师', '负责 4-9 岁创意美术课程'],
    [3, '2019/07/08', '2019/08/02', '少儿美育研修中心', '高级研修结业', ''],
  ]

/** When everybody came; and in the first institution a new teacher, one who has left, and a full public profile. */
export function seedStaff(store: Store, org: Org, today: string) {
  const members = store.orgTeachers.where('orgId', org.id)
  members.forEach((member, index) => {
    // The first came 1800 days ago, each next one 130 days later: 1670, 1540 and so on. From the
    // fifteenth member on the date would lie in the future.
    member.employmentDate = addDays(today, 130 * index - 1800)
  })
  const painter = members.find(({ name }) => name === '陈一鸣')
  // An institution without him gets only the dates above.
  if (!painter) return

  // Takes the school's enabled pictures; with fewer than five the album is just shorter.
  const pictures = store.medias.filter(
    ({ orgId, mediaType, isDisabled }) => orgId === org.id && mediaType === 1 && !isDisabled,
  )
  Object.assign(store.teachers.get(painter.teacherId)!, {
    isPublic: true,
    isCertified: true,
    teachesSince: '2016/08/01',
    signature: '让每个孩子都敢画、爱画',
    trait: '耐心,幽默,注重观察',
    selfIntroduction: '从事少儿美术教学十年，擅长从生活观察出发引导孩子表达。',
    goodStudentExample: '多名学员的作品入选市少儿美术作品展。',
    album: pictures.slice(0, 5).map((media) => mediaItem(media).url),
    experiences: experiences.map(([type, from, to, orgName, position, detailInfo]) => {
      // The profile keeps times in milliseconds, so both day texts are converted.
      const [startTime, endTime] = [from, to].map((day) => new Date(day).getTime())
      return { id: store.newId(), type, startTime, endTime, orgName, position, detailInfo }
    }),
  })

  // The mark stays until the first sign-in, when `Service.signIn` removes it.
  const account = Object.assign(addUser(store, newTeacher.phone), { isUnclaimed: true })
  // One institution is passed, so one membership comes back.
  const [arrived] = addTeacher(store, account.id, { ...newTeacher, sex: 1, tags: [] }, [org])
  arrived.employmentDate = addDays(today, -2)
  const left = { phone: '13800000007', name: '叶舒', aliasname: '叶老师', tags: [], isDismissed: true }
  addTeacher(store, addUser(store, left.phone).id, { ...left, sex: 0 }, [org])
}
