/*
 * Edits a teacher's profile through the real screens and compares the requests, the simulated
 * store and the shared `teacherinfo` with what was typed. `openProfile` prepares a teacher with
 * two experiences before the screen loads. Refused and cut-off requests check that typed or
 * captured input is not lost.
 */
import { expect, test, vi } from 'vitest'
import { toast } from '@/app/prompts'
import { getLogin } from '@/service/remote/environment'
import { teacherinfo } from '@/service/session/user'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { textProblem } from './experienceedit'

// The position never arrives, so no test here can depend on it.
vi.mock('@/plugins/position', () => ({ currentPosition: () => new Promise(() => {}) }))

const savePath = '/teacher/updateteacherinfo'
/**
 * Months count from zero, so 8 is the first of September.
 */
const year = (number: number) => new Date(number, 8, 1).getTime()

async function openProfile() {
  const app = await openApp('blank', { as: 'recruitment' })
  const teacher = app.service.store.teachers.get(getLogin.teacherId)!
  // Gives 一中 from 2008 to 2011 and 美院 from 2011 to 2015.
  teacher.experiences = ['一中', '美院'].map((orgName, index) => ({
    id: index + 1,
    type: 1,
    startTime: year(2008 + index * 3),
    endTime: year(2011 + index * 4),
    orgName,
    position: '毕业',
    detailInfo: '',
  }))
  await app.go('perinfoedit')
  // The label of a row also names the input of its editor, so one text serves both steps.
  async function edit(row: string, text: string, button = '确定') {
    await app.tap(row)
    await app.type(row, text)
    await app.tap(button)
  }
  return { ...app, teacher, edit }
}

test('a name is checked, saved at once, and reaches the side menu', async () => {
  const app = await openProfile()
  await app.edit('姓名', '晴'.repeat(21))
  expect(app.text()).toContain('字数请不要超过20字')
  await app.tap('确定')
  // The 21 characters were thrown away and the stored name is back in the input.
  expect(document.querySelector('input')!.value).toBe('许晴')
  await app.type('姓名', '')
  await app.tap('确定')
  expect(app.text()).toContain('请输入姓名')
  await app.tap('确定')
  expect(app.sent(savePath)).toEqual([])

  await app.type('姓名', '晴'.repeat(20))
  await app.tap('确定')
  // Exactly 20 characters pass. The name must arrive in the store and in the shared record that
  // the side menu reads.
  expect([app.teacher.name, teacherinfo.teacherName]).toEqual(['晴'.repeat(20), '晴'.repeat(20)])
})

test('a long text that was cancelled is never sent, and a refused one stays in its editor', async () => {
  const app = await openProfile()
  await app.edit('自我介绍', '不要了', '取消')
  await app.tap('性别')
  await app.tap('男')
  // Saving the sex sends the whole profile, so a cancelled text that had leaked into it would show
  // up here.
  expect(JSON.stringify(app.sent(savePath))).not.toContain('不要了')
  expect(app.teacher.sex).toBe(1)

  app.service.refuseNext(savePath, '系统繁忙')
  await app.edit('自我介绍', '第一行\n第二行', '保存')
  expect(app.text()).toContain('系统繁忙')
  await app.tap('确定')
  // Saves again without typing, which works only if the refused text is still in the editor.
  await app.tap('保存')
  expect(app.teacher.selfIntroduction).toBe('第一行\n第二行')
})

test('a portrait whose saving is cut off is kept for another try', async () => {
  const app = await openProfile()
  nextCapture(app.service, 1)
  app.service.cutNext(savePath)
  await app.tap('我的头像')
  await app.tap('拍照')
  expect(app.text()).toContain('图片可能尚未保存，是否重试？')
  // Saving starts by reading the profile, so cutting that request makes the first retry fail as
  // well. The second one succeeds with the same photo.
  app.service.cutNext('/teacher/getteacherinfobyuseridandorgid')
  await app.tap('重试')
  await app.tap('重试')
  expect(app.teacher.portraitLink).toContain('works/0.jpg')
  expect(app.text()).not.toContain('重试')
})

test('portrait, teaching age, address and number of students are stored, each beside the others', async () => {
  const app = await openProfile()
  const { store } = app.service
  app.teacher.teachesSince = '2020/12/17'
  // The store was changed directly, so the screen is left and opened again to load the new value.
  await app.back()
  await app.go('perinfoedit')
  expect(app.text()).toContain('教龄5年')

  nextCapture(app.service, 1)
  await app.tap('我的头像')
  await app.tap('拍照')
  expect(teacherinfo.portraitLink).toContain('works/0.jpg')

  await app.tap('教龄')
  // Only the year is turned, so month and day stay: 2020/12/17 becomes 2018/12/17, and 5 years
  // become 7.
  await app.tap('2018年')
  await app.tap('确认')
  const address = store.addresses.add({ ...[...store.addresses][0], id: undefined, lifeareaName: '画室路' })
  address.userId = Number(getLogin.id)
  await app.tap('上课地址')
  // Supplies the result of the address screen without going through its form.
  await app.answer('GU23AddressEdit', { addressId: address.id, addressName: '画室路', fullAddress: '', province: '' })
  await app.tap('设置学员数量')
  await app.tap('50-100人')
  // Every save sends the whole profile, so the earlier changes must have survived the later ones.
  // 50-100人 is stored as 2.
  expect(app.teacher).toMatchObject({
    teachesSince: '2018/12/17',
    teachingAddressId: address.id,
    studentQtyManualType: 2,
  })
  expect(app.text()).toMatch(/教龄7年.*上课地址画室路.*50-100人/)
})

test('experiences are written only on "保存", also at the second try', async () => {
  const app = await openProfile()
  await app.tap('学习经历')
  await app.tap('删除这段经历')
  // 美院 has been removed from the draft, and the one experience that is left offers no deletion.
  expect(() => app.find('删除这段经历')).toThrow()
  await app.tap('取消')
  // Cancelling threw the draft away, so both experiences are still counted.
  expect(app.text()).toContain('学习经历2')

  await app.tap('学习经历')
  await app.tap('删除这段经历')
  await app.tap('继续添加经历')
  const refusal = async (text: string) => {
    await app.tap('保存')
    expect(app.text()).toContain(text)
    await app.tap('确定')
  }
  await refusal('日期设置错误')
  await app.tap('开始日期')
  await app.tap('确认')
  // Confirming the day that the wheel offers is not enough; an earlier year is. The dates are
  // judged before the missing texts.
  await refusal('日期设置错误')
  await app.tap('开始日期')
  await app.tap('2020年')
  await app.tap('确认')
  await refusal('信息输入不完整')
  await app.edit('学校', '师大')
  await app.edit('学历', '硕士')
  app.service.refuseNext('/teacher/updateteachereducationexperienceinfo', '系统繁忙')
  await refusal('系统繁忙')
  // The refused draft is still complete, so a second tap on 保存 is enough.
  await app.tap('保存')
  expect([app.screen(), toast.middle]).toEqual(['perinfoedit', '保存成功'])
  // 一中 keeps its id and dates, and 师大 takes the place of 美院. Only the year was chosen for 师大, so
  // its month and day are those the wheel opened with.
  expect(app.teacher.experiences).toMatchObject([
    { id: 1, orgName: '一中', startTime: year(2008) },
    { type: 1, orgName: '师大', position: '硕士', startTime: new Date(2020, 11, 16).getTime() },
  ])
})

// The verdict depends on the stored text too: 99 characters pass where nothing was stored, while
// 21 fail where 一中 was. A negative number is refused even in an empty row.
test.each([
  ['', '长'.repeat(99), undefined],
  ['', '-1', '不允许输入负数,请重新输入'],
  ['一中', '长'.repeat(21), '字数请不要超过20字'],
  ['一中', '101', '输入值有错误,请重新输入'],
  ['101', '一中', '输入值有错误,请重新输入'],
  ['一中', '', undefined],
])('a row of an experience that holds "%s" judges "%s"', (stored, typed, problem) => {
  expect(textProblem(typed, stored)).toBe(problem)
})
