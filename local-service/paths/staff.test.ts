/*
 * Tests the rights, posts, dismissals and handovers of staff against a seeded service. Each test
 * opens its own school, sends requests in the name of a member and then checks the replies, the
 * store or both. The steps within a test build on each other, since rights granted early decide
 * which later requests pass.
 */
import { expect, test } from 'vitest'
import { dashed } from '@/service/values/days'
import { askAs } from '../../test/service/askAs'
import { lessonsOf } from '../rules/classes/schedule'
import { classesOf, followedBy } from '../rules/staff/handover'
import { seed } from '../seed'
import { Service } from '../service'

/**
 * The member lookup searches the store anew at each call, so an assertion sees the tags as they
 * are after the last request. It takes the first record with that name, which matters for a name
 * that occurs more than once.
 */
function school() {
  const service = new Service({ seed })
  const { store } = service
  const member = (name: string) => store.orgTeachers.find((each) => each.name === name)!
  const { orgId } = member('林静怡')
  // The asker is fixed when this is called, while the person acted upon is looked up when a
  // request is sent. Calling it is also what signs the member in, on which the last test relies.
  function as(name: string) {
    const ask = askAs(service, member(name).phone)
    const { userId } = store.teachers.get(member(name).teacherId)!
    return {
      ask,
      set: (whom: string, tag: string, isHeld = true) =>
        ask('/grant/updatebyorgidanduseridfororgteacher', {
          userId,
          orgId,
          orgTeacherId: member(whom).id,
          grant: { [tag]: isHeld },
        }),
      post: (whom: string, post: string) => ask('/grant/setPost', { orgId, post, teachId: member(whom).id }),
      dismiss: (whom: string, dismissTag = true) =>
        ask('/orgteacher/setorgteacherdismissornot', { orgTeacherId: member(whom).id, dismissTag }),
    }
  }
  return { service, store, orgId, member, as, boss: as('林静怡') }
}

/**
 * Any text will do as errorMsg, so a match proves that a request was refused but not for which
 * reason.
 */
const refused = { errorMsg: expect.any(String) }

test('a right that is switched off closes its paths at once, and a section its sub-rights', async () => {
  const { orgId, member, as, boss } = school()
  const teacher = as('高远')
  const listed = () => teacher.ask('/admin/getHandoverTeachList', { orgId })
  // The sub-right is refused while its section guanli_tag is off. Once the section is on, the same
  // request passes and jiaowu_tag stands beside it in the grant.
  expect(await boss.set('高远', 'analysis_tag')).toMatchObject(refused)
  await boss.set('高远', 'guanli_tag')
  expect((await boss.set('高远', 'analysis_tag')).grant).toMatchObject({ analysis_tag: true, jiaowu_tag: true })
  expect(await listed()).toHaveProperty('teachList')

  // Switching the section off takes analysis_tag with it, and the handover list that was readable
  // a moment ago is refused.
  expect((await boss.set('高远', 'guanli_tag', false)).grant).not.toHaveProperty('analysis_tag')
  expect(await listed()).toMatchObject(refused)

  // The narrower right over one's own classes must not leave the one over all classes standing.
  await boss.set('周敏', 'jiaowu_self_tag')
  expect(member('周敏').tags).not.toContain('jiaowu_all_tag')
  await boss.set('何子航', 'jiaoxue_tag', false)
  expect(member('何子航').tags).toEqual([])
})

test('nobody gets further than their own rights reach', async () => {
  const { store, as, boss } = school()
  await boss.set('周敏', 'guanli_tag')
  await boss.post('苏婉', 'ceo_tag')
  const [plain, manager, ceo] = [as('陈一鸣'), as('周敏'), as('苏婉')]
  // The snapshot holds all staff records as text. Comparing it after the attempts shows that a
  // refused request also left no partial change behind.
  const before = JSON.stringify([...store.orgTeachers])
  // The requests are already sent while this list is built, and the replies are awaited together.
  // They cover rising by one's own request, acting on somebody higher, and even the boss handing
  // out ceo_tag as a plain right, although the same tag could be given as a post above.
  const attempts = [
    plain.set('陈一鸣', 'attendance_tag'),
    plain.post('陈一鸣', 'salesleader_tag'),
    plain.dismiss('高远'),
    manager.set('周敏', 'gl_finance_tag'),
    manager.set('高远', 'guanli_tag'),
    manager.post('高远', 'traceleader_tag'),
    manager.dismiss('苏婉'),
    ceo.set('林静怡', 'guanli_tag', false),
    ceo.post('苏婉', 'boss_tag'),
    ceo.dismiss('林静怡'),
    boss.set('高远', 'ceo_tag'),
    boss.set('叶舒', 'jiaoxue_tag'),
    boss.post('叶舒', 'ceo_tag'),
  ]
  for (const reply of await Promise.all(attempts)) expect(reply).toMatchObject(refused)
  expect(JSON.stringify([...store.orgTeachers])).toBe(before)
})

test('a post has one holder, and passes to who dismisses its holder', async () => {
  const { store, orgId, member, as, boss } = school()
  await boss.post('许晴', 'salesleader_tag')
  await boss.post('苏婉', 'boss_tag')
  // The former boss keeps guanli_tag but loses the finance right and the post of salesleader_tag
  // along with boss_tag. The organisation's headMasterId has to follow the post.
  expect(member('林静怡').tags).toContain('guanli_tag')
  for (const tag of ['boss_tag', 'salesleader_tag', 'gl_finance_tag']) expect(member('林静怡').tags).not.toContain(tag)
  expect(store.orgs.get(orgId)!.headMasterId).toBe(store.teachers.get(member('苏婉').teacherId)!.userId)
  // The record found first by this name no longer has boss_tag, so the one counted here is another
  // record of the same name, and giving the post away must not touch it.
  expect(store.orgTeachers.filter(({ name, tags }) => name === '林静怡' && tags.includes('boss_tag'))).toHaveLength(1)

  // Signed in before the dismissal, so that the last request shows an existing session losing its
  // access.
  const dismissed = as('许晴')
  await as('苏婉').dismiss('许晴')
  expect(member('许晴')).toMatchObject({ tags: [], isDismissed: true })
  expect(member('苏婉').tags).toContain('salesleader_tag')
  expect(
    await dismissed.ask('/orgteacher/getteacherdetailinfobyorgteacherid', { orgTeacherId: member('苏婉').id }),
  ).toMatchObject(refused)
})

test('a handover moves the lessons to come, and is made whole or not at all', async () => {
  const { service, store, orgId, member, boss } = school()
  const [from, to] = [member('陈一鸣'), member('邓欣然')]
  // The receiver already assists in this class, as the check of pkTeachId below confirms. That
  // makes it the case where one teacher could end up in both places.
  const [assisted] = classesOf(store, from, service.now()).current
  const handOver = (stusId: number[], receiver = to) =>
    boss.ask('/admin/handoverTeach', {
      orgId,
      teachId: from.id,
      handoverTeachId: receiver.id,
      stusId,
      classsId: [assisted.id],
    })

  // The class could be handed over, but the student is followed by somebody else, so the whole
  // request fails. The class is checked afterwards to still have both its teachers.
  expect(await handOver([followedBy(store, member('许晴'))[0].stuId])).toMatchObject(refused)
  expect(await handOver([], member('叶舒'))).toMatchObject(refused)
  expect(store.classes.get(assisted.id)).toMatchObject({ mainTeachId: from.id, pkTeachId: to.id })

  expect(await handOver([])).toBe(true)
  // The receiver moves up to main teacher and the assistant's place is emptied.
  expect(store.classes.get(assisted.id)).toMatchObject({ mainTeachId: to.id, pkTeachId: undefined })
  const lessons = lessonsOf(store, assisted)
  // The first lesson lies in the past and keeps the names of those who gave it; the last is still
  // to come and takes its teachers from the class, so it has no such note.
  expect(lessons[0].formerTeachers).toEqual({ mainTeachId: from.id, pkTeachId: to.id })
  expect(lessons.at(-1)!.formerTeachers).toBeUndefined()
})

test('who becomes the main teacher of a class has not given its past lessons', async () => {
  const { service, store, member, boss } = school()
  const [ownClass] = classesOf(store, member('陈一鸣'), service.now()).current
  const { mainTeachId, pkTeachId } = ownClass
  const { id: classId, name: className, roomId, age, startDate, endDate } = ownClass
  const lessons = lessonsOf(store, ownClass)
  // Reads the first and the last lesson again at each call, one on either side of the present.
  const former = () => [lessons[0].formerTeachers, lessons.at(-1)!.formerTeachers]

  await boss.ask('/jiaowu/updateClass', { classId, mainTeachId: member('罗晨').id })
  expect(former()).toEqual([{ mainTeachId, pkTeachId }, undefined])

  // Clearing the notes lets the second path be judged by itself; otherwise those left by the first
  // would satisfy the check.
  for (const hour of lessons) hour.formerTeachers = undefined
  await boss.ask('/classes/updateclassinfo', {
    ...{ classId, className, classroomId: roomId, mainTeacherId: mainTeachId, subTeacherId: null },
    ...{ startDate: dashed(startDate), endDate: dashed(endDate), ageMin: age[0], ageMax: age[1] },
    ...{ absenceRule: 0, extensionLimit: -1, remediationLimit: null },
  })
  // The teacher noted now is the one who held the class between the two changes, not the original
  // one.
  expect(former()).toMatchObject([{ mainTeachId: member('罗晨').id }, undefined])
})

test('academic affairs over all classes come with the timetable that they begin on', async () => {
  const { boss } = school()
  // Only jiaowu_all_tag is asked for; the two timetable tags must arrive in the same grant.
  expect((await boss.set('何子航', 'jiaowu_all_tag')).grant).toMatchObject({ kb_all_tag: true, kebiao_tag: true })
})

test('the number of an account that has signed in is locked', async () => {
  const { member, as, boss } = school()
  const change = () =>
    boss.ask('/orgteacher/updateTeacherPhone', { phone: '13912345678', orgTeacherId: member('高远').id })
  // Signing in is the whole point of this call, so its result isn't used.
  as('高远')
  expect(await change()).toMatchObject(refused)
})
