/*
 * Checks how `changeClassHours` turns the service's replies into prompts, requests and an outcome.
 * Each case queues one reply for the check and one for the change itself. The first table compares
 * the texts shown and the parameters sent, the second expects a `Refusal`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { checkAlert2, showAlert } from '@/app/prompts'
import { change, Refusal } from '@/service/remote/requests'
import { changeClassHours } from './classHourChanges'

// Only `change` is replaced, so the `Refusal` expected below is the very class that the code
// throws.
vi.mock('@/service/remote/requests', async (original) => ({ ...(await original<object>()), change: vi.fn() }))
vi.mock('@/app/prompts', () => ({ showAlert: vi.fn(), checkAlert2: vi.fn() }))
// A clash leaves the second queued reply unused; without the reset it would answer the next case's
// check.
beforeEach(() => {
  vi.resetAllMocks()
})

const path = '/adjustClassHour/addClassHour'
const wanted = { classId: 1, date: new Date('2026/03/07'), startTime: '09:00', endTime: '10:00' }
const several = { clashClass: ['周六美术班 2026/03/07', '周六书法班 2026/03/07'], clashNum: 5 }
const names = several.clashClass.join('\n')

test.each([
  ['free', { type: 1 }, undefined, '', 'changed'],
  ['free, the number as a text', { type: '1' }, undefined, '', 'changed'],
  ['within the class', { type: 2 }, undefined, '与班级内其他课时冲突请重新调整', 'clash'],
  ['with others, accepted', { type: 3 }, true, '与其他班级内课时冲突请确认是否仍然调整？', 'changed'],
  ['with others, declined', { type: 3 }, false, '与其他班级内课时冲突请确认是否仍然调整？', 'clash'],
  [
    'several within their classes',
    { type: 2, ...several },
    undefined,
    `${names}\n等5个课时与班级内其他课时冲突请重新调整`,
    'clash',
  ],
  [
    'several with others',
    { type: 3, ...several },
    true,
    `${names}\n等5个课时与其他班级课时冲突请确认是否仍然调整？`,
    'changed',
  ],
])('a new time that is %s', async (_, check, isAccepted, text, outcome) => {
  vi.mocked(change).mockResolvedValueOnce(check).mockResolvedValueOnce({ type: 0 })
  if (isAccepted !== undefined) vi.mocked(checkAlert2).mockResolvedValueOnce(isAccepted)
  expect(await changeClassHours(path, wanted)).toBe(outcome)

  const told = [...vi.mocked(showAlert).mock.calls, ...vi.mocked(checkAlert2).mock.calls]
  expect(told).toEqual(text ? [[text]] : [])
  const sent = vi.mocked(change).mock.calls.map(([, params]) => params)
  const both = [
    { ...wanted, checkTime: true },
    { ...wanted, checkTime: false },
  ]
  // After a clash only the check, with `checkTime` true, may have been sent.
  expect(sent).toEqual(outcome === 'changed' ? both : both.slice(0, 1))
})

// `{}` fails at the check already; type 1 passes it, and then the change's reply of 2 instead of 0
// is refused.
test.each([
  ['its check is no answer', {}],
  ['it is not confirmed', { type: 1 }],
])('a change is refused when %s', async (_, check) => {
  vi.mocked(change).mockResolvedValueOnce(check).mockResolvedValueOnce({ type: 2 })
  await expect(changeClassHours(path, wanted)).rejects.toThrow(Refusal)
})
