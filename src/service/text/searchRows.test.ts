/*
 * Checks the searches, filters and sorting of lists, together with the age range helpers that they
 * rely on. Small lists stand in for the rows of a screen, and the expected values name the rows
 * that are left, in their order. The filters give new lists, whereas `sortBy` changes the one it
 * is given.
 */
import { expect, test } from 'vitest'
import { readAges, showAges, upperAges } from '@/service/classes/ageRange'
import { type SortOrder, seachAge, seachName, seachPro, sortBy } from './searchRows'

// Text with a Chinese character is looked for as it is; other text is compared with the capital
// initials. So "ls 138" is found in "TOMLS 13800000001", but "zhang" finds nothing, since no full
// spellings are searched.
test.each([
  ['', ['张三', '赵四', 'tom老师 13800000001']],
  ['zs', ['张三', '赵四']],
  ['ZSA', []],
  ['张', ['张三']],
  ['Tom', ['tom老师 13800000001']],
  ['ls 138', ['tom老师 13800000001']],
  ['zhang', []],
])('a name search for "%s"', (text, found) => {
  const list = [{ name: '张三' }, { name: '赵四' }, { name: 'tom老师 13800000001' }]
  expect(seachName(list, 'name', text).map(({ name }) => name)).toEqual(found)
})

/**
 * A subject or class time can be one text or a list of them, and `isFull` is a function, so the
 * filter has to cope with each form.
 */
const classes = [
  {
    id: 1,
    courseType: '一对一',
    subject: '美术',
    classTime: ['18:00-19:30        周一 |周三', '10:00-11:30        周日'],
    isFull: () => true,
  },
  {
    id: 2,
    courseType: '课堂模式',
    subject: ['舞蹈', '民族舞'],
    classTime: ['09:00-10:00        每天'],
    isFull: () => false,
  },
  { id: 3, courseType: '班级教学', subject: '硬笔书法', classTime: '18:00-19:30 周二', isFull: () => false },
]

// Class 2 meets every day (每天) and so turns up for any weekday. 班级教学 also takes in 课堂模式, but not
// the other way round, and the text '2' finds the number 2.
test.each([
  ['id', '2', [2]],
  ['courseType', '班级教学', [2, 3]],
  ['courseType', '课堂模式', [2]],
  ['subject', '民族', [2]],
  ['subject', '书法', [3]],
  ['classTime', '周三', [1, 2]],
  ['classTime', '周二', [2, 3]],
  ['isFull', '已满班', [1]],
  ['isFull', '未满班', [2, 3]],
] as const)('classes whose %s is %s', (property, wanted, found) => {
  expect(seachPro(classes, property, wanted).map(({ id }) => id)).toEqual(found)
})

// Both ends count as inside, so 3-12 itself stays; 2-5 begins too early and 10-14 ends too late.
test('an age range is kept when it lies inside the wanted one', () => {
  const list = ['3-12', '2-5', '4-6', '10-14', '5', ''].map((age) => ({ age }))
  expect(seachAge(list, 'age', [3, 12]).map(({ age }) => age)).toEqual(['3-12', '4-6'])
})

// For ages, 正序 goes down by the upper end (14, 12, 5) and 倒序 goes up by the lower end (2, 3, 10).
// Names go by initials: 1B, BB, ZB. Times are compared as numbers, otherwise 100 would come before
// 9.
test.each([
  ['age', '正序', ['10-14', '3-12', '2-5']],
  ['age', '倒序', ['2-5', '3-12', '10-14']],
  ['name', '正序', ['1班', '白班', '张班']],
  ['name', '倒序', ['张班', '白班', '1班']],
  ['time', '正序', [9, 10, 100]],
  ['time', '倒序', [100, 10, 9]],
] as const)('sorted by %s, %s', (property, order: SortOrder, sorted) => {
  const list = [
    { age: '3-12', name: '张班', time: 10 },
    { age: '10-14', name: '1班', time: 100 },
    { age: '2-5', name: '白班', time: 9 },
  ]
  sortBy(list, property, order)
  expect(list.map((row) => row[property])).toEqual(sorted)
})

test('an age range reads the same in all its forms and never ends below its beginning', () => {
  for (const range of [[3, 12], ['3', '12'], '3-12', '3-12岁']) {
    expect(readAges(range)).toEqual([3, 12])
    expect(showAges(range)).toBe('3-12岁')
  }
  for (const missing of [undefined, null, '', [null, null]]) expect(showAges(missing)).toBe('')
  // Zero is an age, not a missing value.
  expect(showAges(0)).toBe('0岁')
  const wheel = upperAges(18)
  expect(wheel).toHaveLength(23)
  // The first entry that can be chosen is the beginning itself.
  expect(wheel.find(({ disabled }) => !disabled)?.value).toBe(18)
})
