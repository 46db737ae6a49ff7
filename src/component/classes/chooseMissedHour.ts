import { showOver } from '@/app/overlays'
import type { Guest, MissedClasshour } from '@/records/transfer'
import { withAlias } from '@/service/text/textHelpers'
import MissedHourSheet from './MissedHourSheet.vue'

/** Lets the user choose the class hour that a student is moved out of; resolves with nothing on "取消". */
export const chooseMissedHour = (hours: readonly MissedClasshour[], { stuName, stuAliasname }: Guest) =>
  showOver<MissedClasshour>(MissedHourSheet, { hours, about: withAlias(stuName, stuAliasname) })
