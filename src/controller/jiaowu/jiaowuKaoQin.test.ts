/*
 * Drives the attendance workspace of one class through the running app, with the clock fixed at
 * noon on a lesson day. `openWorkspace` builds the class, lets a test change the records and then
 * opens one of the three lessons. The tests compare what is shown with what was sent and stored.
 * Those about slow replies wrap `service.answer` and hold one request back, so it matters whether
 * they wait before or after the real answer is made.
 */
import { expect, test } from 'vitest'
import type { Charge, Class, ClassHour } from '#service/records'
import type { Service } from '#service/service'
import { go } from '@/app/history'
import { openPrompts } from '@/app/prompts'
import { announce } from '@/service/remote/announcements'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aClass, aClassHour, aClassStudent, aCourse, aMark } from '../../../test/schools/builders'

/** A Saturday. */
const now = new Date('2026/03/07 12:00')
/**
 * One week apart around `now`: index 0 is past, 1 is today and 2 is to come. `lesson` in
 * `openWorkspace` and the indexes of `hours` follow this order.
 */
const days = ['2026/02/28', '2026/03/07', '2026/03/14']

/**
 * `hours` follows `days` and `names` the order of enrollment, while `charge` belongs to the first
 * student only.
 */
interface Sample {
  ownClass: Class
  hours: ClassHour[]
  charge: Charge
  names: string[]
}

/** A class with three lessons, the second today, and three students; the first has taken all his leaves. */
function prepareClass({ store }: Service, given: Partial<Parameters<typeof aCourse>[1]> = {}): Sample {
  const course = aCourse(store, { name: '国画', ...given })
  const { orgId } = course
  const ownClass = aClass(store, { orgId, courseId: course.id, name: '国画一班' })
  const hours = days.map((date) => aClassHour(store, { classId: ownClass.id, date }))
  // Takes three enrollments and leaves the fourth, index 3, outside the class; tests use it for
  // trials and for students moved in.
  const enrolled = store.enrollments.where('orgId', orgId).slice(0, 3)
  const charges = enrolled.map(({ id: enrollId }, index) => {
    // Index 0 gets '1' and the others '-1'. The leave stored below uses up that one, so a further
    // leave of the first student raises a question, while the others' leaves are sent at once.
    const charge = aCharge(store, { orgId, enrollId, courseId: course.id, leaveTimes: index ? '-1' : '1' })
    aClassStudent(store, { classId: ownClass.id, enrollId, chargeId: charge.id, joinDate: days[0] })
    return charge
  })
  aMark(store, {
    classhourId: hours[0].id,
    enrollId: enrolled[0].id,
    chargeId: charges[0].id,
    state: '请假',
    hours: 0,
  })
  const names = enrolled.map(({ stuId }) => store.students.get(stuId)!.name)
  return { ownClass, hours, charge: charges[0], names }
}

async function openWorkspace(prepare: (service: Service, sample: Sample) => void = () => {}, lesson = 1, course = {}) {
  // The ids exist only once the store is filled, so this object is handed over with zeros and
  // filled in place by `prepare`. Replacing it by a new object would leave the app with the zeros.
  const inputs = { id: 0, classhourid: 0 }
  let sample!: Sample
  const app = await openApp('jiaowuKaoQin', {
    as: 'academic',
    now,
    inputs,
    prepare(service) {
      sample = prepareClass(service, course)
      // Runs once the class is complete and before the workspace is shown, so changes made here
      // are part of what it first loads.
      prepare(service, sample)
      Object.assign(inputs, { id: sample.ownClass.id, classhourid: sample.hours[lesson].id })
    },
  })
  // Looked up anew on each call, as a row may be drawn again after a mark.
  const row = (name: string) => app.find(name).closest<HTMLElement>('.student-row')!
  return {
    ...app,
    ...sample,
    row,
    /** What a student's row says of the attendance. */
    stateOf: (name: string) => row(name).querySelector('.word')!.textContent,
    async openSheet(name: string) {
      // Found within the row, since several students can show the same state word.
      row(name).querySelector<HTMLElement>('.state')!.click()
      await app.settle()
    },
    // Throws when there is no summary line, so a test can't pass by comparing nothing.
    counts: () => /总学员 .*未处理 \d+/.exec(app.text())![0],
    current: () => document.querySelector('[aria-current="true"]')?.textContent,
  }
}

/**
 * Has the shape of `prepare`, so it can be passed to `openWorkspace` as it is. It signs a main
 * teacher in for today's lesson, index 1.
 */
const signIn = ({ store }: Service, { hours }: Sample) =>
  store.teacherAttendance.add({
    classhourId: hours[1].id,
    orgTeacherId: store.orgTeachers.find(({ phone }) => phone === '13800000003')!.id,
    role: '主课老师',
  })

test('students are present only once a main teacher has signed in', async () => {
  const app = await openWorkspace()
  const [first, second] = app.names
  expect(app.text()).toContain('请添加主课签到老师')
  expect(app.counts()).toBe('总学员 3人出勤 0请假 0旷课 0未处理 3')
  await app.openSheet(second)
  await app.tap(`将${second}设置为出勤`)
  expect(app.text()).toContain('请首先添加主课老师签到，然后设置出勤状态')
  await app.tap('确定')
  // The sheet is still open for another state.
  await app.tap(`将${second}设置为旷课`)
  // The refused 出勤 left no trace: only the 旷课 chosen afterwards is counted.
  expect(app.counts()).toBe('总学员 3人出勤 0请假 0旷课 1未处理 2')

  await app.tap('添加')
  await app.tap('添加老师')
  await app.tap('陈一鸣')
  await app.tap('保存')
  expect(app.text()).toContain('已签到老师')
  for (const name of [first, second]) {
    await app.openSheet(name)
    await app.tap(`将${name}设置为出勤`)
  }
  // The second student goes from 旷课 to 出勤, the first from 未处理, and the third is left as he was.
  expect(app.counts()).toBe('总学员 3人出勤 2请假 0旷课 0未处理 1')
  const marks = app.service.store.studentAttendance.where('classhourId', app.hours[1].id)
  // Two marks for three students: one who is still 未处理 has no record in the store. Being present
  // costs one class hour each.
  expect(marks.map(({ state, hours }) => [state, hours])).toEqual([
    ['出勤', 1],
    ['出勤', 1],
  ])
})

test('an answer that comes late does not hide the teacher who signed in meanwhile', async () => {
  const app = await openWorkspace()
  const [, name] = app.names
  await app.openSheet(name)
  const { service } = app
  const { answer } = service
  let comes: (() => void) | undefined
  service.answer = async (path, ...rest) => {
    // The reply is made first and held back afterwards, so it still describes the lesson without a
    // teacher when it arrives.
    const reply = await answer.call(service, path, ...rest)
    if (path === '/jiaowu/getClasshourAttendance') {
      await new Promise<void>((resolve) => {
        comes = resolve
      })
    }
    return reply
  }
  // Clicked without waiting for the app to settle, because the reply to come is held until `comes`
  // is called.
  app.find(`将${name}设置为请假`).click()
  await expect.poll(() => comes).toBeTruthy()
  app.find('添加').click()
  await expect.poll(app.screen).toBe('addTeacherAttendance')
  // Put back before the late reply is let go, so that later attendance requests aren't held too.
  service.answer = answer
  comes!()
  await app.settle()
  await app.tap('添加老师')
  await app.tap('陈一鸣')
  await app.tap('保存')
  expect(app.text()).toContain('已签到老师')
})

test('a mark that is stored after the workspace was left reaches the charts', async () => {
  const app = await openWorkspace()
  const { service } = app
  const { answer } = service
  let arrives: (() => void) | undefined
  service.answer = async (path, ...rest) => {
    // Here the wait comes before the real answer, so the mark isn't stored until `arrives` is
    // called, when the workspace has long been left.
    if (path === '/jiaowu/updateKaoQin') await new Promise<void>((resolve) => (arrives = resolve))
    return answer.call(service, path, ...rest)
  }
  await app.openSheet(app.names[1])
  app.find(`将${app.names[1]}设置为请假`).click()
  await expect.poll(() => arrives).toBeTruthy()
  await go('my.jiaowuMain')
  const charts = () => app.sent('/jiaowu/getStatisticalDatas').length
  await expect.poll(charts).toBe(1)
  arrives!()
  await app.settle()
  // The first load of the charts came before the mark was stored; the second shows that storing it
  // made them load again.
  expect(charts()).toBe(2)
})

test('a refused mark is told, and the old state stands', async () => {
  const app = await openWorkspace()
  const [, name] = app.names
  app.service.refuseNext('/jiaowu/updateKaoQin', '课时已锁定')
  await app.openSheet(name)
  await app.tap(`将${name}设置为请假`)
  expect(app.text()).toContain(`${name}的考勤未保存 课时已锁定`)
  await app.tap('确定')
  // State and counts are both checked, as neither may keep the mark that was refused.
  expect(app.stateOf(name)).toBe('未处理')
  expect(app.counts()).toBe('总学员 3人出勤 0请假 0旷课 0未处理 3')
})

test.each([
  ['请假(不扣课时)', '请假'],
  ['旷课(扣课时)', '旷课'],
])('past the leave limit the teacher decides: %s', async (button, state) => {
  const app = await openWorkspace()
  // The first student, whose single leave was used in the first lesson.
  const [name] = app.names
  await app.openSheet(name)
  await app.tap(`将${name}设置为请假`)
  expect(app.text()).toContain('学员请假顺延次数1次，已请假1次(不含本次)，确认本次继续请假吗？')
  // The question comes before the request: nothing may be sent until the teacher has decided.
  expect(app.sent('/jiaowu/updateKaoQin')).toEqual([])
  await app.tap(button)
  expect(app.stateOf(name)).toBe(state)
})

test('a used-up charge is told without holding up the mark', async () => {
  const app = await openWorkspace((service, sample) => {
    signIn(service, sample)
    // Leaves the charge with no hours, while the teacher's sign-in makes 出勤 possible at all.
    sample.charge.historyHours = 10
  })
  const [name] = app.names
  await app.openSheet(name)
  await app.tap(`将${name}设置为出勤`)
  expect(app.text()).toContain('该学员费用已经用完，请提醒续费')
  expect(app.stateOf(name)).toBe('出勤')
})

test("the parents' request for leave is settled on its own sheet", async () => {
  const app = await openWorkspace(({ store }, { hours, charge: { id: chargeId, enrollId } }) => {
    // `comes: false` with a reason is what puts 家长请假 on the row.
    const parentAnswer = { comes: false, reason: '发烧了' }
    aMark(store, { classhourId: hours[1].id, enrollId, chargeId, state: '未处理', hours: 0, parentAnswer })
  })
  await app.tap('家长请假')
  expect(app.text()).toContain('事由：发烧了')
  // After the refusal the sheet has to stay open, since the next tap uses its other button. Only
  // the accepted mark closes it.
  app.service.refuseNext('/jiaowu/updateKaoQin', '课时已锁定')
  await app.tap('设为请假（不扣课时）')
  await app.tap('确定')
  await app.tap('设为旷课（扣课时）')
  expect(app.text()).not.toContain('事由')
  expect(app.stateOf(app.names[0])).toBe('旷课')
})

test('a trial whose booking has the id of another student is marked by itself', async () => {
  const app = await openWorkspace(({ store }, { hours, charge, ownClass: { orgId } }) => {
    // The booking is given the student id of the first student as its own id. Were rows matched by
    // that number alone, the mark could land on him.
    const { stuId: id } = store.enrollments.get(charge.enrollId)!
    const enrollId = store.enrollments.where('orgId', orgId)[3].id
    const parentAnswer = { comes: false, reason: '发烧了' }
    aMark(store, { id, classhourId: hours[1].id, enrollId, state: '未处理', hours: 0, label: '预约试课', parentAnswer })
  })
  await app.tap('家长请假')
  await app.tap('设为旷课（扣课时）')
  // The trial is the one that gets 旷课, and the first student remains 未处理.
  expect([app.stateOf(app.names[0]), app.counts()]).toEqual(['未处理', expect.stringContaining('旷课 1')])
})

test('students leave the class hour, and trials are cancelled', async () => {
  const app = await openWorkspace(({ store }, { hours, ownClass: { orgId } }) => {
    // An enrollment outside the class, so that the trial adds a fourth row, the last one.
    const enrollId = store.enrollments.where('orgId', orgId)[3].id
    aMark(store, { classhourId: hours[1].id, enrollId, state: '未处理', hours: 0, label: '预约试课' })
  })
  const [name] = app.names
  await app.openSheet(name)
  await app.tap('将该学员从本节课删除')
  expect(app.text()).toContain('删除成功')
  // Four rows less the removed student make 3; cancelling the trial below makes 2.
  expect(app.counts()).toContain('总学员 3人')
  expect(app.text()).not.toContain(name)

  document.querySelector<HTMLElement>('.student-row:last-of-type .state')!.click()
  await app.settle()
  await app.tap('取消预约试课')
  expect(app.counts()).toContain('总学员 2人')
})

test('a student who was moved in goes back to where he came from', async () => {
  const app = await openWorkspace(({ store }, { hours, ownClass: { orgId } }) => {
    const { id: enrollId } = store.enrollments.where('orgId', orgId)[3]
    const other = aClassHour(store, { classId: aClass(store, { orgId, name: '街舞班' }).id, date: '2026/03/10' })
    aClassStudent(store, { classId: other.classId, enrollId, joinDate: '2026/03/01' })
    const moved = { enrollId, state: '未处理', hours: 0 } as const
    // A move is stored as two marks that name each other's class hour: 临时调出 where he left and 临时调入
    // where he is now.
    aMark(store, { ...moved, classhourId: other.id, label: '临时调出', otherClasshourId: hours[1].id })
    aMark(store, { ...moved, classhourId: hours[1].id, label: '临时调入', otherClasshourId: other.id })
  })
  expect(app.counts()).toContain('总学员 4人')
  document.querySelector<HTMLElement>('.student-row:last-of-type .state')!.click()
  await app.settle()
  expect(app.text()).toContain('街舞班 2026/03/10 09:00-10:00')
  await app.tap('调回原课时')
  expect(app.counts()).toContain('总学员 3人')
  // Both halves of the move must go. A leftover 临时调出 would keep him out of the lesson he returns
  // to.
  expect([...app.service.store.studentAttendance].filter(({ label }) => label.startsWith('临时'))).toEqual([])
})

test('a transfer out hands over the student and the lesson, and the attendance is loaded again', async () => {
  const app = await openWorkspace((_, { charge }) => {
    // Paying by time is what brings up the extra question before a transfer out.
    charge.type = '按时间缴费'
  })
  const [name] = app.names
  await app.openSheet(name)
  await app.tap('临时调出')
  expect(app.text()).toContain('当前学员是按时间缴费方式，请确认是否临时调出？')
  await app.tap('确定')
  expect(app.screen()).toBe('TU149')
  // The next screen reads the lesson and the student from `dateTransfer`, so its fields are
  // checked one by one. Of `stuName` only the start is fixed: the name followed by ' | '.
  expect(app.inputs()).toMatchObject({
    classId: app.ownClass.id,
    type: 2,
    dateTransfer: {
      courseName: '国画',
      className: '国画一班',
      classhourId: app.hours[1].id,
      classhourInfo: '2026/03/07 周六 09:00-10:00',
      stuName: expect.stringMatching(new RegExp(`^${name} \\| `)),
      notOn: false,
      coursePrice: 100,
    },
  })
  await app.back()
  // Once on opening and once on return, as the transfer may have changed the list.
  expect(app.sent('/jiaowu/getClasshourAttendance')).toHaveLength(2)
})

test('a signed-in teacher changes the role or is taken out', async () => {
  const app = await openWorkspace(signIn)
  // The first change of role is refused, and the sheet stays open so that the same button can be
  // tapped again.
  app.service.refuseNext('/classhour/changeteachertype', '课时已锁定')
  await app.tap('陈老师')
  await app.tap('将该老师设置为助教老师')
  await app.tap('确定')
  await app.tap('将该老师设置为助教老师')
  // With its only main teacher turned into an assistant the lesson lacks one, so the request to
  // add one is back.
  expect(app.text()).toContain('请添加主课签到老师添加助教陈老师')
  await app.tap('陈老师')
  await app.tap('将该老师设置为主课老师')
  expect(app.text()).toContain('已签到老师添加主课陈老师')
  await app.tap('陈老师')
  await app.tap('删除该老师的考勤')
  expect(app.text()).not.toContain('陈老师')
})

test('a change of role whose reply was lost is not undone by a second tap', async () => {
  const app = await openWorkspace(signIn)
  // The change is stored but its reply is lost, so the app can't know the outcome. The second tap
  // must offer to look first, and taking 先去核对 has to leave the stored role alone.
  app.service.loseNext('/classhour/changeteachertype')
  for (const step of ['陈老师', '将该老师设置为助教老师', '确定', '将该老师设置为助教老师', '先去核对'])
    await app.tap(step)
  expect(app.text()).toContain('助教陈老师')
})

test('others are added to a one-to-one lesson only on purpose', async () => {
  const app = await openWorkspace(undefined, 1, { courseType: '一对一' })
  await app.tap('临时加课')
  expect(app.text()).toContain('当前课时为一对一课程，请确认是否临时加入其他学员？')
  // Cancelling leaves the workspace where it was; only 确定 opens the wizard.
  await app.tap('取消')
  expect(app.screen()).toBe('jiaowuKaoQin')
  await app.tap('临时调入')
  expect(app.text()).toContain('当前课时为一对一课程，请确认是否临时调入其他学员？')
  await app.tap('确定')
  expect(app.screen()).toBe('tempAdjustClasshour')
  expect(app.inputs()).toMatchObject({
    classhourId: app.hours[1].id,
    classId: app.ownClass.id,
    courseId: app.ownClass.courseId,
  })
  // Class and hour are shown at once, because the inputs name the class hour and the wizard skips
  // the steps that would ask for it.
  expect(app.text()).toContain(`${app.ownClass.name}03/07 周六 09:00-10:00`)
  await app.back()
  // Confirms leaving the wizard, which brings the workspace back. A trial is then booked without
  // the one-to-one question.
  await app.tap('确定')
  await app.tap('预约试课')
  expect(app.screen()).toBe('moreStuOrderTryCoursePack')
  expect(app.inputs().classhourId).toBe(app.hours[1].id)
})

test('each tab looks for the lesson that was chosen, else takes the nearest', async () => {
  const app = await openWorkspace(undefined, 2)
  expect(app.current()).toBe('国画一班03.14 周六09:00-10:00')
  await app.openSheet(app.names[1])
  // The lesson is still to come, so neither 出勤 nor 旷课 is offered yet.
  expect(app.text()).not.toContain('设置为出勤')
  expect(app.text()).not.toContain('设置为旷课')
  await app.tap('取消')

  await app.tap('课前准备')
  expect(app.current()).toContain('03.14')
  await app.tap('课后小结')
  // 03.14 has no place among the summaries, so the nearest lesson, today's, is shown. The choice
  // itself is kept, as the next tab shows by going back to 03.14.
  expect(app.current()).toContain('今天 周六')
  await app.tap('课中考勤')
  expect(app.current()).toContain('03.14')
  await app.tap('02.28 周六')
  expect(app.counts()).toBe('总学员 3人出勤 0请假 1旷课 0未处理 2')
  // Two requests for two lessons: coming back to a lesson that is already loaded asks for nothing.
  expect(app.sent('/jiaowu/getClasshourAttendance').map(({ classhourId }) => classhourId)).toEqual(
    [2, 0].map((lesson) => app.hours[lesson].id),
  )
})

test('preparation and summary are loaded once, saved field by field, and renewed after another screen', async () => {
  const app = await openWorkspace(undefined, 0)
  await app.tap('03.14')
  for (const tab of ['课前准备', '课中考勤', '课前准备']) await app.tap(tab)
  // The tab was opened twice, but its data was asked for once.
  expect(app.sent('/classhour/getPerClasshour')).toEqual([{ classhourId: app.hours[2].id, type: '教务' }])
  await app.tap('编辑主题')
  // Confirmed without a change, which must send nothing: the check below finds only the request
  // with 荷花.
  await app.tap('确定')
  await app.tap('编辑主题')
  await app.type('主题', '荷花')
  await app.tap('确定')
  expect(app.sent('/classhour/setPerClasshour')).toEqual([{ classhourId: app.hours[2].id, theme: '荷花' }])

  await app.tap('编辑预告')
  await app.tap('添加文本')
  await app.type('请输入文本', '请带毛笔')
  await app.tap('确定')
  await app.tap('通知家长')
  expect(app.text()).toContain('荷花课前预告 已发布给家长')
  await app.tap('课后小结')
  await app.tap('编辑笔记')
  await app.type('请输入课后笔记', '记'.repeat(255))
  await app.tap('保存')
  // The note goes to today's lesson, index 1, since the summary can't show the chosen 03.14. All
  // 255 characters must arrive.
  expect(app.hours[1].notes).toHaveLength(255)
})

test('the workspace of another class shows its own lessons, and leads back to the week', async () => {
  const app = await openWorkspace()
  const { store } = app.service
  // Copies the class but clears its id, so that the store gives a new one instead of overwriting
  // the first class.
  const other = aClass(store, { ...app.ownClass, id: undefined, name: '街舞班' })
  const { id: classhourid } = aClassHour(store, { classId: other.id, date: days[1] })
  await go('jiaowuKaoQin', { id: other.id, classhourid })
  await app.settle()
  expect(app.current()).toContain('街舞班')
  await app.back()
  // Back leads to the week and not to the workspace of the first class.
  expect(app.screen()).toBe('my.TU12')
})

test('back from a student the attendance of the current lesson is loaded again', async () => {
  const app = await openWorkspace()
  await app.tap('02.28 周六')
  await app.tap(`${app.names[1]}的资料`)
  expect(app.screen()).toBe('TU42stustatus')
  const { id: enrollId } = app.service.store.enrollments.where('orgId', app.ownClass.orgId)[1]
  expect(app.inputs()).toMatchObject({ enrollId, tabindex: 3 })
  await app.back()
  expect(app.current()).toContain('02.28')
  // The last request is for the lesson picked in the workspace, not for the one in the inputs it
  // was opened with.
  expect(app.sent('/jiaowu/getClasshourAttendance').at(-1)).toEqual({ classhourId: app.hours[0].id })
  // Opening, changing to 02.28 and coming back make three.
  expect(app.sent('/jiaowu/getClasshourAttendance')).toHaveLength(3)
})

test('a single lesson is managed without its class', async () => {
  const app = await openWorkspace()
  await go('blank')
  const { id: classId, courseId } = app.ownClass
  const kaoqingtime = { classId, courseId, className: '国画一班', time: '2026/03/07 周六 09:00-10:00' }
  // `id` holds a marker text here instead of a class id, so the class has to come from
  // `kaoqingtime`.
  await go('jiaowuKaoQin', { id: '管理无班级id', kaoqingtime, classhourid: app.hours[1].id })
  await app.settle()
  expect(app.text()).toContain('班级考勤管理国画一班2026/03/07 周六 09:00-10:00')
  // Without a class only the attendance is shown, and the other tabs are missing.
  expect(app.text()).not.toContain('课前准备')
  expect(app.counts()).toContain('总学员 3人')
  await app.tap('临时加课')
  // Both ids can only stem from `kaoqingtime`, as `id` names no class.
  expect(app.inputs()).toMatchObject({ classId, courseId })
  await app.back()
  await app.tap('确定')
  await app.back()
  expect(app.screen()).toBe('blank')
})

test('lessons and attendance that did not come can be asked for again', async () => {
  const app = await openWorkspace()
  // The next attendance request fails, so the lesson opens with the retry button in place of its
  // students.
  app.service.cutNext('/jiaowu/getClasshourAttendance')
  await app.tap('02.28 周六')
  await app.tap('重试')
  expect(app.counts()).toContain('总学员 3人')
})

test('a mark whose reply is lost is told of, and shown as it was stored', async () => {
  const app = await openWorkspace(undefined, 0)
  const [, name] = app.names
  app.service.loseNext('/jiaowu/updateKaoQin')
  await app.openSheet(name)
  await app.tap(`将${name}设置为旷课`)
  expect(app.text()).toContain(`${name}的考勤未收到处理结果 本次操作可能已经生效`)
  await app.tap('确定')
  // The app asks what was stored instead of assuming failure: the second student counts as 旷课,
  // next to the first one's earlier 请假.
  expect(app.counts()).toBe('总学员 3人出勤 0请假 1旷课 1未处理 1')
  expect(app.current()).toContain('02.28')
})

test.each(['before it is opened', 'while it is open'])(
  'a lesson that a colleague deletes %s gives way to no other',
  async (moment) => {
    const app = await openWorkspace()
    // Called at two moments: after leaving the open workspace, so that the return finds the lesson
    // gone, or before the workspace is entered again with the same ids.
    const remove = () => {
      app.hours[1].state = '已删除'
    }
    if (moment === 'while it is open') {
      await app.go('blank')
      remove()
      await app.back()
    } else {
      remove()
      await app.go('jiaowuKaoQin', { id: app.ownClass.id, classhourid: app.hours[1].id })
    }
    expect(app.text()).toContain('没有找到该课时')
    expect(app.text()).not.toContain('总学员')
    await app.tap('确定')
    // No prompt may be left over, which would happen if the missing lesson were told of twice.
    expect([app.screen(), openPrompts.length]).toEqual(['my.TU12', 0])
  },
)

test('a lesson that leaves the phase while it is open keeps its place', async () => {
  const app = await openWorkspace()
  const { answer } = app.service
  // Changes the type of today's lesson in each reply that lists it; replies without a
  // `classhourList` pass through as they are.
  app.service.answer = async (...request) => {
    const reply = await answer.apply(app.service, request)
    for (const row of (reply?.body as any)?.classhourList ?? []) {
      if (row.classhourId === app.hours[1].id) row.type = [3]
    }
    return reply
  }
  await go('blank')
  // Tells the app that class hours have changed, so the list is loaded again on return, now with
  // the altered type.
  announce('classHours')
  await app.back()
  expect(app.current()).toContain('今天')
  await app.openSheet(app.names[1])
  await app.tap(`将${app.names[1]}设置为旷课`)
  // The mark still goes to today's lesson, although the new list no longer counts it to this
  // phase.
  expect(app.sent('/jiaowu/updateKaoQin')).toMatchObject([{ classhourId: app.hours[1].id }])
})

test('lessons that were changed meanwhile are listed anew', async () => {
  const app = await openWorkspace(undefined, 2)
  await go('blank')
  // Deleted while another screen is open, and the announcement below makes the workspace renew its
  // list on return.
  app.hours[0].state = '已删除'
  announce('classHours')
  await app.back()
  expect(app.text()).not.toContain('02.28')
  // One lesson fewer in the list must not shift the choice: it is still 03.14, with its three
  // students.
  expect(app.current()).toContain('03.14')
  expect(app.counts()).toContain('总学员 3人')
})
