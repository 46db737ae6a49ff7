/*
 * Checks the choice of a starting portrait by sex and age, and the three questions or refusals
 * that can meet a registration.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'
import { confirmNewStudent, setHeadIco } from './newStudent'

// Ages 9 and 12 sit on the lower edge of a band, and 0 must count as a known age, unlike
// undefined.
test.each([
  ['男', 5, 'boy01'],
  ['男', 8, 'boy02'],
  ['女', 9, 'girl03'],
  ['女', 12, 'girl04'],
  ['男', 0, 'boy01'],
  ['男', undefined, undefined],
  ['', 7, undefined],
])('the portrait for %s at %i is %s', (sex, age, name) => {
  expect(setHeadIco(sex, age)).toBe(name && `/storage/app/portrait/${name}.png`)
})

// In order: same phone only, same name only, both the same. The last one can't be overridden.
test.each([
  ['测小雪', '13977770000', /关联学员有 测小雨 确定继续登记吗？/, true],
  ['测小雨', '13977771111', /已存在姓名为测小雨的学员1名 女 7岁 13977770000/, true],
  ['测小雨', '13977770000', /学员已存在于 在读 列表，请勿重复登记/, false],
])('registering %s with %s is questioned', async (name, phone, warning, goesOn) => {
  const app = await openApp('blank', {
    as: 'headmaster',
    prepare: ({ store }) => aStudent(store, '测小雨', '13977770000'),
  })
  // Not awaited yet, as it resolves only after the prompt is answered below.
  const confirmed = confirmNewStudent(name, phone)
  await app.settle()
  expect(app.text()).toMatch(warning)
  await app.tap('确定')
  expect(await confirmed).toBe(goesOn)
})
