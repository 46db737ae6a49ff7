/*
 * Drives the screens that create an institution and a teacher record inside a fully opened app, by
 * tapping and typing on visible texts. The checks compare what the screen shows with what was sent
 * to the service and with what its store and the shared getLogin hold afterwards. Some tests first
 * make the service lose, refuse or cut a request, to show that a second attempt creates nothing
 * twice. Within a test the steps build on one another, so their order matters.
 */
import { expect, test, vi } from 'vitest'
import { go } from '@/app/history'
import * as position from '@/plugins/position'
import { getLogin } from '@/service/remote/environment'
import { localAccount } from '@/service/session/account'
import { openApp } from '../../../test/app/openApp'
import { aCourse } from '../../../test/schools/builders'

/** Enters an address by hand, in the editor that a form opened. */
async function enterAddress(app: Awaited<ReturnType<typeof openApp>>, detail: string) {
  await app.tap('详细地址')
  await app.type('社区', detail)
  await app.tap('确定')
  await app.tap('保存')
}

test('a headmaster creates an institution, then the personal record, has every right, and is guided to a course', async () => {
  // This promise never settles, so the address has to be entered while the position is still
  // unknown.
  vi.spyOn(position, 'currentPosition').mockReturnValue(new Promise(() => {}))
  const app = await openApp('setrole', { as: 'newcomer' })
  await app.tap('我是校长')
  expect(app.text()).toContain('13800000005')
  // Every round submits, expects one problem, closes the alert and mends just that. The order is
  // that of findProblem in OrginfoinputCtrl: name, address, code. 12345678 passes there, since
  // only an empty code is stopped, and is turned down after sending.
  for (const [problem, mend] of [
    ['请输入机构名称', () => app.type('机构名称', '云朵美术')],
    ['请选择常用上课地点', () => app.tap('上课地址').then(() => enterAddress(app, '珞喻路 1 号'))],
    ['请输入邀请码', () => app.type('邀请码', '12345678')],
    ['邀请码不正确', () => app.type('邀请码', '88000001')],
  ] as const) {
    await app.tap('下一步')
    expect(app.text()).toContain(problem)
    await app.tap('确定')
    await mend()
  }
  // The dash and the space must be gone in the request: 027-8765 4321 becomes 02787654321.
  // submitOrg passes the number on without changing it.
  await app.type('联系电话', '027-8765 4321')
  await app.tap('下一步')
  expect(app.sent('/organization/create').at(-1)).toMatchObject({
    name: '云朵美术',
    number: '02787654321',
    invitationCode: '88000001',
  })

  expect(app.history()).toEqual(['setrole', 'perinfoinput'])
  expect(app.text(), 'starts with the institution’s address').toContain('珞喻路 1 号')
  await app.tap('地址')
  await enterAddress(app, '东湖路 2 号')
  await app.tap('性别')
  await app.tap('男')
  await app.type('姓名', '高远')
  await app.tap('确定')

  expect(app.screen()).toBe('advertisement')
  expect(app.inputs().imgList).toHaveLength(2)
  // The teacher has just moved to 东湖路 2 号, yet the institution keeps 珞喻路 1 号, though the personal
  // form began with that address.
  expect(getLogin).toMatchObject({ orgName: '云朵美术', orgAddressName: '珞喻路 1 号' })
  const { store } = app.service
  expect(store.teachers.get(getLogin.teacherId)).toMatchObject({ name: '高远', sex: 1 })
  // The slash is part of the check: without it a name such as female.png would match too.
  expect(store.teachers.get(getLogin.teacherId)!.portraitLink).toContain('/male.png')
  expect(store.orgTeachers.get(getLogin.orgTeacherId)!.tags).toContain('boss_tag')

  await app.tap('跳过')
  await app.tap('前往开课')
  expect(app.text()).toContain('在这里，您可以开设和管理机构的所有课程')
  // The course goes straight into the store, so that the home page has a reason to guide on to the
  // next step.
  aCourse(store, { orgId: Number(getLogin.orgId) })
  await app.tap('首页')
  expect(app.text()).toContain('前往开班')
})

test('a founder whose institution was made without an answer finds it by signing in again', async () => {
  const app = await openApp('orginfoinput', { as: 'newcomer', inputs: { type: 1 } })
  const { phone, pwd } = app.service.store.users.get(Number(getLogin.id))!
  // The remembered account is what the login screen later signs in with by itself.
  await localAccount(phone, pwd)
  await app.type('机构名称', '云朵美术')
  await app.type('邀请码', '88000001')
  await app.tap('上课地址')
  await enterAddress(app, '珞喻路 1 号')
  app.service.loseNext('/organization/create')
  // Only the answer is lost: the store holds the institution in the end. The second 下一步 leads to
  // an offer to check first, and taking it ends on setrole with the id of that institution.
  for (const text of ['下一步', '确定', '下一步', '先去核对']) await app.tap(text)
  expect([app.screen(), getLogin.orgId]).toEqual([
    'setrole',
    app.service.store.orgs.find(({ name }) => name === '云朵美术')!.id,
  ])
})

test('a teacher without an institution goes on to join one; a refusal keeps what was entered', async () => {
  const app = await openApp('setrole', { as: 'newcomer' })
  await app.tap('我是老师')
  await app.tap('确定')
  expect(app.text()).toContain('请输入姓名')
  await app.tap('确定')
  await app.type('姓名', '方圆')
  // submitTeacher empties its form only after the profile is loaded, so this refusal leaves 方圆 in
  // place for another try.
  app.service.refuseNext('/teacher/getteacherbasicinfobyuseridandorgid', '服务繁忙')
  await app.tap('确定')
  expect(app.text()).toContain('服务繁忙')
  await app.tap('确定')
  expect(app.text()).toContain('方圆')
  await app.tap('确定')
  expect(app.screen()).toBe('TU67myorg')
  expect(app.sent('/orgteacher/orgaddteacherbyorgidandteacherid')).toEqual([])
  // The repeated 确定 runs submitTeacher from its start, with /teacher/create again, and still just
  // one record may exist.
  expect([...app.service.store.teachers].filter(({ name }) => name === '方圆')).toHaveLength(1)
})

test('a headmaster adds a campus, whose address changes apart from the own one', async () => {
  const app = await openApp('orginfoinput', { as: 'headmaster', inputs: { type: 12 } })
  // Remembered before anything is edited: the form starts with this very address, and the last
  // check needs its old name.
  const own = app.service.store.teachers.get(getLogin.teacherId)!.addressId!
  const { lifeareaName } = app.service.store.addresses.get(own)!
  expect(app.text()).toContain(lifeareaName)
  expect(app.text(), 'the invitation code of the current institution').toContain('88000001')
  await app.type('机构名称', '星河艺术（汉口校区）')
  await app.type('邀请码', '88000002')
  await app.tap('上课地址')
  await enterAddress(app, '中山大道 700 号')
  // Two different requests on the way into the new institution fail in turn. The first is reached
  // by submitting, the second by 重试 in the question that moveTo asks after a failure.
  for (const path of ['/teacher/getteacherbasicinfobyuseridandorgid', '/grant/getbyorgteacherid']) {
    app.service.cutNext(path)
    await app.tap(path.startsWith('/teacher') ? '下一步' : '重试')
    expect(app.text()).toContain('“星河艺术（汉口校区）”已创建，但暂时无法进入')
  }
  await app.tap('重试')
  expect(app.screen()).toBe('my.homePage')
  // Matching against an array also compares its length, so this proves a single creation across
  // three attempts to enter.
  expect(app.sent('/organization/create')).toMatchObject([{ invitationCode: '88000002' }])
  expect(getLogin).toMatchObject({ orgName: '星河艺术（汉口校区）', orgAddressName: '中山大道 700 号' })
  expect(app.service.store.addresses.get(own)!.lifeareaName).toBe(lifeareaName)
})

// With HUAWEI in the user agent an empty code passes findProblem and is sent as 00000000. For the
// iPhone the form stops at the missing code, so no request exists and the value is undefined.
test.each([
  { device: 'HUAWEI NOVA 12', sent: '00000000' },
  { device: 'iPhone', sent: undefined },
])('the invitation code is asked for on $device: $sent', async ({ device, sent }) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(device)
  const app = await openApp('blank', { as: 'headmaster' })
  // Has to be emptied before the form opens, because OrginfoinputCtrl copies it while it is being
  // set up; hence the start on a blank screen.
  getLogin.inviteCode = ''
  await go('orginfoinput', { type: 12 })
  await app.settle()
  await app.type('机构名称', '星河艺术（汉口校区）')
  await app.tap('下一步')
  expect(app.sent('/organization/create')[0]?.invitationCode).toBe(sent)
})
