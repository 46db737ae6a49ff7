import type { AbsenceRule, LeaveRule } from '@/records/olderClass'

export const leaveRules: Record<AbsenceRule, string> = {
  0: '请假可补课',
  1: '请假可顺延',
  2: '请假可补课可顺延',
  3: '不补课不顺延',
}

export const hasMakeups = (rule?: AbsenceRule) => rule === 0 || rule === 2
export const hasPostponement = (rule?: AbsenceRule) => rule === 1 || rule === 2

/** A rule with the limits that it has; `postponements` of 0 or below are unlimited. */
export const leaveRuleOf = (absenceRule: AbsenceRule, postponements: number, makeups: number): LeaveRule => ({
  absenceRule,
  extensionLimit: hasPostponement(absenceRule) ? Math.max(postponements, 0) || -1 : null,
  remediationLimit: hasMakeups(absenceRule) ? makeups : null,
})
