/*
 * Plays the institution screen through the running app: its basic information, the micro-site with
 * its preview, sharing, and what a teacher without the right can do. Most steps tap a row by its
 * label and then compare the request, the store or the text on the screen. openOrg is the common
 * start and picks the institution, the tab and the account.
 */
import { expect, test, vi } from 'vitest'
import { bookOnSite, visitSite } from '#service/outside/siteVisitors'
import * as album from '@/plugins/album'
import * as wechat from '@/plugins/wechat'
import { getLogin } from '@/service/remote/environment'
import { teacherinfo } from '@/service/session/user'
import { nextCapture } from '../../../test/app/nextCapture'
import { type Account, openApp } from '../../../test/app/openApp'
import { askAs } from '../../../test/service/askAs'

const saving = '/organization/setOrgDetail'

/**
 * `index` counts in the order of the store, and `state` is the tab that opens: 1 for the basic
 * information, 2 for the micro-site.
 */
async function openOrg(state: 1 | 2, { as = 'headmaster' as Account, index = 0 } = {}) {
  const app = await openApp('blank', { as })
  const org = [...app.service.store.orgs][index]
  await app.go('organizationinfo', { orgid: org.id, state })
  return { ...app, org }
}

test('each edit of the basic information sends the whole profile, with ids for courses and the head of enrolment', async () => {
  const app = await openOrg(1)
  // A copy is needed, since the service may change the stored object in place and it would then be
  // compared with itself.
  const before = structuredClone(app.org.publicity!)
  await app.tap('机构名称')
  await app.type('机构名称', '星河美育')
  await app.tap('确定')
  expect(app.sent(saving)).toMatchObject([
    { orgCode: '88000001', excellentCourseList: before.courseIds, enrollTeacherList: [before.enrollTeacherId] },
  ])
  // The whole profile went out and came back, so an equal `publicity` shows that renaming lost
  // nothing else.
  expect(app.org).toMatchObject({ name: '星河美育', publicity: before })
  expect(teacherinfo.orgName).toBe('星河美育')

  expect(app.text()).toContain('2016/09/01')
  await app.tap('机构成立时间')
  await app.tap('2018年')
  await app.tap('确认')
  // Only the year is turned on the wheel, so 1 September stays; months count from 0, which makes
  // September 8.
  expect(app.org.publicity!.foundedAt).toBe(new Date(2018, 8, 1).getTime())

  const capture = nextCapture(app.service, 1)
  await app.tap('机构logo')
  await app.tap('拍照')
  expect(JSON.stringify(capture.mock.lastCall)).toContain('"cutType":0')
  expect(app.org.logoLink).toContain('works/0.jpg')
  // The login keeps a logo of its own, which has to follow the stored one.
  expect(getLogin.logoLink).toBe(app.org.logoLink)
})

// The first row is blank once trimmed; the second has ten digits where eleven are needed.
test.each([
  ['机构名称', '机构名称', ' ', '输入值有错误,请重新输入', '星河艺术培训中心'],
  ['机构电话', '联系电话', '1380000000', '输入错误,请重新输入', '02787654321'],
])('a wrong %s is put back', async (row, field, typed, problem, stored) => {
  const app = await openOrg(1)
  await app.tap(row)
  await app.type(field, typed)
  await app.tap('确定')
  expect(app.text()).toContain(problem)
  await app.tap('确定')
  // The field holds the stored value again, not what was typed.
  expect(document.querySelector('input')!.value).toBe(stored)
  expect(app.sent(saving)).toEqual([])
})

// The first has 11 characters with its dash and stays as typed. The second is reduced to
// 8613912340077 and then loses the 86. The third has 12 characters and becomes 11 digits without
// the dash.
test.each([
  ['400-1234567', '400-1234567'],
  ['+86 139 1234 0077', '13912340077'],
  ['027-81234567', '02781234567'],
])('the phone number %s is stored as %s', async (typed, stored) => {
  const app = await openOrg(1)
  await app.tap('机构电话')
  await app.type('联系电话', typed)
  await app.tap('确定')
  expect(app.org.number).toBe(stored)
})

test('a new address is linked to the institution', async () => {
  const app = await openOrg(1)
  const { addresses } = app.service.store
  const entered = { ...addresses.get(app.org.addressId)!, lifeareaName: '光谷大道 9 号', userId: Number(getLogin.id) }
  // The id is taken out of the copied address, so that the store gives a new one.
  const { id } = addresses.add({ ...entered, id: undefined })
  await app.tap('机构地址')
  // The answer of the address screen is given directly, without filling that screen in.
  await app.answer('GU23AddressEdit', {
    addressId: id,
    addressName: entered.lifeareaName,
    fullAddress: '',
    province: '',
  })
  expect(app.org.addressId).toBe(id)
  expect(app.text()).toContain('光谷大道 9 号')
})

test('an incomplete profile can be made public, but not left so', async () => {
  const app = await openOrg(2, { index: 1 })
  expect(app.text()).not.toContain('编辑')
  const toggle = async () => {
    document.querySelector<HTMLElement>('[role=switch]')!.click()
    await app.settle()
  }
  // The first toggle makes the site public, which then holds the user back; the second one closes
  // it again and leaving works.
  await toggle()
  await app.back()
  expect(app.text()).toContain('请先完善宣传资料')
  await app.tap('我知道了')
  await toggle()
  await app.back()
  expect(app.screen()).toBe('blank')
})

test('a teacher without the right only looks, and is never held', async () => {
  const app = await openOrg(1, { as: 'teaching' })
  // With the slogan gone the profile is incomplete, yet leaving must work, since the guard lets go
  // whoever has no grant.
  app.org.publicity!.slogan = ''
  await app.tap('机构名称')
  expect(app.text()).not.toContain('修改')
  await app.tap('微官网')
  await app.tap('编辑')
  // The two labels follow each other directly because the slogan between them is empty.
  expect(app.text()).toContain('机构标语机构介绍')
  await app.tap('老师数量')
  // The row opens no choice of sizes for this teacher.
  expect(app.text()).not.toContain('500人以上')
  await app.back()
  await app.back()
  expect(app.screen()).toBe('blank')

  const sent = { orgId: app.org.id, orgName: '别的', orgLogo: 'logo.png', isOrgOpen: false }
  // The same account asks the service directly, past the screen, and is refused there too.
  expect(await askAs(app.service, '13800000003')(saving, sent)).toHaveProperty('errorMsg')
})

test('the link belongs to the institution that is shown, and to the teacher there', async () => {
  // WeChat and the album are replaced, so that the test can read what would be shared or saved.
  vi.spyOn(wechat, 'isPresent').mockReturnValue(true)
  const shared = vi.spyOn(wechat, 'share').mockResolvedValue(undefined)
  const saved = vi.spyOn(album, 'savePicture').mockResolvedValue()
  const app = await openOrg(2, { index: 1 })
  // The link carries the id of the teacher's place in this institution, which differs from one
  // institution to another.
  const [place] = app.service.store.orgTeachers.where('orgId', app.org.id)
  await app.tap('分享')
  await app.tap('发送给微信好友')
  const { title, webpageUrl } = shared.mock.lastCall![0]
  expect(title).toBe(app.org.name)
  expect(webpageUrl).toContain(`Show.html?orgId=${app.org.id}&recommend_source=WGW&recommend_orgTeachId=${place.id}`)

  await app.tap('分享')
  await app.tap('生成二维码')
  // The code is made from the very address that was shared before.
  expect(app.sent('/QRCode/create')).toEqual([{ htmLink: webpageUrl }])
  expect(saved).toHaveBeenCalledOnce()
})

test('the publicity materials are saved one by one, and the preview shows them with what visitors did', async () => {
  const app = await openOrg(2)
  const orgId = app.org.id
  await app.tap('编辑')
  await app.tap('机构标语')
  await app.type('请输入机构标语', ' 美，从小开始 ')
  // The refused save leaves the editor open with its text, so the second tap on 保存 sends it again.
  app.service.refuseNext(saving, '暂时不能修改')
  await app.tap('保存')
  expect(app.text()).toContain('暂时不能修改')
  await app.tap('确定')
  await app.tap('保存')
  await app.tap('学生数量')
  await app.tap('暂不公开')

  await app.tap('机构环境')
  // Leaving the photos without an answer must send nothing.
  await app.back()
  expect(app.sent('/orgmedia/updateorgmedia')).toEqual([])
  await app.tap('机构环境')
  expect(app.inputs()).toEqual({ imgs: app.org.photos })
  await app.answer('photo', ['/b.jpg', '/a.jpg'])
  // The photos are stored in the order in which they were answered.
  expect(app.org.photos).toEqual(['/b.jpg', '/a.jpg'])

  await app.tap('精品课程')
  await app.tap('围棋')
  await app.tap('保存')
  // Labels and values run together in the text: 2 photos, 5 courses with the one just added.
  expect(app.text()).toContain('机构环境2老师数量5-20人学生数量暂不公开精品课程5招生主管许老师')
  await app.tap('招生主管')
  await app.tap('周敏 | 周老师')
  await app.tap('确认')
  expect(app.text()).toContain('招生主管周老师')
  // The blanks typed around the slogan are gone.
  expect(app.org.publicity!.slogan).toBe('美，从小开始')

  // A visit and a booking happen while the editor is open, so the figures below are right only if
  // the preview is loaded again.
  visitSite(app.service, { orgId })
  bookOnSite(app.service, { orgId, name: '米小圈', isBoy: true, age: 6, phone: '13911112222' })
  await app.back()
  for (const text of ['美，从小开始', '围棋', '1287浏览量18在线预约']) expect(app.text()).toContain(text)
})
