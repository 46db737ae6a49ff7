/*
 * Guards and carries out the registration of a new student. `confirmNewStudent` asks the service
 * for matches and turns its answer into a question, a refusal or a silent yes;
 * `registerFromPayment` then creates the student from a parent's payment, with a portrait from
 * `setHeadIco`. The creation doesn't look for duplicates itself, so callers have to confirm first.
 */
import { checkAlert, type PromptText, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import type { Id } from '@/records/id'
import type { WriteoffInfo } from '@/records/onlinePayment'
import { showAges } from '@/service/classes/ageRange'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

const note = { note: '\n一个学员只需要登记一次，如需试课、报名新课程或缴费，可前往学员详情查看操作。' }

/**
 * Any answer but `确定` counts as a no.
 */
const goesOn = async (text: PromptText) => (await checkAlert(text)) === '确定'

/**
 * Looks for the student among those registered, and tells whether they are to be registered all the same. `tellKnown`
 * says that the very student is there already.
 */
export async function confirmNewStudent(
  stuName: string,
  phone: string | number,
  tellKnown: (text: PromptText, enrollState: string) => Promise<void> = showAlert,
): Promise<boolean> {
  // A reply without `entryStu` falls to the default case below, and registration goes on unasked.
  const entryStu = (await req('/enroll/checkEntryStu', { orgId: getLogin.orgId, stuName, phone }))?.entryStu
  switch (entryStu?.type) {
    case 1:
      return goesOn([
        '家长已在本机构注册，关联学员有\n',
        { warning: entryStu.stus.join(',') },
        '\n确定继续登记吗？',
        note,
      ])
    case 2: {
      // The `phone` here is the namesake's own and hides the parameter, so the user can compare it
      // with the one entered.
      const lines = entryStu.sameStuNames.map(({ stuSex, stuAge, phone }) => `${stuSex} ${showAges(stuAge)} ${phone}`)
      const count = ['已存在姓名为', { warning: stuName }, '的学员', { warning: String(lines.length) }, '名\n']
      return goesOn([...count, { warning: lines.join('\n') }, '\n您确定继续登记这个学员吗？', note])
    }
    case 3:
      // Waits until the user has been told, then refuses whatever was answered.
      await tellKnown(
        ['学员已存在于 ', { warning: entryStu.enrollState }, ' 列表，请勿重复登记', note],
        entryStu.enrollState,
      )
      return false
    default:
      return true
  }
}

/** The portrait that a student starts with; none without sex or age. */
export function setHeadIco(sex: string | undefined, age: number | undefined): string | undefined {
  if (age === undefined || (sex !== '男' && sex !== '女')) return
  // Counts the lower bounds that the age has reached: 9 reaches 0, 6 and 9, which gives 3 and so
  // `girl03`. From 12 on it stays at 4.
  const band = [0, 6, 9, 12].filter((from) => age >= from).length
  return `${settings.appFiles}portrait/${sex === '男' ? 'boy' : 'girl'}0${band}.png`
}

/** Makes a student of what a paying parent has filled in. */
export async function registerFromPayment(payment: WriteoffInfo): Promise<Id> {
  const { stuName, stuSex, fmRole, fmPhone, teachId, type } = payment
  // A missing or unreadable age is sent as 0, which puts the birthday on 1 January of the current
  // year; an age of 7 in 2026 gives 2019/01/01. The portrait takes the payment's own age instead,
  // so a missing one gives no portrait rather than that of the youngest.
  const age = Number(payment.age) || 0
  const stuInfo = {
    orgId: getLogin.orgId,
    enrollTeacherId: teachId,
    chooseFillIn: {
      originType: '到访',
      aliasName: stuName,
      headIco: setHeadIco(stuSex, payment.age ?? undefined),
      stuBirthday: `${new Date().getFullYear() - age}/01/01`,
      idType: '身份证',
      idNumber: '',
      type,
    },
    mustFillIn: { name: stuName, relationship: fmRole, sex: stuSex === '男', userPhone: fmPhone, age },
  }
  const { enrollId } = await change('/newEnroll/newEntryStu', { stuInfo })
  return enrollId
}
