/*
 * Plays the intake of students and the recording of course intents through the running app, then
 * checks the screen, the requests sent and the stored tables. Most tests share a path: takeIn
 * fills the first step, tapAll walks through course and status, and fillCharge completes a
 * payment. Several make the service refuse or break off a request and save again, to show that a
 * retry goes on from what was already stored instead of storing it twice.
 */
import { expect, test, vi } from 'vitest'
import { stageOf } from '#service/rules/recruitment/leads'
import * as camera from '@/plugins/camera'
import * as upload from '@/service/media/upload'
import { noteWrite } from '@/service/remote/unanswered'
import type { openApp } from '../../../test/app/openApp'
import { aClass, aClassHour, aCourse } from '../../../test/schools/builders'
import { openFeeSchool } from '../../../test/schools/feeSchool'

type App = Awaited<ReturnType<typeof openApp>>

/**
 * Taps strictly in turn, since one tap may open the sheet or screen that holds the next text.
 */
async function tapAll(app: App, ...texts: string[]) {
  for (const text of texts) await app.tap(text)
}

/**
 * The default name and phone are unknown to the school, so the first step lets them pass; tests of
 * its refusals hand in known ones.
 */
async function takeIn(app: App, name = '测新芽', phone = '13966660000') {
  await app.go('TU41stuinfoinput')
  await app.type('请输入家长手机号码', phone)
  await app.type('请输入学员姓名，限制5字', name)
  await app.tap('下一步 : 选择意向课程')
}

async function fillCharge(app: App) {
  // The price is 1000, so 1001 must be refused before 600 is accepted. Each test that pays through
  // this helper therefore checks the limit too and ends with 60,000 cents.
  await app.type('本次缴费', '1001')
  await app.tap('完成缴费')
  expect(app.text()).toContain('本次缴费金额不能大于总价')
  await app.tap('确定')
  await app.type('本次缴费', '600')
  await tapAll(app, '完成缴费', '确定')
}

test('a paid intake stores student, charge and class together, or none of them', async () => {
  const { app, store, classId, courseId } = await openFeeSchool()
  await takeIn(app)
  // Saving is tried before a charge exists, because 已缴费 requires one.
  await tapAll(app, '预选课程', '陶艺', '招生状态', '已缴费', '保存')
  expect(app.text()).toContain('请选择费用')
  await tapAll(app, '确定', '新增计费')
  // No parent name was typed, so the payer is the student's name plus the preset relationship 妈妈.
  expect(app.text()).toContain('测新芽妈妈')
  await fillCharge(app)

  // The row will claim the right course but carry the id of this class from another one, so the
  // mismatch does not show in the row itself.
  const other = store.classes.find((each) => each.courseId !== courseId)!
  const row = { className: '陶艺一班', courseId, classLogo: '', classAge: '', classTeacher: '', classTime: '' }
  // Equal sizes of these four tables before and after show that the refused save left nothing
  // behind.
  const counts = () => [store.students, store.parents, store.charges, store.cashFlow].map((table) => [...table].length)
  const before = counts()
  await app.tap('分配班级（选填）')
  await app.answer('TU44SelectClass', [{ ...row, classId: other.id }])
  await app.tap('保存')
  expect(app.text()).toContain('所选班级不属于该课程')
  expect(counts()).toEqual(before)

  await tapAll(app, '确定', '分配班级（选填）')
  await app.answer('TU44SelectClass', [{ ...row, classId }])
  await app.tap('保存')
  expect(app.screen()).toBe('TU4newInReadStudent')
  expect(app.text()).toContain('测新芽')
  // The refused attempt was sent as well, so the last request is the one to look at. The preset
  // sex 女 arrives as false, and the alias was copied from the name.
  expect(app.sent('/enroll/entryStu').at(-1)).toMatchObject({
    age: null,
    baseData: { studentInfo: { aliseName: '测新芽', sex: false, stuBirthday: '2020-12-16' } },
    dealDoneData: { enrollStatus: '已入学', stateInstruction: 'brp家长已全额缴费。brp分配班级：陶艺一班' },
  })
  // The charge is reached through the student's place in the class, which proves that the two are
  // linked.
  const [place] = store.classStudents.where('classId', classId)
  expect(store.charges.get(place.chargeId)).toMatchObject({ name: '陶艺费用', buyHours: 12, priceCents: 100_000 })
  // What flows in is the 600 paid, not the price of 1000.
  expect(store.cashFlow.where('chargeId', place.chargeId)).toMatchObject([{ cents: 60_000 }])
})

test('an intake sends only the status that is chosen last, and going back keeps the first step', async () => {
  const { app } = await openFeeSchool()
  await takeIn(app)
  // After 取消 the first step is passed again without typing, which works only if name and phone are
  // still there.
  await tapAll(app, '取消', '下一步 : 选择意向课程', '招生状态')
  expect(app.text()).toContain('请选择预选课程')
  await tapAll(app, '确定', '预选课程', '陶艺', '招生状态', '已缴费', '新增计费')
  await fillCharge(app)
  // The status changes after a charge was filled in, so the form holds leftovers of 已缴费 when it is
  // saved.
  await tapAll(app, '招生状态', '有意向', '保存')
  const [sent] = app.sent('/enroll/entryStu')
  expect(sent).toMatchObject({ interestedData: { stateInstruction: 'brp意愿较强，后续紧密跟踪。' } })
  // Filtering the keys by their ending shows that no dealDoneData slipped in beside the data of
  // the chosen status.
  expect(Object.keys(sent).filter((key) => key.endsWith('Data'))).toEqual(['baseData', 'interestedData'])
})

// The rows cover parent and student both known, the parent alone, the name alone, and no name at
// all.
test.each([
  ['测小雨', '13977770000', '该家长和该学员都已经在本机构注册不能够重复登记。'],
  ['测小雪', '13977770000', '其注册的学员有测小雨'],
  ['测小雨', '13966660000', '已存在姓名为测小雨的学员1名'],
  ['', '13966660000', '请输入学员姓名或昵称'],
])('the first step stops %s with %s', async (name, phone, text) => {
  const { app } = await openFeeSchool()
  await takeIn(app, name, phone)
  expect(app.text()).toContain(text)
  // The question is still open here, so the intake must not have moved on.
  expect(app.screen()).toBe('TU41stuinfoinput')
})

test('after a refused entry, saving again uses the intent and the charge that were made', async () => {
  const { app, enrollId, courseId, charges, paid } = await openFeeSchool()
  await app.go('TU422insertcomrecord', { enrollId })
  await tapAll(app, '预选课程', '陶艺', '招生状态', '已缴费', '选择费用')
  await fillCharge(app)
  // By the time this request is refused, the intent and the charge are already stored; the second
  // save has to reuse them.
  app.service.refuseNext('/enrollcoursetrace/createenrollcoursetracetradesuccess', '请稍后再试')
  await app.tap('保存')
  expect(app.text()).toContain('请稍后再试')
  await tapAll(app, '确定', '保存')
  expect(app.screen()).toBe('TU42stustatus')
  // A single amount proves that the retry did not pay again.
  expect(paid()).toEqual([60_000])
  expect(charges()[0].courseId).toBe(courseId)

  await app.go('TU422insertcomrecord', { enrollId })
  await app.tap('预选课程')
  expect(app.text()).not.toContain('陶艺')
  // The picker no longer offers the course, so the answer is handed in directly to reach the check
  // made after choosing.
  await app.answer('TU411SelectPreCourse', [{ courseId, courseName: '陶艺' }])
  expect(app.text()).toContain('该课程已经是意向课程')
})

test.each(['loseNext', 'cutNext'] as const)(
  'a record is saved after an intent without an answer: %s',
  async (fault) => {
    const { app, enrollId } = await openFeeSchool()
    await app.go('TU422insertcomrecord', { enrollId })
    await tapAll(app, '预选课程', '陶艺')
    app.service[fault]('/enrollcourse/createenrollcourseidbyenrollidandcourseid')
    // The first save ends in a message, 确定 closes it, and the same form is saved again.
    await tapAll(app, '保存', '确定', '保存')
    expect(app.screen()).toBe('TU42stustatus')
    // The record itself is sent once, since the first attempt stopped at the intent.
    expect(app.sent('/enrollcoursetrace/enteringenrollcoursetraceone')).toHaveLength(1)
  },
)

test('an entry that was cut off is checked among the follow-ups, since its charge stands either way', async () => {
  const { app, enrollId, paid } = await openFeeSchool()
  await app.go('TU422insertcomrecord', { enrollId })
  await tapAll(app, '预选课程', '陶艺', '招生状态', '已缴费', '选择费用')
  await fillCharge(app)
  app.service.cutNext('/enrollcoursetrace/createenrollcoursetracetradesuccess')
  // The second save asks first, because the cut request may or may not have been carried out.
  await tapAll(app, '保存', '确定', '保存', '先去核对')
  expect(app.inputs()).toEqual({ enrollId, tabindex: 2 })
  await app.back()
  // Coming back finds the form still filled in, so confirming is enough to finish.
  await tapAll(app, '保存', '已核对，继续提交')
  expect([app.screen(), paid()]).toEqual(['TU42stustatus', [60_000]])
})

test.each([
  ['/revisitTask/addFollowTask', '有意向'],
  ['/charge/createfolcharge', '已缴费'],
] as const)('who goes to check %s has taken no step of an entry %s', async (path, status) => {
  const { app, store, enrollId } = await openFeeSchool()
  // Marks an earlier write to this path as left without an answer, which makes save ask before it
  // sends anything.
  noteWrite(path)(false)
  await app.go('TU422insertcomrecord', { enrollId })
  await tapAll(app, '预选课程', '陶艺', '招生状态', status)
  // Only the paid status needs a charge before it can be saved.
  if (status === '已缴费') await app.tap('选择费用').then(() => fillCharge(app))
  await tapAll(app, '保存', '先去核对')
  // No intent is stored, so the question came before the first write of the entry, not between two
  // of them.
  expect(store.courseIntents.where('enrollId', enrollId)).toEqual([])
})

test('what was filled in stays when the course of a refused intent is chosen again', async () => {
  const { app, enrollId, paid } = await openFeeSchool()
  await app.go('TU422insertcomrecord', { enrollId })
  await tapAll(app, '预选课程', '陶艺', '招生状态', '已缴费', '选择费用')
  await fillCharge(app)
  await app.type('家长已全额缴费。', '下周来')
  app.service.refuseNext('/enrollcourse/createenrollcourseidbyenrollidandcourseid', '请稍后再试')
  // The refusal took the course away; choosing the same one again must bring back neither an empty
  // text nor an empty charge.
  await tapAll(app, '保存', '确定', '预选课程', '陶艺', '保存')
  const [sent] = app.sent('/enrollcoursetrace/createenrollcoursetracetradesuccess')
  expect([sent.stateInstruction, paid()]).toEqual(['下周来brp', [60_000]])
})

test('a corrected phone drops the other family’s name and address, but not a name that was typed', async () => {
  const { app, store, enrollId } = await openFeeSchool()
  const [known] = store.parents.where('enrollId', enrollId)
  await app.go('TU41stuinfoinput')
  await app.tap('其他选填项')
  const dial = (phone: string) => app.type('请输入家长手机号码', phone)
  // Taken with the optional fields open, so the later comparison covers name and address as well.
  const blank = app.text()
  await dial(known.phone)
  expect(app.text()).toContain(known.name)
  await dial('')
  expect(app.text()).toBe(blank)

  await dial(known.phone)
  // Typing over the filled-in name makes it the user's own, so the next change of phone must leave
  // it alone.
  await app.type('家长姓名（选填）', '王新')
  await dial('13966660000')
  await app.type('请输入学员姓名，限制5字', '测新芽')
  // Going on exposes what is handed over: the typed name stays, while the address id of the other
  // family is empty.
  await app.tap('下一步 : 选择意向课程')
  expect(app.inputs()).toMatchObject({
    entryStuData: { baseData: { patriarchInfo: { userName: '王新', addressId: '' } } },
  })
})

test('an in-reading list that is open gets the student who was taken in', async () => {
  const { app } = await openFeeSchool()
  // The list is opened before the intake, so finishing has to return to it and refresh it. The
  // history would otherwise hold more than these two screens.
  await app.go('TU4newInReadStudent')
  await takeIn(app)
  await tapAll(app, '预选课程', '陶艺', '招生状态', '已缴费', '新增计费')
  await fillCharge(app)
  await app.tap('保存')
  expect([app.history(), app.text()]).toEqual([['blank', 'TU4newInReadStudent'], expect.stringContaining('测新芽')])
})

test('a trial that was taken is attended and paid once, however often its status is saved', async () => {
  const { app, store, enrollId, courseId, classId } = await openFeeSchool()
  // A fixed date makes the sentence checked below predictable.
  aClassHour(store, { classId, date: '2026/12/12' })
  await app.go('TU422insertcomrecord', { enrollId })
  await tapAll(app, '预选课程', '陶艺', '招生状态', '已试课', '保存')
  expect(app.text()).toContain('请选择教学老师')
  // Choosing the hour also supplies teacher and date; neither is entered by hand, yet both appear
  // in the sentence.
  await tapAll(app, '确定', '试听课时（选填）', '陶艺一班')
  await app.type('试课缴费', '50')
  await app.type('试课效果很好，家长还要最后确认一下。', '很喜欢')
  await app.tap('保存')
  const [sent] = app.sent('/enrollcoursetrace/enteringenrollcoursetracetrycharge')
  expect(sent.stateInstruction).toMatch(
    /^很喜欢brpbrp试听课时：陶艺一班 2026\/12\/12brp教学老师：.+brp试听日期：2026\/12\/12brp试听缴费：50元brp缴费人：测小雨妈妈$/,
  )
  expect([sent.payment, stageOf(store, enrollId)]).toEqual([50, '已试课'])

  const [{ id: enrollCourseId }] = store.courseIntents.where('enrollId', enrollId)
  // Opens the stored intent itself instead of starting a new one, with the status it already has.
  const courseRecord = { courseId, courseName: '陶艺', enrollCourseId, enrollStatus: '已试课' }
  await app.go('TU422insertcomrecord', { enrollId, courseRecord })
  await app.tap('保存')
  expect(app.screen()).toBe('TU42stustatus')
  // Saving the same status again adds no second payment: 50 yuan are one entry of 5000 cents.
  expect(store.cashFlow.where('enrollId', enrollId)).toMatchObject([{ type: '试课', cents: 5000 }])

  await app.go('TU422insertcomrecord', { enrollId, courseRecord })
  await tapAll(app, '招生状态', '无意向', '保存')
  expect(store.courseIntents.get(enrollCourseId)!.state).toBe('无意向')
})

test('for a class, course and status are fixed, and a charge of another standard is pointed out', async () => {
  const { app, store, enrollId, courseId, classId, priceStandardId, aCharge } = await openFeeSchool()
  // Belongs to another course on purpose, so that picking it brings up the notice.
  const charge = aCharge({ name: '别的费用', courseId: store.courses.find((each) => each.id !== courseId)!.id })
  const forClass = { classId, className: '陶艺一班', courseId, courseName: '陶艺', priceStandardId }
  await app.go('TU422insertcomrecord', { enrollId, forClass })
  await tapAll(app, '选择费用', '按课时缴费-别的费用', '确认')
  expect(app.text()).toContain('该缴费与课程标准不一致')
  // The notice is no refusal: after 确定 the save goes through with that very charge.
  await tapAll(app, '确定', '保存')
  expect(store.classStudents.where('classId', classId)).toMatchObject([{ enrollId, chargeId: charge.id }])
})

test('with a course the charge form enrols the student itself, without the dates of a type picked before', async () => {
  const { app, store, enrollId, courseId, classId, priceStandardId, charges } = await openFeeSchool()
  await app.go('TU431newcharge', {
    enrollId,
    courseId,
    classId,
    payPricestandardId: priceStandardId,
    payChargeName: '年卡',
  })
  await tapAll(app, '缴费类型', '有期限', '确认')
  // The dated type has filled in an end date, which the undated type picked next must clear again.
  expect(app.text()).toContain('2027/12/16')
  await tapAll(app, '缴费类型', '无期限', '确认')
  await fillCharge(app)
  // Null for both dates shows that nothing of the first type was sent.
  expect(app.sent('/newEnroll/newEntryStu')).toMatchObject([
    { payApply: { chargeInfo: { startTime: null, endTime: null } } },
  ])
  expect(store.classStudents.where('classId', classId)).toMatchObject([{ chargeId: charges()[0].id }])
  expect(app.screen()).toBe('blank')
})

test('up to three photos, shot or chosen, go with the record', async () => {
  const { app, enrollId } = await openFeeSchool()
  const stored = (imgUrl: string) => ({ imgUrl, imgOriginUrl: `origin/${imgUrl}` })
  // Camera and upload are replaced, so the test runs without a device and knows the paths it gets.
  vi.spyOn(camera, 'takePhoto').mockResolvedValue('file:///shot.jpg')
  vi.spyOn(upload, 'upLoadImg').mockResolvedValue(stored('/a.jpg'))
  await app.go('TU422insertcomrecord', { enrollId })
  await tapAll(app, '预选课程', '陶艺', '添加图片', '拍照', '添加图片', '从相册选择')
  // One photo has been shot, so 3 - 1 = 2 may still be chosen.
  expect(app.inputs()).toMatchObject({ limitNum: 2, isClip: false })
  await app.answer('photoSelect', [stored('/b.jpg'), stored('/c.jpg')])
  expect(app.text()).not.toContain('添加图片')

  await app.tap('删除图片')
  // A photo has no text to tap, so its button is found through the image source.
  document.querySelector('img[src$="b.jpg"]')!.closest('button')!.click()
  await app.tap('保存')
  expect(app.sent('/enrollcoursetrace/enteringenrollcoursetraceone')).toMatchObject([
    { stateImgs: ['/a.jpg', '/c.jpg'] },
  ])
})

test('a one-to-one course offers its classes, or goes straight to the making of the first', async () => {
  const { app, store, enrollId, teacherId, priceStandardId } = await openFeeSchool()
  const courseId = aCourse(store, { name: '古琴', courseType: '一对一', spendId: priceStandardId }).id
  await app.go('TU422insertcomrecord', { enrollId, stuName: '测小雨' })
  await tapAll(app, '预选课程', '古琴', '招生状态', '已缴费', '选择费用')
  await fillCharge(app)
  await app.tap('分配班级（选填）')
  // With no class to offer yet, the picker would be empty, so the form for a new one opens at
  // once.
  expect(app.screen()).toBe('addClass')
  // The proposed name is course plus student: 古琴 and 测小雨.
  expect(app.inputs()).toEqual({ courseId, className: '古琴测小雨', addSource: '交流记录' })
  await tapAll(app, '取消', '确定')

  // Once a class exists, the same button leads to the choice among classes.
  const classId = aClass(store, { courseId, mainTeachId: teacherId, name: '古琴一班', endDate: '2027/06/26' }).id
  await tapAll(app, '分配班级（选填）', '选择班级', '古琴一班', '确认', '保存')
  expect(store.classStudents.where('classId', classId)).toMatchObject([{ enrollId }])
})

test.each(['an intake', 'a known student'])('the class form that is handed back is made with %s', async (kind) => {
  const { app, store, enrollId, teacherId, priceStandardId } = await openFeeSchool()
  const courseId = aCourse(store, { name: '古琴', courseType: '一对一', spendId: priceStandardId }).id
  // The class form needs a place to pick, so a room is added first.
  store.rooms.add({ orgId: store.courses.get(courseId)!.orgId, name: '琴房', personLimit: 2, detailInfo: '' })
  const isIntake = kind === 'an intake'
  await (isIntake ? takeIn(app) : app.go('TU422insertcomrecord', { enrollId }))
  await tapAll(app, '预选课程', '古琴', '招生状态', '已缴费', isIntake ? '新增计费' : '选择费用')
  await fillCharge(app)

  const course = { courseId, courseName: '古琴', courseType: '一对一' } as const
  await app.go('openclass', { course, student: { stuName: '乐乐' } })
  await app.tap('设置时间表')
  await app.answer('timetable', [{ week: ['六'], startTime: '06:00', endTime: '07:00' }])
  await tapAll(app, '上课地点', '琴房', '主课老师')
  await app.answer('GU18SelectRole', [{ id: teacherId, name: '老师', nameT: '老师', phone: '', img: '' }])
  await app.tap('保存并发布')
  expect(app.text()).toContain('乐乐古琴')
  // Publishing merely hands the form back; the class is made when the record is saved.
  expect(store.classes.where('courseId', courseId)).toEqual([])

  if (!isIntake) {
    // With an unanswered creation of a class, the question must come before the charge is written,
    // hence no charge after 先去核对.
    noteWrite('/jiaowu/createClass')(false)
    await tapAll(app, '保存', '先去核对')
    expect(store.charges.where('enrollId', enrollId)).toEqual([])
  }
  await tapAll(app, '保存', ...(isIntake ? [] : ['已核对，继续提交']))
  // Taking the rest apart shows that exactly one class was made.
  const [made, ...others] = store.classes.where('courseId', courseId)
  expect([made.name, others]).toEqual(['乐乐古琴', []])
  expect(store.classStudents.where('classId', made.id)).toHaveLength(1)
  expect(store.classHours.where('classId', made.id)).not.toEqual([])
})
