import { Failure, LostReply, Refusal } from './requests'

/**
 * An exchange whose failure is told with the screen's own words, and under them the service's reason. `whenLost` heads
 * what is told of a lost reply, where the user may have gone on to something else by then.
 */
export const failsAs = <Reply>(text: string, exchange: Promise<Reply>, whenLost = ''): Promise<Reply> =>
  exchange.catch((error) => {
    const heading = error instanceof LostReply ? whenLost : text
    if (error instanceof Refusal || error instanceof Failure) error.message = `${heading}\n${error.message}`.trim()
    throw error
  })
