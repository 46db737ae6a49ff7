/*
 * Shows a student's profile and leads on from it to classes, attendance and charges. The profile
 * is loaded once for the ids the screen was opened with, and the actions combine those ids with
 * the row that was tapped. The tab is kept outside the controller, so it outlives a single visit.
 */
import { back, go, useScreen } from '@/app/history'
import { offerChargeActions } from '@/component/fees/offerChargeActions'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ClassConsumption } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { ChargeOverview, ProfileClass } from '@/records/intake'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { runState } from '@/service/session/runState'

export const tabs = ['基本信息', '班级信息', '费用信息'] as const

/** A profile opens on the tab that was looked at last, until one is left by its own button. */
const shown = runState<{ tab: (typeof tabs)[number] }>(() => ({ tab: '班级信息' }))

/** The older profile of a student; only managers get further from it. */
export function TU131Ctrl() {
  const { enrollId, stuId } = useScreen('TU131').inputs
  const {
    value: profile,
    hasFailed,
    load,
  } = useLoaded(() => req('/student/getstudentinfobystudentidandorgid', { orgId: getLogin.orgId, studentId: stuId }))

  const historyClass = (classId: Id) => go('courseInfo', { enrollId, stuId, classId })

  // Hands the change of class the class and the charge that pays for it, under the names which
  // that screen expects. Dismissing the choice does nothing.
  async function studyingClass({ classesId, classname, chargeId, chargeName }: ProfileClass) {
    const action = await chooseOption(classname, ['换班', '查看考勤记录'])
    const classChange = { changeBeforeClassId: classesId, changeBeforeClassName: classname, chargeId, chargeName }
    if (action === '换班') await go('TU1311', { enrollId, stuId, classChange })
    else if (action) await historyClass(classesId)
  }

  // isManager is worked out once, when the controller is set up, so rights that change later don't
  // reach a profile that is already open.
  return {
    shown,
    profile,
    hasFailed,
    load,
    isManager: getRole(['boss_tag', 'ceo_tag', 'guanli_tag']),
    historyClass,
    studyingClass,
    update: () => go('TU421stuinfochange', { enrollId, showleftstu: true }),
    tokaoqing: ({ classId, tempClasshourFlag }: ClassConsumption) =>
      tempClasshourFlag ? go('classResultsAndEvaluation', { classId, stuId }) : historyClass(classId),
    // The last argument is false just for a card that owes money and has no cost above zero: owing
    // with cost 0 gives false, owing with cost 120 gives true. Number makes a cost held as text
    // comparable.
    operate: (card: ChargeOverview) =>
      offerChargeActions(card, { enrollId, stuId }, !card.oweMoneyFlag || Number(card.cost) > 0),
    goBack() {
      // Other ways of leaving keep the tab, so returning from a class still finds the fees open.
      shown.tab = '班级信息'
      return back()
    },
  }
}
