/*
 * Tests the screens for editing a student, editing or adding a parent, and merging two students,
 * on a small family set up by openFamily. The steps go through visible texts, and the results are
 * read from the screen, the recorded requests or the store. Several tests make the service refuse
 * a request, cut it off or lose its reply, to see that typed text and stored data still agree
 * afterwards.
 */
import { expect, test, vi } from 'vitest'
import { answerInvitation } from '#service/outside/invitedParents'
import { openApp } from '../../../../test/app/openApp'
import { aStudent } from '../../../../test/schools/builders'

const mothersPhone = '13900000001'
const fathersPhone = '13900000002'

/** 林小满 has a mother, who is also her brother's, and a father; a namesake is of another family. */
async function openFamily() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const brother = aStudent(store, '林大满', mothersPhone)
  const { id: enrollId } = aStudent(store, '林小满', mothersPhone)
  const namesake = aStudent(store, '林小满', '13900000009')
  // Not active yet, so that the invitation can be tested on him.
  const father = store.parents.add({ enrollId, name: '林海', phone: fathersPhone, role: '爸爸', isActive: false })
  return {
    ...app,
    ...{ store, enrollId, brother, namesake, father },
    // The bodies of all profile changes sent so far, oldest first.
    saved: () => app.sent('/enroll/updatestudentinfoforchange').map((sent) => sent.studentInfoForChange),
    async enter(label: string, text: string) {
      await app.type(label, text)
      await app.tap('确定')
    },
    // Checks a message and closes it, by 确定 unless the message has another button.
    async told(text: string, button = '确定') {
      expect(app.text()).toContain(text)
      await app.tap(button)
    },
  }
}

test('only what differs is sent, and a refused text stays in its editor', async () => {
  const app = await openFamily()
  const { enrollId } = app
  await app.go('TU421stuinfochange', { enrollId })
  expect(app.text()).not.toContain('学员状态')
  // Choosing the sex and confirming the name leave both as they are stored, so neither causes a
  // request.
  for (const text of ['学员性别', '女', '学员姓名', '确定', '学员昵称']) await app.tap(text)
  // The text is trimmed before it is checked, so a blank counts as empty.
  await app.enter('学员昵称', ' ')
  await app.told('请输入学员昵称')
  expect(app.saved()).toEqual([])

  app.service.refuseNext('/enroll/updatestudentinfoforchange', '服务繁忙')
  await app.enter('学员昵称', '满满')
  await app.told('更新失败 服务繁忙')
  // The editor is still open with 满满 in it, so confirming again without typing is enough.
  await app.tap('确定')
  expect(app.text()).toContain('学员昵称满满')

  for (const text of ['证件类型', '护照', '证件号码']) await app.tap(text)
  await app.enter('证件号码', 'E123')
  // Choosing 护照 again sends nothing, otherwise it would be among the last two requests. A
  // different type empties the number, which belonged to the old one.
  for (const text of ['证件类型', '护照', '证件类型', '台胞证']) await app.tap(text)
  expect(app.saved().slice(-2)).toEqual([
    { enrollId, idNumber: 'E123' },
    { enrollId, idType: '台胞证', idNumber: '' },
  ])
})

test('a field that is stored is shown, though the profile can not be loaded after it', async () => {
  const app = await openFamily()
  await app.go('TU421stuinfochange', { enrollId: app.enrollId })
  // Cuts the reading that follows the save, not the save itself.
  app.service.cutNext('/enroll/getstudentinfoforchange')
  await app.tap('学员昵称')
  await app.enter('学员昵称', '满满')
  expect(app.text()).toMatch(/加载失败重试.*学员昵称满满.*页面加载失败/)
  await app.tap('重试')
  expect(app.text()).not.toContain('加载失败重试')
})

test('teacher, referrer, address, state and usual contact are stored as they are chosen', async () => {
  const app = await openFamily()
  const { enrollId, store, brother, father } = app
  // Looked up at each call, so that it shows what is stored at that moment.
  const enrollment = () => store.enrollments.get(enrollId)!
  const org = store.orgs.get(brother.orgId)!
  // The student shares the school's address. The copy taken next serves to show that entering a
  // new address leaves the shared one unchanged.
  store.students.get(enrollment().stuId)!.addressId = org.addressId
  const schoolAddress = { ...store.addresses.get(org.addressId) }
  // Gives the student a teacher first, so that the empty answer below has something to remove.
  enrollment().followTeacherId = store.orgTeachers.where('orgId', org.id)[0].id
  // What couldn't be loaded hasn't changed.
  app.service.cutNext('/enroll/getenrollstatusinfo')
  await app.go('TU421stuinfochange', { enrollId, showleftstu: true })

  await app.tap('招生老师(选填)')
  await app.answer('selectTeachCommon', [])
  await app.tap('推荐人(选填)')
  const referrer = {
    enrollId: brother.id,
    stuName: '林大满 (大满)',
    name: '大满',
    age: 7,
    sex: '男',
    tel: '',
    fmRole: '妈妈',
  } as const
  await app.answer('selectStuFm', [referrer])
  // The usual contact is picked by phone, here the father's.
  for (const text of ['学员状态', '流失学员', '常联系家长', fathersPhone, '家庭住址', schoolAddress.lifeareaName!])
    await app.tap(text)
  await app.enter('社区', '桂花园')
  await app.tap('保存')

  // The referrer is stored as the brother's name followed by the role from the answer, 林大满 and 妈妈,
  // and choosing one also sets the origin to 转介绍.
  expect(enrollment()).toMatchObject({
    followTeacherId: undefined,
    originType: '转介绍',
    referrer: '林大满妈妈',
    state: '流失',
    firstParentId: father.id,
  })
  expect(app.text()).toContain('家庭住址桂花园')
  expect(store.addresses.get(org.addressId)).toEqual(schoolAddress)
})

test("a parent's phone is checked before it is sent, and the section stays open", async () => {
  const app = await openFamily()
  const { enrollId, father } = app
  await app.go('TU421stuinfochange', { enrollId })
  for (const text of ['爸爸 林海', '手机号码']) await app.tap(text)
  // Ten digits: 1,390,000,000 is below the limit of 10,000,000,000, so the editor refuses it
  // without asking the service.
  await app.enter('手机号码', '1390000000')
  await app.told('电话号码必须为11位')
  // Typed without opening the editor again, as a refusal leaves it open. The number belongs to the
  // namesake's family, so the service reports a repetition.
  await app.enter('手机号码', '13900000009')
  await app.told('无法修改，该校区已有同名学员使用该号码', '我知道了')
  // After this message the editor puts the stored number back.
  expect(app.text()).not.toContain('13900000009')
  await app.enter('手机号码', '13900000003')
  // A single change was sent, with the phone as a number; the two refused entries never got that
  // far.
  expect(app.saved()).toEqual([{ enrollId, parentsInfoList: [{ enrollFmId: father.id, phone: 13900000003 }] }])
  expect(app.text()).toContain('手机号码13900000003')
})

test('a competition gets fewer rows, and the edited profile back', async () => {
  const app = await openFamily()
  const asked = await app.ask('TU421stuinfochange', { enrollId: app.enrollId, isForMatch: true, showleftstu: true })
  // 学员状态 is missing although showleftstu is set, so isForMatch takes precedence.
  expect(app.text()).not.toMatch(/头像|昵称|住址|班级|学员状态|备注|家长|林海/)
  await app.tap('民族(选填)')
  await app.enter('民族', '汉')
  await app.back()
  // The answer carries both parents, though the screen shows none. The empty object accepts
  // whatever the second one holds.
  expect(asked.answer).toMatchObject({ nation: '汉', age: 7, parentsInfoList: [{ phone: Number(mothersPhone) }, {}] })
})

test("a parent's own fields change for all the children, the relation for one", async () => {
  const app = await openFamily()
  const { enrollId, store, brother } = app
  await app.go('TU424', { enrollId, phone: mothersPhone })
  expect(app.text()).not.toContain('邀请家长激活')
  await app.tap('手机号码')
  await app.enter('手机号码', '')
  await app.told('请输入家长电话号码')
  await app.enter('手机号码', '13900000005')
  // Switches to the sister's part of the screen, so that the relation chosen next is hers.
  for (const text of ['林小满', '家长角色']) await app.tap(text)
  await app.answer('selectparrole', { selectparrole: '干妈', parroleSex: '女' })

  // The request is addressed through the brother, but its list names only the child whose relation
  // changes.
  expect(app.sent('/enrollfm/updateparentsinfoforchange').at(-1).parentsInfoForChange).toEqual({
    enrollFmId: store.parents.where('enrollId', enrollId)[0].id,
    enrollId: brother.id,
    childrenInfoList: [
      { enrollId, enrollFmId: store.parents.where('enrollId', enrollId)[0].id, relationship: '干妈', sex: false },
    ],
  })
  // Both records have the new phone, while the brother's still says 妈妈.
  expect(store.parents.where('phone', '13900000005').map(({ role }) => role)).toEqual(['妈妈', '干妈'])
  expect(app.text()).toContain('家长角色干妈')
  await app.tap('删除家长')
  await app.told('家长为学员常联系人，不可直接删除，请在移交后再进行删除。')
})

// With loseNext the change is stored and only the reply is missing, so the new number shows behind
// the editor; with cutNext the old one remains. Confirming again ends well in both cases. In the
// first the entry equals what is stored by now, and the editor closes before the check for
// repetitions, which could otherwise object to the parent's own number.
test.each([
  ['loseNext', '13900000005'],
  ['cutNext', fathersPhone],
] as const)('a parent is found again after a change of phone without an answer: %s', async (fault, phone) => {
  const app = await openFamily()
  await app.go('TU424', { enrollId: app.enrollId, phone: fathersPhone })
  await app.tap('手机号码')
  app.service[fault]('/enrollfm/updateparentsinfoforchange')
  await app.enter('手机号码', '13900000005')
  await app.told('可能已经生效')
  expect(app.text()).toMatch(new RegExp(`手机号码 ?${phone}`))
  await app.tap('确定')
  expect(app.text()).toMatch(/手机号码 ?13900000005/)
  expect(app.text()).not.toContain('无法修改')
})

test('a parent whose phone a colleague has changed is still found', async () => {
  const app = await openFamily()
  await app.go('TU424', { enrollId: app.enrollId, phone: fathersPhone })
  // The same id with another phone, changed behind the open screen, which was opened by the old
  // number.
  app.store.parents.add({ ...app.father, phone: '13900000005' })
  await app.tap('家长姓名')
  await app.enter('家长姓名', '林大海')
  expect(app.text()).toMatch(/家长姓名 ?林大海.*手机号码 ?13900000005/)
})

test('a parent who comes back under a new id after a change of phone is still found', async () => {
  const app = await openFamily()
  const { parents } = app.store
  await app.go('TU424', { enrollId: app.enrollId, phone: fathersPhone })
  // Bound before the spy is set, because the replacement still needs the real answer; calling the
  // spied method would lead back into itself.
  const answer = app.service.answer.bind(app.service)
  vi.spyOn(app.service, 'answer').mockImplementation(async (path, ...rest) => {
    const reply = await answer(path, ...rest)
    if (path === '/enrollfm/updateparentsinfoforchange') {
      // Copied before the old record is removed, since it couldn't be read afterwards. The parent
      // then exists only under a new id, with the changed phone.
      parents.add({ ...parents.get(app.father.id)!, id: undefined })
      parents.remove(app.father.id)
    }
    return reply
  })
  await app.tap('手机号码')
  await app.enter('手机号码', '13900000005')
  expect(app.text()).toMatch(/手机号码 ?13900000005/)
  expect(app.text()).not.toContain('加载失败')
})

test('a further parent is invited, and deleted only when the service agrees', async () => {
  const app = await openFamily()
  const { enrollId, store, father } = app
  await app.go('TU424', { enrollId, phone: fathersPhone })
  await app.tap('邀请家长激活')
  expect(app.text()).toContain('邀请成功，请等待家长确认。')
  // Plays the parent's consent, which comes from outside the app.
  answerInvitation(app.service, { id: father.id, accepts: true })
  expect(store.parents.get(father.id)!.isActive).toBe(true)

  // The first attempt is confirmed but refused and leaves the parent in place; the second removes
  // him and closes the screen.
  app.service.refuseNext('/enrollfm/deleteFm', '服务繁忙')
  await app.tap('删除家长')
  expect(app.text()).toMatch(new RegExp(`${father.name}\\s*删除后，家长将与学员解除关联`))
  await app.tap('确定')
  await app.told('服务繁忙')
  for (const text of ['删除家长', '确定']) await app.tap(text)
  expect(app.screen()).toBe('blank')
  expect(store.parents.get(father.id)).toBeUndefined()
})

test('a new parent starts with the relation, which gives name, portrait and sex', async () => {
  const app = await openFamily()
  const { enrollId, store } = app
  await app.go('TU42stustatus', { enrollId })
  await app.tap('添加')
  // Leaves the choice of the relation without an answer, so the form for a new parent doesn't
  // open.
  await app.back()
  expect(app.screen(), 'without a relation').toBe('TU42stustatus')

  await app.tap('添加')
  await app.answer('selectparrole', { selectparrole: '舅舅', parroleSex: '男' })
  // Suggested from the student's name and the relation.
  expect(app.text()).toContain('林小满舅舅')
  // A name typed by hand has to survive the change of relation that follows.
  await app.type('家长姓名', '小满')
  await app.tap('家长角色')
  await app.answer('selectparrole', { selectparrole: '自己', parroleSex: '男' })
  // Two students under one number, so that the last question has to name both.
  aStudent(store, '周一', '13900000007')
  aStudent(store, '周二', '13900000007')
  // Each row is a phone, the message it causes and the button that closes it. Only the last
  // message is a question, and its 确定 goes on to register.
  for (const [phone, text, button] of [
    ['', '请输入家长电话'],
    ['23900000007', '家长电话格式错误，请重新输入'],
    [fathersPhone, '该手机号码已经注册为学员的家长，请勿重复添加', '我知道了'],
    ['13900000007', '其关联的学员有周一,周二，您确定'],
  ]) {
    await app.type('家长电话', phone)
    await app.tap('完成登记')
    await app.told(text, button)
  }
  // One request for four attempts. For 自己 the sex and portrait are the girl's own, although the
  // answer said 男.
  expect(app.sent('/enrollfm/createenrollrelative')).toMatchObject([
    { name: '小满', relationship: '自己', sex: false, portraitLink: expect.stringContaining('portrait/girl02.png') },
  ])
  expect(app.screen()).toBe('TU42stustatus')
  expect(app.text()).toContain('13900000007')
})

test('exactly two students are merged, in the order of the list', async () => {
  const app = await openFamily()
  const { enrollId, namesake, brother } = app
  const stulist = [enrollId, namesake.id, brother.id].map((id, index) => ({ enrollId: id, stuName: '甲乙丙'[index] }))
  await app.go('TU4211', { stulist })
  // One tick is too few to merge.
  for (const text of ['乙', '合并']) await app.tap(text)
  await app.told('合并数目必须为2')
  // 乙 is still ticked, so 甲 makes two and 丙 is refused as the third.
  for (const text of ['甲', '丙']) await app.tap(text)
  await app.told('一次最多只能合并两个')
  await app.tap('合并')
  // 甲 stands first in the list and is the one opened, though 乙 was ticked before.
  expect([app.screen(), app.inputs()]).toEqual(['TU421stuinfochange', { enrollId }])
  await app.back()
  // Merging the same pair a second time fails.
  await app.tap('合并')
  await app.told('合并失败')
})
