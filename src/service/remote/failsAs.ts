import { Refusal } from './requests'

/** A change whose refusal is told with the screen's own words, and under them the service's reason. */
export const failsAs = <Reply>(text: string, change: Promise<Reply>): Promise<Reply> =>
  change.catch((error) => {
    throw error instanceof Refusal ? new Refusal(`${text}\n${error.message}`.trim(), error.code, error.reply) : error
  })
