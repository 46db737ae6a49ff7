/*
 * Runs the app against a test service and checks that a mark doesn't silently replace what a
 * colleague has decided meanwhile. The colleague is played by writing to the service's store
 * directly, after the screen has loaded, so the app can learn of it only by asking again. Most
 * tests then tap the storing button twice: the first tap is refused with the present state, the
 * second goes through because that state has now been shown.
 */
import { expect, test } from 'vitest'
import { askForLeave } from '#service/outside/parentsBeforeClass'
import type { StudentAttendance } from '#service/records'
import { type Account, openApp } from '../../../test/app/openApp'
import { aLesson, lessonTime } from '../../../test/schools/lesson'
import { lastMessage } from '../../../test/schools/messages'

/** 安安's parents have asked for leave from today's lesson. */
async function openLesson(as: Account) {
  // Filled by `prepare`, which has to run before `openApp` resolves, since the fields are spread
  // into the result below.
  let sample!: ReturnType<typeof aLesson> & { entry: () => StudentAttendance | undefined }
  const app = await openApp('blank', {
    as,
    now: lessonTime,
    prepare(service) {
      const lesson = aLesson(service.store)
      const { teacher, hour, students } = lesson
      teacher.tags = [...teacher.tags, 'attendance_tag']
      askForLeave(service, { place: `${hour.id}/${students[0].id}`, reason: '感冒了' })
      // Looks the entry up anew at each call, so a test sees the stored state of the moment, or
      // undefined once the entry is gone.
      sample = { ...lesson, entry: () => service.store.studentAttendance.where('classhourId', hour.id)[0] }
    },
  })
  async function click(selector: string) {
    document.querySelector<HTMLElement>(selector)!.click()
    await app.settle()
  }
  return { ...app, ...sample, click }
}
type Lesson = Awaited<ReturnType<typeof openLesson>>

const openTeaching = (app: Lesson) => app.go('my.REteach')
const openWorkspace = (app: Lesson) => app.go('jiaowuKaoQin', { id: app.ownClass.id, classhourid: app.hour.id })

/**
 * One way to mark a student: `open` reaches the screen, `begin` goes up to the last tap, and `tap`
 * stores. `state` is what is stored in the end, 旷课 unless given.
 */
interface Deed {
  as?: Account
  open: (app: Lesson) => Promise<unknown>
  /** The way to the last tap. */
  begin: (app: Lesson) => Promise<unknown>
  /** A refusal leaves the teacher before the last tap. */
  staysBegun?: boolean
  tap: string
  state?: string
}

const deeds: Record<string, Deed> = {
  'a submission': {
    as: 'teaching',
    open: openTeaching,
    async begin(app) {
      await app.tap('主课签到')
      await app.click('.student-row .marks button')
    },
    staysBegun: true,
    tap: '提交记录',
    state: '出勤',
  },
  "a parent's leave in 教学": {
    as: 'teaching',
    open: openTeaching,
    begin: (app) => app.tap('家长请假'),
    staysBegun: true,
    tap: '设为旷课（扣课时）',
  },
  "a parent's leave in 教务": {
    open: openWorkspace,
    begin: (app) => app.tap('家长请假'),
    staysBegun: true,
    tap: '设为旷课（扣课时）',
  },
  'a mark in 教务': {
    open: openWorkspace,
    begin: (app) => app.click('.student-row .state'),
    tap: '将安安设置为旷课',
  },
  'a cancelled trial': {
    open(app) {
      // The label must be set before the screen loads, because entries are matched by whether they
      // are a trial.
      app.entry()!.label = '预约试课'
      return openWorkspace(app)
    },
    begin: (app) => app.click('.student-row .state'),
    tap: '取消预约试课',
    state: '已取消',
  },
  'a corrected record': {
    async open(app) {
      await app.go('kaoqingRecord', { startDate: '2026/12/16', endDate: '2026/12/16' })
      await app.type('搜索班级、上课老师、学员', '安安')
    },
    begin: (app) => app.click('.record-row'),
    tap: '将安安设置为旷课',
  },
}

test.each(Object.entries(deeds))(
  "%s replaces a colleague's decision only once it was shown",
  async (_, { as = 'academic', open, begin, staysBegun, tap, state = '旷课' }) => {
    const app = await openLesson(as)
    await open(app)
    await begin(app)
    // Comes after `begin`, so the screen still holds the older state when the last tap is made.
    app.entry()!.state = '请假'
    await app.tap(tap)
    expect(app.text()).toContain('安安（现为请假）的考勤已有变化，请核对后再操作。')
    expect(app.entry()!.state).toBe('请假')
    await app.tap('确定')
    // Where the refusal closes the choice, it has to be opened again before the second tap.
    if (!staysBegun) await begin(app)
    await app.tap(tap)
    // A cancelled trial leaves no entry, which counts as 已取消 here.
    expect(app.entry()?.state ?? '已取消').toBe(state)
  },
)

test("a colleague's decision that was loaded beneath an unsent mark hasn't been shown", async () => {
  const app = await openLesson('teaching')
  await deeds['a submission'].open(app)
  await deeds['a submission'].begin(app)
  app.entry()!.state = '请假'
  // The first tap makes the screen load the new state while the teacher's own mark still covers
  // it. Loading alone mustn't count as having seen 请假, so the submission is refused all the same.
  for (const text of ['课中考勤', '提交记录']) await app.tap(text)
  expect(app.text()).toContain('安安（现为请假）的考勤已有变化，请核对后再操作。')
  for (const text of ['确定', '提交记录']) await app.tap(text)
  expect(app.entry()!.state).toBe('出勤')
})

test("a colleague's marks of other students, and the same mark, don't stand against a submission", async () => {
  const app = await openLesson('teaching')
  await openTeaching(app)
  await app.tap('全部出勤')
  await app.tap('我知道了')
  await app.tap('主课签到')
  // The colleague stores the very state that the teacher has chosen, so there is nothing to
  // refuse. Three students attend in the end, but just two entries are sent.
  app.entry()!.state = '出勤'
  await app.tap('提交记录')
  expect(app.text()).toContain('总学员 3人出勤 3')
  expect(app.sent('/classhourstudent/updataKaoqingInfo')[0].classhourStudentAttendanceList).toHaveLength(2)
})

test.each([
  ['teaching', openTeaching, '.marks button', ['主课签到', '提交记录']],
  ['academic', openWorkspace, '.state', ['将安安设置为旷课']],
] as const)('%s: a student who is listed twice can be marked', async (as, open, button, taps) => {
  const app = await openLesson(as)
  const { answer } = app.service
  app.service.answer = async (...request) => {
    const reply = await answer.apply(app.service, request)
    // Covers both shapes of reply: a `stuList` of its own, or the list inside `classInfo`.
    // `Object` turns a missing body into an empty object, so other replies pass unchanged.
    const { classInfo, stuList = classInfo?.classStudentList } = Object(reply?.body)
    stuList?.unshift({ ...stuList[0], type: '出勤', state: '出勤' })
    return reply
  }
  await open(app)
  // Picks the second row, the student's real entry; the copy put before it already says 出勤. Two
  // entries with different states must not be taken for a colleague's change.
  await app.click(`.student-row + .student-row ${button}`)
  for (const text of taps) await app.tap(text)
  expect(app.entry()!.state).not.toBe('未处理')
})

test('a message of a leave that is decided already asks before it is decided otherwise', async () => {
  const app = await openLesson('headmaster')
  await app.go('FM211ParentLeave', { id: lastMessage(app.service.store, '家长请假类').id })
  app.entry()!.state = '请假'
  // Here the decision leads to a question instead of a refusal: 取消 keeps 请假, and 确定 stores 旷课.
  await app.tap('设为旷课')
  expect(app.text()).toContain('该学员已被设为请假，确认改为旷课吗？')
  await app.tap('取消')
  expect(app.entry()!.state).toBe('请假')
  for (const text of ['设为旷课', '确定']) await app.tap(text)
  expect(app.text()).toContain('设置旷课成功。')
  expect(app.entry()!.state).toBe('旷课')
})
