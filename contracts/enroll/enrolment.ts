import type { EntryStu, WizardStudent } from '@/records/enrolment'
import { type Result, reads, sets } from '../contract'
import { id, parentPhone, text } from '../fields'

export default {
  '/enroll/checkEntryStu': reads<{ entryStu?: EntryStu } | null>()({ orgId: id, stuName: text, phone: parentPhone }),
  /** The rows come under either name. */
  '/enroll/getNoChargeStudentList': reads<{ stuLst?: WizardStudent[]; stuList?: WizardStudent[] }>()({ orgId: id }),
  '/enroll/changeClassCharge': sets<Result>(['students'])({ classId: id, chargeId: id, enrollId: id }),
}
