import { Refusal, req } from './requests'

/** Sends a change and gives its reply; one that the service doesn't confirm is refused, so that the user is told. */
export async function change<Reply = unknown>(path: string, params: object, options?: { quiet: boolean }) {
  const reply = await req<(Reply & { result?: boolean }) | null>(path, params, options)
  if (!reply || reply.result === false) throw new Refusal('', '', { ...reply })
  return reply
}
