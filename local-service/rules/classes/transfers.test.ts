/*
 * Moves students between class hours, mainly through service requests, and checks that the two
 * attendance entries of a transfer keep naming each other's day while the timetable changes. Each
 * test calls open() for a seeded service of its own, changes it, and then reads the store or the
 * reply. Refusals arrive as errorMsg in the reply instead of being thrown, so the tests compare
 * that text and often also check that nothing was stored. In the expected days, one class meets on
 * Saturdays (12/05, 12/12, 12/19) and the other on Sundays (12/13, 12/20, 12/27).
 */
import { describe, expect, test } from 'vitest'
import { memberNamed } from '../../../test/schools/staff'
import { transferSchool } from '../../../test/schools/transferSchool'
import { askAs } from '../../../test/service/askAs'
import { seed } from '../../seed/index'
import { Service } from '../../service'
import { invalidate } from '../fees/charges'
import { balanceOf, entriesOf } from '../fees/ledger'
import { lessonsOf } from './schedule'

function open() {
  const service = new Service({ seed })
  const { store } = service
  const school = transferSchool(store)
  const { orgId, orgTeacherId, one } = school
  const ask = askAs(service, '13800000002')
  // Looks the hour up at the time of the call, so a label shows the current day of an hour that
  // was moved. "2026/12/13" becomes "12/13"; an entry without another hour gives an empty string.
  const day = (id?: number) => store.classHours.get(id)?.date.slice(5) ?? ''
  return {
    ...school,
    service,
    store,
    ask,
    // Here clshstuId takes the id of the class hour that the student leaves, and classhourId the
    // one he joins.
    move: (clshstuId: number, classhourId: number, { enrollId } = one) =>
      ask('/jiaowu/tempAdjustClasshour', { orgId, classId: '', classhourId, stuList: [{ enrollId, clshstuId }] }),
    mark: (classhourId: number, state: string) =>
      ask('/jiaowu/updateKaoQin', {
        classhourId,
        stuId: one.stuId,
        enrollId: one.enrollId,
        teacherId: orgTeacherId,
        state,
      }),
    used: () => balanceOf(store, store.charges.get(one.chargeId)!).used,
    /** The first student's entries that have a label, each with the day of the other one. */
    labels: () =>
      store.studentAttendance
        .filter(({ enrollId, label }) => enrollId === one.enrollId && label !== '')
        .map(({ classhourId, label, otherClasshourId }) => `${day(classhourId)}${label}${day(otherClasshourId)}`)
        .sort()
        .join(' '),
  }
}

/**
 * Local midnight as an ISO string in UTC; in a zone eight hours ahead, day 22 is sent as
 * 2026-12-21T16:00:00.000Z.
 */
const at = (day: string) => new Date(`2026/12/${day}`).toISOString()

describe('a transfer', () => {
  test('takes the hours where the student is marked, and is undone as it was', async () => {
    const { saturday, sunday, move, mark, used, labels } = open()
    expect(used()).toBe(1)
    // The hour of 12/12 was already counted as used, so moving it away brings the balance from 1
    // to 0 until the new lesson is attended.
    await move(saturday.hours[1], sunday.hours[1])
    expect([labels(), used()]).toEqual(['12/12临时调出12/13 12/13临时调入12/12', 0])
    await mark(sunday.hours[1], '出勤')
    expect(used()).toBe(1)
    // An attended hour can't be transferred, so the mark is changed to leave before the student
    // moves on.
    await mark(sunday.hours[1], '请假')
    await move(sunday.hours[1], sunday.hours[2])
    // A second move doesn't build a chain: the pair links 12/12 directly to 12/20, and 12/13 drops
    // out.
    expect([labels(), used()]).toEqual(['12/12临时调出12/20 12/20临时调入12/12', 0])
    await mark(sunday.hours[2], '调回原课时')
    expect([labels(), used()]).toEqual(['', 1])
  })

  test('is refused for an hour that was attended or made up, and for a student who is there', async () => {
    const { saturday, sunday, move, two, labels } = open()
    await move(saturday.hours[1], sunday.hours[1])
    expect((await move(saturday.hours[1], sunday.hours[2])).errorMsg).toContain('已出勤或已调出')
    expect((await move(saturday.hours[0], sunday.hours[2], two)).errorMsg).toContain('已出勤或已调出')
    expect((await move(saturday.hours[0], sunday.hours[1])).errorMsg).toBe('欧阳一已在本课时中，不能重复加入')
    // The student belongs to the Saturday class, so he is in its 12/19 lesson without any
    // transfer.
    expect((await move(saturday.hours[0], saturday.hours[2])).errorMsg).toContain('已在本课时中')
    expect(labels()).toBe('12/12临时调出12/13 12/13临时调入12/12')
  })

  test('of an extra lesson is an extra lesson again when it is undone', async () => {
    const { ask, orgId, one, sunday, move, mark, labels } = open()
    const stuList = [{ enrollId: one.enrollId, chargeId: one.chargeId }]
    await ask('/jiaowu/tempAddClasshour', { orgId, classId: '', classhourId: sunday.hours[2], stuList })
    await move(sunday.hours[2], sunday.hours[3])
    await mark(sunday.hours[3], '调回原课时')
    // An extra lesson has no other hour, so its label ends without a second day.
    expect(labels()).toBe('12/20临时加课')
  })

  type Opened = ReturnType<typeof open>
  const hourOf = ({ id, hours }: Opened['sunday']) => ({ classId: id, classHourId: hours[2] })
  const later = { date: at('22'), startTime: '09:00', endTime: '10:00', checkTime: false }
  // Sorted in the same way as labels(), because the entry of the earlier day comes first whether
  // it is the source or the target.
  const pair = (from: string, to: string) => [`${from}临时调出${to}`, `${to}临时调入${from}`].sort().join(' ')

  // Every row starts from a transfer of 12/19 to 12/20 and gives the labels expected after one
  // change. Postponing the source carries its entry to 12/26, the next regular lesson; the
  // deletion is refused because of the transferred student, so that pair stays.
  test.each<[string, (school: Opened) => unknown, string]>([
    [
      'the source is postponed',
      (s) => s.ask('/adjustClassHour/postponeClassHour', hourOf(s.saturday)),
      pair('12/26', '12/20'),
    ],
    [
      'the target is postponed',
      (s) => s.ask('/adjustClassHour/postponeClassHour', hourOf(s.sunday)),
      pair('12/19', '12/27'),
    ],
    [
      'the source is moved',
      (s) => s.ask('/adjustClassHour/adjustmentClassHour', { ...hourOf(s.saturday), ...later }),
      pair('12/22', '12/20'),
    ],
    [
      'the target is moved',
      (s) => s.ask('/adjustClassHour/adjustmentClassHour', { ...hourOf(s.sunday), ...later }),
      pair('12/19', '12/22'),
    ],
    [
      'the target is to be deleted',
      (s) => s.ask('/adjustClassHour/delClassHour', hourOf(s.sunday)),
      pair('12/19', '12/20'),
    ],
    ["the target's class is deleted", (s) => s.ask('/classes/deleteclassbyclassid', { id: s.sunday.id }), ''],
    [
      'the charge is closed',
      ({ store, one }) => invalidate({ store, now: new Date() }, store.charges.get(one.chargeId)!),
      '',
    ],
    [
      "the source's class is deleted",
      ({ store, ask, saturday }) => {
        // Clears the entries of 12/05 and 12/12 before the class is deleted. The entry on 12/20
        // then loses its source and remains as an extra lesson.
        for (const hour of saturday.hours.slice(0, 2)) {
          for (const { id } of store.studentAttendance.where('classhourId', hour)) store.studentAttendance.remove(id)
        }
        return ask('/classes/deleteclassbyclassid', { id: saturday.id })
      },
      '12/20临时加课',
    ],
    [
      'the target is postponed to a lesson that the student visits already',
      async ({ ask, move, saturday, sunday }) => {
        // The student already visits 12/27 when 12/20 is postponed onto it. One lesson can't hold
        // him twice, so the transfer from 12/19 disappears on both sides and only the one from
        // 12/05 is left.
        await move(saturday.hours[0], sunday.hours[3])
        await ask('/adjustClassHour/postponeClassHour', hourOf(sunday))
      },
      pair('12/05', '12/27'),
    ],
  ])('stays true when %s', async (_, change, expected) => {
    const school = open()
    await school.move(school.saturday.hours[2], school.sunday.hours[2])
    await change(school)
    expect(school.labels()).toBe(expected)
  })
})

test('a make-up lesson holds those alone who are moved into it, and is made whole or not at all', async () => {
  const { ask, store, orgId, saturday, sunday, one, two } = open()
  const lesson = { orgId, classId: sunday.id, date: at('17'), startTime: '1800', endTime: '1800' }
  const stuList = [one, two].map(({ enrollId }) => ({ enrollId, clshstuId: saturday.hours[0] }))
  const made = () => store.classHours.where('classId', sunday.id).filter(({ date }) => date === '2026/12/17')
  // The second student can't leave 12/05, so the request fails for both and no lesson is created
  // on 12/17.
  expect((await ask('/jiaowu/makeUpLessons', { ...lesson, stuList })).errorMsg).toContain('司马二')
  expect(made()).toEqual([])
  await ask('/jiaowu/makeUpLessons', { ...lesson, stuList: stuList.slice(0, 1) })
  // toMatchObject also compares the array's length, so this proves that the other members of the
  // class weren't added.
  expect(entriesOf(store, made()[0])).toMatchObject([
    { enrollId: one.enrollId, chargeId: one.chargeId, label: '临时调入' },
  ])
})

test("a make-up lesson isn't postponed, and stays with its students when the lessons before it are", async () => {
  const { ask, store, orgId, saturday, sunday, one, labels } = open()
  const stuList = [{ enrollId: one.enrollId, clshstuId: saturday.hours[0] }]
  const lesson = { date: at('22'), startTime: '1800', endTime: '2000' }
  await ask('/jiaowu/makeUpLessons', { orgId, classId: sunday.id, ...lesson, stuList })
  const postponeUntil = (day: string) =>
    ask('/adjustClassHour/postponeClassHours', { orgId, classIds: [sunday.id], startDate: at('17'), endDate: at(day) })

  // The period up to 12/22 includes the make-up lesson itself, which has no place in the weekly
  // schedule to move on from.
  expect((await postponeUntil('22')).errorMsg).toContain('补课课时不可顺延')
  expect(store.classes.get(sunday.id)!.endDate).toBe('2026/12/27')
  await postponeUntil('20')
  // Only 12/20 is postponed: it takes the place of 12/27, whose lesson goes to 01/03. The make-up
  // lesson on 12/22 is passed over.
  expect(store.classes.get(sunday.id)!.endDate).toBe('2027/01/03')
  expect(labels()).toBe('12/05临时调出12/22 12/22临时调入12/05')
})

test('lessons that are postponed for a holiday begin after it, also where it reaches past the last one', async () => {
  const { ask, store, orgId, sunday } = open()
  const holiday = { startDate: at('19'), endDate: new Date('2027/01/10') }
  await ask('/adjustClassHour/postponeClassHours', { orgId, classIds: [sunday.id], ...holiday })
  const days = lessonsOf(store, store.classes.get(sunday.id)!).map(({ date }) => date)
  // Both remaining lessons fall in the holiday. The Sundays 01/03 and 01/10 are skipped too, since
  // a new place must lie after the last day, 01/10.
  expect(days.filter((day) => day >= '2026/12/19')).toEqual(['2027/01/17', '2027/01/24'])
})

test('a batch changes no class when one of them can not take it', async () => {
  const { ask, store, orgId, saturday, sunday } = open()
  const period = { startDate: at('12'), endDate: at('20') }
  const { classList } = await ask('/adjustClassHour/getClassHours', { orgId, type: '顺延', ...period })
  expect(classList.slice(-2)).toMatchObject([{ error: '不可顺延', firstKaoQinDate: '2026/12/12' }, { error: '' }])

  const before = JSON.stringify([...store.classHours])
  // The class that could be changed comes first, so a batch that stored class by class before
  // checking them all would show up in the comparison.
  const classIds = [sunday.id, saturday.id]
  expect((await ask('/adjustClassHour/postponeClassHours', { orgId, classIds, ...period })).errorMsg).toContain(
    '围棋甲班',
  )
  expect((await ask('/adjustClassHour/delClassHours', { classIds, ...period })).errorMsg).toContain('围棋甲班')
  expect(JSON.stringify([...store.classHours])).toBe(before)

  await ask('/adjustClassHour/postponeClassHours', { orgId, classIds: [sunday.id], ...period })
  // 12/13 and 12/20 are both postponed, so the schedule needs two more Sundays after 12/27.
  expect(store.classes.get(sunday.id)!.endDate).toBe('2027/01/10')
})

test("a teacher moves nobody between classes that he doesn't teach", async () => {
  const { service, store, saturday, sunday, one } = open()
  const { id: orgTeacherId, phone } = memberNamed(store, '陈一鸣')
  // Asks under the teacher's own phone number, not the one that open() uses, so that the limit to
  // his own classes applies.
  const reply = await askAs(service, phone)('/classhourstudent/changestudentclasshour', {
    stuId: one.stuId,
    classHourIdBefore: saturday.hours[0],
    classHourIdAfter: sunday.hours[2],
    afterClassId: '',
    orgTeacherId,
    isAttend: false,
    isAbsent: '',
    chargeEndDate: '',
  })
  expect(reply.errorMsg).toBe('您只能管理自己任课的班级')
})
