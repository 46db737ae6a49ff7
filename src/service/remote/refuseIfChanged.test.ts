/*
 * Slips a colleague's change in between the opening of a screen and the user's last tap, and
 * checks that the write is held back until he has seen the new state. The table `deeds` maps a
 * title to a function that prepares records in a fresh school and returns a Deed, and one test
 * body takes them all through the same steps. Records must be ready before `begin`, since the
 * screen loads them there. The last test shows the other side: a change that doesn't concern the
 * deed doesn't stop it.
 */
import { expect, test } from 'vitest'
import { payTopUp } from '#service/outside/payingParents'
import { bookTrials } from '#service/rules/recruitment/trialBookings'
import { aClass, aClassHour, aClassStudent, aMark } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'
import { sampleRound } from '../../../test/schools/matchRound'
import { aTrialSchool } from '../../../test/schools/trialSchool'

type School = Awaited<ReturnType<typeof openFeeSchool>>

/**
 * `path` is the write that must be held back, and `told` the subject of the message, which the
 * test completes with 已有变化，请核对后再操作。
 */
interface Deed {
  path: string
  /** Up to the last tap. */
  begin: () => Promise<unknown>
  /** What a colleague does meanwhile. */
  theirs: () => unknown
  /**
   * Kept out of `begin`, so that `theirs` can run between the loaded screen and this tap.
   */
  tap: string
  told: string
  /** What the screen shows then. */
  shown: RegExp
  /** The taps that do it all the same; none where it can't be done any more. */
  again?: string[]
}

async function tapAll({ app }: School, steps: string[]) {
  for (const step of steps) await app.tap(step)
}

/** Three hours of the charge are used. */
function attend({ store, enrollId, classId }: School, chargeId: number) {
  aMark(store, { classhourId: aClassHour(store, { classId }).id, enrollId, chargeId, hours: 3 })
}

/**
 * Writes straight into the store. `given` is spread last and so overrides the terms; without it
 * the entry is 5000 cents, or 50.00元.
 */
function anEntry({ store, teacherId: handmanId }: School, given: object = {}) {
  const terms = { inOut: '流入', type: '活动', cents: 5000, date: '2026/12/10', payType: '现金' } as const
  return store.cashFlow.add({ ...terms, orgId: [...store.orgs][0].id, handmanId, remarks: '', madeAt: 0, ...given })
}

/** A student whose class a colleague pays for with another of his charges. */
function relink({ store, enrollId, classId, aCharge }: School) {
  // Both charges and the place in the class are made at once, with the class on 春季费用. The returned
  // function is the colleague's part and moves it to 秋季费用, so `relink` has to be called before
  // `begin`.
  const [former, latter] = ['春季费用', '秋季费用'].map((name) => aCharge({ name }))
  const place = aClassStudent(store, { enrollId, classId, chargeId: former.id })
  return () => Object.assign(place, { chargeId: latter.id })
}

/** A trial that is cancelled on one of the screens that show it, after it was attended. */
const cancelTrial =
  (open: (app: School['app'], ids: { enrollId: number; tryCourseChargeId: number }) => Promise<void>) =>
  ({ app, store }: School): Deed => {
    // The trial school brings its own student into the store, so his id is used here and not that
    // of the fee school.
    const { enrollId, clay, aTrialCharge } = aTrialSchool(store)
    const charge = aTrialCharge()
    bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(clay.hourIds[0])!], charge)
    return {
      path: '/enrollaudition/cancelthisclasshour',
      async begin() {
        await open(app, { enrollId, tryCourseChargeId: charge.id })
        await app.tap('陶艺一班（已预约）')
      },
      theirs: () => Object.assign(store.studentAttendance.where('enrollId', enrollId)[0], { state: '出勤' }),
      tap: '取消预约',
      told: '预约状态',
      shown: /陶艺一班（已试课）/,
    }
  }

const deeds: Record<string, (school: School) => Deed> = {
  'losing a student who has been enrolled'(school) {
    const { app, store, enrollId, classId, aCharge } = school
    return {
      path: '/newEnroll/updateEnrollStatusOrOriginType',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 2 })
        await app.tap('设为流失学员')
      },
      // The place in a class makes the loss mean more than the user agreed to: the dialog now adds
      // that the student leaves his classes. It stays open, so one more 确定 is enough.
      theirs: () => aClassStudent(store, { enrollId, classId, chargeId: aCharge().id }),
      tap: '确定',
      told: '学员的状态、班级或费用',
      shown: /同时将学员从在读班级移除/,
      again: ['确定'],
    }
  },
  'losing a student who has paid'({ app, enrollId, aCharge }) {
    return {
      path: '/newEnroll/updateEnrollStatusOrOriginType',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 2 })
        await app.tap('设为流失学员')
      },
      theirs: () => aCharge(),
      tap: '确定',
      told: '学员的状态、班级或费用',
      shown: /在读学员/,
      again: ['确定'],
    }
  },
  'losing a student in his profile who has paid'({ app, enrollId, aCharge }) {
    return {
      path: '/enroll/updatestudentinfoforchange',
      async begin() {
        await app.go('TU421stuinfochange', { enrollId, showleftstu: true })
        await app.tap('学员状态')
      },
      theirs: () => aCharge(),
      tap: '流失学员',
      told: '学员的状态、班级或费用',
      shown: /学员状态在读学员/,
      again: ['学员状态', '流失学员'],
    }
  },
  'following up a student who has been followed up'(school) {
    const { app, store, enrollId } = school
    const student = store.enrollments.get(enrollId)!
    // Set before `begin`, as the screen has to load him as lost for 再次跟进 to be tapped.
    student.state = '流失'
    return {
      path: '/newEnroll/updateEnrollStatusOrOriginType',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 2 })
        await tapAll(school, ['再次跟进', '设为无效学员'])
      },
      theirs: () => store.enrollments.add({ ...student, state: '潜在' }),
      tap: '确定',
      told: '学员的状态、班级或费用',
      shown: /待跟进学员 ?设为流失学员/,
    }
  },
  'a top-up after another'({ app, enrollId, aCharge }) {
    // 200 yuan are paid. The colleague's 400 bring the sum due from 800 down to 400.00, and the
    // 400 that the user typed stays in the field.
    const { id: chargeId } = aCharge({ paidCents: 20_000 })
    return {
      path: '/charge/createchargeunpaid',
      async begin() {
        await app.go('TU43PayExtra', { chargeId, enrollId })
        await app.type('请填写本次补缴金额', '400')
      },
      // Goes to the service directly, so this payment on the same path is not among what
      // `app.sent` gives.
      theirs: () => payTopUp(app.service, { chargeId, yuan: 400 }),
      tap: '完成补缴',
      told: '应补余款',
      shown: /应补余款 \(元\) ?400\.00.* 400 /,
      again: ['完成补缴'],
    }
  },
  'a refund after further lessons'(school) {
    const { app, enrollId, aCharge } = school
    const { id: chargeId } = aCharge()
    return {
      path: '/charge/updatechargerefundcard',
      async begin() {
        await app.go('TU43Returns', { chargeId, enrollId })
        await app.type('请填写退费金额', '1000')
      },
      // Three used hours bring the reference remainder to 700.00, while the typed 1000 is kept and
      // may still be sent.
      theirs: () => attend(school, chargeId),
      tap: '完成退费',
      told: '可退金额',
      shown: /参考剩余金额 ?700\.00.* 1000 /,
      again: ['完成退费'],
    }
  },
  'a renewal after further lessons'(school) {
    const { app, enrollId, aCharge } = school
    // Two hours bought and three used make one too many, which the dialog then takes off the
    // renewal.
    const { id: chargeId } = aCharge({ buyHours: 2 })
    return {
      path: '/charge/createfolcharge',
      async begin() {
        await app.go('TU43Renew', { chargeId, enrollId })
        await app.type('请填写实缴金额', '1000')
        await app.tap('完成续费')
      },
      theirs: () => attend(school, chargeId),
      tap: '确认',
      told: '原费用的课时',
      shown: /超次消课1次从续费中扣除/,
      again: ['确认'],
    }
  },
  'cancelling a charge that takes a top-up'(school) {
    const { app, enrollId, aCharge } = school
    const { id: chargeId } = aCharge({ paidCents: 20_000 })
    const steps = ['陶艺旧费用', '取消该费用']
    return {
      path: '/charge/removeCharge',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 4 })
        await tapAll(school, steps)
        // Makes sure that the dialog has named 200.00元 before the colleague adds 300.
        expect(app.text()).toMatch(/陶艺旧费用\s*该费用已缴200.00元/)
      },
      theirs: () => anEntry(school, { chargeId, enrollId, type: '线下课程', cents: 30_000 }),
      tap: '确定',
      told: '已缴金额',
      shown: /缴费不足/,
      again: [...steps, '确定'],
    }
  },
  'ending a charge that has been prolonged'(school) {
    const { app, enrollId, aCharge } = school
    const charge = aCharge({ endDate: '2026/12/01' })
    return {
      path: '/charge/invalidCharge',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 4 })
        await tapAll(school, ['陶艺旧费用', '将费用设置为失效'])
      },
      theirs: () => Object.assign(charge, { endDate: '2027/06/30' }),
      tap: '确定',
      told: '费用状态',
      shown: /至2027\/06\/30/,
    }
  },
  'linking a charge to a class that has been given another'(school) {
    // After the refusal the choice is closed, which the negative lookahead in `shown` checks. So
    // `again` repeats both steps and then picks 春季费用 by name.
    const steps = ['陶艺一班', '切换关联费用']
    const theirs = relink(school)
    return {
      path: '/enroll/changeClassCharge',
      async begin() {
        await school.app.go('TU42stustatus', { enrollId: school.enrollId, tabindex: 3 })
        await tapAll(school, steps)
      },
      theirs,
      tap: '确认变更',
      told: '班级关联费用',
      shown: /当前关联费用：秋季费用(?!.*确认变更)/,
      again: [...steps, '春季费用', '确认变更'],
    }
  },
  'moving a student with the charge of a class that has been given another'(school) {
    const { app, store, enrollId, courseId } = school
    const theirs = relink(school)
    const { id: classId } = aClass(store, { courseId, name: '陶艺二班', endDate: '2027/06/26' })
    return {
      path: '/chargeclasses/changeclasses',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 3 })
        await tapAll(school, ['陶艺一班', '换班', '变更到'])
        const lines = { classLogo: '', classAge: '', classTeacher: '', classTime: '' }
        // Takes the place of the class chooser and hands 陶艺二班 to the waiting screen.
        await app.answer('TU44SelectClass', [{ ...lines, classId, courseId, className: '陶艺二班' }])
      },
      theirs,
      tap: '确认变更',
      told: '班级关联费用',
      shown: /变更到 ?陶艺二班.*秋季费用/,
      again: ['确认变更'],
    }
  },
  'deleting an other fee that was corrected'(school) {
    const { app, enrollId } = school
    const fee = anEntry(school, { enrollId, type: '材料' })
    return {
      path: '/charge/deleteOtherChargeHistory',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 4 })
        await tapAll(school, ['其他费用1笔', '50.00元'])
      },
      // The fee is tapped by its amount, so `again` has to name 5000.00元 instead of 50.00元.
      theirs: () => Object.assign(fee, { cents: 500_000 }),
      tap: '删除费用',
      told: '该费用',
      shown: /5000\.00元/,
      again: ['5000.00元', '删除费用'],
    }
  },
  'deleting an entry of the cash flow that was corrected'(school) {
    const entry = anEntry(school)
    return {
      path: '/paymentEnroll/deleteLiuShui',
      async begin() {
        await school.app.go('shouRuDetails', { id: entry.id })
        await school.app.tap('删除')
      },
      theirs: () => Object.assign(entry, { cents: 500_000 }),
      tap: '确定',
      told: '该流水记录',
      shown: / 5000 /,
      again: ['删除', '确定'],
    }
  },
  'giving up a course for which a trial was booked'({ app, store }) {
    const { enrollId, clay, aTrialCharge } = aTrialSchool(store)
    const charge = aTrialCharge()
    const book = (index: number) =>
      bookTrials({ store, now: new Date() }, enrollId, [store.classHours.get(clay.hourIds[index])!], charge)
    // One trial is booked before the screen opens, the other by the colleague. `shown` asks for
    // 已预约 twice, so a screen that hadn't loaded again would fail.
    book(0)
    const steps = ['有意向', '学员对该课程无意向']
    return {
      path: '/newEnroll/updateEnrollStatusOrOriginType',
      async begin() {
        await app.go('TU42stustatus', { enrollId, tabindex: 2 })
        for (const step of steps) await app.tap(step)
      },
      theirs: () => book(1),
      tap: '确认',
      told: '试课预约',
      shown: /（已预约）.*（已预约）/,
      again: [...steps, '确认'],
    }
  },
  'cancelling a trial in the student’s record': cancelTrial((app, { enrollId }) =>
    app.go('TU42stustatus', { enrollId, tabindex: 2 }),
  ),
  'cancelling a trial in its charge': cancelTrial((app, ids) => app.go('tryCourseChargeInfo', ids)),
  'cancelling a trial charge that was corrected'(school) {
    const { enrollId, aTrialCharge } = aTrialSchool(school.store)
    const { cashFlowId } = aTrialCharge()
    const steps = ['陶艺体验', '取消试课费用']
    return {
      path: '/chargeTryClsh/offTryCharge',
      async begin() {
        await school.app.go('tryCourseChargeList', { enrollId })
        await tapAll(school, steps)
      },
      // The correction is made in the cash flow entry, not in the charge; 99,000 cents show as
      // ￥990.00.
      theirs: () => Object.assign(school.store.cashFlow.get(cashFlowId)!, { cents: 99_000 }),
      tap: '取消费用',
      told: '试课金额',
      shown: /￥990\.00/,
      again: [...steps, '取消费用'],
    }
  },
  'taking an enrolment back that has been paid for'(school) {
    const { app, store } = school
    const { key, entries } = sampleRound(store)
    const [entry, ...others] = entries()
    // With the other entries gone, 已缴费 1 can come from nothing but the colleague's change.
    for (const { id } of others) store.matchEntries.remove(id)
    Object.assign(entry, { payType: '未支付', submission: undefined })
    return {
      path: '/match/quit',
      async begin() {
        await app.go('matchEnrollRecord', key)
        await app.tap('退赛')
      },
      theirs: () => Object.assign(entry, { payType: '现金' }),
      tap: '确定',
      told: '缴费状态',
      shown: /已缴费 1/,
      again: ['退赛', '确定'],
    }
  },
}

test.each(Object.entries(deeds))('%s waits until the user has seen that', async (_, deedOf) => {
  const school = await openFeeSchool()
  const { app } = school
  const { path, begin, theirs, tap, told, shown, again } = deedOf(school)
  await begin()
  theirs()
  await app.tap(tap)
  expect(app.text()).toContain(`${told}已有变化，请核对后再操作。`)
  await app.tap('确定')
  // The refusal has to come before the write is sent, not as the answer to it.
  expect(app.sent(path)).toEqual([])
  expect(app.text()).toMatch(shown)
  if (!again) return
  await tapAll(school, again)
  // Once the user has seen the change, the same deed goes through, and exactly once.
  expect(app.sent(path)).toHaveLength(1)
})

test('a student is lost at once when a colleague has only marked his lesson and written a remark', async () => {
  const school = await openFeeSchool()
  const { app, store, enrollId, aCharge } = school
  const { id } = aCharge()
  await app.go('TU42stustatus', { enrollId, tabindex: 2 })
  await app.tap('设为流失学员')
  // Neither the lesson nor the remark alters the student's state, class or charges, so the first
  // 确定 must go through.
  attend(school, id)
  store.enrollments.get(enrollId)!.remark = '周末才有空'
  await app.tap('确定')
  // The colleague's remark has to survive: the write may not put back the one that was there when
  // the screen loaded.
  expect(store.enrollments.get(enrollId)).toMatchObject({ state: '流失', remark: '周末才有空' })
})
