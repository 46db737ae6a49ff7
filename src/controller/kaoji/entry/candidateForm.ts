import { tooLong } from '@/app/values'
import type { KaoJiStu } from '@/records/exam'
import { levelNumber } from '@/service/exams/levels'
import { getFullChars } from '@/service/text/pinyin'
import { checkAmountPaid } from '../amountPaid'

/** What the number of each kind of document starts with, and its length. */
export const documents: Record<string, { start: string; longest: number }> = {
  身份证: { start: '', longest: 18 },
  香港回乡证: { start: 'H', longest: 9 },
  澳门回乡证: { start: 'M', longest: 9 },
  台胞证: { start: '', longest: 8 },
  护照: { start: '', longest: 99 },
}

export const withoutSlashes = (birthday?: string) => birthday?.replaceAll('/', '') ?? ''

/** Holds the stored record whole, as it goes back. */
export const candidateForm = (stored: Partial<KaoJiStu> = {}): KaoJiStu => ({
  ...stored,
  enrollId: stored.enrollId ?? '',
  stuName: stored.stuName ?? '',
  teachId: stored.teachId ?? '',
  teacherName: stored.teacherName ?? '',
  kaoJiStuName: stored.kaoJiStuName ?? '',
  pinyin: stored.pinyin ?? '',
  sex: stored.sex ?? '',
  phone: stored.phone ?? '',
  idCardType: stored.idCardType ?? '身份证',
  idCard: stored.idCard ?? '',
  birthday: withoutSlashes(stored.birthday),
  nation: stored.nation ?? '中国',
  nationality: stored.nationality ?? '汉族',
  zhuanYe: stored.zhuanYe ?? '',
  jiBie: stored.jiBie ?? '',
  oldJiBie: String(stored.oldJiBie ?? ''),
  realCharge: stored.realCharge ?? '',
})

/** 张三 gives "Zhang San". */
export const pinyinOf = (name: string) => Array.from(name, getFullChars).join(' ')

/** The birthday in the number of an identity card, as eight digits, if it can be one. */
export function birthdayIn(idCard: string): string | undefined {
  const century = idCard[6] === '0' ? '20' : '19'
  const digits = { 15: century + idCard.slice(6, 12), 18: idCard.slice(6, 14) }[idCard.length] ?? ''
  const [year, month, day] = /^(\d{4})(\d\d)(\d\d)$/.exec(digits)?.slice(1).map(Number) ?? []
  if (year > 1949 && year < 2099 && month <= 12 && day <= 31) return digits
}

/** A number that is stored with the candidate already may be longer than one that is entered here. */
export function findProblem(form: KaoJiStu, fee: number | undefined, storedNumber?: string): string | undefined {
  if (!form.stuName) return '请选择考级学员'
  if (!form.pinyin.trim()) return '请输入考级学员拼音'
  if (!form.teacherName) return '请选择指导老师'
  if (!form.kaoJiStuName.trim()) return '请输入考级学员姓名'
  if (!form.idCard) return '请输入身份证'
  if (form.idCardType === '身份证' && !/^(\d{15}|\d{17}[\dXx])$/.test(form.idCard)) return '身份证号填写有误'
  const longestNumber = form.idCard === storedNumber ? Infinity : documents[form.idCardType]?.longest
  const excess =
    tooLong(longestNumber, { [form.idCardType]: form.idCard }) ??
    tooLong(20, { 姓名: form.kaoJiStuName }) ??
    tooLong(50, { 拼音: form.pinyin })
  if (excess) return excess
  if (!form.nationality) return '请选择民族'
  if (!form.nation.trim()) return '请输入国籍'
  if (!form.birthday) return '请选择出生日期'
  if (!form.zhuanYe) return '请选择报考专业'
  if (!form.jiBie) return '请选择报考级别'
  if (!form.oldJiBie) return '请选择原有级别'
  const [level, oldLevel] = [form.jiBie, form.oldJiBie].map(levelNumber)
  if (level && oldLevel && level <= oldLevel) return '报考级别必须大于原有级别'
  return checkAmountPaid(form.realCharge, fee) ?? (form.headImg ? undefined : '请上传考级学员电子照片')
}
