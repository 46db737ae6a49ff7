import * as v from 'valibot'
import type { Amount, OfferedPack } from '@/records/chargeInfo'
import type { Day } from '@/records/day'
import type { ClassChoice, WizardStudent } from '@/records/enrolment'
import type { Id } from '@/records/id'
import { paySources } from '@/records/onlinePayment'
import { type OtherPrice, otherFeeTypes } from '@/records/otherPrice'
import { adds, reads } from '../contract'
import { amount, filled, newChargeForm, optionalId, pictures, renewalForm, writeoff } from '../feeFields'
import { count, day, flag, id, ids, orEmpty, parentPhone, text } from '../fields'
import { plainChargeForm } from '../intakeFields'

const optionalText = v.optional(text)
/** Year, month and day, joined by "/", with or without leading zeros. */
const birthday = v.pipe(
  text,
  v.transform((given) => given.replace(/\b\d\b/g, '0$&')),
  day,
)

const stuInfo = v.strictObject({
  orgId: id,
  /** Who registers: a teacher's own id, or that of his place in the institution. */
  enrollTeacherId: optionalId,
  mustFillIn: v.strictObject({
    name: filled,
    relationship: filled,
    sex: flag,
    userPhone: parentPhone,
    age: v.pipe(count, v.maxValue(120)),
  }),
  chooseFillIn: v.strictObject({
    enrollTeachId: optionalId,
    referrerId: optionalId,
    addressId: optionalId,
    stuBirthday: v.optional(orEmpty(birthday)),
    originType: optionalText,
    aliasName: optionalText,
    userName: optionalText,
    headIco: optionalText,
    idType: optionalText,
    idNumber: optionalText,
    stuSchoolName: optionalText,
    stuGradeName: optionalText,
    stuClassName: optionalText,
    nationality: optionalText,
    nation: optionalText,
    remark: optionalText,
    type: v.optional(v.picklist(paySources)),
  }),
})
export type ReceivedStudent = v.InferOutput<typeof stuInfo>

export default {
  /** Registers a student, or renews a charge, or enrols a student on a course with a new charge or one that he has. */
  '/newEnroll/newEntryStu': adds<{ enrollId: Id }, 'enrollId'>(['cashFlow', 'students'])(
    v.union([
      v.strictObject({
        stuInfo,
        recommend_source: v.optional(v.picklist(['比赛', '考级'])),
        matchId: optionalId,
        geSceneApplyId: optionalId,
      }),
      v.strictObject({
        type: v.literal(2),
        enrollId: id,
        payApply: v.strictObject({ chargeId: id, chargeInfo: renewalForm }),
        ...writeoff,
      }),
      v.strictObject({
        type: v.optional(v.literal(1)),
        enrollId: id,
        payApply: v.strictObject({
          courseId: id,
          classList: ids,
          chargeId: optionalId,
          chargeInfo: v.optional(v.union([newChargeForm, plainChargeForm])),
        }),
        ...writeoff,
      }),
    ]),
  ),
  '/newEnroll/stuPayOtherSpend': adds<{ time: number }, 'time'>(['cashFlow', 'students'])({
    orgId: id,
    enrollId: id,
    type: v.picklist(otherFeeTypes),
    num: amount,
    payType: filled,
    remarks: text,
    /** Milliseconds. */
    date: v.pipe(count, v.maxValue(Date.UTC(2200, 0))),
    salesmenId: optionalId,
    salesmen: text,
    medias: pictures(3),
    ...writeoff,
  }),

  '/newEnroll/getStuInfoFirstStepList': reads<{ stuLst: WizardStudent[] }>()({
    orgId: id,
    type: v.optional(v.picklist(['续费', '补缴'])),
    searchType: v.optional(v.literal('搜索学员')),
  }),
  '/newEnroll/getDistributionClassList': reads<{ classList: ClassChoice[] }>()({ courseId: id, enrollId: id }),
  /** The packs of a fee standard, or those for the renewal of a charge; `price` is that of one class hour. */
  '/newEnroll/getPriceList': reads<{ price: Amount; priceList: OfferedPack[] } | null>()(
    v.union([v.strictObject({ priceStandardId: id }), v.strictObject({ chargeId: id })]),
  ),
  '/newEnroll/getOtherSpendList': reads<{ otherList: OtherPrice[] }>()({ orgId: id }),
  /** The first and the last day that money can be dated on. */
  '/newEnroll/getOtherSpendEntryDateLimit': reads<{ startDate: Day; endDate: Day } | null>()({ orgId: id }),
}
