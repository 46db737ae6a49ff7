import { Refusal } from '@/service/remote/requests'

/** Gives a record on. Where the service answers with null or false, it is gone, and that is a refusal like others. */
export function found<Reply>(reply: Reply): Reply {
  if (reply === null || reply === false) throw new Refusal('该内容不存在或已被删除', '', {})
  return reply
}
