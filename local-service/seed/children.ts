/*
 * Returns a function that makes one child at a time in an institution: a student record, an
 * enrollment that points at it, and one or two parents that point at the enrollment. The names
 * already given and the running phone number live in the closure, so they hold for one call of
 * registry, and another call starts both afresh.
 */
import { config } from '@/service/reference/config'
import { addDays, dateToStr } from '@/service/values/days'
import type { Enrollment, Id, Org } from '../records'
import type { Store } from '../store'
import { type ChildName, childName, parentName, petName, type Sex } from './names'
import type { Random } from './random'

const schools = ['东湖路小学', '光谷第三小学', '珞珈山小学', '华城实验小学', '南湖第一小学', '关山中心小学']
const origins = ['到访', '到访', '转介绍', '转介绍', '地推', '分享推广', '地推活动', '其他']

/** Registers children with their parents in an institution. */
export function registry(store: Store, org: Org, today: string, random: Random) {
  const recruiters = store.orgTeachers
    .where('orgId', org.id)
    .filter(({ tags }) => tags.includes('zs_trace_tag') || tags.includes('zs_class_tag'))
  const names = new Set<string>()
  let phones = 0

  // Draws again until surname and given name together are new to this registry.
  function newName(sex: Sex): ChildName {
    const name = childName(random, sex)
    if (names.has(name.surname + name.given)) return newName(sex)
    names.add(name.surname + name.given)
    return name
  }

  function addParent(enrollId: Id, sex: Sex, child: ChildName) {
    store.parents.add({
      enrollId,
      name: parentName(random, sex, child),
      phone: `137${org.inviteCode.slice(-1)}000${String(++phones).padStart(4, '0')}`,
      role: sex ? '爸爸' : '妈妈',
      isActive: random.next() < 0.8,
    })
  }

  return function register(age: number, state: Enrollment['state'], daysAgo: number): Enrollment {
    const sex = random.between(0, 1) as Sex
    const name = newName(sex)
    // The last birthday lies up to 364 days back, and taking the age off its year makes the child
    // exactly that old today: with 40 days and age 7, the child turned 7 forty days ago.
    const birthday = new Date(addDays(today, -random.between(0, 364)))
    birthday.setFullYear(birthday.getFullYear() - age)
    const student = store.students.add({
      name: name.surname + name.given,
      aliasname: petName(name, random),
      sex,
      birthday: dateToStr(birthday),
      portraitLink: config.stuHeadIco[random.between(0, 3) + (sex ? 0 : 4)],
      schoolName: age >= 6 && age <= 12 ? random.pick(schools) : '',
    })
    const enrollment = store.enrollments.add({
      orgId: org.id,
      stuId: student.id,
      state,
      followTeacherId: random.pick(recruiters).id,
      originType: random.pick(origins),
      createDate: addDays(today, -daysAgo),
    })
    // One draw settles both parents, so no child is left without: 0.3 gives the mother only, 0.6
    // gives both, 0.9 the father only.
    const parents = random.next()
    if (parents < 0.8) addParent(enrollment.id, 0, name)
    if (parents > 0.5) addParent(enrollment.id, 1, name)
    return enrollment
  }
}
