/*
 * Answers for one student on the expected attendance screen, first refused by the service and then
 * accepted. It follows the options in the sheet and the entry in the store.
 */
import { expect, test } from 'vitest'
import { entriesOf } from '#service/rules/fees/ledger'
import { openApp } from '../../../test/app/openApp'
import { aLesson } from '../../../test/schools/lesson'

test('an answer is given for the parents, and the choice stays open when it is refused', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { next } = aLesson(app.service.store)
  // Gives undefined when no sheet is open, which is how the test sees it close.
  const offered = () => document.querySelector('.bottom-sheet .content')?.textContent?.match(/预计../g)
  await app.go('leaveforstu', { classhourid: next.id })
  await app.tap('安安')
  expect(offered()).toEqual(['预计请假', '预计出勤'])
  app.service.refuseNext('/classhourstudent/setleaveorattendance', '没有权限')
  await app.tap('预计请假')
  // This closes the error message; the sheet is still there for a second try.
  await app.tap('确定')
  await app.tap('预计请假')
  expect(offered()).toBeUndefined()
  expect(entriesOf(app.service.store, next)[0]).toMatchObject({ state: '未处理', parentAnswer: { comes: false } })
  await app.tap('安安')
  expect(offered()).toEqual(['预计出勤'])
})
