import { gone } from '@/service/remote/requests'

/** Gives a record on. Where the service answers with null, it is gone, and that is a refusal like others. */
export function found<Reply>(reply: Reply): Reply {
  if (reply === null) throw gone()
  return reply
}
