/*
 * Checks the plain functions behind the candidate's form: reading a birthday out of a number,
 * filling in a stored record, spelling a name and finding the first problem. The last table starts
 * from one complete form and changes a few fields per row, so that each message can be traced to
 * its cause.
 */
import { expect, test } from 'vitest'
import type { KaoJiStu } from '@/records/exam'
import { birthdayIn, candidateForm, findProblem, pinyinOf } from './candidateForm'

// Covers both lengths and the limits: in the 15-digit numbers a year starting with 0 gets the
// century 20, others 19, which makes 49 the year 1949 and too early. Month 13 and a length of 17
// give nothing, while month and day 00 pass.
test.each([
  ['110101201501011234', '20150101'],
  ['11010120150000123X', '20150000'],
  ['110101050203123', '20050203'],
  ['110101500203123', '19500203'],
  ['110101490203123', undefined],
  ['110101201513011234', undefined],
  ['11010120150101123', undefined],
])('the number %s holds the birthday %s', (idCard, birthday) => {
  expect(birthdayIn(idCard)).toBe(birthday)
})

test('a stored candidate goes back whole', () => {
  expect(candidateForm({ ticketNo: 'A7' } as Partial<KaoJiStu>)).toMatchObject({ ticketNo: 'A7', nation: '中国' })
})

test('a name is spelt syllable by syllable', () => {
  expect(pinyinOf('张三A')).toBe('Zhang San A')
})

/**
 * Has no problem at a fee of 200.5. The amount "200.50" matches because both are compared in
 * cents.
 */
const complete = candidateForm({
  stuName: '张三',
  kaoJiStuName: '张三',
  pinyin: 'Zhang San',
  teacherName: '陈老师',
  idCard: '11010120150101123x',
  birthday: '2015/01/01',
  zhuanYe: '素描',
  jiBie: '十二级',
  oldJiBie: '-1',
  realCharge: '200.50',
  headImg: { mediaId: 1, mediaType: 1, url: 'a.jpg' },
})
const wrongAmount = '应缴金额只能为0或等于实缴金额'

test.each<[Partial<KaoJiStu>, string | undefined]>([
  [{}, undefined],
  [{ pinyin: '', kaoJiStuName: '' }, '请输入考级学员拼音'],
  [{ idCard: 'E1234567' }, '身份证号填写有误'],
  [{ idCard: 'E1234567', idCardType: '护照' }, undefined],
  [{ oldJiBie: '九级' }, undefined],
  [{ oldJiBie: '十二级' }, '报考级别必须大于原有级别'],
  [{ realCharge: '0' }, undefined],
  [{ realCharge: '200' }, wrongAmount],
  [{ realCharge: '0.5' }, wrongAmount],
  [{ realCharge: '' }, wrongAmount],
  [{ headImg: undefined }, '请上传考级学员电子照片'],
])('with %j and a fee of 200.5 the form says %s', (changed, problem) => {
  expect(findProblem({ ...complete, ...changed }, 200.5)).toBe(problem)
})
