/*
 * Checks that `formAddress` and `matchAddress` undo each other, and that the table of states is
 * complete. Importing `./routes` is what fills `states`, so the tests need no setup.
 */
import { expect, test } from 'vitest'
import { matchAddress } from './routes'
import { formAddress, states } from './states'

/**
 * State, inputs and the address expected; where that is undefined, only the way back is checked.
 * `FM211C` and `FM211Charge` share their beginning: tried in the wrong order, "/FM211Charge42"
 * would give `FM211C` the id "harge42".
 */
const addresses = [
  ['my.TU12', {}, '/my/TU12/'],
  ['my.TU12', { type: 1 }, '/my/TU12/1'],
  ['my.homePage', { type: 1 }, '/my/homePage'],
  ['FM211A', { id: 42 }, '/FM211A42'],
  ['FM211C', { id: 42 }, '/FM211C42'],
  ['FM211Charge', { id: 42 }, '/FM211Charge42'],
  ['FM211Charge', {}, '/FM211Charge'],
  ['zhiChuDetails', { id: 7 }, '/zhiChuDetails/7/'],
  ['birthdayRemind', {}, '/birthdayRemind'],
  ['buyspace', {}, '/buyspace'],
  ['buySpace', {}, '/buySpace'],
  ['selectClass', { courseId: 3, courseName: '美术/书法 100%' }, undefined],
] as const

test.each(addresses)('%s with %o has an address that leads back to it', (name, inputs, address) => {
  const state = states.get(name)!
  const formed = formAddress(state, inputs)
  if (address) expect(formed).toBe(address)
  const match = matchAddress(formed)!
  expect(match.state.name).toBe(name)
  // An address without parameters carries no inputs, so the `type` given to `my.homePage` is lost.
  expect(match.inputs).toEqual(state.address.includes(':') ? inputs : {})
})

test('an address that no state has matches nothing, nor does a state that only frames others', () => {
  expect(matchAddress('/my/teachs')).toBeUndefined()
  expect(matchAddress('/my')).toBeUndefined()
})

test('every state that can be entered has its template', () => {
  expect([...states.values()].filter(({ abstract, load }) => !abstract && !load).map(({ name }) => name)).toEqual([])
})
