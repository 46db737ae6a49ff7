/*
 * Holds the state and actions for moving absent students into one class hour. The target hour and
 * the absentee step depend on each other: the step reads `target`, and a new class or class hour
 * resets the step. Saving sends the absentees after the time check.
 */
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { type AbsentStep, useAbsentStep } from './guests/absentStep'
import { submit } from './guests/submit'
import { useTargetHour } from './guests/targetHour'

/** Moves students into one class hour, each out of one that he missed. */
export function tempAdjustClasshourCtrl() {
  const { inputs, finish } = useScreen('tempAdjustClasshour')
  const { target, checkTime, ...frame } = useTargetHour('调课', inputs, {
    // `absentStep` is declared further down because it needs `target`, so these callbacks must not
    // run before both calls have returned.
    onClass: () => absentStep.selection.clear(),
    onClasshour() {
      absentStep.stuList.value = undefined
      return absentStep.getOrderData()
    },
  })
  const absentStep: AbsentStep = useAbsentStep('临时调课', target)

  function save() {
    const { classId, classhourId } = target
    const moves = { orgId: getLogin.orgId, classId, classhourId, stuList: absentStep.absentees() }
    if (!moves.stuList.length) return showAlert('请选择调课学员')
    const send = async () => {
      await checkTime()
      await absentStep.selection.send(change('/jiaowu/tempAdjustClasshour', moves))
    }
    return submit('调课', absentStep.selection.chosen.value, send, finish)
  }

  return { ...frame, absentStep, save }
}
