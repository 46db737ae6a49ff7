import type { ParamsOf, Path, WritePath } from '#contracts/index'
import { checkAlert2, showAlert } from '@/app/prompts'
import type { Clashes } from '@/records/adjustment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, Refusal } from '@/service/remote/requests'

/** The paths that first check a new time, and then take it. */
type TimedPath = { [P in WritePath]: ParamsOf<P> extends { checkTime: boolean } ? P : never }[WritePath]
type Wanted<P extends Path> = Omit<ParamsOf<P>, 'checkTime'>

function send(path: TimedPath, wanted: object, checkTime: boolean): Promise<Clashes | null> {
  const params = { ...wanted, checkTime } as ParamsOf<TimedPath>
  return change(path, params, { storesNothing: checkTime })
}

const lines = ({ clashClass = [], clashNum }: Clashes, text: string) =>
  [...clashClass, `等${clashNum}个课时${text}`].join('\n')

const refusal = (clashes: Clashes) => {
  const text = '与班级内其他课时冲突请重新调整'
  return clashes.clashNum === undefined ? text : lines(clashes, text)
}

const question = (clashes: Clashes) =>
  clashes.clashNum === undefined
    ? '与其他班级内课时冲突请确认是否仍然调整？'
    : lines(clashes, '与其他班级课时冲突请确认是否仍然调整？')

/**
 * Asks the service whether class hours can be held at a new time; nothing changes by it. A clash with other classes is
 * for the user to decide. After a "clash" another time is to be chosen.
 */
export async function checkClassHours<P extends TimedPath>(path: P, wanted: Wanted<P>): Promise<'accepted' | 'clash'> {
  const reply = await send(path, wanted, true)
  switch (String(reply?.type)) {
    case '1':
      return 'accepted'
    case '2':
      await showAlert(refusal(reply!))
      return 'clash'
    case '3':
      return (await checkAlert2(question(reply!))) ? 'accepted' : 'clash'
    default:
      throw new Refusal('', '', { ...reply })
  }
}

/** Refuses to change a class hour that a colleague has changed. What was shown, and what is stored, is as users read it. */
export const refuseIfAdjusted = (shown: string, stored: string | undefined) =>
  refuseIfChanged(shown, stored, stored ? `该课时（现为${stored}）` : '该课时')

/**
 * Puts class hours at a new time, if the check allows it and the user accepts what it finds. `checkAgain` is called
 * just before.
 */
export async function changeClassHours<P extends TimedPath>(
  path: P,
  wanted: Wanted<P>,
  checkAgain?: () => Promise<void>,
): Promise<'changed' | 'clash'> {
  const answer = await checkClassHours(path, wanted)
  if (answer !== 'accepted') return answer
  await checkAgain?.()
  const reply = await send(path, wanted, false)
  if (String(reply?.type) !== '0') throw new Refusal('', '', { ...reply })
  return 'changed'
}
