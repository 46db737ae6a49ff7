/*
 * Runs the teaching tab in a whole app: the strip of lessons, and below it attendance, preparation
 * and summary of the chosen one. `openTab` prepares a sample school, opens the tab and returns
 * helpers that read or tap the strip and the student rows. Tests then change the store, the clock
 * or the service's answers behind the open tab, and check the screen and the requests sent. The
 * sample's today is Wednesday 2026/12/16, with a lesson of 国画一班 from 10:00 to 11:00.
 */
import { describe, expect, test, vi } from 'vitest'
import { askForLeave } from '#service/outside/parentsBeforeClass'
import type { Service } from '#service/service'
import { stopWaiting } from '@/app/busy'
import { back } from '@/app/history'
import { held } from '@/app/overlays'
import { openPrompts } from '@/app/prompts'
import type { Phase } from '@/records/classhour'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aClassHour, aMark, aStudent, aWork } from '../../../test/schools/builders'
import { aLesson } from '../../../test/schools/lesson'
import { askAs } from '../../../test/service/askAs'

type Sample = ReturnType<typeof aLesson>

const submission = '/classhourstudent/updataKaoqingInfo'
const leaving = '您修改的考勤信息未提交，确定离开吗'

/**
 * Opens the tab for the sample's teacher. `tags` add rights to those he has, and `prepare` can
 * alter the store once the sample exists but before the app first loads it.
 */
async function openTab(tags: string[] = [], prepare?: (service: Service, sample: Sample) => unknown) {
  let sample!: Sample
  const app = await openApp('my.REteach', {
    as: 'teaching',
    prepare(service) {
      sample = aLesson(service.store)
      sample.teacher.tags = [...sample.teacher.tags, ...tags]
      prepare?.(service, sample)
    },
  })
  const rowOf = (name: string) => app.find(`${name}的资料`).closest('.student-row')!
  // A missing element makes the click throw, so a test fails here and not at a later, less telling
  // expectation.
  async function click(element?: Element | null) {
    ;(element as HTMLElement).click()
    await app.settle()
  }
  return {
    ...app,
    ...sample,
    rowOf,
    mark: (name: string, text: string) =>
      click([...rowOf(name).querySelectorAll('button')].find((button) => button.textContent.includes(text))),
    // Gives one entry for each row that can take a mark: the text of its pressed button, or
    // undefined while none is pressed. Rows without mark buttons are left out, so positions need
    // not match the students.
    marks: () =>
      [...document.querySelectorAll('.marks')].map((row) => row.querySelector('[aria-pressed="true"]')?.textContent),
    current: () => document.querySelector('.card-strip [aria-current="true"]')?.textContent,
    pickNeighbour: () => click(document.querySelector('.card-strip [aria-current="true"]')!.nextElementSibling),
  }
}

/** From now on the class hour is listed in this phase alone. */
function listOnlyIn(service: Service, classhourId: number, phase: Phase) {
  // The original is called with the service as `this`, since it was taken off the object. Only the
  // rows of this class hour are rewritten; replies without a lesson list pass through unchanged.
  const { answer } = service
  service.answer = async (...request) => {
    const reply = await answer.apply(service, request)
    for (const row of (reply?.body as any)?.appointDateTeacherClasshourList ?? []) {
      if (row.classhourId === classhourId) row.types = [phase]
    }
    return reply
  }
}

describe('the strip', () => {
  test('without the right nothing is asked for', async () => {
    const app = await openApp('my.REteach', { as: 'academic' })
    expect(app.text()).toContain('您尚无查看权限')
    // It is not enough that the text replaces the list: the request itself must not be sent.
    expect(app.sent('/classhour/getJiaoxueScrollList')).toEqual([])
  })

  test('begins with the nearest lesson; one that was chosen stays, or else its class', async () => {
    const app = await openTab()
    expect(app.current()).toBe('国画一班今天 周三10:00-11:00')
    await app.go('blank')
    await app.go('my.REteach', { classhourId: app.last.id })
    expect(app.current()).toContain('12.09')
    await app.tap('课后小结')
    expect(app.current()).toContain('12.09')
    // The lesson of 12.09 is past and has no place among those to prepare, so the choice falls to
    // another lesson of the same class.
    await app.tap('课前准备')
    expect(app.current()).toContain('国画一班')
  })

  test('a lesson that is asked for and not listed leaves no preference for its class', async () => {
    const app = await openTab([], ({ store }, { hour }) => {
      // The copy drops the id so that the store gives the second class its own.
      const { id: _, ...ownClass } = store.classes.get(hour.classId)!
      const { id: classId } = store.classes.add({ ...ownClass, name: '书法一班' })
      for (const date of ['2026/12/22', '2026/12/23']) aClassHour(store, { classId, date })
    })
    // The loop added the lesson of 2026/12/23 last, so this is its id. The one of 2026/12/22 stays
    // listed, and would be chosen if the class of the requested lesson were preferred.
    const { id: classhourId } = [...app.service.store.classHours].at(-1)!
    listOnlyIn(app.service, classhourId, 1)
    await app.go('blank')
    await app.go('my.REteach', { classhourId })
    expect(app.current()).toContain('国画一班今天')
  })

  test('a lesson that leaves the phase while it is open keeps its place', async () => {
    const app = await openTab()
    // The rewriting starts after the tab has loaded, so the lesson disappears from the list only
    // when the tab reloads on the way back.
    listOnlyIn(app.service, app.hour.id, 3)
    await app.ask('blank')
    await app.back()
    expect(app.current()).toBe('国画一班今天 周三10:00-11:00')
    await app.mark('贝贝', '出勤')
    for (const text of ['主课签到', '提交记录']) await app.tap(text)
    expect(app.sent(submission)).toMatchObject([{ classhourId: app.hour.id }])
  })

  test.each(['before the tab opens', 'while it is open'])(
    'a lesson that is deleted %s gives way to no other',
    async (moment) => {
      const app = await openTab()
      const remove = () => {
        // The record stays in the store and merely changes its state, so the service still knows
        // the lesson but no longer offers it.
        app.hour.state = '已删除'
      }
      if (moment === 'while it is open') {
        await app.ask('blank')
        remove()
        await app.back()
      } else {
        await app.go('blank')
        remove()
        await app.go('my.REteach', { classhourId: app.hour.id })
      }
      expect(app.text()).toContain('没有找到该课时')
      await app.tap('确定')
      // After the prompt is confirmed nothing is chosen and no student rows remain, though other
      // lessons are still in the list.
      expect([app.current(), openPrompts.length, app.marks()]).toEqual([undefined, 0, []])
    },
  )

  // Each row gives the new day, the taps made before it, and the card expected then. Unsent marks
  // hold the old lesson, which is now labelled 12.16 and no longer as today. Half a year later no
  // card is left, and that must not raise a prompt either.
  test.each([
    ['goes to its own lesson', '2026/12/17', [], '周二四创意美术班今天 周四16:50-18:20'],
    ['keeps the lesson with marks to submit', '2026/12/17', ['全部出勤', '我知道了'], '国画一班12.16 周三10:00-11:00'],
    ['misses no lesson that is too old to be listed', '2027/06/17', [], undefined],
  ])('a new day %s', async (_, day, taps, current) => {
    const app = await openTab()
    for (const text of taps) await app.tap(text)
    await app.sleepUntil(`${day} 08:00`)
    expect([app.current(), openPrompts.length]).toEqual([current, 0])
  })

  test('yesterday is not called today when the list of the new day does not come', async () => {
    const app = await openTab()
    // The reply for the new day is cut off, so the cards must be labelled anew from their dates
    // and the clock, not from a new list.
    app.service.cutNext('/classhour/getJiaoxueScrollList')
    await app.sleepUntil('2026/12/17 08:00')
    expect(app.text()).toContain('国画一班12.16 周三')
    expect(app.text()).toContain('周二四创意美术班今天 周四')
  })

  test('the tab that was left does nothing more when the shell comes back', async () => {
    const app = await openTab()
    const requests = () => app.sent('/classhour/getJiaoxueScrollList').length
    await app.go('blank')
    await app.back()
    // Two requests are right so far, one for the first opening and one for the return. Leaving for
    // the home page must not add a third.
    expect([app.current(), requests()]).toEqual([expect.stringContaining('今天'), 2])
    await app.ask('blank')
    await app.go('my.homePage')
    expect(requests()).toBe(2)
    expect(app.text()).not.toContain('出错了')
  })

  test('a lesson that began while the tab was open can be summed up', async () => {
    const app = await openTab()
    // Setting the clock fires no timers, so it is the tap that must notice that the lesson of
    // 18:30 has begun.
    vi.setSystemTime(new Date('2026/12/16 19:00'))
    await app.tap('课后小结')
    expect(app.current()).toContain('今天 周三18:30-20:00')
  })

  test('a teacher without lessons is told so', async () => {
    const app = await openApp('my.REteach', { as: 'headmaster' })
    expect(app.text()).toContain('暂无课时信息')
    await app.tap('课前准备')
    // With no lesson chosen, preparation has nothing to attach a theme to, so its edit button must
    // be absent too.
    expect(app.text()).not.toContain('编辑主题')
  })

  test('the students of one lesson never stand under another', async () => {
    const app = await openTab()
    // The student list of the neighbouring lesson fails to load. The names of the previous lesson
    // must be gone even then, or marks could be set for the wrong class hour.
    app.service.cutNext('/classhourstudent/getClassMidInfo')
    await app.pickNeighbour()
    expect(app.text()).not.toContain('安安')
    await app.tap('重试')
    expect(app.text()).toContain('班级尚未开始，不能提前打考勤')
    // The retry succeeds, but the lesson has not begun, so neither sign-in nor marks are offered.
    expect(app.text()).not.toMatch(/主课签到|全部出勤|缺勤/)
  })
})

describe('attendance', () => {
  test('needs a sign-in, sends only what changed, and reaches the workspace', async () => {
    const app = await openTab()
    await app.tap('助教签到')
    // Signing in alone is nothing to submit; the button appears with the first mark.
    expect(app.text()).not.toContain('提交记录')
    await app.mark('贝贝', '出勤')
    // The reset takes back the sign-in along with the mark, which is why the submission further
    // down is stopped for want of one.
    await app.tap('重置')
    expect(app.marks()).toEqual([undefined, undefined, undefined])

    await app.mark('贝贝', '出勤')
    await app.tap('提交记录')
    expect(app.text()).toContain('您尚未签到，请签到后再提交')
    await app.tap('确定')
    await app.tap('主课签到')
    await app.tap('提交记录')
    // Of three students only the marked one is sent. The main teacher's sign-in shows as a true
    // `conductTeacherStatus`.
    expect(app.sent(submission)).toEqual([
      {
        teacherId: app.teacher.id,
        classhourId: app.hour.id,
        conductTeacherStatus: true,
        classhourStudentAttendanceList: [{ id: app.students[1].stuId, type: '出勤', leaveAdvance: 0 }],
      },
    ])
    expect(app.text()).toContain('考勤记录提交成功')
    expect(app.text()).toContain('总学员 3人出勤 1')
    expect(app.text()).not.toContain('重置')
    const asked = { classhourId: app.hour.id }
    // The same attendance is asked for under another account, to prove that it was stored and not
    // just shown in this tab.
    expect(await askAs(app.service, '13800000001')('/jiaowu/getClasshourAttendance', asked)).toMatchObject({
      teachList: { mainTeacher: { name: '陈老师' } },
      stuList: [{ state: '未处理' }, { state: '出勤' }, { state: '未处理' }],
    })
  })

  test('unsent marks are left only after a question', async () => {
    const app = await openTab()
    await app.mark('贝贝', '缺勤')
    // Four ways out: another phase, another lesson, a student's page and another screen. Each is
    // cancelled, so the same mark must still be there to raise the next question.
    for (const leave of [
      () => app.tap('课后小结'),
      app.pickNeighbour,
      () => app.tap('安安的资料'),
      () => app.tap('课表'),
    ]) {
      await leave()
      expect(app.text()).toContain(leaving)
      await app.tap('取消')
    }
    // Tapping the phase and the main tab that are already open leaves nothing, so no question
    // comes and the mark stays.
    await app.tap('课中考勤')
    await app.tap('教学')
    expect([app.screen(), ...app.marks()]).toEqual(['my.REteach', undefined, '缺勤', undefined])

    await app.tap('安安的资料')
    await app.tap('确定')
    expect([app.screen(), app.inputs()]).toEqual(['TU42stustatus', { enrollId: app.students[0].id, tabindex: 3 }])
    await app.back()
    // Confirming gave up the mark for good; coming back does not restore it.
    expect(app.marks()).toEqual([undefined, undefined, undefined])
  })

  test('marks that were stored although the reply was lost are no longer unsent', async () => {
    const app = await openTab()
    await app.tap('主课签到')
    await app.mark('安安', '出勤')
    await app.mark('贝贝', '缺勤')
    // This request is cut before the service stores anything, so both marks must stay and still be
    // offered for submission.
    app.service.cutNext(submission)
    for (const text of ['提交记录', '确定']) await app.tap(text)
    expect(app.marks()).toEqual(['出勤', '缺勤', undefined])
    // Here the service does store the marks and only its reply is lost. The tab still reports a
    // failure, but finds on reading the record that nothing is left to send.
    app.service.loseNext(submission)
    for (const text of ['提交记录', '确定']) await app.tap(text)
    expect(app.text()).not.toContain('提交记录')
  })

  test('the tab is held from the submission on, also while the record is read before it', async () => {
    const app = await openTab()
    await app.tap('主课签到')
    await app.mark('安安', '出勤')
    const answer = app.service.answer.bind(app.service)
    const mayLeave: Record<string, boolean> = {}
    app.service.answer = async (path, ...request) => {
      // Waiting for a timer lets the app finish the step that sent the request, so that its
      // waiting state is in place before it is tested.
      await new Promise((resolve) => setTimeout(resolve))
      // Keeps the first result for each path. A stored false is not nullish, so `??=` neither
      // overwrites it nor calls `stopWaiting` again.
      mayLeave[path] ??= stopWaiting()
      return answer(path, ...request)
    }
    await app.tap('提交记录')
    expect(mayLeave).toMatchObject({ '/classhourstudent/getClassMidInfo': false, [submission]: false })
  })

  test('an absence can be corrected before the service has told its kind', async () => {
    const app = await openTab()
    await app.tap('主课签到')
    await app.mark('贝贝', '缺勤')
    const { answer } = app.service
    app.service.answer = async (...request) => {
      // From the moment one submission has been sent, reading the record gets no reply. The marks
      // are stored, but the tab cannot learn what the service made of them.
      const isLost = request[0].endsWith('getClassMidInfo') && app.sent(submission).length === 1
      return isLost ? undefined : answer.apply(app.service, request)
    }
    await app.tap('提交记录')
    expect(app.text()).toMatch(/加载失败重试.*考勤记录提交成功/)
    await app.mark('贝贝', '出勤')
    app.service.answer = answer
    await app.tap('提交记录')
    // The corrected mark replaces the absence: one present of three, although the first reading
    // after the submission had failed.
    expect(app.text()).toContain('总学员 3人出勤 1')
  })

  test('a class that a student has left meanwhile is refused once, keeps its marks, and is stored then', async () => {
    const app = await openTab()
    for (const text of ['全部出勤', '我知道了', '主课签到']) await app.tap(text)
    const left = app.students[1]
    // The date is set behind the open tab, which still shows 贝贝 with a mark of her own.
    app.service.store.classStudents.find(({ enrollId }) => enrollId === left.id)!.leaveDate = '2026/12/01'
    for (const text of ['提交记录', '确定']) await app.tap(text)
    // The refusal brings a fresh list: her row is gone, and the marks of the other two need not be
    // set again.
    expect([app.text().includes('贝贝'), ...app.marks()]).toEqual([false, '出勤', '出勤'])
    await app.tap('提交记录')
    expect(app.text()).toContain('总学员 2人出勤 2')
  })

  test('a second main teacher keeps the marks and submits them as an assistant', async () => {
    // Another teacher has already signed in as main teacher, which the service reports only when
    // this one submits.
    const app = await openTab([], ({ store }, { hour }) =>
      store.teacherAttendance.add({
        classhourId: hour.id,
        orgTeacherId: [...store.orgTeachers][0].id,
        role: '主课老师',
      }),
    )
    await app.tap('全部出勤')
    expect(app.text()).toContain('部分学员费用已经用完，请提醒续费 晨晨')
    await app.tap('我知道了')
    await app.tap('主课签到')
    await app.tap('提交记录')
    expect(app.text()).toContain('该课时已有其他主课老师签到')
    await app.tap('确定')
    // The refused sign-in is withdrawn so that the teacher can choose again, while the three marks
    // survive for the second attempt.
    expect(app.find('主课签到').getAttribute('aria-pressed')).toBe('false')
    await app.tap('助教签到')
    await app.tap('提交记录')
    expect(app.text()).toContain('总学员 3人出勤 3')
    expect(app.find('助教签到').getAttribute('aria-pressed')).toBe('true')
  })

  test('no mark is taken back by the second tap of a double tap', async () => {
    const app = await openTab()
    for (const text of ['主课签到', '全部出勤', '我知道了']) await app.tap(text)
    for (const deed of [() => app.tap('全部出勤'), () => app.mark('安安', '出勤')]) {
      // Both locks are cleared before each deed, so that what is measured afterwards was set by
      // that deed alone.
      held.spot = held.screen = 0
      await deed()
      expect(held.spot).toBeGreaterThan(0)
      expect(held.screen, 'the next row takes a mark at once').toBe(0)
    }
  })

  test('with the right the teacher decides an absence, but not that of a trial; who was moved out takes no mark', async () => {
    let bookingId = 0
    const app = await openTab(['attendance_tag'], ({ store }, { hour, next, students }) => {
      const unmarked = { classhourId: hour.id, state: '未处理', hours: 0 } as const
      // The id of the trial booking is kept because a trial is submitted under it and not under a
      // student id.
      bookingId = aMark(store, { ...unmarked, enrollId: aStudent(store, '多多').id, label: '预约试课' }).id
      aMark(store, { ...unmarked, enrollId: students[2].id, label: '临时调出', otherClasshourId: next.id })
    })
    expect(app.rowOf('晨晨').textContent).toContain('调出至国画一班2026/12/23 10:00-11:00')
    // Three from the sample, plus 多多 on trial, less 晨晨 who was moved out, makes three.
    expect(app.text()).toContain('总学员 3人')
    await app.mark('安安', '缺勤')
    expect(app.text()).toContain('请设置学员缺勤类型 (学员剩余可请假0次)')
    await app.tap('旷课(扣课时)')
    await app.mark('贝贝', '缺勤')
    expect(app.text()).not.toContain('剩余可请假')
    await app.tap('请假(不扣课时)')
    await app.mark('多多', '缺勤')
    // 安安 and 贝贝 were each given a kind of absence, while 多多 on trial keeps the plain 缺勤 without a
    // question. 晨晨 has no entry, as the row offers no marks.
    expect(app.marks()).toEqual(['旷课', '请假', '缺勤'])
    // Tapping the chosen kind again takes the mark back, so 贝贝 is missing from the submission
    // below.
    await app.mark('贝贝', '请假')
    await app.tap('主课签到')
    await app.tap('提交记录')
    expect(app.sent(submission)[0].classhourStudentAttendanceList).toEqual([
      { id: app.students[0].stuId, type: '旷课', leaveAdvance: 0 },
      { enrollAuditionId: bookingId, type: '缺勤', leaveAdvance: 0 },
    ])
  })

  // A preparation step for `openTab`: a parent of the first student, 安安, has asked for leave
  // before the tab opens.
  const withLeave = (service: Service, { hour, students }: Sample) =>
    askForLeave(service, { place: `${hour.id}/${students[0].id}`, reason: '感冒了' })

  test("a decision on a parent's leave keeps the other marks, and a refused one its sheet", async () => {
    const app = await openTab(['attendance_tag'], withLeave)
    await app.mark('贝贝', '出勤')
    await app.tap('家长请假')
    app.service.refuseNext('/jiaowu/updateKaoQin', '不行')
    // This decision is refused. After the prompt is confirmed the sheet is still open, and the
    // same button works the second time.
    await app.tap('设为请假（不扣课时）')
    await app.tap('确定')
    await app.tap('设为请假（不扣课时）')
    // The leave is stored at once by its own request; the mark of 贝贝 is still unsent, so
    // submission stays on offer.
    expect(app.marks()).toEqual(['请假', '出勤', undefined])
    expect(app.text()).toContain('提交记录')
    expect(app.text()).not.toContain('事由')
  })

  test('a leave that is still open the next morning is decided for its own lesson', async () => {
    const app = await openTab(['attendance_tag'], withLeave)
    await app.tap('家长请假')
    // Midnight passes with the sheet open, and the strip moves on to Thursday's lesson underneath.
    // The decision must still carry the id of the class hour it was opened for.
    await app.sleepUntil('2026/12/17 08:00')
    await app.tap('设为请假（不扣课时）')
    expect([openPrompts.length, app.current()]).toEqual([0, expect.stringContaining('周二四创意美术班')])
    expect(app.sent('/jiaowu/updateKaoQin')).toMatchObject([{ classhourId: app.hour.id, state: '请假' }])
  })

  test('an absence that is settled only on the day of the next lesson is not marked there', async () => {
    const app = await openTab(['attendance_tag'])
    await app.mark('贝贝', '缺勤')
    // The clock now stands within the next lesson of the same class, with the same students. The
    // pending answer belongs to the earlier class hour, so it must not appear on the new rows.
    await app.sleepUntil('2026/12/23 10:30')
    await app.tap('请假(不扣课时)')
    expect([app.current(), ...app.marks()]).toEqual(['国画一班今天 周三10:00-11:00', undefined, undefined, undefined])
  })

  test('without the rights a leave is only shown, and nobody is added', async () => {
    const app = await openTab([], withLeave)
    await app.tap('家长请假')
    expect(app.text()).toContain('事由：感冒了')
    expect(app.text()).not.toMatch(/设为请假|添加/)
    await app.tap('安安')
    expect([app.screen(), app.inputs()]).toEqual(['TU42stustatus', { enrollId: app.students[0].id, tabindex: 3 }])
  })

  test('a teacher adds a student to his class hour once he has seen to which day it was moved', async () => {
    const app = await openTab(['change_classhour_tag'], ({ store }, { ownClass }) => {
      // 多多 needs a charge for the course of this class to be offered as someone who can be added.
      aCharge(store, { enrollId: aStudent(store, '多多').id, courseId: ownClass.courseId })
    })
    for (const text of ['添加', '临时加课']) await app.tap(text)
    await app.type('搜索学员姓名昵称、班级名称、课程名称', '多多')
    await app.tap('多多')
    // The lesson is moved after the student was picked. Confirming must not add 多多 to a day the
    // teacher has not seen; the new date is shown first, and then has to be confirmed.
    app.hour.date = '2026/12/17'
    for (const text of ['确定', '确定']) await app.tap(text)
    expect(app.text()).toContain('该课时（现为2026/12/17 周四 10:00-11:00）已有变化')
    for (const text of ['确定', '确定', '确定']) await app.tap(text)
    expect([app.screen(), app.text()]).toEqual(['my.REteach', expect.stringContaining('多多临时加课')])
  })

  test('a student who was added is there on the way back', async () => {
    const app = await openTab(['change_classhour_tag', 'jx_kexiao_tag'])
    await app.tap('添加')
    await app.tap('临时加课')
    const { id: classId, courseId } = app.ownClass
    expect(app.screen()).toBe('tempAddClasshour')
    expect(app.inputs()).toMatchObject({ classhourId: app.hour.id, classId, courseId })
    expect(app.text()).toContain('国画一班12/16 周三 10:00-11:00')
    const { store } = app.service
    // The mark is stored directly, in place of filling in the form, so that only the reload on the
    // way back can bring the new row.
    aMark(store, { classhourId: app.hour.id, enrollId: aStudent(store, '多多').id, label: '临时加课' })
    back()
    await app.settle()
    expect(app.rowOf('多多').textContent).toContain('临时加课')
    await app.tap('课时统计')
    expect([app.screen(), app.inputs()]).toEqual(['teacherClasshourCount', { isOwn: true }])
  })
})

describe('preparation', () => {
  test('the preview needs a theme, which is saved with the handout and shared with the summary', async () => {
    const app = await openTab()
    await app.tap('课前准备')
    await app.tap('编辑预告')
    expect(app.text()).toContain('请先填写主题!')
    await app.tap('确定')

    await app.tap('编辑讲义')
    await app.type('请输入讲义', '先画荷叶')
    // The first save is refused and its prompt confirmed; the handout typed before is still there
    // and is saved by the second tap.
    app.service.refuseNext('/classhour/setPerClasshour', '不行')
    await app.tap('保存')
    await app.tap('确定')
    await app.tap('保存')
    await app.tap('编辑主题')
    await app.tap('确定')
    expect(app.text()).toContain('请输入主题')
    await app.tap('确定')
    await app.type('主题', '荷花')
    await app.tap('确定')
    const classhourId = app.hour.id
    // The theme is sent together with the handout saved earlier. If it were sent alone, the
    // request would not carry the other text.
    expect(app.sent('/classhour/setPerClasshour').at(-1)).toEqual({ classhourId, theme: '荷花', content: '先画荷叶' })

    await app.tap('编辑预告')
    expect(app.inputs()).toEqual({
      classhourId,
      courseName: '国画一班',
      courseIco: '/course.png',
      theme: '荷花',
      date: '2026/12/16 10:00-11:00',
    })
    await app.back()
    expect(app.text()).toContain('先画荷叶')
    await app.tap('课后小结')
    expect(app.text()).toContain('荷花')
  })

  // The same steps run in the teaching tab and in the workspace, which store new files through
  // different requests.
  test.each(['教学', '教务'])(
    '%s: files are added, and removed by their links unless that is refused',
    async (place) => {
      const app = await openTab(['jiaowu_self_tag'])
      if (place === '教务') await app.go('jiaowuKaoQin', { id: app.ownClass.id, classhourid: app.hour.id })
      await app.tap('课前准备')
      nextCapture(app.service, 1, 1)
      await app.tap('添加文件')
      await app.tap('从本地相册选择')
      // Two pictures were captured, yet they go out together in one request.
      expect(app.sent(place === '教学' ? '/classhourmedia/createPerMedia' : '/classhour/setPerClasshour')).toHaveLength(
        1,
      )
      const files = () => app.service.store.classHourFiles.where('classhourId', app.hour.id)
      const [first] = files()

      app.service.refuseNext('/classhourmedia/delete', '不行')
      // The last tap closes the prompt of the refusal. Both tiles must still be there, since
      // nothing was removed in the store.
      for (const text of ['删除', '确定', '确定']) await app.tap(text)
      expect(document.querySelectorAll('.media-tile')).toHaveLength(2)
      for (const text of ['删除', '确定']) await app.tap(text)
      expect(document.querySelectorAll('.media-tile')).toHaveLength(1)
      expect(files()).toEqual([first])
    },
  )

  test.each(['教学', '教务'])('%s: a new file leaves those of colleagues as they are by now', async (place) => {
    const app = await openTab(['jiaowu_self_tag'])
    const { classHourFiles, medias } = app.service.store
    const aFile = (key: string) => {
      const file = { mediaType: 1, fileName: key, key, isDisabled: false, orgId: app.teacher.orgId } as const
      return classHourFiles.add({ classhourId: app.hour.id, mediaId: medias.add(file).id })
    }
    const [kept, removed] = [aFile('kept.jpg'), aFile('removed.jpg')]
    if (place === '教务') await app.go('jiaowuKaoQin', { id: app.ownClass.id, classhourid: app.hour.id })
    await app.tap('课前准备')
    // A colleague removes one file and adds another after the tab has loaded, so the list on
    // screen is out of date when the new picture is saved.
    classHourFiles.remove(removed.id)
    const added = aFile('added.jpg')
    nextCapture(app.service, 1)
    await app.tap('添加文件')
    await app.tap('从本地相册选择')
    const files = classHourFiles.where('classhourId', app.hour.id).map(({ mediaId }) => mediaId)
    expect(files.sort()).toEqual([kept.mediaId, added.mediaId, [...medias].at(-1)!.id])
    const [sent] = app.sent(place === '教学' ? '/classhourmedia/createPerMedia' : '/classhour/setPerClasshour')
    // Files already linked are sent with the ids of their links, and the new one without. The
    // removed file must not reappear, nor the colleague's new one be lost. The two requests name
    // the list differently, hence the fallback.
    expect((sent.media ?? sent.medias).map(({ delId }: any) => delId)).toEqual([kept.id, added.id, undefined])
  })

  test('a text opens as it is stored by now, and what a colleague stores meanwhile is shown first', async () => {
    const app = await openTab()
    await app.tap('课后小结')
    // The note changes after the summary was loaded, so the editor can show it only by reading it
    // again when it opens.
    app.hour.notes = '安安要带毛笔'
    await app.tap('编辑笔记')
    expect(app.text()).toContain('安安要带毛笔')
    // A second change arrives while the editor is open. The first save must stop and show it; only
    // the save after that, with both texts merged by hand, reaches the store.
    app.hour.notes = '安安要带毛笔，贝贝要带墨'
    await app.type('请输入课后笔记', '安安要带毛笔和纸')
    await app.tap('保存')
    expect(app.text()).toContain('课后笔记已被修改为： 安安要带毛笔，贝贝要带墨 请核对后再提交。')
    await app.tap('确定')
    await app.type('请输入课后笔记', '安安要带毛笔和纸，贝贝要带墨')
    await app.tap('保存')
    expect(app.hour.notes).toBe('安安要带毛笔和纸，贝贝要带墨')
  })

  test('files that were refused stay, to be removed or saved again', async () => {
    const app = await openTab()
    await app.tap('课前准备')
    nextCapture(app.service, 1, 1)
    app.service.refuseNext('/classhourmedia/createPerMedia', '请稍后再试')
    for (const text of ['添加文件', '从本地相册选择', '确定']) await app.tap(text)
    expect(app.text()).toContain('2个文件尚未保存')
    // One of the two unsaved files is removed and the other is saved on the second try, so the
    // store ends up with a single file.
    for (const text of ['删除', '确定', '重新保存']) await app.tap(text)
    expect(app.service.store.classHourFiles.where('classhourId', app.hour.id)).toHaveLength(1)
    expect(document.querySelectorAll('.media-tile')).toHaveLength(1)
    expect(app.text()).not.toContain('尚未保存')
  })

  test('files that are stored are shown, and can be removed, though they can not be loaded after it', async () => {
    const app = await openTab()
    await app.tap('课前准备')
    nextCapture(app.service, 1, 1)
    const answer = app.service.answer.bind(app.service)
    app.service.answer = (path, ...sent) => {
      // The loading is cut only once the files are being stored, so that the earlier loading of
      // the page is not affected.
      if (path === '/classhourmedia/createPerMedia') app.service.cutNext('/classhour/getPerClasshour')
      return answer(path, ...sent)
    }
    for (const text of ['添加文件', '从本地相册选择']) await app.tap(text)
    expect(app.text()).toContain('页面加载失败')
    expect(app.text()).not.toContain('尚未保存')
    // The files come from the successful save and not from the reload that failed, and they can be
    // removed all the same.
    expect(document.querySelectorAll('.media-tile')).toHaveLength(2)
    for (const text of ['删除', '确定']) await app.tap(text)
    expect(app.service.store.classHourFiles.where('classhourId', app.hour.id)).toHaveLength(1)
  })

  test('an attached lesson shows the files it has, opens unless expired, and is taken off in the workspace', async () => {
    const app = await openTab(['jiaowu_self_tag'], ({ store }, { teacher }) => {
      store.orgs.get(teacher.orgId)!.coursewareTeacherIds = [teacher.id]
    })
    const lessonInfo = {
      id: 1,
      courseId: 2,
      img: '',
      name: '第一讲',
      teachingPlanNum: 4,
      coursewareNum: 0,
      videoNum: 41,
    }
    const attached = { lessonInfo, isExpire: true, isHeadquartersCourse: true }
    const answer = app.service.answer.bind(app.service)
    // One object is returned for each loading, so changing `attached` later changes what the
    // service says next. Other paths go to the real service.
    vi.spyOn(app.service, 'answer').mockImplementation(async (path, ...rest) =>
      path === '/classhour/getPerClasshour' ? { status: 200, body: attached } : answer(path, ...rest),
    )
    await app.tap('课前准备')
    // Lesson plans and videos are listed with their numbers; the courseware, of which there are 0,
    // is left out.
    expect(app.text()).toContain('第一讲教案4视频41')
    await app.tap('查看')
    expect(app.text()).toContain('您的授权已到期！')
    await app.tap('确定')

    attached.isExpire = false
    await app.go('jiaowuKaoQin', { id: app.ownClass.id, classhourid: app.hour.id })
    for (const text of ['课前准备', '取消/更换课件', '取消课件']) await app.tap(text)
    expect(app.sent('/headquarters/setClasshourHeadquartersLesson')).toMatchObject([{ courseId: '', lessonId: '' }])
    // The replaced answer still contains the lesson, so the screen has to drop it because the
    // removal succeeded, not because a new reply lacks it.
    expect(app.text()).not.toContain('第一讲')
    await app.tap('分配课件')
    expect([app.screen(), app.inputs()]).toEqual(['headquartersSetLesson', { classhourId: app.hour.id }])
  })
})

describe('summary', () => {
  test('before attendance there is no class message, but notes can be kept', async () => {
    const app = await openTab()
    await app.tap('课后小结')
    // Nobody has been marked yet, so there is no student to comment on and no batch button.
    expect(app.text()).not.toContain('批量点评')
    await app.tap('班级群发')
    expect(app.text()).toContain('请先完成该课时的课中考勤，再使用班级群发功能!')
    await app.tap('确定')
    await app.tap('编辑笔记')
    await app.type('请输入课后笔记', '下次带毛笔')
    await app.tap('保存')
    expect(app.hour.notes).toBe('下次带毛笔')
    expect(app.text()).toContain('编辑笔记下次带毛笔')
  })

  test('the batch comment cannot choose a student who got a comment since the rows were loaded', async () => {
    const app = await openTab([], ({ store }, { hour, students }) => {
      for (const { id } of students.slice(0, 2)) aMark(store, { classhourId: hour.id, enrollId: id })
    })
    await app.tap('课后小结')
    // The work is stored behind the rows already on screen. Choosing all must follow the fresh
    // state, which leaves 贝贝 alone.
    aWork(app.service.store, { classhourId: app.hour.id, enrollId: app.students[0].id, text: '好' })
    await app.tap('批量点评')
    await app.tap('全选')
    await app.tap('下一步')
    expect(app.text()).toContain('贝贝')
    expect(app.text()).not.toContain('安安')
  })

  test('leads to works and homework, and shows on the way back what was done there', async () => {
    const app = await openTab([], ({ store }, { hour, students }) => {
      for (const { id } of students.slice(0, 2)) aMark(store, { classhourId: hour.id, enrollId: id })
      aWork(store, { classhourId: hour.id, enrollId: students[0].id, text: '好', isDraft: true })
    })
    const { store } = app.service
    const classhourId = app.hour.id
    await app.tap('课后小结')
    // A draft counts as commented and is labelled as a draft as well, so 贝贝 is the one still open.
    expect(app.text()).toMatch(/批量点评安安草稿已点评作品:0贝贝未点评作品:0课后作业/)
    await app.tap('未点评')
    expect([app.screen(), app.inputs()]).toEqual([
      'GU611evateach',
      { classhourId, stuId: app.students[1].stuId, type: 1 },
    ])
    const post = {
      classhourId,
      orgTeacherId: app.teacher.id,
      savedAt: 0,
      text: '好',
      medias: [[...store.medias][0].id],
    }
    // The work and the homework are stored directly, as if they had been made on the screen that
    // was just opened.
    aWork(store, { ...post, enrollId: app.students[1].id })
    store.homework.add({ ...post, deadline: 0 })
    back()
    await app.settle()
    expect(app.text()).toContain('贝贝已点评作品:1课后作业 已发布')
    expect(app.text()).not.toContain('批量点评')
    // The way back refreshes the students and the homework, but the lesson strip is not asked for
    // a second time.
    expect(app.sent('/classhour/getJiaoxueScrollList')).toHaveLength(1)
    await app.tap('课后作业')
    await app.tap('查看学员作业(已上传0)')
    expect([app.screen(), app.inputs()]).toEqual(['zuoyeInfo', { classhourId }])
  })
})
