import { written } from '@/service/values/written'
import { Refusal } from './requests'

/**
 * Keeps a deed from resting on what a colleague has changed: given what the screen shows, and what is stored by now. To
 * be called just before the deed is sent. The screens then load again, so that the user can decide anew.
 */
export function refuseIfChanged(shown: unknown, stored: unknown, what = '相关信息'): void {
  if (written(shown) !== written(stored)) throw new Refusal(`${what}已有变化，请核对后再操作。`, '', {})
}
