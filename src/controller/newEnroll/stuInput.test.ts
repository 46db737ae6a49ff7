/*
 * Registers students through the intake form and follows where each way of saving leads: the trial
 * wizard, the list, payment, a new charge for a class, or back to whoever asked. A sibling under a
 * known phone serves both to fill in the parent and, by his own name, to provoke the message that
 * he is registered already. Two tables at the end check the conversion between age and birthday.
 */
import { expect, test } from 'vitest'
import { ageFrom, birthdayAt } from '@/service/students/ages'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'

const knownPhone = '13911112222'

async function openTab() {
  const app = await openApp('my.enrollHome', { as: 'recruitment' })
  const { store } = app.service
  return {
    ...app,
    store,
    sibling: aStudent(store, '王大毛', knownPhone),
    // Relies on the store listing enrollments in the order in which they were added.
    newest: () => [...store.enrollments].at(-1)!,
    async fill(name: string, phone = '13933334444') {
      await app.type('请输入家长手机号码', phone)
      await app.type('请输入学员姓名', name)
    },
  }
}

test('a known phone fills in the parent, the siblings are named, and the trial wizard gets the student', async () => {
  const app = await openTab()
  await app.tap('学员登记')
  await app.tap('预约试课')
  // Phone and name are both missing, and the phone is asked for first.
  expect(app.text()).toContain('请输入家长电话')
  await app.tap('确定')
  // The twelfth digit and the space after the name must both be gone from the request below.
  await app.fill('王二毛 ', `${knownPhone}9`)
  await app.tap('预约试课')
  expect(app.text()).toMatch(/关联学员有\s*王大毛/)
  await app.tap('确定')

  const { mustFillIn, chooseFillIn } = app.sent('/newEnroll/newEntryStu')[0].stuInfo
  // The form holds the sex as a word, and the request as a boolean that is true for 男. Born on
  // 2020/1/1, the student is 6 on the test's day in December 2026.
  expect(mustFillIn).toEqual({ name: '王二毛', relationship: '妈妈', sex: false, userPhone: 13911112222, age: 6 })
  expect(chooseFillIn).toMatchObject({
    userName: '王大毛妈妈',
    aliasName: '王二毛',
    originType: '到访',
    stuBirthday: '2020/1/1',
    idType: '身份证',
    headIco: expect.stringContaining('portrait/girl02.png'),
  })
  // The form was replaced by the trial wizard, so back from there doesn't lead to a form that has
  // been saved already.
  expect([app.history(), app.inputs()]).toEqual([
    ['my.enrollHome', 'orderTryCoursePack'],
    { enrollId: app.newest().id, returnTo: { name: 'potentialStuList', inputs: {} } },
  ])
})

test('what was chosen outlasts the pickers and a refusal, and the new student heads the list', async () => {
  const app = await openTab()
  await app.tap('学员登记')
  await app.fill('李小满')
  await app.tap('学员性别')
  await app.tap('男')
  await app.tap('学员年龄')
  // Zero is a valid age and has to reach the request as 0, not be taken for a missing one.
  await app.tap('0')
  await app.tap('确认')
  await app.tap('其他选填项')
  await app.tap('招生来源')
  await app.tap('转介绍')
  await app.tap('确认')
  const referrer = {
    enrollId: app.sibling.id,
    stuName: '王大毛 (毛毛)',
    name: '',
    age: 7,
    sex: '女',
    tel: '',
    fmRole: '爸爸',
  } as const
  await app.answer('selectStuFm', [referrer])
  await app.tap('家长角色')
  await app.answer('selectparrole', { selectparrole: '爷爷', parroleSex: '男' })
  expect(app.text()).toMatch(/转介绍.*王大毛爸爸/)

  app.service.refuseNext('/newEnroll/newEntryStu', '系统繁忙')
  await app.tap('完成登记')
  expect(app.text()).toContain('系统繁忙')
  await app.tap('确定')
  await app.tap('完成登记')
  // Index 1 is the second try; the refused one is at 0. It still carries everything picked before
  // the refusal, and the portrait has followed the sex to a boy's.
  expect(app.sent('/newEnroll/newEntryStu')[1].stuInfo).toMatchObject({
    mustFillIn: { relationship: '爷爷', sex: true, age: 0 },
    chooseFillIn: { originType: '转介绍', referrerId: app.sibling.id, headIco: expect.stringContaining('boy01') },
  })
  expect(app.screen()).toBe('potentialStuList')
  expect(app.text()).toMatch(/筛选\s*李小满/)
})

test('a student who is registered already is not registered again, and his list is offered', async () => {
  const app = await openTab()
  await app.tap('学员登记')
  await app.fill('王大毛', knownPhone)
  await app.tap('完成登记')
  expect(app.text()).toContain('学员已存在于 在读 列表')
  await app.tap('前往查看')
  // The name is found under this phone before anything is sent, hence no request at all.
  expect([app.screen(), app.sent('/newEnroll/newEntryStu')]).toEqual(['TU4newInReadStudent', []])
})

test('a look at the list of a known student keeps the form, and whoever has asked for the new one', async () => {
  const app = await openTab()
  // The state decides which list is offered: 流失 leads to runOffStuList instead of the one for 在读.
  app.sibling.state = '流失'
  const asked = await app.ask('stuInput')
  await app.fill('王大毛', knownPhone)
  for (const step of ['完成登记', '前往查看']) await app.tap(step)
  expect(app.screen()).toBe('runOffStuList')
  // The list was opened on top of the form, so the phone is still filled in and only the name
  // needs changing.
  await app.back()
  await app.type('请输入学员姓名', '王二毛')
  for (const step of ['完成登记', '确定']) await app.tap(step)
  // The detour must not lose the first asker, who gets the id of the student registered in the
  // end.
  expect(asked.answer).toBe(app.newest().id)
})

test('the opener settles how it goes on', async () => {
  const app = await openTab()
  const asked = await app.ask('stuInput', { matchId: 7 })
  // An asker waits for the id, so the form offers no other way on.
  expect(app.text()).not.toContain('缴费分班')
  await app.fill('赵一', '13955550001')
  await app.tap('完成登记')
  expect(asked.answer).toBe(app.newest().id)
  expect(app.sent('/newEnroll/newEntryStu')[0]).toMatchObject({ recommend_source: '比赛', matchId: 7 })

  // The answer has led back to the home screen, where this entry opens the form with payment as
  // its next step.
  await app.tap('缴费分班')
  await app.tap('新学员登记/缴费报名')
  await app.fill('赵二', '13955550002')
  await app.tap('完成登记')
  expect([app.screen(), app.inputs().enrollId]).toEqual(['payEnroll', app.newest().id])

  const { id: classId, courseId } = [...app.store.classes][0]
  // A given class takes the new student straight to a charge, with the ids of the class and the
  // course passed along.
  await app.go('stuInput', { forClass: { classId, courseId, courseName: '创意美术' } })
  await app.fill('赵三', '13955550003')
  await app.tap('下一步 : 新增缴费')
  expect([app.screen(), app.inputs()]).toMatchObject(['REnewcharge', { enrollId: app.newest().id, classId, courseId }])
})

// On 2026/12/16 a child born on 2025/12/17 is one day short of his first birthday, and one born on
// 2025/12/15 is just past it.
test.each([
  ['2025/12/17', 0],
  ['2025/12/15', 1],
  ['2010/06/01', 16],
])('born on %s is %i years old', (birthday, age) => expect(ageFrom(birthday)).toBe(age))

// Month and day are kept and the year is counted back from 2026, so age 8 gives 2018. 29 February
// becomes the 28th in 2021, and 2026/12/25 would lie ahead, so today is taken.
test.each([
  [8, '2020/03/05', '2018/03/05'],
  [5, '2020/02/29', '2021/02/28'],
  [0, '2020/12/25', '2026/12/16'],
])('the age %i moves the birthday %s to %s', (age, former, birthday) => expect(birthdayAt(age, former)).toBe(birthday))
