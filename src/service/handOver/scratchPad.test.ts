/*
 * Takes the shared records through their ways back to initial values: a reset for the next user,
 * `take` of one field, and a picker's round trip. The records belong to the module, so what one
 * test leaves in them is still there for the next. The picker test opens the app first, because
 * `pick` and `pickField` wait until `answer` or going back ends the navigation.
 */
import { expect, test } from 'vitest'
import { getLogin } from '@/service/remote/environment'
import { getRole } from '@/service/session/permissions'
import { openApp } from '../../../test/openApp'
import { choosestu, chooseteachers, noticesRemindsService, teacherinfo } from './bags'
import { answer, pick, pickField, take } from './handOver'
import { data, initData, onReset } from './scratchPad'

test('a reset clears screens and rights, and leaves nothing behind for the next user', () => {
  const steps: string[] = []
  onReset(() => steps.push('timer'))
  data.clearFuns.homePage = () => steps.push('outdated')
  data.clearFuns.TU12 = () => steps.push('TU12')
  data.clearFuns.homePage = () => steps.push(`homePage with ${data.zhaosheng.payBR}`)
  const { zhaosheng } = data
  zhaosheng.payBR = 'payEnroll'
  data.customerservicelist = '{}'
  data.jiaowu.newClass.isCourseListAddClass = true
  chooseteachers.title = '选择销售人'
  chooseteachers.hascheckedlist.push(7)
  noticesRemindsService.state = 'zuoyeInfo'
  teacherinfo.teacherName = '林静怡'
  getLogin.roleList = { boss_tag: true }

  initData()
  initData()
  // Replacing `homePage` kept its place before `TU12`, and it still reads `payEnroll` because
  // views are cleared before the bags. The reset then empties `clearFuns`, so the second call runs
  // only the `onReset` callback, which is kept outside the bag.
  expect(steps).toEqual(['timer', 'homePage with payEnroll', 'TU12', 'timer'])
  // A reset replaces nested records, so a reference held from before keeps the old values.
  expect(zhaosheng.payBR).toBe('payEnroll')
  expect(data.zhaosheng.payBR).toBe('')
  // An optional field has no initial value to overwrite it; it goes because `restart` deletes the
  // keys first.
  expect(data).not.toHaveProperty('customerservicelist')
  expect(data.jiaowu).toMatchObject({ updateTableList: true, classList: null, newClass: { addSource: '' } })
  expect(data.jiaowu.newClass).not.toHaveProperty('isCourseListAddClass')
  expect(chooseteachers).toEqual({
    type: null,
    url: null,
    hascheckedlist: [],
    teacherlist: [],
    deleteTeacherIdList: [],
  })
  expect(getRole(['boss_tag'])).toBe(false)
  // A notification that was tapped while nobody was signed in is opened after the sign-in.
  expect(noticesRemindsService.state).toBe('zuoyeInfo')
  expect(teacherinfo.teacherName).toBe('林静怡')
})

test('what is taken has its initial value again, wherever it lies', () => {
  data.zhaosheng.payBR = 'payEnroll'
  data.jiaowu.newClass.className = '周六美术'
  // `take` finds initial values by the record's current place in the bag, so a replaced `my` works
  // too.
  data.my = { path: 'guideManual' }
  data.sortMedias = 'esc'
  expect(take(data.zhaosheng, 'payBR')).toBe('payEnroll')
  expect(take(data.jiaowu.newClass, 'className')).toBe('周六美术')
  expect(take(data.my, 'path')).toBe('guideManual')
  expect(take(data, 'sortMedias')).toBe('esc')
  expect([data.zhaosheng.payBR, data.jiaowu.newClass.className, data.my.path, data.sortMedias]).toEqual([
    '',
    '',
    '',
    null,
  ])
})

test('a picker answers the one that asked, and leaves nothing in its bag', async () => {
  const app = await openApp('setting')
  choosestu.title = 'left over'
  const students = pick('addStu', choosestu, { type: 4, hascheckedlist: [1] })
  await app.settle()
  expect(choosestu).toMatchObject({ type: 4, hascheckedlist: [1] })
  expect(choosestu).not.toHaveProperty('title')
  choosestu.hascheckedlist = [1, 2]
  answer()
  expect(await students).toMatchObject({ hascheckedlist: [1, 2] })
  // The answer is a shallow copy made before the bag restarts, so it keeps `[1, 2]`.
  expect(choosestu.hascheckedlist).toEqual([])

  const student = () => pickField('selectStuFm', data.payCode, 'stuData', { enrollId: 5 })
  // The opposite of its initial value, so the last check shows that `pickField` restores its own
  // field alone.
  data.payCode.isCreateCode = false
  const left = student()
  await app.settle()
  expect(data.payCode.stuData).toEqual({ enrollId: 5 })
  await app.back()
  expect(await left).toBeUndefined()

  const chosen = student()
  await app.settle()
  data.payCode.stuData = { enrollId: 6, stuName: '王小明' }
  answer()
  expect(await chosen).toEqual({ enrollId: 6, stuName: '王小明' })
  expect(data.payCode).toMatchObject({ stuData: null, isCreateCode: false })
})
