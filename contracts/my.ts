import { reads, sets } from './contract'
import { count, id } from './fields'

/** The steps of the first-use guides: of the home page, and of the week schedule. */
interface Guide {
  shouye: number
  jigou: number
}

export default {
  '/my/getGuide': reads<Guide | null>()({ orgId: id }),
  '/my/setGuide': sets<Guide, 'anyReply'>()({ jigou: count }),
}
