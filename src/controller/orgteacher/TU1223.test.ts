/*
 * Edits teachers through the profile editor and compares what is sent, stored and shown.
 * openEditor goes the whole way from the teacher's page and hands back the membership as teacher
 * and the personal record as person. Both are live objects of the store, so they show what a save
 * has done to them. Several tests make one request fail, by refusing it or cutting it off, to tell
 * stored values from merely entered ones.
 */
import { expect, test } from 'vitest'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { memberNamed } from '../../../test/schools/staff'
import { editAlbum } from './TU1223'

const save = '/orgteacher/updateorgteacherinfo'

async function openEditor(name: string) {
  const app = await openApp('blank', { as: 'headmaster' })
  const teacher = memberNamed(app.service.store, name)
  await app.go('teacherInfo', { orgTeacherId: teacher.id })
  await app.tap('基本信息')
  await app.tap('编辑')
  async function enter(title: string, text: string) {
    await app.type(title, text)
    await app.tap('确定')
  }
  return { ...app, teacher, enter, person: app.service.store.teachers.get(teacher.teacherId)! }
}

test('names are checked and put back; a save carries the whole record and loses nothing of it', async () => {
  const app = await openEditor('陈一鸣')
  // A copy is needed because the save writes to the live record.
  const before = structuredClone(app.person)
  await app.tap('昵称')
  for (const [text, problem] of [
    [' ', '请输入老师昵称'],
    ['长'.repeat(21), '字数请不要超过20字'],
  ]) {
    await app.enter('老师昵称', text)
    expect(app.text()).toContain(problem)
    await app.tap('确定')
    expect(document.querySelector('input')!.value).toBe('陈老师')
  }
  // Twenty characters are the longest nickname accepted; 21 were refused above.
  await app.enter('老师昵称', '长'.repeat(20))
  // The list holds a single request, so neither refused name was sent. The date is stored with
  // slashes and sent with dashes.
  expect(app.sent(save)).toMatchObject([
    {
      orgTeacherInfo: { aliasName: '长'.repeat(20), employmentDate: app.teacher.employmentDate!.replaceAll('/', '-') },
    },
  ])
  // The nickname belongs to the membership, so the personal record must come out of the save
  // exactly as it went in.
  expect(app.person).toEqual(before)

  // This teacher's number is locked, so tapping the row opens no editor.
  await app.tap('手机号码')
  expect(app.text()).not.toContain('老师手机号码修改')
})

test('sex, portrait and address are saved at once, and a refused value is not shown', async () => {
  const app = await openEditor('陈一鸣')
  app.service.refuseNext(save, '保存失败')
  await app.tap('性别')
  await app.tap('女')
  await app.tap('确定')
  expect(app.text()).toContain('性别男')

  nextCapture(app.service, 1)
  await app.tap('老师头像')
  await app.tap('拍照')
  // The portrait is sent together with the sex, which is still 1 because the change to 女 was
  // refused.
  expect(app.person).toMatchObject({ sex: 1, portraitLink: expect.stringContaining('works/0.jpg') })

  const { store } = app.service
  const [[address], [{ id: userId }]] = [store.addresses, store.users]
  // The copy drops its id so that the store gives it a new one, distinct from the address it was
  // made from.
  const { id: addressId } = store.addresses.add({ ...address, id: undefined, userId })
  await app.tap('家庭住址')
  await app.answer('GU23AddressEdit', { addressId, addressName: '光谷一路', fullAddress: '', province: '' })
  expect(app.person.addressId).toBe(addressId)
  expect(app.text()).toContain('光谷一路')
})

test('an own change that is stored is shown, though the own profile can’t be loaded anew', async () => {
  const app = await openEditor('林静怡')
  await app.tap('昵称')
  // Cut off just before the name is entered, so that the failure falls on the reloading that
  // follows the save.
  app.service.cutNext('/teacher/getteacherbasicinfobyuseridandorgid')
  await app.enter('老师昵称', '静静老师')
  expect(app.text()).not.toContain('老师昵称修改')
  expect(app.text()).toContain('昵称静静老师')
})

test('the number of a teacher who never signed in can be mended, to one that is well-formed and free', async () => {
  const app = await openEditor('高远')
  await app.tap('手机号码')
  for (const [phone, problem] of [
    ['23900000000', '电话号码格式错误'],
    ['13800000002', '该手机号码已被占用'],
  ]) {
    await app.enter('老师手机号码', phone)
    expect(app.text()).toContain(problem)
    await app.tap('确定')
  }
  await app.enter('老师手机号码', '13912345678')
  expect(app.text()).toContain('手机号码13912345678')
  expect(app.service.store.users.get(app.person.userId)!.phone).toBe('13912345678')
})

test('the album is saved as its editor answers it', async () => {
  const app = await openEditor('陈一鸣')
  const [first] = app.person.album!
  // Called directly and not awaited yet: it waits for the photo screen, which is answered two
  // lines further down. Settling first lets it read the album and open that screen.
  const edited = editAlbum(app.teacher.id)
  await app.settle()
  await app.answer('photo', [first])
  await edited
  expect(app.person.album).toEqual([first])
})
