import { expect, test } from 'vitest'
import type { ClassRow } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import { newClassFilter, newCourseFilter, searchClasses, searchCourses, sortOn } from './search'

const courses = [
  {
    name: '儿童画',
    age: '4-12',
    time: 1,
    state: '已开课',
    courseType: '班级教学',
    subject: '素质教育 - 美术 - 儿童画',
  },
  { name: '舞蹈', age: '3-6', time: 2, state: '已开课', courseType: '训练模式', subject: '素质教育 - 舞蹈' },
  { name: '钢琴', age: '5-15', time: 3, state: '已开课', courseType: '一对一', subject: '素质教育 - 西洋乐器 - 钢琴' },
  { name: '素描', age: '9-15', time: 4, state: '已关闭', courseType: '班级教学', subject: '素质教育 - 美术 - 素描' },
] as CourseRow[]

test.each([
  ['the newest open ones at first', {}, '钢琴 舞蹈 儿童画'],
  ['initials', { searchvalue: 'wd' }, '舞蹈'],
  ['a Chinese text', { searchvalue: '画' }, '儿童画'],
  ['older modes count as class teaching', { model: '班级教学' }, '舞蹈 儿童画'],
  ['a group holds its subjects', { subjectName: '美术', state: '不限' }, '素描 儿童画'],
  ['closed ones', { state: '已关闭' }, '素描'],
  ['the youngest beginning first', { ageUD: '倒序' }, '舞蹈 儿童画 钢琴'],
  ['the oldest end first', { ageUD: '正序' }, '钢琴 儿童画 舞蹈'],
  ['names by their pinyin', { nameUD: '正序' }, '儿童画 钢琴 舞蹈'],
] as const)('courses: %s', (_, { ...wanted }: Partial<ReturnType<typeof newCourseFilter>>, names) => {
  const filter = newCourseFilter()
  for (const field of ['ageUD', 'nameUD'] as const) if (wanted[field]) sortOn(filter, field, wanted[field])
  Object.assign(filter, wanted)
  expect(
    searchCourses(courses, filter)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names)
})

const classes = [
  { name: '甲', age: '5-8', time: 1, type: '已开放', state: '进行中', courseName: '美术' },
  { name: '乙', age: '3-8', time: 2, type: '已关闭', state: '进行中', courseName: '美术基础' },
  { name: '丙', age: '5-12', time: 3, type: '已开放', state: '进行中', courseName: '美术基础' },
  { name: '丁', age: '5-8', time: 4, type: '已开放', state: '已结束', courseName: '美术' },
] as ClassRow[]

test.each([
  ['those that are seen come first', {}, '丙甲乙'],
  ['whatever the order', { timeUD: '正序' }, '甲丙乙'],
  ['a range holds the whole class', { age: [4, 10] }, '甲'],
  ['a course by its exact name', { course: '美术', state: '不限' }, '丁甲'],
  ['hidden ones', { type: '已关闭' }, '乙'],
] as const)('classes: %s', (_, wanted, names) => {
  const found = searchClasses(classes, Object.assign(newClassFilter(), wanted))
  expect(found.map(({ name }) => name).join('')).toBe(names)
})
