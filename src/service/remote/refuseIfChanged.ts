import { written } from '@/service/values/written'
import { Refusal } from './requests'

/**
 * Keeps a deed from resting on what a colleague has changed: given what the screen shows, what is stored by now, and the
 * name of it. To be called just before the deed is sent. The screens then load again, so that the user can decide anew.
 */
export function refuseIfChanged(shown: unknown, stored: unknown, what: string): void {
  if (written(shown) !== written(stored)) throw new Refusal(`${what}已有变化，请核对后再操作。`, '', {})
}
