import { showOver } from '@/app/overlays'
import type { ChargeChoice } from '@/records/chargeInfo'
import type { StudentChoice } from '@/records/classStudent'
import { withAlias } from '@/service/text/textHelpers'
import ChargeSheet from './ChargeSheet.vue'

/** Lets the user choose which of a student's charges pays for a course; resolves with nothing on "取消". */
export const chooseCharge = (
  charges: readonly ChargeChoice[],
  { stuName, stuAliasname }: Pick<StudentChoice, 'stuName' | 'stuAliasname'>,
) => showOver<ChargeChoice>(ChargeSheet, { charges, about: withAlias(stuName, stuAliasname) })
