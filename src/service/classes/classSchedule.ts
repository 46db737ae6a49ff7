import { checkAlert, showAlert } from '@/app/prompts'
import type { ClassPlan, MakeupTime, NewClass, VenueCheck } from '@/records/classInfo'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/**
 * The part of a request that has the service adapt a plan to its changed value; nothing while fewer than three values
 * are set.
 */
export function planChange({ courseTimes, courseTotalNum, startDate, endDate }: ClassPlan, updatePro: keyof ClassPlan) {
  const given = Object.entries({ courseTimes, courseTotalNum, startDate, endDate }).filter(([, value]) => value)
  return given.length < 3 ? undefined : { updatePro, ...(Object.fromEntries(given) as Partial<ClassPlan>) }
}

/** Tells which values the service has changed by itself, and whether lessons now lie on make-up times. */
export async function tellPlanChanges(
  before: ClassPlan,
  { courseTimes, courseTotalNum, startDate, endDate }: ClassPlan,
  makeupTimes: MakeupTime[] | null | undefined,
): Promise<boolean> {
  const lines: string[] = []
  if (!isSame(courseTotalNum, before.courseTotalNum)) lines.push(`上课次数已自动变更为${courseTotalNum}次`)
  if (startDate !== before.startDate) lines.push(`开班日期已自动变更为${startDate}`)
  if (endDate !== before.endDate) lines.push(`结束日期已自动变更为${endDate}`)
  if (makeupTimes) {
    const plan = { makeupTimes, courseTimes, courseTotalNum, startDate, endDate }
    const { checkResult } = await req('/jiaowu/checkMakeupTimes', plan)
    if (checkResult.includes(true)) lines.push('上课时间与集中补课时间冲突，请重新设置集中补课时间。')
  }
  if (lines.length) await showAlert(lines.join('\n'))
  return lines.length > 0
}

/** Whether make-up times are free of the plan's lessons; the user is told of each that isn't. */
export async function acceptsMakeupTimes(
  { courseTimes, courseTotalNum, startDate, endDate }: ClassPlan,
  makeupTimes: MakeupTime[],
): Promise<boolean> {
  const plan = { makeupTimes, courseTimes, courseTotalNum, startDate, endDate }
  const { checkResult } = await req('/jiaowu/checkMakeupTimes', plan)
  const lines = checkResult.flatMap((clashes, index) => (clashes ? `第${index + 1}个集中补课时间和上课时间冲突` : []))
  if (lines.length) await showAlert(lines.join('\n'))
  return lines.length === 0
}

/** Puts a clash before the user, who goes on in spite of it or plans anew. */
const isIgnored = async (clash: string) => (await checkAlert(clash, '忽略', '重新设置')) === '忽略'

/** How a write with `checkClassroom` is sent. */
export const asVenueCheck = { confirmedBy: 'evenFalse', storesNothing: true } as const

/** Whether a class can be held where it is planned. If another class is there at the time, the user decides. */
export async function acceptsClash(check: VenueCheck | null): Promise<boolean> {
  if (!check?.checkResult) return true
  const [room, otherClass] = check.checkResult.split('|')
  return isIgnored(`${room}在该上课时间段内已存在其他班级${otherClass}，请重新设置上课时间或上课场地。`)
}

/** Whether a class can have its name. If another one has it within the same dates, the user decides. */
export async function acceptsName({ name, startDate, endDate }: Pick<NewClass, 'name' | 'startDate' | 'endDate'>) {
  const { hasSameName } = await req('/jiaowu/checkClassName', {
    orgId: getLogin.orgId,
    className: name,
    startDate,
    endDate,
  })
  return !hasSameName || isIgnored('在开班日期内存在同名的班级，请重新设置班级名称或开班日期。')
}
