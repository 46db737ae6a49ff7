/*
 * Opens the subject sheet four times within one running app, answers it with a different tap each
 * time and compares what the promise resolves with.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { chooseSubject } from './chooseSubject'

test('a subject, a group or all subjects are chosen for a filter; leaving chooses nothing', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  for (const [tap, chosen] of [
    ['儿童画', { name: '儿童画', path: '素质教育-美术-儿童画' }],
    ['美术', { name: '美术', path: '素质教育-美术' }],
    ['全部科目', { name: '全部科目', path: '全部科目' }],
    ['取消', undefined],
  ] as const) {
    // Not awaited yet: the promise settles only after the tap below.
    const choice = chooseSubject()
    await app.settle()
    await app.tap(tap)
    expect(await choice).toEqual(chosen)
  }
  expect(app.sent('/jiaowu/getSubject')).toHaveLength(4)
})
