/*
 * Checks the copying, removing and counting helpers on plain and reactive values alike. What
 * matters throughout is identity: which objects a copy shares with its original, and which element
 * of a list counts as the given one.
 */
import { expect, test } from 'vitest'
import { isReactive, reactive } from 'vue'
import { changeFont, deepClone, remove } from './utilities'

test('a copy of reactive state is plain and can be changed without touching the original', () => {
  const greet = () => '你好'
  const photo = new File(['x'], 'photo.jpg')
  const original = reactive({ name: '张三', parents: [{ phone: '1' }], birthday: new Date(2015, 4, 1), greet, photo })
  const copy = deepClone(original)

  expect(copy).toEqual(original)
  // Checked a level down, because a reactive object wraps its nested lists and records when they
  // are read.
  expect(isReactive(copy.parents[0])).toBe(false)
  expect(copy.greet).toBe(greet)
  expect(copy.photo.name).toBe('photo.jpg')

  copy.parents[0].phone = '2'
  copy.parents.push({ phone: '3' })
  copy.birthday.setFullYear(2000)
  expect(original.parents).toEqual([{ phone: '1' }])
  expect(original.birthday).toEqual(new Date(2015, 4, 1))
})

test('only the first identical element is removed', () => {
  const ids: (number | string)[] = ['5', 5, 7, 5]
  remove(ids, 5)
  expect(ids).toEqual(['5', 7, 5])
  // An absent value gives index -1, which must not reach `splice`: there it would take the last
  // element.
  remove(ids, 8)
  expect(ids).toEqual(['5', 7, 5])
})

test('a record is found in a list whether either is reactive or not', () => {
  const students = [{ id: 1 }, { id: 2 }, { id: 2 }]
  const shown = reactive(students)
  remove(students, shown[1])
  expect(students).toEqual([{ id: 1 }, { id: 2 }])
  // Removing through the reactive view changes the list beneath it, so `students` itself gets
  // shorter.
  remove(shown, students[0])
  expect(students).toEqual([{ id: 2 }])
})

test('a counter shows its digits, and 0 where it is empty', () => {
  expect([120, '7', 0, '', null, undefined].map(changeFont)).toEqual(['120', '7', '0', '0', '0', '0'])
})
