import { computed, reactive } from 'vue'
import type { TrialChargeStandard } from '@/records/trial'
import { faultOfLimits, unlimited } from '@/service/fees/trialTerms'

const lessonsOf = ({ classhourList }: TrialChargeStandard) =>
  classhourList.filter(({ state }) => state !== '已取消').length

/**
 * The hours that are booked under each standard; a lesson can take several. Without limits the service tells only
 * their sum, which is shared out by the lessons, or not even that: then each lesson counts as one hour.
 */
function haveOrder(standards: TrialChargeStandard[], hours: number): number[] {
  let lessons = standards.reduce((sum, standard) => sum + lessonsOf(standard), 0)
  if (Number.isNaN(hours)) hours = lessons
  return standards.map((standard) => {
    const { classhourNum, remainNum } = standard
    if (classhourNum !== unlimited && remainNum !== unlimited) return Number(classhourNum) - Number(remainNum)
    const own = lessonsOf(standard)
    const share = own && Math.round((hours * own) / lessons)
    hours -= share
    lessons -= own
    return share
  })
}

/** The total of a combined charge, and what can still be booked under each of its standards. */
export function limitEditor(classhourNum: string | number, orderCourseNum: number, standards: TrialChargeStandard[]) {
  const booked = haveOrder(standards, Number(classhourNum) - orderCourseNum)
  const rows = standards.map((standard, index) => ({
    standard,
    booked: booked[index],
    remainNum: standard.classhourNum === unlimited ? unlimited : String(standard.remainNum),
  }))
  const haveOrderNum = rows.reduce((sum, { booked }) => sum + booked, 0)
  const editor = reactive({
    total: String(classhourNum),
    rows,
    haveOrderNum,
    bookable: computed((): number => Math.max(Number(editor.total) - haveOrderNum, 0)),

    findProblem(): string | undefined {
      if (!Number(editor.total)) return '总课时必须大于0。'
      if (Number(editor.total) < haveOrderNum) return '总课时必须大于等于已预约课时数。'
      const limits = rows.map(({ remainNum }) => remainNum)
      if (faultOfLimits(limits, editor.bookable)) {
        return '请将所有适用的收费标准的可预约课时设为不限课时；\n或填写所有收费标准的可预约课时数，相加之和应等于上面的一共可预约课时数。'
      }
    },

    /** The fields of the charge as they are to be. */
    result: (): { classhourNum: string; pricestandardList: TrialChargeStandard[] } => ({
      classhourNum: editor.total,
      pricestandardList: rows.map(({ standard, booked, remainNum }) => ({
        ...standard,
        remainNum,
        classhourNum: remainNum === unlimited ? unlimited : Number(remainNum) + booked,
      })),
    }),
  })
  return editor
}

export type LimitEditor = ReturnType<typeof limitEditor>
