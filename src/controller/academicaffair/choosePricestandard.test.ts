/*
 * Opens the picker of fee standards on a blank screen and looks at the promise that `ask` gives
 * its opener. Both tests start from the same three standards, set up by `prepare`.
 */
import { expect, test } from 'vitest'
import type { Service } from '#service/service'
import { ask } from '@/app/history'
import { openApp } from '../../../test/app/openApp'
import { aStandard } from '../../../test/schools/builders'

/**
 * Two enabled standards share a name, so that marking by id and marking by name give different
 * results.
 */
function prepare({ store }: Service) {
  for (const { id } of store.priceStandards) store.priceStandards.remove(id)
  aStandard(store, { id: 31, name: '美术小班', unitPriceStandard: '120' })
  aStandard(store, { id: 32, name: '美术小班' })
  aStandard(store, { name: '旧标准', isEnable: false })
}

// The id '32' is a text while the stored one is a number, and it still marks the second row alone.
// The name fits both rows.
test.each([
  ['by its id', { id: '32' }, [false, true]],
  ['by its name', { spendName: '美术小班' }, [true, true]],
  ['by nothing', {}, [false, false]],
])('the current standard is marked %s, and the one tapped is handed back', async (_, inputs, marks) => {
  const app = await openApp('blank', { as: 'headmaster', prepare })
  // Not awaited yet, for it resolves when a row is tapped further down.
  const choice = ask('choosePricestandard', inputs)
  await app.settle()
  expect(app.text()).not.toContain('旧标准')
  const rows = [...document.querySelectorAll('[aria-checked]')]
  expect(rows.map((row) => row.getAttribute('aria-checked') === 'true')).toEqual(marks)
  await app.tap('120元/课时')
  expect(await choice).toMatchObject({ id: 31, name: '美术小班', unitPrice: 120 })
})

test('leaving the picker chooses nothing, and a refusal is told', async () => {
  const app = await openApp('blank', { as: 'headmaster', prepare })
  app.service.refuseNext('/pricestandard/getbyorg', '没有权限')
  const choice = ask('choosePricestandard')
  await app.settle()
  expect(app.text()).toContain('没有权限')
  await app.tap('确定')
  await app.back()
  expect(await choice).toBeUndefined()
})
