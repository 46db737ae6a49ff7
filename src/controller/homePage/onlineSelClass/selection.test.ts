/*
 * Drives the selection screens through the whole app, against a service whose store the tests read
 * and alter. The app tests start from one setup: a class whose last place is taken by a student
 * who has paid and waits, and a second class with room. From there they filter, write off and
 * remove, and compare the text on the screen with the store or with the requests sent. The table
 * at the end needs no app.
 */
import { expect, test } from 'vitest'
import { payCourse, selectClass } from '#service/outside/payingParents'
import { announce } from '@/service/remote/announcements'
import { openApp } from '../../../../test/app/openApp'
import { aCharge } from '../../../../test/schools/builders'
import { lastMessage, memberNo } from '../../../../test/schools/messages'
import { slotLines } from './selection'

/** 安安 has paid for a class, and has taken its last place. */
async function openSelections() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  // Dates are written year first with padded parts, so comparing them as text orders them by time.
  const [chosen, other] = store.classes
    .where('orgId', memberNo(store, 1).orgId)
    .filter(
      ({ isOpen, endDate, courseId }) =>
        isOpen && endDate > '2026/12/16' && store.courses.get(courseId)!.courseType !== '一对一',
    )
    .reverse()
  const places = store.classStudents.where('classId', chosen.id).filter(({ leaveDate }) => !leaveDate).length
  // With 12 students in the class the limit becomes 13, so the one who waits makes it 13 of 13,
  // which counts as full.
  Object.assign(chosen, { name: '满员班', fullClassNum: places + 1 })
  Object.assign(other, { name: '空位班', fullClassNum: 99 })
  payCourse(app.service, { classId: chosen.id, name: '安安', yuan: 880 })
  return { app, store, chosen, places }
}

test('a selection that waits takes a place in its class', async () => {
  const { app, places } = await openSelections()
  await app.go('onlineSelClassList')
  expect(app.text()).toContain(`学员${places + 1}(未核销1)/${places + 1}`)
  for (const step of ['满班状态', '已满班']) await app.tap(step)
  expect([app.text().includes('满员班'), app.text().includes('空位班')]).toEqual([true, false])
  // The filter's button now bears the chosen value, so 已满班 is what opens it again.
  for (const step of ['已满班', '未满班']) await app.tap(step)
  // The initials of the pinyin find 空位班.
  await app.type('搜索班级名称', 'kwb')
  expect([app.text().includes('满员班'), app.text().includes('空位班')]).toEqual([false, true])
  // A single request shows that the filters and the search work on the loaded rows.
  expect(app.sent('/selClass/getClassList')).toHaveLength(1)
})

test('a class that is held every day is found on any day', async () => {
  const { app, chosen } = await openSelections()
  chosen.classModel = '按周排课'
  chosen.courseTimes = [{ week: [...'一二三四五六日'], startTime: '10:00', endTime: '11:00' }]
  await app.go('onlineSelClassList')
  for (const step of ['星期', '周一']) await app.tap(step)
  expect(app.text()).toMatch(/满员班.*每天/)
})

test('a filter goes on naming its course when no class has that any more', async () => {
  const { app, store } = await openSelections()
  await app.go('onlineSelClassList')
  for (const step of ['课程', '创意美术']) await app.tap(step)
  // The announcement makes the list load again, now without the old name; the filter must still
  // show it beside the empty list.
  store.courses.find(({ name }) => name === '创意美术')!.name = '油画'
  announce('students')
  await app.settle()
  expect(app.text()).toMatch(/满班状态 ?创意美术 ?暂无班级信息/)
})

test('in the class a selection is written off, one on a charge needs none, and a student is taken out', async () => {
  const { app, store, chosen, places } = await openSelections()
  // An enrollment that is in no class yet, so that the charge brings a student who is new to this
  // one.
  const { id: enrollId } = store.enrollments.find(
    ({ id, orgId }) => orgId === chosen.orgId && !store.classStudents.where('enrollId', id).length,
  )!
  const charge = aCharge(store, { enrollId, courseId: chosen.courseId })
  selectClass(app.service, { chargeId: charge.id, classId: chosen.id })
  expect(lastMessage(store, '选班预约缴费类').title).toBe('在线选班')
  await app.go('onlineSelClassList')
  await app.tap('满员班')
  // Of the two who selected, the one on a charge is in the class at once and the one who paid
  // online waits: 1 + 1.
  expect(app.text()).toMatch(/2（已入班1\+未核销1）.*安安.*去核销.*无需核销/)
  for (const step of ['去核销', '新增缴费']) await app.tap(step)
  // The test answers in place of the payment screen, so the write-off is known to this screen but
  // not carried out in the store.
  await app.answer('payEnroll', { writeoffState: '手动核销', name: '安安', enrollId: 1 })
  expect(app.text()).toMatch(/2（已入班2\+未核销0）.*安安.*手动核销/)

  const { name } = store.students.get(store.enrollments.get(enrollId)!.stuId)!
  for (const step of ['移除', `移除${name}`, '确定']) await app.tap(step)
  // The student on the charge came on top of the first ones, so the removal brings the count back
  // to where it began.
  expect(app.text()).toContain(`(已入班${places}+未核销0)`)
})

test('a student who is written off leaves the list of those who wait', async () => {
  const { app } = await openSelections()
  await app.go('noWriteoffStuList')
  await app.type('搜索学员名称', 'aa')
  expect(app.text()).toMatch(/安安.*880.00元.*满员班/)
  for (const step of ['去核销', '新增缴费']) await app.tap(step)
  await app.answer('payEnroll', { writeoffState: '手动核销', name: '安安', enrollId: 1 })
  expect(app.text()).toContain('暂无未核销学员')
  // The student is gone without a second request, so the row was taken out of the loaded list.
  expect(app.sent('/selClass/getNoWriteoffStuList')).toHaveLength(1)
})

test.each([
  ['10:00-11:00 周一、 周三', ['10:00-11:00 周一/三']],
  ['10:00-11:00 周一、 周二、 周三、 周四、 周五、 周六、 周日', ['10:00-11:00 每天']],
  ['10:00-11:00 周六 | 14:00-15:00 周日', ['10:00-11:00 周六', '14:00-15:00 周日']],
])('the slots %s are shown short', (slots, lines) => expect(slotLines(slots)).toEqual(lines))
