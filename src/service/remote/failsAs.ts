import { Failure, LostReply, Refusal } from './requests'

/**
 * A change whose refusal is told with the screen's own words, and under them the service's reason. `whenLost` heads what
 * is told of a lost reply, where the user may have gone on to something else by then.
 */
export const failsAs = <Reply>(text: string, change: Promise<Reply>, whenLost = ''): Promise<Reply> =>
  change.catch((error) => {
    const heading = error instanceof LostReply ? whenLost : text
    if (error instanceof Refusal || error instanceof Failure) error.message = `${heading}\n${error.message}`.trim()
    throw error
  })
