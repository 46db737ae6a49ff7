/*
 * Drives the class screen in an opened app with a test service behind it, and checks the shown
 * text, the stored records and the requests sent. `openClass` seeds one class and two neighbours
 * that can clash with it, opens the screen and returns the app with a few shortcuts. A test then
 * acts as the user by tapping, or as a colleague by changing the store behind the screen's back.
 * Steps within a test build on one another, since open dialogs and earlier saves carry over.
 */
import { expect, test } from 'vitest'
import type { Class } from '#service/records'
import type { Service } from '#service/service'
import type { ClassRow } from '@/records/classInfo'
import { keptLists } from '@/service/classes/keptLists'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'
import { aCharge, aClass, aClassHour, aClassStudent, aCourse, aMark, aStudent } from '../../../test/schools/builders'

/** A Tuesday. */
const now = new Date(2026, 8, 1)

interface Options {
  as?: 'headmaster' | 'teaching'
  given?: Partial<Class>
  /**
   * Runs after the three classes and their class hours are in the store, so it can alter them or
   * add students, charges and marks.
   */
  prepare?: (service: Service, ownClass: Class) => void
}

/** A class of four Saturdays in the print room, which another class has on Sundays. */
async function openClass({ as = 'headmaster', given, prepare }: Options = {}) {
  // Assigned inside the `prepare` callback, which the type checker can't follow, hence the `!`; it
  // may be read only after `openApp` has resolved.
  let ownClass!: Class
  let courseId = 0
  const app = await openApp('blank', {
    as,
    now,
    prepare(service) {
      const { store } = service
      const { id: orgId } = [...store.orgs][0]
      const rooms = ['版画工坊', '拓印室'].map((name) =>
        store.rooms.add({ orgId, name, personLimit: 12, detailInfo: '' }),
      )
      courseId = aCourse(store, { name: '版画研习' }).id
      const [mainTeachId, pkTeachId] = store.orgTeachers.where('orgId', orgId).map(({ id }) => id)
      const common = { courseId, mainTeachId }
      // `given` is spread last, so a test can override any of the defaults before it.
      ownClass = aClass(store, { ...common, pkTeachId, name: '周六版画班', roomId: rooms[0].id, ...given })
      for (const day of ['05', '12', '19', '26']) aClassHour(store, { classId: ownClass.id, date: `2026/09/${day}` })
      // Same room as the own class but on Sundays, so a clash arises only when the own class moves
      // to Sunday.
      const sunday = { courseTimes: [{ week: ['日'], startTime: '09:00', endTime: '10:00' }] }
      const other = aClass(store, { ...common, ...sunday, name: '周日版画班', roomId: rooms[0].id })
      for (const day of ['06', '13']) aClassHour(store, { classId: other.id, date: `2026/09/${day}` })
      // The other room is taken on 2026/09/12, one of the own class's Saturdays, so switching to
      // that room clashes.
      const third = aClass(store, { ...common, name: '周六拓印班', roomId: rooms[1].id })
      aClassHour(store, { classId: third.id, date: '2026/09/12' })
      prepare?.(service, ownClass)
    },
  })
  // The row starts with nothing but its id; whatever else a test finds in it later was put there
  // by a renewal of the list.
  keptLists.classList = [{ id: ownClass.id } as ClassRow]
  await app.go('updateClass', { classId: ownClass.id })
  const { store } = app.service
  return {
    ...app,
    store,
    courseId,
    classId: ownClass.id,
    // Looks the class up anew at each call, so it follows later saves; after a deletion it gives
    // undefined despite the `!`.
    stored: () => store.classes.get(ownClass.id)!,
    // Leaves out the writes of `age` by which `refresh` renews the list's row, and the mere checks
    // of a venue. A real change of the age range is left out too, so that one is looked up with
    // `app.sent`.
    saved: () => app.sent('/jiaowu/updateClass').filter(({ age, checkClassroom }) => !age && !checkClassroom),
  }
}

test('each field is saved by itself; what is refused is told, and the stored value stays', async () => {
  const app = await openClass()
  await app.tap('班级名称')
  // Three times five characters plus one makes 16, one over the limit of 15; a lone space counts
  // as no name; the last name belongs to the Sunday class.
  for (const [typed, problem] of [
    ['周六版画班周六版画班周六版画班一', '输入范围为15字,请重新输入'],
    [' ', '请输入班级名称'],
    ['周日版画班', '在开班日期内存在同名的班级，请重新设置班级名称或开班日期。'],
  ]) {
    await app.type('班级名称', typed)
    await app.tap('确定')
    expect(app.text()).toContain(problem)
    // The name clash has its own button, and after each refusal the editor must still be open for
    // the next round.
    await app.tap(problem.includes('同名') ? '重新设置' : '确定')
    expect(app.text()).toContain('班级名称修改')
  }
  await app.type('班级名称', '周六版画提高班')
  await app.tap('确定')
  expect(app.text()).not.toContain('班级名称修改')
  expect(app.text()).toContain('周六版画提高班')
  // The row in the kept list is renewed from the reply to the save, with its class time written
  // out as text.
  expect(keptLists).toMatchObject({ classList: [{ name: '周六版画提高班', classTime: ['09:00-10:00        周六'] }] })

  await app.tap('满班人数')
  // 1000 is above 999, and an emptied field becomes 0 through `Number('')`, so it gets the message
  // about being greater than 0.
  for (const [typed, problem] of [
    ['1000', '满班人数不能超过999次'],
    ['', '满班人数必须大于0'],
  ]) {
    await app.type('满班人数', typed)
    await app.tap('确定')
    expect(app.text()).toContain(problem)
    await app.tap('确定')
  }
  // Refuses just the next such call, so it is set right before the tap that sends it.
  app.service.refuseNext('/jiaowu/updateClass', '服务繁忙')
  await app.type('满班人数', '999')
  await app.tap('确定')
  expect(app.text()).toContain('服务繁忙')
  await app.tap('确定')
  // The row behind the editor still shows no number, while the editor keeps the typed 999; the
  // next tap sends it without typing again.
  expect(app.text()).toContain('满班人数请选择')
  await app.tap('确定')
  expect(app.text(), 'the refused number was kept').toContain('满班人数999')

  await app.tap('适龄范围')
  // Only the lower wheel is turned, so the upper age of 12 goes along unchanged.
  await app.turn('最小年龄', '5')
  await app.tap('确认')
  expect(app.sent('/jiaowu/updateClass').at(-1)).toMatchObject({ age: ['5', '12'] })

  const isOpen = () => app.find('是否开放给家长和老师').getAttribute('aria-checked')
  await app.tap('是否开放给家长和老师')
  await app.tap('取消')
  // Closing the class to parents needs a confirmation; the last save is still the one before the
  // switch was touched.
  expect(app.saved().at(-1), 'nothing is sent').not.toHaveProperty('isOpen')
  expect(isOpen()).toBe('true')
  app.service.cutNext('/jiaowu/updateClass')
  // The first round meets the cut connection, so the switch stays on; the second round gets
  // through and turns it off.
  for (const expected of ['true', 'false']) {
    await app.tap('是否开放给家长和老师')
    await app.tap('确定')
    expect(isOpen()).toBe(expected)
  }
  expect(app.stored()).toMatchObject({ name: '周六版画提高班', fullClassNum: 999, isOpen: false })
})

// Editing takes the tag for all classes, or the tag for own classes together with teaching this
// one; teaching alone isn't enough.
test.each([
  { who: 'holds every class', tags: ['jiaowu_all_tag'], canEdit: true },
  { who: 'is an alternate', tags: ['jiaowu_self_tag'], teaches: true, canEdit: true },
  { who: "doesn't teach the class", tags: ['jiaowu_self_tag'], canEdit: false },
  { who: 'only teaches', tags: ['jiaoxue_tag'], teaches: true, canEdit: false },
])('whoever $who can edit: $canEdit', async ({ tags, teaches, canEdit }) => {
  const app = await openClass({
    as: 'teaching',
    prepare({ store }, ownClass) {
      const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
      teacher.tags = tags
      // The assistant is cleared so that the teacher's tie to the class rests on the list of
      // alternates alone; a row without `teaches` gets an empty list.
      Object.assign(ownClass, { pkTeachId: undefined, bxTeachId: teaches ? [teacher.id] : [] })
    },
  })
  expect(app.text()).toContain('周六版画班')
  expect(app.text().includes('删除班级')).toBe(canEdit)
  expect(app.text().includes('调整课时')).toBe(canEdit)
  await app.tap('班级名称')
  expect(app.text().includes('班级名称修改')).toBe(canEdit)
})

test('the service keeps the schedule in agreement, and the user decides about clashes', async () => {
  const app = await openClass({
    prepare: (_, ownClass) => {
      // 2026/10/04 is a Sunday, and 09:30 to 11:00 overlaps the weekly 09:00 to 10:00, so this
      // clashes once the class moves to Sundays.
      ownClass.makeupTimes = [{ date: '2026/10/04', startTime: '09:30', endTime: '11:00' }]
    },
  })
  const type = async (count: string) => {
    await app.tap('上课次数')
    await app.type('上课次数', count)
    await app.tap('确定')
  }
  // Four Saturdays end on 09/26; a fifth lesson falls on 10/03, which becomes the new end date.
  await type('5')
  expect(app.text()).toContain('结束日期已自动变更为2026/10/03')
  expect(app.text(), 'the typed number is no news').not.toContain('上课次数已自动变更')
  await app.tap('确定')
  expect(app.text()).toContain('2026/10/03')

  const toSundays = async () => {
    await app.tap('上课时间')
    await app.tap('星 期')
    await app.tap('周六')
    await app.tap('周日')
    await app.tap('确定')
    await app.tap('保存')
    // The Sunday class has the same room on 09/06 and 09/13, so saving has to ask first.
    expect(app.text()).toContain('版画工坊在该上课时间段内已存在其他班级周日版画班，请重新设置上课时间或上课场地。')
  }
  await toSundays()
  await app.tap('重新设置')
  expect(app.screen(), 'to be set anew').toBe('timetable')
  // Leaving the timetable after the refused clash must keep the stored Saturdays.
  await app.back()
  expect(app.text()).toContain('周六 09:00-10:00')
  await toSundays()
  await app.tap('忽略')
  // The class began on Saturday 09/05, and the first Sunday after that is 09/06.
  expect(app.text()).toContain('开班日期已自动变更为2026/09/06')
  expect(app.text()).toContain('上课时间与集中补课时间冲突，请重新设置集中补课时间。')
  await app.tap('确定')
  expect(app.text()).toContain('周日 09:00-10:00')
  // Five lessons stay five: the Saturdays 09/05 to 10/03 become the Sundays 09/06 to 10/04.
  expect(app.store.classHours.where('classId', app.classId).map(({ date }) => date.slice(5))).toEqual([
    '09/06',
    '09/13',
    '09/20',
    '09/27',
    '10/04',
  ])

  await app.tap('上课时间')
  await app.tap('星 期')
  await app.tap('周一')
  await app.tap('确定')
  await app.tap('取消')
  expect(app.text(), 'cancelled').toContain('周日 09:00-10:00')
})

test("a colleague's weekly times stay, and what is confirmed unchanged isn't sent", async () => {
  const app = await openClass({ given: { endDate: '2026/09/26' } })
  const thursday = { week: ['四'], startTime: '17:00', endTime: '18:00' }
  await app.tap('上课时间')
  // Stands for a colleague who adds a slot while the timetable is open; the screen still holds
  // Saturday alone.
  app.stored().courseTimes = [...app.stored().courseTimes, thursday]
  await app.tap('保存')
  // Each value is confirmed as it stands. `store` compares it with what the screen shows and
  // returns before any request.
  for (const text of ['结束日期', '确认', '上课次数', '确定']) await app.tap(text)
  expect(app.sent('/jiaowu/classUpdateLink')).toEqual([])

  // The user turned Saturday into Friday, and the store holds Saturday and Thursday. Laying the
  // edit on the stored slots gives Friday and Thursday, where sending the screen's own list would
  // lose Thursday.
  for (const text of ['上课时间', '星 期', '周六', '周五', '确定', '保存', '确定']) await app.tap(text)
  expect(app.stored().courseTimes).toEqual([{ week: ['五'], startTime: '09:00', endTime: '10:00' }, thursday])
  expect(app.text()).toContain('周四 17:00-18:00')
})

test('nobody leaves a class, or loses it, who joined it unseen', async () => {
  // Writes to the store directly, with no announcement, so the screen doesn't learn of it. It
  // reads `app`, declared below, and may run only once that is set.
  const joinedBy = (name: string) => {
    const { store } = app
    aClassStudent(store, { classId: app.classId, enrollId: aStudent(store, name).id, joinDate: '2026/08/01' })
  }
  const app = await openClass({
    prepare: ({ store }, { id: classId }) => aClassStudent(store, { classId, enrollId: aStudent(store, '阿一').id }),
  })
  await app.tap('全部移除')
  // The student joins while the question is open, so the confirmed list is out of date when the
  // answer comes.
  joinedBy('阿二')
  await app.tap('确定')
  expect(app.text()).toContain('班级学员（新增阿二）已有变化，请核对后再操作。')
  await app.tap('确定')
  // The screen was never left, so the newcomer is taken for a colleague's and no success message
  // appears.
  expect(app.text()).not.toContain('添加成功')

  await app.tap('删除班级')
  // The count has caught up with 阿一 and 阿二; the third joins behind this second question.
  expect(app.text()).toContain('班级内有2名学员。')
  joinedBy('阿三')
  await app.tap('确定')
  expect(app.text()).toContain('班级学员（新增阿三）已有变化')
  expect(app.stored()).toBeDefined()
})

test('a class that a new end date closes says so once', async () => {
  const app = await openClass({
    given: { startDate: '2026/08/22', endDate: '2026/09/26' },
    // Two August lessons precede the four in September. With an end date of 08/29 two remain, and
    // as today is 09/01 the class is over.
    prepare({ store }, { id: classId }) {
      const { id: classhourId } = aClassHour(store, { classId, date: '2026/08/22' })
      aClassHour(store, { classId, date: '2026/08/29' })
      aMark(store, { classhourId })
    },
  })
  await app.tap('结束日期')
  await app.tap('08月')
  await app.tap('29日')
  await app.tap('确认')
  expect(app.text()).toContain('上课次数已自动变更为2次')
  await app.tap('确定')
  expect(app.text()).toContain('该班级状态已变更为“已结束”')
  await app.tap('我知道了')
  expect(app.text()).toContain('上课次数2次')
  expect(app.text(), 'nobody comes into an ended class').not.toContain('添加')
  // The notice is tied to the step from running to over, so the reads that follow must not bring
  // it back.
  expect(app.text()).not.toContain('我知道了')
})

test('pickers change only what they answer, and only this screen takes their answer', async () => {
  const app = await openClass()
  for (const row of ['所属课程', '助教老师(选填)']) {
    await app.tap(row)
    await app.back()
  }
  // Backing out of a picker gives no answer, which must differ from an answer that clears the
  // teacher.
  expect(app.saved()).toEqual([])

  await app.tap('主课老师')
  expect(app.text()).not.toContain('清空')
  await app.back()
  await app.tap('助教老师(选填)')
  await app.tap('清空')
  // The request says -1 for no assistant, while the store then holds no id at all.
  expect(app.saved().at(-1)).toMatchObject({ pkTeachId: -1 })
  expect(app.stored().pkTeachId).toBeUndefined()

  await app.tap('备选老师(选填)')
  // The main teacher is handed over as one to leave out, so he can't be picked as an alternate.
  expect(app.inputs()).toMatchObject({ type: 3, deleteTeacherIdList: [app.stored().mainTeachId] })
  const teachers = [...app.store.orgTeachers].slice(2, 4)
  await app.answer(
    'selectTeachCommon',
    teachers.map(({ id, aliasname }) => ({ orgTeacherId: id, aliasname })),
  )
  expect(app.text()).toContain(teachers.map(({ name }) => name).join('、'))

  await app.tap('所属课程')
  await app.tap('创意美术')
  // The note about the new rules appears only after the course has been saved.
  expect(app.text()).toContain('修改此项后，将按照新规则进行考勤，但不影响已生成的考勤记录。')
  expect(app.store.courses.get(app.stored().courseId)!.name).toBe('创意美术')
})

test('the main teacher is never saved as an alternate', async () => {
  const app = await openClass()
  const [main, other] = ['苏婉', '罗晨'].map((name) => app.store.orgTeachers.find((each) => each.name === name)!)
  const pickTeachers = async (row: string, last: string) => {
    await app.tap(row)
    await app.tap(last)
  }
  // Written behind the screen's back. Saving the main teacher reads the class again, so the
  // clean-up that follows sees these alternates and drops him.
  app.stored().bxTeachId = [main.id, other.id]
  await pickTeachers('主课老师', main.name)
  expect(app.stored()).toMatchObject({ mainTeachId: main.id, bxTeachId: [other.id] })

  // So it may have been stored elsewhere.
  app.stored().bxTeachId = [main.id, other.id]
  // Clearing the assistant is here to make the screen read the class again, so that the
  // alternates' picker opens with the stored list.
  await pickTeachers('助教老师(选填)', '清空')
  await pickTeachers('备选老师(选填)', '确定')
  expect(app.stored().bxTeachId).toEqual([other.id])
})

test('a venue that another class has stays unchosen unless the user ignores it', async () => {
  const app = await openClass()
  await app.tap('上课场地')
  await app.tap('拓印室')
  expect(app.text()).toContain('拓印室在该上课时间段内已存在其他班级周六拓印班')
  await app.tap('重新设置')
  // Choosing anew keeps the sheet of venues open, and nothing has been saved so far.
  expect(app.text()).toContain('选择场地')
  expect(app.saved()).toEqual([])
  app.service.refuseNext('/jiaowu/updateClass', '服务繁忙')
  // The refusal also leaves the sheet open, so the same venue can be tapped again afterwards.
  await app.tap('拓印室')
  expect(app.text()).toContain('服务繁忙')
  await app.tap('确定')
  await app.tap('拓印室')
  await app.tap('忽略')
  expect(app.text()).not.toContain('选择场地')
  expect(app.text()).toContain('拓印室')
  const [first] = app.store.classHours.where('classId', app.classId)
  // The class hour must move to the new room too, not just the class.
  expect(app.store.rooms.get(first.roomId)!.name, 'with its lessons').toBe('拓印室')
})

test('looking at a student saves nothing', async () => {
  const app = await openClass({
    prepare: ({ store }, { id: classId }) => aClassStudent(store, { classId, enrollId: aStudent(store, '阿一').id }),
  })
  await app.tap('阿一')
  expect(app.screen()).toBe('TU42stustatus')
  await app.back()
  expect(app.text()).toContain('班级学员 1人')
  // Checks every request, not `saved()`, because the write of `age` after a refresh would count as
  // saving here.
  expect(app.sent('/jiaowu/updateClass')).toEqual([])
})

test('students come in with their charges and go again', async () => {
  const app = await openClass({
    prepare({ store }, { id: classId, courseId }) {
      // All three have a charge for the course, but 阿三 is not in the class and so can be added.
      for (const [name, isInClass] of [
        ['阿一', true],
        ['阿二', true],
        ['阿三', false],
      ] as const) {
        const { id: enrollId } = aStudent(store, name)
        const { id: chargeId } = aCharge(store, { enrollId, courseId })
        if (isInClass) aClassStudent(store, { classId, enrollId, chargeId })
      }
    },
  })
  const add = async () => {
    await app.tap('添加')
    await app.tap('老学员直接分班（用已有费用）')
  }
  expect(app.text()).toContain('班级学员 2人')
  await add()
  await app.back()
  expect(app.text(), 'left without a choice').toContain('班级学员 2人')
  await add()
  await app.tap('阿三')
  // The student is added, but the read that follows fails. The old count of 2 must vanish, and the
  // success message has to wait for the retry.
  app.service.cutNext('/jiaowu/getClass')
  await app.tap('确认')
  expect(app.text(), 'nothing that is no longer so').not.toContain('班级学员 2人')
  await app.tap('重试')
  expect(app.text()).toContain('添加成功，学员自今日起加入班级')
  await app.tap('我知道了')
  expect(app.text()).toContain('班级学员 3人')
  expect(keptLists.classList![0]).toMatchObject({ stuNum: 3 })

  await app.tap('移除')
  // After the refusal the removal mode is still on, so 阿一 can be tapped again at once.
  app.service.refuseNext('/classstudent/deletebyclassidandstuid', '该学员有未处理的请假')
  await app.tap('移除阿一')
  expect(app.text()).toContain('确认将阿一小朋友从本班级中删除?')
  await app.tap('确定')
  expect(app.text()).toContain('该学员有未处理的请假')
  await app.tap('确定')
  await app.tap('移除阿一')
  await app.tap('确定')
  expect(app.text()).toContain('班级学员 2人')
  expect(app.text(), 'removal ends').toContain('添加')
  await app.tap('全部移除')
  await app.tap('确定')
  expect(app.text()).toContain('班级学员 0人')
  // With no students left there is nobody to remove, so the button goes.
  expect(app.text()).not.toContain('移除')
})

test('what other screens have changed is shown, and another class is another screen', async () => {
  const app = await openClass()
  await app.tap('调整课时')
  expect(app.screen()).toBe('ACHClassHour')
  expect(app.inputs().classId).toBe(app.classId)
  const [hour] = app.store.classHours.where('classId', app.classId)
  // Changes the store as the other screen would; the announcement is what makes this screen read
  // the class again.
  hour.state = '已删除'
  announce('classHours')
  await app.back()
  expect(app.text()).toContain('上课次数3次')
  expect(keptLists.classList![0]).toMatchObject({ courseNum: 3 })

  await app.tap('调整课时')
  await app.back()
  // The one request comes from the first visit, after the announcement. The second visit announced
  // nothing and adds none.
  expect(app.sent('/jiaowu/updateClass'), 'a mere look saves nothing').toHaveLength(1)

  await app.tap('调整课时')
  await app.go('updateClass', { classId: app.store.classes.find(({ name }) => name === '周日版画班')!.id })
  expect(app.text()).toContain('周日版画班')
  expect(app.text()).not.toContain('周六版画班')
  // The first step back leaves the Sunday class for the class hour screen, the second reaches the
  // Saturday class again.
  await app.back()
  await app.back()
  expect(app.text()).toContain('周六版画班')
})

test('a class with attendance stays; another goes, and the caller is shown again', async () => {
  const app = await openClass({
    prepare({ store }, { id }) {
      const [hour] = store.classHours.where('classId', id)
      aMark(store, { classhourId: hour.id })
    },
  })
  await app.tap('删除班级')
  expect(app.text()).toContain('该班级已有学员考勤记录，不可删除')
  await app.tap('确定')
  // Iterates over a copy, because the loop removes from the same table.
  for (const mark of [...app.store.studentAttendance]) app.store.studentAttendance.remove(mark.id)
  await app.back()
  expect(app.screen()).toBe('blank')

  await app.go('updateClass', { classId: app.classId })
  await app.tap('删除班级')
  expect(app.text()).toContain('您是否确认删除周六版画班班？')
  await app.tap('确定')
  expect([app.screen(), app.text()], 'the class is asked for no more').toEqual(['blank', ''])
  expect(keptLists.classList).not.toContainEqual(expect.objectContaining({ id: app.classId }))
  expect(app.stored()).toBeUndefined()
})

test('a class that a colleague deletes meanwhile is left, with the editor that lies over it', async () => {
  const app = await openClass()
  await app.tap('班级名称')
  // Deletes the class through the service with the current ticket, past the app, so the screen
  // still believes that it exists.
  await app.service.answer('/classes/deleteclassbyclassid', { id: app.classId }, getLogin.ticket)
  await app.type('班级名称', '周六版画提高班')
  await app.tap('确定')
  expect(app.text()).toContain('该班级已被删除')
  await app.tap('确定')
  // Both the name editor and the class screen must be gone, since neither has a class to work on.
  expect([app.screen(), app.text()]).toEqual(['blank', ''])
})
